import { classes } from './classes';
import { Functor, type RandomSource } from './Functor';
import type { PointLike } from './Random';

export const isNumber = (value: unknown): value is number =>
  typeof value === 'number' && !Number.isNaN(value);

/**
 * Functions for limits, random numbers and number formats. Without a `generator`, random numbers come from
 * `Math.random`.
 */
export class NumberUtils {
  /** Unused in this project, but kept for extensions. */
  static equal(a: number, b: number, tolerance = 1e-8): boolean {
    return Math.abs(a - b) < tolerance;
  }

  /** Checks whether min ≤ value ≤ max. A missing bound is ignored. Unused in this project, but kept for extensions. */
  static between(value: number, min?: number, max?: number): boolean {
    return !(isNumber(min) && value < min) && !(isNumber(max) && value > max);
  }

  /** Returns the value limited to the range. If `min` is greater than `max`, returns `min`. */
  static limit(value: number, min?: number, max?: number): number {
    const capped = isNumber(max) ? Math.min(value, max) : value;
    return isNumber(min) ? Math.max(capped, min) : capped;
  }

  static rand(low: number, high: number, generator?: RandomSource): number {
    return low + (high - low) * Functor.random(generator);
  }

  /** Returns a random integer from `low` to `high`, both included. */
  static randInt(low: number, high: number, generator?: RandomSource): number {
    return low + Math.floor((high - low + 1) * Functor.random(generator));
  }

  /**
   * Returns a random point in a circle around 0, uniformly distributed. Unused in this project, but kept for
   * extensions.
   */
  static randPoint(radius: number, generator?: RandomSource): PointLike {
    const distance = radius * Math.sqrt(Functor.random(generator));
    const angle = 2 * Math.PI * Functor.random(generator);
    return { x: distance * Math.cos(angle), y: distance * Math.sin(angle) };
  }

  /**
   * Formats a number. Without decimals, halves are rounded up: 2.5 gives "3", and −2.5 gives "-2". Unused in this
   * project, but kept for extensions.
   */
  static toFixed(value: number, decimals = 0): string {
    return decimals ? value.toFixed(Math.min(decimals, 20)) : String(Math.round(value));
  }
}

classes.register('core.NumberUtils', NumberUtils);
