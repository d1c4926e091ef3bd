import { calls } from '#platform/core/remote/calls';

export const crossBossCalls = calls('Player', {
  structs: {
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
    /** `kind` 1: the player pays to revive at once, 2: the player revives for free, after `reliveTime`. */
    reliveCrossBoss: 'kind: int',
    getCrossBossPlayerRankList: '',
    getCrossBossPartyRankList: '',
    getCrossBossLastPartyRankList: '',
    /** Asks for the members of a player's guild in the ranking. */
    getCrossBossPlayerDetailInfo: 'svrId: int, rid: int48',
  },
  client: {
    onReqEnterCrossBossCity: 'err: int',
    onReliveCrossBoss: 'err: int',
    onGetCrossBossPlayerRankList: 'list: CrossBossPlayerRank[]',
    onGetCrossBossPartyRankList: 'list: CrossBossPartyRank[]',
    onGetCrossBossLastPartyRankList: 'list: CrossBossPartyRank[]',
    onGetCrossBossPlayerDetailInfo: 'list: CrossBossPlayerDetail[]',
  },
});

export const crossBossScenes = [
  /** Opened by `reqEnterCrossBossCity`. */
  calls('CrossBossCity', { base: 'RCity', props: { activityStartTime: 'uint' } }),
  /** Opened by `CityAgent.doNpc` in a CrossBossCity. */
  calls('CrossBossRoom', { base: 'RNpcRoom' }),
] as const;
