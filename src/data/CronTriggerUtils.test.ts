/*
 * Ticks the trigger registry by hand on a fake clock and compares a log of calls with the expected
 * one. Callbacks made by `note` append the server's time and their name to the shared `calls`,
 * while `pass` jumps to the listed minutes and ticks through them. Minutes left out get no tick,
 * which is how a sleeping device is simulated. The registries are static and outlive a test, so
 * each test removes what the triggers haven't dropped themselves.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { DateUtils } from '#platform/core/DateUtils';
import { GameLog } from '#platform/core/log';
import { CronTriggerUtils as Triggers } from './CronTriggerUtils';
import { daily, stub, useTables } from './testing';

const START = DateUtils.getSummerTime(2024, 5, 1, 19, 58);
const MINUTE = 60_000;
const EVENING = daily(20);

/** Recorded calls: the server's time, then the name of the callback. */
let calls: string[];
const note = (name: string) => () => {
  calls.push(`${DateUtils.formatTime(DateUtils.serverNow, 'dd HH:mm:ss')} ${name}`);
};

/** Runs the server's clock through the given minutes of May, with a tick every half second. */
function pass(...minutes: [day: number, hour: number, minute: number][]): void {
  for (const minute of minutes) {
    const start = DateUtils.getSummerTime(2024, 5, ...minute);
    // Shifts the system time by the gap between the wanted and the current server time. This
    // relies on `serverNow` running along with `Date.now()`.
    vi.setSystemTime(Date.now() + start - DateUtils.serverNow);
    // Makes 120 ticks, from second 0 to 59.5. The clock then stands at the next minute, but no
    // tick has run in it.
    for (let passed = 0; passed < 60_000; passed += 500) {
      Triggers.onTick();
      vi.advanceTimersByTime(500);
    }
  }
}

beforeEach(() => {
  vi.useFakeTimers({ now: 0 });
  DateUtils.serverNow = START;
  calls = [];
  stub('com.Player', { openServerTime: 1, combineServerTime: 0 });
  useTables({
    CycleData: [
      { id: 1, crontab: EVENING, duration: 600, desc: '' },
      { id: 2, crontab: { ...EVENING, year: '2024', month: '5', day: '1' }, duration: 600, desc: '' },
    ],
  });
});
afterEach(() => void vi.useRealTimers());

test('calls back one second after the start and end of each period', () => {
  const [start, end] = [note('start'), note('end')];
  Triggers.registerTriggerCycle(1, start, end);
  // The same callbacks with the same owner are already registered, so this adds nothing.
  Triggers.registerTriggerCycle(1, start, end);
  pass([1, 19, 59], [1, 20, 0], [1, 20, 10], [2, 20, 0]);
  expect(calls).toEqual(['01 20:00:01 start', '01 20:10:01 end', '02 20:00:01 start']);
  Triggers.removeTriggerCycle(1, start, end);
  pass([2, 20, 10]);
  expect(calls).toHaveLength(3);
});

test('callbacks that are added during a period are first called at the end of this period', () => {
  pass([1, 20, 5]);
  const [start, end] = [note('start'), note('end')];
  // At 20:06 the period from 20:00 is running, so the pending end is 20:10 and the pending start
  // is tomorrow's.
  Triggers.registerTriggerCycle(1, start, end, undefined, 0);
  pass([1, 20, 10], [2, 20, 0]);
  expect(calls).toEqual(['01 20:10:00 end', '02 20:00:00 start']);
  Triggers.removeTriggerCycle(1, start, end);
});

test('reports all starts and ends in order after the device has slept', () => {
  const [start, end] = [note('start'), note('end')];
  Triggers.registerTriggerCycle(1, start, end);
  // The end of day 1 is only noticed on day 2 and reported before that day's start. On day 3 the
  // period is already over, so its start and end come in the same tick.
  pass([1, 20, 5], [2, 20, 5], [2, 20, 10], [3, 20, 30]);
  const first = ['01 20:05:00 start', '02 20:05:00 end', '02 20:05:00 start', '02 20:10:01 end'];
  const second = ['03 20:30:00 start', '03 20:30:00 end'];
  // The device sleeps until the next period has started.
  pass([5, 20, 5], [5, 20, 10]);
  // Day 4 had no tick. Its overdue start is reported once on day 5, and the end is recalculated
  // from the period then running.
  const third = ['05 20:05:00 start', '05 20:10:01 end'];
  expect(calls).toEqual([...first, ...second, ...third]);
  Triggers.removeTriggerCycle(1, start, end);
});

