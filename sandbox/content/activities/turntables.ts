/*
 * Configures the turntables: three activities that run for seven days, and three features with a
 * row in `BestTurntableData`. Prizes, amounts and weights are parallel lists, so position decides
 * which of them belong together, and a change to one list needs the same change in the others. The
 * activities pass their settings to `operation`, while the rows in `standing` are tied to the
 * entries of `turntableFunctions` by `funcId`. `turntableDrops` supplies the extra rewards for the
 * number of spins.
 */
import type { BestTurntableRow } from '#features/activities/turntables/tables';
import { greatPrize } from '../companions/pets';
import { item } from '../drops';
import { functions, group, messages, pictureWords, redPoints, table, titles } from '../table';
import { operation } from './running';

/**
 * Turntable with data that only the server reads: `weights` contains the relative chances of the prizes, `freeEvery` is
 * the number of seconds between two free spins.
 */
type Sample = BestTurntableRow & { readonly weights: readonly number[]; readonly freeEvery?: number };

const TURNTABLE = 14;
const POOL = 18;
const [INGOT, BOUND_INGOT] = [1, 2];
const HOUR = 3600;
const POINTS = 'crossPointTotal';
const [WHEEL_KEY, SHARE_COIN, POOL_SHARE] = [103, 26, 37];
/** Main prizes. Few players own these pets when the turntables start. */
const { token: TIGER, ...tiger } = greatPrize('赤焰虎');
/**
 * `token` is used as the item ID in the prize lists. The remaining properties, in `crane` and
 * `tiger`, go into `data` of turntables that have the pet as their first prize.
 */
const { token: CRANE, ...crane } = greatPrize('风翎鹤');

/**
 * Weights for turntables with eight prizes, shared by `wheel` and all rows in `standing`. They add
 * up to 61, so the main prize in first place has a chance of 1 in 61, about 1.6%. A turntable with
 * another number of prizes needs its own list.
 */
const common = [1, 8, 12, 4, 12, 8, 10, 6];

/**
 * The keys in `tag` count from 1: 11 marks item 403, which has weight 1 like the main prize. The
 * weights add up to 79. `info` repeats the price of 20 and the four hours of `freeEvery`, so keep
 * the text in step with the numbers.
 */
const twelve: Omit<Sample, 'id'> = {
  moneyType: BOUND_INGOT,
  moneyNumArr: [20],
  resetNum: 0,
  banner: 'roulette',
  info: '每次消耗20绑定元宝，每四小时可免费抽一次。<br/>每抽一次得10积分，积分可领奖并参与夺宝榜排名。',
  rewardItemIds: [TIGER, 101, 102, 201, 402, 101, 103, 105, 102, 108, 403, 201],
  rewardItemNums: [1, 10, 5, 3, 1, 20, 1, 2, 10, 1, 1, 8],
  tag: '{1: "大奖", 11: "稀有"}',
  pointPropName: POINTS,
  weights: [1, 12, 10, 12, 3, 8, 6, 8, 6, 6, 1, 6],
  freeEvery: 4 * HOUR,
};

/**
 * Each prize can be won once per round, so there are eight prices for eight prizes. They rise from
 * 1 key to 5, and a full round costs 21 keys.
 */
const wheel: Omit<Sample, 'id'> = {
  consumeItemId: WHEEL_KEY,
  consumeNumberArr: [1, 1, 2, 2, 3, 3, 4, 5],
  resetNum: 8,
  resetNumLimit: 2,
  isExclude: 1,
  columns: 1,
  rule: '八格奖品各得一次，抽中者不再出现。<br/>全部抽完后宝轮重置，共可重置一次。',
  viewClass: 'DynamicTurntableStack',
  rewardItemIds: [CRANE, 101, 402, 201, 102, 108, 101, 105],
  rewardItemNums: [1, 30, 2, 10, 15, 2, 50, 3],
  data: [crane],
  weights: common,
};

