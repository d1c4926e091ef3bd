import { NoMoreConst } from '#data/NoMoreConst';
import { Msg } from '#framework/messages/Msg';
import type { Dialog } from '#framework/prompts/Dialog';
import { use } from '#platform/core/classes';

export interface CostItem {
  readonly itemId: number;
  readonly num: number;
  /** ID of the market offer that defines the price of missing items. */
  readonly marketId?: number;
  /** ID of the source, sent with the purchase of missing items. */
  readonly fromId?: number;
}

export interface CostMoney {
  readonly moneyType: number;
  readonly num: number;
}

/** One way to pay. */
export interface CostInfo {
  readonly itemArr?: CostItem | readonly CostItem[];
  readonly currencyArr?: CostMoney | readonly CostMoney[];
  /** Set if missing items can be bought at the market's price. */
  readonly isCoin?: boolean;
}

/** Options for the questions and messages of a payment. */
export interface Asking {
  /** Name of the request, under which the player can switch off the question. */
  readonly key?: string;
  /** Key of the message that describes the action in the question. */
  readonly action?: string;
  /** Text instead of `action`, if it contains values. */
  readonly actionMsg?: string;
  /**
   * Text instead of the default message about missing material: {$0} required, {$1} available, {$2} missing,
   * {$3} name.
   */
  readonly alertMsg?: string;
  readonly hideAlert?: boolean;
  /** Set if no window with sources of the material opens. */
  readonly hideMaterial?: boolean;
  readonly neverAsks?: boolean;
  /** Set if the player has already agreed to this price in this currency. */
  readonly isAgreed?: boolean;
  /** Called if the player can't pay or declines. */
  readonly onCancel?: () => unknown;
}

/** Sender of the request. The player's choice not to be asked again is stored for this object. */
interface Payer {
  readonly hashCode: number;
}

/**
 * Pays for any request: calls `send` once the price can be paid. Asks before spending ingots, and
 * leads the player to sources of missing items or money. If there are several costs, one of them is enough.
 *
 *     pay(this, { currencyArr: { moneyType, num } }, { key: 'buyInvestFund', action: 'invest_fund_buy_action' }, () =>
 *       this.owner.hall.buyInvestFund(id),
 *     );
 *
 * Returns the question, if the player is asked.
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
 * Pays a price that the player has already seen beside the button or accepted in a window. Only asks if ingots
 * are needed in place of bound ingots.
 */
export function payAgreed(payer: Payer, price: CostMoney | readonly CostMoney[], send: () => unknown): void {
  pay(payer, { currencyArr: price }, { isAgreed: true }, send);
}

interface MoneyAsking extends Pick<Asking, 'actionMsg' | 'onCancel'> {
  /** Replaces the whole default question. */
  readonly question?: string;
  /** Set if a message tells what is missing before a window opens. */
  readonly tellsShortage?: boolean;
  /** Property of `NoMoreConst` that stores the player's choice not to be asked again. */
  readonly remembered?: 'bodyguard' | 'talismanLevelUp' | 'talismanSoulUp';
}

/** Pays a price in a single currency. The choice not to be asked again is stored in `NoMoreConst`. */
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