test('reports the end of a period, then the start of the next one that follows immediately', () => {
  useTables({ CycleData: [{ id: 1, crontab: daily('*'), duration: 3600, desc: '' }] });
  const [start, end] = [note('start'), note('end')];
  Triggers.registerTriggerCycle(1, start, end);
  // At 20:00:01 an end and a start are both due. Calling the start first would move the end time
  // to 21:00 and lose the end at 20:00.
  pass([1, 20, 0], [1, 21, 0], [1, 22, 0]);
  expect(calls).toEqual([20, 21, 22].flatMap(hour => [`01 ${hour}:00:01 end`, `01 ${hour}:00:01 start`]));
  Triggers.removeTriggerCycle(1, start, end);
});

test('removes the callbacks after the last period of a cycle', () => {
  Triggers.registerTriggerCycle(2, note('start'), null);
  Triggers.registerTriggerCycle(2, null, note('end'));
  // Would be due at 20:11:00, but the end handled at 20:10:01 clears the whole list of cycle 2, as
  // no further start exists.
  Triggers.registerTriggerCycle(2, null, note('late end'), undefined, 60);
  Triggers.registerTriggerCycle(3, note('no such cycle'), null);
  pass([1, 20, 0], [1, 20, 10], [1, 20, 11]);
  expect(calls).toEqual(['01 20:00:01 start', '01 20:10:01 end']);
});

test('calls back once a day at the given time', () => {
  const [noon, never] = [note('noon'), note('never')];
  Triggers.registerTriggerTime(12, 0, noon);
  // The seconds of a minute never reach 60, so this is never due.
  Triggers.registerTriggerTime(12, 0, never, undefined, 60);
  // The ticks at 12:01 reset `isTrigger`. Without them, the call on the next day would be missing.
  pass([2, 11, 59], [2, 12, 0], [2, 12, 1], [3, 12, 0]);
  expect(calls).toEqual(['02 12:00:01 noon', '03 12:00:01 noon']);
  Triggers.removeTriggerTime(12, 0, noon);
  Triggers.removeTriggerTime(12, 0, never);
});

test('the first callback for a server time removes callbacks for the same time with a longer delay', () => {
  const time = START + MINUTE;
  Triggers.registerTriggerAbsoluteTime(time, note('first'));
  Triggers.registerTriggerAbsoluteTime(time, note('second'), undefined, 5);
  Triggers.registerTriggerAbsoluteTime(START, note('past'));
  pass([1, 19, 58], [1, 19, 59]);
  expect(calls).toEqual(['01 19:59:01 first']);
});

test('a callback can throw, add callbacks and remove callbacks', () => {
  vi.spyOn(GameLog, 'write').mockImplementation(() => {});
  const owner = { name: 'owner' };
  const second = note('second');
  function first(this: unknown, id: number) {
    calls.push(`${(this as typeof owner).name} ${id}`);
    Triggers.removeTriggerCycle(1, first, null, owner);
    Triggers.removeTriggerCycle(1, second, null);
    // Goes to the end of the list, behind `third`, which explains the changed order on day 2.
    Triggers.registerTriggerCycle(1, first, null, owner);
    throw new Error('broken');
  }
  Triggers.registerTriggerCycle(1, first, null, owner);
  Triggers.registerTriggerCycle(1, second, null);
  const third = note('third');
  Triggers.registerTriggerCycle(1, third, null);
  pass([1, 20, 0]);
  expect(calls).toEqual(['owner 1', '01 20:00:01 third']);
  pass([2, 20, 0]);
  expect(calls.slice(2)).toEqual(['02 20:00:01 third', 'owner 1']);
  Triggers.removeTriggerCycle(1, first, null, owner);
  Triggers.removeTriggerCycle(1, third, null);
});

test('calls nothing before the player exists', () => {
  Triggers.registerTriggerAbsoluteTime(START + MINUTE, note('now'));
  // Without a player, `onTick` returns before it checks anything, so the registration stays and is
  // called at the first tick with a player.
  stub('com.Player', { in: undefined });
  pass([1, 19, 59]);
  expect(calls).toEqual([]);
  stub('com.Player', { in: { openServerTime: 1, combineServerTime: 0 } });
  pass([1, 20, 0]);
  expect(calls).toEqual(['01 20:00:00 now']);
});
