import { calls } from '#platform/core/remote/calls';

export const partyBossCalls = calls('Player', {
  structs: {
    /** `rankList` is JSON. */
    PartyBossRecord: { id: 'int', hp: 'int48', maxHp: 'int48', bossTime: 'uint', rankList: 'lstring' },
  },
  hall: {
    getPartyBossList: '',
    challengePartyBoss: 'id: int',
    getPartyBossRankList: 'id: int',
    reqBuyPartyBossCount: 'count: int',
  },
  client: {
    onPartyBossList: 'list: PartyBossRecord[]',
    onChallengePartyBoss: 'ret: int',
    /** JSON: a list of `{ rid, name, hurt, allRank }`. */
    onPartyBossRankList: 'id: int, rankList: lstring',
    /** He has come, or is gone. */
    onUpdatePartyBossState: 'id: int, flag: int',
    onBuyPartyBossCount: 'ret: int, times: int',
  },
});
