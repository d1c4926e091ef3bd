import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    ContendData: ContendData[];
  }
  interface SystemParamData {
    /** Schedule at whose start a holder requests the bosses again. */
    SCRAMBLE_BOSS_REFLASH_CYCLE_ID: number;
  }
}

/** A scramble boss. */
export interface ContendData {
  id: number;
  lv: number;
  bossName: string;
  headPicId: string;
  /** Recommended power. */
  nominatePower?: number;
  costItem?: number;
  /** Holding options: number of cost items, and time in seconds. */
  cost?: { num: number; time: number }[];
  showRewardItem?: number[];
  // Hourly yields.
  expDrop?: number;
  moneyDrop?: number;
  godClothesDrop?: number | string;
  goldClothesDrop?: number | string;
  /** The map shows the text of the first boss. */
  desc?: string;
  reset?: string;
  /** If not 0, the fight shows the remaining time. */
  time?: number;
}

export const rules: TableRules = {
  refs: {
    ContendData: { costItem: 'ItemData', showRewardItem: 'ItemData' },
    SystemParamData: { SCRAMBLE_BOSS_REFLASH_CYCLE_ID: 'CycleData' },
  },
};
