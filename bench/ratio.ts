/**
 * Returns the time of one function divided by the time of another. The result is the median of many short rounds. Each
 * round runs both functions, and the order changes, so that other programs affect both.
 */
export function ratio(ours: () => void, theirs: () => void, rounds = 400): number {
  const time = (work: () => void) => {
    const begun = performance.now();
    work();
    return performance.now() - begun;
  };
  const shares = Array.from({ length: rounds }, (_, round) => {
    if (round % 2) return time(ours) / time(theirs);
    const other = time(theirs);
    return time(ours) / other;
  });
  return shares.sort((a, b) => a - b)[rounds >> 1];
}
