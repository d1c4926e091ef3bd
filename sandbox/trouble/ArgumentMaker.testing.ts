/*
 * Builds a random value for a wire type. `make` calls itself for list items and struct fields
 * until it reaches simple types. All choices come from one seeded generator, so the same seed with
 * the same sequence of calls and supplies repeats the same arguments.
 */
import { Random } from '#platform/core/Random';
import { ListType, StructType, type WireType } from '#platform/core/remote/types';

export interface Supply {
  readonly numbers: readonly number[];
  readonly texts: readonly string[];
  readonly lengths: readonly number[];
}

/** Texts that often cause errors in programs. */
export const TRAPS = [
  '',
  '__proto__',
  'constructor',
  '-1',
  'null',
  '[]',
  '{"__proto__":{"num":9}}',
  '[-1,1e99]',
  '<b>',
  '\0',
];
/**
 * Integer types without an entry get the range of a signed 32-bit number.
 */
const RANGES: Readonly<Record<string, readonly [low: number, high: number]>> = {
  uint: [0, 2 ** 32 - 1],
  int8: [-128, 127],
  uint8: [0, 255],
};

/**
 * Creates random arguments for calls between client and server. Each argument has the correct type. The parameter
 * `supply` of `make` contains the possible values.
 */
export class ArgumentMaker {
  readonly #chance: Random;

  constructor(seed: number) {
    this.#chance = new Random(seed);
  }

  /**
   * The list mustn't be empty, or the result is `undefined`.
   */
  pick<T>(list: readonly T[]): T {
    return list[Math.floor(this.#chance.random() * list.length)];
  }

  make(type: WireType, supply: Supply): unknown {
    const { name } = type;
    if (type instanceof ListType || name === 'array') {
      // A function, so that each item is drawn anew.
      const one = () => (type instanceof ListType ? this.make(type.item, supply) : this.pick(supply.numbers));
      return Array.from({ length: this.pick(supply.lengths) }, one);
    }
    if (type instanceof StructType)
      return Object.fromEntries(type.fields.map(field => [field.name, this.make(field.type, supply)]));
    if (name === 'ar') return new Uint8Array([1, 2]);
    if (name === 'string' || name === 'lstring') return this.pick(supply.texts);
    const number = this.pick(supply.numbers);
    if (name === 'bool') return number > 0;
    if (name === 'float' || name === 'double') return number + this.pick([0, 0.5]);
    const [low, high] = RANGES[name] ?? [-(2 ** 31), 2 ** 31 - 1];
    // Moves the number to the nearest limit: for `uint8`, 300 becomes 255 and -1 becomes 0.
    return Math.max(low, Math.min(high, number));
  }
}
