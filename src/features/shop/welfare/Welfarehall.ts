/*
 * Keeps the player's state for the month card, sign-ins, online time, timed supplies, login days
 * and level gifts. `onCreate` builds one record per table row, and the server's answers, handled
 * by the `on…` and `…Result` methods, then fill in the statuses. The pages read these records and
 * send claims through the methods here, which pass them to `owner.hall`. Sending a claim doesn't
 * change a record: that happens when the answer arrives. Handlers set the statuses first and then
 * refresh the red points or raise events, because listeners read the records again.
 */
import { Claim, inOrder } from '#data/Claims';
import { Data } from '#data/Data';
import { Feature } from '#data/features';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { isRefused, refuses } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { pageSetting } from '#platform/core/bridge';
import { classes, use } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { hasRoom } from '#player/bag/hasRoom';
import { NewFunction } from '#player/functions/NewFunction';
import { PlayerCom, type RedCheck } from '#player/PlayerCom';
import { RedManager } from '#ui/red/RedManager';
import { RedPrompt } from '#ui/red/RedPrompt';
import type { welfareCalls } from './calls';
import { MonthCardInfo } from './MonthCardInfo';
import {
  CumulativeSignInfo,
  DailyLoginItemInfo,
  DailySupplyItemInfo,
  LevelGiftInfo,
  OnlineRewardItemInfo,
  type Prize,
  type SignInDayInfo,
  SignInMonthInfo,
} from './records';
import type { LoginRewardRes, WelfareTab } from './tables';

/** ID of the only month card that is for sale. */
export const MONTH_CARD = 2;
/** `index` of the tab on which the player enters gift codes. */
const GIFT_CODE_PAGE = 4;
/**
 * Counts from 1, like the result of `getCurrentMonth`, and not from 0 like `Date.getMonth`.
 */
const FEBRUARY = 2;
/** IDs of game features. */
const FUNCTIONS = { supplies: 70_050, logins: 3100 };
/** Codes of red points. */
export const RED = {
  monthCard: 10_601,
  pile: 10_701,
  day: 10_702,
  supply: 10_504,
  online: 10_506,
  login: 11_700,
};

/**
 * Results of `updateSignState`. They are separate from `Claim`, so the two sets must not be
 * compared with each other.
 */
const SignState = { LATER: 0, SIGNED: 1, TO_SIGN: 2 } as const;

const byId = inOrder<{ readonly id: number }>(({ id }) => id);
/**
 * A `Map` iterates in the order of insertion, so sorting first makes the lists below come out by
 * ID. `returnOnlineRewardListItem` relies on this to find the next reward and the last one.
 */
const mapOf = <R extends { readonly id: number }>(records: readonly R[]): Map<number, R> =>
  new Map(records.toSorted(byId).map(record => [record.id, record]));

/** Month card, and free gifts for signing in, for online time and for levels. */
export class Welfarehall extends PlayerCom implements Handles<typeof welfareCalls> {
  static in: Welfarehall | undefined;

  /**
   * These three flags turn true at the first answer for their kind of reward. They keep the
   * matching "known" event from being raised again by later answers, which only refresh statuses
   * and red points.
   */
  isFinishedInit_onlineReward = false;
  isFinishedInit_dailySupply = false;
  isFinishedInit_dailyLogin = false;

