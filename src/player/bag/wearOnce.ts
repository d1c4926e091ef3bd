import { use } from '#platform/core/classes';
import { engineTime } from '#platform/core/clock';

/** So long an answer is waited for. */
const ANSWER_MS = 3000;
const asked = new WeakMap<object, number>();

/**
 * Asks for a piece of the bag to be worn. The request names only its place, where the piece that was worn will lie: a
 * second one, of two quick taps, would put that back on.
 */
export function wearOnce(idx: number, ask: () => void): void {
  const piece = use('BagItems')?.getItemByIdx(idx);
  const now = engineTime();
  if (piece && now - (asked.get(piece) ?? Number.NEGATIVE_INFINITY) < ANSWER_MS) return;
  if (piece) asked.set(piece, now);
  ask();
}
