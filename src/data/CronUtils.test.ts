/*
 * Checks the search for periods against tables of chosen dates, and against slow step-by-step
 * searches over random schedules. `cycle` fills the table with the single cycle 1 and returns a
 * new `CronUtils`, which the tests mostly query with explicit opening and combining times. `at`
 * and `date` turn texts into server times and calendar dates, and `written` turns results back
 * into text, so that failures are readable. The time zone in `DateUtils` is shared state, so it is
 * set again before each test.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { DateUtils } from '#platform/core/DateUtils';
import { Random } from '#platform/core/Random';
import { CronUtils } from './CronUtils';
import type { Crontab } from './tables';
import { useTables } from './testing';

const DAY = 86_400_000;
const ALWAYS: Crontab = {
  year: '*',
  month: '*',
  day: '*',
  week: '*',
  hour: '*',
  minute: '*',
  openDays: '*',
  combineDays: '*',
};

/** Parses a server time such as "2024-01-31 20:00". Seconds are optional. */
function at(text: string): number {
  // A date alone means midnight, because missing parts default to 0. The month is passed on as
  // written, counted from 1.
  const [year, month, day, hour = 0, minute = 0, second = 0, ms = 0] = text.split(/[- :.]/).map(Number);
  return DateUtils.getSummerTime(year, month, day, hour, minute, second, ms);
}
const date = (time: number | string) => DateUtils.getRelativeDate(typeof time === 'string' ? at(time) : time);
/**
 * A time of 0 stays 0, so the expected values can show "no period" as 0 instead of a formatted
 * date.
 */
const written = (time: number) => time && DateUtils.formatTime(time, 'yyyy-MM-dd HH:mm:ss');

/** Creates a schedule with one cycle. Missing patterns are "*". */
function cycle(patterns: Partial<Crontab>, duration = 3600): CronUtils {
  useTables({ CycleData: [{ id: 1, crontab: { ...ALWAYS, ...patterns }, duration, desc: '' }] });
  return new CronUtils();
}

beforeEach(() => {
  // The random schedules below change the zone, and restoring the mocks doesn't undo that.
  DateUtils.timeZone = 8;
  DateUtils.realTimeAddTime = 0;
});
afterEach(() => void vi.restoreAllMocks());

// Parts that aren't numbers become NaN, and comparisons with NaN are false, so "x" matches
// nothing. "1-2-3" has too many bounds and is treated in the same way. Spaces around a number are
// ignored by `Number`.
test.each<[string, number[], number[]]>([
  ['*', [0, 7, 2020], []],
  ['1,3,5-6', [1, 3, 5, 6], [0, 2, 4, 7]],
  ['8-*', [8, 900], [7]],
  ['*-3', [0, 3], [4]],
  ['-5', [0, 5], [6]],
  [' 7 ', [7], [0]],
  ['', [0], [1]],
  ['5-', [], [0, 5, 6]],
  ['*-*', [], [0, 1]],
  ['1-2-3', [], [1, 2, 3]],
  ['x', [], [0, 1]],
])('the pattern "%s" matches the values %j, but not %j', (pattern, yes, no) => {
  const { instance } = CronUtils;
  // Filtering keeps the values with a wrong result, so a failure names them.
  expect(yes.filter(value => !instance.match(pattern, value))).toEqual([]);
  expect(no.filter(value => instance.match(pattern, value))).toEqual([]);
});

const EVENING = { hour: '20', minute: '0' };
/**
 * Half an hour before midnight, to show that days are counted from the start of the opening day:
 * 2024-03-07 00:10 is only 40 minutes later, but already day 2.
 */
const OPEN = '2024-03-06 23:30';

