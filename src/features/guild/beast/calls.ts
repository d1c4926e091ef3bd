import { calls } from '#platform/core/remote/calls';

/**
 * Beasts that the members of a guild fight during the beast's `cycleId`. When it ends, each fighter gets two rewards by
 * mail: one for the own place in the ranking (`rankAward`), and one for the total damage of the guild (`datas`). A
 * fight uses up one of `partyBossCount`. The beast begins each fight with full health, and the damage of all fights is
 * added up.
 */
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
    /**
     * `count` is always 1. Raise `partyBossCount` and `partyBossBuyCount`. Refuse the purchase if `partyBossCount` has
     * reached its maximum.
     */
    reqBuyPartyBossCount: 'count: int',
  },
  answers: {
    getPartyBossList: 'onPartyBossList',
    getPartyBossRankList: 'onPartyBossRankList',
  },
  client: {
    onPartyBossList: 'list: PartyBossRecord[]',
    onChallengePartyBoss: 'ret: int',
    /**
     * `rankList` is JSON: an array of `{ rid, name, hurt, allRank }` with all fighters of the guild, sorted by damage.
     * `allRank` is the place, from 1. Keep the ranking until the beast appears again: the client requests it after the
     * end to show the result.
     */
    onPartyBossRankList: 'id: int, rankList: lstring',
    /** `flag` is 1 if the beast has appeared, and 0 if it has disappeared. */
    onUpdatePartyBossState: 'id: int, flag: int',
    /** The client doesn't use `times`. */
    onBuyPartyBossCount: 'ret: int, times: int',
  },
});
