/*
 * Pays a function's reward once per player, as soon as the function is open for that player. Both
 * hooks below run the same check over all gifts, so `given` decides what is still owed.
 */
import type { OpenFunctionData } from '#data/tables';
import { tableParts } from '../content';
import { follow, greet, keep } from './core/area';
import type { Entity } from './core/Entity';
import { isOpenFor } from './functions';
import { reward } from './wallet';

/** Functions whose gift the player has got. */
const given = keep('openRewards', (): Record<number, boolean> => ({}));

const gifts = tableParts.flatMap(({ table, rows }) =>
  table === 'OpenFunctionData' ? (rows as OpenFunctionData[]).filter(({ openReward }) => openReward) : [],
);

/** What a function brings when it opens. */
function giveGifts(player: Entity<'Player'>): void {
  for (const { id, openReward } of gifts) {
    if (!given(player)[id] && isOpenFor(player, id)) {
      // Marked before paying, so a reward that led back here couldn't be paid twice.
      given(player)[id] = true;
      reward(player, openReward);
    }
  }
}

greet(giveGifts, 1);
follow('level', giveGifts);
