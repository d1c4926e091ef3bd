import { enoughColor } from '#data/ColorUtils';
import { BOUND_INGOT } from '#data/CurrencyConstD';
import { Msg } from '#framework/messages/Msg';
import { use } from '#platform/core/classes';

const coloured = (canBuy: boolean, text: string) =>
  Msg.getPHE('common_change_color', enoughColor(canBuy), text);

export const closedText = (text: string): string => coloured(false, text);
export const soldOutText = (): string => closedText(Msg.getContent('shop_sell_out'));

/** Remaining purchases and their limit, or a text that there is no limit. */
export const leftText = (left: number, of: number | undefined): string =>
  coloured(true, of ? Msg.getPHE('shop_sell_progress', left, of) : Msg.getContent('shop_no_limit'));

/** Player's balance. Ingots also count as bound ingots. */
export const affords = (moneyType: number): number =>
  use('Player')?.ownCurrencyNum(moneyType, moneyType === BOUND_INGOT) ?? 0;

export const isSeenBy = (displayVipLv: number): boolean => (use('Player')?.vipLevel ?? 0) >= displayVipLv;
