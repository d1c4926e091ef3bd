import type { Row } from '#data/tables';
import { giveLate, onTurn } from '../activities/running';
import { eachDay, isBetweenDays, now, seconds } from '../clock';
import { answer, control, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import type { World } from '../core/World';
import { codeOf, rowOf, rowsOf } from '../tables';
import { gainVipPoints } from './vip';

type Player = Entity<'Player'>;
type Goods = Row<'ChargeData'>;

const orders = keep('orders', () => ({
  last: 0,
  /** Product IDs of the unpaid orders, by order ID. */
  open: {} as Record<string, number>,
  /** Time of each order in milliseconds, by order ID. */
  times: {} as Record<string, number>,
  /** Orders that are paid, but not delivered, because the player is offline or a fight delays the daily reset. */
  paid: [] as { txid: string; goodsId: number }[],
  /** Number of the player's purchases by product ID. */
  counts: {} as Record<number, number>,
}));

/** Delivers a product that isn't ingots. If the function returns `false`, the player gets ingots instead. */
type Delivery = (player: Player, goods: Goods) => unknown;
type Test = (player: Player, goods: Goods) => unknown;
const kinds = new Map<number, { readonly deliver: Delivery; readonly isForSale?: Test }>();

/**
 * Registers the function that delivers products of this `type`. `isForSale` returns whether the player can buy a
 * product.
 */
export function whenPaid(type: number, deliver: Delivery, isForSale?: Test): void {
  kinds.set(type, { deliver, isForSale });
}

/** Maximum number of unpaid orders per player. Older ones are cancelled. */
const MOST_OPEN = 20;

type Payer = Pick<Player, 'character' | 'world'>;
const receipts: ((payer: Payer, goods: Goods) => void)[] = [];
/** Registers a function that is called when a payment arrives, even if the player is offline. */
export const onReceipt = (listener: (payer: Payer, goods: Goods) => void): void =>
  void receipts.push(listener);

const listeners: ((player: Player, goods: Goods) => void)[] = [];
/** Registers a function that is called when a payment was delivered. */
export function afterPayment(listener: (player: Player, goods: Goods) => void): void {
  listeners.push(listener);
}

/** Returns the number of ingots for a price in tenths of a yuan. The first purchase of a product can give more. */
function ingotsOf({ price, multiple }: Goods, isFirst: boolean): number {
  return Math.round(price * ((isFirst ? multiple?.first : multiple?.Notfirst) || 1));
}

/** Delivers a paid order. The payment counts for the time at which the order was created. */
export function deliver(player: Player, txid: string, goodsId: number): void {
  const goods = rowOf('ChargeData', goodsId);
  const { [txid]: time = now(player), ...others } = orders(player).times;
  orders(player).times = others;
  if (goods) giveLate(player, time, () => give(player, txid, goods));
}

function give(player: Player, txid: string, goods: Goods): void {
  const { id: goodsId } = goods;
  const { client, props } = player;
  const { counts } = orders(player);
  const isFirst = !counts[goodsId];
  counts[goodsId] = (counts[goodsId] ?? 0) + 1;

  const kind = kinds.get(goods.type ?? 0);
  const isRefused = kind?.deliver(player, goods) === false;
  if (!kind || isRefused) props.ingot += ingotsOf(goods, isFirst);
  if (isRefused) client.onCommonRet(codeOf('charge_as_ingots'));
  props.rechargeMoneyTotal += goods.price;
  props.rechargeIngotTotal += goods.price;
  props.rechargeTime = seconds(player);
  gainVipPoints(player, goods.price);
  client.onRecharge(goodsId, goods.price, txid);
  client.onPaySuccess(goodsId, 1, counts[goodsId]);
  for (const listener of listeners) listener(player, goods);
}

function isSold(player: Player, goods: Goods): boolean {
  const { isForSale } = kinds.get(goods.type ?? 0) ?? {};
  return !isForSale || !!isForSale(player, goods);
}

/** Sends the products that the player can buy. The client shows no price for others. */
export function sendGoods(player: Player): void {
  const { counts } = orders(player);
  const goods = rowsOf('ChargeData').filter(row => isSold(player, row));
  player.client.onGetRechargeList(goods.map(({ id }) => ({ id, num: counts[id] ?? 0 })));
}
onTurn(sendGoods);

whenJoined(sendGoods, 1);
// Delivers waiting payments before the server handles ended activities.
whenJoined(deliverRest, 0.5);
// Delivers waiting payments after all other daily resets.
eachDay(player => queueMicrotask(() => player.session.run('payments', () => deliverRest(player))));

function deliverRest(player: Player): void {
  for (const { txid, goodsId } of orders(player).paid.splice(0)) deliver(player, txid, goodsId);
}

/** Creates an order. Returns 0 or the code of an error message. */
export function order(player: Player, goodsId: number): number {
  const { client, character } = player;
  const goods = rowOf('ChargeData', goodsId);
  if (!goods || !isSold(player, goods)) return codeOf('charge_no_goods');
  const own = orders(player);
  const wid = ++own.last;
  const txid = `${character.rid}-${wid}`;
  own.open[txid] = goodsId;
  own.times[txid] = now(player);
  for (const expired of Object.keys(own.open).slice(0, -MOST_OPEN)) {
    delete own.open[expired];
    delete own.times[expired];
  }
  const ingots = kinds.has(goods.type ?? 0) ? 0 : ingotsOf(goods, !own.counts[goodsId]);
  client.onBuyGoods(0, txid, wid, JSON.stringify({ txid, ingots }), character.svrId, goodsId);
  return 0;
}

answer('Player', {
  buyGoods(player, goodsId) {
    const ret = order(player, goodsId);
    if (ret) player.client.onBuyGoods(ret, '', 0, '', 0, goodsId);
  },
});

/** Marks an order as paid, and delivers it if possible. Returns false if there is no such unpaid order. */
export function payOrder(world: World, txid: string): boolean {
  const character = world.characters.get(Number(txid.split('-')[0]));
  if (!character) return false;
  const own = orders({ character, world });
  const goodsId = Object.hasOwn(own.open, txid) ? own.open[txid] : undefined;
  if (goodsId === undefined) return false;
  delete own.open[txid];
  const goods = rowOf('ChargeData', goodsId);
  if (goods) for (const listener of receipts) listener({ character, world }, goods);
  own.paid.push({ txid, goodsId });
  // Saves immediately, because a confirmed payment must not be lost in a crash.
  world.saveNow();
  const player = world.players.find(each => each.character === character);
  if (player && !isBetweenDays(player)) deliverRest(player);
  else player?.client.onCommonRet(codeOf('charge_waits'));
  return true;
}

/** Called by the simulated host page after a payment. */
control('/sandbox/pay', (query, world) => ({ isPaid: payOrder(world, query.get('order') ?? '') }));
