import { SuitConstD } from '#data/SuitConstD';
import type { SuitGroupData } from '#player/suits/tables';
import { addAttributes, listOf } from '../attributes';
import { whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { rowOf, rowsOf } from '../tables';

type Player = Entity<'Player'>;
type Slots = (player: Player) => readonly object[];

const families = new Map<number, Slots>();

/**
 * Registers a function that returns the player's slots for suits of these types, in the format of the client's
 * `SuitConstD`.
 */
export function countSuits(types: readonly number[], slotsOf: Slots): void {
  for (const type of types) families.set(type, slotsOf);
}

/** Returns the fields of an item that are checked by the conditions of suits. */
export function pieceOf(itemId: number | undefined): object | undefined {
  const row = rowOf('ItemData', itemId);
  return row && { ...row, quality: row.color };
}

/**
 * Level of each suit type, by player. A reached level stays until the next login, even if its condition is no longer
 * met.
 */
const levels = new WeakMap<object, Record<number, number>>();
whenJoined(player => levels.delete(player), -1);

function levelOf(player: Player, { type, data = [] }: SuitGroupData): number {
  const reached = levels.get(player) ?? {};
  levels.set(player, reached);
  const slots = families.get(type)?.(player) ?? [];
  const met = data.findLastIndex(({ para = [] }) => SuitConstD.getCurNum(type, para, slots).isMeet);
  if (met >= 0) reached[type] = met + 1;
  return reached[type] ?? 0;
}
/** Returns the player's level of a suit type, or 0 if none is reached. */
export const suitLevel = (player: Player, type: number): number =>
  Math.max(0, ...rowsOf('SuitGroupData').flatMap(row => (row.type === type ? levelOf(player, row) : [])));

addAttributes(player =>
  rowsOf('SuitGroupData').flatMap(row => listOf(row.data?.[levelOf(player, row) - 1]?.attId)),
);
