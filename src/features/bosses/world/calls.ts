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
    /** `type` is always 0. */
    getWorldBossInfo: 'type: int',
    challengeWorldBoss: 'bossId: int',
    /** Pays for reviving the player's heroes during a fight. */
    reqWorldBossRelive: '',
    /** Claims the reward for `worldBossLastPoint`. */
    getWorldBossAward: '',
  },
  client: {
    onGetWorldBossInfo: 'ret: int, list: WorldBossRecord[]',
    onChallengeWorldBoss: 'ret: int, bossId: int',
    onWorldBossRelive: 'ret: int',
    /** The client doesn't use `score`. */
    onGetWorldBossAward: 'ret: int, score: int',
    /**
     * Sent to all players when a boss appears or disappears. `refreshTime` has the same meaning as `bossRefreshTime`.
     */
    onUpdateBossState: 'bossId: int, isLive: bool, refreshTime: uint',
  },
});
