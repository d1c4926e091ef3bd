/*
 * Registers a seven-day board game in which players throw dice, and puts the die on the market.
 * The prize list becomes the squares of the board, and the lap rewards are computed from their
 * position. The die ID links the throw cost, the reset cost and the market offer.
 */
import { market } from '../shop/offers';
import { group, messages } from '../table';
import { operation } from './running';

const HILLS = 23;
const [DIE, FINE_ORE, BOUND_INGOT] = [63, 102, 2];
const HOUR = 3600;

/**
 * The order matters, because a prize's position plus one becomes its `index`. An omitted `effect`
 * becomes 0.
 */
const prizes: readonly (readonly [id: number, num: number, quality: number, effect?: number])[] = [
  [101, 10, 1],
  [101, 20, 2],
  [102, 3, 1],
  [102, 8, 2],
  [201, 3, 1],
  [202, 2, 2],
  [104, 5, 2],
  [105, 1, 3],
  [107, 5, 2],
  [108, 1, 3],
  [401, 1, 2],
  [403, 1, 5, 1],
  [103, 1, 5, 1],
  [204, 2, 1],
];

// The ten lap rewards end at `cycleNum`: place 9 gives target 100, with 100 of `FINE_ORE` and 10
// of item 103.
operation({
  id: 123,
  type: HILLS,
  name: '踏山寻宝',
  days: 7,
  config: {
    datas: prizes.map(([itemId, itemNum, rewardQuality, effect = 0], index) => ({
      index: index + 1,
      itemId,
      itemNum,
      rewardQuality,
      effect,
    })),
    finish: Array.from({ length: 10 }, (_, place) => ({
      target: 10 * (place + 1),
      itemIds: [FINE_ORE, 103],
      itemNums: [10 * (place + 1), place + 1],
    })),
    cycleNum: 100,
    finishD: 0.1,
    starLimitNum: 5,
    limitNum: 10,
    cost: { item: [{ id: DIE, num: 1 }] },
    resetCost: { item: [{ id: DIE, num: 10 }] },
    refreshCost: { money: [{ moneyType: BOUND_INGOT, num: 50 }] },
    quickUseLimit: 90,
    info: '掷骰前行，停在何处便得何处之宝。<br/>每走完一圈累积圈数，每满十圈可领一份圈数奖励。<br/>走满百圈后可重置棋盘，圈数奖励随之提升。',
    freeEvery: 8 * HOUR,
  },
});

/**
 * `during` takes the activity type 23, not the activity ID 123.
 */
export const dice = market([{ id: DIE, price: 20, during: HILLS }]);

/** Pictures of the die's six faces. */
export const faces = group(
  'ui_rows',
  Object.fromEntries(
    Array.from({ length: 6 }, (_, index) => [
      `hillPaint_json.i${index + 1}`,
      `assets/res/ui/hillPaint/die_face_${index + 1}.png`,
    ]),
  ),
);

export const texts = messages('踏山寻宝', {
  hill_paint_over: '本轮圈数已满，请重置棋盘',
  tip_hillPaint_refreshMax: '刷新次数已达上限',
  tip_hillPaint_reset: '走满全程并领取所有圈数奖励后方可重置',
  tip_hillPaint_ten: '圈数将满，请逐次投掷',
  tip_hillPaint_throw: '正在前行，请稍候',
});
