import { classes } from './classes';

const isSet = (value: unknown): boolean => value !== undefined && value !== null;

/**
 * A map that treats 7 and "7" as the same key. Keys that are whole numbers come first, in ascending order. `length` and
 * `hasKey` ignore keys whose value is null or undefined.
 */
export class HashMap<T = any> {
  private map: Record<string, T> = Object.create(null);
  private count = 0;

  get length(): number {
    return this.count;
  }

  add(key: string | number, value: T): void {
    this.count += Number(isSet(value)) - Number(this.hasKey(key));
    this.map[key] = value;
  }

  hasKey(key: string | number): boolean {
    return isSet(this.map[key]);
  }

  /** Unused in this project, but kept for extensions. */
  getValue(key: string | number): T | undefined {
    return this.map[key];
  }

  /** Returns the removed value. Unused in this project, but kept for extensions. */
  removeKey(key: string | number): T | undefined {
    const value = this.map[key];
    if (isSet(value)) this.count--;
    delete this.map[key];
    return value;
  }

  /** Returns the internal record. Unused in this project, but kept for extensions. */
  getMap(): Record<string, T> {
    return this.map;
  }

  /** Unused in this project, but kept for extensions. */
  keySet(): string[] {
    return Object.keys(this.map);
  }

  /** Unused in this project, but kept for extensions. */
  valueSet(): T[] {
    return Object.values(this.map);
  }

  clear(): void {
    this.map = Object.create(null);
    this.count = 0;
  }
}

classes.register('core.HashMap', HashMap);
