import { BOUND_INGOT, CurrencyConstD, GOLD, INGOT } from '#data/CurrencyConstD';
import { Data } from '#data/Data';
import { Item, type ItemLike } from '#data/items';
import { Msg } from '#framework/messages/Msg';
import { PHE } from '#framework/messages/PHE';
import { Prompt } from '#framework/prompts/Prompt';
import { use } from '#platform/core/classes';
import { afterRequests, isPriceUnread, pauseTaps } from '#platform/core/remote/answers';
import type { CostInfo, CostMoney } from '#ui/common/pay';
import { UI } from '#ui/UI';
import { BagItems } from '../bag/BagItems';
import { Player } from '../Player';
import type { MarketGoods } from '../purchases/BuyMaterialWindow';
import { openPay } from './realMoney';

interface CostHandlers {
  /** Called when the player has enough money and has agreed to pay. Must send the request. */
  readonly successHandler: () => unknown;
  readonly cancelHandler?: () => unknown;
  /**
   * Object on which `successHandler` and `cancelHandler` are called. "Don't ask again" only applies to questions of
   * this object.
   */
  readonly thisObj: { readonly hashCode: number };
}

export interface CostMessages {
  /** Description of the paid action. It is added to the question before the payment. */
  readonly actionMsg?: string;
  /**
   * Text that replaces the message about missing material. `{$0}` is the needed number, `{$1}` the number that the
   * player has, `{$2}` the missing number, `{$3}` the name of the material.
   */
  readonly alertMsg?: string;
  readonly isHideAlert?: boolean;
  /** Whether the question before the payment leaves out the amounts of money. */
  readonly isHideNum?: boolean;
}

export interface CostHideOptions {
  /**
   * Key under which "Don't ask again" is stored. Without a key, the question before the payment doesn't have this
   * option.
   */
  readonly isHideIndex?: string;
  /** Whether the window for buying missing material stays closed. */
  readonly isHideMaterial?: boolean;
  /** Whether the payment is made without a question. */
  readonly isHide?: boolean;
  /**
   * Whether the player has already agreed to this price. A question is then only shown if ingots replace missing bound
   * ingots.
   */
  readonly isAgreed?: boolean;
}

/** Amount of money by type. The types are in ascending order. */
type RealCost = Readonly<Record<number, number>>;

/** Bound ingots that the server will take for payments that it hasn't handled yet. */
let reserved = 0;

/** Returns how much money the player can still spend. */
const owned = (kind: number) =>
  Math.max(0, (Player.in?.ownCurrencyNum(kind) ?? 0) - (kind === BOUND_INGOT ? reserved : 0));

/**
 * Sends a payment. Until the server has handled it, other payments don't count on its bound ingots. Otherwise they would
 * take ingots without a question.
 */
function send(request: () => unknown, boundIngots = 0): void {
  request();
  if (!boundIngots) return;
  reserved += boundIngots;
  afterRequests(() => {
    reserved -= boundIngots;
  });
}

/** Returns the question before ingots are spent. The message can have a second placeholder, which stays empty. */
const questionAbout = (cost: string) => Msg.getPHE('common_bind_ingot_unenough', cost, '');

const listOf = <T extends object>(value: T | readonly T[] = []): readonly T[] =>
  Array.isArray(value) ? value : [value as T];
const currencyItem = (kind: number) => Item.getItemObject(0, CurrencyConstD.getCurrencyItemId(kind));

/** Details about a price that the player can't pay: the message, the missing item, and the required money. */
interface Shortage {
  text?: string;
  target?: {
    readonly item: MarketGoods | ItemLike | undefined;
    readonly num: number;
    readonly fromId: number;
  };
  money?: RealCost;
}

/**
 * Checks whether the player can pay for an action, and asks before ingots are spent. If something is missing, opens the
 * window where the player can get it. The server takes the money when it receives the request. Other features should
 * use `pay` of `#ui/common/pay`.
 */
export class CostGate {
  /**
   * Questions for which the player has selected "Don't ask again". The key consists of `thisObj.hashCode` and
   * `isHideIndex`.
   */
  static readonly noMoreConstDic: Record<string, boolean> = {};

