import { NoMoreConst } from '#data/NoMoreConst';
import { Msg } from '#framework/messages/Msg';
import type { Dialog } from '#framework/prompts/Dialog';
import { use } from '#platform/core/classes';

export interface CostItem {
  readonly itemId: number;
  readonly num: number;
  /** The market's offer that prices what is missing. */
  readonly marketId?: number;
  /** Goes with a purchase of what is missing. */
  readonly fromId?: number;
}

export interface CostMoney {
  readonly moneyType: number;
  readonly num: number;
}

/** One way of paying. */
export interface CostInfo {
  readonly itemArr?: CostItem | readonly CostItem[];
  readonly currencyArr?: CostMoney | readonly CostMoney[];
  /** Missing items may be paid for at their price in the market. */
  readonly isCoin?: boolean;
}

/** How the player is asked, and what he hears if he can't pay. */
export interface Asking {
  /** The request's name: the player may choose not to be asked again for it. */
  readonly key?: string;
  /** The message that names the deed, behind the question. */
  readonly action?: string;
  /** Its text, where that has values. */
  readonly actionMsg?: string;
  /** Instead of the usual word on missing material: {$0} needed, {$1} held, {$2} missing, {$3} the name. */
  readonly alertMsg?: string;
  readonly hideAlert?: boolean;
  /** Leads to no window where the material is found. */
  readonly hideMaterial?: boolean;
  readonly neverAsks?: boolean;
  /** He has agreed to this price, and to no other money. */
  readonly isAgreed?: boolean;
  /** It can't be paid, or the player would rather not. */
  readonly onCancel?: () => unknown;
}

/** Whose request it is: what the player no longer wants to be asked is remembered for this object. */
interface Payer {
  readonly hashCode: number;
}

/**
 * The way to pay for anything: sends the request as soon as its price can be paid. Before ingots go, the player is
 * asked with their amount; where something is short he is led to more. Of several costs one is enough.
 *
 *     pay(this, { currencyArr: { moneyType, num } }, { key: 'buyInvestFund', action: 'invest_fund_buy_action' }, () =>
 *       this.owner.hall.buyInvestFund(id),
 *     );
 *
 * Gives the question, if there is one.
 */
export function pay(
  payer: Payer,
  cost: CostInfo | readonly CostInfo[],
  asking: Asking,
  send: () => unknown,
): Dialog | undefined {
  const { key, action, actionMsg = action && Msg.getPHE(action), alertMsg, onCancel } = asking;
  return use('PlatformUtils')?.costInterface(
    cost,
    { successHandler: send, cancelHandler: onCancel, thisObj: payer },
    { actionMsg, alertMsg, isHideAlert: asking.hideAlert },
    {
      isHideIndex: key,
      isHideMaterial: asking.hideMaterial,
      isHide: asking.neverAsks,
      isAgreed: asking.isAgreed,
    },
  );
}

/**
 * The same where the player has seen the price beside the button, or has agreed to it in a window of its own: he is asked
 * only if ingots have to stand in for bound ones.
 */
export function payAgreed(payer: Payer, price: CostMoney | readonly CostMoney[], send: () => unknown): void {
  pay(payer, { currencyArr: price }, { isAgreed: true }, send);
}

interface MoneyAsking extends Pick<Asking, 'actionMsg' | 'onCancel'> {
  /** The whole question, in place of the usual one. */
  readonly question?: string;
  /** Tells what is short before it leads there. */
  readonly tellsShortage?: boolean;
  /** The player's choice not to be asked again. */
  readonly remembered?: 'bodyguard' | 'talismanLevelUp' | 'talismanSoulUp';
}

/** The same for a price in one currency, where the choice not to be asked again is one of `NoMoreConst`. */
export function payMoney(
  payer: Payer,
  { moneyType, num }: CostMoney,
  { actionMsg = '', question = '', tellsShortage = false, remembered, onCancel }: MoneyAsking,
  send: () => unknown,
): Dialog | undefined {
  const accept = (isNoMore: boolean) => {
    if (remembered) NoMoreConst[remembered] ||= isNoMore;
    send();
  };
  const isKnown = !!remembered && NoMoreConst[remembered];
  return use('PlatformUtils')?.ingotBuy(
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
  );
}
