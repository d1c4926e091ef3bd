import { addAttributes, listOf, updateAbility } from '../attributes';
import { countOf, NO_ITEM, take } from '../bag';
import { periStars } from '../companions/peris';
import { petStars } from '../companions/pets';
import { soldierStars } from '../companions/soldiers';
import { answer, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { isOpenFor } from '../functions';
import { addFinishedUpgrades } from '../shop/market';
import { codeOf, rowOf, rowsOf } from '../tables';
import { onDebugAdvancement } from './debugAdvancement';

type Player = Entity<'Player'>;

const POSTERS = 10_012;
const OF_ITEMS = 1;

/** Unlocked fragments of each poster, by poster ID. */
const posters = keep('posters', (): Record<number, number[]> => ({}));

/**
 * Functions that return the stars of a companion, or undefined if the player doesn't own the companion. The keys are
 * the values of `activityType` for poster fragments that require companions.
 */
const companions: Readonly<Record<number, (player: Player, id: number) => number | undefined>> = {
  2: soldierStars,
  3: soldierStars,
  5: petStars,
  6: periStars,
};

function send(player: Player): void {
  const suits = Object.entries(posters(player)).map(([id, fragInfo]) => ({ suitId: Number(id), fragInfo }));
  player.client.onLoadPosterSuit(suits);
  updateAbility(player);
}
whenJoined(send);
onDebugAdvancement(player => {
  Object.assign(posters(player), { 1: [1, 2], 2: [1, 2, 3, 4] });
  send(player);
});

addFinishedUpgrades(player =>
  rowsOf('SuitData').flatMap(({ id, datas }) =>
    datas.map(({ activityType, para1 }, place) => {
      const isWon = !!posters(player)[id]?.includes(place + 1);
      return [activityType === OF_ITEMS ? Number(para1) : undefined, isWon] as const;
    }),
  ),
);

/** Activates a fragment. Returns 0 or an error code. */
function activate(player: Player, suitId: number, fragmentId: number): number {
  const fragment = rowOf('SuitData', suitId)?.datas[fragmentId - 1];
  const won = posters(player)[suitId] ?? [];
  if (!fragment || won.includes(fragmentId) || !isOpenFor(player, POSTERS)) return NO_ITEM;
  const { activityType, para2 = 1 } = fragment;
  const id = Number(fragment.para1);
  if (activityType === OF_ITEMS) {
    if (countOf(player, id) < para2) return codeOf('poster_suit_active_no_item');
    take(player, id, para2);
  } else if (companions[activityType]?.(player, id) === undefined) {
    return codeOf('poster_suit_active_no_condition');
  }
  posters(player)[suitId] = [...won, fragmentId];
  return 0;
}

answer('Player', {
  reqActiveFragment(player, suitId, fragmentId) {
    const ret = activate(player, suitId, fragmentId);
    player.client.onActiveFragment(ret, suitId, fragmentId);
    if (!ret) updateAbility(player);
  },
});

addAttributes(player => {
  if (!isOpenFor(player, POSTERS)) return [];
  return Object.entries(posters(player)).flatMap(([id, won]) => {
    const { datas = [], part = [] } = rowOf('SuitData', Number(id)) ?? {};
    const reached = part.filter(({ num }) => num <= won.length);
    return [...won.map(place => datas[place - 1]), ...reached].flatMap(row => listOf(row?.attId));
  });
});