// The columns after the name are patterns, duration in seconds, reference, expected current start
// and expected next start. A period excludes its end: at 21:00:00, an hour after 20:00:00, the
// current start is 0. A next start may equal the reference, as in the first minute of a period.
// Weekdays count from Sunday as 1, so "2-6" leads from Friday evening to Monday. For `openDays`
// "1-7", 13 March is day 8, so the latest start is the last minute of 12 March.
test.each<[string, Partial<Crontab>, number, string, string | 0, string | 0]>([
  ['inside a period', EVENING, 3600, '2024-05-01 20:30:15', '2024-05-01 20:00:00', '2024-05-02 20:00:00'],
  ['at the end of a period', EVENING, 3600, '2024-05-01 21:00:00', 0, '2024-05-02 20:00:00'],
  [
    'in the first minute of a period',
    EVENING,
    3600,
    '2024-05-01 20:00:00',
    '2024-05-01 20:00:00',
    '2024-05-01 20:00:00',
  ],
  [
    'after a period of a few seconds, in the same minute',
    EVENING,
    10,
    '2024-05-01 20:00:15',
    0,
    '2024-05-02 20:00:00',
  ],
  [
    'with a period in each minute',
    {},
    3600,
    '2024-05-01 20:30:15',
    '2024-05-01 20:30:00',
    '2024-05-01 20:31:00',
  ],
  [
    'in a period that lasts beyond midnight',
    { hour: '23', minute: '59' },
    600,
    '2024-03-01 00:05:00',
    '2024-02-29 23:59:00',
    '2024-03-01 23:59:00',
  ],
  [
    'in a period that lasts beyond the end of the year',
    { ...EVENING, year: '2023' },
    DAY / 1000,
    '2024-01-01 12:00',
    '2023-12-31 20:00:00',
    0,
  ],
  [
    'on a leap day',
    { ...EVENING, month: '2', day: '29' },
    3600,
    '2024-02-28 20:10',
    0,
    '2024-02-29 20:00:00',
  ],
  ['on the 31st', { ...EVENING, day: '31' }, 3600, '2024-04-01 12:00', 0, '2024-05-31 20:00:00'],
  ['on working days', { ...EVENING, week: '2-6' }, 3600, '2024-05-03 21:30', 0, '2024-05-06 20:00:00'],
  [
    "on the server's second day",
    { openDays: '2' },
    60,
    '2024-03-07 00:10',
    '2024-03-07 00:10:00',
    '2024-03-07 00:10:00',
  ],
  ["behind the server's first days", { openDays: '1-7' }, 3600, '2024-03-13 00:30', '2024-03-12 23:59:00', 0],
  [
    'from a day on, for years',
    { openDays: '3', hour: '5', minute: '0' },
    1e9,
    '2034-01-01',
    '2024-03-08 05:00:00',
    0,
  ],
  ['on a server never combined', { combineDays: '1-*' }, 3600, '2024-05-01', 0, 0],
])(
  'finds the start of the current and of the next period: %s',
  (_, patterns, duration, reference, start, next) => {
    const crons = cycle(patterns, duration);
    // The final 0 means that the server was never combined. `combineDays` is then 0, which "1-*"
    // doesn't match.
    const times = [date(reference), at(OPEN), 0] as const;
    expect([written(crons.getStartTime(1, ...times)), written(crons.getNextTime(1, ...times))]).toEqual([
      start,
      next,
    ]);
  },
);

// 1 May 2024 is a Wednesday and day 1, so `openDays` is satisfied at once. The weekday pattern
// then moves the date to Saturday, 4 May, which is day 4 and outside "1-3", but `openDays` isn't
// checked again. `getStartTime` tests all patterns on the same date and so finds nothing there.
test('`getNextTime` can return a start on a day without a period', () => {
  const crons = cycle({ openDays: '1-3', week: '7', hour: '10', minute: '0' });
  const open = at('2024-05-01 08:00');
  expect(written(crons.getNextTime(1, date('2024-05-01 09:30'), open, 0))).toBe('2024-05-04 10:00:00');
  expect(crons.getStartTime(1, date('2024-05-04 10:30'), open, 0)).toBe(0);
});

