interface Ranked {
  readonly id: number;
  readonly sortId: number;
  readonly quality: number;
  readonly isActive: boolean;
  readonly isBattle: boolean;
}

const bySortId = (a: Ranked, b: Ranked) => a.sortId - b.sortId || a.id - b.id;

/** Sorts companions: first the one in battle, then the others from the highest to the lowest quality. */
export function ranked<R extends Ranked>(list: readonly R[]): R[] {
  const sorted = list.toSorted((a, b) => b.quality - a.quality || bySortId(a, b));
  return [...sorted.filter(({ isBattle }) => isBattle), ...sorted.filter(({ isBattle }) => !isBattle)];
}

/** Sorts inactive companions from the lowest to the highest quality. */
export const sortedInactive = <R extends Ranked>(list: readonly R[]): R[] =>
  list.toSorted((a, b) => a.quality - b.quality || bySortId(a, b));

export const inListOrder = <R extends Ranked>(list: readonly R[]): R[] => [
  ...ranked(list.filter(({ isActive }) => isActive)),
  ...sortedInactive(list.filter(({ isActive }) => !isActive)),
];
