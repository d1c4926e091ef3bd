import { use } from '#platform/core/classes';
import { engineTime } from '#platform/core/clock';

/** Milliseconds in which a second request for the same item is ignored. */
const ANSWER_MS = 3000;
const asked = new WeakMap<object, number>();

/**
 * Requests to equip an item, but only once for two quick taps. The request contains the item's place, which
 * holds the previous equipment afterwards, so a second request would put that back on.
 */
export function wearOnce(idx: number, ask: () => void): void {
  const piece = use('BagItems')?.getItemByIdx(idx);
  const now = engineTime();
  if (piece && now - (asked.get(piece) ?? Number.NEGATIVE_INFINITY) < ANSWER_MS) return;
  if (piece) asked.set(piece, now);
  ask();
}
