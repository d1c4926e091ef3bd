import type { StageLike } from './App';
import { ArrayUtils } from './ArrayUtils';
import { CallbackTimerInfo } from './CallbackTimerInfo';
import { CycleInfo } from './CycleInfo';
import { classes } from './classes';
import { engineTime } from './clock';
import { GameLog } from './log';
import { ObjectPool } from './ObjectPool';

export type TaskId = number | string;

/** Tasks run up to this many milliseconds early, because frames don't come at exact intervals. */
const TOLERANCE_TIME = 10;

/** Rounds `time` down to a time whose distance from `mark` is a multiple of `step`. */
const onGrid = (time: number, mark: number, step: number): number => time - ((time - mark) % step);

function requireCallback(callback: unknown): void {
  if (!callback) throw new Error('Callback is null');
}

/**
 * Runs all repeating tasks: frame tasks in each frame of the stage, cycle tasks at an interval in milliseconds. Tasks
 * with a higher priority run first. Each task has an ID, by default the hash code of its owner. Adding a task with an
 * existing ID replaces the previous task, unless both tasks were added with the same arguments.
 */
export class TimerManager {
  /**
   * Frame rate while the app is in the background. 0 keeps the normal rate. Unused in this project, but kept for
   * extensions.
   */
  static deactiveFrameRate = 0;
  /** Maximum number of missed frames for which an update runs `keepFps` tasks again. */
  static keepFpsMaxRecoverTimes = 5;
  /** Called after each change of `isActive`. Unused in this project, but kept for extensions. */
  static activateCallback: (() => void) | undefined;

  static #stage: StageLike | undefined;
  static #active = true;
  static #activeFrameRate = 60;

  private static readonly _taskMap = new Map<TaskId, CallbackTimerInfo>();
  private static _frameTaskList: CallbackTimerInfo[] = [];
  private static readonly _cycleInfoMap = new Map<number, CycleInfo>();
  /** Values of `_cycleInfoMap`, sorted by interval. Undefined after a change of the map, until the next update. */
  static #cycleInfos: CycleInfo[] | undefined;

  static #frameTime = 0;
  static #frameCost = 0;
  private static _lastFrameExactTime = 0;
  static #activeFrameTime = 0;
  static #activeFrameCost = 0;
  private static _lastActiveFrameExactTime = 0;

  static #updates = 0;
  static #updating = false;
  /** Tasks that the current update runs. All updates use the same list. */
  static readonly #pass: CallbackTimerInfo[] = [];
  /** Tasks with `keepFps` that the current update runs again for missed frames. All updates use the same list. */
  static readonly #catchUp: CallbackTimerInfo[] = [];

  /** True while the app has the focus. */
  static get isActive(): boolean {
    return TimerManager.#active;
  }

  /** Engine time of the last stage frame. Unused in this project, but kept for extensions. */
  static get lastFrameTime(): number {
    return TimerManager.#frameTime;
  }
  /** Milliseconds between the last two stage frames. Unused in this project, but kept for extensions. */
  static get lastFrameCost(): number {
    return TimerManager.#frameCost;
  }

  /**
   * Engine time of the last frame at the rate `stageFrameRate`, which stays the same in the background. Unused in this
   * project, but kept for extensions.
   */
  static get lastActiveFrameTime(): number {
    return TimerManager.#activeFrameTime;
  }
  /**
   * Milliseconds between the last two frames at the rate `stageFrameRate`. 0 in calls for missed frames. Unused in this
   * project, but kept for extensions.
   */
  static get lastActiveFrameCost(): number {
    return TimerManager.#activeFrameCost;
  }

  /** Frame rate while the app has the focus. Unused in this project, but kept for extensions. */
  static get stageFrameRate(): number {
    return TimerManager.#activeFrameRate;
  }
  static set stageFrameRate(rate: number) {
    if (!(rate > 0)) return;
    TimerManager.#activeFrameRate = rate;
    const lowered = TimerManager.deactiveFrameRate;
    TimerManager.#setStageRate(!TimerManager.#active && lowered > 0 && rate >= lowered ? lowered : rate);
  }

  static initialize(stage: StageLike): void {
    TimerManager.#stage?.removeListener('activate', TimerManager.onActivate, TimerManager);
    TimerManager.#stage?.removeListener('deactivate', TimerManager.onDeactivate, TimerManager);
    TimerManager.#stage = stage;
    TimerManager._taskMap.clear();
    TimerManager._frameTaskList = [];
    TimerManager._cycleInfoMap.clear();
    TimerManager.#cycleInfos = undefined;
    const now = engineTime();
    // The costs only have this value until the first frame.
    TimerManager.#frameTime = TimerManager.#frameCost = TimerManager._lastFrameExactTime = now;
    TimerManager.#activeFrameTime =
      TimerManager.#activeFrameCost =
      TimerManager._lastActiveFrameExactTime =
        now;
    TimerManager.#activeFrameRate = stage.frameRate;
    stage.addListener('activate', TimerManager.onActivate, TimerManager);
    stage.addListener('deactivate', TimerManager.onDeactivate, TimerManager);
  }

