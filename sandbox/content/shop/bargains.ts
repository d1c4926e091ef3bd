/*
 * Defines two kinds of cheap offers: bundles that renew each week, and packs for the server's
 * first seven days. The bundles in `groups` become `offers`, from which both the recharge products
 * and the rows of the offer window are made, so their IDs agree. The packs are made from days and
 * kinds; `packRows` refers to drop groups that `packDrops` defines, and both get the IDs from
 * `dropOf`. Red points, pictures and texts refer to the same features and names.
 */
import type { DropEntry } from '#data/tables';
import { greatPrize } from '../companions/pets';
import { gold, item, jade } from '../drops';
import { functions, group, messages, pictureWords, redPoints, schedules, table, titles } from '../table';

/**
 * These IDs tie the features to their offers and red points, so use the constants instead of
 * repeating the numbers.
 */
export const funcs = { one: 70_060, six: 70_062, openGift: 70_063 };

const quiet = { isShowType: [] };
export const opening = functions([
  { id: funcs.one, name: '一元礼包', picture: 'coinflip', level: 30, at: 'cityTop', order: 5, ...quiet },
  { id: funcs.six, name: '六元礼包', picture: 'coins', level: 34, at: 'cityTop', order: 6, ...quiet },
  { id: funcs.openGift, name: '开服好礼', picture: 'swap-bag', level: 6, at: 'cityTop', order: 0, ...quiet },
]);

/** Type of the recharge products for cheap offers, and ID of the schedule that renews these offers each week. */
export const offerSale = { type: 4, cycle: 71_400 };

/**
 * Pairs of item ID and amount. `offerRows` splits them into two parallel lists.
 */
type Contents = readonly (readonly [item: number, num: number])[];
interface Bundle {
  readonly price: number;
  readonly contents: Contents;
}
/**
 * The position of a group determines the IDs of its offers, so append new groups instead of
 * inserting them. `all` is the price for buying everything at once and lies below the sum of the
 * single prices: 8 instead of 1 + 3 + 6 = 10, and 30 instead of 6 + 12 + 18 = 36.
 */
const groups: readonly {
  readonly funcId: number;
  readonly picture: string;
  readonly all: number;
  readonly bundles: readonly Bundle[];
}[] = [
  {
    funcId: funcs.one,
    picture: 'lantern_1',
    all: 8,
    bundles: [
      {
        price: 1,
        contents: [
          [101, 20],
          [201, 5],
        ],
      },
      {
        price: 3,
        contents: [
          [102, 20],
          [104, 10],
          [402, 1],
        ],
      },
      {
        price: 6,
        contents: [
          [103, 3],
          [203, 5],
          [403, 1],
          [105, 10],
        ],
      },
    ],
  },
  {
    funcId: funcs.six,
    picture: 'palace_1',
    all: 30,
    bundles: [
      {
        price: 6,
        contents: [
          [104, 30],
          [105, 10],
        ],
      },
      {
        price: 12,
        contents: [
          [103, 6],
          [108, 10],
          [403, 1],
        ],
      },
      {
        price: 18,
        contents: [
          [411, 1],
          [203, 10],
          [402, 3],
        ],
      },
    ],
  },
];

/**
 * Each group gets its bundles plus a last offer that joins the contents of all of them. IDs
 * advance by 10 for each group: the first has 101 to 104, the second 111 to 114, where 114 is the
 * total. A group can therefore have at most nine bundles before its IDs run into those of the next
 * group.
 */
const offers = groups.flatMap(({ funcId, picture, all, bundles }, place) => {
  const total: Bundle = { price: all, contents: bundles.flatMap(({ contents }) => contents) };
  return [...bundles, total].map(({ price, contents }, index) => ({
    id: 101 + 10 * place + index,
    name: `${price}元礼包`,
    funcId,
    isTotal: index === bundles.length,
    price,
    contents,
    bgResource: picture,
    priceText: `one_yuan_slogan_${index === bundles.length ? 'all' : 'one'}`,
  }));
});

