const RAD = Math.PI / 180;

export type Point = readonly [number, number];

/**
 * Returns the joint (elbow or knee) between two bones that connect the points `from` and `to`. `bend` is the side to
 * which the joint bends.
 */
export function joint(from: Point, to: Point, upper: number, lower: number, bend: 1 | -1): Point {
  const dx = to[0] - from[0];
  const dy = to[1] - from[1];
  const span = Math.min(Math.hypot(dx, dy), upper + lower - 0.01) || 0.01;
  const cos = (upper * upper + span * span - lower * lower) / (2 * upper * span);
  const turn = Math.atan2(dy, dx) - bend * Math.acos(Math.max(-1, Math.min(1, cos)));
  return [from[0] + Math.cos(turn) * upper, from[1] + Math.sin(turn) * upper];
}

/**
 * Returns the point at a distance and an angle from `from`. The angle is in degrees: 0 points right, and angles
 * increase clockwise.
 */
export const towards = (from: Point, angle: number, distance: number): Point => [
  from[0] + Math.cos(angle * RAD) * distance,
  from[1] + Math.sin(angle * RAD) * distance,
];

/** Rotates a point around a centre by `angle` degrees. */
export function around(point: Point, centre: Point, angle: number): Point {
  const cos = Math.cos(angle * RAD);
  const sin = Math.sin(angle * RAD);
  const dx = point[0] - centre[0];
  const dy = point[1] - centre[1];
  return [centre[0] + dx * cos - dy * sin, centre[1] + dx * sin + dy * cos];
}

/** Hair, cloth or a tail. It hangs from a moving point, and follows this point with a delay. */
export class Strand {
  readonly points: number[] = [];
  readonly #former: number[] = [];

  constructor(
    private readonly count: number,
    private readonly length: number,
    /** Angle of the strand at rest, in degrees. */
    private readonly rest: number,
    /** Stiffness of the strand, from 0 to 1. */
    private readonly stiff: number,
  ) {}

  /**
   * Simulates one tick. The strand hangs from the point `from`. `turn` is added to its angle at rest. `pull` is the
   * force of wind and weight.
   */
  follow(from: Point, turn: number, pull: Point): void {
    const { points, count, length } = this;
    const former = this.#former;
    if (!points.length) {
      for (let i = 0; i <= count; i++) points.push(...towards(from, this.rest + turn, i * length));
      former.push(...points);
    }
    const [restX, restY] = towards([0, 0], this.rest + turn, length);
    points[0] = from[0];
    points[1] = from[1];
    for (let i = 2; i <= count * 2; i += 2) {
      const x = points[i];
      const y = points[i + 1];
      const wish = (this.stiff * 2) / i;
      const newX = x + (x - former[i]) * 0.7 + (points[i - 2] + restX - x) * wish + pull[0];
      const newY = y + (y - former[i + 1]) * 0.7 + (points[i - 1] + restY - y) * wish + pull[1];
      former[i] = x;
      former[i + 1] = y;
      const dx = newX - points[i - 2];
      const dy = newY - points[i - 1];
      const fit = length / (Math.hypot(dx, dy) || 1);
      points[i] = points[i - 2] + dx * fit;
      points[i + 1] = points[i - 1] + dy * fit;
    }
  }
}
