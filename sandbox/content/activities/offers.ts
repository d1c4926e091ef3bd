/*
 * Registers the surprise packs and three groups of cheap offers, together with the recharge
 * products that players pay for. Each call for a group registers its activity and also appends its
 * products to a shared price list. The product table is built from that list once, so all groups
 * must be registered before it. The coupon links to the second group, where one offer has a
 * reduced price.
 */
import { goods } from '../goods';
import { functions, group, messages, pictureWords, table } from '../table';
import { operation } from './running';

const [OFFERS, PACK] = [11, 12];
const COUPON = 6402;
const funcs = { packs: 71_082, tabs: 71_087, pair: 71_088, bowl: 71_080 };

const quiet = { at: 'cityTop' as const, isShowType: [] };
export const offerFunctions = functions([
  { id: funcs.packs, name: '惊喜礼包', picture: 'box-unpacking', level: 52, order: 14, ...quiet },
  { id: funcs.tabs, name: '超值特惠', picture: 'price-tag', level: 62, order: 15, ...quiet },
  { id: funcs.pair, name: '双重好礼', picture: 'shopping-bag', level: 55, order: 16, ...quiet },
  { id: funcs.bowl, name: '聚宝盆', picture: 'cornucopia', level: 40, order: 17, ...quiet },
]);

/** Surprise packs. Players buy two of them with ingots. The pack with `chargeNumber` is free after a recharge. */
const packs = [
  {
    id: 1,
    name: '锻造礼包',
    res: 'forge',
    text: 'pack_forge',
    ingot: 88,
    desc: '原价288元宝',
    itemIds: [101, 102, 103],
    itemNums: [50, 20, 2],
  },
  {
    id: 2,
    name: '回馈礼包',
    res: 'garden',
    text: 'pack_free',
    chargeNumber: 60,
    itemIds: [402, 201, 104],
    itemNums: [1, 10, 10],
  },
  {
    id: 3,
    name: '灵宠礼包',
    res: 'bamboo',
    text: 'pack_pet',
    ingot: 188,
    desc: '灵宠一日千里',
    itemIds: [104, 105, 402],
    itemNums: [60, 10, 2],
  },
];
// The packs become the activities 231, 232 and 233 by their position, so a new pack belongs at the
// end.
for (const [place, pack] of packs.entries())
  operation({ id: 231 + place, type: PACK, name: pack.name, days: 3, funcId: funcs.packs, config: pack });

/** Type of the recharge products for the offers in this file. It tells the server which feature delivers the items. */
export const operatorSale = { type: 31 };

interface Bundle {
  /** Price of the offer in yuan. */
  readonly price: number;
  /** Price of the offer in yuan for players who have a coupon. */
  readonly reduced?: number;
  /**
   * Pairs of item ID and number, later split into two parallel arrays.
   */
  readonly items: readonly (readonly [item: number, num: number])[];
  /**
   * Additional fields for the view. They are spread last, so a field with the same name replaces a
   * computed one.
   */
  readonly more?: object;
}
/**
 * Filled by `offers` and read by `offerGoods`. A price added after that table is built would have
 * no product.
 */
const prices: { id: number; price: number }[] = [];

/**
 * Registers an activity with one entry per bundle and records one product for the normal price,
 * plus a second one if there is a reduced price.
 */
function offers(
  id: number,
  name: string,
  funcId: number,
  viewClass: string,
  bundles: readonly Bundle[],
): void {
  const items = bundles.map(({ price, reduced, items: contents, more }, place) => {
    // Even IDs are for normal prices and the next odd ID is for the coupon price. The second
    // bundle of activity 242 gets 2422 and 2423. A sixth bundle in activity 241 would get 2420,
    // the first ID of activity 242, so five is the limit for neighbouring IDs.
    const goods = 10 * id + 2 * place;
    prices.push({ id: goods, price });
    // A reduced price of 0 counts as none, here and in the spread below.
    if (reduced) prices.push({ id: goods + 1, price: reduced });
    return {
      index: place + 1,
      rechargeId: [goods],
      moneyNum: price,
      ...(reduced && { couponItemId: COUPON, couponChargeId: [goods + 1] }),
      itemIds: contents.map(([item]) => item),
      itemNums: contents.map(([, num]) => num),
      ...more,
    };
  });
  operation({ id, type: OFFERS, name, days: 7, funcId, config: { viewClass, items } });
}

