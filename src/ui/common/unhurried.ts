import { engineTime } from '#platform/core/clock';

/** By then the answer to a request has come, and closed its window or changed what it shows. */
const ANSWER_MS = 700;

/** A deed that costs something: a double tap does it once, since the second comes before the answer. */
export function unhurried(deed: () => unknown): () => void {
  // The clock may begin below 0.
  let next = Number.NEGATIVE_INFINITY;
  return () => {
    const now = engineTime();
    if (now < next) return;
    next = now + ANSWER_MS;
    deed();
  };
}
