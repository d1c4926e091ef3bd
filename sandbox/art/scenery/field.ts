/** Positions of the crossings on a map that is seen from above. */
export const crossings = [
  [190, 1150],
  [1150, 1150],
  [670, 210],
  [190, 820],
  [1150, 820],
  [960, 300],
  [670, 1130],
  [300, 480],
  [1040, 520],
  [670, 740],
] as const;
/** Pairs of crossings that a road connects, numbered from 1. */
export const roads = [
  [1, 4],
  [1, 7],
  [1, 8],
  [2, 5],
  [2, 7],
  [2, 9],
  [3, 6],
  [3, 8],
  [3, 9],
  [7, 10],
  [8, 10],
  [9, 10],
] as const;

/** Position and tile rows of the picture. Higher than the map, because tall phones show more above and below. */
export const field = { y: -196, rows: 4 } as const;
