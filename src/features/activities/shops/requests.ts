/*
 * Defines the checks for the shops' requests and the handling of their answers. The list requests
 * have no conditions, while purchases go through `buy` or `exchange`, which give either a refusal
 * or the cost with a message. For an answer, `change` writes the counts into the shop's record and
 * `event` tells the views what to redraw. The operators' calls name a shop by one ID, those for
 * the game's tables by group and position.
 */
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { hasRoom } from '#player/bag/hasRoom';
import { type Answers, always, buying, type Checks, type OperationsOf, refuse } from '../requests';
import type { shopOperationCalls, timeLimitShopCalls } from './calls';
import type { DiscountActivityData } from './DiscountActivityData';
import type { ExchangeActivityData } from './ExchangeActivityData';

/** Data of the events for a changed shop. `subIndex` is only set if a single offer has changed. */
interface ShopChange {
  /**
   * Set for operators' shops. The other shops set `openId` and `index` instead.
   */
  readonly id?: number;
  readonly openId?: number;
  readonly index?: number;
  readonly subIndex?: number;
}

/**
 * Gives the events their data type, so that a listener such as the discount page can read
 * `subIndex` once it has compared the code.
 */
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.discountsChanged]: ShopChange;
    [Events.exchangesKnown]: ShopChange;
    [Events.exchangeChanged]: ShopChange;
  }
}

type Shop = DiscountActivityData | ExchangeActivityData;

function buy(shop: DiscountActivityData | undefined, index: number) {
  if (!hasRoom()) return false;
  const goods = shop?.getSubData(index);
  // Stops for an unknown shop, an unknown offer and an offer whose item isn't found.
  if (!goods?.item) return false;
  const { moneyType, moneyNum } = goods;
  // Only passes the price on; this function doesn't compare it with the player's money.
  return { currencyArr: { moneyType, num: moneyNum }, actionMsg: buying(goods.item) };
}

function exchange(shop: ExchangeActivityData | undefined, index: number) {
  if (!hasRoom()) return false;
  const goods = shop?.getSubData(index);
  if (!goods?.item) return false;
  // Tested before the limit, so an offer that fails both tests is refused for the missing items.
  if (!goods.canBuy()) return refuse('common_cost_no_item');
  if (!goods.checkNumEnough) return refuse('time_limit_exchange_no_time');
  const { costItemId, costNum, item } = goods;
  return {
    itemArr: { itemId: costItemId, num: costNum },
    actionMsg: Msg.getPHE('common_exchange_something', item.itemColorName),
  };
}

// Activities that operators configure

export const operationChecks = {
  getDiscountShopOperList: always,
  discountShopOperBuy: (shop: DiscountActivityData | undefined, _id, index) => buy(shop, index),
  getExchangeShopOperList: always,
  exchangeShopOperBuy: (shop: ExchangeActivityData | undefined, _id, index) => exchange(shop, index),
} satisfies Checks<typeof shopOperationCalls>;

export const operationAnswers = {
  onGetDiscountShopOperList: {
    // `setServerData` takes the list first and the ID second, the reverse of the answer's order.
    change: (shop: Shop, id, list) => shop.setServerData(list, id),
    event: id => [Events.discountsChanged, { id }],
  },
  onDiscountShopOperBuy: {
    error: 3,
    // Wraps the single count in a list, so that both answers use the same method. For offer 7 with
    // 2 purchases left, only the offer with `subIndex` 7 changes, and its `remaining` becomes 2.
    change: (shop: Shop, id, index, num) => shop.setServerData([{ index, num }], id),
    event: (id, subIndex) => [Events.discountsChanged, { id, subIndex }],
  },
  onGetExchangeShopOperList: {
    change: (shop: Shop, id, list) => shop.setServerData(list, id),
    // A full list raises `exchangesKnown` for the page, while a single exchange raises
    // `exchangeChanged` for the rows.
    event: id => [Events.exchangesKnown, { id }],
  },
  onExchangeShopOperBuy: {
    error: 3,
    change: (shop: Shop, id, index, num) => shop.setServerData([{ index, num }], id),
    event: (id, subIndex) => [Events.exchangeChanged, { id, subIndex }],
  },
} satisfies Answers<typeof shopOperationCalls>;

// Activities from the game's tables

export const timeLimitChecks = {
  getDiscountShopList: always,
  // The ignored `_index` is the shop's position in its group. The offer is identified by `goods`.
  discountShopBuy: (shop: DiscountActivityData | undefined, _openId, _index, goods) => buy(shop, goods),
  getExchangeShopList: always,
  exchangeShopBuy: (shop: ExchangeActivityData | undefined, _openId, _index, goods) => exchange(shop, goods),
} satisfies Checks<typeof timeLimitShopCalls>;

export const timeLimitAnswers = {
  onGetDiscountShopList: {
    change: (shop: Shop, openId, _index, _activityId, list) => shop.setServerData(list, openId),
    event: (openId, index) => [Events.discountsChanged, { openId, index }],
  },
  onDiscountShopBuy: {
    error: 5,
    // Here `index` means the offer, to match `GoodsState`, and `_at` is the shop's position.
    change: (shop: Shop, openId, _at, _activityId, index, num) =>
      shop.setServerData([{ index, num }], openId),
    // Here `index` is the shop's position again. If offer 4 is bought in the shop at position 1,
    // the event has `index` 1 and `subIndex` 4.
    event: (openId, index, _activityId, subIndex) => [Events.discountsChanged, { openId, index, subIndex }],
  },
  onGetExchangeShopList: {
    change: (shop: Shop, openId, _index, _activityId, list) => shop.setServerData(list, openId),
    event: (openId, index) => [Events.exchangesKnown, { openId, index }],
  },
  onExchangeShopBuy: {
    error: 5,
    change: (shop: Shop, openId, _at, _activityId, index, num) =>
      shop.setServerData([{ index, num }], openId),
    event: (openId, index, _activityId, subIndex) => [Events.exchangeChanged, { openId, index, subIndex }],
  },
} satisfies Answers<typeof timeLimitShopCalls>;

export type OperatorCalls = OperationsOf<typeof shopOperationCalls>;
export type TimeLimitCalls = OperationsOf<typeof timeLimitShopCalls>;
