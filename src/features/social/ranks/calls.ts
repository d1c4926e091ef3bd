import { calls } from '#platform/core/remote/calls';

export const rankCalls = calls('Player', {
  structs: { WorshipInfo: { rankName: 'string', worshipNum: 'int' } },
  hall: {
    /** `union` is the ID of the servers that share their rankings. */
    getRankList: 'name: string, union: int',
    worshipRank: 'name: string',
  },
  client: {
    /**
     * The list is JSON, best player first: `{ rank, rid, name, vipLevel, level, ability, icon, upAvatarId }`, with the
     * value in a field named like the ranking.
     */
    onGetRankList: 'name: string, union: int, list: lstring',
    onLoadRankSystem: 'worships: WorshipInfo[]',
    onWorshipRank: 'ret: int, name: string',
  },
});
