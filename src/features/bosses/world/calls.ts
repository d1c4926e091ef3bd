import { calls } from '#platform/core/remote/calls';

/**
 * Bosses that all players fight together. A boss keeps its health between the fights. When it dies or escapes, the
 * server sends the rewards for the damage ranking by mail. Damage also gives `worldBossPoint`; the server decides how
 * many. At midnight, store this value and `planId` in `worldBossLastPoint` and `worldBossLastPlanId`, set
 * `worldBossPoint` to 0, and `worldBossAwardIsGot` to false if the player can claim a reward. `worldBossCount` then
 * rises to `OUTSIDE_BOSS_USER_CHALLEGE_NUM`. Items can raise it further.
 */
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
    /** Costs one of `worldBossCount`. */
    challengeWorldBoss: 'bossId: int',
    /** Pays for reviving the player's heroes during a fight. Also send `onHeroRelive` of the room. */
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
