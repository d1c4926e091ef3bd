import { Msg } from '#framework/messages/Msg';
import { pay } from '#ui/common/pay';
import type { CostView } from '#ui/widgets/CostView';

export interface Money {
  readonly moneyType: number;
  readonly num: number;
}

/** As parameters hold a price: its money by place, the first being 1. */
export interface PriceParam {
  readonly money: { readonly [place: number]: Money };
}

export const moneyOf = (param: PriceParam | undefined): Money | undefined => param?.money[1];

/** Beside the button that takes it: so many times the price. */
export function showPrice(view: CostView, price: Money | undefined, times: number): void {
  view.currencyId_1 = price?.moneyType ?? 0;
  view.costForm_1 = Msg.getContent('common_progress_6');
  view.costNum_1 = (price?.num ?? 0) * times;
}

/** Sends as soon as the player can pay so many times the price, and agrees. `action` is the message that names the deed. */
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