describe('CronUtils with random schedules, in any time zone of the device', () => {
  const random = new Random(7);
  // Needs `range` to exclude its upper bound, as an index equal to the length would give
  // undefined.
  const pick = <T>(...choices: T[]): T => choices[Math.floor(random.range(0, choices.length))];
  // Adding 1 before rounding down makes `high` itself possible.
  const between = (low: number, high: number): number => Math.floor(random.range(low, high + 1));
  // "*" is listed twice to make it more frequent. Otherwise the eight patterns of a schedule would
  // rarely match together. Ordering the bounds of a range keeps it from being empty.
  const pattern = (low: number, high: number): string => {
    const a = between(low, high);
    const b = between(low, high);
    return pick('*', '*', `${a}`, `${a},${b}`, `${Math.min(a, b)}-${Math.max(a, b)}`, `${a}-*`, `*-${b}`);
  };
  // Built from UTC times only, so the schedules don't depend on the device's zone. Opening times
  // lie either around 1970, which gives day numbers far above the patterns' limit of 400, or near
  // the reference and possibly after it, which gives day 1.
  const schedules = Array.from({ length: 150 }, () => ({
    crontab: {
      year: pick('*', '*', '2024', '2025-*'),
      month: pattern(1, 12),
      day: pattern(1, 31),
      week: pattern(1, 7),
      hour: pattern(0, 23),
      minute: pattern(0, 59),
      openDays: pick('*', '*', pattern(1, 400)),
      combineDays: pick('*', '*', '0', pattern(0, 400)),
    },
    duration: pick(30, 600, 86_400, 200_000),
    timeZone: pick(8, -5, 5.5),
    reference: Date.UTC(2024, 0, 1) + between(0, 700 * DAY),
    open: pick(0, Date.UTC(2024, 0, 1)) + between(0, 700 * DAY),
    combine: pick(0, Date.UTC(2024, 5, 1)),
  }));
  const KEYS = Object.keys(ALWAYS) as (keyof Crontab)[];

  /** Calculates the values that the patterns are compared with, using only calendar functions. */
  function valuesAt(time: number, open: number, combine: number): Record<keyof Crontab, number> {
    const now = date(time);
    // Times before the counted day give 1, as in `dayNumber`.
    const days = (from: number) =>
      Math.max(1, 1 + Math.floor((time - date(from).setHours(0, 0, 0, 0)) / DAY));
    return {
      year: now.getFullYear(),
      month: now.getMonth() + 1,
      day: now.getDate(),
      week: now.getDay() + 1,
      hour: now.getHours(),
      minute: now.getMinutes(),
      openDays: days(open),
      combineDays: combine ? days(combine) : 0,
    };
  }

  // Makes these native methods throw, because they use the device's zone. Both the tested code and
  // the slow searches must therefore get their calendar values in another way.
  beforeEach(() => {
    for (const name of ['getHours', 'getDate', 'getDay', 'setHours', 'setDate'] as const) {
      vi.spyOn(Date.prototype, name).mockImplementation(() => {
        throw new Error(`${name} reads the device's zone`);
      });
    }
  });

  test('`getStartTime` returns the latest start of a period that contains the given time', () => {
    for (const { crontab, duration, timeZone, reference, open, combine } of schedules) {
      DateUtils.timeZone = timeZone;
      const crons = cycle(crontab, duration);
      // Rounding in UTC also gives a full minute on the server's clock, because the chosen zones
      // differ from UTC by whole minutes.
      let minute = reference - (reference % 60_000);
      const matches = () => {
        const values = valuesAt(minute, open, combine);
        return KEYS.every(key => crons.match(crontab[key], values[key]));
      };
      // Goes back one minute at a time while a period starting there would still contain the
      // reference. The first match is therefore the latest start. The longest duration, 200,000
      // seconds, takes about 3,333 steps.
      while (minute + duration * 1000 > reference && !matches()) minute -= 60_000;
      const expected = minute + duration * 1000 > reference ? minute : 0;
      const start = crons.getStartTime(1, date(reference), open, combine);
      // The schedule and the reference are compared with themselves only to appear in the message
      // of a failure.
      expect([crontab, written(reference), written(start)]).toEqual([
        crontab,
        written(reference),
        written(expected),
      ]);
    }
  });

  test('`getNextTime` applies the patterns one after another, and each only once', () => {
    for (const { crontab, timeZone, reference, open, combine } of schedules) {
      DateUtils.timeZone = timeZone;
      const crons = cycle(crontab);
      const time = date(reference);
      // Reports false once 1000 days have passed, so that each loop ends even if its pattern can't
      // match.
      const isOff = (...keys: (keyof Crontab)[]) => {
        const values = valuesAt(time.getTime(), open, combine);
        const isOver = time.getTime() - reference >= 1000 * DAY;
        return !isOver && keys.some(key => !crons.match(crontab[key], values[key]));
      };
      while (time.getSeconds()) time.setSeconds(time.getSeconds() + 1, 0);
      while (isOff('minute')) time.setMinutes(time.getMinutes() + 1, 0, 0);
      while (isOff('hour')) time.setHours(time.getHours() + 1);
      // These two patterns share a loop, because moving the date for one can break the other. Each
      // loop below handles one pattern and never returns to an earlier one, so their order affects
      // the result.
      while (isOff('openDays', 'combineDays')) time.setDate(time.getDate() + 1);
      while (isOff('week')) time.setDate(time.getDate() + 1);
      while (isOff('day')) time.setDate(time.getDate() + 1);
      while (isOff('month')) time.setMonth(time.getMonth() + 1);
      while (isOff('year')) time.setFullYear(time.getFullYear() + 1);
      const expected = time.getTime() - reference >= 1000 * DAY ? 0 : time.getTime();
      const next = crons.getNextTime(1, date(reference), open, combine);
      expect([crontab, written(reference), written(next)]).toEqual([
        crontab,
        written(reference),
        written(expected),
      ]);
    }
  });
});

