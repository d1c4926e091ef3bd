import { BOUND_INGOT, CurrencyConstD, GOLD, INGOT } from '#data/CurrencyConstD';
import { Data } from '#data/Data';
import { Item, type ItemLike } from '#data/items';
import { moment } from '#data/moment';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { PHE } from '#framework/messages/PHE';
import { Dialog } from '#framework/prompts/Dialog';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { pageSetting } from '#platform/core/bridge';
import { use } from '#platform/core/classes';
import { present } from '#platform/core/remote/turns';
import { isFighting } from '#scene/afterFight';
import type { CostInfo, CostMoney } from '#ui/common/pay';
import type { MarketGoods } from '#ui/widgets/purchases/BuyMaterialWindow';

interface CostHandlers {
  /** Sends the request: it can be paid, and the player agrees. */
  readonly successHandler: () => unknown;
  readonly cancelHandler?: () => unknown;
  /** What the player no longer wants to be asked is remembered for this object. */
  readonly thisObj: { readonly hashCode: number };
}

export interface CostMessages {
  /** Names the action, behind the question. */
  readonly actionMsg?: string;
  /** Instead of the usual word on missing material: {$0} needed, {$1} held, {$2} missing, {$3} the name. */
  readonly alertMsg?: string;
  readonly isHideAlert?: boolean;
  /** The question names currencies without their amounts. For outside callers: ours always tell them. */
  readonly isHideNum?: boolean;
}

export interface CostHideOptions {
  /** Names the action for "don't ask again"; without it there is no such box. */
  readonly isHideIndex?: string;
  /** Missing material opens no window. */
  readonly isHideMaterial?: boolean;
  /** Never asks. */
  readonly isHide?: boolean;
  /** Asks only if ingots stand in for bound ones. */
  readonly isAgreed?: boolean;
}

/** Amounts by kind of currency, in ascending order. */
type RealCost = Readonly<Record<number, number>>;

const owned = (kind: number) => use('Player')?.ownCurrencyNum(kind) ?? 0;
const listOf = <T extends object>(value: T | readonly T[] | undefined): readonly T[] =>
  value ? (Array.isArray(value) ? value : [value as T]) : [];
/** One amount of each kind: what is held pays for only one of several. */
const summed = (costs: readonly CostMoney[]): CostMoney[] => {
  const sums = new Map<number, number>();
  for (const { moneyType, num } of costs) sums.set(moneyType, (sums.get(moneyType) ?? 0) + num);
  return Array.from(sums, ([moneyType, num]) => ({ moneyType, num }));
};
const currencyItem = (kind: number) => Item.getItemObject(0, CurrencyConstD.getCurrencyItemId(kind));

/** Why the first way of paying is closed, and where there is more of what it lacks. */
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
 * Stands before every action that costs something: checks what the player has, asks before ingots go, and leads to
 * more where something is short. It takes nothing itself: the server does, when the request comes. Features come here
 * by `pay` of `#ui/common/pay`.
 */
export class CostGate {
  /** Questions that the player has had enough of: the asking object's code and the action's name. */
  static readonly noMoreConstDic: Record<string, boolean> = {};

  /**
   * The first of the ways that can be paid is taken. Where none can, the player hears what the first one lacks. Gives the
   * question, if there is one.
   */
  static costInterface(
    costs: CostInfo | readonly CostInfo[] | undefined,
    handlers: CostHandlers,
    messages: CostMessages = {},
    options: CostHideOptions = {},
  ): Dialog | undefined {
    const ways = costs ? listOf<CostInfo>(costs) : [{}];
    const first: Shortage = {};
    for (const [index, way] of ways.entries()) {
      const shortage = index ? {} : first;
      const { lacksItems, buys, currencies } = CostGate.checkItems(way, messages, options, shortage);
      const real = CostGate.getRealCostDic(currencies);
      const isEnough = CostGate.checkMoneyIsEnough(real);
      if (!lacksItems && isEnough) {
        const ingots = currencies.reduce(
          (sum, { moneyType, num }) => sum + (moneyType === INGOT ? num : 0),
          0,
        );
        const isHide = options.isHide || (options.isAgreed && ingots === (real[INGOT] ?? 0));
        return CostGate.showConfirm(real, messages, handlers, { ...options, isHide }, buys);
      }
      if (!isEnough) shortage.money = real;
    }
    if (first.text) Prompt.msg(first.text);
    if (first.target) {
      use('UI')?.openUI('BuyMaterialWindow', { ...first.target, isHideIndex: options.isHideIndex });
      handlers.cancelHandler?.call(handlers.thisObj);
      return undefined;
    }
    return first.money && CostGate.showConfirm(first.money, messages, handlers, options);
  }

