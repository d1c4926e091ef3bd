import { classes } from './classes';
import { Functor, type RandomSource } from './Functor';
import type { PointLike } from './Random';

const isBound = (bound: unknown): bound is number => typeof bound === 'number' && !Number.isNaN(bound);

/** The random ones draw from the generator, or from the platform's own source without one. */
export class NumberUtils {
  /** Nothing in this game asks for it. */
  static equal(a: number, b: number, tolerance = 1e-8): boolean {
    return Math.abs(a - b) < tolerance;
  }

  /** Both bounds included; a missing one is open. */
  static between(value: number, min?: number, max?: number): boolean {
    return !(isBound(min) && value < min) && !(isBound(max) && value > max);
  }

  /** With crossed bounds, `min` wins. */
  static limit(value: number, min?: number, max?: number): number {
    const capped = isBound(max) ? Math.min(value, max) : value;
    return isBound(min) ? Math.max(capped, min) : capped;
  }

  static rand(low: number, high: number, generator?: RandomSource): number {
    return low + (high - low) * Functor.random(generator);
  }

  /** A whole number, both ends included. */
  static randInt(low: number, high: number, generator?: RandomSource): number {
    return low + Math.floor((high - low + 1) * Functor.random(generator));
  }

  /** Uniform over the disc. Nothing in this game asks for it. */
  static randPoint(radius: number, generator?: RandomSource): PointLike {
    const distance = radius * Math.sqrt(Functor.random(generator));
    const angle = 2 * Math.PI * Functor.random(generator);
    return { x: distance * Math.cos(angle), y: distance * Math.sin(angle) };
  }

  /** Without decimals halves go up, also below 0. */
  static toFixed(value: number, decimals = 0): string {
    return decimals ? value.toFixed(Math.min(decimals, 20)) : String(Math.round(value));
  }
}

classes.register('core.NumberUtils', NumberUtils);
