import { classes } from '#platform/core/classes';

const double = new Float64Array(1);
/** Its halves, the lower one first: every machine that runs a browser stores numbers so. */
const words = new Uint32Array(double.buffer);

/** Mixes the bits of a number with a key; the same once more gives the number back. */
export class XorDouble {
  private static high = 0;
  private static low = 0;

  static init(high: number, low: number): void {
    XorDouble.high = high;
    XorDouble.low = low;
  }

  static encode(value: number): number {
    if (!Number.isFinite(value)) return value;
    double[0] = value;
    words[1] ^= XorDouble.high;
    words[0] ^= XorDouble.low;
    // Engines don't keep the bits of what is not a number. The few values that would end there stay as they are.
    return Number.isFinite(double[0]) ? double[0] : value;
  }

  static decode(value: number): number {
    return XorDouble.encode(value);
  }
}

classes.register('XorDouble', XorDouble);
