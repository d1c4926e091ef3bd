import type { Container } from 'pixi.js';
import { LONGEST_GLIDE } from './BaseMapLayer';

interface Move {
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
  readonly #moves = new Map<Container, Move>();
  #steps = 0;

  /** Stores the new position of an object. Must be called for each object in each step. */
  follow(object: Container): void {
    const { x, y } = object.position;
    const move = this.#moves.get(object);
    if (!move) {
      this.#moves.set(object, { object, x, y, dx: 0, dy: 0, step: this.#steps });
      return;
    }
    move.dx = x - move.x;
    move.dy = y - move.y;
    if (Math.abs(move.dx) > LONGEST_GLIDE || Math.abs(move.dy) > LONGEST_GLIDE) move.dx = move.dy = 0;
    move.x = x;
    move.y = y;
    move.step = this.#steps;
  }

  /** Removes the objects for which `follow` wasn't called in this step. */
  endStep(): void {
    for (const { object, step } of this.#moves.values()) if (step !== this.#steps) this.#drop(object);
    this.#steps++;
  }

  /**
   * Displays all objects between their last two positions. A `share` of 0 is the earlier position, 1 the
   * later one.
   */
  draw(share: number): void {
    const left = 1 - share;
    for (const { object, dx, dy } of this.#moves.values()) {
      const { pivot } = object;
      const x = dx * left;
      const y = dy * left;
      if (pivot.x !== x || pivot.y !== y) pivot.set(x, y);
    }
  }

  clear(): void {
    for (const object of this.#moves.keys()) this.#drop(object);
  }

  #drop(object: Container): void {
    this.#moves.delete(object);
    if (!object.destroyed) object.pivot.set(0, 0);
  }
}
