import { CronUtils } from '#data/CronUtils';
import { Data } from '#data/Data';

/** Returns the start and the duration of an activity's running cycle, in seconds; 0 for none. */
export function activityWindow(activityId: number | undefined): { start: number; duration: number } {
  for (const cycleId of Data.getItem('ActivityMgrData', activityId ?? 0)?.cycleList ?? []) {
    const start = CronUtils.instance.getDefaultStartTime(cycleId);
    if (start) return { start: start / 1000, duration: Data.getItem('CycleData', cycleId)?.duration || 0 };
  }
  return { start: 0, duration: 0 };
}
