import { classes } from '#platform/core/classes';

const double = new Float64Array(1);
/**
 * The bits of `double` as two integers. The first one contains the lower 32 bits, because all browsers use
 * little-endian order.
 */
const words = new Uint32Array(double.buffer);

/** Encodes a number by combining its bits with a key. Encoding the result again returns the original number. */
export class XorDouble {
  static #high = 0;
  static #low = 0;

  static init(high: number, low: number): void {
    XorDouble.#high = high;
    XorDouble.#low = low;
  }

  static encode(value: number): number {
    if (!Number.isFinite(value)) return value;
    double[0] = value;
    words[1] ^= XorDouble.#high;
    words[0] ^= XorDouble.#low;
    // JavaScript engines may change the bits of NaN. So a value whose encoded form would be NaN or infinite is returned
    // unchanged.
    return Number.isFinite(double[0]) ? double[0] : value;
  }

  static decode(value: number): number {
    return XorDouble.encode(value);
  }
}

classes.register('XorDouble', XorDouble);
