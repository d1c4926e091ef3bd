/*
 * Checks the server calendar, the server clock and the formatting of times and durations in
 * `DateUtils`. The calendar tests make the device-dependent methods of `Date` throw, so a result
 * can only come from UTC fields plus the configured offset. The offset settings are static state
 * shared by the tests and are set again before each one. The server clock can't be unset from
 * here, so the test that expects it to be undefined must run before anything sets `serverNow`.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { DateUtils } from './DateUtils';

/** Methods of `Date` that depend on the device's time zone. */
const DEVICE_METHODS = Object.getOwnPropertyNames(Date.prototype).filter(name =>
  /^[gs]et(?!UTC|Time$)/.test(name),
) as 'getHours'[];

beforeEach(() => {
  DateUtils.timeZone = 8;
  DateUtils.realTimeAddTime = 0;
});
// Without this, the throwing `Date` methods and the fake clock would carry over into the following
// tests.
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

describe('CalendarDate never uses the time zone of the device', () => {
  beforeEach(() => {
    // The pattern spares the UTC methods, `getTime` and `setTime`, which `CalendarDate` needs, but
    // includes `getTimezoneOffset`.
    for (const name of DEVICE_METHODS) {
      vi.spyOn(Date.prototype, name).mockImplementation(() => {
        throw new Error(`${name} depends on the device's time zone`);
      });
    }
  });

  // The cases cover leap days, changes of year, a negative offset and one with half an hour. 18:30
  // UTC plus 8 hours is 02:30 on 31 March, an hour that many European zones skip in 2024.
  test.each<[string, number, string]>([
    ['2024-03-31T01:30:00Z', 8, '2024-03-31 09:30:00'],
    ['2024-03-30T18:30:00Z', 8, '2024-03-31 02:30:00'],
    ['2024-02-28T16:00:00Z', 8, '2024-02-29 00:00:00'],
    ['2023-12-31T23:59:59Z', 8, '2024-01-01 07:59:59'],
    ['2024-01-01T04:59:59Z', -5, '2023-12-31 23:59:59'],
    ['2024-01-01T00:00:00Z', 5.5, '2024-01-01 05:30:00'],
    ['2011-12-30T04:00:00Z', 8, '2011-12-30 12:00:00'],
  ])('DateUtils formats %s in the time zone UTC+%d as %s', (instant, timeZone, expected) => {
    // Must come before the formatting, because a `CalendarDate` takes its offset when it is
    // created.
    DateUtils.timeZone = timeZone;
    expect(DateUtils.formatTime(Date.parse(instant))).toBe(expected);
  });

  // Each change starts from 31 January 2024, 02:30. One month later would be 31 February, which
  // runs over to 2 March because that February has 29 days. The setters return the new time, which
  // is not 0 here, so `&&` goes on to the second setter.
  test.each<[string, (date: ReturnType<typeof DateUtils.getRelativeDate>) => void, string]>([
    ['a month after the 31st', date => date.setMonth(date.getMonth() + 1), '2024-03-02 02:30:00'],
    ['the last day of the previous month', date => date.setDate(0), '2023-12-31 02:30:00'],
    [
      'a year before a leap day',
      date => date.setFullYear(2024, 1, 29) && date.setFullYear(2023),
      '2023-03-01 02:30:00',
    ],
    [
      'an hour that daylight saving time skips elsewhere',
      date => date.setMonth(2, 31) && date.setHours(2),
      '2024-03-31 02:30:00',
    ],
    ['the end of the day', date => date.setHours(23, 59, 59, 0), '2024-01-31 23:59:59'],
    ['seconds that carry over', date => date.setSeconds(-1), '2024-01-31 02:29:59'],
  ])('the setters of CalendarDate handle %s', (_name, change, expected) => {
    const date = DateUtils.getRelativeDate(DateUtils.getSummerTime(2024, 1, 31, 2, 30));
    change(date);
    expect(DateUtils.formatDigit(date)).toBe(expected);
    // Also converts the changed date to server time and back, which must give the same calendar
    // fields.
    expect(DateUtils.formatTime(DateUtils.getServerTime(date.getTime()))).toBe(expected);
  });

  test('in CalendarDate, each day of a year has 24 hours and the right weekday', () => {
    const date = DateUtils.getRelativeDate(DateUtils.getSummerTime(2024, 1, 1));
    for (let day = 0; day < 366; day++) {
      const before = date.getTime();
      // 1 January 2024 is a Monday, so day 0 expects weekday 1. The year has 366 days, and the
      // loop therefore ends on 1 January 2025.
      expect([date.getHours(), date.getDay()]).toEqual([0, (day + 1) % 7]);
      date.setDate(date.getDate() + 1);
      expect(date.getTime() - before).toBe(86_400_000);
    }
    expect(DateUtils.formatDigitDate(date)).toBe('2025-01-01');
  });
});