  #months = new Map<number, SignInMonthInfo>();
  #piles: CumulativeSignInfo[] = [];
  #onlineRewards = new Map<number, OnlineRewardItemInfo>();
  #supplies = new Map<number, DailySupplyItemInfo>();
  #logins = new Map<number, DailyLoginItemInfo>();
  /**
   * Filled in the order of the table, unlike the maps made by `mapOf`, so `viewGetLevelGiftList`
   * sorts by ID itself.
   */
  #levelGifts = new Map<number, LevelGiftInfo>();
  private loginDay = 0;
  /**
   * Last answer of the server about today's online time. `seconds` is the online time, `at` is when the answer arrived,
   * in milliseconds on the server's clock.
   */
  #online = { seconds: 0, at: 0 };
  /**
   * Undefined until `onCreate` builds the card, and again after `onDestroy`. The red point checks
   * read this field and not `monthCardInfo`, so a check never builds a card as a side effect.
   */
  #card: MonthCardInfo | undefined;
  /**
   * Pairs each red point with the method that decides whether it shows. The checks for days,
   * supplies and logins need the day or ID of a row, whereas the others answer for their whole
   * feature.
   */
  protected override readonly redChecks: readonly RedCheck[] = [
    [RED.monthCard, this.checkMonthCardRedTip],
    [RED.pile, this.checkSignInRewardRedTip],
    [RED.day, this.checkDaySignInRedTip],
    [RED.supply, this.checkDailyRewardRedTip],
    [RED.online, this.checkOnlineRedTip],
    [RED.login, this.checkDayLoginInRedTip],
  ];

  override onCreate(): void {
    super.onCreate();
    this.#months = new Map(Data.getData('SignData').map(row => [row.id, new SignInMonthInfo(row)]));
    this.#piles = Data.getData('AddSignData')
      .map(({ id }) => {
        const pile = new CumulativeSignInfo();
        pile.setData(id);
        return pile;
      })
      .sort(byId);
    this.#onlineRewards = mapOf(Data.getData('OnLineRewardData').map(row => new OnlineRewardItemInfo(row)));
    this.#logins = mapOf(Data.getData('SevenDaysLoginData').map(row => new DailyLoginItemInfo(row)));
    this.loginDay = this.owner.loginDay;
    this.#supplies = mapOf(Data.getData('SupplyData').map(row => new DailySupplyItemInfo(row)));
    // Refreshes the red points, so it comes after the sign-in, online, login and supply records
    // that the checks look at. The level gifts can follow later, as none of the checks in
    // `redChecks` reads them.
    this.buildMonthCardInfo();
    for (const row of Data.getData('LevelGiftData')) {
      if (!row.id) continue;
      const gift = new LevelGiftInfo();
      gift.setCfgData(row);
      this.#levelGifts.set(row.id, gift);
    }
    // The same red point has a second condition for logins: here it depends on having no card,
    // while `redChecks` looks for a rebate that can be claimed.
    RedManager.bindLoginFunc(RED.monthCard, this.checkMonthCLogin, this);
  }

  override onDestroy(): void {
    this.#card?.forget();
    this.#card = undefined;
    this.#months.clear();
    this.#piles = [];
    super.onDestroy();
  }

  /** Returns the tabs that the welfare hall shows, in the order of `WELFARE_TAB_LIST`. */
  getWelfarehallTabs(): WelfareTab[] {
    const host = pageSetting('platform');
    // The tab disappears only if the host page has this function and it returns exactly `false`.
    // Without a host or function, or with a result such as `undefined`, the tab stays.
    const hasCodes = typeof host?.showActiveCode !== 'function' || host.showActiveCode() !== false;
    return Object.values(Data.getSystemParam('WELFARE_TAB_LIST') ?? []).filter(
      tab =>
        tab &&
        (tab.index !== GIFT_CODE_PAGE || hasCodes) &&
        (tab.funcId !== Feature.MONTH_CARD || NewFunction.isShow(Feature.MONTH_CARD)),
    );
  }

  /**
   * Builds the card on demand, so callers get a record even if none is stored yet.
   */
  get monthCardInfo(): MonthCardInfo {
    return this.#card ?? this.buildMonthCardInfo();
  }

  private buildMonthCardInfo(): MonthCardInfo {
    const card = new MonthCardInfo(Data.getItem('MonthCardDatas', MONTH_CARD));
    // Must be set before the next lines, which raise events whose listeners read `monthCardInfo`.
    this.#card = card;
    // The owner's value is in seconds, but the card is compared with `DateUtils.serverNow`, which
    // is in milliseconds. For example, 1_700_000_000 becomes 1_700_000_000_000. Zero stays zero
    // and means that there is no card.
    card.monthCard_m = 1000 * this.owner.monthCard_m;
    card.monthCardPrize_m = this.owner.monthCardPrize_m;
    this.triggerRedTip();
    return card;
  }

