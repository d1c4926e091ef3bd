import { use } from '#platform/core/classes';
import type { ActivityRecord } from './activityTypes';
import type { TimeLimitSubData } from './TimeLimitSubData';

/** The first activity under a function. It is looked up each time, since a new list replaces all. */
export const firstUnder = <R extends ActivityRecord>(funcId: unknown): TimeLimitSubData<R> | undefined =>
  use('DynamicActivityCon')?.getInfoArrByFuncId(Number(funcId))[0];

/** Activities came or went: a window leaves with its own, and else shows it anew. */
export function showOrLeave(window: { update(): void; close(): void }, entry: unknown): void {
  if (entry) window.update();
  else window.close();
}
