import { use } from '#platform/core/classes';
import type { Openings } from '..';

/** What two days have left undone. */
function missDuties(): undefined {
  use('Prestige')?.onSyncPrestigeRecycleList([
    { taskId: 1, num: 1 },
    { taskId: 3, num: 2 },
  ] as never);
  return undefined;
}

export const openings: Openings = { DailyPrestigeFindBackWindowView: missDuties };
