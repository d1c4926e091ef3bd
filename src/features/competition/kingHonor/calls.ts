import { calls } from '#platform/core/remote/calls';

/** Line-up without the hero, who is always the current avatar. */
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
      /** Number of battles that the last claimed reward required. */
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
      /** Level of the stoic's appearance. */
      btImgId: 'int',
    },
  },
  hall: {
    reqKingHonorRank: '',
    reqApplyKingHonor: lineUp,
    reqUpdateKingHonor: lineUp,
    reqKingHonorPractice: lineUp,
    /** Requests a simulated opponent. */
    reqKingHonorRobet: '',
    reqKingHonorTimesAward: 'step: int',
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
