import { calls } from '#platform/core/remote/calls';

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
    getKingList: 'isRise: bool',
    challengeKing: 'isRise: bool, id: int',
    buyKingCount: 'num: int',
    getKingLog: '',
    getKingAward: '',
    getKingRiseAward: '',
    reqKingAward: '',
    getPointAward: '',
    getKingRankList: '',
  },
  client: {
    onGetKingList: 'rank: int, isRise: bool, list: KingInfo[]',
    onBuyKingCount: 'ret: int',
    onGetKingLog: 'logs: KingLog[]',
    onAddKingLog: 'log: KingLog',
    /** `result` is 1 if the player won, 2 if not. */
    onKingEnd: 'rid: int48, id: int, result: int, oldRank: int, rank: int, items: ItemInfo[]',
    onReqKingAward:
      'lastRank: int, lastDropId: int, isGot: bool, maxRiseGrade: int, riseDropId: int, point: int, maxPointGrade: int',
    onGetKingAward: 'ret: int, dropId: int, items: ItemInfo[]',
    onChallengeKing: 'ret: int',
    onGetKingRankList: 'rank: int, list: KingInfo[]',
    onGetKingPointAward: 'ret: int, dropId: int, items: ItemInfo[], maxPointGrade: int',
    onGetKingRiseAward: 'ret: int, dropId: int, items: ItemInfo[], maxRiseGrade: int',
  },
});
