import { engineTime } from '#platform/core/clock';
import { BagItems } from './BagItems';

/** Milliseconds in which a second request for the same item is ignored. */
const ANSWER_MS = 3000;
const asked = new WeakMap<object, number>();

/**
 * Calls `ask` to put on an item, unless this was requested a moment ago. After the first request, the place
 * `idx` contains the previous equipment. A second request would put the previous equipment on again.
 */
export function wearOnce(idx: number, ask: () => void): void {
  const piece = BagItems.in?.getItemByIdx(idx);
  const now = engineTime();
  if (piece && now - (asked.get(piece) ?? Number.NEGATIVE_INFINITY) < ANSWER_MS) return;
  if (piece) asked.set(piece, now);
  ask();
}
