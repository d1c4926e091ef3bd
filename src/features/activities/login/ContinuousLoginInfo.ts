import type { ItemLike } from '#data/items';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes, use } from '#platform/core/classes';
import { isNewNumber } from '#platform/core/isNewNumber';
import type { Struct } from '#platform/core/remote/calls';
import { NewFunction } from '#player/functions/NewFunction';
import { UI } from '#ui/UI';
import {
  Activity,
  type ActivityRecord,
  type ActivityType,
  activityType,
  type Config,
  INGOTS_PER_YUAN,
  numbersIn,
  rowsIn,
} from '../activityTypes';
import { rewardsAt } from '../itemsOf';
import type { RedPacketLog } from './calls';

/**
 * Tells whether changes of a sign-in activity raise events. They don't until `ContinueLoginCon` has read the server's
 * list of activities.
 */
const raisesEvents = (): boolean => use('ContinueLoginCon')?.isInit ?? true;

type SignInEvent =
  | typeof Events.signInTimeChanged
  | typeof Events.redPacketChanged
  | typeof Events.redPacketLogChanged
  | typeof Events.signInPaid;

/** Value of `redPackete` after the player has opened the red packet. */
export const OPENED = 1;

/** Values of a day's `status`. `DOUBLE` means that the player has signed in twice for the day. */
export const Sign = { LATER: 0, READY: 1, DONE: 2, MISSED: 3, DOUBLE: 4 } as const;

/** A day of the sign-in activity, with its reward. */
export class ContinuousLoginDayInfo {
  status: number = Sign.LATER;
  readonly day: number;
  readonly name: string;
  readonly dropId: number;
  readonly itemIds: readonly number[];
  readonly itemNums: readonly number[];
  /** Unused in this project, but kept for extensions. */
  readonly redPacket: number;
  /** Currency of the price for a missed day. */
  readonly moneyType: number;
  readonly moneyNum: number;
  /** Type of the money that a second sign-in on the same day costs. */
  readonly loginMoneyType: number;
  readonly loginMoneyNum: number;

  constructor(
    readonly parent: ContinuousLoginInfo,
    config: Config,
  ) {
    const number = (name: string) => Number(config[name]) || 0;
    this.day = number('day');
    this.name = String(config.name ?? '');
    this.dropId = number('dropId');
    this.itemIds = numbersIn(config.itemIds);
    this.itemNums = numbersIn(config.itemNums);
    this.redPacket = number('redPacket');
    this.moneyType = number('moneyType');
    this.moneyNum = number('moneyNum');
    this.loginMoneyType = number('loginMoneyType');
    this.loginMoneyNum = number('loginMoneyNum');
  }

  get_items(): (ItemLike | undefined)[] {
    const { dropId, itemIds, itemNums } = this;
    return rewardsAt({ dropId, itemIds, itemNums });
  }

  set_status(status: number): void {
    if (!isNewNumber(status, this.status)) return;
    this.status = status;
    if (raisesEvents()) App.dispatch(Events.signInDayChanged, { id: this.parent.id, day: this.day });
  }
}

/** A sign-in activity with a reward for each day, and a red packet. Some have a turntable, too. */
export class ContinuousLoginInfo implements ActivityRecord {
  readonly id: number;
  /** Unused in this project, but kept for extensions. */
  readonly funcId: number;
  readonly bg: string;
  /** ID of the turntable, if the activity has one. */
  readonly actId: number;
  /** Number of ingots that the player must buy before signing in. */
  readonly value: number;
  readonly dayInfoArr: readonly ContinuousLoginDayInfo[];
  /** Amount of real money that the player has recharged. */
  rechargeMoney = 0;
  redPackete = 0;
  redPacketeItems: readonly Struct<'ItemInfo'>[] = [];
  logArr: readonly RedPacketLog[] = [];
  /** Start of the activity on the server's clock, in milliseconds. Only set for activities from the game's tables. */
  startTime = 0;
  /** End of the activity on the server's clock, in milliseconds. Only set for activities from the game's tables. */
  stopTime = 0;

