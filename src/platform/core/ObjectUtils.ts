import { classes } from './classes';
import { looseEqual } from './looseEqual';

type Rec<T = any> = Record<string, T>;

const isRecord = (value: unknown): value is Rec =>
  Object.prototype.toString.call(value) === '[object Object]';

/** As a value of its own, also under a name that would otherwise set the record's prototype. */
function put(record: Rec, key: string, value: unknown): void {
  if (key in Object.prototype) {
    Object.defineProperty(record, key, { value, writable: true, enumerable: true, configurable: true });
  } else {
    record[key] = value;
  }
}

/** The record's own fields, then the computed ones of its class. */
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

/** Records as tables and JSON give them. Whole-number keys come first, ascending, then the others as added. */
export class ObjectUtils {
  static isEmpty(record: object | null | undefined): boolean {
    for (const key in record) if (Object.hasOwn(record, key)) return false;
    return true;
  }

  /** Nothing in this game asks for it. */
  static getCount(record: object | null | undefined): number {
    return Object.keys(record ?? {}).length;
  }

  /** Nothing in this game asks for it. */
  static getKeys(record: object | null | undefined): string[] {
    return Object.keys(record ?? {});
  }

  /** The values, or one field of each. */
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

  /** The first key whose value, or whose value's field, equals the given one; a number equals its text. */
  static find(record: Rec | null | undefined, value: unknown, field?: string): string | undefined {
    return Object.keys(record ?? {}).find(key =>
      looseEqual(field === undefined ? record![key] : record![key]?.[field], value),
    );
  }

  /** Removes the first match, or all of them, and tells how many went. */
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

  /** Writes the source's entries into the target, or into a copy of it. */
  static merge<T extends object, S extends object>(target: T, source: S, copy = false): T & S {
    const merged: Rec = copy ? ObjectUtils.clone(target) : target;
    for (const [key, value] of Object.entries(source)) put(merged, key, value);
    return merged as T & S;
  }

  /**
   * A plain copy, computed fields included. `deep` copies the records and lists inside as well; those that
   * lead back to themselves do so in the copy.
   */
  static clone<T>(value: T, deep = false): T {
    return copyOf(value, deep, new Map()) as T;
  }

  /** For the log: nested values down to `depth`, without the outer brackets when `bare`. */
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
