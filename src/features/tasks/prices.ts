import { Msg } from '#framework/messages/Msg';
import { pay } from '#ui/common/pay';
import type { CostView } from '#ui/widgets/CostView';

export interface Money {
  readonly moneyType: number;
  readonly num: number;
}

/** Price in system parameters. The keys of `money` start at 1. */
export interface PriceParam {
  readonly money: { readonly [place: number]: Money };
}

export const moneyOf = (param: PriceParam | undefined): Money | undefined => param?.money[1];

/** Shows the price times `times` beside a button. */
export function showPrice(view: CostView, price: Money | undefined, times: number): void {
  view.currencyId_1 = price?.moneyType ?? 0;
  view.costForm_1 = Msg.getContent('common_progress_6');
  view.costNum_1 = (price?.num ?? 0) * times;
}

/** Sends the request when the player can pay the price times `times` and agrees. `action` is a message key. */
export function payFor(
  com: { readonly hashCode: number },
  price: Money | undefined,
  times: number,
  action: string,
  send: () => void,
): void {
  const { moneyType = 0, num = 0 } = price ?? {};
  pay(com, { currencyArr: { moneyType, num: num * times || 0 } }, { action }, send);
}
