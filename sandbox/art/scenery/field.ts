/** Land that is seen from above: where roads meet, counted from 1, and which of these places they join. */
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

/** It reaches beyond the map: tall phones see more, above and below. */
export const field = { y: -196, rows: 4 } as const;
