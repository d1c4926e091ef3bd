/** The current round of a turntable. */
export interface Round {
  /** Spins since the round began. */
  readonly num: number;
  /** Spins in a round; 0 if rounds don't end. */
  readonly resetNum: number;
}

/** Returns the price of the next spins. `prices` has one for each spin of a round; the last is also for all later ones. */
export function priceOf(prices: readonly number[], { num, resetNum }: Round, times: number): number {
  let sum = 0;
  for (let spin = num, left = times; left > 0; left--) {
    sum += prices[Math.min(spin, prices.length - 1)] ?? 0;
    spin++;
    if (resetNum > 0 && spin >= resetNum) spin = 0;
  }
  return sum;
}