  /**
   * Pays the first of the `costs` that the player can afford. If there is none, tells the player what is missing for
   * the first one.
   */
  static costInterface(
    costs: CostInfo | readonly CostInfo[] | undefined,
    handlers: CostHandlers,
    messages: CostMessages = {},
    options: CostHideOptions = {},
  ): void {
    const alternatives = costs ? listOf<CostInfo>(costs) : [{}];
    const first: Shortage = {};
    for (const [index, alternative] of alternatives.entries()) {
      const shortage = index ? {} : first;
      const { lacksItems, currencies } = CostGate.#checkItems(alternative, messages, options, shortage);
      const real = CostGate.getRealCostDic(currencies);
      const isEnough = CostGate.checkMoneyIsEnough(real);
      if (!lacksItems && isEnough) {
        const ingots = currencies.reduce(
          (sum, { moneyType, num }) => sum + (moneyType === INGOT ? num : 0),
          0,
        );
        const isHide = options.isHide || (options.isAgreed && ingots === (real[INGOT] ?? 0));
        CostGate.showConfirm(real, messages, handlers, { ...options, isHide });
        return;
      }
      if (!isEnough) shortage.money = real;
    }
    if (first.text) Prompt.msg(first.text);
    if (first.target) {
      UI.in.openUI('BuyMaterialWindow', { ...first.target, isHideIndex: options.isHideIndex });
      handlers.cancelHandler?.call(handlers.thisObj);
    } else if (first.money) {
      CostGate.showConfirm(first.money, messages, handlers, options);
    }
  }

