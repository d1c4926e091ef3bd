import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    ContendData: ContendData[];
  }
  interface SystemParamData {
    /** ID of the market entry that sells the item `costItem`. */
    SCRAMBLE_BOSS_MARKET_ID: number;
    /** The client doesn't use this parameter. */
    SCRAMBLE_BOSS_REFRESH_TIME: number;
    /** The client doesn't use this parameter. */
    SCRAMBLE_BOSS_RESET_TIME: number;
    /**
     * ID of a schedule. When the schedule starts, the client requests the list of bosses again if the player
     * holds a boss.
     */
    SCRAMBLE_BOSS_REFLASH_CYCLE_ID: number;
  }
}

/** Scramble boss. */
export interface ContendData {
  id: number;
  lv: number;
  bossName: string;
  headPicId: string;
  /** Power recommended for the fight against the boss. */
  nominatePower?: number;
  /** Item that a challenge costs. `cost` contains the amounts. */
  costItem?: number;
  /**
   * Holding times that the player can select. `num` is the number of items that a challenge costs, `time` the
   * holding time in seconds.
   */
  cost?: { num: number; time: number }[];
  showRewardItem?: number[];
  /** Experience for each hour that a player holds the boss. */
  expDrop?: number;
  /** Gold for each hour that a player holds the boss. */
  moneyDrop?: number;
  /** Number of materials for god equipment for each hour. */
  godClothesDrop?: number | string;
  /** Number of pieces of golden equipment for each hour. */
  goldClothesDrop?: number | string;
  /** Text about all bosses. The map shows the text of the first boss. */
  desc?: string;
  /** The client doesn't use this column. */
  reset?: string;
  /** Maximum duration of the fight in seconds. If it is 0, the player doesn't see the remaining time. */
  time?: number;
}

export const rules: TableRules = {
  refs: {
    ContendData: { costItem: 'ItemData', showRewardItem: 'ItemData' },
    SystemParamData: { SCRAMBLE_BOSS_REFLASH_CYCLE_ID: 'CycleData' },
  },
};
