import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    ContendData: ContendData[];
  }
  interface SystemParamData {
    /** As it begins, a holder asks for the bosses again. */
    SCRAMBLE_BOSS_REFLASH_CYCLE_ID: number;
  }
}

/** A boss whom players hold for some hours. */
export interface ContendData {
  id: number;
  lv: number;
  bossName: string;
  headPicId: string;
  /** What the player should have. */
  nominatePower?: number;
  costItem?: number;
  /** How long he can be held for how many of these, in seconds. */
  cost?: { num: number; time: number }[];
  showRewardItem?: number[];
  // What holding him yields.
  expDrop?: number;
  moneyDrop?: number;
  godClothesDrop?: number | string;
  goldClothesDrop?: number | string;
  /** That of the first boss stands on the map. */
  desc?: string;
  reset?: string;
  /** With it, the fight shows how much time is left. */
  time?: number;
}

export const rules: TableRules = {
  refs: {
    ContendData: { costItem: 'ItemData', showRewardItem: 'ItemData' },
    SystemParamData: { SCRAMBLE_BOSS_REFLASH_CYCLE_ID: 'CycleData' },
  },
};
