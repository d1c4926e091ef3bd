import type { Container } from 'pixi.js';
import { LONGEST_GLIDE } from './BaseMapLayer';

interface Way {
  readonly object: Container;
  x: number;
  y: number;
  /** From the place of the last step to that of this one. */
  dx: number;
  dy: number;
  /** The step that saw it last. */
  step: number;
}

/**
 * The world moves in 24 steps a second, the screen is drawn 60 times: between two steps this draws everything on its
 * way. Objects stand where the step has put them; what is drawn is shifted by their pivot.
 */
export class Glide {
  private readonly ways = new Map<Container, Way>();
  private steps = 0;

  /** Tells what a step has moved. To be called for each object, after the step. */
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

  /** After the last object of a step: lets go of what was not there any more. */
  endStep(): void {
    for (const { object, step } of this.ways.values()) if (step !== this.steps) this.drop(object);
    this.steps++;
  }

  /** A share of 0 is the place of the last step, 1 that of this one. */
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
