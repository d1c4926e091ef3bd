import { Config, type MaskedTable } from '#data/Config';
import type { Key } from '#data/rows';
import type { Row } from '#data/tables';

declare const masked: unique symbol;
/** A number that is only readable through `plain`. */
export type MaskedNumber = { readonly [masked]: true };

export type Masked<T> = T extends number
  ? MaskedNumber
  : T extends readonly (infer E)[]
    ? readonly Masked<E>[]
    : T extends object
      ? { readonly [K in keyof T]: Masked<T[K]> }
      : T;

/** Joined once, not for each number that is read. */
const maskedNames: { [T in MaskedTable]?: `${MaskedTable}_s` } = {};

/**
 * A row of the tables that decide a fight, as it lies in the memory. A fight reads thousands of its numbers a
 * second, one at a time: `Data.getSpecialValue` would copy whole lists for each.
 */
export function maskedRow<T extends MaskedTable>(table: T, key: Key): Masked<Row<T>> | undefined {
  return Config.special[(maskedNames[table] ??= `${table}_s`)]?.[key];
}

export function mask(value: number): MaskedNumber {
  return Config.transSpecialValue(value);
}

export function plain(value: MaskedNumber | undefined | null, none = 0): number {
  return value ? Config.transSpecialValue(value) || none : none;
}

/** The value of a level, counted from 1; a level without one takes the last. */
export function plainAt(list: readonly MaskedNumber[] | undefined | null, level: number, none = 0): number {
  if (!list?.length) return none;
  return plain(list[(level || 1) - 1]) || plain(list[list.length - 1], none);
}

export function holds(list: readonly MaskedNumber[] | undefined | null, value: number): boolean {
  if (list) for (const item of list) if (plain(item) === value) return true;
  return false;
}
