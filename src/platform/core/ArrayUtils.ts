import { classes } from './classes';

/** Any key of a record, getters included. */
type Key<T> = (keyof T & string) | (string & {});

const read = (item: any, key: string): any => item?.[key];

/** Missing values and texts that are no numbers count as 0, so that every pair can be compared. */
function numeric(value: any): number {
  return Number(value ?? 0) || 0;
}

function compare(a: any, b: any, option: number): number {
  const left = option & ArrayUtils.NUMERIC ? numeric(a) : String(a ?? '');
  const right = option & ArrayUtils.NUMERIC ? numeric(b) : String(b ?? '');
  const order = left < right ? -1 : left > right ? 1 : 0;
  return option & ArrayUtils.DESCENDING ? -order : order;
}

export class ArrayUtils {
  /** Options of the sorts, combined with "|". */
  static readonly DESCENDING = 1;
  /** Compares as numbers, flags as 0 and 1; without it values compare as texts. */
  static readonly NUMERIC = 2;

  /**
   * Sorts in place by one key or several, later ones breaking ties; equal items keep their order.
   * One option counts for all keys, a list has one for each.
   */
  static sortOn<T>(
    list: T[],
    keys: Key<T> | readonly Key<T>[],
    options: number | readonly number[] = 0,
  ): T[] {
    const names = typeof keys === 'string' ? [keys] : (keys as readonly string[]);
    return list.sort((a, b) => {
      for (let i = 0; i < names.length; i++) {
        const option = typeof options === 'number' ? options : (options[i] ?? 0);
        const order = compare(read(a, names[i]), read(b, names[i]), option);
        if (order) return order;
      }
      return 0;
    });
  }

  static sort<T>(list: T[], option = 0): T[] {
    return list.sort((a, b) => compare(a, b, option));
  }

  static forEach<T>(list: readonly T[], fn: (item: T, index: number) => unknown, owner?: unknown): void {
    for (let i = 0; i < list.length; i++) fn.call(owner, list[i], i);
  }

  /** Puts the item into a list that ascends by `key`, behind its equals, and gives its place. */
  static bisectInsert<T>(list: T[], item: T, key: keyof T): number {
    const index = bisect(list, item[key], key, true);
    list.splice(index, 0, item);
    return index;
  }

  /** The first item whose `key` equals the value, in a list that ascends by it; −1 without one. Nothing in this game asks for it. */
  static bisectFind<T, K extends keyof T>(list: readonly T[], value: T[K], key: K): number {
    const index = bisect(list, value, key, false);
    return index < list.length && list[index][key] === value ? index : -1;
  }
}

/** The first place whose key is above the value, or at least equal to it without `after`. */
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
