import { CalendarDate } from './CalendarDate';
import { classes } from './classes';

const HOUR = 3_600_000;
/** Seconds in a day, an hour, a minute and a second. */
const UNIT_SECONDS = [86400, 3600, 60, 1];

const two = (value: number): string => String(value).padStart(2, '0');

/** Whole days, hours, minutes and seconds; nothing below 0. */
function unitsOf(seconds: number): number[] {
  let rest = Math.max(0, Math.floor(seconds) || 0);
  return UNIT_SECONDS.map(size => {
    const count = Math.floor(rest / size);
    rest %= size;
    return count;
  });
}

/** The largest units in words, `count` of them from the first that is not 0. */
function chineseSpan(seconds: number, count: number): string {
  const units = unitsOf(seconds);
  const first = units.findIndex(unit => unit > 0);
  if (first < 0) return '0秒';
  return units
    .map((unit, i) => (unit && i < first + count ? unit + DateUtils.CHINESE_TIMESPAN_DELIMS[i] : ''))
    .join('');
}

/** The server's clock and calendar, and time in texts. */
export class DateUtils {
  /** Marks: none drops the unit at 0, "#" keeps it, "##" keeps it with two digits. */
  static readonly CHINESE_TIMESPAN_DELIMS: readonly string[] = ['天', '小时', '分', '秒'];

  /** Hours that the server's zone is ahead of UTC. */
  static timeZone = 8;
  /** Seconds that the server's calendar runs ahead of its clock; for servers that try out coming days. */
  static realTimeAddTime = 0;

  private static serverAhead: number | undefined;

  static get clientNow(): number {
    return Date.now();
  }

  /** The server's clock in milliseconds. Once set it runs by itself; before, the device's clock stands in. */
  static get serverNow(): number {
    return DateUtils.clientNow + (DateUtils.serverAhead ?? 0);
  }
  static set serverNow(ms: number) {
    DateUtils.serverAhead = ms - DateUtils.clientNow;
  }

  /** The server's date and time: a new value at each read, none before the clock is set. */
  static get serverDateTime(): CalendarDate | undefined {
    return DateUtils.serverAhead === undefined ? undefined : DateUtils.getRelativeDate(DateUtils.serverNow);
  }

  static getRelativeDate(ms: number): CalendarDate {
    return new CalendarDate(ms, DateUtils.calendarAhead);
  }

  /** The server time of a calendar value's milliseconds. They are the same, and callers need not know it. */
  static getServerTime(calendarMs: number): number {
    return calendarMs;
  }

  /** The other way round. */
  static getRelativeTime(ms: number): number {
    return ms;
  }

  /** The time at which the server's calendar shows these fields; months count from 1. */
  static getSummerTime(
    year: number,
    month: number,
    day: number,
    hour = 0,
    minute = 0,
    second = 0,
    ms = 0,
  ): number {
    return Date.UTC(year, month - 1, day, hour, minute, second, ms) - DateUtils.calendarAhead;
  }

  private static get calendarAhead(): number {
    return DateUtils.timeZone * HOUR + DateUtils.realTimeAddTime * 1000;
  }

  /** A server time by a pattern of yyyy, MM, dd, HH or hh (both 24 hours), mm and ss. */
  static formatTime(ms: number, pattern?: string): string {
    return DateUtils.format(DateUtils.getRelativeDate(ms), pattern);
  }

  static format(date: CalendarDate | undefined, pattern = 'yyyy-MM-dd HH:mm:ss'): string {
    if (!date || Number.isNaN(date.getTime())) return '';
    return pattern.replace(/yyyy|MM|dd|HH|hh|mm|ss/g, field => {
      if (field === 'yyyy') return String(date.getFullYear());
      if (field === 'MM') return two(date.getMonth() + 1);
      if (field === 'dd') return two(date.getDate());
      if (field === 'mm') return two(date.getMinutes());
      if (field === 'ss') return two(date.getSeconds());
      return two(date.getHours());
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

  /** "01:02:03"; days count as hours. */
  static formatDigitTimespan(seconds: number): string {
    const [days, hours, minutes, rest] = unitsOf(seconds);
    return [days * 24 + hours, minutes, rest].map(two).join(':');
  }

  /** "02:03"; hours count as minutes. */
  static formatShortDigitTimespan(seconds: number): string {
    const [days, hours, minutes, rest] = unitsOf(seconds);
    return [(days * 24 + hours) * 60 + minutes, rest].map(two).join(':');
  }

  /** "1天2小时3分4秒". */
  static formatChineseTimespan(seconds: number): string {
    return chineseSpan(seconds, 4);
  }

  /** The two largest units. */
  static formatShortChineseTimespan(seconds: number): string {
    return chineseSpan(seconds, 2);
  }

  /** The largest unit. */
  static formatFirstChineseTimespan(seconds: number): string {
    return chineseSpan(seconds, 1);
  }

  /** Days, hours, minutes and seconds in the given words; units without a word are left out. */
  static formatTimespan(seconds: number, units = DateUtils.CHINESE_TIMESPAN_DELIMS): string {
    const counts = unitsOf(seconds);
    const words = units.slice(0, counts.length).map(unit => unit.replace(/^#+/, ''));
    const text = words.map((word, i) => {
      const marks = units[i].length - word.length;
      if (!marks && !counts[i]) return '';
      return (marks > 1 ? two(counts[i]) : counts[i]) + word;
    });
    return text.join('') || `0${words.at(-1) ?? ''}`;
  }
}

classes.register('core.DateUtils', DateUtils);
