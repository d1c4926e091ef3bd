import type { Item } from '../items';

/**
 * Returns a sorted copy. `ranksOf` returns the ranks of an item, the most important one first. It is called
 * once for each item, because some ranks take long to calculate. Lower ranks come first, so negate a rank to
 * sort in descending order.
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

/** Sorts by strength, wearable items first. */
export const strongestFirst = (items: readonly Item[]): Item[] =>
  ranked(items, item => [item.canUse ? 0 : 1, -item.ability, -item.equipLevel, item.id]);
