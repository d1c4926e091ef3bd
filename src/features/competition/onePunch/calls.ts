import { calls } from '#platform/core/remote/calls';

export const onePunchCalls = calls('Player', {
  structs: {
    FighterMathPlayer: {
      rid: 'int48',
      name: 'string',
      level: 'int',
      ability: 'int48',
      avatarId: 'int',
      icon: 'int',
      /** Number of the fighter's match in the first round, from 1 to 8. 0 for none. */
      mathId: 'int',
      /** True if the fighter hasn't lost yet. */
      isWin: 'bool',
      score: 'int',
    },
    FighterMathRecord: { name: 'string', oname: 'string', result: 'bool' },
    /** Bet of the player. `orid` is the ID of the fighter, `betId` the number of the stake, from 1. */
    FighterMathBet: { orid: 'int48', betId: 'int' },
  },
  hall: {
    reqFighterMathInfo: '',
    /** Registers for the tournament. */
    reqApplyFighterMath: '',
    /** Bets on the fighter `orid`. `betId` is the number of the stake, from 1. */
    reqBookmakeFighterMath: 'orid: int48, betId: int',
  },
  client: {
    /**
     * `state` is 0 without a tournament, 1 during the registration, 2 during the fights for points, 3 to 6 in the four
     * rounds of the finals, 7 at the end. `lvId` is a row of PunchHegemonyData. In round 2, the winners of the matches 1
     * and 3 meet, 5 and 7, 2 and 4, 6 and 8; in round 3, those of 1 to 7 with odd numbers, and those with even numbers.
     */
    onFighterMathInfo:
      'state: int, lvId: int, players: FighterMathPlayer[], records: FighterMathRecord[], bet: FighterMathBet',
    onApplyFighterMath: 'ret: int',
    onBookmakeFighterMath: 'ret: int, orid: int48, betId: int',
  },
});
