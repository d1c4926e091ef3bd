import { Data } from '#data/Data';
import { type Prop, PropUtils } from '#data/PropUtils';
import type { PieceCount } from './tables';

/** Type of the `EquipRandomAttData` rows with random values. */
const ROLLED = 4;
/** Type of the `EquipRandomAttData` rows with fixed values. */
const FIXED = 5;
const FULL_ROLL = 10_000;

export interface SuitBonus {
  readonly suitId: number;
  readonly count: number;
  readonly baseAtts: readonly Prop[];
}

/** Returns a random number from 0 to 1 in steps of 1 / `FULL_ROLL`. */
const roll = () => Math.floor(Math.random() * (FULL_ROLL + 1)) / FULL_ROLL;

function attsOf(rowId: number): Prop[] {
  const { type, att = [] } = Data.getItem('EquipRandomAttData', rowId) ?? {};
  const entries = att.filter(entry => entry !== null).filter(entry => entry.att);
  if (type === FIXED) return entries.map(({ att: name, min = 0 }) => ({ name, value: min }));
  if (type !== ROLLED) return [];
  // The power of the equipment only includes the first value of each attribute, which must be the last entry.
  return entries.reverse().map(({ att: name, min = 0, max = min }) => {
    const value = min + (max - min) * roll();
    return { name, value: Data.getOppProp(name) ? PropUtils.getAttrCeilValue(value, name) : value };
  });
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
