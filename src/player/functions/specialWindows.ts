import { reach } from '#platform/core/classes';

/** While such a window is up, no notices of power and money come over it. */
export function countSpecialWindow(change: 1 | -1): void {
  const state = reach('GameStatic');
  if (state) state.specialUICount += change;
}
