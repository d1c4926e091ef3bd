import type { TableRules } from '#data/tables';

/** The attributes of a point of experience. */
export const UNIT = 20;

declare module '#data/tables' {
  interface Tables {
    CutSoulDate: CutSoulDate[];
    CutSoulLvData: CutSoulLvData[];
  }

  interface SystemParamData {
    /** What each bought run costs, by its number. */
    CUTSOUl_BUYNUM: Readonly<Record<number, { moneyType: number; num: number }>>;
  }
}

/** What a run is like for players from a level on. */
export interface CutSoulDate {
  id: number;
  levelLowerLimit?: number;
  /** The experience of a whole run. */
  exp?: number;
  /** Seconds for a hundredth of it. */
  time?: number;
  reward?: number[];
}

export interface CutSoulLvData {
  id: number;
  level: number;
  /** What fills this level. */
  exp?: number;
  /** Its attributes. */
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
