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
      /** His first match, from 1 to 8; 0 for who has none. */
      mathId: 'int',
      /** He hasn't lost yet. */
      isWin: 'bool',
      score: 'int',
    },
    FighterMathRecord: { name: 'string', oname: 'string', result: 'bool' },
    /** On whom the player has bet, and which of the stakes, from 1. */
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
