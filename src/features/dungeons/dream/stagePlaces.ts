import type { PointLike } from '#platform/core/Random';

/** Coordinates of the six stages in a chapter, in pixels. */
export const STAGE_PLACES: readonly PointLike[] = [
  { x: 0, y: 198 },
  { x: 62, y: 15 },
  { x: 212, y: 160 },
  { x: 353, y: -2 },
  { x: 462, y: 170 },
  { x: 583, y: -2 },
];
