import { use } from '#platform/core/classes';

/** While such a window is up, no notices of power and money come over it. */
export function countSpecialWindow(change: 1 | -1): void {
  const state = use('GameStatic');
  if (!state) return;
  state.specialUICount += change;
}
