/*
 * Runs the activity controller against a fake clock and three daily schedules, and checks which
 * reminders and announcements it raises. `enter` sets the clock and the tables before it creates
 * the controller, because the controller works out its first state from both. `goTo` then moves
 * the clock on and fires the triggers, while listeners write readable entries to the shared `told`
 * list that the tests compare.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { CronTriggerUtils } from '#data/CronTriggerUtils';
import { daily, stub, useTables } from '#data/testing';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { DateUtils } from '#platform/core/DateUtils';
import { ActivityHallCon } from './ActivityHallCon';

const NOON = DateUtils.getSummerTime(2024, 5, 1, 12, 0);
const at = (hour: number, minute: number, duration: number, id: number) => ({
  id,
  crontab: daily(hour, minute),
  duration,
  desc: '',
});
// IDs of the schedules: `EARLY` announces an activity (from 12:10), `OPEN` opens the activity (from 12:30), `DOUBLE`
// doubles its rewards (from 12:50).
const EARLY = 1;
const OPEN = 2;
const DOUBLE = 3;

/**
 * Durations are in seconds. `EARLY` runs from 12:10 to 12:29:59, so the announcement has ended
 * before `OPEN` starts at 12:30.
 */
const schedules = [at(12, 10, 1199, EARLY), at(12, 30, 600, OPEN), at(12, 50, 300, DOUBLE)];

let told: string[];
let hall: ActivityHallCon;

const names = (infos: readonly { id: number }[]) => infos.map(({ id }) => id);

function enter(minute: number, rows: object[]): void {
  hall?.$end();
  DateUtils.serverNow = NOON + minute * 60_000;
  // A row gets its position, counted from 1, as its ID unless it brings its own `id`.
  useTables({ CycleData: schedules, ActivityMgrData: rows.map((row, index) => ({ id: index + 1, ...row })) });
  hall = new ActivityHallCon();
  hall.initialize({ openServerTime: NOON, combineServerTime: 0 } as never);
  hall.$create();
}

/** Moves the clock to a time after noon, in steps of half a second. Checks the schedules after each step. */
function goTo(minute: number, second = 2): void {
  // The default of two extra seconds carries the clock past a start or an end that falls on the
  // full minute.
  const end = NOON + minute * 60_000 + second * 1000;
  while (DateUtils.serverNow < end) {
    vi.advanceTimersByTime(500);
    CronTriggerUtils.onTick();
  }
}

beforeEach(() => {
  vi.useFakeTimers({ now: 0 });
  stub('com.Player', { openServerTime: NOON, combineServerTime: 0 });
  told = [];
  App.addL(Events.remindersChanged, () => told.push(`remind ${hall.infoInRemind?.id}`));
  App.addL(Events.announcementsChanged, ({ infoArr, isDel }) =>
    told.push(`${isDel ? 'del' : 'add'} ${names(infoArr)}`),
  );
});
afterEach(() => {
  hall.$end();
  vi.useRealTimers();
});

const announced = { preType: 1, preCycleIdArr: [EARLY], cycleList: [OPEN] };

test('announces an activity, shows its reminder when it opens, and removes the announcement', () => {
  enter(5, [
    { ...announced, remindDuration: 60 },
    { ...announced, remindDuration: 120, order: -1 },
    { ...announced, onGoing: 2 },
  ]);
  expect([names(hall.infoArr_ForPreShow), hall.infoArr_Showing]).toEqual([[2, 1, 3], []]);
  goTo(10);
  expect(told).toEqual(['add 1,2,3']);
  // 12:10 plus 1199 seconds is 1,799,000 ms after noon. The precision of -3 accepts a difference
  // below 500 ms.
  expect(hall.getInfo_id(1)!.preCycleEndTime).toBeCloseTo(NOON + 1_799_000, -3);
  goTo(30);
  // If several activities have a reminder, the last one is shown. With `onGoing` 2 the announcement stays until the
  // activity ends.
  expect(told.slice(1)).toEqual(['remind 1', 'remind 2', 'del 1,2']);
  expect([hall.checkIsInCycle(1), names(hall.infoArr_Showing)]).toEqual([true, [3]]);
  // The reminder of activity 2 runs for 120 seconds from 12:29:59, so it has ended at 12:31:59.
  goTo(33);
  expect(told.slice(4)).toEqual(['remind undefined']);
  goTo(41);
  expect([hall.checkIsInCycle(1), hall.infoArr_Showing]).toEqual([false, []]);
});

// With 120 seconds, the reminder lasts until 12:31:59: a login at 12:31 still finds it, a login at
// 12:35 doesn't.
test.each([
  ['restores a reminder that has not ended', 31, { remindDuration: 120 }, 1],
  ['drops a reminder that has ended', 35, { remindDuration: 120 }, undefined],
  ['sets no reminder for an activity without one', 31, {}, undefined],
])('%s after the login', (_, minute, row, reminded) => {
  enter(minute, [{ ...announced, ...row }]);
  expect(hall.infoInRemind?.id).toBe(reminded);
  // Setting the same activity again raises no event.
  told = [];
  const { infoInRemind } = hall;
  hall.infoInRemind = infoInRemind;
  expect(told).toEqual([]);
});

test('removes the triggers of all schedules when the player logs out', () => {
  enter(11, [{ ...announced, remindDuration: 60, doubleType: [DOUBLE] }]);
  hall.$end();
  told = [];
  // The clock passes 12:29:59, when a leftover trigger of `EARLY` would still write to `told`.
  goTo(56);
  expect([told, (CronTriggerUtils as any).cycles.size, (CronTriggerUtils as any).moments.size]).toEqual([
    [],
    0,
    0,
  ]);
});
