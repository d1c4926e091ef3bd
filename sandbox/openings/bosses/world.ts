/*
 * Opens two windows with the number 1 and two with data looked up at opening.
 */
import { use } from '#platform/core/classes';
import type { Openings } from '../index';

export const openings: Openings = {
  WorldBossDamageRankView: () => 1,
  WorldBossRankRewardView: () => 1,
  WorldBossScoreRewardTipView: () => use('WorldBossCon')?.oppositeList[1],
  BossExtraRewardPreView: () => use('WorldBossCon')?.getRankRewardList(1),
};
