import type { Item } from '../items';

/**
 * Items of the bag, grouped by a key such as the item's type. Each group is sorted by the time of arrival.
 */
export class ItemIndex {
  readonly #groups = new Map<number, Set<Item>>();

  /** Items for which `keyOf` returns undefined aren't indexed. */
  constructor(private readonly keyOf: (item: Item) => number | undefined) {}

  add(item: Item): void {
    const key = this.keyOf(item);
    if (key === undefined) return;
    const group = this.#groups.get(key);
    if (group) group.add(item);
    else this.#groups.set(key, new Set([item]));
  }

  delete(item: Item): void {
    const key = this.keyOf(item);
    if (key === undefined) return;
    const group = this.#groups.get(key);
    group?.delete(item);
    if (group?.size === 0) this.#groups.delete(key);
  }

  clear(): void {
    this.#groups.clear();
  }

  /** Returns the items with this key in a new list, which callers can change. */
  get(key: number): Item[] {
    return [...(this.#groups.get(key) ?? [])];
  }

  count(key: number): number {
    return this.#groups.get(key)?.size ?? 0;
  }

  /** Groups of items, sorted by key in ascending order. */
  get sorted(): Item[][] {
    return [...this.#groups].sort(([a], [b]) => a - b).map(([, group]) => [...group]);
  }
}