  /**
   * Tests only whether an expiry time is set, without comparing it to the clock.
   */
  hasMonthCard(): boolean {
    return this.monthCardInfo.monthCard_m > 0;
  }

  /**
   * Explains in a message why the rebate can't be claimed, or sends the claim if it is ready and
   * the bag has room. The state stays `READY` until `onMonthCardPrize` reports success. Other
   * kinds of card are ignored.
   */
  getMonthCardPrize(kind: number): void {
    if (kind !== MONTH_CARD) return;
    const state = this.#card?.monthCardPrize_m;
    if (state === Claim.OPEN) Prompt.msgId('welfarehall_month_card_state_no_get');
    else if (state === Claim.TAKEN) Prompt.msgId('welfarehall_month_card_state_have_get');
    else if (state === Claim.READY && hasRoom()) this.owner.hall.getMonthCardPrize(MONTH_CARD);
  }

  onMonthCardPrize(ret: number): void {
    if (isRefused(ret)) return;
    this.monthCardInfo.monthCardPrize_m = Claim.TAKEN;
    this.triggerRedTip();
  }

  getMonthInfoByMonth(month: number): SignInMonthInfo | undefined {
    return this.#months.get(month);
  }

  getCurrentMonth(): number {
    // `getMonth` counts from 0, so January gives 0 + 1 = 1, which matches the IDs in `#months`.
    return DateUtils.getRelativeDate(DateUtils.serverNow).getMonth() + 1;
  }

  judgeIsLeapYear(): boolean {
    const year = DateUtils.getRelativeDate(DateUtils.serverNow).getFullYear();
    // Years divisible by 100 are leap years only if 400 divides them too: 2000 and 2024 are, 1900
    // isn't.
    return year % 400 === 0 || (year % 4 === 0 && year % 100 !== 0);
  }

  /** Returns the days of the current month. Days whose reward was claimed come last. */
  getSignInListMonth(): SignInDayInfo[] {
    const month = this.getCurrentMonth();
    const days = this.getMonthInfoByMonth(month)?.dayInfoArr ?? [];
    const count = this.judgeIsLeapYear() ? 29 : 28;
    // `slice` also copies the array, so sorting doesn't reorder `dayInfoArr` itself. An
    // `undefined` end keeps all days; in February the list is cut to 28 or 29.
    return days.slice(0, month === FEBRUARY ? count : undefined).sort(
      inOrder(
        ({ isHaveGet }) => (isHaveGet ? 1 : 0),
        ({ day }) => day,
      ),
    );
  }

  /** Returns the first unclaimed reward for a number of sign-ins. If all were claimed, returns the last one. */
  returnCumulativeSignInItem(): CumulativeSignInfo | undefined {
    return this.#piles.find(({ isGetReward }) => !isGetReward) ?? this.#piles.at(-1);
  }

  /**
   * Compares a day with the number of days already signed. With `signDay` 5 and `signFlag` unset,
   * day 5 is `SIGNED`, day 6 is `TO_SIGN` and day 7 is `LATER`. Once `signFlag` is set, day 6 is
   * `LATER` too.
   */
  updateSignState(day: number): number {
    const { signDay, signFlag } = this.owner;
    if (day <= signDay) return SignState.SIGNED;
    return !signFlag && day === signDay + 1 ? SignState.TO_SIGN : SignState.LATER;
  }

  /**
   * The month and day serve only for the check on this side. The request itself carries no date.
   */
  signUp(month: number, day: number): void {
    const status = this.getMonthInfoByMonth(month)?.getDayInfoByDay(day)?.status;
    if (status === Claim.READY && hasRoom()) this.owner.hall.signUp();
  }

  reqSignGetPileReward(): void {
    this.owner.hall.reqSignGetPileReward();
  }

  /**
   * Changes no sign-in record. The red points follow `signDay` and `signFlag` of the owner, and
   * are refreshed even after a refusal.
   */
  onSignResult(ret: number): void {
    if (!isRefused(ret)) Prompt.msgId('welfarehall_sign_in_success');
    this.triggerRedTip();
  }

