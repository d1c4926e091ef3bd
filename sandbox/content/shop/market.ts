/*
 * Describes the shops as data: the functions, pages and red points that lead to them, the market's
 * offers and the stock of each shop. A shop's number, such as 2005, must be the same in `pages`
 * and in the call that adds its offers, and in `CODES` if it has a red point. `pages` feeds both
 * `shopPages` and `shopPoints`, while `shop` and `market` turn short entries into table rows.
 */
import type { RandomShopRefreshData } from '#features/shop/market/tables';
import { functions, messages, redPoints, table, titles } from '../table';
import { market, shop } from './offers';

// Currencies
const INGOT = 1;
const GOLD = 3;
const FAME = 4;
const FRIENDS = 5;
const GUILD = 6;
const ARENA_SCORE = 7;
const TEACHING = 8;
const KING = 9;
const ARENA = 10;
const DREAM = 11;
const HONOUR = 12;
const FATE = 13;

/** ID of the item that players get by dismantling golden equipment. */
const PATCH = 103;

const FUNCTIONS = {
  market: 100_010,
  equipment: 100_020,
  smelting: 100_021,
  social: 100_030,
  tournament: 100_040,
  svip: 100_120,
};

/** `functionLocation` of icons on the main screen. */
const MAIN = 5;
/** `functionLocation` of icons in the home city. */
const CITY = 1;

export const shopFunctions = functions([
  {
    id: FUNCTIONS.market,
    name: '珍宝阁',
    picture: 'shop',
    level: 3,
    description: '奇珍异宝，明码标价。',
    functionLocation: [MAIN, CITY],
  },
  {
    id: FUNCTIONS.equipment,
    name: '神兵铺',
    picture: 'sword-smithing',
    level: 21,
    at: 'cityRight',
    description: '破铜烂铁，可换神兵。',
    functionLocation: [CITY],
  },
  // Players get the equipment shop's currency by dismantling golden equipment.
  { id: FUNCTIONS.smelting, name: '熔炼金装', picture: 'hammer-break', level: 21, isShowType: [] },
  {
    id: FUNCTIONS.social,
    name: '情义坊',
    picture: 'shaking-hands',
    level: 23,
    description: '情义无价，物有所值。',
    functionLocation: [CITY],
  },
  {
    id: FUNCTIONS.tournament,
    name: '演武阁',
    picture: 'archery-target',
    level: 33,
    description: '凭战功换取军需。',
    functionLocation: [CITY],
  },
  { id: FUNCTIONS.svip, name: '珍宝阁', picture: 'queen-crown', level: 3, isShowType: [] },
]);

/** Codes of the shop windows' red points. */
const windows = { equipment: 10_029, market: 10_028, social: 10_030, tournament: 10_031 };

/**
 * Red point codes by shop number. Shops 4002, 5001 and 15001 have no entry, so their
 * `redTriggerType` is undefined and `shopPoints` makes no row for them.
 */
const CODES: Readonly<Record<number, number>> = {
  1002: 100_000,
  2002: 100_004,
  2003: 100_005,
  2005: 100_029,
  3003: 100_008,
  3004: 100_009,
  3005: 100_010,
  4001: 100_011,
  6001: 100_016,
  7001: 100_017,
  8001: 100_018,
  11001: 100_021,
  12001: 100_023,
  13001: 100_024,
};

/**
 * Parent red points by window number. The shops in window 5 find their parent through `ways`
 * instead. A new shop with a code needs an entry in one of the two objects, or its `under` stays
 * undefined.
 */
const above: Readonly<Record<number, number>> = {
  1: windows.equipment,
  2: windows.market,
  3: windows.social,
  4: windows.tournament,
};
/** Code of the parent red point, by shop ID. Only for shops whose window has no red point. */
const ways: Readonly<Record<number, number>> = { 11001: 20_116, 12001: 20_103 };

/**
 * The omitted fields come from the tuple or from `CODES`, so the compiler keeps `more` from
 * overriding them in `shopPages`.
 */
type Page = Omit<RandomShopRefreshData, 'id' | 'name' | 'uiPosition' | 'redTriggerType'>;

