/*
 * Turns the periods of schedules into announcements, reminders and events for the UI. On creation,
 * the table rows are indexed by ID, page and schedule, triggers are registered for their
 * schedules, and the state is brought up to the current time. Triggers and `updateTimeSpan` both
 * go through the same start and end methods, which ask the clock again instead of relying on the
 * caller. The lists and the reminder change through `addInfo`, `delInfo` and the `infoInRemind`
 * setter, which raise an event only if something changed.
 */
import { CronTriggerUtils } from '#data/CronTriggerUtils';
import { CronUtils } from '#data/CronUtils';
import { Data } from '#data/Data';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import { GameLog } from '#platform/core/log';
import { RedManager } from '#ui/red/RedManager';
import { PlayerCom } from '../PlayerCom';
import { ActivityInfo, isRunning, OnGoing, PreType } from './ActivityInfo';

type Infos = readonly ActivityInfo[];

/**
 * Types of the red points that depend on whether an activity is open. In this order: escort (two types), camps, exam,
 * guild boss (two types), battleground.
 */
const RED_POINTS = [20608, 20609, 20603, 20604, 20610, 20611, 20606];

/**
 * Ascending. The sort is stable, so activities with the same `order` keep their order from the
 * table.
 */
const byOrder = (a: ActivityInfo, b: ActivityInfo) => a.order - b.order;

/** Returns the schedules of the announced event. */
function openCyclesOf({ preType, cycleList, doubleType }: ActivityInfo): readonly number[] {
  // Other values of `preType` give an empty list, so such activities get no triggers for opening
  // and closing.
  if (preType === PreType.START) return cycleList;
  return preType === PreType.DOUBLE_REWARDS ? doubleType : [];
}

/** Returns when the current period of a schedule has started. 0 if no period is running. */
const startOf = (cycleId: number): number => CronUtils.instance.getDefaultStartTime(cycleId);

/**
 * Recurring activities. Calculates from the tables and the server's clock which activities are open or announced, and
 * which one has a reminder.
 */
export class ActivityHallCon extends PlayerCom {
  static in: ActivityHallCon | undefined;

  /**
   * Activities with a `preType`, sorted by `order`. Filled once on creation, whether or not an
   * announcement is running.
   */
  readonly infoArr_ForPreShow: ActivityInfo[] = [];
  /** Activities whose announcement is shown, in the order in which they were added. */
  readonly infoArr_Showing: ActivityInfo[] = [];
  #infoInRemind: ActivityInfo | null = null;
  /**
   * Time when the reminder ends. Stored separately, because `remindExpireTime` of the activity can change while the
   * reminder is shown.
   */
  #expireTime = 0;

  /**
   * Every activity created, so that `onDestroy` can remove the triggers of each one. `#byId` would
   * keep only the last of several rows with the same ID.
   */
  readonly #all: ActivityInfo[] = [];
  readonly #byId = new Map<number, ActivityInfo>();
  readonly #byFuncId = new Map<number, ActivityInfo>();
  readonly #byPage = new Map<number, ActivityInfo[]>();
  /**
   * One schedule can announce several activities, and one activity can have several such
   * schedules.
   */
  readonly #byPreCycle = new Map<number, ActivityInfo[]>();
  readonly #byOpenCycle = new Map<number, ActivityInfo[]>();

