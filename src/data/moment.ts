import { DateUtils } from '#platform/core/DateUtils';
import { CronUtils } from './CronUtils';

/** By then the server has sent what is another at a new day, or when some hours begin or end. */
const SETTLED_MS = 2000;
const MINUTE_MS = 60_000;

let minute = 0;
let hours = '';
let since = Number.NEGATIVE_INFINITY;

/** What prices, free uses and prizes go by: another one after each midnight, and after each start and end of hours. */
export interface Moment {
  readonly hours: string;
  /** Milliseconds until the server's word on it has come. */
  readonly settlesIn: number;
}

export function moment(): Moment {
  const { clientNow, serverNow, serverDateTime } = DateUtils;
  // Schedules begin and end with a minute.
  const now = Math.floor(serverNow / MINUTE_MS);
  if (now !== minute) {
    minute = now;
    const { instance } = CronUtils;
    const open = Object.keys(instance.cycleData ?? {}).filter(id => instance.getDefaultStartTime(Number(id)));
    const next = [serverDateTime?.getDate(), ...open].join();
    // What is there at first is no change.
    if (hours && next !== hours) since = clientNow;
    hours = next;
  }
  return { hours, settlesIn: Math.max(0, since + SETTLED_MS - clientNow) };
}