// The turntable activities repeat their `id` in `config`, because `operation` passes `config` on
// unchanged.
operation({ id: 114, type: TURNTABLE, name: '幸运夺宝', days: 7, config: { id: 114, ...twelve } });
operation({ id: 115, type: TURNTABLE, name: '八宝轮盘', days: 7, config: { id: 115, ...wheel } });
// `poolRates` has a rate above 0 exactly where `rewardItemIds` has `POOL_SHARE`: at positions 1,
// 5, 8 and 12. With the weights 1, 3, 2 and 3 out of 91, a spin wins 0.13 / 91 of the jackpot on
// average, or 1/700. At a jackpot of 21,000, that is 30 ingots, the price of a spin. Moving a
// share or changing any weight shifts this balance.
operation({
  id: 118,
  type: POOL,
  name: '瓜分奖池',
  days: 7,
  config: {
    id: 118,
    moneyType: INGOT,
    moneyNum: 30,
    pointPropName: POINTS,
    point: 10,
    // On average, players win about as much as their spins add to the jackpot.
    poolRates: [0.03, 0, 0, 0, 0.01, 0, 0, 0.02, 0, 0, 0, 0.01, 0, 0],
    rewardItemIds: [
      POOL_SHARE,
      101,
      102,
      201,
      POOL_SHARE,
      402,
      103,
      POOL_SHARE,
      105,
      101,
      102,
      POOL_SHARE,
      108,
      201,
    ],
    rewardItemNums: [1, 20, 10, 5, 1, 1, 1, 1, 2, 30, 5, 1, 1, 10],
    tag: '{"1": "头彩"}',
    rankItemNums: [0.05, 0.03, 0.02],
    banner: 'pool_prize',
    bannerDesc: '人人添彩，一轮瓜分！',
    maxPool: 50_000,
    info: '每次抽取都会让奖池增长，抽中奖池份额即可当场瓜分。',
    weights: [1, 12, 10, 12, 3, 4, 6, 2, 8, 8, 8, 3, 6, 8],
  },
});

/** IDs of features that are only available on platforms with a share button. */
export const shareFuncs = { wheel: 71_021, tasks: 71_022 };

/** Turntables that have a row in `BestTurntableData`. */
const standing: Sample[] = [
  {
    id: 1,
    consumeItemId: 102,
    consumeNumberArr: [5],
    columns: 1,
    rule: '每次消耗5个精炼石，转动宝轮赢取奖品。',
    funcId: 90_050,
    rewardItemIds: [TIGER, 101, 201, 402, 103, 101, 105, 108],
    rewardItemNums: [1, 20, 5, 1, 1, 40, 2, 1],
    data: [tiger],
    weights: common,
  },
  {
    id: 2,
    consumeItemId: 101,
    consumeNumberArr: [20],
    columns: 1,
    rule: '每次消耗20个强化石。',
    funcId: 90_051,
    rewardItemIds: [504, 102, 201, 105, 103, 102, 108, 201],
    rewardItemNums: [1, 5, 3, 1, 1, 10, 1, 6],
    data: [{ picId: 'soldier_sword_4', patchAbility: 258 }],
    weights: common,
  },
  {
    id: 20,
    consumeItemId: SHARE_COIN,
    consumeNumberArr: [1],
    info: '与好友分享江湖见闻可得分享币，每次抽取消耗一枚。',
    funcId: shareFuncs.wheel,
    viewClass: 'TurntableBestStack2',
    rewardItemIds: [CRANE, 101, 201, 402, 103, 101, 105, 108],
    rewardItemNums: [1, 20, 5, 1, 1, 40, 2, 1],
    tag: '{"1": "大奖"}',
    finish: [
      { num: 3, icon: 'resource/assets/res/icon/item/box_wood.png', dropId: 9111 },
      { num: 10, icon: 'resource/assets/res/icon/item/box_silver.png', dropId: 9112 },
      { num: 30, icon: 'resource/assets/res/icon/item/box_gold.png', dropId: 9113 },
    ],
    weights: common,
  },
];
export const turntableRows = table('BestTurntableData', standing);