  onSignGetPileReward(ret: number): void {
    if (isRefused(ret)) return;
    Prompt.msgId('welfarehall_get_success');
    this.triggerRedTip();
  }

  /** Returns today's online time in seconds. */
  curTotalTime(): number {
    const { seconds, at } = this.#online;
    // Adds the time since the last answer to the seconds it reported. With 600 seconds and an
    // answer 90,000 ms ago, the result is 90 + 600 = 690. Before the first answer `at` is 0, and
    // so is the result.
    return at && (DateUtils.serverNow - at) / 1000 + seconds;
  }

  /**
   * Returns the first reward by ID that isn't taken, because the page shows one online reward at a
   * time. If all are taken, the last one stays visible.
   */
  returnOnlineRewardListItem(): OnlineRewardItemInfo | undefined {
    const rewards = [...this.#onlineRewards.values()];
    return rewards.find(({ status }) => status !== Claim.TAKEN) ?? rewards.at(-1);
  }

  get dailySupplyItemInfoArr(): DailySupplyItemInfo[] {
    return [...this.#supplies.values()];
  }

  /** Rewards for login days. Those that can be claimed come first, claimed ones last. */
  get dailyLoginItemInfoArr(): DailyLoginItemInfo[] {
    // The minus sign puts higher statuses first, so the order depends on the numeric values in
    // `Claim`.
    return [...this.#logins.values()].sort(
      inOrder(
        ({ isHaveGot }) => (isHaveGot ? 1 : 0),
        ({ status }) => -status,
        ({ id }) => id,
      ),
    );
  }
  getDailyLoginItemInfoById(id: number): DailyLoginItemInfo | undefined {
    return this.#logins.get(id);
  }

  /** Unused in this project, but kept for extensions. */
  get dailyLoginDay(): number {
    return this.loginDay;
  }
  /**
   * The ID of a login reward is also the day it needs. If the day rises to 3, rewards 1 to 3 that
   * are still `OPEN` become `READY`; taken ones and reward 4 don't change. The same day again does
   * nothing.
   */
  set_dailyLoginDay(day: number): void {
    if (day === this.loginDay) return;
    this.loginDay = day;
    for (const login of this.#logins.values())
      if (login.status === Claim.OPEN && login.id <= day) login.set_status(Claim.READY);
  }

  /** Returns the images of the first login reward that wasn't claimed. If all were claimed, returns the last images. */
  getResObj(): LoginRewardRes | undefined {
    const looks = Object.values(Data.getSystemParam('LOGIN_REWARD_RES') ?? []);
    // A day without a login record counts as unclaimed, so its images can be chosen too.
    return looks.find(({ day }) => !this.#logins.get(day)?.isHaveGot) ?? looks.at(-1);
  }

  /** Unused in this project, but kept for extensions. */
  getOLRewardInfo(): void {
    this.owner.hall.getOLRewardInfo();
  }

  getOnlineRewardPrize(id: number): void {
    const reason = 'welfarehall_daily_benefits_online_time_not_enough';
    this.#ask(this.#onlineRewards.get(id), () => this.owner.hall.getOnlineRewardPrize(id), reason);
  }

  reqDayTimingGetRewar(id: number): void {
    const reason = 'welfarehall_daily_benefits_out_of_cycle';
    this.#ask(this.#supplies.get(id), () => this.owner.hall.reqDayTimingGetRewar(id), reason);
  }

  /** Unused in this project, but kept for extensions. */
  reqSeventDayLoginInfo(): void {
    this.owner.hall.reqSeventDayLoginInfo();
  }

  /**
   * Passes no reason, so tapping a reward that is too early shows no message.
   */
  reqSeventDayLoginGetRewar(id: number): void {
    this.#ask(this.#logins.get(id), () => this.owner.hall.reqSeventDayLoginGetRewar(id));
  }

  /**
   * Common gate for claims. An unknown or taken reward is ignored, a ready one is sent if the bag
   * has room, and any other status shows `tooEarly` if given. `send` is a function so that the
   * request is made only after these checks. `#take` handles the successful answer.
   */
  #ask(prize: Prize | undefined, send: () => void, tooEarly?: string): void {
    if (!prize || prize.status === Claim.TAKEN) return;
    if (prize.status === Claim.READY) {
      if (hasRoom()) send();
    } else if (tooEarly) Prompt.msgId(tooEarly);
  }

  onGetOLRewardInfo(seconds: number, list: readonly Struct<'IndexedPrize'>[]): void {
    // Stores the arrival time together with the seconds, since `curTotalTime` counts on from this
    // pair. Replacing only one of them would make the online time jump.
    this.#online = { seconds, at: DateUtils.serverNow };
    for (const { index, status } of list) this.#onlineRewards.get(index)?.set_status(status);
    // Comes after the loop, so that listeners already find the new statuses.
    if (!this.isFinishedInit_onlineReward) {
      this.isFinishedInit_onlineReward = true;
      App.dispatch(Events.onlineGiftsKnown);
    }
    this.triggerRedTip();
  }

  /**
   * Entries whose ID has no record are skipped. The entries here carry an `id`, while those for
   * online time and logins carry the same kind of key as `index`.
   */
  onDayTimingInfo(list: readonly Struct<'PrizeStatus'>[]): void {
    for (const { id, status } of list) this.#supplies.get(id)?.set_status(status);
    if (!this.isFinishedInit_dailySupply) {
      this.isFinishedInit_dailySupply = true;
      App.dispatch(Events.timedGiftsKnown);
    }
    this.triggerRedTip();
  }

  onSevenDayLoginInfo(list: readonly Struct<'IndexedPrize'>[]): void {
    for (const { index, status } of list) this.#logins.get(index)?.set_status(status);
    if (!this.isFinishedInit_dailyLogin) {
      this.isFinishedInit_dailyLogin = true;
      App.dispatch(Events.sevenDaysKnown);
    }
    this.triggerRedTip();
  }

  onGetOLRewardResult(id: number, ret: number): void {
    this.#take(this.#onlineRewards.get(id), ret);
  }
  /**
   * `ret` comes first here, unlike in `onGetOLRewardResult`. Both arguments are numbers, so the
   * type checker wouldn't notice if they were swapped.
   */
  onDayTimingGetRewar(ret: number, id: number): void {
    this.#take(this.#supplies.get(id), ret);
  }
  onSevenDayLoginGetRewar(ret: number, id: number): void {
    this.#take(this.#logins.get(id), ret);
  }

  /**
   * Marks the reward as taken on this side, without waiting for a new list from the server. After
   * a refusal the status stays as it was, so the player can try again.
   */
  #take(prize: Prize | undefined, ret: number): void {
    if (isRefused(ret) || !prize) return;
    Prompt.msgId('welfarehall_get_success');
    prize.set_status(Claim.TAKEN);
    this.triggerRedTip();
  }

  useGift(code: string): void {
    if (!refuses([!code, 'welfarehall_activation_code_empty'])) this.owner.hall.useGift(code);
  }
  /** Unused in this project, but kept for extensions. */
  getGiftInfo(code: string): void {
    if (!refuses([!code, 'welfarehall_activation_code_empty'])) this.owner.hall.getGiftInfo(code);
  }

  onUseGift(ret: number): void {
    if (!isRefused(ret)) this.triggerRedTip();
  }
  useGiftResult(itemIds: readonly number[]): void {
    this.triggerRedTip();
    App.dispatch(Events.itemsFly, { itemIds });
  }

  /** Returns the gifts for levels. Claimed gifts come last. */
  viewGetLevelGiftList(): LevelGiftInfo[] {
    return [...this.#levelGifts.values()].sort(
      inOrder(
        ({ isClaim }) => (isClaim ? 1 : 0),
        ({ id }) => id,
      ),
    );
  }
  viewLevelGiftClaimFinished(): boolean {
    // `every` is true for an empty map, so having no level gifts counts as finished.
    return [...this.#levelGifts.values()].every(({ isClaim }) => isClaim);
  }
  /**
   * Despite its name, true as soon as one gift can be claimed, and false if there are no gifts.
   */
  checkAllLevelGiftClaim(): boolean {
    return [...this.#levelGifts.values()].some(({ status }) => status === Claim.READY);
  }
  /** Unused in this project, but kept for extensions. */
  checkLevelGiftClaim(id: number): boolean {
    return this.#levelGifts.get(id)?.status === Claim.READY;
  }

  getLevelGiftInfo(): void {
    this.owner.hall.getLevelGiftInfo();
  }
  /**
   * Looks only at the room in the bag, not at the gift's status. Success is reported through
   * `receiveLevelGiftPrizeResult`.
   */
  receiveLevelGiftPrize(id: number): void {
    if (hasRoom()) this.owner.hall.receiveLevelGiftPrize(id);
  }

  /**
   * Without a list, nothing is refreshed and no event is raised. Otherwise the gifts are updated
   * before `TimeLimitCon` and the prompts are told, and `TimeLimitCon` is skipped if it isn't
   * available.
   */
  onGetLevelGiftInfo(list: readonly Struct<'PrizeStatus'>[] | null | undefined): void {
    if (!list) return;
    for (const entry of list) this.#levelGifts.get(entry.id)?.setServerData(entry);
    this.triggerRedTip();
    App.dispatch(Events.levelGiftsKnown);
    RedPrompt.instance.onLevelGift();
    use('TimeLimitCon')?.triggerRedTip();
  }
  receiveLevelGiftPrizeResult(id: number): void {
    const gift = this.#levelGifts.get(id);
    if (!gift) return;
    // Must precede the event, as the row of this gift reads the status again when it hears
    // `levelGiftTaken`.
    gift.status = Claim.TAKEN;
    this.triggerRedTip();
    App.dispatch(Events.levelGiftTaken, { id });
    use('TimeLimitCon')?.triggerRedTip();
    RedPrompt.instance.onLevelGift();
  }

  onRedTipStatusChange(): void {
    this.triggerRedTip();
  }

  checkMonthCardRedTip(): boolean {
    return this.#card?.monthCardPrize_m === Claim.READY;
  }
  /** Returns true if the player has no month card. A red point then appears after each login. */
  checkMonthCLogin(): boolean {
    return !!this.#card && this.#card.monthCard_m <= 0;
  }
  checkSignInRewardRedTip(): boolean {
    const pile = this.returnCumulativeSignInItem();
    // `returnCumulativeSignInItem` falls back to a claimed reward when none is left, hence the
    // test of `isGetReward`. With `addNum` 7, the red point appears from `signDay` 7 on.
    return !!pile && !pile.isGetReward && this.owner.signDay >= pile.addNum;
  }
  checkDaySignInRedTip(day: number): boolean {
    return this.updateSignState(day) === SignState.TO_SIGN;
  }
  /**
   * The red point stays off while the feature is closed, even if the supply is ready.
   */
  checkDailyRewardRedTip(id: number): boolean {
    return NewFunction.isOpen(FUNCTIONS.supplies) && this.#supplies.get(id)?.status === Claim.READY;
  }
  checkOnlineRedTip(): boolean {
    return this.returnOnlineRewardListItem()?.status === Claim.READY;
  }
  checkDayLoginInRedTip(id: number): boolean {
    return NewFunction.isOpen(FUNCTIONS.logins) && this.#logins.get(id)?.status === Claim.READY;
  }
}

classes.register('com.Welfarehall', Welfarehall);
/**
 * Gives the events their payload types. The "taken" events carry the ID of the reward, so that a
 * row can ignore those meant for others.
 */
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.monthCardChanged]: undefined;
    [Events.monthRebateChanged]: undefined;
    [Events.levelGiftsKnown]: undefined;
    [Events.levelGiftTaken]: { id: number };
    [Events.sevenDaysKnown]: undefined;
    [Events.sevenDaysTaken]: { id: number };
    [Events.onlineGiftsKnown]: undefined;
    [Events.onlineGiftTaken]: { id: number };
    [Events.timedGiftsKnown]: undefined;
    [Events.timedGiftTaken]: { id: number };
  }
}
