import type { CalendarDate } from '#platform/core/CalendarDate';
import { classes, use } from '#platform/core/classes';
import { DAY, DateUtils } from '#platform/core/DateUtils';
import { CronPattern } from './CronPattern';
import { type ByKey, dictOf } from './rows';
import type { Crontab, CycleData } from './tables';

/** Maximum time in milliseconds until the next period. Later periods aren't found. */
const HORIZON = 1000 * DAY;

/** Times from which `openDays` and `combineDays` are counted. */
interface Counters {
  /** Start of the day on which the server was opened. */
  open: number;
  /** Start of the day on which the server was last combined with others. Undefined if that has never happened. */
  combine: number | undefined;
}

type Name = keyof Crontab;

interface Field {
  read(date: CalendarDate, counters: Counters): number;
  /** Lowest value of the field. -Infinity for years and numbers of days, which have no lowest value. */
  readonly first: number;
  /** Highest value of the field. Infinity for years and numbers of days, which have no highest value. */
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

/** Returns whether a pattern can never match, for example the hour 25. */
function isHopeless(crontab: Crontab): boolean {
  return (
    CALENDAR.some(name => CronPattern.of(crontab[name]).atOrAfter(FIELDS[name].first) > FIELDS[name].last) ||
    CronPattern.of(crontab.openDays).atOrAfter(1) === Number.POSITIVE_INFINITY
  );
}

/**
 * Finds the periods of the cycle table. All times are server times in milliseconds, and 0 means none. `openTime` is the
 * time at which the server was opened, and `combineTime` the time at which it was last combined with others.
 */
export class CronUtils {
  static #shared: CronUtils | undefined;

  static get instance(): CronUtils {
    return (CronUtils.#shared ??= new CronUtils());
  }

  get cycleData(): ByKey<CycleData> | undefined {
    return dictOf('CycleData');
  }

  match(pattern: string, value: number): boolean {
    return CronPattern.of(pattern).matches(value);
  }

  /**
   * Returns the start of the period that contains the time `reference`, or 0 if there is none. If several periods
   * contain it, returns the latest start at or before the time `cursor`.
   */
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
    return this.#latestStart(row, ALL, cursor, after, this.#countersOf(openTime, combineTime));
  }

  /**
   * Returns the first start of a period at or after the time `reference`. The patterns are applied one after another,
   * from minutes to years, and a pattern isn't checked again after later ones have changed the date. So the result can
   * be on a day without a period.
   */
  getNextTime(
    id: number,
    reference: CalendarDate | undefined,
    openTime: number,
    combineTime: number,
  ): number {
    const crontab = this.cycleData?.[id]?.crontab;
    if (!crontab || !reference || isHopeless(crontab)) return 0;
    const counters = this.#countersOf(openTime, combineTime);
    const date = reference.clone();
    const end = reference.getTime() + HORIZON;
    const advance = (name: Name): void => {
      const { read, unit } = FIELDS[name];
      while (!this.match(crontab[name], read(date, counters)) && date.getTime() < end) this[unit](date, -1);
    };
    /** Returns the number of days until the pattern matches. */
    const daysTo = (name: Name): number => {
      const wanted = CronPattern.of(crontab[name]);
      const now = FIELDS[name].read(date, counters);
      if (wanted.matches(now)) return 0;
      // The number of days is always 0 if the server was never combined. The pattern then never matches.
      return now ? wanted.atOrAfter(now) - now : Number.POSITIVE_INFINITY;
    };

    const second = date.getSeconds();
    if (second) this.getDecSeconds(date, second - 60);
    advance('minute');
    advance('hour');
    let days = 1;
    while (days && date.getTime() < end) {
      days = Math.max(...DAY_NUMBERS.map(daysTo));
      if (days === Number.POSITIVE_INFINITY) return 0;
      this.getDecDay(date, -days);
    }
    for (const name of ['week', 'day', 'month', 'year'] as const) advance(name);
    return date.getTime() < end ? DateUtils.getServerTime(date.getTime()) : 0;
  }

  getDefaultStartTime(id: number): number {
    const { openServerTime, combineServerTime } = this.#serverTimes;
    return this.getStartTime(id, DateUtils.serverDateTime, openServerTime, combineServerTime);
  }

  getDefaultNextStartTime(id: number, reference = DateUtils.serverDateTime): number {
    const { openServerTime, combineServerTime } = this.#serverTimes;
    return this.getNextTime(id, reference, openServerTime, combineServerTime);
  }

  /**
   * Returns the milliseconds from now to the end of the period that contains the time `reference`, or 0 if there is no
   * such period. In this project, callers only pass the ID.
   */
  getRemainTime(
    id: number,
    reference = DateUtils.serverDateTime,
    openTime = this.#serverTimes.openServerTime,
    combineTime = this.#serverTimes.combineServerTime,
    cursor?: CalendarDate,
  ): number {
    const start = this.getStartTime(id, reference, openTime, combineTime, cursor);
    return start && start + this.cycleData![id].duration * 1000 - DateUtils.serverNow;
  }

  checkIsInCycle(id: number, time: number, openTime?: number, combineTime?: number): boolean {
    const { openServerTime, combineServerTime } = this.#serverTimes;
    const date = DateUtils.getRelativeDate(time);
    return this.getStartTime(id, date, openTime || openServerTime, combineTime || combineServerTime) > 0;
  }

  /**
   * Returns whether any part of a period is on the same day as the time `reference`. For periods that have already
   * started, the patterns `openDays` and `combineDays` are ignored. Unused in this project, but kept for extensions.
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
    if (this.#latestStart(row, CALENDAR, reference, after)) return true;
    const next = DateUtils.getRelativeTime(this.getNextTime(id, reference, openTime, combineTime));
    return next >= today && next < today + DAY;
  }

  /** Returns the start of the day in which a server time lies. */
  adjustTime(time: number): number {
    return DateUtils.getRelativeDate(time).setHours(0, 0, 0, 0);
  }

  // The following functions change the given date. A positive count moves the date back to the end of an earlier year,
  // month, day or hour. A negative count moves the date forward and keeps the smaller units. `getDecMinute` always
  // moves to the start of a minute.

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

  /**
   * Returns the latest start of a period between the times `after` and `from`, or 0 if there is none. Only checks the
   * patterns in `names`.
   */
  #latestStart(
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
      // If the pattern has no earlier value in the current month, the search continues at the end of the previous
      // month. The same applies to years, days and hours.
      const steps = value - Math.max(CronPattern.of(crontab[off]).atOrBefore(value), first - 1);
      if (steps === Number.POSITIVE_INFINITY) return 0;
      this[unit](date, steps);
    }
    return 0;
  }

  #countersOf(openTime: number, combineTime: number): Counters {
    return {
      open: openTime > 0 ? this.adjustTime(openTime) : openTime || 0,
      combine: combineTime > 0 ? this.adjustTime(combineTime) : undefined,
    };
  }

  get #serverTimes() {
    const { openServerTime = 0, combineServerTime = 0 } = use('Player') ?? {};
    return { openServerTime, combineServerTime };
  }
}

function endDay(date: CalendarDate, count: number): CalendarDate {
  if (count > 0) date.setHours(23, 59, 59, 0);
  return date;
}

classes.register('com.CronUtils', CronUtils);
