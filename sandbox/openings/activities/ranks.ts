/*
 * Supplies an id, activity data or a made-up ranking.
 */
import { use } from '#platform/core/classes';
import type { Openings } from '../index';

/**
 * The ranks have a gap between 5 and 24.
 */
const LIST = [1, 2, 3, 5, 24].map(rank => ({ rank, name: `侠客${rank}` }));

export const openings: Openings = {
  DynamicRankRewardTips: () => 102,
  RankActivityWindow: () => use('DynamicActivityCon')?.getInfoById(102)?.data,
  RankActivityResultTipView: () => ({ actName: '战力冲榜', showList: JSON.stringify(LIST) }),
};
