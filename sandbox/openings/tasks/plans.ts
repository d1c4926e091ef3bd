import { Claim } from '#data/Claims';
import { use } from '#platform/core/classes';
import type { Openings } from '..';

/** Claims the rewards of all completed achievements if the player has no achievement level yet. */
function begin(): undefined {
  const plan = use('Plan');
  if (use('Player')?.achieveLevel) return;
  for (const { id, state } of plan?.achieveList ?? [])
    if (state === Claim.READY) plan?.receiveAchievementTaskAward(id);
}

export const openings: Openings = { TargetGrowRewardWindowView: begin, TargetGrowTipsView: begin };
