import type { RedPointData } from '../../src/data/tables';
import { table } from './table';

type More = Omit<RedPointData, 'id' | 'triggerType' | 'childNodeList'>;

const row = (triggerType: number, more: More & { childNodeList?: number[] } = {}): RedPointData => ({
  id: triggerType,
  triggerType,
  // Without it a control would come and go with its point.
  isItemShow: true,
  ...more,
});
/** What a feature's own check lights. */
const leaf = (code: number, more: More = {}) => row(code, { isLeafNode: true, ...more });
/** Red while one of the others is. */
const above = (code: number, childNodeList: number[], more: More = {}) =>
  row(code, { childNodeList, ...more });

const BAG = 11600;
const LADDER = 20100;

export const redPoints = table('RedPointData', [
  above(1, [BAG, LADDER, 10_020, 30_000, 40_000], { isRoot: true }),
  // The second tree that the client asks for; nothing hangs there yet.
  above(10_039, []),

  above(BAG, [11_602, 11_604]),
  leaf(11_602, { funcIdList: [50_011] }),
  leaf(11_604, { funcIdList: [50_010] }),

  // The next round of the main stage, and the next level.
  leaf(10_020),
  leaf(30_100, { funcIdList: [10_010], playerPropList: ['exp', 'level'] }),

  above(LADDER, [20_105, 20_106, 20_107], { funcIdList: [61_020] }),
  leaf(20_105, { playerPropList: ['encounterCount'] }),
  leaf(20_106, { playerPropList: ['encounterReward'] }),
  leaf(20_107, { playerPropList: ['encounterCount', 'encounterRank', 'vipLevel'] }),
]);
