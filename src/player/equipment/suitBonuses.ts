import { Data } from '#data/Data';
import { AttRow, type Prop } from '#data/PropUtils';
import { FULL_ROLL, rolled } from '../items/atts';
import type { PieceCount } from './tables';

export interface SuitBonus {
  readonly suitId: number;
  readonly count: number;
  readonly baseAtts: readonly Prop[];
}

const randomRoll = () => Math.floor(Math.random() * (FULL_ROLL + 1));

function attsOf(rowId: number): Prop[] {
  const { type, att = [] } = Data.getItem('EquipRandomAttData', rowId) ?? {};
  const entries = att.filter(entry => entry !== null).filter(entry => entry.att);
  if (type === AttRow.FIXED) return entries.map(({ att: name, min = 0 }) => ({ name, value: min }));
  if (type !== AttRow.ROLLED) return [];
  // The power of the equipment only includes the first value of each attribute, which must be the last entry.
  return entries.reverse().map(entry => ({ name: entry.att, value: rolled(entry, randomRoll()) }));
}

/**
 * Returns the bonuses of all suits that these items belong to. With three pieces of a suit, the bonuses for
 * one, two and three pieces are added.
 */
export function suitBonuses(itemIds: readonly number[]): SuitBonus[] {
  const counts = new Map<number, number>();
  for (const itemId of itemIds) {
    const suit = Data.getOppItem('EquipSuitData', itemId);
    if (suit) counts.set(suit.id, (counts.get(suit.id) ?? 0) + 1);
  }
  return [...counts].flatMap(([suitId, worn]) => {
    const suit = Data.getItem('EquipSuitData', suitId)!;
    return Array.from({ length: worn }, (_, index) => index + 1).flatMap(count => {
      const rowId = suit[`parts${count as PieceCount}`];
      return rowId ? { suitId, count, baseAtts: attsOf(rowId) } : [];
    });
  });
}