/** Shops. `window` is the number of the shop window, from 1 to 6. It is 0 for shops that are in no shop window. */
const pages: readonly (readonly [tag: number, name: string, window: number, more: Page])[] = [
  [2005, '神兵', 1, { itemType: PATCH }],
  [
    1002,
    '奇珍',
    2,
    { moneyType: INGOT, refreshMoney: INGOT, refreshCost: [20, 20, 50, 50, 100], maxRefresh: 10 },
  ],
  [3003, '好友', 3, { moneyType: FRIENDS }],
  [3004, '师徒', 3, { moneyType: TEACHING }],
  [3005, '姻缘', 3, { moneyType: FATE }],
  [2003, '帮会', 3, { moneyType: GUILD, conditionType: 1, showText: '当前帮会等级：{0}' }],
  [4001, '江湖榜', 4, { moneyType: ARENA, conditionType: 2, showText: '最高排名：{0}' }],
  [4002, '江湖珍藏', 0, { moneyType: ARENA }],
  [2002, '试炼塔', 4, { moneyType: FAME, conditionType: 8, showText: '已通关：{0}重{1}层' }],
  [6001, '血战', 4, { moneyType: FAME, conditionType: 9, showText: '已通关：{0}关' }],
  [7001, '首领', 4, { moneyType: FAME, conditionType: 6, showText: '击败首领：{0}次' }],
  [8001, '幻境', 4, { moneyType: DREAM }],
  [13001, '荣誉', 4, { moneyType: HONOUR, conditionType: 11, showText: '参战：{0}次' }],
  [11001, '王者', 5, { moneyType: KING, conditionType: 10, showText: '决斗：{0}次' }],
  [12001, '武道', 5, { moneyType: ARENA_SCORE }],
  [5001, '羁绊', 6, { moneyType: GOLD }],
  [15001, 'SVIP商店', 0, { moneyType: INGOT, conditionType: 12, showText: '当前{1}{0}' }],
];

/**
 * The position in `pages` becomes `sortId`: 2005 gets 0 and 1002 gets 1. Inserting an entry
 * therefore shifts all entries after it. `more` is spread last, so its values win.
 */
export const shopPages = table(
  'RandomShopRefreshData',
  pages.map(([id, name, uiPosition, more], sortId) => ({
    id,
    name,
    sortId,
    uiPosition,
    isShowInShop: uiPosition > 0,
    redTriggerType: CODES[id],
    ...more,
  })),
);

/**
 * The keys of `windows` must also exist in `FUNCTIONS`, because the first part looks up functions
 * by them. A shop's red point watches the currency of its page. Page 2005 names none, so it
 * watches `GOLD` and `PATCH`, the two parts of its prices. For 11001, `above` has no window 5, so
 * `ways` gives the parent 20,116.
 */
export const shopPoints = redPoints([
  ...Object.entries(windows).map(([name, code]) => ({
    code,
    under: 2,
    funcIdList: [FUNCTIONS[name as keyof typeof windows]],
  })),
  ...pages.flatMap(([tag, , window, { moneyType }]) =>
    CODES[tag]
      ? {
          code: CODES[tag],
          under: above[window] ?? ways[tag],
          currencyList: moneyType ? [moneyType] : [GOLD],
          itemIdList: moneyType ? [] : [PATCH],
        }
      : [],
  ),
  // Red point in the bag for golden equipment, because players can dismantle it.
  { code: 12_910, subTypeList: [4] },
]);

/**
 * Offers without `moneyType` use currency 2, the default in `market`. `rebate` multiplies the
 * price, so item 103 costs 60 * 0.8 = 48. The `vipLimit` of 444 is 2 for levels 0 to 4, then 3
 * from level 5, 4 from 10 and 5 at 15. The tests value the items of other shops by these prices,
 * so a lower price here can make offers elsewhere too expensive.
 */
export const marketOffers = market([
  { id: 101, price: 2 },
  { id: 102, price: 6 },
  { id: 103, price: 60, moneyType: INGOT, rebate: 0.8 },
  { id: 104, price: 4 },
  { id: 105, price: 15 },
  { id: 107, price: 5 },
  { id: 108, price: 30 },
  { id: 110, price: 10 },
  { id: 111, price: 25 },
  { id: 112, price: 25 },
  { id: 40, price: 10 },
  { id: 1085, price: 10 },
  { id: 444, price: 50, vipLimit: Array.from({ length: 16 }, (_, level) => 2 + Math.floor(level / 5)) },
  { id: 201, price: 5 },
  { id: 202, price: 20 },
  { id: 203, price: 75 },
  { id: 204, price: 10, itemNum: 5 },
  { id: 411, price: 750, moneyType: INGOT },
  { id: 412, price: 40 },
  { id: 401, price: 10, vipLimit: Array.from({ length: 16 }, (_, level) => 5 + level) },
  { id: 402, price: 20, vipLimit: Array.from({ length: 16 }, (_, level) => 3 + level) },
  { id: 403, price: 100, moneyType: INGOT, displayVipLv: 3, vipLimit: Array.from({ length: 16 }, () => 3) },
  // System parameters contain the IDs of these offers.
  { id: 222, itemId: 28, price: 20 },
  { id: 242, itemId: 251, price: 50 },
]);

