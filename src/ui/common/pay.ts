import { NoMoreConst } from '#data/NoMoreConst';
import { Msg } from '#framework/messages/Msg';
import { use } from '#platform/core/classes';

export interface CostItem {
  readonly itemId: number;
  readonly num: number;
  /** ID of the market goods that give the price of missing items. */
  readonly marketId?: number;
  /** Purchase source that is sent when missing items are bought. */
  readonly fromId?: number;
}

export interface CostMoney {
  readonly moneyType: number;
  readonly num: number;
}

/** One alternative to pay for an action. */
export interface CostInfo {
  readonly itemArr?: CostItem | readonly CostItem[];
  readonly currencyArr?: CostMoney | readonly CostMoney[];
  /** Missing items can be paid for at their market price. */
  readonly isCoin?: boolean;
}

/** Question and messages of a payment. */
export interface Asking {
  /** Name of the request, for "don't ask again". Without it there is no such check box. */
  readonly key?: string;
  /** Key of the message that names the action, added to the question. */
  readonly action?: string;
  /** Text that names the action, in place of `action`. */
  readonly actionMsg?: string;
  /** Replaces the message about missing material. {$0}: needed, {$1}: owned, {$2}: missing, {$3}: name. */
  readonly alertMsg?: string;
  readonly hideAlert?: boolean;
  /** Hides the amounts in the question. */
  readonly hideNum?: boolean;
  /** Doesn't open the purchase window for missing material. */
  readonly hideMaterial?: boolean;
  readonly neverAsks?: boolean;
  /** The player has agreed to the price: asks only if ingots replace bound ingots. */
  readonly isAgreed?: boolean;
  /** Called when the player can't pay or declines. */
  readonly onCancel?: () => unknown;
}

/** Object for which "don't ask again" is remembered. */
interface Payer {
  readonly hashCode: number;
}

type Cost = CostInfo | readonly CostInfo[];

/**
 * Pays for an action: checks the price, asks before ingots are spent, and calls `send`. Of several costs the first one that
 * the player can afford is paid.
 *
 *     pay(this, { currencyArr: { moneyType, num } }, { key: 'buyInvestFund', action: 'invest_fund_buy_action' }, () =>
 *       this.owner.hall.buyInvestFund(id),
 *     );
 *
 * A price that can change while the question is open is given as a function. If it has changed when the player agrees, the
 * player is asked again.
 */
export function pay(payer: Payer, cost: Cost | (() => Cost), asking: Asking, send: () => unknown): void {
  const { key, action, actionMsg = action && Msg.getPHE(action), alertMsg, onCancel } = asking;
  const costNow = typeof cost === 'function' ? cost : () => cost;
  const agreed = costNow();
  const sendIfSame = () => {
    if (JSON.stringify(costNow()) === JSON.stringify(agreed)) send();
    else pay(payer, cost, asking, send);
  };
  use('PlatformUtils')?.costInterface(
    agreed,
    { successHandler: sendIfSame, cancelHandler: onCancel, thisObj: payer },
    { actionMsg, alertMsg, isHideAlert: asking.hideAlert, isHideNum: asking.hideNum },
    {
      isHideIndex: key,
      isHideMaterial: asking.hideMaterial,
      isHide: asking.neverAsks,
      isAgreed: asking.isAgreed,
    },
  );
}

/** Pays a price that the player has already agreed to: asks only if ingots replace bound ingots. */
export function payAgreed(payer: Payer, price: CostMoney | readonly CostMoney[], send: () => unknown): void {
  pay(payer, { currencyArr: price }, { isAgreed: true }, send);
}

interface MoneyAsking extends Pick<Asking, 'actionMsg' | 'onCancel'> {
  /** Replaces the whole question. */
  readonly question?: string;
  /** Shows a message if the currency is short. */
  readonly tellsShortage?: boolean;
  /** Flag of `NoMoreConst` that remembers "don't ask again". */
  readonly remembered?: 'bodyguard' | 'talismanLevelUp' | 'talismanSoulUp';
  /** Leaves the amount out of the question, for automatic upgrading: later steps can cost more. */
  readonly hidesAmount?: boolean;
}

/** Pays a price in one currency. "Don't ask again" is remembered in `NoMoreConst`. */
export function payMoney(
  payer: Payer,
  { moneyType, num }: CostMoney,
  { actionMsg = '', question = '', tellsShortage = false, remembered, onCancel, hidesAmount }: MoneyAsking,
  send: () => unknown,
): void {
  const accept = (isNoMore: boolean) => {
    if (remembered) NoMoreConst[remembered] ||= isNoMore;
    send();
  };
  const isKnown = !!remembered && NoMoreConst[remembered];
  use('PlatformUtils')?.ingotBuy(
    actionMsg,
    question,
    moneyType,
    num,
    accept,
    onCancel,
    payer,
    tellsShortage,
    !!remembered,
    isKnown,
    !hidesAmount,
  );
}
