import { calls } from '#platform/core/remote/calls';

/** Line-up without the hero. The server always uses the current avatar as the hero. */
const lineUp = 'soliderId: int, warSpiritId: int, petId: int, spiritId: int, armorGuiseId: int, btLv: int';

export const kingHonorCalls = calls('Player', {
  structs: {
    KingHonorRank: {
      rank: 'int',
      name: 'string',
      score: 'int',
      winTimes: 'int',
      time: 'uint',
      battleTimes: 'int',
      /** Number of battles that was required for the last claimed reward. */
      awardTimes: 'int',
    },
    KingHonorOpponent: {
      name: 'string',
      icon: 'int',
      avatarId: 'int',
      soliderId: 'int',
      warSpiritId: 'int',
      petId: 'int',
      spiritId: 'int',
      armorGuiseId: 'int',
      /** Level that determines the appearance of the stoic. */
      btImgId: 'int',
    },
  },
  hall: {
    reqKingHonorRank: '',
    /**
     * Searches for an opponent. The server sends `onKingHonorMatchingEnd` when it has found one, and opens the room.
     */
    reqApplyKingHonor: lineUp,
    /** Saves the line-up. */
    reqUpdateKingHonor: lineUp,
    /** Starts a fight for practice. */
    reqKingHonorPractice: lineUp,
    /** Asks the server for a simulated opponent. */
    reqKingHonorRobet: '',
    /** `step` is the ID of a reward for a number of battles. */
    reqKingHonorTimesAward: 'step: int',
  },
  answers: {
    reqKingHonorRobet: 'onKingHonorMatchingEnd',
  },
  client: {
    onLoadKingHonor: lineUp,
    onUpdateKingHonor: `ret: int, ${lineUp}`,
    onApplyKingHonor: `ret: int, ${lineUp}`,
    onKingHonorPractice: `ret: int, ${lineUp}`,
    onKingHonorMatchingEnd: 'opponent: KingHonorOpponent',
    onKingHonorPlayerOffline: 'rid: int48',
    onKingHonorRank: 'own: KingHonorRank, list: KingHonorRank[]',
    onKingHonorTimesAward: 'ret: int, step: int, times: int',
  },
});
