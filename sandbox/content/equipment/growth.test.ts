/*
 * Checks that replacing equipment piece by piece raises the player's power at every step,
 * including the suit bonuses that a swap can break. `powerWith` adds up attributes, suits and suit
 * groups from the tables, and both tests call it before and after each swap. The first test climbs
 * through the complete sets, the second mixes in rare finds with fixed random values.
 */
import { expect, test } from 'vitest';
import { SuitConstD } from '#data/SuitConstD';
import type { PieceCount } from '#player/equipment/tables';
import { pieceOf as suitPieceOf } from '#sandbox/server/advancement/suits';
import { gainsOf, listOf } from '#sandbox/server/attributes';
import { rowOf, rowsOf } from '#sandbox/server/tables';
import { powerOf } from '../attributes';
import { findIds } from '../finds';
import { pieceIds as diamondPieces } from './diamonds';
import { pieceIds as divinePieces } from './godArms';
import { pieceOf, powers } from './worn';

/** Types of suits that depend on the equipment that a player wears. */
const WORN_SUITS = [1, 14, 15, 16, 17];

/** Random attributes of items as JSON, by item ID. */
type Extras = Readonly<Record<number, string>>;

/**
 * Returns the power of a player's equipment. `all` contains the item IDs for each slot: the equipment, and the diamond
 * in god equipment.
 */
function powerWith(all: readonly (readonly number[])[], extras: Extras = {}): number {
  // Takes just the equipment of each slot. Diamonds add their own attributes below, but don't
  // count as worn pieces of a suit.
  const worn = all.map(([id]) => id);
  const slots = worn.map(id => ({ equip: suitPieceOf(id) }));
  // Uses the highest level that is met in each group, so the levels of a group replace each other
  // and don't add up.
  const masters = rowsOf('SuitGroupData').flatMap(({ type, data = [] }) => {
    if (!WORN_SUITS.includes(type)) return [];
    return listOf(data.findLast(({ para = [] }) => SuitConstD.getCurNum(type, para, slots).isMeet)?.attId);
  });
  const suits = rowsOf('EquipSuitData').flatMap(suit => {
    const count = worn.filter(id => suit.unit.includes(id)).length;
    // The slice merely repeats the step `count` times. Four pieces of a suit thus add the bonuses
    // `parts1` to `parts4` together.
    return worn.slice(0, count).flatMap((_, index) => listOf(suit[`parts${(index + 1) as PieceCount}`]));
  });
  return powerOf([
    ...all.flat().flatMap(id => gainsOf({ id, extra: extras[id] ?? '' })),
    ...suits,
    ...masters,
  ]);
}

test('each piece of the next equipment set gives more power, whatever else the player wears', () => {
  const slots = [0, 1, 2, 3, 4, 5, 6, 7];
  const sets = powers.map((_, set) => slots.map(slot => pieceOf(set, slot)));
  // Ordered from weakest to strongest, since each entry is compared with the one before it.
  const all = [...sets, diamondPieces.slice(0, 8), divinePieces.slice(0, 8)];
  for (const [index, next] of all.slice(1).entries()) {
    for (const first of slots) {
      const worn = all[index].map(id => [id]);
      for (const step of slots) {
        // Goes once around the eight slots from each starting slot: with `first` 6 the order is 6,
        // 7, 0, 1 and so on. This covers eight orders of swapping, not all possible ones.
        const slot = (first + step) % 8;
        const before = powerWith(worn);
        // God equipment takes over the previous piece as its diamond, giving a pair of IDs. Any
        // other piece replaces the slot's content.
        worn[slot] = [next[slot], ...(divinePieces.includes(next[slot]) ? worn[slot] : [])];
        expect(powerWith(worn), `${next[slot]} after ${step} others`).toBeGreaterThan(before);
      }
    }
  }
});

test.each([0, 10_000])('better equipment always gives more power, if all random values are %i', roll => {
  const slots = [0, 1, 2, 3, 4, 5, 6, 7];
  const extras: Extras = Object.fromEntries(
    findIds.map((id, index) => {
      // Pairs finds with attribute IDs by position, so the order of `findIds` matters here.
      const sure = { aid: 9001 + index, asel: 1, rand: roll };
      const lucky = { ...sure, aid: sure.aid + 10 };
      return [id, JSON.stringify({ fa: [roll, roll, roll], ra: roll ? [sure, lucky] : [sure] })];
    }),
  );
  const worth = (id: number) => powerOf(gainsOf({ id, extra: extras[id] ?? '' }));
  for (const set of [1, 2]) {
    for (const first of slots) {
      const worn = slots.map(slot => [pieceOf(set, slot)]);
      for (const step of slots) {
        const slot = (first + step) % 8;
        const others = findIds.filter(id => rowOf('ItemData', id)!.equipPart === slot + 1);
        const better = [...others, pieceOf(set + 1, slot)].sort((a, b) => worth(a) - worth(b));
        // The filter runs once, against the piece worn at the start. The loop then climbs through
        // the better candidates in ascending order, so each is compared with the previous
        // candidate.
        for (const id of better.filter(each => worth(each) > worth(worn[slot][0]))) {
          const before = powerWith(worn, extras);
          worn[slot] = [id];
          expect(powerWith(worn, extras), `${id} after ${step} others`).toBeGreaterThan(before);
        }
      }
    }
  }
});
