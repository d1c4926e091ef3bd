import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    RewardBoxData: RewardBoxData[];
  }
}

/** Reward box. Better boxes have higher IDs, without gaps. */
export interface RewardBoxData {
  id: number;
  /** ID of the item that gives the box. Further items with this ID upgrade the box. */
  itemId: number;
  /** Number of items required for the next level. 0 if the box can't be upgraded. */
  costNum?: number;
  /** ID of the `EquipRandomAttData` row with the attributes that each level adds. */
  attribute?: number;
  /** Fraction by which each level increases the idle income. */
  profit?: number;
  /** Last level that increases the idle income. */
  profitMaxLv?: number;
  /**
   * Descriptions of further items that the box collects. `openPlanId` is the stage of the target plan that
   * unlocks the item.
   */
  datas?: { openPlanId: number; dec: string }[];
}

export const rules: TableRules = {
  refs: { RewardBoxData: { itemId: 'ItemData', attribute: 'EquipRandomAttData' } },
};
