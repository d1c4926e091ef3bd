import { classes } from './classes';

const isSet = (value: unknown): boolean => value !== undefined && value !== null;

/**
 * Values by key, counted. Keys are texts: 7 and "7" are one, and whole numbers come first, ascending.
 * A key without a value counts as absent.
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

  /** Nothing in this game asks for it. */
  getValue(key: string | number): T | undefined {
    return this.map[key];
  }

  /** Gives the value that was removed. Nothing in this game asks for it. */
  removeKey(key: string | number): T | undefined {
    const value = this.map[key];
    if (isSet(value)) this.count--;
    delete this.map[key];
    return value;
  }

  /** The record underneath. Nothing in this game asks for it. */
  getMap(): Record<string, T> {
    return this.map;
  }

  /** Nothing in this game asks for it. */
  keySet(): string[] {
    return Object.keys(this.map);
  }

  /** Nothing in this game asks for it. */
  valueSet(): T[] {
    return Object.values(this.map);
  }

  clear(): void {
    this.map = Object.create(null);
    this.count = 0;
  }
}

classes.register('core.HashMap', HashMap);
