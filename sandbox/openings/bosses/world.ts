import { reach } from '#platform/core/classes';
import type { Openings } from '../index';

export const openings: Openings = {
  WorldBossDamageRankView: () => 1,
  WorldBossRankRewardView: () => 1,
  WorldBossScoreRewardTipView: () => reach('WorldBossCon')?.oppositeList[1],
  BossExtraRewardPreView: () => reach('WorldBossCon')?.getRankRewardList(1),
};
