import type { PointLike } from '#platform/core/Random';

/** Distance between two arrows, in pixels. */
const GAP = 50;

export interface Arrow extends PointLike {
  /** Direction in degrees, clockwise from the top. */
  readonly angle: number;
}

const degrees = (opposite: number, adjacent: number) =>
  Math.floor((Math.atan(Math.abs(opposite / adjacent)) * 180) / Math.PI);

function angleOf(dx: number, dy: number): number {
  if (!dx) return dy < 0 ? 0 : 180;
  if (!dy) return dx > 0 ? 90 : 270;
  if (dx > 0) return dy < 0 ? degrees(dx, dy) : degrees(dy, dx) + 90;
  return dy > 0 ? degrees(dx, dy) + 180 : degrees(dy, dx) + 270;
}

/** Returns arrows along a path. In each segment, the first arrow is at the segment's end. */
export function arrowsAlong(points: readonly PointLike[]): Arrow[] {
  return points.slice(1).flatMap((to, index) => {
    const dx = to.x - points[index].x;
    const dy = to.y - points[index].y;
    const length = Math.hypot(dx, dy);
    if (!length) return [];
    const angle = angleOf(dx, dy);
    return Array.from({ length: Math.max(1, Math.floor(length / GAP)) }, (_, k) => {
      const back = (k * GAP) / length;
      return { x: to.x - back * dx, y: to.y - back * dy, angle };
    });
  });
}
