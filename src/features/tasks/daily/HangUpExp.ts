import { Data } from '#data/Data';
import * as Events from '#framework/events';
import { isRefused, refuses, tellRefusal } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { PlayerCom } from '#player/PlayerCom';
import { moneyOf, payFor } from '../prices';
import type { hangUpExpCalls } from './calls';
import { DailyTask } from './DailyTask';

/** Number of seconds for which a multiplier is active after the player has started it. */
export const DURING_TIME = 1200;

export const Use = { FREE: 0, RUNNING: 1, USED_UP: 2 } as const;

/** A multiplier for the idle experience. The player can use it several times a day, each time for `DURING_TIME`. */
export class HangUpExpInfo {
  readonly icon: string;
  /** One of the values in `Use`. Undefined until the server has sent the first list. */
  status: number | undefined;
  /** Number of times that the player has used this multiplier today. */
  num = 0;
  /** Unused in this project, but kept for extensions. */
  startTime = 0;
  endTime = 0;

  constructor(
    key: string,
    public multiple: number,
  ) {
    this.icon = `dailyActivity_exp_${key}`;
  }

  setStruct({ multiple, status, num, startTime }: Struct<'HangUpExpState'>): void {
    this.multiple = multiple;
    this.status = status;
    this.num = num;
    this.startTime = startTime;
    this.endTime = startTime + DURING_TIME;
  }

  remainTime(): number {
    return Math.max(0, Math.trunc(this.endTime - DateUtils.serverNow / 1000));
  }

  remainNum(): number {
    return (Data.getSystemParam('HANGUP_EXP_MULTIPLE_MAX') ?? 0) - this.num;
  }
}

/** Multiplies the player's idle experience for some time. */
export class HangUpExp extends PlayerCom implements Handles<typeof hangUpExpCalls> {
  static instance: HangUpExp | undefined;
  /** Price for getting the experience of one use of a multiplier immediately. */
  readonly oneClickPrice = moneyOf(Data.getSystemParam('HANGUP_EXP_ONECLICK_COST'));
  /** Undefined until `onCreate` has been called. */
  hangUpExpList: HangUpExpInfo[] | undefined;
  hangUpExpMap = new Map<number, HangUpExpInfo>();

  override onCreate(): void {
    super.onCreate();
    const multiples = Object.entries(Data.getSystemParam('HANGUP_EXP_MULTIPLE_LIST') ?? {});
    this.hangUpExpList = multiples.map(([key, multiple]) => new HangUpExpInfo(key, Number(multiple)));
    this.hangUpExpMap = new Map(this.hangUpExpList.map(info => [info.multiple, info]));
  }

  getExpInfo(multiple: number): HangUpExpInfo | undefined {
    return this.hangUpExpMap.get(multiple);
  }

  isAllUseUp(): boolean {
    return !!this.hangUpExpList?.every(({ status }) => status === Use.USED_UP);
  }

  remainCount(): number {
    return this.hangUpExpList?.reduce((sum, info) => sum + info.remainNum(), 0) ?? 0;
  }

  startSpeedUpExp(multiple: number): void {
    if (refuses([this.owner.expMultiple === multiple, 'daily_task_exp_using'])) return;
    this.owner.hall.startSpeedUpExp(multiple);
  }

  /** Pays to get the experience for all remaining uses of the multipliers immediately. */
  hangUpExpOneClick(): void {
    const rest = () => this.remainCount();
    if (refuses([rest() <= 0, 'daily_task_all_exp_finish'])) return;
    payFor(this, this.oneClickPrice, rest, 'daily_task_one_key_finish', () =>
      this.owner.hall.hangUpExpOneClick(),
    );
  }

  onSyncHangUpExpList(list: readonly Struct<'HangUpExpState'>[]): void {
    for (const state of list) this.getExpInfo(state.multiple)?.setStruct(state);
    App.dispatch(Events.idleExpKnown);
    DailyTask.instance?.checkReds();
  }

  onStartSpeedUpExp(multiple: number, ret: number): void {
    const info = this.getExpInfo(multiple);
    if (isRefused(ret) || !info) return;
    info.status = Use.RUNNING;
    App.dispatch(Events.idleExpChanged, info);
  }

  onHangUpExpInfoChanged(multiple: number, state: Struct<'HangUpExpState'>): void {
    const info = this.getExpInfo(multiple);
    if (!info) return;
    info.setStruct(state);
    App.dispatch(Events.idleExpChanged, info);
    DailyTask.instance?.checkReds();
  }

  /** Shows the reason for a refusal. After a success the server sends the new states in other calls. */
  onHangUpExpOneClick(ret: number): void {
    tellRefusal(ret);
  }
}

classes.register('com.HangUpExp', HangUpExp);
classes.register('com.HangUpExpInfo', HangUpExpInfo);
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.idleExpKnown]: undefined;
    [Events.idleExpChanged]: HangUpExpInfo;
  }
}
