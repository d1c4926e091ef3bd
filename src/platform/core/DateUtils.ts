import { CalendarDate } from './CalendarDate';
import { classes } from './classes';

// In milliseconds
export const SECOND = 1000;
export const DAY = 86_400_000;

export const MINUTE_SECONDS = 60;
export const HOUR_SECONDS = 3600;
export const DAY_SECONDS = 86_400;

const UNIT_SECONDS = [DAY_SECONDS, HOUR_SECONDS, MINUTE_SECONDS, 1];

/** Current server time in whole seconds. */
export const serverSeconds = (): number => Math.trunc(DateUtils.serverNow / SECOND);

const twoDigits = (value: number): string => String(value).padStart(2, '0');

/** Splits a duration into whole days, hours, minutes and seconds. A negative duration counts as 0. */
function unitsOf(seconds: number): number[] {
  let rest = Math.max(0, Math.floor(seconds) || 0);
  return UNIT_SECONDS.map(size => {
    const count = Math.floor(rest / size);
    rest %= size;
    return count;
  });
}

/** Formats a duration with up to `count` units, such as "1天2小时". Starts with the largest unit that is not 0. */
function chineseSpan(seconds: number, count: number): string {
  const units = unitsOf(seconds);
  const first = units.findIndex(unit => unit > 0);
  if (first < 0) return '0秒';
  return units
    .map((unit, i) => (unit && i < first + count ? unit + DateUtils.CHINESE_TIMESPAN_DELIMS[i] : ''))
    .join('');
}

/** The server's clock and calendar, and the formatting of times and durations. */
export class DateUtils {
  /**
   * Names of days, hours, minutes and seconds for `formatTimespan`. A unit whose value is 0 is left out, unless its
   * name starts with "#". If the name starts with "##", the number has two digits.
   */
  static readonly CHINESE_TIMESPAN_DELIMS: readonly string[] = ['天', '小时', '分', '秒'];

  /** Hours by which the server's time zone is ahead of UTC. */
  static timeZone = 8;
  /** Seconds by which the server's calendar is ahead of its clock. Test servers use this to try out future days. */
  static realTimeAddTime = 0;

  /**
   * Milliseconds by which the server's clock is ahead of the device's clock. Undefined until `serverNow` has been set.
   */
  static #serverAhead: number | undefined;

  static get clientNow(): number {
    return Date.now();
  }

  /** Current server time in milliseconds. Until a server time has been set, this is the time of the device. */
  static get serverNow(): number {
    return DateUtils.clientNow + (DateUtils.#serverAhead ?? 0);
  }
  static set serverNow(ms: number) {
    DateUtils.#serverAhead = ms - DateUtils.clientNow;
  }

  /** The current date and time of the server, as a new object. Undefined until `serverNow` has been set. */
  static get serverDateTime(): CalendarDate | undefined {
    return DateUtils.#serverAhead === undefined ? undefined : DateUtils.getRelativeDate(DateUtils.serverNow);
  }

  static getRelativeDate(ms: number): CalendarDate {
    return new CalendarDate(ms, DateUtils.#calendarAhead);
  }

  /** Returns the value unchanged, because `CalendarDate.getTime()` already returns server time. */
  static getServerTime(calendarMs: number): number {
    return calendarMs;
  }

  /** Returns the value unchanged, because `CalendarDate.setTime()` accepts server time. */
  static getRelativeTime(ms: number): number {
    return ms;
  }

  /** Returns the server time for a date and time of the server's calendar. Months count from 1. */
  static getSummerTime(
    year: number,
    month: number,
    day: number,
    hour = 0,
    minute = 0,
    second = 0,
    ms = 0,
  ): number {
    return Date.UTC(year, month - 1, day, hour, minute, second, ms) - DateUtils.#calendarAhead;
  }

  static get #calendarAhead(): number {
    return SECOND * (DateUtils.timeZone * HOUR_SECONDS + DateUtils.realTimeAddTime);
  }

  /** Formats a server time. The pattern may contain yyyy, MM, dd, HH or hh (both 24 hours), mm and ss. */
  static formatTime(ms: number, pattern?: string): string {
    return DateUtils.format(DateUtils.getRelativeDate(ms), pattern);
  }

  static format(date: CalendarDate | undefined, pattern = 'yyyy-MM-dd HH:mm:ss'): string {
    if (!date || Number.isNaN(date.getTime())) return '';
    return pattern.replace(/yyyy|MM|dd|HH|hh|mm|ss/g, field => {
      if (field === 'yyyy') return String(date.getFullYear());
      if (field === 'MM') return twoDigits(date.getMonth() + 1);
      if (field === 'dd') return twoDigits(date.getDate());
      if (field === 'mm') return twoDigits(date.getMinutes());
      if (field === 'ss') return twoDigits(date.getSeconds());
      return twoDigits(date.getHours());
    });
  }

  static formatDigit(date: CalendarDate | undefined): string {
    return DateUtils.format(date);
  }

  static formatDigitDate(date: CalendarDate | undefined): string {
    return DateUtils.format(date, 'yyyy-MM-dd');
  }

  static formatDigitTime(date: CalendarDate | undefined): string {
    return DateUtils.format(date, 'HH:mm:ss');
  }

  static formatChinese(date: CalendarDate | undefined): string {
    return DateUtils.format(date, 'yyyy年MM月dd日 HH:mm');
  }

  /** Formats seconds as "01:02:03". Days are added to the hours. */
  static formatDigitTimespan(seconds: number): string {
    const [days, hours, minutes, rest] = unitsOf(seconds);
    return [days * 24 + hours, minutes, rest].map(twoDigits).join(':');
  }

  /** Formats seconds as "02:03". Hours are added to the minutes. */
  static formatShortDigitTimespan(seconds: number): string {
    const [days, hours, minutes, rest] = unitsOf(seconds);
    return [(days * 24 + hours) * 60 + minutes, rest].map(twoDigits).join(':');
  }

  /** Formats seconds as "1天2小时3分4秒". */
  static formatChineseTimespan(seconds: number): string {
    return chineseSpan(seconds, 4);
  }

  /** Formats seconds with the two largest units: "1天2小时". */
  static formatShortChineseTimespan(seconds: number): string {
    return chineseSpan(seconds, 2);
  }

  /** Formats seconds with the largest unit only: "1天". */
  static formatFirstChineseTimespan(seconds: number): string {
    return chineseSpan(seconds, 1);
  }

  /**
   * Formats seconds with the given names for days, hours, minutes and seconds. Units without a name are left
   * out. For the meaning of "#", see `CHINESE_TIMESPAN_DELIMS`.
   */
  static formatTimespan(seconds: number, units = DateUtils.CHINESE_TIMESPAN_DELIMS): string {
    const counts = unitsOf(seconds);
    const words = units.slice(0, counts.length).map(unit => unit.replace(/^#+/, ''));
    const text = words.map((word, i) => {
      const marks = units[i].length - word.length;
      if (!marks && !counts[i]) return '';
      return (marks > 1 ? twoDigits(counts[i]) : counts[i]) + word;
    });
    return text.join('') || `0${words.at(-1) ?? ''}`;
  }
}

classes.register('core.DateUtils', DateUtils);
