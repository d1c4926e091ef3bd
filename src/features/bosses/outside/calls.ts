import { calls } from '#platform/core/remote/calls';

const boss = 'chaId: int, bossId: int';

export const outsideCalls = calls('Player', {
  structs: {
    /** A boss as he is. `bossTime` is another each time he comes; `bossRefreshTime` is 0 while he lives. */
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
    /** Boss 0 stands for all of the chapter. */
    getSBossInfo: boss,
    challengeSBoss: boss,
    challengePersonalSBoss: boss,
    reqSBossRelive: '',
    reqHelpFromSBoss: boss,
    reqEnterHelpFromSBoss: 'chaId: int, bossId: int, rid: int48',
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
