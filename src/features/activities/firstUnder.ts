import type { ActivityRecord } from './activityTypes';
import { DynamicActivityCon } from './dynamic/DynamicActivityCon';
import type { TimeLimitSubData } from './TimeLimitSubData';

/** Returns the first activity of a game feature. Callers must not store it, because a new list replaces all records. */
export const firstUnder = <R extends ActivityRecord>(funcId: unknown): TimeLimitSubData<R> | undefined =>
  DynamicActivityCon.in?.getInfoArrByFuncId(Number(funcId))[0];

/**
 * Updates a window after the list of activities has changed. Closes the window if `entry`, the activity that it shows,
 * is missing.
 */
export function showOrLeave(window: { update(): void; close(): void }, entry: unknown): void {
  if (entry) window.update();
  else window.close();
}
