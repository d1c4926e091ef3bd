import { calls } from '#platform/core/remote/calls';

export const worldBossCalls = calls('Player', {
  structs: {
    WorldBossRecord: {
      id: 'int',
      hp: 'double',
      maxHp: 'double',
      /** When he came, in seconds, and for how long he stays. */
      bossRefreshTime: 'uint',
      timeOut: 'int',
      /** The ranking by damage, as JSON. */
      rankList: 'lstring',
    },
  },
  hall: {
    getWorldBossInfo: 'type: int',
    challengeWorldBoss: 'bossId: int',
    reqWorldBossRelive: '',
    getWorldBossAward: '',
  },
  client: {
    onGetWorldBossInfo: 'ret: int, list: WorldBossRecord[]',
    onChallengeWorldBoss: 'ret: int, bossId: int',
    onWorldBossRelive: 'ret: int',
    onGetWorldBossAward: 'ret: int, score: int',
    onUpdateBossState: 'bossId: int, isLive: bool, refreshTime: uint',
  },
});
