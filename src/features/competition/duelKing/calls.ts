import { calls } from '#platform/core/remote/calls';

/**
 * Duels for ranks. A player who beats a player with a better rank takes that rank. Each grade in StrongestKingData
 * contains the ranks up to its `rankingMax`; the grade with the ID 1 is the best. Seasons end at the times in
 * `KING_AWARD_TIME`. A victory gives 5 points and a defeat 3. The client adds them itself after each duel. In the
 * sample, the ranks stay when a season ends, and the points and their rewards start again each week.
 */
export const duelKingCalls = calls('Player', {
  structs: {
    /** Player on the ladder. A challenge sends the `id` of the opponent. */
    KingInfo: {
      id: 'int',
      rank: 'int',
      name: 'string',
      ability: 'int48',
      avatarId: 'int',
      weaponId: 'int',
      fashionId: 'int',
    },
    /**
     * Duel. `rid`, `name` and `rank` belong to the challenger, `oname` and `orank` to the opponent. The ranks
     * are those before the duel.
     */
    KingLog: {
      rid: 'int48',
      name: 'string',
      oname: 'string',
      rank: 'int',
      orank: 'int',
      /** 1 if the challenger won. */
      result: 'int',
      time: 'uint',
    },
  },
  hall: {
    /** Asks for opponents: of the own grade, or of the next better one if `isRise` is true. The sample offers five. */
    getKingList: 'isRise: bool',
    /** Uses up one of `kingCount`, or of `kingBuyCount` if there is none left. Opens a KingRoom. */
    challengeKing: 'isRise: bool, id: int',
    /** `num` is always 1. The server raises `kingBuyCount` and `kingBuy`. */
    buyKingCount: 'num: int',
    getKingLog: '',
    /** Claims the reward of the last season. */
    getKingAward: '',
    /** Claims the reward for the next better grade that the player has reached. */
    getKingRiseAward: '',
    /** Asks for the state of all rewards. */
    reqKingAward: '',
    /** Claims the next reward in `KING_BONUS_POINT_LIST`. */
    getPointAward: '',
    getKingRankList: '',
  },
  answers: {
    getPointAward: 'onGetKingPointAward',
  },
  client: {
    onGetKingList: 'rank: int, isRise: bool, list: KingInfo[]',
    onBuyKingCount: 'ret: int',
    onGetKingLog: 'logs: KingLog[]',
    /** Sent to both players after a duel. */
    onAddKingLog: 'log: KingLog',
    /**
     * Result of a duel, which opens the result window. `result` is 1 if the player won, 2 if not. The client doesn't
     * use `rid` and `id`. The server chooses the items for a victory and for a defeat.
     */
    onKingEnd: 'rid: int48, id: int, result: int, oldRank: int, rank: int, items: ItemInfo[]',
    /**
     * `lastRank`, `lastDropId` and `isGot` belong to the reward of the last season: rank, row of DropGroupData, and
     * whether it was claimed. `maxRiseGrade` is the best grade whose reward was claimed. For new players, send the ID of
     * the lowest grade: with 0, the client shows all of these rewards as claimed. `maxPointGrade` is the last key in
     * `KING_BONUS_POINT_LIST` whose reward was claimed; 0 for none. `point` is the number of points from duels. The
     * client doesn't use `riseDropId`.
     */
    onReqKingAward:
      'lastRank: int, lastDropId: int, isGot: bool, maxRiseGrade: int, riseDropId: int, point: int, maxPointGrade: int',
    onGetKingAward: 'ret: int, dropId: int, items: ItemInfo[]',
    onChallengeKing: 'ret: int',
    onGetKingRankList: 'rank: int, list: KingInfo[]',
    onGetKingPointAward: 'ret: int, dropId: int, items: ItemInfo[], maxPointGrade: int',
    onGetKingRiseAward: 'ret: int, dropId: int, items: ItemInfo[], maxRiseGrade: int',
  },
});
