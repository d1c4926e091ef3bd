import type { Item } from '../items';

/**
 * A sorted copy. Each item gives its ranks once, the weightiest first: some of them take long to work out. Lower
 * ranks stand in front, so a minus turns one round.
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

/** Of what can be worn, and then of the rest. */
export const strongestFirst = (items: readonly Item[]): Item[] =>
  ranked(items, item => [item.canUse ? 0 : 1, -item.ability, -item.equipLevel, item.id]);
