import { countOf, exchange, findCosts, type Goods, give, NO_ITEM, sumOf } from './bag';
import { isBetweenDays } from './clock';
import type { Entity } from './core/Entity';
import { dropsOf } from './items';
import { type Addressee, sendMail } from './social/mail';
import { codeOf, rowOf, rowsOf } from './tables';

// What players pay and what they get. Money, experience and items go together, money by the item that stands for it:
//
//   const price = [money(INGOT, 50), { id: 101, num: 3 }];
//   const ret = pay(player, price);              takes all and gives 0, or takes nothing and gives the reason's code
//   if (ret) return player.client.onPetLvUp(ret, id, 0, 0);
//
//   const items = reward(player, row.dropId);    a drop group or a list of goods; here is what to tell the client
//   player.client.onGetPrize(0, items);
//
// What the bag can't hold comes by mail, and so does all that goes to a person who is away.

type Player = Entity<'Player'>;

const WRONG = 15;

/** The kinds of money that every area knows. */
export const INGOT = 1;
export const BOUND_INGOT = 2;
export const GOLD = 3;

/** So much money of a kind. */
export const money = (kind: number, num: number): Goods => ({
  id: rowOf('MoneyListData', kind)!.itemId,
  num,
});

/** The code of why he can't pay this now; 0 when he can. */
export function refusalOf(player: Player, cost: readonly Goods[]): number {
  if (cost.some(({ num }) => !Number.isSafeInteger(num) || num < 0)) return WRONG;
  const real = realCost(player, cost);
  for (const [id, num] of real) {
    const kind = moneyOf(id);
    if (kind && player.props[kind.propName] < num) return codeOf(`money_short_${kind.id}`);
    if (!kind && countOf(player, id) < num) return NO_ITEM;
  }
  // Much of what they buy is for the day.
  const takesIngots = [INGOT, BOUND_INGOT].some(kind => real.get(money(kind, 0).id));
  return takesIngots && isBetweenDays(player) ? codeOf('day_waits') : 0;
}

export const canPay = (player: Player, cost: readonly Goods[]): boolean => !refusalOf(player, cost);

/** What paying this takes from him now; to be kept by who may have to give it back. */
export const priceFor = (player: Player, cost: readonly Goods[]): Goods[] =>
  Array.from(realCost(player, cost), ([id, num]) => ({ id, num })).filter(({ num }) => num);

export function pay(player: Player, cost: readonly Goods[]): number {
  const refusal = refusalOf(player, cost);
  if (refusal) return refusal;
  const places = Array.from(realCost(player, cost), ([id, num]) => {
    const kind = moneyOf(id);
    if (!kind) return findCosts(player, id, num)!;
    player.props[kind.propName] -= num;
    return [];
  }).flat();
  return places.length ? exchange(player, places, []) : 0;
}

/** Where it comes from when the client shows it in a way of its own, without a line for each thing. */
export const SHOWN_ELSEWHERE = 1309;
/** Where it comes from when the client names it elsewhere, and shows no animation of a rare one either. */
export const NAMED_ELSEWHERE = 1320;
/** When monsters have left it. */
export const DROPPED = 1032;

/** `fromId` tells the client where it comes from. */
export function reward(to: Player | Addressee, goods: readonly Goods[] | number | undefined, fromId = 0) {
  const all = typeof goods === 'object' ? goods : dropsOf(goods);
  const player = 'client' in to ? to : to.player;
  const isWhole = player && give(player, all, fromId);
  const rest = isWhole ? [] : all.filter(each => !player || !give(player, [each], fromId));
  if (rest.length) sendMail(to, { ...(player ? FULL : AWAY), goods: rest });
  return all.map(each => ({ idx: 0, extra: '', ...each }));
}

const FULL = { title: '背包已满', text: '少侠背包已满，装不下的物品随信奉上，请及时领取。' };
const AWAY = { title: '江湖来信', text: '少侠不在时所得的物品，随信奉上，请及时领取。' };

/** Ingots stand in for bound ones that are lacking, as the client has told the player. */
function realCost(player: Player, cost: readonly Goods[]): Map<number, number> {
  const sums = sumOf(cost);
  const [bound, ingots] = [money(BOUND_INGOT, 0).id, money(INGOT, 0).id];
  const lacking = (sums.get(bound) ?? 0) - player.props.bindIngot;
  if (lacking <= 0) return sums;
  sums.set(bound, player.props.bindIngot);
  return sums.set(ingots, (sums.get(ingots) ?? 0) + lacking);
}

function moneyOf(itemId: number): { id: number; propName: 'gold' } | undefined {
  return rowsOf('MoneyListData').find(row => row.itemId === itemId) as any;
}
