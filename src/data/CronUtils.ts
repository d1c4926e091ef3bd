import type { CalendarDate } from '#platform/core/CalendarDate';
import { classes, use } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import { CronPattern } from './CronPattern';
import { type ByKey, dictOf } from './rows';
import type { Crontab, CycleData } from './tables';

const DAY = 86_400_000;
/** Milliseconds in which the next window is searched. */
const HORIZON = 1000 * DAY;

/**
 * Midnights from which the days of the server are counted. `combine` is undefined if the server was never
 * combined.
 */
interface Counters {
  open: number;
  combine: number | undefined;
}

type Name = keyof Crontab;

interface Field {
  read(date: CalendarDate, counters: Counters): number;
  /** Range in which the value repeats. Years and numbers of days never repeat. */
  readonly first: number;
  readonly last: number;
  readonly unit: 'getDecYear' | 'getDecMonth' | 'getDecDay' | 'getDecHour' | 'getDecMinute';
}

const endless = { first: Number.NEGATIVE_INFINITY, last: Number.POSITIVE_INFINITY };

const FIELDS: Readonly<Record<Name, Field>> = {
  year: { read: date => date.getFullYear(), ...endless, unit: 'getDecYear' },
  month: { read: date => date.getMonth() + 1, first: 1, last: 12, unit: 'getDecMonth' },
  day: { read: date => date.getDate(), first: 1, last: 31, unit: 'getDecDay' },
  week: { read: date => date.getDay() + 1, first: 1, last: 7, unit: 'getDecDay' },
  hour: { read: date => date.getHours(), first: 0, last: 23, unit: 'getDecHour' },
  minute: { read: date => date.getMinutes(), first: 0, last: 59, unit: 'getDecMinute' },
  openDays: { read: (date, { open }) => dayNumber(date, open), ...endless, unit: 'getDecDay' },
  combineDays: {
    read: (date, { combine }) => (combine === undefined ? 0 : dayNumber(date, combine)),
    ...endless,
    unit: 'getDecDay',
  },
};

const CALENDAR = ['year', 'month', 'day', 'week', 'hour', 'minute'] as const;
const DAY_NUMBERS = ['openDays', 'combineDays'] as const;
const ALL = [...DAY_NUMBERS, ...CALENDAR];

function dayNumber(date: CalendarDate, from: number): number {
  const time = date.getTime();
  return time > from ? Math.floor((time - from) / DAY) + 1 : 1;
}

/** Returns whether a pattern can never match, for example hour 25. */
function isHopeless(crontab: Crontab): boolean {
  return (
    CALENDAR.some(name => CronPattern.of(crontab[name]).atOrAfter(FIELDS[name].first) > FIELDS[name].last) ||
    CronPattern.of(crontab.openDays).atOrAfter(1) === Number.POSITIVE_INFINITY
  );
}

/**
 * Finds the windows of the cycle table. Times are milliseconds of the server's clock, 0 means none. `openTime`
 * and `combineTime` are the times at which the server was opened and last combined.
 */
export class CronUtils {
  private static shared: CronUtils | undefined;

  static get instance(): CronUtils {
    return (CronUtils.shared ??= new CronUtils());
  }

  get cycleData(): ByKey<CycleData> | undefined {
    return dictOf('CycleData');
  }

  match(pattern: string, value: number): boolean {
    return CronPattern.of(pattern).matches(value);
  }

  /** Returns the start of the latest window that covers the reference. The search runs backwards from the cursor. */
  getStartTime(
    id: number,
    reference: CalendarDate | undefined,
    openTime: number,
    combineTime: number,
    cursor = reference,
  ): number {
    const row = this.cycleData?.[id];
    if (!row || !reference || !cursor) return 0;
    const after = reference.getTime() - row.duration * 1000;
    return this.latestStart(row, ALL, cursor, after, this.countersOf(openTime, combineTime));
  }

  /**
   * Returns the start of the next window. Each pattern is satisfied once, from minutes to years, and not
   * checked again. So the result can lie on a day without a window, if the day's number no longer matches by
   * then, or if an earlier month has no 31st.
   */
  getNextTime(
    id: number,
    reference: CalendarDate | undefined,
    openTime: number,
    combineTime: number,
  ): number {
    const crontab = this.cycleData?.[id]?.crontab;
    if (!crontab || !reference || isHopeless(crontab)) return 0;
    const counters = this.countersOf(openTime, combineTime);
    const date = reference.clone();
    const end = reference.getTime() + HORIZON;
    const advance = (name: Name): void => {
      const { read, unit } = FIELDS[name];
      while (!this.match(crontab[name], read(date, counters)) && date.getTime() < end) this[unit](date, -1);
    };
    /** Returns the number of days until the pattern matches, as far as known. */
    const daysTo = (name: Name): number => {
      const wanted = CronPattern.of(crontab[name]);
      const now = FIELDS[name].read(date, counters);
      if (wanted.matches(now)) return 0;
      // On a server that was never combined, the number stays 0.
      return now ? wanted.atOrAfter(now) - now : Number.POSITIVE_INFINITY;
    };

    const second = date.getSeconds();
    if (second) this.getDecSeconds(date, second - 60);
    advance('minute');
    advance('hour');
    for (let days = 1; days && date.getTime() < end; ) {
      days = Math.max(...DAY_NUMBERS.map(daysTo));
      if (days === Number.POSITIVE_INFINITY) return 0;
      this.getDecDay(date, -days);
    }
    for (const name of ['week', 'day', 'month', 'year'] as const) advance(name);
    return date.getTime() < end ? DateUtils.getServerTime(date.getTime()) : 0;
  }

