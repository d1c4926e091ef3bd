import { CronUtils } from '#data/CronUtils';
import { Data } from '#data/Data';

/**
 * Returns when the current cycle of an activity has started, and how long it lasts. Both are in seconds, and
 * 0 if the activity isn't running.
 */
export function activityWindow(activityId: number | undefined): { start: number; duration: number } {
  for (const cycleId of Data.getItem('ActivityMgrData', activityId ?? 0)?.cycleList ?? []) {
    const start = CronUtils.instance.getDefaultStartTime(cycleId);
    if (start) return { start: start / 1000, duration: Data.getItem('CycleData', cycleId)?.duration || 0 };
  }
  return { start: 0, duration: 0 };
}