/**
 * Six sets of eight slots give 48 offers, well within the 100 IDs that `shop` reserves for a shop.
 * Set 2, for example, costs 6 pieces of `PATCH` and 18,000 gold and is for levels 20 to 39.
 * Neighbouring sets overlap by ten levels, so level 25 gets sets 1 and 2. The last set has no
 * upper limit.
 */
const SETS = [0, 1, 2, 3, 4, 5];
/**
 * Item IDs are 2001 + 10 * set + slot, so slots above 9 would run into the next set.
 */
const SLOTS = [0, 1, 2, 3, 4, 5, 6, 7];

/** Equipment of all sets. The shop only shows the sets for the player's level. */
export const equipmentShop = shop(
  2005,
  SETS.flatMap(set =>
    SLOTS.map(
      slot =>
        [
          2001 + 10 * set + slot,
          1,
          { item: [[PATCH, 2 + 2 * set]], money: [[GOLD, 2000 * (set + 1) ** 2]] },
          { stock: 1, condition: { minLv: 10 * set, ...(set < 5 && { maxLv: 10 * set + 19 }) } },
        ] as const,
    ),
  ),
);

/**
 * Prices are for the whole pack: five pieces of 103 cost 200, while the market asks 5 * 48 = 240.
 * Page 1002 has a `refreshCost`, so a test treats this stock as random and wants each item to be
 * for sale elsewhere too. Offer IDs follow the position, starting at 100,201, so inserting an
 * offer renumbers the later ones.
 */
export const treasures = shop(1002, [
  [101, 50, { money: [[INGOT, 80]] }, { stock: 5 }],
  [102, 20, { money: [[INGOT, 100]] }, { stock: 5 }],
  [103, 5, { money: [[INGOT, 200]] }, { stock: 3 }],
  [105, 10, { money: [[INGOT, 120]] }, { stock: 5 }],
  [108, 5, { money: [[INGOT, 120]] }, { stock: 5 }],
  [111, 8, { money: [[INGOT, 180]] }, { stock: 2 }],
  [112, 8, { money: [[INGOT, 180]] }, { stock: 2 }],
  [203, 4, { money: [[INGOT, 240]] }, { stock: 5 }],
  [402, 3, { money: [[INGOT, 50]] }, { stock: 3 }],
  [403, 1, { money: [[INGOT, 90]] }, { stock: 2 }],
  [411, 1, { money: [[INGOT, 680]] }, { stock: 1 }],
  [431, 5, { money: [[INGOT, 100]] }, { stock: 2 }],
]);

/**
 * Adds a shop with four common and four better offers. `condition` is the condition for buying the better offers.
 * `steps` contains the required value for each of them.
 */
const everyday = (tag: number, kind: number, price: number, condition = 0, steps: readonly number[] = []) =>
  shop(tag, [
    [101, 10, { money: [[kind, price]] }],
    [201, 5, { money: [[kind, price]] }],
    [104, 10, { money: [[kind, 2 * price]] }, { stock: 10 }],
    [107, 10, { money: [[kind, 2 * price]] }, { stock: 10 }],
    [102, 5, { money: [[kind, 2 * price]] }, { stock: 5, buyCondition: condition, buyParam: steps[0] ?? 0 }],
    [105, 5, { money: [[kind, 5 * price]] }, { stock: 5, buyCondition: condition, buyParam: steps[1] ?? 0 }],
    [103, 1, { money: [[kind, 3 * price]] }, { stock: 2, buyCondition: condition, buyParam: steps[2] ?? 0 }],
    [402, 3, { money: [[kind, 4 * price]] }, { stock: 1, buyCondition: condition, buyParam: steps[3] ?? 0 }],
  ]);