/** Recharge products. They have the same IDs as the offers. */
export const goods = table(
  'ChargeData',
  offers.map(({ id, name, price }) => ({
    id,
    name,
    desc: name,
    price: 10 * price,
    value: 10 * price,
    type: offerSale.type,
  })),
);
/**
 * `rechargeId` repeats the offer's own ID, because `goods` uses it for the product. `itemIds` and
 * `itemNums` must keep the same order, since an item and its amount are matched by position.
 */
export const offerRows = table(
  'OneYuanData',
  offers.map(({ price, contents, id, ...offer }) => ({
    ...offer,
    id,
    rechargeId: [id],
    moneyNum: price,
    itemIds: contents.map(([item]) => item),
    itemNums: contents.map(([, num]) => num),
  })),
);

/**
 * The duration is a full week in seconds, so one period ends just when the next one starts.
 */
export const week = schedules([
  { id: offerSale.cycle, desc: '一元礼包', week: '2', hour: '0', minute: '0', duration: 7 * 86_400 },
]);

/**
 * Scene types in which a defeat can show an offer: material dungeons, personal bosses, the tower and the ranking duels.
 */
const ROOMS = [3, 7, 9, 25];
/** Chance that a defeat shows an offer, for each of the server's first 14 days. */
export const defeats = table(
  'BattleFailure',
  Array.from({ length: 14 }, (_, index) => ({
    id: index + 1,
    day: index + 1,
    funid: ROOMS,
    occurrences: 1,
    probability: 0.5,
  })),
);

/**
 * Base of the drop group IDs. Pack IDs run from 11 to 72, so `dropOf` gives values from 71_555 to
 * 71_863.
 */
const PACKS = 71_500;
const DAYS = 7;
/**
 * Main item for each day, with the first day at index 0. The list needs `DAYS` entries, because
 * the drops index it by day.
 */
const THEMES: readonly DropEntry[] = [
  item(101, 30),
  item(102, 20),
  item(104, 20),
  item(105, 8),
  item(108, 8),
  item(103, 4),
  item(403, 2),
];
/** Pet in the large pack of the first day. */
const { token: CRANE, picId: crane } = greatPrize('风翎鹤');
/**
 * Used for both the row and the drops, so that the pack that shows the pet is also the one that
 * contains it.
 */
const hasCrane = (type: number, days: number) => type === 2 && days === 1;
/** Small and large pack, which are for sale on each of the server's first days. */
const kinds = [
  { type: 1, vip: 0, moneyNum: 88, price: 288, size: 1 },
  { type: 2, vip: 2, moneyNum: 388, price: 1288, size: 4 },
];
/**
 * The ID joins day and type: the large pack of day 3 is 10 * 3 + 2 = 32. `dropOf` reserves five
 * IDs for each pack, of which it uses day 0 for the purchase and 1 to 3 for the later days.
 */
const packs = Array.from({ length: DAYS }, (_, index) => index + 1).flatMap(days =>
  kinds.map(kind => ({ ...kind, days, id: 10 * days + kind.type })),
);
/**
 * Returns a copy, because the entries in `THEMES` are shared by several packs. A missing `min`
 * counts as 1; other fields stay as they are.
 */
const times = (entry: DropEntry, factor: number): DropEntry => ({ ...entry, min: (entry.min ?? 1) * factor });
/** Returns the ID of the drop group that a pack gives at the purchase (`day` 0) or on a later day. */
const dropOf = (id: number, day = 0) => PACKS + 5 * id + day;

export const packRows = table(
  'OpenGiftData',
  packs.map(({ id, days, type, vip, moneyNum, price }) => ({
    id,
    days,
    type,
    vip,
    moneyType: 1,
    moneyNum,
    price,
    buyDropId: dropOf(id),
    items: [1, 2, 3].map(day => ({ day, dropId: dropOf(id, day) })),
    bannerPic: `open_gift_${days}_stage`,
    ...(hasCrane(type, days) && { effectRes: crane, scale: 0.6 }),
  })),
);
/**
 * Later days take their main item from further on in `THEMES` and wrap around at the end. A pack
 * of day 7 gives index 6 at the purchase, then (7 + 1) % 7 = 1, 2 and 3, so no pack repeats its
 * first main item. The extra item cycles through 202, 203 and 201 for days 1, 2 and 3.
 */
