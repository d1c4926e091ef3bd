import { classes } from './classes';

/** Key of a record. Editors suggest the keys of `T`, but any other string is allowed as well. */
type Key<T> = (keyof T & string) | (string & {});

/**
 * Converts a value to a number. Missing values and texts without a number count as 0, so that any two values can be
 * compared.
 */
function numeric(value: unknown): number {
  return Number(value) || 0;
}

function compare(a: any, b: any, option: number): number {
  const left = option & ArrayUtils.NUMERIC ? numeric(a) : String(a ?? '');
  const right = option & ArrayUtils.NUMERIC ? numeric(b) : String(b ?? '');
  if (left === right) return 0;
  const order = left < right ? -1 : 1;
  return option & ArrayUtils.DESCENDING ? -order : order;
}

export class ArrayUtils {
  /** Sort option: largest value first. Combine options with "|". */
  static readonly DESCENDING = 1;
  /**
   * Sort option: converts all values to numbers before comparing them. True counts as 1, and false as 0. Without this
   * option, values are compared as strings.
   */
  static readonly NUMERIC = 2;

  /**
   * Sorts a list in place by one or more keys; equal items keep their order.
   * `options` is one value for all keys, or a list with one value for each key.
   */
  static sortOn<T>(
    list: T[],
    keys: Key<T> | readonly Key<T>[],
    options: number | readonly number[] = 0,
  ): T[] {
    const names = typeof keys === 'string' ? [keys] : (keys as readonly string[]);
    return list.sort((a: any, b: any) => {
      for (let i = 0; i < names.length; i++) {
        const option = typeof options === 'number' ? options : (options[i] ?? 0);
        const order = compare(a?.[names[i]], b?.[names[i]], option);
        if (order) return order;
      }
      return 0;
    });
  }

  /** Unused in this project, but kept for extensions. */
  static sort<T>(list: T[], option = 0): T[] {
    return list.sort((a, b) => compare(a, b, option));
  }

  /** Unused in this project, but kept for extensions. */
  static forEach<T>(list: readonly T[], fn: (item: T, index: number) => unknown, owner?: unknown): void {
    for (let i = 0; i < list.length; i++) fn.call(owner, list[i], i);
  }

  /**
   * Inserts an item into a list that is sorted by `key` in ascending order. Items with the same `key` stay before the
   * new one. Returns the index of the new item.
   */
  static bisectInsert<T>(list: T[], item: T, key: keyof T): number {
    const index = bisect(list, item[key], key, true);
    list.splice(index, 0, item);
    return index;
  }

  /**
   * Returns the index of the first item whose `key` equals the value, or −1. The list must be sorted by
   * `key`. Unused in this project, but kept for extensions.
   */
  static bisectFind<T, K extends keyof T>(list: readonly T[], value: T[K], key: K): number {
    const index = bisect(list, value, key, false);
    return index < list.length && list[index][key] === value ? index : -1;
  }
}

/**
 * Returns the index of the first item whose key is greater than or equal to the value. With `after`, the key has to be
 * greater.
 */
function bisect<T, K extends keyof T>(list: readonly T[], value: T[K], key: K, after: boolean): number {
  let low = 0;
  let high = list.length;
  while (low < high) {
    const middle = (low + high) >>> 1;
    const other = list[middle][key];
    if (other < value || (after && other === value)) low = middle + 1;
    else high = middle;
  }
  return low;
}

classes.register('core.ArrayUtils', ArrayUtils);