  /**
   * Returns the money that the player must pay. With `isCoin`, this includes the price of missing items that the market
   * sells. `lacksItems` is true if other items are missing.
   */
  static #checkItems(
    { itemArr, currencyArr, isCoin }: CostInfo,
    { alertMsg, isHideAlert }: CostMessages,
    { isHideMaterial }: CostHideOptions,
    shortage: Shortage,
  ): { lacksItems: boolean; currencies: CostMoney[] } {
    const currencies = [...listOf(currencyArr)];
    for (const { itemId, num, marketId, fromId = -1 } of listOf(itemArr)) {
      const held = BagItems.in?.getItemNumByItemId(itemId) ?? 0;
      const missing = Math.ceil(Math.max(0, num - held));
      if (!missing) continue;
      const goods = marketId ? Player.in?.shop?.getMarketItemInfo(marketId) : undefined;
      if (isCoin && goods) {
        currencies.push({ moneyType: goods.moneyType, num: goods.price * missing });
        continue;
      }
      const item = Item.getItemObject(0, itemId);
      if (!isHideAlert) {
        shortage.text = alertMsg
          ? PHE.format(alertMsg, [num, held, missing, item?.itemTipsColorName])
          : Msg.getPHE('common_material_num_not_enough');
      }
      if (!isHideMaterial) shortage.target = { item: goods ?? item, num: missing, fromId };
      return { lacksItems: true, currencies };
    }
    return { lacksItems: false, currencies };
  }

  /**
   * Adds up amounts of the same type of money. If the player has too few bound ingots, the rest is counted as ingots.
   */
  static getRealCostDic(costs: readonly CostMoney[]): RealCost {
    const real: Record<number, number> = {};
    const add = (kind: number, num: number) => {
      if (num > 0) real[kind] = (real[kind] ?? 0) + num;
    };
    for (const { moneyType, num } of costs) {
      if (!Data.getItem('MoneyListData', moneyType)) continue;
      const bound =
        moneyType === BOUND_INGOT ? Math.min(num, owned(BOUND_INGOT) - (real[BOUND_INGOT] ?? 0)) : num;
      add(moneyType, bound);
      add(INGOT, num - bound);
    }
    return real;
  }

  /**
   * Returns whether the player has these amounts. With `isOpenWindow`, opens the window in which the player can get the
   * first type of money that is missing.
   */
  static checkMoneyIsEnough(real: RealCost, isOpenWindow = false): boolean {
    const lacks = (kind: number) => (real[kind] ?? 0) > owned(kind);
    const short = [GOLD, INGOT, ...Object.keys(real).map(Number)].find(lacks);
    if (short === undefined) return true;
    if (!isOpenWindow) return false;
    if (short === GOLD) UI.in.openUI('GoldExchangeView');
    else if (short !== INGOT) UI.in.openUI('BuyMaterialWindow', { item: currencyItem(short) });
    else if (!use('RechargePopUpWindow')?.checkShowWindow()) openPay();
    return false;
  }

  /** Returns the amounts as text, such as "20元宝、30绑定元宝". */
  static getCostStr(real: RealCost, isShowNum = true): string {
    return Object.entries(real)
      .map(([kind, num]) => `${isShowNum ? num : ''}${CurrencyConstD.getCurrencyNameByType(kind)}`)
      .join('、');
  }

  /** Asks the player before ingots are spent, and then pays. Other money is spent without a question. */
  static showConfirm(
    real: RealCost,
    { actionMsg = '', isHideNum }: CostMessages,
    { successHandler, cancelHandler, thisObj }: CostHandlers,
    { isHideIndex = '', isHide }: CostHideOptions,
  ): void {
    const key = `${thisObj.hashCode}${isHideIndex}`;
    const cancel = () => cancelHandler?.call(thisObj);
    const pay = () => {
      if (CostGate.checkMoneyIsEnough(real, true)) {
        if (real[INGOT] || real[BOUND_INGOT]) pauseTaps();
        send(() => successHandler.call(thisObj), real[BOUND_INGOT]);
        return;
      }
      Prompt.msgId('common_currency_not_enough');
      cancel();
    };
    if (isHide || !real[INGOT] || CostGate.noMoreConstDic[key]) {
      if ((real[INGOT] || real[BOUND_INGOT]) && isPriceUnread()) cancel();
      else pay();
      return;
    }
    const accept = (isNoMore = false) => {
      // Before the choice is stored, because `pay` must ask again if the price has changed.
      pay();
      CostGate.noMoreConstDic[key] ||= isNoMore;
    };
    const decline = () => {
      // Otherwise the next tap would spend what the player has just refused to spend.
      CostGate.noMoreConstDic[key] = false;
      cancel();
    };
    const question = questionAbout(CostGate.getCostStr(real, !isHideNum));
    Prompt.confirm(question + actionMsg, '', '', accept, decline, thisObj, !!isHideIndex);
  }

  /**
   * Pays an amount of one type of money. The caller must store "Don't ask again" itself. Other features should use
   * `payMoney`.
   */
  static ingotBuy(
    actionMsg: string,
    question: string,
    moneyType: number,
    num: number,
    successHandler: (isNoMore: boolean) => unknown,
    cancelHandler: (() => unknown) | null | undefined,
    thisObj: unknown,
    isShowAlert = true,
    isShowCheck = false,
    isHide = false,
    isShowNum = true,
  ): void {
    if (!Data.getItem('MoneyListData', moneyType)) return;
    const name = CurrencyConstD.getCurrencyNameByType(moneyType);
    const held = owned(moneyType);
    const missing = num - held;
    if (missing > 0) {
      if (isShowAlert) Prompt.msgId('common_item_un_enough', name);
      if (moneyType === INGOT) {
        openPay();
      } else if (moneyType === BOUND_INGOT) {
        const ingots = CurrencyConstD.getCurrencyNameByType(INGOT);
        const own = held > 0 ? `${held}${name},` : '';
        const amounts = isShowNum ? `${own}${missing}${ingots}` : ingots;
        const full = questionAbout(amounts) + actionMsg;
        const isSkipped = isHide && held <= 0;
        CostGate.ingotBuy(
          '',
          full,
          INGOT,
          missing,
          isNoMore => send(() => successHandler.call(thisObj, isNoMore), held),
          cancelHandler,
          thisObj,
          true,
          true,
          isSkipped,
        );
      } else {
        UI.in.openUI('BuyMaterialWindow', { item: currencyItem(moneyType) });
        cancelHandler?.call(thisObj);
      }
      return;
    }
    if (moneyType !== INGOT || isHide) {
      if (isPriceUnread()) {
        cancelHandler?.call(thisObj);
        return;
      }
      pauseTaps();
      send(() => successHandler.call(thisObj, false), moneyType === BOUND_INGOT ? num : 0);
      return;
    }
    const built = () => Msg.getPHE('common_cost_ingot_alert', `${isShowNum ? num : ''}${name}`) + actionMsg;
    const decline = () => cancelHandler?.call(thisObj);
    const accept = (isNoMore = false) => successHandler.call(thisObj, isNoMore);
    Prompt.confirm(question || built(), '', '', accept, decline, undefined, isShowCheck);
  }
}
