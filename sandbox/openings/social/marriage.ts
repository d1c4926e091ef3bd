/*
 * Supplies fixed data for the wedding windows, except that the player's actual mate is looked up
 * where one is needed.
 */
import { use } from '#platform/core/classes';
import type { Openings } from '..';

/**
 * Without `FriendCon`, this is undefined and the player isn't read. With it, a player must exist.
 */
const mate = () => use('FriendCon')?.getFollowInfo(use('Player')!.mateRid);

export const openings: Openings = {
  FateWeddingWindowView: mate,
  FateWeddingProposeWindowView: () => ({ rid: 90_001, name: '慕容长风', type: 2 }),
  FateWeddingResultWindowView: () => ({ mateRid: mate()?.rid, meIsProposer: true }),
  FateWeddingBlessingWindowView: () => ({
    ...{ sn: 1, proposerRid: 90_002, proposerName: '上官问剑' },
    ...{ mateRid: 90_003, mateName: '独孤挽月' },
  }),
  FateMentorPracticeWindowView: () => ({ type: 2 }),
};
