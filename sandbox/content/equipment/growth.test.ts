import { expect, test } from 'vitest';
import type { PieceCount } from '#features/equipment/worn/tables';
import { listOf } from '#sandbox/server/attributes';
import { rowOf, rowsOf } from '#sandbox/server/tables';
import { powerOf } from '../attributes';
import { pieceIds as diamondPieces } from './diamonds';
import { pieceOf, powers } from './worn';

/** Of what the eight slots hold, with its suits. */
function powerWith(worn: readonly number[]): number {
  const suits = rowsOf('EquipSuitData').flatMap(suit => {
    const count = worn.filter(id => suit.unit.includes(id)).length;
    return worn.slice(0, count).flatMap((_, index) => listOf(suit[`parts${(index + 1) as PieceCount}`]));
  });
  return powerOf([...worn.flatMap(id => listOf(rowOf('ItemData', id)?.equipAtt)), ...suits]);
}

test('each piece of the next set makes its wearer stronger, whatever else he wears', () => {
  const slots = [0, 1, 2, 3, 4, 5, 6, 7];
  const sets = powers.map((_, set) => slots.map(slot => pieceOf(set, slot)));
  const all = [...sets, diamondPieces.slice(0, 8)];
  for (const [index, next] of all.slice(1).entries()) {
    for (const first of slots) {
      const worn = [...all[index]];
      for (const step of slots) {
        const slot = (first + step) % 8;
        const before = powerWith(worn);
        worn[slot] = next[slot];
        expect(powerWith(worn), `${next[slot]} after ${step} others`).toBeGreaterThan(before);
      }
    }
  }
});
