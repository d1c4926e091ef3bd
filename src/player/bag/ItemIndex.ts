import type { Item } from '../items';

/** Entries of the bag by a key that several may share, in the order in which they came. */
export class ItemIndex {
  private readonly groups = new Map<number, Set<Item>>();

  /** Items without a key are left out. */
  constructor(private readonly keyOf: (item: Item) => number | undefined) {}

  add(item: Item): void {
    const key = this.keyOf(item);
    if (key === undefined) return;
    const group = this.groups.get(key);
    if (group) group.add(item);
    else this.groups.set(key, new Set([item]));
  }

  delete(item: Item): void {
    const key = this.keyOf(item)!;
    const group = this.groups.get(key);
    group?.delete(item);
    if (group?.size === 0) this.groups.delete(key);
  }

  clear(): void {
    this.groups.clear();
  }

  /** A fresh list, which callers may sort and cut. */
  get(key: number): Item[] {
    return [...(this.groups.get(key) ?? [])];
  }

  count(key: number): number {
    return this.groups.get(key)?.size ?? 0;
  }

  /** All lists, by rising key. */
  get sorted(): Item[][] {
    return [...this.groups].sort(([a], [b]) => a - b).map(([, group]) => [...group]);
  }
}
