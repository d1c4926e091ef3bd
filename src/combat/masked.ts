import { Config, type MaskedTable } from '#data/Config';
import type { Key } from '#data/rows';
import type { Row, SkillLevel } from '#data/tables';

declare const masked: unique symbol;
/** Number that is stored masked to make cheating harder. `plain` returns its value. */
export type MaskedNumber = { readonly [masked]: true };

export type Masked<T> = T extends number
  ? MaskedNumber
  : T extends readonly (infer E)[]
    ? readonly Masked<E>[]
    : T extends object
      ? { readonly [K in keyof T]: Masked<T[K]> }
      : T;

/** Names of the masked tables. They are cached, because fights need them very often. */
const maskedNames: { [T in MaskedTable]?: `${MaskedTable}_s` } = {};

/**
 * Returns a row whose numbers are masked. Fights should use this function and not `Data.getSpecialValue`,
 * which copies whole lists.
 */
export function maskedRow<T extends MaskedTable>(table: T, key: Key): Masked<Row<T>> | undefined {
  return Config.special[(maskedNames[table] ??= `${table}_s`)]?.[key];
}

/** Returns the row for a level of a skill. Levels without a row have the last one. */
export function maskedSkillLevel(skillId: number, level: number): Masked<SkillLevel> | undefined {
  const levels = maskedRow('SkillDataNew', skillId)?.levelList;
  return levels?.[level - 1] ?? levels?.at(-1);
}

export function mask(value: number): MaskedNumber {
  return Config.transSpecialValue(value);
}

export function plain(value: MaskedNumber | undefined | null, none = 0): number {
  return value ? Config.transSpecialValue(value) || none : none;
}

/**
 * Returns the value for a level. The first level is 1. Levels without a value have the last value in the
 * list.
 */
export function plainAt(list: readonly MaskedNumber[] | undefined | null, level: number, none = 0): number {
  if (!list?.length) return none;
  return plain(list[(level || 1) - 1]) || plain(list[list.length - 1], none);
}

export function includesMasked(list: readonly MaskedNumber[] | undefined | null, value: number): boolean {
  if (list) for (const item of list) if (plain(item) === value) return true;
  return false;
}
