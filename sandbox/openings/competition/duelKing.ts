import { use } from '#platform/core/classes';
import type { Openings } from '../index';

const log = { rid: 0, name: '慕容长风', oname: '上官惊鸿', time: 1_767_000_000 };

export const openings: Openings = {
  DuelKingChallengeWindow() {
    const ladder = use('DuelKingCon')!;
    ladder.riseList = ladder.rankList.slice(0, 5);
  },
  DuelKingRecordView() {
    const rid = use('Player')?.rid;
    use('DuelKingCon')?.onGetKingLog([
      { ...log, rid, rank: 20, orank: 15, result: 1 },
      { ...log, rid, rank: 20, orank: 15, result: 2 },
      { ...log, rank: 20, orank: 15, result: 1 },
      { ...log, rank: 20, orank: 15, result: 2 },
    ]);
  },
};
