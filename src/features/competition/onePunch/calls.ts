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
      /** First match, from 1 to 8; 0 for none. */
      mathId: 'int',
      /** Whether the fighter is still in the tournament. */
      isWin: 'bool',
      score: 'int',
    },
    FighterMathRecord: { name: 'string', oname: 'string', result: 'bool' },
    /** Player who was bet on, and the number of the stake, from 1. */
    FighterMathBet: { orid: 'int48', betId: 'int' },
  },
  hall: {
    reqFighterMathInfo: '',
    reqApplyFighterMath: '',
    reqBookmakeFighterMath: 'orid: int48, betId: int',
  },
  client: {
    onFighterMathInfo:
      'state: int, lvId: int, players: FighterMathPlayer[], records: FighterMathRecord[], bet: FighterMathBet',
    onApplyFighterMath: 'ret: int',
    onBookmakeFighterMath: 'ret: int, orid: int48, betId: int',
  },
});