const single = { bg: 'lantern_bridge', sloganImg: 'offer_single' };
const singles: readonly Bundle[] = [
  {
    price: 1,
    items: [
      [101, 20],
      [201, 5],
    ],
    more: single,
  },
  {
    price: 3,
    items: [
      [102, 20],
      [104, 10],
      [402, 1],
    ],
    more: single,
  },
  {
    price: 6,
    items: [
      [103, 3],
      [203, 5],
      [403, 1],
      [105, 10],
    ],
    more: single,
  },
];
// The last bundle holds the items of all three single offers for 8 yuan instead of 1 + 3 + 6 = 10.
// It follows changes to `singles` by itself, but its price doesn't.
offers(241, '超值特惠', funcs.tabs, 'DynamicOneYuanView', [
  ...singles,
  {
    price: 8,
    items: singles.flatMap(({ items }) => items),
    more: { bg: 'lantern_bridge', sloganImg: 'offer_all', isTotal: true },
  },
]);
// The texts in `more` repeat the prices 6, 30 and 18, so they must change with them.
offers(242, '双重好礼', funcs.pair, 'DynamicOneYuanView2', [
  {
    price: 6,
    items: [
      [102, 30],
      [201, 10],
      [402, 1],
    ],
    more: { bg: 'moon_pavilion', priceTxt: '价值25元', discountTxt: '限时6元', desc: '每人限购一次' },
  },
  {
    price: 30,
    reduced: 18,
    items: [
      [103, 8],
      [403, 2],
      [111, 3],
    ],
    more: { priceTxt: '价值65元', discountTxt: '限时30元', desc: '持抵扣券仅需18元' },
  },
]);
offers(243, '聚宝盆', funcs.bowl, 'DynamicOneYuanView3', [
  { price: 1, items: [[4202, 5]], more: { priceTxt: '原价 30元' } },
]);

/**
 * `price` and `value` are in tenths of a yuan: the coupon price of 18 yuan becomes 180.
 */
export const offerGoods = table(
  'ChargeData',
  prices.map(({ id, price }) => ({
    id,
    name: `${price}元特惠`,
    desc: `${price}元特惠`,
    price: 10 * price,
    value: 10 * price,
    ...operatorSale,
  })),
);

export const coupon = goods(99, [
  [
    COUPON,
    '抵扣券',
    'ticket_sale',
    4,
    '购买双重好礼与佳节大礼时，可抵扣部分金额。',
    { gainSource: [73_000] },
  ],
]);

export const offerPictures = group('ui_treasureBowl', {
  treasureBowl_bg: 'assets/res/ui/friend/treasure_bowl.png',
});
/**
 * The keys are the names that `sloganImg` and the packs' `text` refer to.
 */
export const offerWords = pictureWords({
  offer_single: '超值礼包',
  offer_all: '一次尽收',
  pack_forge: '神兵利器',
  pack_free: '充值即送',
  pack_pet: '灵宠相伴',
});

export const offerTexts = messages('特惠活动', {
  double_eleven_gift_buy: '{$0}元购买',
  one_yuan_3_remain_time: '距结束 {$0}',
  surprise_time_can_buy: '立即购买',
  surprise_time_can_recharge: '前往充值',
  surprise_time_get_condition_1: '惊喜价',
  surprise_time_get_condition_2: '再充值',
  surprise_time_have_buy: '已购买',
});
