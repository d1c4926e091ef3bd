/** The current round of a turntable. */
export interface Round {
  /** Number of spins so far in this round. */
  readonly num: number;
  /** Number of spins in a whole round; 0 if the round never ends. */
  readonly resetNum: number;
}

/**
 * Returns the total price of the next spins. `prices` contains the price of each spin in a round. Spins after the last
 * entry cost as much as the last entry.
 */
export function priceOf(prices: readonly number[], { num, resetNum }: Round, times: number): number {
  let sum = 0;
  for (let spin = num, left = times; left > 0; left--) {
    sum += prices[Math.min(spin, prices.length - 1)] ?? 0;
    spin++;
    if (resetNum > 0 && spin >= resetNum) spin = 0;
  }
  return sum;
}
