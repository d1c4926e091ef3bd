/*
 * Checks in a whole running game that a worn piece of companion equipment and two more in the bag
 * become one piece of the next grade. Both kinds of equipment go through the same steps, and only
 * the bag is counted.
 */
import { expect, test } from 'vitest';
import { pass } from '#platform/core/testing';
import { Player } from '#player/Player';
import { player, playGame } from '../../wholeGame.testing';
import { countOf, give, stackAt } from '../bag';

playGame({ level: 47 });

const GRADE = 4;
/**
 * Searches bag slots 0 to 199 and returns the first one that holds the item.
 */
const idxOf = (id: number) =>
  Array.from({ length: 200 }, (_, idx) => idx).find(idx => stackAt(player(), idx)?.id === id)!;
const hall = () => Player.in!.hall;

test.each([
  ['spirit', 7210, (idx: number) => hall().useSpiritEquip(1, idx), () => hall().reqSynthEquip(1, GRADE + 1)],
  [
    'soul seal',
    7310,
    (idx: number) => hall().reqSoulEquipOnce([{ slotId: 1, idx }]),
    () => hall().reqCpsSoulEquip(1, GRADE + 1),
  ],
])(
  'combines three pieces of %s equipment into a better piece, which the player then wears',
  async (_, piece, wear, make) => {
    give(player(), [{ id: piece + GRADE, num: 3 }]);
    wear(idxOf(piece + GRADE));
    await pass(300);
    const held = () => [GRADE, GRADE + 1].map(grade => countOf(player(), piece + grade));
    // Wearing one of the three pieces took it out of the bag, so two are left.
    expect(held()).toEqual([2, 0]);
    make();
    await pass(300);
    // The new piece of equipment is in the slot, not in the bag.
    expect(held()).toEqual([0, 0]);
  },
);
