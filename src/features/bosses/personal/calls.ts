import { calls } from '#platform/core/remote/calls';

export const personalBossCalls = calls('Player', {
  structs: {
    /** `times`: fights of today. `canMopping`: the boss was defeated before. */
    PersonalBossState: { id: 'int', times: 'int', canMopping: 'bool' },
    PersonalBossSweep: { id: 'int', times: 'int' },
  },
  hall: { challengePersonalBoss: 'bossId: int', autoMopPersonalBoss: '' },
  client: {
    onPersonalBossInfo: 'list: PersonalBossState[]',
    /** `flag`: the boss was swept, and its rewards follow. */
    onPersonalBossChallengeBegin: 'ret: int, bossId: int, flag: bool',
    onPersonalBossChallengeEnd:
      'ret: int, bossId: int, flag: bool, time: int, moneyRate: int, dropItems: ItemInfo[]',
    onAutoMopPersonalBoss: 'bossIds: PersonalBossSweep[], items: ItemInfo[], moneyNum: int48',
  },
});
