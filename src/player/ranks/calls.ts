import { calls } from '#platform/core/remote/calls';

export const rankCalls = calls('Player', {
  structs: { WorshipInfo: { rankName: 'string', worshipNum: 'int' } },
  hall: {
    /**
     * Asks for the ranking `name`: `ability`, `level`, `mainRound`, `tower`, `maxAbyssDungeonId` or
     * `fairylandTotalStarNum`. `union` is the ID of a group of servers that have common rankings.
     */
    getRankList: 'name: string, union: int',
    /**
     * Worships the first player of the ranking `name`, for RANK_WORSHIP_GOLD and RANK_WORSHIP_EXP. RANK_WORSHIP_NUM_MAX
     * is the daily maximum for each ranking.
     */
    worshipRank: 'name: string',
  },
  client: {
    /**
     * `list` is JSON: an array of `{ rank, rid, name, vipLevel, level, ability, icon, upAvatarId, battleweaponId,
     * battlefashionId }`, starting with the first place. The ranked value is in a further field, which has the same
     * name as the ranking. Rows of `mainRound` also contain `maxRoundId`, rows of `tower` `maxTowerId`.
     */
    onGetRankList: 'name: string, union: int, list: lstring',
    /** Number of today's worships, by ranking. */
    onLoadRankSystem: 'worships: WorshipInfo[]',
    onWorshipRank: 'ret: int, name: string',
  },
});
