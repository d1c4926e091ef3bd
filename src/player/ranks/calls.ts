import { calls } from '#platform/core/remote/calls';

export const rankCalls = calls('Player', {
  structs: { WorshipInfo: { rankName: 'string', worshipNum: 'int' } },
  hall: {
    /** `union` is the ID of a group of servers that have common rankings. */
    getRankList: 'name: string, union: int',
    /** Worships the first player of the ranking `name`, for a reward. */
    worshipRank: 'name: string',
  },
  client: {
    /**
     * `list` is JSON: an array of `{ rank, rid, name, vipLevel, level, ability, icon, upAvatarId }`, starting with the
     * first place. The ranked value is in a further field, which has the same name as the ranking.
     */
    onGetRankList: 'name: string, union: int, list: lstring',
    onLoadRankSystem: 'worships: WorshipInfo[]',
    onWorshipRank: 'ret: int, name: string',
  },
});
