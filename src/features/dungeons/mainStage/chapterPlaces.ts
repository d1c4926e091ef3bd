import type { PointLike } from '#platform/core/Random';

/**
 * Size of the map in pixels. `top` is the space above the highest chapter, where the player's portrait is
 * shown.
 */
export const MAP = { width: 3000, height: 700, top: 60 } as const;

/** Coordinates of the chapters in pixels, relative to the area below `MAP.top`. */
export const CHAPTER_PLACES: readonly PointLike[] = (
  '48,14 8,207 29,380 226,473 296,327 266,137 444,33 521,187 561,371 776,439 812,277 805,94 1027,20 ' +
  '1264,60 1097,207 1073,384 1298,223 1312,454 1510,400 1542,213 1606,20 1813,86 1756,267 1847,457 ' +
  '2043,361 2043,194 2068,13 2259,73 2310,253 2327,434 2578,424 2547,257 2597,33 2811,400 2830,207 2830,33'
)
  .split(' ')
  .map(pair => {
    const [x, y] = pair.split(',').map(Number);
    return { x, y };
  });

/** Distance from the corner of a chapter to its middle, in pixels. */
export const SIGN_MIDDLE: PointLike = { x: 78, y: 64 };
