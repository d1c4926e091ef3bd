/**
 * A date and time in the server's time zone, independent of the device's time zone. The methods work like those of
 * `Date`: months count from 0, and 32 January becomes 1 February. `getTime()` is comparable with `DateUtils.serverNow`.
 */
export class CalendarDate {
  // Stores the server's local time in the UTC fields, which the device's daylight saving time doesn't affect.
  readonly #fields: Date;

  constructor(
    time: number,
    /** Milliseconds by which the server's local time is ahead of UTC. */
    private readonly ahead: number,
  ) {
    this.#fields = new Date(time + ahead);
  }

  clone(): CalendarDate {
    return new CalendarDate(this.getTime(), this.ahead);
  }

  getTime(): number {
    return this.#fields.getTime() - this.ahead;
  }
  /** Unused in this project, but kept for extensions. */
  setTime(time: number): number {
    this.#fields.setTime(time + this.ahead);
    return time;
  }

  getFullYear(): number {
    return this.#fields.getUTCFullYear();
  }
  setFullYear(...values: [year: number, month?: number, day?: number]): number {
    this.#fields.setUTCFullYear(...values);
    return this.getTime();
  }

  getMonth(): number {
    return this.#fields.getUTCMonth();
  }
  setMonth(...values: [month: number, day?: number]): number {
    this.#fields.setUTCMonth(...values);
    return this.getTime();
  }

  getDate(): number {
    return this.#fields.getUTCDate();
  }
  setDate(day: number): number {
    this.#fields.setUTCDate(day);
    return this.getTime();
  }

  /** Returns the day of the week. 0 is Sunday. */
  getDay(): number {
    return this.#fields.getUTCDay();
  }

  getHours(): number {
    return this.#fields.getUTCHours();
  }
  setHours(...values: [hours: number, minutes?: number, seconds?: number, ms?: number]): number {
    this.#fields.setUTCHours(...values);
    return this.getTime();
  }

  getMinutes(): number {
    return this.#fields.getUTCMinutes();
  }
  setMinutes(...values: [minutes: number, seconds?: number, ms?: number]): number {
    this.#fields.setUTCMinutes(...values);
    return this.getTime();
  }

  getSeconds(): number {
    return this.#fields.getUTCSeconds();
  }
  setSeconds(...values: [seconds: number, ms?: number]): number {
    this.#fields.setUTCSeconds(...values);
    return this.getTime();
  }

  /** Allows the comparison of two dates by `<` and `>`. */
  valueOf(): number {
    return this.getTime();
  }
}
