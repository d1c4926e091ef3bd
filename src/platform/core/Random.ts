import { classes } from './classes';

// Constants of the linear congruential generator. All clients of a fight must use the same ones.
const FACTOR = 9301;
const SUMMAND = 49297;
const MODULUS = 233280;

/** A position in pixels, compatible with the points of all display classes. */
export interface PointLike {
  x: number;
  y: number;
}

/**
 * The random number generator of fights. The same seed gives the same sequence on every client. The static
 * members use one shared generator.
 */
export class Random {
  static readonly #shared = new Random();
  #value: number | undefined;

  constructor(seed?: number) {
    this.#value = seed;
  }

  /** Current state of the generator. Until a seed is set or a number was drawn, it is the time in milliseconds. */
  get seed(): number {
    return typeof this.#value === 'number' && !Number.isNaN(this.#value) ? this.#value : Date.now();
  }
  set seed(seed: number) {
    this.#value = seed;
  }

  /** Returns a number from `low` up to, but not including, `high`. If `high` is 0, it counts as 1. */
  range(low = 0, high = 1): number {
    // With a time as seed, the product is too large for an exact floating-point number. All clients round it in the
    // same way.
    const seed = (FACTOR * this.seed + SUMMAND) % MODULUS;
    this.#value = seed;
    return low + (seed / MODULUS) * ((high || 1) - low);
  }

  random(): number {
    return this.range();
  }

  onUnitCircle(): PointLike {
    const angle = (this.range(0, 360) * Math.PI) / 180;
    return { x: Math.cos(angle), y: Math.sin(angle) };
  }

  /** Returns a random point in the unit circle. Points near the centre are more likely. */
  insideUnitCircle(): PointLike {
    const { x, y } = this.onUnitCircle();
    const radius = this.range();
    return { x: radius * x, y: radius * y };
  }

  static get seed(): number {
    return Random.#shared.seed;
  }
  static set seed(seed: number) {
    Random.#shared.seed = seed;
  }

  static range(low?: number, high?: number): number {
    return Random.#shared.range(low, high);
  }

  /** Unused in this project, but kept for extensions. */
  static random(): number {
    return Random.#shared.random();
  }

  /** Unused in this project, but kept for extensions. */
  static onUnitCircle(): PointLike {
    return Random.#shared.onUnitCircle();
  }

  /** Unused in this project, but kept for extensions. */
  static insideUnitCircle(): PointLike {
    return Random.#shared.insideUnitCircle();
  }
}

classes.register('core.Random', Random);
