/** The part of a turntable by which its spins are priced. */
export interface Round {
  /** Spins since it began, and those it has; 0 for no end. */
  readonly num: number;
  readonly resetNum: number;
}

/** The next spins by the list of a round's prices. Its last one holds for all further spins. */
export function priceOf(prices: readonly number[], { num, resetNum }: Round, times: number): number {
  let sum = 0;
  for (let spin = num, left = times; left > 0; left--) {
    sum += prices[Math.min(spin, prices.length - 1)] ?? 0;
    spin++;
    if (resetNum > 0 && spin >= resetNum) spin = 0;
  }
  return sum;
}