test.each<[string, Partial<Crontab>]>([
  ['an invalid hour', { hour: '25' }],
  ['an invalid minute', { minute: 'x' }],
  ['a day that the month lacks', { month: '2', day: '30' }],
  ["a day before the server's opening", { openDays: '0' }],
  ["days long after the server's opening", { openDays: '1-7', week: '2' }],
  ['a server never combined', { combineDays: '5' }],
  ['a distant year', { year: '2100' }],
  ['a leap day on a certain weekday', { month: '2', day: '29', week: '1' }],
])('stops searching early if there is no period soon: %s', (_, patterns) => {
  // A duration of 20 years makes `getStartTime` look back to May 2005. Going day by day would take
  // 7,300 steps. The last schedule needs a 29 February on a Sunday, which last happened in 2004,
  // just outside this range.
  const crons = cycle(patterns, 20 * 365 * 86_400);
  const times = [date('2025-05-01 12:00:30'), at('2000-01-01'), 0] as const;
  // The spies still run the real methods and only count their calls. The limit of 1000 below
  // applies to the sum over all three searches.
  const steps = [vi.spyOn(crons, 'match'), vi.spyOn(crons, 'getDecDay')];
  crons.getNextTime(1, ...times);
  crons.checkIsTodayActivity(1, ...times);
  expect(crons.getStartTime(1, ...times)).toBe(0);
  expect(steps.reduce((sum, { mock }) => sum + mock.calls.length, 0)).toBeLessThan(1000);
});

// A period counts if it reaches into the day: one from 20:00 on 1 May that lasts five hours ends
// at 01:00 on 2 May. With one hour it ends at 21:00 and doesn't count.
test.each<[string, Partial<Crontab>, number, string, boolean]>([
  ['a period that ended earlier today', EVENING, 3600, '2024-05-01 22:00', true],
  ['a period later today', EVENING, 3600, '2024-05-01 08:00', true],
  ['a period that began last night', { ...EVENING, day: '1' }, 5 * 3600, '2024-05-02 12:00', true],
  ['a period of several days', { ...EVENING, day: '30' }, 3 * 86_400, '2024-05-31 12:00', true],
  ["yesterday's period", { ...EVENING, day: '1' }, 3600, '2024-05-02 12:00', false],
  ["tomorrow's period", { ...EVENING, day: '3' }, 3600, '2024-05-02 12:00', false],
  ['a period on an invalid day', { ...EVENING, day: '32' }, 3600, '2024-05-02 12:00', false],
])(
  'checks whether any part of a period is on the current day: %s',
  (_, patterns, duration, reference, expected) => {
    expect(cycle(patterns, duration).checkIsTodayActivity(1, date(reference), at(OPEN), 0)).toBe(expected);
  },
);

test('`getRemainTime` returns the time to the end of the period, and `checkIsInCycle` whether a time is inside a period', () => {
  // Stops the clock, so that the remaining time can be compared exactly.
  vi.useFakeTimers();
  DateUtils.serverNow = at('2024-05-01 20:15');
  const crons = cycle(EVENING);
  // The period ends at 21:00, 45 minutes after 20:15. The opening and combining times come from
  // the player here, but don't matter, as both day patterns are "*".
  expect(crons.getRemainTime(1)).toBe(45 * 60_000);
  expect(written(crons.getDefaultStartTime(1))).toBe('2024-05-01 20:00:00');
  expect(['2024-05-02 20:59:59', '2024-05-02 21:00'].map(time => crons.checkIsInCycle(1, at(time)))).toEqual([
    true,
    false,
  ]);
  // Cycle 2 has no row in the table, which gives 0 or false instead of an error.
  expect([crons.getRemainTime(2), crons.getDefaultNextStartTime(2), crons.checkIsInCycle(2, 1)]).toEqual([
    0,
    0,
    false,
  ]);
  // The shared `afterEach` only restores mocks, not the clock.
  vi.useRealTimers();
});