  getDefaultStartTime(id: number): number {
    const { openServerTime, combineServerTime } = this.serverTimes;
    return this.getStartTime(id, DateUtils.serverDateTime, openServerTime, combineServerTime);
  }

  getDefaultNextStartTime(id: number, reference = DateUtils.serverDateTime): number {
    const { openServerTime, combineServerTime } = this.serverTimes;
    return this.getNextTime(id, reference, openServerTime, combineServerTime);
  }

  /** Returns the milliseconds from now to the end of the window that covers the reference. */
  getRemainTime(
    id: number,
    reference = DateUtils.serverDateTime,
    openTime = this.serverTimes.openServerTime,
    combineTime = this.serverTimes.combineServerTime,
    cursor?: CalendarDate,
  ): number {
    const start = this.getStartTime(id, reference, openTime, combineTime, cursor);
    return start && start + this.cycleData![id].duration * 1000 - DateUtils.serverNow;
  }

  checkIsInCycle(id: number, time: number, openTime?: number, combineTime?: number): boolean {
    const { openServerTime, combineServerTime } = this.serverTimes;
    const date = DateUtils.getRelativeDate(time);
    return this.getStartTime(id, date, openTime || openServerTime, combineTime || combineServerTime) > 0;
  }

  /**
   * Returns whether a window touches the day of the reference. For past windows, the days since the server
   * opened don't count.
   */
  checkIsTodayActivity(
    id: number,
    reference: CalendarDate | undefined,
    openTime: number,
    combineTime: number,
  ): boolean {
    const row = this.cycleData?.[id];
    if (!row || !reference) return false;
    const today = this.adjustTime(DateUtils.getServerTime(reference.getTime()));
    const after = today - row.duration * 1000 - 1;
    if (this.latestStart(row, CALENDAR, reference, after)) return true;
    const next = DateUtils.getRelativeTime(this.getNextTime(id, reference, openTime, combineTime));
    return next >= today && next < today + DAY;
  }

  /** Returns the start of the day that contains a server time. */
  adjustTime(time: number): number {
    return DateUtils.getRelativeDate(time).setHours(0, 0, 0, 0);
  }

  // These functions change the given date. A positive count leads to the end of an earlier unit, a negative
  // count to the same position in a later unit.

  getDecYear(date: CalendarDate, count: number): CalendarDate {
    if (count > 0) date.setFullYear(date.getFullYear() - count, 11, 31);
    else date.setFullYear(date.getFullYear() - count);
    return endDay(date, count);
  }

  getDecMonth(date: CalendarDate, count: number): CalendarDate {
    if (count > 0) date.setMonth(date.getMonth() - count + 1, 0);
    else date.setMonth(date.getMonth() - count);
    return endDay(date, count);
  }

  getDecDay(date: CalendarDate, count: number): CalendarDate {
    date.setDate(date.getDate() - count);
    return endDay(date, count);
  }

  getDecHour(date: CalendarDate, count: number): CalendarDate {
    if (count > 0) date.setHours(date.getHours() - count, 59, 59, 0);
    else date.setHours(date.getHours() - count);
    return date;
  }

  getDecMinute(date: CalendarDate, count: number): CalendarDate {
    if (count) date.setMinutes(date.getMinutes() - count, 0, 0);
    return date;
  }

  getDecSeconds(date: CalendarDate, count: number): CalendarDate {
    if (count) date.setSeconds(date.getSeconds() - count, 0);
    return date;
  }

  /** Returns the latest minute up to `from` and after `after` that all patterns match, or 0. */
  private latestStart(
    { crontab }: CycleData,
    names: readonly Name[],
    from: CalendarDate,
    after: number,
    counters: Counters = { open: 0, combine: undefined },
  ): number {
    if (isHopeless(crontab)) return 0;
    const date = from.clone();
    while (date.getTime() > after) {
      const off = names.find(name => !this.match(crontab[name], FIELDS[name].read(date, counters)));
      if (!off) {
        date.setSeconds(0);
        return date.getTime() > after ? DateUtils.getServerTime(date.getTime()) : 0;
      }
      const { read, first, unit } = FIELDS[off];
      const value = read(date, counters);
      // Continues at the end of the previous round if this one has no earlier value.
      const steps = value - Math.max(CronPattern.of(crontab[off]).atOrBefore(value), first - 1);
      if (steps === Number.POSITIVE_INFINITY) return 0;
      this[unit](date, steps);
    }
    return 0;
  }

  private countersOf(openTime: number, combineTime: number): Counters {
    return {
      open: openTime > 0 ? this.adjustTime(openTime) : openTime || 0,
      combine: combineTime > 0 ? this.adjustTime(combineTime) : undefined,
    };
  }

  private get serverTimes() {
    const { openServerTime = 0, combineServerTime = 0 } = use('Player') ?? {};
    return { openServerTime, combineServerTime };
  }
}

function endDay(date: CalendarDate, count: number): CalendarDate {
  if (count > 0) date.setHours(23, 59, 59, 0);
  return date;
}

classes.register('com.CronUtils', CronUtils);
