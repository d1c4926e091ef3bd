import { DateUtils } from '#platform/core/DateUtils';
import { CronUtils } from './CronUtils';

/** Milliseconds in which the server sends all changes after midnight or after the start or end of a cycle. */
const SETTLED_MS = 2000;
const MINUTE_MS = 60_000;

let minute = 0;
let hours = '';
let since = Number.NEGATIVE_INFINITY;

/**
 * Period in which prices, free uses and prizes stay the same. A new one begins at midnight and at each start or
 * end of a cycle.
 */
export interface Moment {
  readonly hours: string;
  /** Milliseconds until the server has sent all changes. */
  readonly settlesIn: number;
}

export function moment(): Moment {
  const { clientNow, serverNow, serverDateTime } = DateUtils;
  // Schedules start and end at full minutes.
  const now = Math.floor(serverNow / MINUTE_MS);
  if (now !== minute) {
    minute = now;
    const { instance } = CronUtils;
    const open = Object.keys(instance.cycleData ?? {}).filter(id => instance.getDefaultStartTime(Number(id)));
    const next = [serverDateTime?.getDate(), ...open].join();
    // The first result isn't a change.
    if (hours && next !== hours) since = clientNow;
    hours = next;
  }
  return { hours, settlesIn: Math.max(0, since + SETTLED_MS - clientNow) };
}
