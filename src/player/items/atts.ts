import { Data } from '#data/Data';
import { AttRow, type Prop, PropUtils } from '#data/PropUtils';
import type { Key, Loaded } from '#data/rows';
import type { RandomAtt } from '#data/tables';

export interface BaseAtt extends Prop {
  cname: string;
  propCfg: Loaded<'AttData'> | undefined;
}

/**
 * Random property of an item. `aid` is a row of EquipRandomAttData, `asel` the selected entry in this row,
 * and `rand` the random number for its value.
 */
export interface Draw {
  aid: number;
  asel: number;
  rand: number;
}

/** Highest random number of an attribute, which results in its maximum value. 0 results in the minimum. */
export const FULL_ROLL = 10_000;

const attsOf = (id: Key | undefined, ...types: number[]): readonly (RandomAtt | null)[] => {
  const row = id ? Data.getItem('EquipRandomAttData', id) : undefined;
  return (row && types.includes(row.type) && row.att) || [];
};

/** Returns the value of an attribute. `roll` is a random number up to `FULL_ROLL`. */
export function rolled({ att, min, max }: RandomAtt, roll: number): number {
  const least = min || 0;
  const value = least + (((max || least) - least) * (roll || 0)) / FULL_ROLL;
  return Data.getOppProp(att) ? PropUtils.getAttrCeilValue(value, att) : value;
}

/**
 * Returns the attributes of a row in EquipRandomAttData. `rolls` contains the item's random numbers by
 * position.
 */
export function baseAtts(id: Key | undefined, rolls?: Readonly<Record<number, number>>): BaseAtt[] {
  const isRolled = attsOf(id, AttRow.ROLLED).length > 0;
  return attsOf(id, AttRow.ROLLED, AttRow.FIXED).flatMap((entry, place) => {
    if (!entry || (isRolled && rolls && !Object.hasOwn(rolls, place))) return [];
    const propCfg = Data.getOppProp(entry.att) ?? undefined;
    const value = isRolled ? rolled(entry, rolls?.[place] ?? 0) : entry.min || 0;
    return { name: entry.att, value, cname: propCfg?.cname ?? '', propCfg };
  });
}

export function drawnAtts(draws: readonly Draw[]): Prop[] {
  return draws.flatMap(({ aid, asel, rand }) => {
    const entry = attsOf(aid, AttRow.ATTRIBUTES)[asel - 1];
    return entry ? { name: entry.att, value: rolled(entry, rand) } : [];
  });
}

/** Returns the guaranteed attributes with their maximum values, or an empty list if the first group is random. */
export function sureAtts(groups: readonly { id?: number[]; rate?: number[] }[]): Prop[] {
  if (groups[0]?.rate?.[0] !== 1) return [];
  return groups
    .flatMap(({ id = [], rate = [] }) => id.filter((_, place) => rate[place] === 1))
    .flatMap(id => attsOf(Data.getItem('EquipAttGroupData', id)?.randomAtt?.[0]?.id, AttRow.ATTRIBUTES))
    .flatMap(entry => (entry ? { name: entry.att, value: rolled(entry, FULL_ROLL) } : []));
}

export function drawnSkills(draws: readonly Draw[]): number[] {
  return draws.flatMap(({ aid, asel }) => attsOf(aid, AttRow.SKILLS)[asel - 1]?.skill ?? []);
}

/** Merges lists of attributes into a new list. Adds up the values of attributes with the same name. */
export function mergeAtts<P extends Prop>(...lists: readonly P[][]): P[] {
  const merged: P[] = [];
  const map = {};
  for (const list of lists) PropUtils.addPropToList(merged, map, list);
  return merged;
}

/** Returns the IDs of random buffs. For buffs, the server counts the entries from 0. */
export function drawnBuffs(draws: readonly Draw[]): number[] {
  return draws.flatMap(({ aid, asel }) => attsOf(aid, AttRow.BUFFS)[asel]?.buff ?? []);
}
