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
    SBossVisit: { chaId: 'int', bossId: 'int', bossTime: 'uint' },
  },
  hall: {
    /** If the boss ID is 0, the server sends all bosses of the chapter. */
    getSBossInfo: boss,
    challengeSBoss: boss,
    challengePersonalSBoss: boss,
    reqSBossRelive: '',
    reqHelpFromSBoss: boss,
    reqEnterHelpFromSBoss: 'chaId: int, bossId: int, rid: int48',
    /** `kind` 1: more damage, 2: healing. */
    reqSBossBuff: 'kind: int',
  },
  client: {
    onGetSBossTowerInfo: 'list: SBossRecord[]',
    onLoadSBossTower: 'list: SBossVisit[]',
    onChallengeSBoss: 'ret: int, chaId: int, bossId: int',
    onChallengePersonalSBoss: 'ret: int, chaId: int, bossId: int',
    onSBossRelive: 'ret: int',
    onUpdateSBossState: 'chaId: int, bossId: int, isLive: bool, refreshTime: uint',
    onUpdateSBossPlayerNum: 'chaId: int, bossId: int, num: int',
    onSBossBuff: 'ret: int, kind: int',
    onEnterHelpFromSBoss: 'ret: int, chaId: int, bossId: int',
  },
});
