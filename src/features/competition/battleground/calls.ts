import { calls } from '#platform/core/remote/calls';

export const battlegroundCalls = calls('Player', {
  structs: { BattlegroundRank: { rank: 'int', name: 'string', point: 'int', icon: 'int', rid: 'int48' } },
  hall: {
    reqEnterTroubledBattleGround: '',
    /** Claims the next reward for `TroubledBattleGroundPoint`. */
    reqTroubledBattleGroundAward: '',
    /** `type` 0: ranking of the current battle, 1: ranking of the month. */
    reqTroubledBattleGroundRank: 'type: int',
  },
  client: {
    onEnterTroubledBattleGround: 'ret: int, cityId: int',
    /** The client doesn't use `times`. */
    onTroubledBattleGroundAward: 'ret: int, times: int',
    onTroubledBattleGroundRank: 'type: int, ownRank: int, list: BattlegroundRank[]',
    /** Refuses a fight against another player in the city. */
    onChallengeTroubledBattleGroundBattleFail: 'ret: int',
  },
});
