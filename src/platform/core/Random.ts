import { classes } from './classes';

/** A place in the plane, in the form that every display class understands. */
export interface PointLike {
  x: number;
  y: number;
}

/**
 * The generator that fights draw from: the same seed and the same order of draws give the same values on
 * every client. The class itself is one shared generator besides.
 */
export class Random {
  private static readonly shared = new Random();
  private value: number | undefined;

  constructor(seed?: number) {
    this.value = seed;
  }

  /** Without one, the wall clock's milliseconds. */
  get seed(): number {
    return typeof this.value === 'number' && !Number.isNaN(this.value) ? this.value : Date.now();
  }
  set seed(seed: number) {
    this.value = seed;
  }

  /** From `low` up to but not including `high`; a `high` of 0 counts as missing. */
  range(low = 0, high = 1): number {
    // Doubles throughout: a first step from the wall clock is rounded, and must be rounded alike everywhere.
    const seed = (9301 * this.seed + 49297) % 233280;
    this.value = seed;
    return low + (seed / 233280) * ((high || 1) - low);
  }

  random(): number {
    return this.range();
  }

  onUnitCircle(): PointLike {
    const angle = (this.range(0, 360) * Math.PI) / 180;
    return { x: Math.cos(angle), y: Math.sin(angle) };
  }

  /** Not uniform: the points crowd towards the centre. */
  insideUnitCircle(): PointLike {
    const { x, y } = this.onUnitCircle();
    const radius = this.range();
    return { x: radius * x, y: radius * y };
  }

  static get seed(): number {
    return Random.shared.seed;
  }
  static set seed(seed: number) {
    Random.shared.seed = seed;
  }

  static range(low?: number, high?: number): number {
    return Random.shared.range(low, high);
  }

  static random(): number {
    return Random.shared.random();
  }

  static onUnitCircle(): PointLike {
    return Random.shared.onUnitCircle();
  }

  static insideUnitCircle(): PointLike {
    return Random.shared.insideUnitCircle();
  }
}

classes.register('core.Random', Random);
