import { calls } from '#platform/core/remote/calls';

const boss = 'chaId: int, bossId: int';

export const outsideCalls = calls('Player', {
  structs: {
    /**
     * `bossTime` changes when the boss respawns. `bossRefreshTime` is the time when a dead boss respawns, in
     * server seconds. It is 0 while the boss is alive.
     */
    SBossRecord: {
      chaId: 'int',
      bossId: 'int',
      bossTime: 'uint',
      bossRefreshTime: 'uint',
      hp: 'double',
      maxHp: 'double',
    },
    /**
     * Boss that the player has already fought. `bossTime` is the value from SBossRecord. Until it changes, further
     * fights are free.
     */
    SBossVisit: { chaId: 'int', bossId: 'int', bossTime: 'uint' },
  },
  hall: {
    /** If the boss ID is 0, the server sends all bosses of the chapter. */
    getSBossInfo: boss,
    challengeSBoss: boss,
    /** Starts a fight against a boss that only this player sees. */
    challengePersonalSBoss: boss,
    /** Pays for reviving the player's heroes during a fight. */
    reqSBossRelive: '',
    /** Calls the members of the guild for help during a fight, in the guild's chat. */
    reqHelpFromSBoss: boss,
    /** Joins the fight of the player `rid`, who has called for help. */
    reqEnterHelpFromSBoss: 'chaId: int, bossId: int, rid: int48',
    /** `kind` 1: more damage, 2: healing. */
    reqSBossBuff: 'kind: int',
  },
  answers: { getSBossInfo: 'onGetSBossTowerInfo' },
  client: {
    onGetSBossTowerInfo: 'list: SBossRecord[]',
    onLoadSBossTower: 'list: SBossVisit[]',
    onChallengeSBoss: 'ret: int, chaId: int, bossId: int',
    onChallengePersonalSBoss: 'ret: int, chaId: int, bossId: int',
    onSBossRelive: 'ret: int',
    onUpdateSBossState: 'chaId: int, bossId: int, isLive: bool, refreshTime: uint',
    /** `num` players are fighting the boss now. */
    onUpdateSBossPlayerNum: 'chaId: int, bossId: int, num: int',
    onSBossBuff: 'ret: int, kind: int',
    onEnterHelpFromSBoss: 'ret: int, chaId: int, bossId: int',
  },
});
