import { use } from '#platform/core/classes';

/** Counts open announcements of functions. While there is one, gains of money and power aren't shown. */
export function countSpecialWindow(change: 1 | -1): void {
  const state = use('GameStatic');
  if (!state) return;
  state.specialUICount += change;
}
