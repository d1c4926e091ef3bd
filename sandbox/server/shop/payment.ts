import type { Row } from '#data/tables';
import { giveLate, onTurn } from '../activities/running';
import { eachDay, isBetweenDays, now, seconds } from '../clock';
import { answer, control, greet, keep } from '../core/area';
import type { Entity } from '../core/Entity';
import type { World } from '../core/World';
import { codeOf, rowOf, rowsOf } from '../tables';
import { gainVipPoints } from './vip';

type Player = Entity<'Player'>;
type Goods = Row<'ChargeData'>;

const orders = keep('orders', () => ({
  last: 0,
  /** Goods of unpaid orders. */
  open: {} as Record<string, number>,
  /** Times of the orders in milliseconds. */
  times: {} as Record<string, number>,
  /** Paid but undelivered orders: the player is offline, or still in a fight that began on the previous day. */
  paid: [] as { txid: string; goodsId: number }[],
  /** Number of purchases by goods id. */
  counts: {} as Record<number, number>,
}));

/** Delivers goods that aren't ingots. If it returns `false`, the player gets ingots instead. */
type Delivery = (player: Player, goods: Goods) => unknown;
type Test = (player: Player, goods: Goods) => unknown;
const kinds = new Map<number, { readonly deliver: Delivery; readonly isForSale?: Test }>();

/** Defines the delivery of goods with this `type`, and who can buy them. */
export function whenPaid(type: number, deliver: Delivery, isForSale?: Test): void {
  kinds.set(type, { deliver, isForSale });
}

/** Highest number of unpaid orders per player. */
const MOST_OPEN = 20;

type Payer = Pick<Player, 'character' | 'world'>;
const receipts: ((payer: Payer, goods: Goods) => void)[] = [];
/** Calls the listener when a payment arrives, even if the player is offline. */
export const onReceipt = (listener: (payer: Payer, goods: Goods) => void): void =>
  void receipts.push(listener);

const listeners: ((player: Player, goods: Goods) => void)[] = [];
/** Calls the listener after the goods were delivered. */
export function afterPayment(listener: (player: Player, goods: Goods) => void): void {
  listeners.push(listener);
}

/** Number of ingots for the price. One tenth of a yuan is one ingot. */
function ingotsOf({ price, multiple }: Goods, isFirst: boolean): number {
  return Math.round(price * ((isFirst ? multiple?.first : multiple?.Notfirst) || 1));
}

/** Delivers a paid order as of the time at which it was ordered. */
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

/** Sends the goods for sale. The client shows prices only for these. */
export function sendGoods(player: Player): void {
  const { counts } = orders(player);
  const goods = rowsOf('ChargeData').filter(row => isSold(player, row));
  player.client.onGetRechargeList(goods.map(({ id }) => ({ id, num: counts[id] ?? 0 })));
}
onTurn(sendGoods);

greet(sendGoods, 1);
// Runs before ended activities are settled.
greet(deliverRest, 0.5);
// Runs after everything else that is reset at the start of the day.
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

/** Marks an order as paid. Repeated calls deliver it only once. */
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
  // A payment that has been confirmed must survive a crash.
  world.saveNow();
  const player = world.players.find(each => each.character === character);
  if (player && !isBetweenDays(player)) deliverRest(player);
  else player?.client.onCommonRet(codeOf('charge_waits'));
  return true;
}

/** Called by the simulated host page after a payment. */
control('/sandbox/pay', (query, world) => ({ isPaid: payOrder(world, query.get('order') ?? '') }));