  constructor(
    config: Config,
    /** ID of the operator's activity; undefined for sign-in activities from the game's tables. */
    readonly mainId?: number,
  ) {
    this.id = Number(config.id) || 0;
    this.funcId = Number(config.funcId) || 0;
    this.bg = String(config.bg ?? '');
    this.actId = Number(config.actId) || 0;
    this.value = Number(config.value) || 0;
    this.dayInfoArr = rowsIn(config.items)
      .map(row => new ContinuousLoginDayInfo(this, row))
      .sort((a, b) => a.day - b.day);
  }

  getDayInfoByDay(day: number): ContinuousLoginDayInfo | undefined {
    return this.dayInfoArr.find(each => each.day === day);
  }

  /** Returns the first day for which the player can sign in now or later. If there is none, returns the last day. */
  get_lastDay(): ContinuousLoginDayInfo | undefined {
    return this.dayInfoArr.find(({ status }) => status <= Sign.READY) ?? this.dayInfoArr.at(-1);
  }

  /** Amount that the player must recharge before signing in, in the same unit as `rechargeMoney`. */
  get neededMoney(): number {
    return this.value / INGOTS_PER_YUAN;
  }

  get_isOpen(): boolean {
    return this.rechargeMoney >= this.neededMoney;
  }

  #raise(event: SignInEvent): void {
    if (raisesEvents()) App.dispatch(event, { id: this.id });
  }

  #set(name: 'startTime' | 'stopTime' | 'redPackete', value: number, event: SignInEvent): void {
    if (!isNewNumber(value, this[name])) return;
    this[name] = value;
    this.#raise(event);
  }

  set_startTime(ms: number): void {
    this.#set('startTime', ms, Events.signInTimeChanged);
  }

  set_stopTime(ms: number): void {
    this.#set('stopTime', ms, Events.signInTimeChanged);
  }

  set_redPackete(state: number): void {
    this.#set('redPackete', state, Events.redPacketChanged);
  }

  set_logArr(logs: readonly RedPacketLog[]): void {
    this.logArr = logs;
    this.#raise(Events.redPacketLogChanged);
  }

  /**
   * Sets the amount that the player has recharged. With `opens`, the activity's window opens when the amount is
   * sufficient.
   */
  set_rechargeMoney(money: number, opens = false): void {
    if (!isNewNumber(money, this.rechargeMoney)) return;
    const wasOpen = this.get_isOpen();
    this.rechargeMoney = money;
    if (opens && !wasOpen && this.get_isOpen()) this.#show();
    this.#raise(Events.signInPaid);
  }

  #show(): void {
    const entry = use('DynamicActivityCon')?.getInfoByTypeAndActId(Activity.SIGN_IN_WITH_TURNTABLE, this.id);
    if (!entry || !NewFunction.isShow(entry.funcId)) return;
    UI.in.openUI('DynamicActivityView', `${entry.funcId},${entry.orderIndex}`);
  }

  hasReward(): boolean {
    if (this.get_isOpen() && this.dayInfoArr.some(({ status }) => status === Sign.READY)) return true;
    if (!this.actId) return !this.redPackete;
    const turntable = use('DynamicActivityCon')?.getInfoByTypeAndActId(Activity.TURNTABLE, this.actId);
    return !!turntable?.data?.hasReward();
  }

  hasSubReward(): boolean {
    return false;
  }
}

const arrives: ActivityType['arrives'] = (hall, id) => hall.getSignInOperList(id);
activityType(Activity.SIGN_IN, {
  record: (config, { mainActivityId }) => new ContinuousLoginInfo(config, mainActivityId),
  arrives,
  realType: ({ actId }: ContinuousLoginInfo) => (actId ? Activity.SIGN_IN_WITH_TURNTABLE : undefined),
});
activityType(Activity.SIGN_IN_WITH_TURNTABLE, { arrives, operationPage: 'DynSignInStack' });

classes.register('com.ContinuousLoginInfo', ContinuousLoginInfo);
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.signInTimeChanged]: { readonly id: number };
    [Events.redPacketChanged]: { readonly id: number };
    [Events.redPacketLogChanged]: { readonly id: number };
    [Events.signInDayChanged]: { readonly id: number; readonly day: number };
    [Events.signInPaid]: { readonly id: number };
  }
}
