import { calls } from '#platform/core/remote/calls';

/**
 * Tournament that the server calculates, without fights that players see. It sends prizes and won bets by mail, and
 * chooses their amounts.
 */
export const onePunchCalls = calls('Player', {
  structs: {
    FighterMathPlayer: {
      rid: 'int48',
      name: 'string',
      level: 'int',
      ability: 'int48',
      avatarId: 'int',
      icon: 'int',
      /** Number of the fighter's match in the first round of the finals, from 1 to 8. 0 for none. */
      mathId: 'int',
      /** True if the fighter hasn't lost yet. */
      isWin: 'bool',
      /** Number of points, which determines the ranking. */
      score: 'int',
    },
    /** Fight of the player for points. `result` is true if the player won. */
    FighterMathRecord: { name: 'string', oname: 'string', result: 'bool' },
    /** Bet of the player. `orid` is the ID of the fighter, `betId` the number of the stake, from 1. */
    FighterMathBet: { orid: 'int48', betId: 'int' },
  },
  hall: {
    /**
     * Sent a few seconds after each change of the stage, at the times in `FIGHT_MATH_APPLY_CYCLE` and
     * `FIGHT_MATH_CYCLE`.
     */
    reqFighterMathInfo: '',
    /** Registers for the tournament. */
    reqApplyFighterMath: '',
    /**
     * Bets on the fighter `orid`. `betId` is the number of the stake in `consume` of PunchScheduleData, from 1. Players
     * can bet once in each round.
     */
    reqBookmakeFighterMath: 'orid: int48, betId: int',
  },
  client: {
    /**
     * `state` is 0 without a tournament, 1 during the registration, 2 during the fights for points, 3 to 6 in the four
     * rounds of the finals, 7 at the end. `lvId` is a row of PunchHegemonyData, which only names the tournament.
     * `players` contains all registered players. 16 of them reach the finals, two for each `mathId`. In the second
     * round, the winners of the matches 1 and 3 fight each other, likewise 5 and 7, 2 and 4, 6 and 8. The third round
     * has one fight for the odd numbers and one for the even ones. The server calculates all fights. `bet` is the
     * player's bet in the current round.
     */
    onFighterMathInfo:
      'state: int, lvId: int, players: FighterMathPlayer[], records: FighterMathRecord[], bet: FighterMathBet',
    onApplyFighterMath: 'ret: int',
    onBookmakeFighterMath: 'ret: int, orid: int48, betId: int',
  },
});
