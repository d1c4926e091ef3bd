import { calls } from '#platform/core/remote/calls';

export const personalBossCalls = calls('Player', {
  structs: {
    /**
     * `times` is the number of today's attempts. `canMopping` is true if the player has defeated the boss
     * before.
     */
    PersonalBossState: { id: 'int', times: 'int', canMopping: 'bool' },
    PersonalBossSweep: { id: 'int', times: 'int' },
  },
  hall: {
    challengePersonalBoss: 'bossId: int',
    /** Claims the rewards of all defeated bosses without a fight. */
    autoMopPersonalBoss: '',
  },
  answers: { challengePersonalBoss: 'onPersonalBossChallengeBegin' },
  client: {
    onPersonalBossInfo: 'list: PersonalBossState[]',
    /**
     * `flag` is true if the player gets the rewards without a fight. The server then sends the rewards with
     * `onPersonalBossChallengeEnd`.
     */
    onPersonalBossChallengeBegin: 'ret: int, bossId: int, flag: bool',
    /** The client only uses `ret`, `bossId` and `dropItems`. */
    onPersonalBossChallengeEnd:
      'ret: int, bossId: int, flag: bool, time: int, moneyRate: int, dropItems: ItemInfo[]',
    onAutoMopPersonalBoss: 'bossIds: PersonalBossSweep[], items: ItemInfo[], moneyNum: int48',
  },
});
