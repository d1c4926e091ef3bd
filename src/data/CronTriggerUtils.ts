import { classes, use } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import { guarded } from '#platform/core/log';
import { TimerManager } from '#platform/core/TimerManager';
import { CronUtils } from './CronUtils';

type Callback<A extends unknown[] = []> = ((...values: A) => unknown) | null | undefined;
type CycleCallback = Callback<[id: number]>;

/**
 * Registration of a callback. `startTriggerTime` and `endTriggerTime` are server times in milliseconds, or 0 for none.
 * `delay` is in seconds.
 */
export interface TriggerInfo {
  startCallback: CycleCallback;
  endCallback: CycleCallback;
  thisObject: unknown;
  hours: number;
  minutes: number;
  startTriggerTime: number;
  endTriggerTime: number;
  delay: number;
  /** True if a callback for a time of day was already called in the current minute. */
  isTrigger: boolean;
}

type Registry = Map<number, TriggerInfo[]>;

/** Returns the seconds from midnight to a time of day. */
const secondsOf = (hours: number, minutes: number): number => 3600 * hours + 60 * minutes;

const byKey = ([a]: [number, unknown], [b]: [number, unknown]): number => a - b;

/**
 * Calls functions every day at a certain time, at the start and end of each period of a cycle, or once at a server
 * time. To remove a function, pass the same function and the same `thisObject` again.
 */
export class CronTriggerUtils {
  private static readonly timesOfDay: Registry = new Map();
  private static readonly cycles: Registry = new Map();
  private static readonly moments: Registry = new Map();

  static initialize(): void {
    const { onTick } = CronTriggerUtils;
    TimerManager.addCycleTask(500, onTick, CronTriggerUtils, 0, 'CronTriggerUtils.onTick');
  }

  static onTick(): void {
    if (!use('Player')) return;
    CronTriggerUtils.#checkTimesOfDay();
    CronTriggerUtils.#checkCycles();
    CronTriggerUtils.#checkMoments();
  }

  /** Adds a callback for a time of day on the server's clock. `delay` is in seconds. */
  static registerTriggerTime(
    hours: number,
    minutes: number,
    callback: Callback,
    thisObject?: unknown,
    delay = 1,
  ): void {
    if (!callback) return;
    const values = { startCallback: callback, thisObject, hours, minutes, delay };
    add(CronTriggerUtils.timesOfDay, secondsOf(hours, minutes), values);
  }

  /** Unused in this project, but kept for extensions. */
  static removeTriggerTime(hours: number, minutes: number, callback: Callback, thisObject?: unknown): void {
    remove(CronTriggerUtils.timesOfDay, secondsOf(hours, minutes), callback, undefined, thisObject);
  }

  /**
   * Adds callbacks for the start and end of each period of a cycle. Both callbacks are optional. If a period has
   * already started, the first call is for the end of this period.
   */
  static registerTriggerCycle(
    id: number,
    startCallback: CycleCallback,
    endCallback: CycleCallback,
    thisObject?: unknown,
    delay = 1,
  ): void {
    const { instance } = CronUtils;
    const row = instance.cycleData?.[id];
    if (!row || !(startCallback || endCallback)) return;
    const next = instance.getDefaultNextStartTime(id);
    const start = instance.getDefaultStartTime(id) || next;
    if (!start) return;
    add(CronTriggerUtils.cycles, id, {
      startCallback,
      endCallback,
      thisObject,
      startTriggerTime: next,
      endTriggerTime: start + row.duration * 1000,
      delay,
    });
  }

  static removeTriggerCycle(
    id: number,
    startCallback: CycleCallback,
    endCallback: CycleCallback,
    thisObject?: unknown,
  ): void {
    remove(CronTriggerUtils.cycles, id, startCallback, endCallback, thisObject);
  }

  static registerTriggerAbsoluteTime(
    time: number,
    callback: Callback,
    thisObject?: unknown,
    delay = 1,
  ): void {
    if (!callback || DateUtils.serverNow >= time) return;
    add(CronTriggerUtils.moments, time, {
      startCallback: callback,
      thisObject,
      startTriggerTime: time,
      delay,
    });
  }

  static removeTriggerAbsoluteTime(time: number, callback: Callback, thisObject?: unknown): void {
    remove(CronTriggerUtils.moments, time, callback, undefined, thisObject);
  }

  static getTriggerInfo(
    startCallback: CycleCallback,
    endCallback: CycleCallback,
    thisObject: unknown,
    list: readonly TriggerInfo[],
  ): TriggerInfo | undefined {
    return list.find(
      info =>
        same(info.startCallback, startCallback) &&
        same(info.endCallback, endCallback) &&
        same(info.thisObject, thisObject),
    );
  }

