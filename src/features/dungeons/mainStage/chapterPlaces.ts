import type { PointLike } from '#platform/core/Random';

/**
 * Size of the map in pixels. `top` is the space above the highest chapter, where the player's portrait is
 * shown.
 */
export const MAP = { width: 3000, height: 700, top: 60 } as const;

/** Coordinates of the chapters in pixels, relative to the area below `MAP.top`. */
export const CHAPTER_PLACES: readonly PointLike[] = [
  { x: 48, y: 14 },
  { x: 8, y: 207 },
  { x: 29, y: 380 },
  { x: 226, y: 473 },
  { x: 296, y: 327 },
  { x: 266, y: 137 },
  { x: 444, y: 33 },
  { x: 521, y: 187 },
  { x: 561, y: 371 },
  { x: 776, y: 439 },
  { x: 812, y: 277 },
  { x: 805, y: 94 },
  { x: 1027, y: 20 },
  { x: 1264, y: 60 },
  { x: 1097, y: 207 },
  { x: 1073, y: 384 },
  { x: 1298, y: 223 },
  { x: 1312, y: 454 },
  { x: 1510, y: 400 },
  { x: 1542, y: 213 },
  { x: 1606, y: 20 },
  { x: 1813, y: 86 },
  { x: 1756, y: 267 },
  { x: 1847, y: 457 },
  { x: 2043, y: 361 },
  { x: 2043, y: 194 },
  { x: 2068, y: 13 },
  { x: 2259, y: 73 },
  { x: 2310, y: 253 },
  { x: 2327, y: 434 },
  { x: 2578, y: 424 },
  { x: 2547, y: 257 },
  { x: 2597, y: 33 },
  { x: 2811, y: 400 },
  { x: 2830, y: 207 },
  { x: 2830, y: 33 },
];

/** Distance from the corner of a chapter to its middle, in pixels. */
export const SIGN_MIDDLE: PointLike = { x: 78, y: 64 };
