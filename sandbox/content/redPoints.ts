import { redPoints, table } from './table';

const BAG = 11600;

/**
 * Red points that several features need. The one with the code 1 is the root of the tree. The client also uses a second
 * tree, whose root is 10039.
 */
export const points = redPoints([
  { code: 1, isRoot: true },
  { code: 10_039, childNodeList: [] },

  { code: BAG, under: 1 },
  { code: 11_602, under: BAG, funcIdList: [50_011] },
  { code: 11_604, under: BAG, funcIdList: [50_010] },

  // Red point for the next round of the main stage
  { code: 10_020, under: 1 },
]);

/** Red points that belong to a single control and have no parent. */
export const single = table(
  'RedPointData',
  [14_041, 30_116, 32_009, 41_000, 41_010, 100_027, 100_028].map(code => ({
    id: code,
    triggerType: code,
    isItemShow: true,
  })),
);
