import { calls } from '#platform/core/remote/calls';

export const worldBossCalls = calls('Player', {
  structs: {
    WorldBossRecord: {
      id: 'int',
      hp: 'double',
      maxHp: 'double',
      /** Time when the boss appeared last, in server seconds. If the boss was killed, `hp` is 0. */
      bossRefreshTime: 'uint',
      /** Number of seconds after which the boss escapes. */
      timeOut: 'int',
      /** Damage ranking as JSON: an array of `{ rid, name, hurt, allRank }`. */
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
