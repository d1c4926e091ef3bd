import { AbsoluteLayout } from '#platform/kit/layout/AbsoluteLayout';

// Layouts for the cells of turntables. The cells are in clockwise order, because the light moves in this direction.

type Points = readonly (readonly [x: number, y: number])[];
const ring = (size: number, points: Points) => () =>
  new AbsoluteLayout(
    points.map(([x, y]) => ({ x, y })),
    size,
    size,
  );

const COLUMNS = [0, 135, 270, 405, 540];
const LAST = COLUMNS[4];
const along = (y: number) => COLUMNS.map(x => [x, y] as const);
const back = (y: number) => along(y).toReversed();

export const CELL = 112;
export const twelve = ring(CELL, [...along(0), [LAST, 142], ...back(284), [0, 142]]);
export const fourteen = ring(CELL, [...along(0), [LAST, 115], [LAST, 230], ...back(345), [0, 230], [0, 115]]);
export const eight = ring(82, [
  [172, 0],
  [288, 56],
  [347, 168],
  [288, 284],
  [172, 341],
  [57, 284],
  [0, 168],
  [57, 56],
]);
