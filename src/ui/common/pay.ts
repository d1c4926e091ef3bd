import { NoMoreConst } from '#data/NoMoreConst';
import { Msg } from '#framework/messages/Msg';
import { use } from '#platform/core/classes';

export interface CostItem {
  readonly itemId: number;
  readonly num: number;
  /**
   * ID of the market offer that sells the item. If the player has too few items, the price of this offer is used.
   */
  readonly marketId?: number;
  /** ID of the feature that needs the item. Sent to the server when the player buys missing items. */
  readonly fromId?: number;
}

export interface CostMoney {
  readonly moneyType: number;
  readonly num: number;
}

/** Price of an action. If a list of prices is given, the player pays one of them. */
export interface CostInfo {
  readonly itemArr?: CostItem | readonly CostItem[];
  readonly currencyArr?: CostMoney | readonly CostMoney[];
  /** Set if the player can pay money instead of missing items. */
  readonly isCoin?: boolean;
}

/** Question and messages of a payment. */
export interface Asking {
  /** Name under which "don't ask again" is stored. If undefined, the question has no such check box. */
  readonly key?: string;
  /** Key of the message that describes the action in the question. */
  readonly action?: string;
  /** Text that describes the action in the question. Replaces `action`. */
  readonly actionMsg?: string;
  /**
   * Replaces the message about missing material. Placeholders: {$0} required number, {$1} owned number, {$2}
   * missing number, {$3} name.
   */
  readonly alertMsg?: string;
  readonly hideAlert?: boolean;
  /** Set if the question doesn't contain the amounts of the price. */
  readonly hideNum?: boolean;
  /** Set if missing material doesn't open the purchase window. */
  readonly hideMaterial?: boolean;
  readonly neverAsks?: boolean;
  /**
   * Set if the player has already agreed to the price. A question is then only asked if ingots replace bound
   * ingots.
   */
  readonly isAgreed?: boolean;
  /** Called when the player declines or can't pay. */
  readonly onCancel?: () => unknown;
}

/**
 * Window or other object that requests the payment. "Don't ask again" is stored separately for each of these objects.
 */
interface Payer {
  readonly hashCode: number;
}

type Cost = CostInfo | readonly CostInfo[];

/** Returns the price of the items that must be bought, or how many of them if the market doesn't sell them. */
function missingFor({ itemArr = [], isCoin }: CostInfo): number[] {
  const held = (itemId: number) => use('BagItems')?.getItemNumByItemId(itemId) ?? 0;
  const price = (offer = 0) => use('Player')?.shop?.getMarketItemInfo(offer)?.price ?? 1;
  return isCoin
    ? [itemArr].flat().map(({ itemId, num, marketId }) => Math.max(0, num - held(itemId)) * price(marketId))
    : [];
}

/**
 * Pays for an action: checks the price, asks before ingots are spent, and then calls `send`. If `cost` is a list, the player
 * pays the first price that is affordable.
 *
 *     pay(this, { currencyArr: { moneyType, num } }, { key: 'buyInvestFund', action: 'invest_fund_buy_action' }, () =>
 *       this.owner.hall.buyInvestFund(id),
 *     );
 *
 * If the price can change while the question is open, `cost` is a function that returns the current price. If the price has
 * changed when the player agrees, the player is asked again. The same applies if the market's price of missing items has
 * changed, or their number, because the answer to an earlier request has used some up.
 */
export function pay(payer: Payer, cost: Cost | (() => Cost), asking: Asking, send: () => unknown): void {
  const { key, action, actionMsg = action && Msg.getPHE(action), alertMsg, onCancel } = asking;
  const costNow = typeof cost === 'function' ? cost : () => cost;
  const termsNow = () => JSON.stringify([costNow(), [costNow()].flat().map(missingFor)]);
  const agreed = termsNow();
  const sendIfSame = () => {
    if (termsNow() === agreed) send();
    else pay(payer, cost, asking, send);
  };
  use('PlatformUtils')?.costInterface(
    costNow(),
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

/** Pays a price to which the player has already agreed. Only asks if ingots replace bound ingots. */
export function payAgreed(payer: Payer, price: CostMoney | readonly CostMoney[], send: () => unknown): void {
  pay(payer, { currencyArr: price }, { isAgreed: true }, send);
}

interface MoneyAsking extends Pick<Asking, 'actionMsg' | 'onCancel'> {
  /** Text that replaces the whole question. */
  readonly question?: string;
  /** Set if a message is shown when the player has too little of the currency. */
  readonly tellsShortage?: boolean;
  /** Property of `NoMoreConst` that stores "don't ask again". */
  readonly remembered?: 'bodyguard' | 'talismanLevelUp' | 'talismanSoulUp';
  /**
   * Set if the question doesn't contain the amount. Used for automatic upgrading, because later steps can
   * cost more.
   */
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
    send();
    if (remembered) NoMoreConst[remembered] ||= isNoMore;
  };
  const isKnown = !!remembered && NoMoreConst[remembered];
  const decline = () => {
    // Removes the choice that was made in an earlier question, before the price has changed.
    if (remembered) NoMoreConst[remembered] = isKnown;
    onCancel?.();
  };
  use('PlatformUtils')?.ingotBuy(
    actionMsg,
    question,
    moneyType,
    num,
    accept,
    decline,
    payer,
    tellsShortage,
    !!remembered,
    isKnown,
    !hidesAmount,
  );
}
