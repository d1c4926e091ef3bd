import { classes } from './classes';

const isSet = (value: unknown): boolean => value !== undefined && value !== null;

/**
 * A map that treats 7 and "7" as the same key. Keys that are whole numbers come first, in ascending order. `length` and
 * `hasKey` ignore keys whose value is null or undefined. Unused in this project, but kept for extensions.
 */
export class HashMap<T = any> {
  #map: Record<string, T> = Object.create(null);
  #count = 0;

  get length(): number {
    return this.#count;
  }

  add(key: string | number, value: T): void {
    if (this.hasKey(key)) this.#count--;
    if (isSet(value)) this.#count++;
    this.#map[key] = value;
  }

  hasKey(key: string | number): boolean {
    return isSet(this.#map[key]);
  }

  getValue(key: string | number): T | undefined {
    return this.#map[key];
  }

  /** Returns the removed value. */
  removeKey(key: string | number): T | undefined {
    const value = this.#map[key];
    if (isSet(value)) this.#count--;
    delete this.#map[key];
    return value;
  }

  /** Returns the internal record. */
  getMap(): Record<string, T> {
    return this.#map;
  }

  keySet(): string[] {
    return Object.keys(this.#map);
  }

  valueSet(): T[] {
    return Object.values(this.#map);
  }

  clear(): void {
    this.#map = Object.create(null);
    this.#count = 0;
  }
}

classes.register('core.HashMap', HashMap);
