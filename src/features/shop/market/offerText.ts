import { enoughColor } from '#data/ColorUtils';
import { BOUND_INGOT } from '#data/CurrencyConstD';
import { Msg } from '#framework/messages/Msg';
import { Player } from '#player/Player';
import { colored } from '#ui/common/texts';

export const closedText = (text: string): string => colored(enoughColor(false), text);
export const soldOutText = (): string => closedText(Msg.getContent('shop_sell_out'));

/**
 * Returns a text with the number of purchases that are left, and the limit `of`. Without `of`, the text says that there
 * is no limit.
 */
export const leftText = (left: number, of: number | undefined): string =>
  colored(
    enoughColor(true),
    of ? Msg.getPHE('shop_sell_progress', left, of) : Msg.getContent('shop_no_limit'),
  );

/** Returns how much money of this type the player can spend. Bound ingots include the normal ingots. */
export const affords = (moneyType: number): number =>
  Player.in?.ownCurrencyNum(moneyType, moneyType === BOUND_INGOT) ?? 0;

export const isSeenBy = (displayVipLv: number): boolean => (Player.in?.vipLevel ?? 0) >= displayVipLv;
