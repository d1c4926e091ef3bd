/*
 * Fills the tables for a festival with sign-ins and paid packs. The IDs in `funcs` tie the entry
 * buttons to the sign-in row, the packs and the red points. A pack holds no price itself but
 * refers to charge rows, which are built after it.
 */
import { functions, redPoints, table, titles } from '../table';

// Festival activities: seven daily sign-ins with a red packet, and two gift packs that players can buy

export const funcs = { login: 73_000, gifts: 70_064 };
/** ID of the sign-in activity that `ElevenLoginView` shows. */
export const festival = { id: 100 };

const BOUND_INGOT = 2;
/**
 * The sign-in for Saturday gives one, and the large pack accepts it for a lower price.
 */
const COUPON = 6402;

const quiet = { at: 'cityTop' as const, isShowType: [] };
export const opening = functions([
  { id: funcs.login, name: '佳节红包', picture: 'red-packet', level: 28, order: 8, ...quiet },
  { id: funcs.gifts, name: '佳节双礼', picture: 'balloons', level: 38, order: 9, ...quiet },
]);

/**
 * Each entry holds the day's name, an item ID and an amount. The position gives the day number, so
 * 周六 is day 6 and gives one coupon.
 */
const gifts = [
  ['周一', 101, 20],
  ['周二', 201, 8],
  ['周三', 102, 10],
  ['周四', 104, 15],
  ['周五', 402, 1],
  ['周六', COUPON, 1],
  ['周日', 403, 1],
] as const;
export const days = table('ContinuousLoginData', [
  {
    id: festival.id,
    funcId: funcs.login,
    bg: 'city_festival',
    items: gifts.map(([name, item, num], place) => ({
      day: place + 1,
      name,
      itemIds: [item],
      itemNums: [num],
      moneyType: BOUND_INGOT,
      moneyNum: 20,
    })),
  },
]);

/**
 * The first two serve as both pack ID and charge ID. The third is only a charge: the large pack at
 * its coupon price.
 */
const [LEFT, RIGHT, WITH_COUPON] = [10_001, 10_002, 10_003];
const SALE = 4;
const look = { funcId: funcs.gifts, bgResource: 'lantern_1', priceText: 'one_yuan_slogan_one' };
/** Two gift packs that players buy with real money. `ChargeData` contains the prices. */
export const offers = table('OneYuanData', [
  {
    id: LEFT,
    name: '佳节小礼',
    ...look,
    rechargeId: [LEFT],
    itemIds: [101, 102, 201],
    itemNums: [30, 10, 10],
  },
  {
    id: RIGHT,
    name: '佳节大礼',
    ...look,
    rechargeId: [RIGHT],
    couponItemId: COUPON,
    couponChargeId: [WITH_COUPON],
    itemIds: [411, 403, 103, 111, 105, 108],
    itemNums: [2, 5, 30, 10, 50, 50],
  },
]);
/**
 * The list has prices in yuan, and the rows store tenths of a yuan: 648 becomes 6480, and the
 * price with a coupon, 328, becomes 3280.
 */
export const goods = table(
  'ChargeData',
  [
    [LEFT, 1],
    [RIGHT, 648],
    [WITH_COUPON, 328],
  ].map(([id, price]) => ({
    id,
    name: `${price}元佳节礼`,
    desc: `${price}元佳节礼`,
    price: 10 * price,
    value: 10 * price,
    type: SALE,
  })),
);

const ICON = 10_041;
/**
 * Both sign-in points hang under the icon's point and depend on the login function. The gift packs
 * have none here.
 */
export const points = redPoints([
  { code: ICON, under: 2 },
  { code: 14_100, under: ICON, funcIdList: [funcs.login] },
  { code: 14_101, under: ICON, funcIdList: [funcs.login] },
]);

export const windowTitles = titles({ ElevenLoginView: '佳节红包' });
