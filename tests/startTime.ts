/**
 * Time at which all tests begin, in milliseconds. It is fixed, because schedules depend on the clock. `CLOCK` replaces
 * it, for example with 2026-03-01T23:58+08:00.
 */
export const START_TIME = Date.parse(process.env.CLOCK ?? '2026-03-04T18:20+08:00');
