/*
 * Configures an activity in which players choose their prizes before they draw, and sells the item
 * that a draw costs. `WISHES` is both the type of the activity and the `during` of the offer, so
 * change it in one place only.
 */
import { market } from '../shop/offers';
import { messages, titles } from '../table';
import { operation } from './running';

const WISHES = 22;
const [MOONSTONE, BOUND_INGOT] = [61, 2];

/** Prizes that players can select, grouped by quality. */
const wishes: readonly (readonly (readonly [id: number, num: number])[])[] = [
  [
    [101, 20],
    [102, 5],
    [201, 5],
    [104, 5],
    [107, 5],
    [204, 3],
    [321, 3],
    [401, 1],
  ],
  [
    [103, 1],
    [105, 3],
    [108, 3],
    [110, 3],
    [202, 5],
    [402, 1],
  ],
  [
    [103, 5],
    [403, 1],
    [513, 1],
    [203, 5],
  ],
];

// The index combines quality and position: the groups get 10 to 17, 20 to 25 and 30 to 33. An
// eleventh prize in a group would clash with the next group. The limits 5, 3 and 2 add up to the
// ten wishes in `info`, and each group needs at least that many prizes.
operation({
  id: 122,
  type: WISHES,
  name: '月宫祈愿',
  days: 7,
  config: {
    datas: wishes.flatMap((group, quality) =>
      group.map(([itemId, itemNum], place) => ({
        index: 10 * (quality + 1) + place,
        rewardQuality: quality + 1,
        itemId,
        itemNum,
      })),
    ),
    chooseLimitNum: [5, 3, 2],
    limitNum: 200,
    cost: { item: [{ id: MOONSTONE, num: 1 }] },
    changeCost: { money: [{ moneyType: BOUND_INGOT, num: 20 }] },
    info: '先选定十件心愿，再以月华石祈愿，所得必在心愿之中。<br/>更换心愿需消耗绑定元宝。',
  },
});

export const moonstones = market([{ id: MOONSTONE, price: 20, during: WISHES }]);

export const windowTitles = titles({ WishDrawChooseView: '选择心愿', WishDrawLogView: '祈愿记录' });

export const texts = messages('月宫祈愿', {
  tip_wishDraw_twice: '确定选择这些心愿吗？',
  tip_wishdraw_buy: '更换心愿',
  tip_wishdraw_needchoose: '请先选定心愿',
  tip_wishdraw_unmet: '心愿尚未选满',
  wish_draw_few: '剩余次数不足十次，请逐次祈愿',
  wish_draw_over: '祈愿次数已用完',
});
