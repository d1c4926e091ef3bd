import type { TableRules } from '#data/tables';

/** Attribute row for one point of experience. */
export const UNIT = 20;

declare module '#data/tables' {
  interface Tables {
    CutSoulDate: CutSoulDate[];
    CutSoulLvData: CutSoulLvData[];
  }

  interface SystemParamData {
    /** Price of each paid run, by its number. */
    CUTSOUl_BUYNUM: Readonly<Record<number, { moneyType: number; num: number }>>;
  }
}

/** Run for players from this level on. */
export interface CutSoulDate {
  id: number;
  levelLowerLimit?: number;
  /** Experience of a complete run. */
  exp?: number;
  /** Seconds for one percent of the run. */
  time?: number;
  reward?: number[];
}

export interface CutSoulLvData {
  id: number;
  level: number;
  /** Experience required for the next level. */
  exp?: number;
  /** Attribute row of the level. */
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
