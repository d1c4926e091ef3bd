/** Set of numbers that a pattern such as "1,3,5-*" describes. Invalid parts of the pattern are ignored. */
export class CronPattern {
  static readonly #known = new Map<string, CronPattern>();
  readonly #ranges: readonly (readonly [low: number, high: number])[];

  private constructor(text: string) {
    this.#ranges = text.split(',').map(readRange);
  }

  static of(text: string): CronPattern {
    let pattern = CronPattern.#known.get(text);
    if (!pattern) {
      pattern = new CronPattern(text);
      CronPattern.#known.set(text, pattern);
    }
    return pattern;
  }

  matches(value: number): boolean {
    for (const [low, high] of this.#ranges) if (low <= value && value <= high) return true;
    return false;
  }

  /** Returns the largest number of the pattern that is not above `value`. Returns -Infinity if there is none. */
  atOrBefore(value: number): number {
    let found = Number.NEGATIVE_INFINITY;
    for (const [low, high] of this.#ranges) {
      const last = Math.floor(Math.min(high, value));
      if (last >= low && last > found) found = last;
    }
    return found;
  }

  /** Returns the smallest number of the pattern that is not below `value`. Returns Infinity if there is none. */
  atOrAfter(value: number): number {
    let found = Number.POSITIVE_INFINITY;
    for (const [low, high] of this.#ranges) {
      const first = Math.ceil(Math.max(low, value));
      if (first <= high && first < found) found = first;
    }
    return found;
  }
}

const NOTHING = [Number.NaN, Number.NaN] as const;

function readRange(item: string): readonly [number, number] {
  if (item === '*') return [Number.NEGATIVE_INFINITY, Number.POSITIVE_INFINITY];
  const bounds = item.split('-');
  if (bounds.length === 1) return [Number(item), Number(item)];
  const [low, high] = bounds;
  if (bounds.length > 2 || (low === '*' && high === '*')) return NOTHING;
  return [
    low === '*' ? Number.NEGATIVE_INFINITY : Number(low),
    high === '*' ? Number.POSITIVE_INFINITY : Number(high),
  ];
}