  static clearTriggerId(key: number, registry: Registry): void {
    for (const info of registry.get(key)?.splice(0) ?? []) release(info);
    registry.delete(key);
  }

  static #checkTimesOfDay(): void {
    const date = DateUtils.serverDateTime;
    if (!date) return;
    const hours = date.getHours();
    const minutes = date.getMinutes();
    const seconds = date.getSeconds();
    for (const [, list] of [...CronTriggerUtils.timesOfDay].sort(byKey)) {
      for (const info of [...list]) {
        if (info.hours !== hours || info.minutes !== minutes) info.isTrigger = false;
        else if (!info.isTrigger && seconds >= info.delay) {
          info.isTrigger = true;
          call(info.startCallback, info.thisObject);
        }
      }
    }
  }

  static #checkCycles(): void {
    const now = DateUtils.serverNow;
    const { instance } = CronUtils;
    const ended = new Set<number>();
    for (const [id, list] of [...CronTriggerUtils.cycles].sort(byKey)) {
      const duration = 1000 * (instance.cycleData?.[id]?.duration ?? 0);
      for (const info of [...list]) {
        const due = now - info.delay * 1000;
        const end = () => {
          if (!info.endTriggerTime || due < info.endTriggerTime) return;
          call(info.endCallback, info.thisObject, id);
          if (info.startTriggerTime) info.endTriggerTime = info.startTriggerTime + duration;
          else if (list.includes(info)) ended.add(id);
        };
        // The end of a period and the start of the next period can be due at the same time, for example after the
        // device has slept. The end is then reported first.
        if (info.endTriggerTime <= info.startTriggerTime) end();
        if (info.startTriggerTime && due >= info.startTriggerTime) {
          call(info.startCallback, info.thisObject, id);
          info.startTriggerTime = nextStart(id, info.startTriggerTime);
          // Several periods may have passed while the device slept, so the end time is calculated from the current
          // period.
          const running = instance.getDefaultStartTime(id);
          if (running) info.endTriggerTime = running + duration;
        }
        end();
      }
    }
    for (const id of ended) CronTriggerUtils.clearTriggerId(id, CronTriggerUtils.cycles);
  }

  /**
   * Calls the callbacks for server times. After a callback for a time was called, callbacks for the same time with a
   * longer delay are removed.
   */
  static #checkMoments(): void {
    const now = DateUtils.serverNow;
    const reached = new Set<number>();
    for (const [time, list] of [...CronTriggerUtils.moments]) {
      for (const info of [...list]) {
        // An earlier callback may have removed this registration.
        if (now < info.startTriggerTime + info.delay * 1000 || !list.includes(info)) continue;
        call(info.startCallback, info.thisObject);
        reached.add(time);
      }
    }
    for (const time of reached) CronTriggerUtils.clearTriggerId(time, CronTriggerUtils.moments);
  }
}

const same = (a: unknown, b: unknown): boolean => (a ?? undefined) === (b ?? undefined);

function call(callback: CycleCallback, owner: unknown, ...values: [id: number] | []): void {
  if (callback) guarded(callback as (...values: unknown[]) => unknown, owner, ...values);
}

/** Returns the start of the next period after the one that has just started. */
function nextStart(id: number, started: number): number {
  const date = DateUtils.serverDateTime;
  // During the first second of a period, `getDefaultNextStartTime` would return the same period again.
  if (date && DateUtils.serverNow - started < 1000) date.setSeconds(date.getSeconds() + 1);
  return CronUtils.instance.getDefaultNextStartTime(id, date);
}

function add(registry: Registry, key: number, values: Partial<TriggerInfo>): void {
  const list = registry.get(key) ?? [];
  const { startCallback, endCallback, thisObject } = values;
  if (CronTriggerUtils.getTriggerInfo(startCallback, endCallback, thisObject, list)) return;
  list.push({ ...BLANK, ...values });
  registry.set(key, list);
}

function remove(
  registry: Registry,
  key: number,
  startCallback: CycleCallback,
  endCallback: CycleCallback,
  thisObject: unknown,
): void {
  const list = registry.get(key) ?? [];
  const info = CronTriggerUtils.getTriggerInfo(startCallback, endCallback, thisObject, list);
  if (!info) return;
  list.splice(list.indexOf(info), 1);
  release(info);
  if (!list.length) registry.delete(key);
}

/** Removes the callbacks from the record. Otherwise a loop that is still running could call them. */
function release(info: TriggerInfo): void {
  info.startCallback = info.endCallback = info.thisObject = undefined;
}

const BLANK: TriggerInfo = {
  startCallback: undefined,
  endCallback: undefined,
  thisObject: undefined,
  hours: 0,
  minutes: 0,
  startTriggerTime: 0,
  endTriggerTime: 0,
  delay: 0,
  isTrigger: false,
};

classes.register('com.CronTriggerUtils', CronTriggerUtils);