  override onCreate(): void {
    super.onCreate();
    App.stage?.addListener('activate', this.updateTimeSpan, this);
    // The indexes must be filled first, because `updateTimeSpan` walks through their schedules.
    this.buildInfo();
    this.updateTimeSpan();
    for (const infos of [...this.#byPage.values(), this.infoArr_ForPreShow]) infos.sort(byOrder);
  }

  private buildInfo(): void {
    for (const row of Data.getData('ActivityMgrData')) {
      const info = new ActivityInfo(row);
      this.#all.push(info);
      append(this.#byPage, info.pageType, info);
      this.#byId.set(info.id, info);
      this.#byFuncId.set(info.funcId, info);
      if (info.preType) this.infoArr_ForPreShow.push(info);
      for (const id of info.preCycleIdArr) append(this.#byPreCycle, id, info);
      for (const id of openCyclesOf(info)) append(this.#byOpenCycle, id, info);
      // The method is passed without its object, so it runs without `CronTriggerUtils` as `this`.
      this.#changeTriggers(info, CronTriggerUtils.registerTriggerCycle);
    }
  }

  /** Registers or removes the triggers of an activity's schedules. `change` registers or removes a single trigger. */
  #changeTriggers(info: ActivityInfo, change: typeof CronTriggerUtils.registerTriggerCycle): void {
    // Registering and removing share these loops, so a removal gets exactly the same callbacks and
    // context as the registration.
    for (const id of info.preCycleIdArr) change(id, this.startPreCycle, this.endPreCycle, this);
    for (const id of openCyclesOf(info)) change(id, this.startOpenCycle, this.endOpenCycle, this);
    // Red points are checked at both the start and the end of a period, whatever the `preType` is.
    for (const id of [...info.cycleList, ...info.doubleType])
      change(id, this.triggerRedTip, this.triggerRedTip, this);
  }

  getInfoArr_PageType(pageType: number): Infos {
    return this.#find(this.#byPage, 'getInfoArr_PageType pageType', pageType) ?? [];
  }

  getInfo_id(id: number): ActivityInfo | null {
    return this.#find(this.#byId, 'getInfo_id id', id) ?? null;
  }

  getInfo_FuncId(funcId: number): ActivityInfo | null {
    return this.#find(this.#byFuncId, 'getInfo_FuncId funcId', funcId) ?? null;
  }

  getInfoArr_PreCycleId(cycleId: number): Infos {
    return this.#find(this.#byPreCycle, 'getInfoArr_PreCycleId cycleId', cycleId) ?? [];
  }

  getInfoArr_OpenCycleId(cycleId: number): Infos {
    return this.#find(this.#byOpenCycle, 'getInfoArr_OpenCycleId cycleId', cycleId) ?? [];
  }

  checkIsInCycle(id: number): boolean {
    return this.getInfo_id(id)?.isInCycle ?? false;
  }

  /**
   * An unknown key is logged as an error but doesn't throw. The callers replace the missing result
   * with null or an empty list.
   */
  #find<T>(map: ReadonlyMap<number, T>, what: string, key: number): T | undefined {
    const found = map.get(key);
    if (!found) GameLog.error(`ActivityHallCon ${what}:${key} not exist`);
    return found;
  }

  addInfo(infos: ActivityInfo | Infos): void {
    const infoArr = [infos].flat();
    // The set also drops duplicates within `infos`. The event still carries the whole input: if 3
    // is already shown and [1, 3] is passed, only 1 is added but the event lists both.
    const added = new Set(infoArr.filter(info => !this.infoArr_Showing.includes(info)));
    this.infoArr_Showing.push(...added);
    if (added.size) App.dispatch(Events.announcementsChanged, { infoArr, isDel: false });
  }

  delInfo(infos: ActivityInfo | Infos): void {
    const infoArr = [infos].flat();
    const left = this.infoArr_Showing.filter(info => !infoArr.includes(info));
    if (left.length === this.infoArr_Showing.length) return;
    // Changes the array in place, so code that holds `infoArr_Showing` sees the new contents.
    this.infoArr_Showing.splice(0, this.infoArr_Showing.length, ...left);
    App.dispatch(Events.announcementsChanged, { infoArr, isDel: true });
  }

  get infoInRemind(): ActivityInfo | null {
    return this.#infoInRemind;
  }
  set infoInRemind(value: ActivityInfo | null) {
    // An activity without a `remindDuration` is ignored and leaves the current reminder in place.
    // Only null clears it.
    if (value === this.#infoInRemind || (value && !value.remindDuration)) return;
    const { registerTriggerAbsoluteTime, removeTriggerAbsoluteTime } = CronTriggerUtils;
    // Must run before `#expireTime` is overwritten, because the old trigger is identified by its
    // time.
    removeTriggerAbsoluteTime(this.#expireTime, this.remindExpireCallBack, this);
    this.#infoInRemind = value;
    this.#expireTime = value?.remindExpireTime ?? 0;
    registerTriggerAbsoluteTime(this.#expireTime, this.remindExpireCallBack, this);
    // The event has no data. Listeners read `infoInRemind`, so the new value has to be stored by
    // now.
    App.dispatch(Events.remindersChanged);
  }

  remindExpireCallBack(): void {
    this.infoInRemind = null;
  }

  /** Updates all activities to the current time. Triggers may have been missed while the app was in the background. */
  updateTimeSpan(): void {
    for (const [cycleId, infos] of this.#byPreCycle) {
      if (startOf(cycleId)) this.startPreCycle(cycleId);
      else for (const info of infos) this.#restoreReminder(cycleId, info);
    }
    for (const cycleId of this.#byOpenCycle.keys()) {
      // Both branches raise `openActivitiesChanged`, even if no announcement is added or removed.
      if (startOf(cycleId)) this.startOpenCycle(cycleId);
      else this.endOpenCycle(cycleId);
    }
  }

  /** Shows the reminder of an activity whose announcement ended less than `remindDuration` seconds ago. */
  #restoreReminder(cycleId: number, { remindDuration }: ActivityInfo): void {
    // Asks whether the schedule was running `remindDuration` seconds ago. For a period from 12:10
    // to 12:29:59 and 120 seconds, a login at 12:31 looks at 12:29 and finds it; a login at 12:35
    // looks at 12:33 and finds nothing.
    const then = DateUtils.getRelativeDate(DateUtils.serverNow - remindDuration * 1000);
    const { openServerTime = 0, combineServerTime = 0 } = this.owner;
    const start = CronUtils.instance.getStartTime(cycleId, then, openServerTime, combineServerTime);
    if (!start) return;
    // Replays the missed period. The start sets `preCycleEndTime`, from which the end then
    // calculates when the reminder expires.
    this.startPreCycle(cycleId, start);
    this.endPreCycle(cycleId);
  }

  startPreCycle(cycleId: number, startTime = 0): void {
    // A running period takes precedence over `startTime`, which is needed only for a period that
    // is already over.
    const start = startOf(cycleId) || startTime;
    if (!start) return;
    const infos = this.getInfoArr_PreCycleId(cycleId);
    // `duration` is in seconds: 12:10 plus 1199 seconds gives 12:29:59. The end is stored before
    // `addInfo` raises its event, so listeners can read it.
    const end = start + (Data.getItem('CycleData', cycleId)?.duration ?? 0) * 1000;
    for (const info of infos) info.preCycleEndTime = end;
    this.addInfo(infos);
  }

  endPreCycle(cycleId: number): void {
    // Does nothing if a period of the schedule is running at this moment.
    if (startOf(cycleId)) return;
    const infos = this.getInfoArr_PreCycleId(cycleId);
    // The last activity with a `remindDuration` stays. All others are ignored or replaced.
    for (const info of infos) this.infoInRemind = info;
    this.delInfo(infos.filter(({ onGoing }) => onGoing !== OnGoing.ANNOUNCED));
  }

  startOpenCycle(cycleId: number): void {
    if (!startOf(cycleId)) return;
    // Usually these are still shown from the announcement and nothing is added. After a login
    // during the activity, this is what adds them.
    this.addInfo(this.getInfoArr_OpenCycleId(cycleId).filter(({ onGoing }) => onGoing === OnGoing.ANNOUNCED));
    App.dispatch(Events.openActivitiesChanged);
  }

  endOpenCycle(cycleId: number): void {
    if (startOf(cycleId)) return;
    // An activity can have several schedules, so it stays as long as another one still announces
    // it or keeps it running.
    this.delInfo(this.getInfoArr_OpenCycleId(cycleId).filter(info => !info.isInPreCycle && !isRunning(info)));
    App.dispatch(Events.openActivitiesChanged);
  }

  override triggerRedTip(): void {
    for (const code of RED_POINTS) RedManager.addCheckType(code);
  }

  override onDestroy(): void {
    App.stage?.removeListener('activate', this.updateTimeSpan, this);
    for (const info of this.#all) this.#changeTriggers(info, CronTriggerUtils.removeTriggerCycle);
    // The trigger for the reminder belongs to no schedule, so it has to be removed separately.
    CronTriggerUtils.removeTriggerAbsoluteTime(this.#expireTime, this.remindExpireCallBack, this);
    super.onDestroy();
  }
}

function append(map: Map<number, ActivityInfo[]>, key: number, info: ActivityInfo): void {
  const infos = map.get(key);
  if (infos) infos.push(info);
  else map.set(key, [info]);
}

classes.register('com.ActivityHallCon', ActivityHallCon);
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.remindersChanged]: undefined;
    /**
     * `infoArr` holds everything passed to `addInfo` or `delInfo`, including activities whose
     * state didn't change.
     */
    [Events.announcementsChanged]: { readonly infoArr: Infos; readonly isDel: boolean };
    [Events.openActivitiesChanged]: undefined;
  }
}
