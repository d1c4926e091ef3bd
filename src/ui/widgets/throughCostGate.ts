import { reach } from '#platform/core/classes';

export interface MoneyCost {
  readonly moneyType: number;
  readonly num: number;
}

export interface Purchase {
  /** The window that asks: what the player no longer wants to be asked is remembered for it. */
  readonly owner: object;
  readonly cost: MoneyCost;
  /** What is bought, in markup, for the question. */
  readonly action: string;
  readonly onPaid: () => unknown;
  /** Under which the choice not to be asked again is remembered. */
  readonly key?: string;
}

/** Spends money: the gate checks it, asks, and leads to where more can be had. Without it the server alone decides. */
export function throughCostGate({ owner, cost, action, onPaid, key = 'onSureBtnClick' }: Purchase): void {
  const gate = reach('PlatformUtils');
  if (!gate?.costInterface) {
    onPaid();
    return;
  }
  gate.costInterface(
    { itemArr: undefined, currencyArr: cost },
    { successHandler: onPaid, thisObj: owner },
    { actionMsg: action },
    { isHideIndex: key },
  );
}
