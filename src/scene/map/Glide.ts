import type { Container } from 'pixi.js';
import { LONGEST_GLIDE } from './BaseMapLayer';

interface Way {
  readonly object: Container;
  x: number;
  y: number;
  /** Horizontal distance between the positions in the last two steps. */
  dx: number;
  dy: number;
  /** Number of the last step in which the object was displayed. */
  step: number;
}

/**
 * Smooths the movement of objects. A scene has 24 steps per second, but the screen is updated 60 times per
 * second. Objects have the position of the last step. Between two steps, their `pivot` is changed to display
 * them at an earlier position.
 */
export class Glide {
  readonly #ways = new Map<Container, Way>();
  #steps = 0;

  /** Stores the new position of an object. Must be called for each object in each step. */
  follow(object: Container): void {
    const { x, y } = object.position;
    const way = this.#ways.get(object);
    if (!way) {
      this.#ways.set(object, { object, x, y, dx: 0, dy: 0, step: this.#steps });
      return;
    }
    way.dx = x - way.x;
    way.dy = y - way.y;
    if (Math.abs(way.dx) > LONGEST_GLIDE || Math.abs(way.dy) > LONGEST_GLIDE) way.dx = way.dy = 0;
    way.x = x;
    way.y = y;
    way.step = this.#steps;
  }

  /** Removes the objects for which `follow` wasn't called in this step. */
  endStep(): void {
    for (const { object, step } of this.#ways.values()) if (step !== this.#steps) this.#drop(object);
    this.#steps++;
  }

  /**
   * Displays all objects between their last two positions. A `share` of 0 is the earlier position, 1 the
   * later one.
   */
  draw(share: number): void {
    const left = 1 - share;
    for (const { object, dx, dy } of this.#ways.values()) {
      const { pivot } = object;
      const x = dx * left;
      const y = dy * left;
      if (pivot.x !== x || pivot.y !== y) pivot.set(x, y);
    }
  }

  clear(): void {
    for (const object of this.#ways.keys()) this.#drop(object);
  }

  #drop(object: Container): void {
    this.#ways.delete(object);
    if (!object.destroyed) object.pivot.set(0, 0);
  }
}
