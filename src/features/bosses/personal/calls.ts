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
    /**
     * Starts a fight. If the player has defeated the boss before, the server sends the rewards without a fight. Only
     * victories count as attempts.
     */
    challengePersonalBoss: 'bossId: int',
    /**
     * Uses up today's attempts at all bosses that the player has defeated before, and claims the rewards without a
     * fight. The player needs a VIP level with `personalBossMop`.
     */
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
    /** Rewards without a fight. `flag` must be true. The client doesn't use `time` and `moneyRate`. */
    onPersonalBossChallengeEnd:
      'ret: int, bossId: int, flag: bool, time: int, moneyRate: int, dropItems: ItemInfo[]',
    /** `times` is the number of attempts that were used for the boss. The client doesn't use `moneyNum`. */
    onAutoMopPersonalBoss: 'bossIds: PersonalBossSweep[], items: ItemInfo[], moneyNum: int48',
  },
});
