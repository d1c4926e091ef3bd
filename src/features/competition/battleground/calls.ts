import { calls } from '#platform/core/remote/calls';

/**
 * A city in which players fight monsters and each other for points. `troBatGroId` of the city is a row of
 * ChaosBattlefieldData. Set `TroubledBattleGroundPoint` and `TroubledBattleGroundAwardTimes` to 0 when the activity
 * starts. The server decides how many points a fight between players gives. The server also chooses the floor, for
 * example by the player's level.
 */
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
    /** The client doesn't use `cityId`. */
    onEnterTroubledBattleGround: 'ret: int, cityId: int',
    /** The client doesn't use `times`. */
    onTroubledBattleGroundAward: 'ret: int, times: int',
    /** `ownRank` is 0 if the player isn't in the ranking. */
    onTroubledBattleGroundRank: 'type: int, ownRank: int, list: BattlegroundRank[]',
    /** Refuses a fight against another player in the city. */
    onChallengeTroubledBattleGroundBattleFail: 'ret: int',
  },
});
