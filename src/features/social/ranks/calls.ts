import { calls } from '#platform/core/remote/calls';

export const rankCalls = calls('Player', {
  structs: { WorshipInfo: { rankName: 'string', worshipNum: 'int' } },
  hall: {
    /** `union` names the servers that share their rankings. */
    getRankList: 'name: string, union: int',
    worshipRank: 'name: string',
  },
  client: {
    /** The list is JSON. */
    onGetRankList: 'name: string, union: int, list: lstring',
    onLoadRankSystem: 'worships: WorshipInfo[]',
    onWorshipRank: 'ret: int, name: string',
  },
});