  /** What this way costs in money, with the price of missing items where they may be bought along. */
  private static checkItems(
    { itemArr, currencyArr, isCoin }: CostInfo,
    { alertMsg, isHideAlert }: CostMessages,
    { isHideMaterial }: CostHideOptions,
    shortage: Shortage,
  ): { lacksItems: boolean; buys: boolean; currencies: CostMoney[] } {
    const currencies = [...listOf(currencyArr)];
    let buys = false;
    for (const { itemId, num, marketId, fromId = -1 } of listOf(itemArr)) {
      const held = use('BagItems')?.getItemNumByItemId(itemId) ?? 0;
      const missing = Math.ceil(Math.max(0, num - held));
      if (!missing) continue;
      const goods = marketId ? use('Player')?.shop?.getMarketItemInfo(marketId) : undefined;
      if (isCoin && goods) {
        buys = true;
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
      return { lacksItems: true, buys, currencies };
    }
    return { lacksItems: false, buys, currencies: summed(currencies) };
  }

  /** Ingots stand in for bound ones that are lacking. */
  static getRealCostDic(costs: readonly CostMoney[]): RealCost {
    const real: Record<number, number> = {};
    const add = (kind: number, num: number) => {
      if (num > 0) real[kind] = (real[kind] ?? 0) + num;
    };
    for (const { moneyType, num } of costs) {
      if (!Data.getItem('MoneyListData', moneyType)) continue;
      const bound = moneyType === BOUND_INGOT ? Math.min(num, owned(BOUND_INGOT)) : num;
      add(moneyType, bound);
      add(INGOT, num - bound);
    }
    return real;
  }

  /** With `isOpenWindow` it leads to more of what is short. */
  static checkMoneyIsEnough(real: RealCost, isOpenWindow = false): boolean {
    const lacks = (kind: number) => (real[kind] ?? 0) > owned(kind);
    const short = [GOLD, INGOT, ...Object.keys(real).map(Number)].find(lacks);
    if (short === undefined) return true;
    if (!isOpenWindow) return false;
    if (short === GOLD) use('UI')?.openUI('GoldExchangeView');
    else if (short !== INGOT) use('UI')?.openUI('BuyMaterialWindow', { item: currencyItem(short) });
    else if (!use('RechargePopUpWindow')?.checkShowWindow()) CostGate.openPay();
    return false;
  }

  /** "20元宝、30绑定元宝". */
  static getCostStr(real: RealCost, isShowNum = true): string {
    return Object.entries(real)
      .map(([kind, num]) => `${isShowNum ? num : ''}${CurrencyConstD.getCurrencyNameByType(kind)}`)
      .join('、');
  }

  /** Asks before ingots go. Bound ones go without a question where the price has been seen: not if it `buys`. */
  static showConfirm(
    real: RealCost,
    { actionMsg = '', isHideNum }: CostMessages,
    { successHandler, cancelHandler, thisObj }: CostHandlers,
    { isHideIndex = '', isHide }: CostHideOptions,
    buys = false,
  ): Dialog | undefined {
    const key = `${thisObj.hashCode}${isHideIndex}`;
    // Who has agreed to bound ingots has not agreed to the others that stand in for them.
    const ownKey = real[INGOT] ? key : `${key}:bound`;
    const cancel = () => cancelHandler?.call(thisObj);
    const pay = () => {
      if (CostGate.checkMoneyIsEnough(real, true)) return successHandler.call(thisObj);
      Prompt.msgId('common_currency_not_enough');
      cancel();
    };
    const isUnseen = isNews(real);
    const asks = real[INGOT] || ((buys || isUnseen) && real[BOUND_INGOT]);
    const isKnown = isHide || CostGate.noMoreConstDic[key] || CostGate.noMoreConstDic[ownKey];
    if (!asks || (isKnown && !isUnseen)) {
      pay();
      return undefined;
    }
    const remember = (next: () => void) => (isNoMore?: boolean) => {
      if (isNoMore) CostGate.noMoreConstDic[ownKey] = true;
      next();
    };
    // The text has a second place, which needs nothing.
    const question = Msg.getPHE('common_bind_ingot_unenough', CostGate.getCostStr(real, !isHideNum), '');
    return askOnce(thisObj, question + actionMsg, remember(pay), remember(cancel), !!isHideIndex);
  }

  /** For a price in one currency, where the caller remembers himself whether to ask. See `payMoney`. Gives the question, too. */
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
  ): Dialog | undefined {
    if (!Data.getItem('MoneyListData', moneyType)) return undefined;
    const name = CurrencyConstD.getCurrencyNameByType(moneyType);
    const held = owned(moneyType);
    const missing = num - held;
    if (missing > 0) {
      if (isShowAlert) Prompt.msgId('common_item_un_enough', name);
      if (moneyType === INGOT) {
        CostGate.openPay();
      } else if (moneyType === BOUND_INGOT) {
        const ingots = CurrencyConstD.getCurrencyNameByType(INGOT);
        const amounts = isShowNum ? `${held > 0 ? `${held}${name},` : ''}${missing}${ingots}` : ingots;
        const full = Msg.getPHE('common_bind_ingot_unenough', amounts, '') + actionMsg;
        const isSkipped = isHide && held <= 0;
        return CostGate.ingotBuy(
          '',
          full,
          INGOT,
          missing,
          successHandler,
          cancelHandler,
          thisObj,
          true,
          true,
          isSkipped,
        );
      } else {
        use('UI')?.openUI('BuyMaterialWindow', { item: currencyItem(moneyType) });
        cancelHandler?.call(thisObj);
      }
      return undefined;
    }
    const isUnseen = isNews({ [moneyType]: num });
    if (moneyType === INGOT ? isHide && !isUnseen : moneyType !== BOUND_INGOT || !isUnseen) {
      successHandler.call(thisObj, false);
      return undefined;
    }
    const built = () => Msg.getPHE('common_cost_ingot_alert', `${isShowNum ? num : ''}${name}`) + actionMsg;
    const decline = () => cancelHandler?.call(thisObj);
    const accept = (isNoMore = false) => successHandler.call(thisObj, isNoMore);
    return askOnce(thisObj, question || built(), accept, decline, isShowCheck);
  }