export const packDrops = table(
  'DropGroupData',
  packs.flatMap(({ id, days, type, size }) => [
    {
      id: dropOf(id),
      data: [
        ...(hasCrane(type, days) ? [item(CRANE)] : []),
        times(THEMES[days - 1], size),
        item(201 + (days % 3), 3 * size),
        gold(20_000 * size),
      ],
    },
    ...[1, 2, 3].map(day => ({
      id: dropOf(id, day),
      data: [times(THEMES[(days + day) % DAYS], size), jade(10 * day * size)],
    })),
  ]),
);

const RED = { icon: 10_040, day: 14_000, pack: 14_001 };
/**
 * The points form a chain from the icon through the day and the pack to the single reward. The
 * number of days comes from `DAYS`, so the tree grows with the packs.
 */
export const points = redPoints([
  { code: RED.icon, under: 2 },
  { code: RED.day, under: RED.icon, funcIdList: [funcs.openGift], numType: 2, numTypeParam: `1:${DAYS}` },
  {
    code: RED.pack,
    under: RED.day,
    numType: 3,
    numTypeParam: 'OpenGiftData',
    childCondition: ['days', '_index'],
  },
  { code: 14_002, under: RED.pack, numType: 4, numTypeParam: 'OpenGiftData.items.day' },
  { code: 14_003, under: RED.icon, funcIdList: [funcs.openGift] },
]);

export const pictures = group('ui_pages', {
  one_yuan_slogan_one: 'assets/res/text/one_yuan_slogan_one.png',
  one_yuan_slogan_all: 'assets/res/text/one_yuan_slogan_all.png',
  openServerGift_text_sv1: 'assets/res/text/wz_开服.png',
  openServerGift_text_sv2: 'assets/res/text/wz_好礼.png',
  openServerGift_text_bv1: 'assets/res/text/wz_贵宾.png',
  openServerGift_text_bv2: 'assets/res/text/wz_豪礼.png',
  currency_1: 'assets/res/ui/common/currency_diamond.png',
  // Icon of the packs on the first three days.
  ...Object.fromEntries([1, 2, 3].map(day => [`zdtop_kfhl${day}`, 'assets/res/icon/func/func_present.png'])),
});
/**
 * The order of the words sets the day: the first becomes `open_gift_1_stage`, the name that
 * `bannerPic` uses in `packRows`. Each day needs a word here.
 */
export const words = pictureWords({
  one_yuan_slogan_one: '超值礼包',
  one_yuan_slogan_all: '一次尽收',
  ...Object.fromEntries(
    ['开服首日', '次日相会', '三日成行', '四方来贺', '五福临门', '六艺精进', '七日圆满'].map(
      (word, index) => [`open_gift_${index + 1}_stage`, word],
    ),
  ),
});

export const windowTitles = titles({ OpenGiftView: '开服好礼' });

export const texts = messages('礼包', {
  common_has_buy: '已购买',
  offer_gone: '此礼包暂不可购买',
  one_yuan_normal_button: '{$0}元购买',
  one_yuan_normal_label: '{$0}元',
  one_yuan_total_button: '{$0}元全得',
  one_yuan_total_buy_now: '{$0}元全部拿下',
  one_yuan_total_buy_some: '已购买单项礼包，无法再一次买齐',
  one_yuan_total_label: '一次买齐仅需{$0}元',
  opengift_buy_action: '购买开服好礼',
  opengift_buy_btn_vip: '购买',
  opengift_buy_vip_limit: 'VIP{$0}及以上可购',
  opengift_day_msg: '第{$0}日',
  opengift_not_allow_buy: 'VIP等级不足，无法购买',
  opengift_time_limit: '已过购买时间',
  opengift_vip_charge: '再充{$0}点，即可升至VIP{$1}',
  pvip_buy_no_buy: '不可购买',
});
