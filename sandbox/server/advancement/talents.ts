/*
 * Raises talents in exchange for items, and turns their levels into hero attributes and idle
 * income rates. `raise` takes the cost before it stores the new level, and the handler then
 * updates the ability. The stored number is also the index into the talent's `datas`, which
 * supplies cost, attributes and rates.
 */
import { addAttributes, listOf, updateAbility } from '../attributes';
import { NO_ITEM, take } from '../bag';
import { answer, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { isOpenFor } from '../functions';
import { addUselessCheck } from '../shop/market';
import { codeOf, rowOf, rowsOf } from '../tables';
import { onDebugAdvancement } from './debugAdvancement';

type Player = Entity<'Player'>;

const TALENTS = 1001;

/** Talent levels by talent ID. Talents that the player hasn't unlocked are missing. */
const levels = keep('talents', (): Record<number, number> => ({}));

const levelOf = (id: number, level: number) => rowOf('AvatarGiftData', id)?.datas?.[level];

// An item is useless once each talent that uses it at some level has no next level. The length
// check is needed because `every` is true for an empty list, which would mark unrelated items as
// useless.
addUselessCheck((player, itemId) => {
  const takers = rowsOf('AvatarGiftData').filter(row => row.datas?.some(({ costId }) => costId === itemId));
  return takers.length > 0 && takers.every(({ id }) => !levelOf(id, (levels(player)[id] ?? 0) + 1));
});

function send(player: Player): void {
  const gifts = Object.entries(levels(player)).map(([id, level]) => ({ giftId: Number(id), level }));
  player.client.onLoadAvatarGift(gifts);
  updateAbility(player);
}

whenJoined(send);
onDebugAdvancement(player => {
  for (const { id } of rowsOf('AvatarGiftData')) if (id % 10 < 6) levels(player)[id] = 2 * (id % 10);
  send(player);
});

function raise(player: Player, id: number): number {
  const known = levels(player);
  const level = known[id] ?? 0;
  if (!isOpenFor(player, TALENTS) || !levelOf(id, level + 1)) return codeOf('common_max_lv');
  // The cost is in the entry of the current level, not of the next one: raising a talent from 0 to
  // 1 pays what `datas[0]` demands.
  const { costId = 0, costNum = 0 } = levelOf(id, level) ?? {};
  if (costNum && !take(player, costId, costNum)) return NO_ITEM;
  known[id] = level + 1;
  return 0;
}

answer('Player', {
  reqAvatarGiftLvUp(player, id) {
    const ret = raise(player, id);
    player.client.onAvatarGiftLvUp(ret, id);
    if (!ret) updateAbility(player);
  },
});

/** Returns by how much talents increase the idle income. 0.1 stands for 10%. */
export function talentRates(player: Player): { gold: number; exp: number } {
  const rates = { gold: 0, exp: 0 };
  for (const [id, level] of Object.entries(levels(player))) {
    // Only the entry of the current level counts; rates of lower levels aren't added. Two talents
    // with a `glodRate` of 0.1 and 0.05 give 0.15.
    const { glodRate = 0, expRate = 0 } = levelOf(Number(id), level) ?? {};
    rates.gold += glodRate;
    rates.exp += expRate;
  }
  return rates;
}

addAttributes(player =>
  isOpenFor(player, TALENTS)
    ? Object.entries(levels(player)).flatMap(([id, level]) => listOf(levelOf(Number(id), level)?.propId))
    : [],
);
