import { calls } from '#platform/core/remote/calls';

export const partyBossCalls = calls('Player', {
  structs: {
    /**
     * State of a beast. `bossTime` is the time at which it appeared last. `rankList` has the same format as in
     * `onPartyBossRankList`.
     */
    PartyBossRecord: { id: 'int', hp: 'int48', maxHp: 'int48', bossTime: 'uint', rankList: 'lstring' },
  },
  hall: {
    getPartyBossList: '',
    challengePartyBoss: 'id: int',
    getPartyBossRankList: 'id: int',
    /** `count` is always 1. */
    reqBuyPartyBossCount: 'count: int',
  },
  answers: {
    getPartyBossList: 'onPartyBossList',
    getPartyBossRankList: 'onPartyBossRankList',
  },
  client: {
    onPartyBossList: 'list: PartyBossRecord[]',
    onChallengePartyBoss: 'ret: int',
    /** `rankList` is JSON: an array of `{ rid, name, hurt, allRank }`. */
    onPartyBossRankList: 'id: int, rankList: lstring',
    /** `flag` is 1 if the beast has appeared, and 0 if it has disappeared. */
    onUpdatePartyBossState: 'id: int, flag: int',
    onBuyPartyBossCount: 'ret: int, times: int',
  },
});