export const friendsShop = everyday(3003, FRIENDS, 10);
export const mentorShop = everyday(3004, TEACHING, 10);
export const fateShop = everyday(3005, FATE, 10);
/**
 * Condition 1 is also the `conditionType` of page 2003. With the base price 50, five pieces of 102
 * cost 100 and require 2, and three pieces of 402 cost 200 and require 5.
 */
export const guildShop = everyday(2003, GUILD, 50, 1, [2, 3, 4, 5]);
/**
 * These steps fall because they are ranks: a better offer requires a place nearer to the top.
 */
export const ladderShop = everyday(4001, ARENA, 20, 2, [40, 25, 10, 3]);
export const ladderTreasures = shop(4002, [
  [108, 2, { money: [[ARENA, 80]] }, { stock: 5 }],
  [111, 1, { money: [[ARENA, 35]] }, { stock: 5 }],
  [112, 1, { money: [[ARENA, 35]] }, { stock: 5 }],
  [203, 1, { money: [[ARENA, 100]] }, { stock: 3 }],
  [403, 1, { money: [[ARENA, 140]] }, { stock: 2 }],
  [411, 1, { money: [[ARENA, 1000]] }, { stock: 1 }],
]);
/**
 * The three shops that take `FAME` share the base price 20, since a test wants equal prices per
 * piece within a currency.
 */
export const towerShop = everyday(2002, FAME, 20);
export const bloodyShop = everyday(6001, FAME, 20, 9, [3, 6, 12, 18]);
export const bossShop = everyday(7001, FAME, 20, 6, [5, 20, 50, 100]);
export const dreamShop = everyday(8001, DREAM, 10);
export const honourShop = everyday(13001, HONOUR, 20, 11, [5, 20, 50, 100]);
export const duelShop = everyday(11001, KING, 20, 10, [5, 20, 50, 100]);
export const punchShop = everyday(12001, ARENA_SCORE, 20);
export const fetterShop = everyday(5001, GOLD, 5000);
/**
 * The base price must stay below 15. At 15, five pieces of 102 would cost 30, as much as in the
 * market, and the test for offers outside the market would fail.
 */
export const svipShop = everyday(15001, INGOT, 12, 12, [13, 13, 14, 15]);

export const patch = table('SystemParamData', { GOLD_EQUIP_PATCH: PATCH });

export const shopTitles = titles({
  ShopEquipmentView: '神兵铺',
  ShopIngotsView: '珍宝阁',
  ShopSocialView: '情义坊',
  ShopTournamentView: '演武阁',
  ShopDuelKingView: '王者阁',
  ShopFetterView: '羁绊阁',
  BuyItemWindow: '购买',
  ShopEquipmentResolveView: '熔炼金装',
});

export const shopTexts = messages('商店', {
  common_parentheses: '（{$0}）',
  common_vip_svip: 'VIP,SVIP',
  exchange_shop_refresh_prompt: '是否花费{$0}{$1}刷新商品？',
  item_drop_item_name: '{$0}×{$1}',
  hero_get_item_to_resolve: '多余的{$1}可分解为培养材料',
  item_resolve_can_get: '分解可得',
  item_resolve_can_get_2: '可得',
  shop_exchange_item_succ: '兑换成功',
  shop_is_lock: '尚未满足购买条件',
  shop_is_sell_out: '此物已售罄',
  shop_item_arena_rank: '江湖榜前{$0}名可购',
  shop_item_blood: '血战通关{$0}关可购',
  shop_item_dart_car: '押镖{$0}次可购',
  shop_item_duel_king: '决斗{$0}次可购',
  shop_item_field_boss: '击败世界首领{$0}次可购',
  shop_item_imperial: '科举{$0}次可购',
  shop_item_king_honor: '参战{$0}次可购',
  shop_item_material: '材料副本{$0}次可购',
  shop_item_party_level: '帮会{$0}级可购',
  shop_item_personal_boss: '击败首领{$0}次可购',
  shop_item_tower: '通关第{$0}重{$1}层可购',
  shop_item_vip_level: '{$1}{$0}可购',
  shop_limit_update_random_shop: '此商店不可刷新',
  shop_market_buy_item_succ: '购买成功',
  shop_market_tabbar_name: '集市',
  shop_no_limit: '不限购',
  shop_notexisit: '此商品已下架',
  shop_sell_out: '已售罄',
  shop_sell_progress: '剩余{$0}/{$1}',
  shop_today_refresh_use_up: '今日刷新次数已用完',
});