  /** Where money becomes ingots: the first recharge's offer while there is one. */
  static openPay(): void {
    if (!CostGate.canPay(true)) return;
    const offer = use('FirstChargeCon')?.curInfo;
    const isOffered = offer?.isCanBuy || offer?.isCanClaim;
    use('UI')?.openUI(isOffered ? 'FirstRechargeMainView' : 'RechargeView');
  }

  /** One platform lets only some of its players pay on iOS. */
  static canPay(isShowReason = false): boolean {
    const { inPreSvr } = use('Player') ?? {};
    if (isRestricted() && inPreSvr === 1) return false;
    return CostGate.isIosPayOpen(isShowReason);
  }

  protected static isIosPayOpen(isShowReason: boolean): boolean {
    if (!isRestricted()) return true;
    const { level = 0, iosPayLv = 0 } = use('Player') ?? {};
    const isOff = !pageSetting('$serverData')?.iospay;
    if (!isOff && level >= iosPayLv) return true;
    const reason = isOff
      ? Msg.getContent('recharge_ios_prompt2')
      : Msg.getContent('recharge_ios_prompt').replace(/\d+/, String(iosPayLv));
    if (isShowReason) Prompt.confirm(reason);
    return false;
  }
}

interface Question {
  readonly payer: unknown;
  readonly text: string;
  readonly dialog: Dialog | undefined;
  readonly isOfFight: boolean;
}
let asked: Question | undefined;
// Nobody needs an answer any more.
App.addL(Events.battleOver, () => {
  if (asked?.isOfFight && asked.dialog) Dialog.hide(asked.dialog);
});

/** What goes by itself may come to the same question again before the player has answered it. */
function askOnce(
  payer: unknown,
  text: string,
  accept: (isNoMore?: boolean) => unknown,
  decline: (isNoMore?: boolean) => unknown,
  check: boolean,
): Dialog | undefined {
  if (agreed?.text === text && agreed.payer === payer) {
    accept(agreed.isNoMore);
    return undefined;
  }
  if (asked?.dialog?.stage && asked.payer === payer && asked.text === text) return asked.dialog;
  const acceptNow = stillAt(payer, text, accept, decline);
  const dialog = Prompt.confirm(text, '', '', acceptNow, decline, undefined, check);
  asked = { payer, text, dialog, isOfFight: isFighting() && !dialog?.isOfWindow };
  return dialog;
}

/** What the last deed that costs something was to pay. */
let last = { deed: 0, price: '' };

/**
 * Notes the price, and tells whether it is one that the player has not seen: a tap that had to wait for the answer to the
 * one before may meet it, or one in the moment in which hours have begun or ended, before his window shows it.
 */
function isNews(real: RealCost): boolean {
  const { isLate, count: deed } = present;
  const price = Object.entries(real).join();
  const isNew = (isLate || moment().settlesIn > 0) && (last.deed !== deed - 1 || last.price !== price);
  last = { deed, price };
  return isNew;
}

/** To what he has just said yes, while the deed that led to the question is done anew. */
let agreed: { readonly payer: unknown; readonly text: string; readonly isNoMore?: boolean } | undefined;

/**
 * When some hours have begun or ended behind a question, a yes may be one to a former price: what led to the question is
 * done anew. Where that comes to the same question it is answered, and only to another one is he asked again.
 */
function stillAt(
  payer: unknown,
  text: string,
  accept: (isNoMore?: boolean) => unknown,
  decline: () => unknown,
): (isNoMore?: boolean) => void {
  const asked = moment();
  const { deed } = present;
  const step = use('OneClickUp')?.step;
  return isNoMore => {
    const { hours, settlesIn } = moment();
    const isSame = asked.hours === hours;
    if (isSame && !asked.settlesIn) {
      accept(isNoMore);
      return;
    }
    // The question is just closing, and the new price may still be on its way.
    setTimeout(() => {
      const again = step ?? (deed?.isThere() ? () => deed.again() : undefined);
      if (isSame && !again) {
        accept(isNoMore);
        return;
      }
      // A series goes on.
      if (!step) decline();
      if (!again) Prompt.msgId('common_offer_changed');
      agreed = { payer, text, isNoMore };
      try {
        again?.();
      } finally {
        agreed = undefined;
      }
    }, settlesIn);
  };
}

const isRestricted = () => App.isHortor && Number(pageSetting('$serverData')?.isIOS) === 1;
