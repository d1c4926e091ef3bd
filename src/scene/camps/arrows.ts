import type { PointLike } from '#platform/core/Random';

/** Distance between two arrows, in pixels. */
const GAP = 50;

export interface Arrow extends PointLike {
  /** Direction in degrees, clockwise from the top. */
  readonly angle: number;
}

const angleOf = (dx: number, dy: number): number =>
  Math.floor((Math.atan2(dx, -dy) * 180) / Math.PI + 360) % 360;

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
