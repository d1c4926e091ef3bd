import { calls } from '#platform/core/remote/calls';

export const rankCalls = calls('Player', {
  structs: { WorshipInfo: { rankName: 'string', worshipNum: 'int' } },
  hall: {
    /** `union` names the servers that share their rankings. */
    getRankList: 'name: string, union: int',
    worshipRank: 'name: string',
  },
  client: {
    /**
     * The list is JSON, with the best first: `{ rank, rid, name, vipLevel, level, ability, icon, upAvatarId }`, and under
     * the ranking's name what counts.
     */
    onGetRankList: 'name: string, union: int, list: lstring',
    onLoadRankSystem: 'worships: WorshipInfo[]',
    onWorshipRank: 'ret: int, name: string',
  },
});
