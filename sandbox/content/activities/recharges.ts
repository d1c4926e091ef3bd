/*
 * Registers three recharge activities: rounds with several tiers, a ranking of recharges, and
 * rewards for single payments. Their rewards are written as pairs of item and number, and one
 * helper turns these into the parallel arrays that the configurations use. The picture and word
 * groups supply the names that the configurations refer to.
 */
import { functions, group, messages, pictureWords } from '../table';
import { operation } from './running';

const [FEEDBACK, CYCLES, SINGLE] = [15, 16, 21];
const funcs = { feedback: 71_090, cycles: 71_091 };

const quiet = { at: 'cityTop' as const, isShowType: [] };
export const rechargeFunctions = functions([
  { id: funcs.feedback, name: '充值返利', picture: 'receive-money', level: 60, order: 10, ...quiet },
  { id: funcs.cycles, name: '循环充值', picture: 'cycle', level: 58, order: 11, ...quiet },
]);

type Goods = readonly (readonly [item: number, num: number])[];
/**
 * Splits the pairs in order, so `[[101, 20], [201, 5]]` becomes `itemIds` `[101, 201]` and
 * `itemNums` `[20, 5]`. An empty list gives two empty arrays.
 */
const listed = (goods: Goods) => ({
  itemIds: goods.map(([item]) => item),
  itemNums: goods.map(([, num]) => num),
});
/**
 * The outer list holds the rounds and the inner one the tiers of a round. A round can't have more
 * tiers than `SUMS` has entries, or the value is undefined and the name contains that word.
 */
const cycles: readonly (readonly Goods[])[] = [
  [
    [
      [101, 20],
      [201, 5],
    ],
    [
      [102, 15],
      [104, 10],
    ],
    [
      [103, 2],
      [402, 1],
      [105, 5],
    ],
  ],
  [
    [
      [102, 20],
      [202, 3],
    ],
    [
      [108, 8],
      [104, 20],
    ],
    [
      [103, 5],
      [403, 1],
      [111, 2],
    ],
  ],
];
/**
 * Yuan to recharge for each tier within a round. The last sum equals `cycleNum`, so the top tier
 * completes the round.
 */
const SUMS = [30, 60, 100];

// IDs combine round and tier: the third tier of the second round gets 10 * 2 + 2 + 1 = 23. This
// stays unique for up to nine tiers or so per round. `ruleTxt` repeats the 100 yuan and the limit
// of three rounds.
operation({
  id: 216,
  type: CYCLES,
  name: '循环充值',
  days: 14,
  funcId: funcs.cycles,
  config: {
    cycleNum: 100,
    limit: 3,
    bgRes: 'treasure_hall',
    ruleTxt: '每充值100元为一轮，领完本轮奖励即进入下一轮，最多三轮。\n超出本轮的充值，自动计入下一轮。',
    items: cycles.flatMap((tiers, cycle) =>
      tiers.map((goods, tier) => ({
        id: 10 * (cycle + 1) + tier + 1,
        value: SUMS[tier],
        name: `满${SUMS[tier]}元`,
        endCycle: cycle + 1,
        ...listed(goods),
      })),
    ),
  },
});

/** Rewards for the ranking of recharges on all servers, by range of ranks. */
const places: readonly (readonly [from: number, to: number, goods: Goods])[] = [
  [
    1,
    1,
    [
      [411, 1],
      [403, 5],
      [103, 20],
      [111, 10],
    ],
  ],
  [
    2,
    2,
    [
      [403, 4],
      [103, 15],
      [111, 8],
    ],
  ],
  [
    3,
    3,
    [
      [403, 3],
      [103, 10],
      [111, 5],
    ],
  ],
  [
    4,
    10,
    [
      [402, 5],
      [102, 50],
      [105, 10],
    ],
  ],
];

// The title picture is chosen by the position of the range, so a fifth range needs a fifth title,
// or its path contains `undefined`.
operation({
  id: 215,
  type: FEEDBACK,
  name: '充值返利',
  days: 7,
  funcId: funcs.feedback,
  config: {
    ruleText: '活动期间累计充值，跨服排名前十者可得厚礼，活动结束后随信发放。',
    stopText: '榜单已定，静候发奖',
    bgUrl: 'sunset_palace',
    titleUrl: 'feedback_title',
    durationShowTime: 30,
    datas: places.map(([startRank, endRank, goods], tier) => ({
      startRank,
      endRank,
      titleRes: `resource/assets/res/text/wz_${['独占鳌头', '金榜题名', '榜上探花', '名列前茅'][tier]}.png`,
      ...listed(goods),
    })),
  },
});

// `index` comes from the position, so inserting a tier renumbers those after it.
operation({
  id: 221,
  type: SINGLE,
  name: '单笔充值',
  days: 7,
  config: {
    banner: 'single_gifts',
    items: (
      [
        [
          60,
          [
            [101, 30],
            [201, 5],
          ],
        ],
        [
          300,
          [
            [102, 20],
            [104, 10],
          ],
        ],
        [
          980,
          [
            [103, 5],
            [402, 2],
          ],
        ],
        [
          1980,
          [
            [108, 20],
            [403, 1],
            [111, 2],
          ],
        ],
        [
          6480,
          [
            [411, 1],
            [403, 3],
            [111, 10],
          ],
        ],
      ] as readonly (readonly [number, Goods])[]
    ).map(([value, goods], place) => ({ index: place + 1, value, ...listed(goods) })),
  },
});

/**
 * Returns a pair of picture name and path for `Object.fromEntries`. Names count from 0.
 */
const figure = (place: number, res: string) => [`feedback_figure_${place}`, `assets/res/bust/${res}.png`];
/**
 * The icons count from 0 but their files from 1: `feedback_icon_0` shows `word_rank_1.png`.
 */
export const rechargePictures = group('ui_pages', {
  ...Object.fromEntries([
    figure(0, 'avatar_1'),
    figure(1, 'avatar_2'),
    figure(2, 'avatar_3'),
    figure(3, 'avatar_4'),
    figure(4, 'avatar_5'),
    ...[0, 1, 2].map(place => [`feedback_icon_${place}`, `assets/res/text/word_rank_${place + 1}.png`]),
  ]),
  feedback_pattern_0: 'assets/res/ui/common/co_bg_21.png',
  feedback_pattern_1: 'assets/res/ui/common/co_bg_22.png',
});
/**
 * The keys must match `titleUrl` of the ranking and `banner` of the single payments.
 */
export const rechargeWords = pictureWords({ feedback_title: '充值返利', single_gifts: '单笔豪礼' });

/**
 * The order of the placeholders differs: `circle_recharge_need` takes the colour first and the
 * amount second, `circle_recharge_total` the other way round. Swapping them would show the colour
 * as the amount.
 */
export const rechargeTexts = messages('充值活动', {
  circle_recharge_circle: '已完成轮数 {$0}',
  circle_recharge_need: '再充值 {color:$0}{$1}元{/color} 即可领取',
  circle_recharge_remain_time: '剩余时间 ',
  circle_recharge_total: '活动充值 {color:$1}{$0}元{/color}',
  first_recharge_recharge_num: '已充{$0}元',
  msg_single_recharge_item: '单笔充值满{$0}元',
  time_limit_feedback_desc: '距榜单截止 ',
  time_limit_feedback_no_player: '虚位以待',
  time_limit_feedback_no_region: '',
  time_limit_feedback_total_desc: '已充值{$0}元',
});
