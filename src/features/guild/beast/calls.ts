import { calls } from '#platform/core/remote/calls';

export const partyBossCalls = calls('Player', {
  structs: {
    /** `rankList` is JSON, as in `onPartyBossRankList`. */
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
    /** `rankList` is a JSON list of `{ rid, name, hurt, allRank }`. */
    onPartyBossRankList: 'id: int, rankList: lstring',
    /** `flag`: 0 when the beast is gone. */
    onUpdatePartyBossState: 'id: int, flag: int',
    onBuyPartyBossCount: 'ret: int, times: int',
  },
});
