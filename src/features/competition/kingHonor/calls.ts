import { calls } from '#platform/core/remote/calls';

/**
 * Line-up without the hero. The server always uses the current avatar as the hero. `spiritId` is a peri, `armorGuiseId`
 * a stoic, and `btLv` the level that determines the stoic's appearance. An empty slot is 0.
 */
const lineUp = 'soliderId: int, warSpiritId: int, petId: int, spiritId: int, armorGuiseId: int, btLv: int';

/**
 * Duels in which the companions of the saved line-up fight, instead of those that the player uses elsewhere. Players
 * can also select the companions that GloryKingsData contains for the current period. The server decides how many
 * fights per day `kingHonorTimes` allows, how many points a fight gives, and when a season ends. It then sends the
 * rewards for the ranking by mail, from row 2001 of RankAwardData.
 */
export const kingHonorCalls = calls('Player', {
  structs: {
    KingHonorRank: {
      rank: 'int',
      name: 'string',
      /** Points in this season. */
      score: 'int',
      winTimes: 'int',
      /** Time of the last fight. Players with the same score are sorted by it. */
      time: 'uint',
      /** Number of fights in this season. */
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
     * Searches for an opponent. The server sends `onKingHonorMatchingEnd` to both players when it has found one, and
     * opens the room two seconds later. The fight uses up one of `kingHonorTimes`. The client shows the search for 30
     * seconds. Then remove the player from the queue.
     */
    reqApplyKingHonor: lineUp,
    /** Saves the line-up. */
    reqUpdateKingHonor: lineUp,
    /**
     * Starts a fight for practice. Opens a KingHonorRobRoom with `isPractice`. It doesn't use up `kingHonorTimes` and
     * gives neither points nor rewards.
     */
    reqKingHonorPractice: lineUp,
    /** Asks for a simulated opponent, because the server hasn't found another player for some seconds. */
    reqKingHonorRobet: '',
    /** `step` is a key in `KING_HONOR_TIMES_AWARD`. Players claim these rewards in order. */
    reqKingHonorTimesAward: 'step: int',
  },
  answers: {
    reqKingHonorRobet: 'onKingHonorMatchingEnd',
  },
  client: {
    /** Sent after the lists of companions, because the client removes companions that the player doesn't have. */
    onLoadKingHonor: lineUp,
    /** Contains the saved line-up, even if `ret` refuses the new one. */
    onUpdateKingHonor: `ret: int, ${lineUp}`,
    onApplyKingHonor: `ret: int, ${lineUp}`,
    onKingHonorPractice: `ret: int, ${lineUp}`,
    onKingHonorMatchingEnd: 'opponent: KingHonorOpponent',
    /** The opponent `rid` has left before the fight. */
    onKingHonorPlayerOffline: 'rid: int48',
    onKingHonorRank: 'own: KingHonorRank, list: KingHonorRank[]',
    /** The client doesn't use `times`. */
    onKingHonorTimesAward: 'ret: int, step: int, times: int',
  },
});
