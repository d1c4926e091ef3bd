import { calls } from '#platform/core/remote/calls';

export const personalBossCalls = calls('Player', {
  structs: {
    /** The fights of today, and whether he was ever beaten. */
    PersonalBossState: { id: 'int', times: 'int', canMopping: 'bool' },
    PersonalBossSweep: { id: 'int', times: 'int' },
  },
  hall: { challengePersonalBoss: 'bossId: int', autoMopPersonalBoss: '' },
  client: {
    onPersonalBossInfo: 'list: PersonalBossState[]',
    /** With the flag there is no fight, and the reward follows. */
    onPersonalBossChallengeBegin: 'ret: int, bossId: int, flag: bool',
    onPersonalBossChallengeEnd:
      'ret: int, bossId: int, flag: bool, time: int, moneyRate: int, dropItems: ItemInfo[]',
    onAutoMopPersonalBoss: 'bossIds: PersonalBossSweep[], items: ItemInfo[], moneyNum: int48',
  },
});
