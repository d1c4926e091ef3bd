import { calls } from '#platform/core/remote/calls';

export const periCalls = calls('Player', {
  structs: {
    /** State of a peri: level, boundary (`jj`) and stars, each with its experience. */
    PeriState: {
      periId: 'int',
      periLv: 'int',
      exp: 'int',
      jjlv: 'int',
      jjexp: 'int',
      starLv: 'int',
      starExp: 'int',
    },
  },
  hall: {
    periActive: 'periId: int',
    periLvUp: 'periId: int, autoBuy: int',
    periLvUpAll: 'periId: int, autoBuy: int',
    periJjLvUpAll: 'periId: int',
    reqPeriStarLvUpAll: 'periId: int',
    /** Puts the peri into the line-up. The server also sets the player's property `upPeriId`. */
    reqBattlePeri: 'periId: int',
  },
  answers: {
    periLvUpAll: 'onPeriLvUp',
    periJjLvUpAll: 'onPeriJjLvUp',
    reqPeriStarLvUpAll: 'onPeriStarLvUp',
  },
  client: {
    onLoadPeriInfo: 'peris: PeriState[]',
    onPeriActive: 'ret: int, peri: PeriState',
    /**
     * Answer to `periLvUp` and `periLvUpAll`. `ingot` and `bindIngot` are the amounts of money that the missing
     * material has cost.
     */
    onPeriLvUp: 'ret: int, peri: PeriState, autoBuy: int, ingot: int, bindIngot: int',
    onPeriJjLvUp: 'ret: int, peri: PeriState',
    onPeriStarLvUp: 'ret: int, peri: PeriState',
    onBattlePeri: 'ret: int, periId: int',
  },
});
