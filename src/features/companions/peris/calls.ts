import { calls } from '#platform/core/remote/calls';

export const periCalls = calls('Player', {
  structs: {
    /**
     * State of a peri: level, boundary (`jj`) and stars, each with its experience. `starLv` is 0 until the peri has
     * reached its highest boundary, then 1.
     */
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
    /** Unlocks a peri for one `activationItem` of SpiritData. It starts with `periLv` and `jjlv` 1. */
    periActive: 'periId: int',
    periLvUp: 'periId: int, autoBuy: int',
    periLvUpAll: 'periId: int, autoBuy: int',
    /** Raises the boundary, as in SpiritGradationData. */
    periJjLvUpAll: 'periId: int',
    /** Raises the star step, as in SpiritStarData. */
    reqPeriStarLvUpAll: 'periId: int',
    /** Puts the peri into the line-up. The server also sets `upPeriId` and `battlePeriId` of the player. */
    reqBattlePeri: 'periId: int',
  },
  answers: {
    periLvUpAll: 'onPeriLvUp',
    periJjLvUpAll: 'onPeriJjLvUp',
    reqPeriStarLvUpAll: 'onPeriStarLvUp',
  },
  client: {
    /** All peris that the player owns. */
    onLoadPeriInfo: 'peris: PeriState[]',
    onPeriActive: 'ret: int, peri: PeriState',
    onPeriLvUp: 'ret: int, peri: PeriState, autoBuy: int, ingot: int, bindIngot: int',
    onPeriJjLvUp: 'ret: int, peri: PeriState',
    onPeriStarLvUp: 'ret: int, peri: PeriState',
    onBattlePeri: 'ret: int, periId: int',
  },
});
