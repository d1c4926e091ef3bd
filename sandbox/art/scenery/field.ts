/** Positions of the crossings on a map that is seen from above, as x and y in pixels. */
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
/**
 * Roads between the crossings. Each entry contains the numbers of the two crossings that a road connects. The first
 * crossing has the number 1.
 */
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

/**
 * Picture of a map that is seen from above: `y` is its upper edge, and `rows` its number of tile rows. The picture is
 * higher than the map, because tall phones also show the area above and below the map.
 */
export const field = { y: -196, rows: 4 } as const;
