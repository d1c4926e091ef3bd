import { inOrder } from '#data/Claims';

interface Ranked {
  readonly id: number;
  readonly sortId: number;
  readonly quality: number;
  readonly isActive: boolean;
  readonly isBattle: boolean;
}

/** Sorts companions: first the one in battle, then the others from the highest to the lowest quality. */
export const ranked = <R extends Ranked>(list: readonly R[]): R[] =>
  list.toSorted(
    inOrder(
      ({ isBattle }) => (isBattle ? 0 : 1),
      ({ quality }) => -quality,
      ({ sortId }) => sortId,
      ({ id }) => id,
    ),
  );

/** Sorts inactive companions from the lowest to the highest quality. */
const sortedInactive = <R extends Ranked>(list: readonly R[]): R[] =>
  list.toSorted(
    inOrder(
      ({ quality }) => quality,
      ({ sortId }) => sortId,
      ({ id }) => id,
    ),
  );

/** Sorts active companions first. */
export const inListOrder = <R extends Ranked>(list: readonly R[]): R[] => [
  ...ranked(list.filter(({ isActive }) => isActive)),
  ...sortedInactive(list.filter(({ isActive }) => !isActive)),
];
