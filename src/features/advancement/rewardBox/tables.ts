import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    RewardBoxData: RewardBoxData[];
  }
}

/** Reward box. Better boxes have higher IDs, without gaps. */
export interface RewardBoxData {
  id: number;
  /** Item of the box. The first item gives the box, further items upgrade it. */
  itemId: number;
  /** Number of items required for the next level. 0 if the box can't be upgraded. */
  costNum?: number;
  /** Attributes that each level adds. */
  attribute?: number;
  /** Fraction by which each level increases the idle income. */
  profit?: number;
  /** Last level that increases the idle income. */
  profitMaxLv?: number;
  /** Items that the box also collects, with the plan stage that unlocks them. */
  datas?: { openPlanId: number; dec: string }[];
}

export const rules: TableRules = {
  refs: { RewardBoxData: { itemId: 'ItemData', attribute: 'EquipRandomAttData' } },
};
