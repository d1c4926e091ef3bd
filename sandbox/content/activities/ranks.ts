/*
 * Defines three rankings: by points, by power and by promotion level. They reach the game in two
 * ways. The points ranking is passed whole as the configuration of an activity, while the other
 * two are rows of a table to which time-limited entries refer by ID. Goals for the points ranking
 * have a table of their own.
 */
import type { RankActivityRow } from '#features/activities/ranks/tables';
import { ranking } from '../advancement/promote';
import { messages, table, titles } from '../table';
import { operation, timeLimit } from './running';

const RANK = 2;
const PANEL = 3;
const HOUR = 3600;

/** Player property with the number of points from turntable spins. Some rankings compare these points. */
const POINTS = 'crossPointTotal';
const REWARDS = 'crossPointReward';

/**
 * Only `unit` is filled in here. `{$0}` stays in the text as a placeholder, so `threshold(200,
 * '积分')` gives the description `上榜条件：{$0}积分`.
 */
const threshold = (value: number, unit: string) => ({
  threshold: value,
  thresholdDesc: `上榜条件：{$0}${unit}`,
});

/**
 * `satisfies` checks the row without widening it to the table's type. With 10 points per draw, as
 * `info` says, the first rank's threshold of 200 takes 20 draws. The rank ranges must follow each
 * other without gaps or overlaps.
 */
const pointRanking = {
  id: 102,
  type: 1,
  typeDesc: '积分',
  valueForm: '{$0}',
  rankName: 'points',
  myValueDesc: '我的积分：{$0}',
  bannerRes: '夺宝积分',
  titleRes: 'points_rank',
  ruleDesc: '幸运夺宝与瓜分奖池可得积分，活动结束时按名次发放奖励。',
  info: '幸运夺宝与瓜分奖池，每抽取一次得10积分。<br/>积分达到目标即可领取积分奖励，活动结束时名次奖励由邮件送达。',
  linkName: '去夺宝',
  linkType: PANEL,
  linkProcess: 'DynamicActivityView:71083,114',
  pointPropName: POINTS,
  rewardNumPropName: REWARDS,
  items: [
    { startRank: 1, endRank: 1, itemIds: [514, 103, 402], itemNums: [1, 10, 3], ...threshold(200, '积分') },
    { startRank: 2, endRank: 2, itemIds: [103, 402], itemNums: [8, 2], ...threshold(150, '积分') },
    { startRank: 3, endRank: 3, itemIds: [103, 402], itemNums: [6, 1], ...threshold(100, '积分') },
    { startRank: 4, endRank: 10, itemIds: [103, 201], itemNums: [4, 10], ...threshold(50, '积分') },
    { startRank: 11, endRank: 20, itemIds: [102, 201], itemNums: [10, 5], ...threshold(20, '积分') },
  ],
} satisfies RankActivityRow;

/**
 * Also the base of the promotion ranking, which inherits the fields it doesn't replace, such as
 * `showTime` and `linkType`. A field added here appears in both.
 */
const powerRanking: RankActivityRow = {
  id: 1,
  type: 3,
  typeDesc: '战力',
  rankName: 'ability',
  myValueDesc: '我的战力：{$0}',
  showTime: 24 * HOUR,
  bannerRes: '战力',
  linkName: '提升战力',
  linkType: PANEL,
  linkProcess: 'ForgeView:0',
  items: [
    {
      startRank: 1,
      endRank: 1,
      itemIds: [514, 103, 403],
      itemNums: [1, 10, 1],
      ...threshold(100_000, '战力'),
    },
    { startRank: 2, endRank: 3, itemIds: [103, 402], itemNums: [8, 2], ...threshold(50_000, '战力') },
    { startRank: 4, endRank: 10, itemIds: [103, 201], itemNums: [5, 10], ...threshold(20_000, '战力') },
    { startRank: 11, endRank: 20, itemIds: [102, 201], itemNums: [10, 5], ...threshold(10_000, '战力') },
  ],
};

/** Ranking of the promotion level. While it is running, the promotion page links to it. */
const promotionRanking: RankActivityRow = {
  ...powerRanking,
  id: ranking.id,
  type: 4,
  typeDesc: '修行阶数',
  valueForm: '{$0}阶',
  rankName: 'promotion',
  myValueDesc: '我的修行：{$0}阶',
  bannerRes: '修行',
  linkName: '前往修行',
  linkProcess: 'RoleView:2',
  items: [
    { startRank: 1, endRank: 1, itemIds: [3901, 514, 403], itemNums: [60, 1, 1], ...threshold(15, '阶') },
    { startRank: 2, endRank: 3, itemIds: [3901, 402], itemNums: [40, 2], ...threshold(12, '阶') },
    { startRank: 4, endRank: 10, itemIds: [3901, 201], itemNums: [25, 10], ...threshold(8, '阶') },
    { startRank: 11, endRank: 20, itemIds: [3901, 201], itemNums: [10, 5], ...threshold(4, '阶') },
  ],
};

operation({ id: 102, type: RANK, name: '夺宝榜', days: 7, config: pointRanking });

export const rankActivityRows = table('RankActivityData', [powerRanking, promotionRanking]);
// `activityId` must match the `id` of the power ranking, which is written out in both places.
timeLimit({ index: 2, type: RANK, activityId: 1, tabName: '战力冲榜', pageIcon: 'rank', days: 14 });

// Both this entry and its row take the ID from `ranking`, so they can't drift apart.
timeLimit({
  index: 11,
  type: RANK,
  activityId: ranking.id,
  tabName: '修行冲榜',
  pageIcon: 'meditation',
  days: 14,
});

/**
 * The position picks the item and number, so all three lists need the same length. The fourth
 * goal, 200 points, gives 5 of item 103. `rankId` ties the goals to the points ranking.
 */
export const pointRewards = table(
  'CrossSvrPointRewardData',
  [20, 60, 120, 200, 300].map((integral, place) => ({
    id: place + 1,
    rankId: pointRanking.id,
    times: place + 1,
    integral,
    itemIds: [[101, 102, 201, 103, 402][place]],
    itemNums: [[20, 10, 10, 5, 2][place]],
  })),
);

export const rankActivityTitles = titles({
  DynamicRankRewardTips: '积分奖励',
  RankActivityWindow: '排行榜',
  RankActivityResultTipView: '榜单揭晓',
});

export const rankActivityTexts = messages('活动排行', {
  common_number_range_form_0: '{$0}-{$1}',
  double_eleven_reward_no_get: '当前没有可领取的积分奖励',
  time_limit_rank_reward_progress: '{$0}：{$1}',
});
