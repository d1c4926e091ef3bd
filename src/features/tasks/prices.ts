import { Msg } from '#framework/messages/Msg';
import { pay } from '#ui/common/pay';
import type { CostView } from '#ui/widgets/CostView';

export interface Money {
  readonly moneyType: number;
  readonly num: number;
}

/** A price in a system parameter. The keys of `money` start at 1. */
export interface PriceParam {
  readonly money: { readonly [place: number]: Money };
}

export const moneyOf = (param: PriceParam | undefined): Money | undefined => param?.money[1];

/** Shows a price next to a button. The amount is multiplied by `times`. */
export function showPrice(view: CostView, price: Money | undefined, times: number): void {
  view.currencyId_1 = price?.moneyType ?? 0;
  view.costForm_1 = Msg.getContent('common_progress_6');
  view.costNum_1 = (price?.num ?? 0) * times;
}

/**
 * Calls `send` after the player has agreed to pay, if the player has enough money. The price is multiplied by the result of
 * `times`. If this number has changed when the player agrees, for example because a new day has begun, the player is asked
 * again. `action` is the ID of the message that says what the player pays for.
 */
export function payFor(
  com: { readonly hashCode: number },
  price: Money | undefined,
  times: () => number,
  action: string,
  send: () => void,
): void {
  const { moneyType = 0, num = 0 } = price ?? {};
  pay(com, () => ({ currencyArr: { moneyType, num: num * times() } }), { action }, send);
}
