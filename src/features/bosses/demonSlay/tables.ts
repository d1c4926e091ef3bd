import type { TableRules } from '#data/tables';

/** Default for the system parameter `CUTSOUlEXP_ADDATT`. */
export const UNIT = 20;

declare module '#data/tables' {
  interface Tables {
    CutSoulDate: CutSoulDate[];
    CutSoulLvData: CutSoulLvData[];
  }

  interface SystemParamData {
    /** Items that ending a run at once costs. `marketId` is the market entry that sells them. */
    CUTSOUL_SPEEDUP: { itemId: number; num: number; marketId: number };
    /** `countMax` is the maximum of `cutSoulBossNum`. The server chooses how long each further boss takes. */
    CUTSOUl_BOSS_MAXNUM_TIME: { countMax: number };
    /** ID of the `EquipRandomAttData` row with the attributes for one point of `cutSoulExp`. */
    CUTSOUlEXP_ADDATT: number;
    /** Price of each run that the player must pay for. The key is the number of the purchase, from 1. */
    CUTSOUl_BUYNUM: Readonly<Record<number, { moneyType: number; num: number }>>;
  }
}

/** Settings of a run. */
export interface CutSoulDate {
  id: number;
  /** Lowest player level for this row. */
  levelLowerLimit?: number;
  /** Experience that a complete run gives. */
  exp?: number;
  /** Number of seconds that one percent of the run takes. */
  time?: number;
  /** Items that the window shows as possible rewards. */
  reward?: number[];
}

export interface CutSoulLvData {
  id: number;
  level: number;
  /** Experience required for the next level. */
  exp?: number;
  /** ID of the `EquipRandomAttData` row with the attributes of the level. */
  lvProp?: number;
}

export const rules: TableRules = {
  refs: {
    CutSoulDate: { reward: 'ItemData' },
    CutSoulLvData: { lvProp: 'EquipRandomAttData' },
  },
  growth: {
    CutSoulLvData: rows => [rows.map(({ lvProp, exp = 0 }) => ({ gives: [lvProp], within: [UNIT, exp] }))],
  },
};
