import { calls } from '#platform/core/remote/calls';

export const worldBossCalls = calls('Player', {
  structs: {
    WorldBossRecord: {
      id: 'int',
      hp: 'double',
      maxHp: 'double',
      /** Time when the boss appears, in server seconds. */
      bossRefreshTime: 'uint',
      /** Number of seconds after which the boss escapes. */
      timeOut: 'int',
      /** Damage ranking as JSON. */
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
