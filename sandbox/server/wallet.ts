import { countOf, exchange, findCosts, type Goods, give, NO_ITEM, sumOf } from './bag';
import { isBetweenDays } from './clock';
import type { Entity } from './core/Entity';
import { dropsOf } from './items';
import { type Addressee, sendMail } from './social/mail';
import { codeOf, rowOf, rowsOf } from './tables';

// Payments and rewards. Money and experience are items, too.
//
// `pay` returns 0, or an error code if the player can't pay the whole price. In this case, it takes nothing:
//   const ret = pay(player, [money(INGOT, 50), { id: 101, num: 3 }]);
//   if (ret) return player.client.onPetLvUp(ret, id, 0, 0);
//
// `reward` gives a list of goods or a drop group. If the bag is full or the player is offline, it sends them by mail:
//   player.client.onGetPrize(0, reward(player, row.dropId));

type Player = Entity<'Player'>;

const WRONG = 15;

/** IDs of the most common currencies. */
export const INGOT = 1;
export const BOUND_INGOT = 2;
export const GOLD = 3;

/** Returns an amount of money as goods. */
export const money = (kind: number, num: number): Goods => ({
  id: rowOf('MoneyListData', kind)!.itemId,
  num,
});

/** Error code for a player who has too few materials. */
export const notEnough = (): number => codeOf('common_material_num_not_enough');

/** Returns 0 if the player can pay, or an error code. */
export function refusalOf(player: Player, cost: readonly Goods[]): number {
  if (cost.some(({ num }) => !Number.isSafeInteger(num) || num < 0)) return WRONG;
  const real = realCost(player, cost);
  for (const [id, num] of real) {
    const kind = moneyOf(id);
    if (kind && player.props[kind.propName] < num) return codeOf(`money_short_${kind.id}`);
    if (!kind && countOf(player, id) < num) return NO_ITEM;
  }
  // Purchases for ingots must wait until the player's delayed daily reset is done, because many of them have a daily
  // limit.
  const takesIngots = [INGOT, BOUND_INGOT].some(kind => real.get(money(kind, 0).id));
  return takesIngots && isBetweenDays(player) ? codeOf('day_waits') : 0;
}

export const canPay = (player: Player, cost: readonly Goods[]): boolean => !refusalOf(player, cost);

/** Returns the goods that `pay` would take now. Save them if the payment may be refunded later. */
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

/** `fromId` for goods that another window shows. The client shows no message for them. */
export const SHOWN_ELSEWHERE = 1309;
/**
 * `fromId` for goods that another window shows. The client shows neither a message nor the animation for rare items.
 */
export const NAMED_ELSEWHERE = 1320;
/** `fromId` for goods that monsters have dropped. */
export const DROPPED = 1032;

/**
 * Gives goods to a player, and returns them in the format of the client's calls. `fromId` tells the client how to show
 * them.
 */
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

/**
 * Returns the number of each item that a payment takes. If bound ingots are missing, ingots replace them, as the player
 * has confirmed.
 */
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