  /** Adds a task that runs in each frame. With `keepFps`, the task also runs for missed frames. */
  static addFrameTask(
    callback: () => unknown,
    thisObject?: object | null,
    priority = 0,
    keepFps = false,
    id?: TaskId,
  ): TaskId {
    return TimerManager.#add(0, callback, thisObject, priority, keepFps, id);
  }

  static addCycleTask(
    interval: number,
    callback: () => unknown,
    thisObject?: object | null,
    priority = 0,
    id?: TaskId,
  ): TaskId {
    requireCallback(callback);
    if (!(interval > 0)) throw new Error('Interval should be > 0');
    return TimerManager.#add(interval, callback, thisObject, priority, false, id);
  }

  static #add(
    interval: number,
    callback: () => unknown,
    thisObject: object | null | undefined,
    priority: number,
    keepFps: boolean,
    id: TaskId | undefined,
  ): TaskId {
    requireCallback(callback);
    const key = id || (thisObject as { hashCode?: number } | undefined)?.hashCode;
    if (!key) throw new Error('Task without an ID: pass an ID, or an owner with a hash code');

    const previous = TimerManager._taskMap.get(key);
    if (
      previous &&
      previous.interval === interval &&
      previous.callback === callback &&
      previous.thisObject === thisObject &&
      previous.priority === priority &&
      previous.keepFps === keepFps
    ) {
      return key;
    }
    TimerManager.removeTask(key);

    const task = ObjectPool.pop(CallbackTimerInfo);
    task.interval = interval;
    task.callback = callback;
    task.thisObject = thisObject;
    task.priority = priority;
    task.keepFps = keepFps;
    task.born = TimerManager.#updates;
    if (interval) {
      task.lastTime = engineTime();
      TimerManager.#enterCycle(task);
    } else {
      ArrayUtils.bisectInsert(TimerManager._frameTaskList, task, 'priority');
    }
    TimerManager._taskMap.set(key, task);
    return key;
  }

  static #enterCycle(task: CallbackTimerInfo): void {
    let group = TimerManager._cycleInfoMap.get(task.interval);
    if (!group) {
      group = new CycleInfo();
      group.interval = task.interval;
      group.nextTime = task.lastTime + task.interval;
      TimerManager._cycleInfoMap.set(task.interval, group);
      TimerManager.#cycleInfos = undefined;
    }
    ArrayUtils.bisectInsert(group.taskList, task, 'priority');
  }

  static removeTask(id: TaskId): void {
    const task = TimerManager._taskMap.get(id);
    if (!task) return;
    TimerManager._taskMap.delete(id);
    const group = TimerManager._cycleInfoMap.get(task.interval);
    const list = group?.taskList ?? TimerManager._frameTaskList;
    list.splice(list.indexOf(task), 1);
    if (group && !list.length) {
      TimerManager._cycleInfoMap.delete(group.interval);
      TimerManager.#cycleInfos = undefined;
    }
    task.reset();
    ObjectPool.push(task);
  }

  static hasTask(id: TaskId): boolean {
    return TimerManager._taskMap.has(id);
  }

  /** Returns the engine time at which the last call of a cycle task was due. Returns −1 for other tasks. */
  static getLastCycleTime(id: TaskId): number {
    const task = TimerManager._taskMap.get(id);
    return task?.interval ? task.lastTime : -1;
  }

  /** Runs all due tasks. Called at each engine update. One stage frame can contain several updates. */
  static onFrame(): void {
    const stage = TimerManager.#stage;
    if (!stage || TimerManager.#updating) return;
    TimerManager.#updating = true;
    TimerManager.#updates++;
    try {
      const now = engineTime();
      TimerManager.#runFrameTasks(stage, now);
      TimerManager.#runCycleTasks(now + TOLERANCE_TIME);
    } finally {
      TimerManager.#updating = false;
    }
  }

  /**
   * Runs the frame tasks if the stage draws a frame. Tasks with `keepFps` run as often as frames are due at the rate
   * `stageFrameRate`, even if the stage draws fewer. `due` isn't rounded, so the last of these calls can be early.
   */
  static #runFrameTasks(stage: StageLike, now: number): void {
    const ahead = now + TOLERANCE_TIME;
    const frameStep = 1000 / stage.frameRate;
    const activeStep = 1000 / TimerManager.#activeFrameRate;
    // Number of frames that are due at the rate `stageFrameRate`. Not rounded.
    let due = Math.min(
      TimerManager.keepFpsMaxRecoverTimes + 1,
      (ahead - TimerManager._lastActiveFrameExactTime) / activeStep,
    );
    const pass = TimerManager.#pass;
    const catchUp = TimerManager.#catchUp;
    let late = 0;

    const isStageFrame = ahead - TimerManager._lastFrameExactTime >= frameStep;
    if (isStageFrame) {
      TimerManager._lastFrameExactTime = onGrid(ahead, TimerManager._lastFrameExactTime, frameStep);
      TimerManager.#frameCost = now - TimerManager.#frameTime;
      if (due >= 1) TimerManager.#markActiveFrame(now, ahead, activeStep);

      const count = TimerManager.#snapshot(TimerManager._frameTaskList);
      for (let i = 0; i < count; i++) {
        const task = pass[i];
        if (task.keepFps) catchUp[late++] = task;
        if (!task.keepFps || due >= 1) TimerManager.#run(task);
      }

      TimerManager.#frameTime = now;
      if (due >= 1) {
        TimerManager.#activeFrameTime = now;
        due--;
      }
    }

    if (due < 1) return;
    if (isStageFrame) {
      TimerManager.#activeFrameCost = 0;
    } else {
      TimerManager.#markActiveFrame(now, ahead, activeStep);
      const list = TimerManager._frameTaskList;
      for (let i = list.length - 1; i >= 0; i--) if (list[i].keepFps) catchUp[late++] = list[i];
    }
    for (let i = 0; i < late; i++) TimerManager.#run(catchUp[i]);
    TimerManager.#activeFrameTime = now;
    while (--due > 0) {
      TimerManager.#activeFrameCost = 0;
      for (let i = 0; i < late; i++) TimerManager.#run(catchUp[i]);
    }
  }

  static #markActiveFrame(now: number, ahead: number, step: number): void {
    TimerManager._lastActiveFrameExactTime = onGrid(ahead, TimerManager._lastActiveFrameExactTime, step);
    TimerManager.#activeFrameCost = now - TimerManager.#activeFrameTime;
  }

  static #runCycleTasks(ahead: number): void {
    TimerManager.#cycleInfos ??= [...TimerManager._cycleInfoMap.values()].sort(
      (a, b) => a.interval - b.interval,
    );
    for (const group of TimerManager.#cycleInfos) {
      if (group.taskList.length && group.nextTime <= ahead) TimerManager.#runCycle(group, ahead);
    }
  }

  static #runCycle(group: CycleInfo, ahead: number): void {
    const pass = TimerManager.#pass;
    const { interval } = group;
    let earliest = Number.POSITIVE_INFINITY;
    const count = TimerManager.#snapshot(group.taskList);
    for (let i = 0; i < count; i++) {
      const task = pass[i];
      if (TimerManager.#isSkipped(task)) continue;
      if (ahead - task.lastTime >= interval) {
        TimerManager.#run(task);
        if (TimerManager.#isSkipped(task)) continue;
        // Even if several intervals have passed, the task runs only once. The next call is due at the usual
        // time.
        task.lastTime = onGrid(ahead, task.lastTime, interval);
      }
      earliest = Math.min(earliest, task.lastTime);
    }
    if (earliest < Number.POSITIVE_INFINITY) group.nextTime = earliest + interval;
  }

  /** Copies the tasks into `pass`, highest priority first, because callbacks can change the list. */
  static #snapshot(list: readonly CallbackTimerInfo[]): number {
    const count = list.length;
    for (let i = 0; i < count; i++) TimerManager.#pass[i] = list[count - 1 - i];
    return count;
  }

  /**
   * Returns true if the task was removed or added during this update. The object of a removed task may already have
   * been reused for a new task, which has to wait for the next update.
   */
  static #isSkipped(task: CallbackTimerInfo): boolean {
    return !task.callback || task.born === TimerManager.#updates;
  }

  static #run(task: CallbackTimerInfo): void {
    if (TimerManager.#isSkipped(task)) return;
    try {
      task.call();
    } catch (failure) {
      GameLog.error(failure);
    }
  }

  static onActivate(): void {
    if (TimerManager.#active) return;
    TimerManager.#active = true;
    TimerManager.#setStageRate(TimerManager.#activeFrameRate);
    TimerManager.activateCallback?.();
  }

  static onDeactivate(): void {
    if (!TimerManager.#active) return;
    TimerManager.#active = false;
    const lowered = TimerManager.deactiveFrameRate;
    if (lowered > 0 && lowered < TimerManager.#activeFrameRate) TimerManager.#setStageRate(lowered);
    TimerManager.activateCallback?.();
  }

  static #setStageRate(rate: number): void {
    if (TimerManager.#stage && TimerManager.#stage.frameRate !== rate) TimerManager.#stage.frameRate = rate;
  }
}

classes.register('core.TimerManager', TimerManager);
