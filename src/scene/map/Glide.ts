import type { Container } from 'pixi.js';
import { LONGEST_GLIDE } from './BaseMapLayer';

interface Way {
  readonly object: Container;
  x: number;
  y: number;
  /** Distance between the last two steps. */
  dx: number;
  dy: number;
  /** Number of the last step that contained the object. */
  step: number;
}

/**
 * Smooths movements: scenes advance 24 times per second, the screen is drawn 60 times. Objects keep the position of the
 * last step; their pivot shifts them between two steps.
 */
export class Glide {
  private readonly ways = new Map<Container, Way>();
  private steps = 0;

  /** Records the new position of an object. Called for each object after each step. */
  follow(object: Container): void {
    const { x, y } = object.position;
    const way = this.ways.get(object);
    if (!way) {
      this.ways.set(object, { object, x, y, dx: 0, dy: 0, step: this.steps });
      return;
    }
    way.dx = x - way.x;
    way.dy = y - way.y;
    if (Math.abs(way.dx) > LONGEST_GLIDE || Math.abs(way.dy) > LONGEST_GLIDE) way.dx = way.dy = 0;
    way.x = x;
    way.y = y;
    way.step = this.steps;
  }

  /** Forgets objects that were missing in this step. */
  endStep(): void {
    for (const { object, step } of this.ways.values()) if (step !== this.steps) this.drop(object);
    this.steps++;
  }

  /** Draws the objects between their last two positions. `share` is 0 for the older and 1 for the newer position. */
  draw(share: number): void {
    const left = 1 - share;
    for (const { object, dx, dy } of this.ways.values()) {
      const { pivot } = object;
      const x = dx * left;
      const y = dy * left;
      if (pivot.x !== x || pivot.y !== y) pivot.set(x, y);
    }
  }

  clear(): void {
    for (const object of this.ways.keys()) this.drop(object);
  }

  private drop(object: Container): void {
    this.ways.delete(object);
    if (!object.destroyed) object.pivot.set(0, 0);
  }
}
