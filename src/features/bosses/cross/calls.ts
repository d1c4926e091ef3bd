import { calls } from '#platform/core/remote/calls';

/**
 * Bosses that the players of several servers fight in a city, during `CROSS_BOSS_ACTIVITY_ID`. The guard must die
 * before players can fight the boss. When the boss dies or the time is over, the members of each guild get the reward
 * for the guild's rank by mail, including those who didn't fight. Damage to the guard counts like damage to the boss.
 * Damage stays with the guild to which the player belonged at that time. Fights are possible `startCountdowns` seconds
 * after `activityStartTime` of the city. Players can also attack each other with `CityAgent.doAgent`, in a PKRoom. The
 * loser is dead, as after a lost fight against a boss.
 */
export const crossBossCalls = calls('Player', {
  structs: {
    /** Player in the damage ranking. `rank` begins with 1. */
    CrossBossPlayerRank: {
      rid: 'int48',
      rank: 'int',
      svrId: 'int',
      name: 'string',
      grade: 'int',
      level: 'int',
      icon: 'int',
      vipLevel: 'int',
      ability: 'int48',
      partyId: 'int48',
      partyName: 'string',
      hurt: 'double',
    },
    /**
     * Guild in the damage ranking, sorted by `rank`, which begins with 1. `rid` is the player's ID in the row of the
     * player's own guild, and 0 in other rows.
     */
    CrossBossPartyRank: {
      rid: 'int48',
      rank: 'int',
      svrId: 'int',
      partyId: 'int48',
      partyName: 'string',
      hurt: 'double',
    },
    CrossBossPlayerDetail: {
      rid: 'int48',
      /** Rank in the players' ranking. */
      rank: 'int',
      name: 'string',
      level: 'int',
      ability: 'int48',
      hurt: 'double',
      /** Damage that the whole guild has done. */
      totalHurt: 'double',
      partyName: 'string',
      vipLevel: 'int',
      icon: 'int',
    },
  },
  hall: {
    reqEnterCrossBossCity: '',
    /**
     * `kind` 1: the player pays to revive at once, 2: the player revives for free, after `reliveTime`. The server then
     * resets `isDead` and `reliveTime` of the player's CityAgent. It sets both when the player loses a fight.
     */
    reliveCrossBoss: 'kind: int',
    getCrossBossPlayerRankList: '',
    getCrossBossPartyRankList: '',
    getCrossBossLastPartyRankList: '',
    /** Asks for the details of a player in the ranking. The answer contains one entry. */
    getCrossBossPlayerDetailInfo: 'svrId: int, rid: int48',
  },
  client: {
    onReqEnterCrossBossCity: 'err: int',
    onReliveCrossBoss: 'err: int',
    onGetCrossBossPlayerRankList: 'list: CrossBossPlayerRank[]',
    onGetCrossBossPartyRankList: 'list: CrossBossPartyRank[]',
    /** Guild ranking at the end of the last activity. */
    onGetCrossBossLastPartyRankList: 'list: CrossBossPartyRank[]',
    onGetCrossBossPlayerDetailInfo: 'list: CrossBossPlayerDetail[]',
  },
});

export const crossBossScenes = [
  /** Opened by `reqEnterCrossBossCity`. */
  calls('CrossBossCity', {
    base: 'RCity',
    props: {
      /** Time at which the activity has started. */
      activityStartTime: 'uint',
    },
  }),
  /**
   * Opened by `CityAgent.doNpc` in a CrossBossCity. All players who fight the same boss are in one room. To add a player
   * to a running fight, create its entities for the player, and the player's units for the others.
   */
  calls('CrossBossRoom', { base: 'RNpcRoom' }),
] as const;
