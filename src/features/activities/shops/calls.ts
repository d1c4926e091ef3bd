import { calls } from '#platform/core/remote/calls';

/**
 * Calls for the shops that operators configure. `goods` is the `index` of an offer. `buyMax` is the number of purchases
 * during the activity; 0 for no limit.
 */
export const shopOperationCalls = calls('Player', {
  structs: {
    /** `num` is the number of purchases that are left, or −1 for no limit. */
    GoodsState: { index: 'int', num: 'int' },
  },
  hall: {
    getDiscountShopOperList: 'id: int48',
    discountShopOperBuy: 'id: int48, goods: int',
    getExchangeShopOperList: 'id: int48',
    exchangeShopOperBuy: 'id: int48, goods: int',
  },
  client: {
    onGetDiscountShopOperList: 'id: int48, list: GoodsState[]',
    /** `num` is the number of purchases that are left, or −1 for no limit. */
    onDiscountShopOperBuy: 'id: int48, goods: int, num: int, ret: int',
    /** Also sent when the activity begins and after the login, because a red point depends on it. */
    onGetExchangeShopOperList: 'id: int48, list: GoodsState[]',
    /** `num` is the number of purchases that are left, or −1 for no limit. */
    onExchangeShopOperBuy: 'id: int48, goods: int, num: int, ret: int',
  },
});

/** Calls for the shops from the game's tables. `openId` is the shop's group, `index` its position in the group. */
export const timeLimitShopCalls = calls('Player', {
  hall: {
    getDiscountShopList: 'openId: int, index: int',
    discountShopBuy: 'openId: int, index: int, goods: int',
    getExchangeShopList: 'openId: int, index: int',
    exchangeShopBuy: 'openId: int, index: int, goods: int',
  },
  client: {
    onGetDiscountShopList: 'openId: int, index: int, activityId: int, list: GoodsState[]',
    onDiscountShopBuy: 'openId: int, index: int, activityId: int, goods: int, num: int, ret: int',
    onGetExchangeShopList: 'openId: int, index: int, activityId: int, list: GoodsState[]',
    onExchangeShopBuy: 'openId: int, index: int, activityId: int, goods: int, num: int, ret: int',
  },
});
