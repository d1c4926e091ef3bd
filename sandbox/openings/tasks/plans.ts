import { use } from '#platform/core/classes';
import type { Openings } from '..';

/** Somebody who has just begun, and has done a part. */
function begin(): undefined {
  const player = use('Player');
  if (player) Object.assign(player, { achieveLevel: 2, achieveExp: 120 });
  use('Plan')?.onSyncAchievementAwardList([{ id: 1, state: 1 }] as never);
  return undefined;
}

export const openings: Openings = { TargetGrowRewardWindowView: begin, TargetGrowTipsView: begin };
