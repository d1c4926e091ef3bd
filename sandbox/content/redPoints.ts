import { redPoints, standIns } from './table';

const BAG = 11600;

/** Point 1 is the root of all. The client asks for a second tree, too, below 10039. */
export const points = redPoints([
  { code: 1, isRoot: true },
  { code: 10_039, childNodeList: [] },

  { code: BAG, under: 1 },
  { code: 11_602, under: BAG, funcIdList: [50_011] },
  { code: 11_604, under: BAG, funcIdList: [50_010] },

  // The next round of the main stage.
  { code: 10_020, under: 1 },
]);

/** Controls ask for them already; their features bring them with their checks. */
export const later = standIns(
  'RedPointData',
  [
    2, 5, 8, 9, 10, 10301, 14041, 20700, 20707, 26504, 20613, 30116, 31402, 32009, 41000, 41010, 100027,
    100028,
  ].map(code => ({ id: code, triggerType: code, isItemShow: true })),
);
