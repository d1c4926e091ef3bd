/*
 * Writes sample data into the controller before each window opens. Neither window gets a
 * parameter.
 */
import { use } from '#platform/core/classes';
import type { Openings } from '../index';

const log = { rid: 0, name: '慕容长风', oname: '上官惊鸿', time: 1_767_000_000 };

export const openings: Openings = {
  DuelKingChallengeWindow() {
    // The ids and ranks run from 1 to 5, while the avatars alternate between 1 and 2.
    use('DuelKingCon')!.riseList = ['慕容长风', '上官惊鸿', '顾挽月', '沈问剑', '白千山'].map(
      (name, index) => ({ id: index + 1, rank: index + 1, name, ability: 30_000, avatarId: 1 + (index % 2) }),
    );
  },
  DuelKingRecordView() {
    // Replaces the `rid` 0 of `log` in the first two records.
    const rid = use('Player')?.rid;
    use('DuelKingCon')?.onGetKingLog([
      { ...log, rid, rank: 20, orank: 15, result: 1 },
      { ...log, rid, rank: 20, orank: 15, result: 2 },
      { ...log, rank: 20, orank: 15, result: 1 },
      { ...log, rank: 20, orank: 15, result: 2 },
    ]);
  },
};
