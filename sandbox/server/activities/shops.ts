/*
 * Runs two types of shop in which a player buys goods with items or money, with a purchase limit
 * for each goods entry. A request first looks up the activity, then either lists what is left or
 * goes through `buy`, which checks, charges, counts and rewards in that order. The purchase counts
 * are kept per player and activity, and both the lists and the checks read them through `leftOf`.
 */
import { answer } from '../core/area';
import type { Entity } from '../core/Entity';
import { codeOf } from '../tables';
import { money, pay, reward } from '../wallet';
import { type Activity, onArrival, operationOf, ownIn, runningOf, timeLimitOf } from './running';

type Player = Entity<'Player'>;

const DISCOUNT = 7;
const EXCHANGE = 10;
const VIP = 2;

interface Goods {
  readonly index: number;
  readonly itemId: number;
  readonly itemNum: number;
  readonly buyMax?: number;
  readonly [column: string]: any;
}

/**
 * Purchase counts by goods index. The record starts empty, so an index without an entry counts as
 * 0. `buy` changes the returned object in place.
 */
const bought = (player: Player, shop: Activity): Record<number, number> => ownIn(player, shop, () => ({}));

/** Returns how often the player can still buy these goods; −1 if there is no limit. */
const leftOf = (player: Player, shop: Activity, { index, buyMax = 0 }: Goods): number =>
  buyMax > 0 ? buyMax - (bought(player, shop)[index] ?? 0) : -1;

const listOf = (player: Player, shop: Activity) =>
  (shop.config.items as Goods[]).map(goods => ({ index: goods.index, num: leftOf(player, shop, goods) }));

/**
 * Goods with a `costItemId` are bartered for `costNum` of that item. Otherwise the unit price is
 * multiplied by the amount and the rebate, then rounded up: 5 × 3 × 0.5 = 7.5 costs 8.
 */
function costOf({ costItemId, costNum, number, itemNum, rebate = 1, moneyType }: Goods) {
  if (costItemId) return { id: costItemId, num: costNum };
  return money(moneyType, Math.ceil(number * itemNum * rebate));
}

/** Buys goods. Returns the number of remaining purchases, and 0 or an error code. */
function buy(player: Player, shop: Activity, index: number): [num: number, ret: number] {
  const goods = (shop.config.items as Goods[]).find(each => each.index === index);
  if (!goods) return [0, codeOf('shop_notexisit')];
  // Unlimited goods give −1 here, which is truthy and so passes the sold-out check below. Only
  // exactly 0 counts as sold out.
  const left = leftOf(player, shop, goods);
  const { buyConditionType, buyParam = [0, 99] } = goods;
  const { vipLevel } = player.props;
  // Both ends of the range are allowed. This check comes before the sold-out check, so a locked
  // player gets the lock code even when nothing is left.
  if (buyConditionType === VIP && (vipLevel < buyParam[0] || vipLevel > buyParam[1])) {
    return [left, codeOf('shop_is_lock')];
  }
  if (!left) return [0, codeOf('shop_is_sell_out')];
  // Payment must come before the count and the reward. If it fails, the player gets its error code
  // and the count is unchanged.
  const ret = pay(player, [costOf(goods)]);
  if (ret) return [left, ret];
  const counts = bought(player, shop);
  counts[index] = (counts[index] ?? 0) + 1;
  reward(player, [{ id: goods.itemId, num: goods.itemNum }]);
  // Calculated again after counting: with `buyMax` 3 and 2 earlier purchases, this returns 0.
  return [leftOf(player, shop, goods), 0];
}

/** Sends the goods without a request, because the client needs them for the red point. */
onArrival(EXCHANGE, (player, shop) => {
  // An activity with one name is addressed by ID alone, and one with two names by ID and index.
  // The two forms have different client calls.
  const [id, index = 0] = shop.names;
  const list = listOf(player, shop);
  if (shop.names.length === 1) player.client.onGetExchangeShopOperList(id, list);
  else player.client.onGetExchangeShopList(id, index, shop.activityId, list);
});

answer('Player', {
  getDiscountShopOperList(player, id) {
    const shop = operationOf(player, DISCOUNT, id);
    if (shop) player.client.onGetDiscountShopOperList(id, listOf(player, shop));
  },
  discountShopOperBuy(player, id, goods) {
    const shop = operationOf(player, DISCOUNT, id);
    if (shop) player.client.onDiscountShopOperBuy(id, goods, ...buy(player, shop, goods));
  },
  getExchangeShopOperList(player, id) {
    const shop = operationOf(player, EXCHANGE, id);
    if (shop) player.client.onGetExchangeShopOperList(id, listOf(player, shop));
  },
  exchangeShopOperBuy(player, id, goods) {
    const shop = operationOf(player, EXCHANGE, id);
    if (shop) player.client.onExchangeShopOperBuy(id, goods, ...buy(player, shop, goods));
  },

  getDiscountShopList(player, openId, index) {
    const shop = timeLimitOf(player, DISCOUNT, openId, index);
    if (shop) player.client.onGetDiscountShopList(openId, index, shop.activityId, listOf(player, shop));
  },
  discountShopBuy(player, openId, index, goods) {
    const shop = timeLimitOf(player, DISCOUNT, openId, index);
    if (!shop) return;
    player.client.onDiscountShopBuy(openId, index, shop.activityId, goods, ...buy(player, shop, goods));
  },
  getExchangeShopList(player, openId, index) {
    // The client requests this list without a tap, so there is no message if the shop has ended.
    const shop = runningOf(player, EXCHANGE).find(({ names }) => names[0] === openId && names[1] === index);
    if (shop) player.client.onGetExchangeShopList(openId, index, shop.activityId, listOf(player, shop));
  },
  exchangeShopBuy(player, openId, index, goods) {
    const shop = timeLimitOf(player, EXCHANGE, openId, index);
    if (!shop) return;
    player.client.onExchangeShopBuy(openId, index, shop.activityId, goods, ...buy(player, shop, goods));
  },
});
