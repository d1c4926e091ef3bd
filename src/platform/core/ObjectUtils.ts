import { classes } from './classes';
import { looseEqual } from './looseEqual';

type Rec<T = any> = Record<string, T>;

const isRecord = (value: unknown): value is Rec =>
  Object.prototype.toString.call(value) === '[object Object]';

/**
 * Sets an own property, even if its name is "__proto__", which would otherwise change the record's prototype.
 */
function put(record: Rec, key: string, value: unknown): void {
  if (key in Object.prototype) {
    Object.defineProperty(record, key, { value, writable: true, enumerable: true, configurable: true });
  } else {
    record[key] = value;
  }
}

/** Returns the record's own fields, then the getters of its class. */
function readableKeys(record: Rec): string[] {
  const own = Object.keys(record);
  let type = Object.getPrototypeOf(record);
  if (!type || type === Object.prototype) return own;
  const keys = new Set(own);
  while (type && type !== Object.prototype) {
    for (const [key, member] of Object.entries(Object.getOwnPropertyDescriptors(type))) {
      if (member.get && key !== '__proto__') keys.add(key);
    }
    type = Object.getPrototypeOf(type);
  }
  return [...keys];
}

/**
 * Functions for records from tables and JSON. Whole-number keys come first, in ascending order, then the
 * others in the order of adding. Unused in this project, but kept for extensions.
 */
export class ObjectUtils {
  static isEmpty(record: object | null | undefined): boolean {
    for (const key in record) if (Object.hasOwn(record, key)) return false;
    return true;
  }

  static getCount(record: object | null | undefined): number {
    return Object.keys(record ?? {}).length;
  }

  static getKeys(record: object | null | undefined): string[] {
    return Object.keys(record ?? {});
  }

  /** Returns all values, or one field of each value. */
  static getValues<T>(record: Record<string | number, T> | null | undefined): T[];
  static getValues<T, F extends keyof T>(
    record: Record<string | number, T> | null | undefined,
    field: F,
  ): T[F][];
  static getValues(record: Rec | null | undefined, field?: PropertyKey): unknown[] {
    const values = Object.values(record ?? {});
    return field === undefined ? values : values.map(value => value?.[field]);
  }

  static clear(record: Rec): void {
    for (const key of Object.keys(record)) delete record[key];
  }

  /**
   * Returns the first key whose value equals `value`. With `field`, compares this field of each value instead. 7 and
   * "7" are equal.
   */
  static find(record: Rec | null | undefined, value: unknown, field?: string): string | undefined {
    return Object.keys(record ?? {}).find(key =>
      looseEqual(field === undefined ? record![key] : record![key]?.[field], value),
    );
  }

  /**
   * Removes the first entry with this value, or all of them if `all` is true. Compares the values in the same way as
   * `find`. Returns the number of removed entries.
   */
  static remove(record: Rec, value: unknown, field?: string, all = false): number {
    let count = 0;
    for (const key of Object.keys(record)) {
      if (!looseEqual(field === undefined ? record[key] : record[key]?.[field], value)) continue;
      delete record[key];
      count++;
      if (!all) break;
    }
    return count;
  }

  /** Copies the entries of `source` into `target`, or into a copy of `target` if `copy` is true. */
  static merge<T extends object, S extends object>(target: T, source: S, copy = false): T & S {
    const merged: Rec = copy ? ObjectUtils.clone(target) : target;
    for (const [key, value] of Object.entries(source)) put(merged, key, value);
    return merged as T & S;
  }

  /**
   * Returns a plain copy, including the values of getters. With `deep`, nested records and lists are copied
   * as well; circular references are kept.
   */
  static clone<T>(value: T, deep = false): T {
    return copyOf(value, deep, new Map()) as T;
  }

  /** Formats a value for the log, with `depth` nested levels. `bare` leaves out the outer brackets. */
  static formatString(value: unknown, depth = 0, bare = false): string {
    if (value === null || value === undefined) return 'null';
    if (typeof value === 'function') return '<Function>';
    if (typeof value === 'string') return JSON.stringify(value);
    if (typeof value !== 'object') return String(value);
    const list = Array.isArray(value) ? value : undefined;
    const inner = (item: unknown) => ObjectUtils.formatString(item, depth - 1);
    let text = '..';
    if (ObjectUtils.isEmpty(value)) text = '';
    else if (depth > 0 && list) text = list.map(inner).join(', ');
    else if (depth > 0) {
      const parts = Object.entries(value).map(([key, item]) => `${key}:${inner(item)}`);
      text = parts.sort().join(', ');
    }
    if (bare) return text;
    return list ? `[${text}]` : `{${text}}`;
  }
}

function copyOf(value: unknown, deep: boolean, done: Map<unknown, unknown>): unknown {
  if (!Array.isArray(value) && !isRecord(value)) return value;
  const known = done.get(value);
  if (known) return known;
  const copy: any = Array.isArray(value) ? [] : {};
  done.set(value, copy);
  const inner = (item: unknown) => (deep ? copyOf(item, deep, done) : item);
  if (Array.isArray(value)) for (const item of value) copy.push(inner(item));
  else for (const key of readableKeys(value)) put(copy, key, inner(value[key]));
  return copy;
}

classes.register('core.ObjectUtils', ObjectUtils);
