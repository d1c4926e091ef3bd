import { calls } from '#platform/core/remote/calls';

/** A line-up without the hero: he is always the one who fights. */
const lineUp = 'soliderId: int, warSpiritId: int, petId: int, spiritId: int, armorGuiseId: int, btLv: int';

export const kingHonorCalls = calls('Player', {
  structs: {
    KingHonorRank: {
      rank: 'int',
      name: 'string',
      score: 'int',
      winTimes: 'int',
      time: 'uint',
      /** Battles, and how many of them the last prize took that was claimed. */
      battleTimes: 'int',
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
      /** The look of the stoic. */
      btImgId: 'int',
    },
  },
  hall: {
    reqKingHonorRank: '',
    reqApplyKingHonor: lineUp,
    reqUpdateKingHonor: lineUp,
    reqKingHonorPractice: lineUp,
    /** Somebody made-up will do. */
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
