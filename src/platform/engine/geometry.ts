import { Point as PixiPoint, Rectangle as PixiRectangle } from 'pixi.js';

/** A point. Code that needs many points a second should reuse them with `take` and `release`. */
export class Point extends PixiPoint {
  static readonly #idle: Point[] = [];

  /** Unused in this project, but kept for extensions. */
  static distance(a: { x: number; y: number }, b: { x: number; y: number }): number {
    return Math.hypot(a.x - b.x, a.y - b.y);
  }

  static take(x = 0, y = 0): Point {
    const point = Point.#idle.pop() ?? new Point();
    point.set(x, y);
    return point;
  }

  static release(point: Point): void {
    Point.#idle.push(point);
  }
}

export class Rectangle extends PixiRectangle {
  static readonly #idle: Rectangle[] = [];

  static take(x = 0, y = 0, width = 0, height = 0): Rectangle {
    const rectangle = Rectangle.#idle.pop() ?? new Rectangle();
    rectangle.set(x, y, width, height);
    return rectangle;
  }

  static release(rectangle: Rectangle): void {
    Rectangle.#idle.push(rectangle);
  }
}
