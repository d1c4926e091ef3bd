/*
 * Puts the player in the middle of a day's tasks by writing fixed values to `Player` and passing
 * lists to the task objects. `spendDay` ends with `missDuties`, so the main window also gets the
 * missed tasks, while the other window gets those alone.
 */
import { use } from '#platform/core/classes';
import type { Openings } from '..';

/** Adds prestige tasks that the player missed on the previous day. */
function missDuties(): undefined {
  use('Prestige')?.onSyncPrestigeRecycleList([
    { taskId: 1, num: 1 },
    { taskId: 3, num: 2 },
  ] as never);
  return undefined;
}

/** Adds the progress that a player makes in half a day. */
function spendDay(): undefined {
  Object.assign(use('Player') ?? {}, {
    dailyActive: 65,
    monthActive: 700,
    prestigeLevel: 4,
    prestigeValue: 180,
    mentorDungeonNum: 3,
    teamDungeonRewardNum: 3,
    teamDungeonRewardStatus: 1,
  });
  const daily = use('DailyTask');
  // Turns pairs into entries: `[3, 1]` becomes `{ id: 3, value: 0, state: 1 }`.
  const states = (...list: [id: number, state: number][]) =>
    list.map(([id, state]) => ({ id, value: 0, state })) as never;
  daily?.onSyncDailyActiveAwards(states([1, 2], [2, 2], [3, 1]));
  daily?.onSyncMonthActiveAwards(states([11, 2], [12, 1]));
  daily?.onSyncDailyTaskList([
    { taskId: 1, num: 60, state: 1 },
    { taskId: 3, num: 1, state: 0 },
  ] as never);
  const learning = use('HangUpExp');
  // Starts nothing if everything is used up or a multiple is already set.
  if (!learning?.isAllUseUp() && !use('Player')?.expMultiple) learning?.startSpeedUpExp(3);
  return missDuties();
}

export const openings: Openings = {
  DailyActivityMainView: spendDay,
  DailyPrestigeFindBackWindowView: missDuties,
};
