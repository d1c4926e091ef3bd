import type { Item } from '../items';

/**
 * Returns a sorted copy of the items. `ranksOf` returns the ranks of an item, the most important rank first.
 * Lower ranks come first, so negate a rank to sort in descending order. Unlike a comparer of `inOrder`, it calls
 * `ranksOf` only once for each item, because the power of an item takes long to calculate.
 */
export function ranked<T>(items: Iterable<T>, ranksOf: (item: T) => readonly number[]): T[] {
  const rows = Array.from(items, item => ({ item, ranks: ranksOf(item) }));
  rows.sort((a, b) => {
    for (let i = 0; i < a.ranks.length; i++) if (a.ranks[i] !== b.ranks[i]) return a.ranks[i] - b.ranks[i];
    return 0;
  });
  return rows.map(({ item }) => item);
}

export const usableFirst = (items: readonly Item[]): Item[] =>
  ranked(items, item => [item.itemCanUse ? 0 : 1, item.subType, -item.quality, item.id, item.idx]);

/** Sorts equipment: wearable items first. Both groups are sorted by descending power. */
export const strongestFirst = (items: readonly Item[]): Item[] =>
  ranked(items, item => [item.canUse ? 0 : 1, -item.ability, -item.equipLevel, item.id]);
