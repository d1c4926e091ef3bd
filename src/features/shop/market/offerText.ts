import { enoughColor } from '#data/ColorUtils';
import { BOUND_INGOT } from '#data/CurrencyConstD';
import { Msg } from '#framework/messages/Msg';
import { use } from '#platform/core/classes';

const coloured = (canBuy: boolean, text: string) =>
  Msg.getPHE('common_change_color', enoughColor(canBuy), text);

/** What is said below an offer that can't be bought, and below one that can. */
export const closedText = (text: string): string => coloured(false, text);
export const soldOutText = (): string => closedText(Msg.getContent('shop_sell_out'));

/** How much there is left of how much; without a limit that it has none. */
export const leftText = (left: number, of: number | undefined): string =>
  coloured(true, of ? Msg.getPHE('shop_sell_progress', left, of) : Msg.getContent('shop_no_limit'));

/** Ingots stand in for bound ones. */
export const affords = (moneyType: number): number =>
  use('Player')?.ownCurrencyNum(moneyType, moneyType === BOUND_INGOT) ?? 0;

export const isSeenBy = (displayVipLv: number): boolean => (use('Player')?.vipLevel ?? 0) >= displayVipLv;
