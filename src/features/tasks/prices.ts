import { pay } from '#ui/common/pay';

export interface Money {
  readonly moneyType: number;
  readonly num: number;
}

/** As parameters hold a price: its money by place, the first being 1. */
export interface PriceParam {
  readonly money: { readonly [place: number]: Money };
}

export const moneyOf = (param: PriceParam | undefined): Money | undefined => param?.money[1];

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
