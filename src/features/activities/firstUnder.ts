import { use } from '#platform/core/classes';
import type { ActivityRecord } from './activityTypes';
import type { TimeLimitSubData } from './TimeLimitSubData';

/** Returns the first activity of a function. Don't keep it: a new list replaces all records. */
export const firstUnder = <R extends ActivityRecord>(funcId: unknown): TimeLimitSubData<R> | undefined =>
  use('DynamicActivityCon')?.getInfoArrByFuncId(Number(funcId))[0];

/** Updates a window after a change of the activities, or closes it if the window's own activity has ended. */
export function showOrLeave(window: { update(): void; close(): void }, entry: unknown): void {
  if (entry) window.update();
  else window.close();
}