test('`serverNow` returns the device time until a server time is set, and then continues from the set time', () => {
  // The fake timers also replace `Date.now()`, so the device clock stands at 5000 until the test
  // advances it.
  vi.useFakeTimers({ now: 5000 });
  expect(DateUtils.serverDateTime).toBeUndefined();
  expect(DateUtils.serverNow).toBe(5000);
  DateUtils.serverNow = Date.parse('2024-06-01T00:00:00Z');
  vi.advanceTimersByTime(1500);
  expect(DateUtils.serverNow).toBe(Date.parse('2024-06-01T00:00:01.500Z'));
  const date = DateUtils.serverDateTime!;
  // The getter creates a new object each time, so changing this one leaves the server's date at 1
  // June.
  date.setDate(15);
  expect(DateUtils.serverDateTime!.getDate()).toBe(1);
  expect(DateUtils.serverDateTime! < date).toBe(true);
});

test('`realTimeAddTime` changes the date that the calendar shows, but not the server time', () => {
  // One day in seconds. With the 8 hours of the time zone, the calendar is 32 hours ahead of UTC,
  // so midnight on 1 June shows as 08:00 on 2 June.
  DateUtils.realTimeAddTime = 86_400;
  const now = Date.parse('2024-06-01T00:00:00Z');
  const date = DateUtils.getRelativeDate(now);
  expect(DateUtils.formatDigit(date)).toBe('2024-06-02 08:00:00');
  expect(DateUtils.getServerTime(date.getTime())).toBe(now);
  expect(DateUtils.getSummerTime(2024, 6, 2, 8)).toBe(now);
  // An existing date keeps the offset it was created with, and `clone` passes it on. With the new
  // offset, the day would be 1.
  DateUtils.realTimeAddTime = 0;
  expect(date.clone().getDate()).toBe(2);
});

test('`formatTime` replaces the parts of the pattern, and returns an empty string for an invalid time', () => {
  const time = DateUtils.getSummerTime(2024, 1, 2, 3, 4, 5);
  expect(DateUtils.formatTime(time, 'MM-dd hh:mm:ss')).toBe('01-02 03:04:05');
  expect(DateUtils.formatTime(time, 'HH点')).toBe('03点');
  expect(DateUtils.formatChinese(DateUtils.getRelativeDate(time))).toBe('2024年01月02日 03:04');
  expect(DateUtils.formatTime(Number.NaN)).toBe('');
});

/**
 * Days and hours disappear when they are 0, while minutes and seconds always show two digits.
 */
const CYCLE = ['天', '小时', '##分', '##秒'];
// 93,784 seconds are 1 day, 2 hours, 3 minutes and 4 seconds. With 86,460 seconds, the two units
// are days and hours, so the single minute is dropped and only the day remains. With 30 seconds
// and no name for seconds, nothing is left to show, and the result is 0 with the last name.
test.each<[string, string]>([
  [DateUtils.formatDigitTimespan(3723.9), '01:02:03'],
  [DateUtils.formatDigitTimespan(360_000), '100:00:00'],
  [DateUtils.formatDigitTimespan(-5), '00:00:00'],
  [DateUtils.formatShortDigitTimespan(123), '02:03'],
  [DateUtils.formatShortDigitTimespan(3723), '62:03'],
  [DateUtils.formatChineseTimespan(93_784), '1天2小时3分4秒'],
  [DateUtils.formatChineseTimespan(0), '0秒'],
  [DateUtils.formatShortChineseTimespan(93_784), '1天2小时'],
  [DateUtils.formatShortChineseTimespan(86_460), '1天'],
  [DateUtils.formatFirstChineseTimespan(3599), '59分'],
  [DateUtils.formatTimespan(3723), '1小时2分3秒'],
  [DateUtils.formatTimespan(86_400, ['天', '#小时']), '1天0小时'],
  [DateUtils.formatTimespan(7500, ['天', '#小时', '##分']), '2小时05分'],
  [DateUtils.formatTimespan(59, CYCLE), '00分59秒'],
  [DateUtils.formatTimespan(30, ['天', '小时', '分']), '0分'],
])('DateUtils formats a duration as %s', (text, expected) => {
  expect(text).toBe(expected);
});