/**
 * Rewards for the `finish` steps of turntable 20, after 3, 10 and 30 spins. The row `[9111, 102,
 * 10]` becomes a group with 10 of item 102, and each group also has 5 of item 201. The last step
 * gives the crane, which is also the main prize of that turntable.
 */
export const turntableDrops = table(
  'DropGroupData',
  [
    [9111, 102, 10],
    [9112, 402, 1],
    [9113, CRANE, 1],
  ].map(([id, prize, min]) => ({
    id,
    data: [item(prize, min), item(201, 5)],
  })),
);

const quiet = { isShowType: [] };
/**
 * The explicit `openLevel: undefined` matters: when this object is spread over another one, the
 * key replaces an existing `openLevel`, which leaving it out wouldn't do.
 */
const offered = { ...quiet, level: 12, openLevel: undefined, unOpenShowType: 1 };
/**
 * The IDs 90050 and 90051 must match `funcId` in `standing`. The entry for the share tasks is the
 * only one without `at`.
 */
export const turntableFunctions = functions([
  { id: 90_050, name: '如意宝轮', picture: 'ship-wheel', level: 45, at: 'cityTop', ...quiet },
  { id: 90_051, name: '礼包宝轮', picture: 'tarot-10-wheel-of-fortune', level: 59, at: 'cityTop', ...quiet },
  { id: shareFuncs.wheel, name: '分享宝轮', picture: 'share', ...offered, at: 'cityTop' },
  { id: shareFuncs.tasks, name: '分享有礼', picture: 'megaphone', ...offered },
]);

/**
 * Red points of the turntable windows. Each turntable feature has its own red points, and so has each reward for a
 * number of spins.
 */
export const turntablePoints = redPoints([
  { code: 10_037, under: 2, numType: 3, numTypeParam: 'BestTurntableData.funcId' },
  { code: 13_700, under: 10_037 },
  { code: 13_701, under: 13_700, itemIdList: [101, 102, SHARE_COIN] },
  { code: 13_702, under: 13_700, numType: 2, numTypeParam: '0:2', offset: '-40,4' },
  { code: 13_703, under: 13_702 },
]);

export const shareRules = table('SystemParamData', { SHARE_WECHAT_LIMIT: 5, SHARE_WECHAT_CD: HOUR });

export const turntablePictures = group('ui_pages', {
  dynamic_red_label_bg: 'assets/res/ui/common/dynamic_red_label_bg.png',
  dynamic_green_label_bg: 'assets/res/ui/common/dynamic_green_label_bg.png',
});
/**
 * The key is the `banner` of activity 118.
 */
export const turntableWords = pictureWords({ pool_prize: '瓜分奖池' });

export const turntableTitles = titles({
  DynamicRouletteLogWindow: '夺宝记录',
  DynamicTurntableRecordTips: '宝轮记录',
  TurntableRecordTips: '宝轮记录',
  DynamicRouletteResultTips: '瓜分奖池',
  TurntableRewardWindow: '累计奖励',
});

export const turntableTexts = messages('宝轮', {
  common_can_get: '可领取',
  common_times_2: '{$0}{$1}{$2}次',
  double_eleven_buy_one: '抽一次',
  double_eleven_buy_one_free: '免费抽取',
  double_eleven_point_progress: '积分奖励 {$0}',
  double_eleven_turntable_free_time: '{$0}后免费',
  my_rank: '排名：',
  pool_turntable_point_rule: '每次抽取得{$0}积分',
  turntable_best_title: '如意宝轮',
  turntable_gift_title: '礼包宝轮',
  turntable_log_msg: '{$0}获得了{$1}{$2}',
  turntable_playing: '宝轮正在转动，请稍候',
  turntable_receive_reward_fail: '抽奖次数不足，无法领取',
  turntable_share_coin_cd: '{$0}后再次分享可得分享币',
  turntable_share_coin_num: '累计任务已得分享币：{$0}',
  turntable_share_coin_times: '今日分享：{$0}/{$1}',
  turntable_share_title: '分享宝轮',
  turntable_share_title_2: '分享有礼',
  turntable_times: '{$0}次',
  turntable_times_long: '累计抽取{$0}次可领取',
});
