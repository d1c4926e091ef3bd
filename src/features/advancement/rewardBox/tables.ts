import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    RewardBoxData: RewardBoxData[];
  }
}

/** Reward boxes by quality, with consecutive IDs. */
export interface RewardBoxData {
  id: number;
  /** The first copy is the box, further copies upgrade it. */
  itemId: number;
  /** Copies required for the next level. 0 if there is none. */
  costNum?: number;
  /** Attributes of the first level. Each further level adds the same. */
  attribute?: number;
  /** Share that each level adds to the idle income. */
  profit?: number;
  /** Level from which the share no longer increases. */
  profitMaxLv?: number;
  /** Additional items, with the plan stage that unlocks them. */
  datas?: { openPlanId: number; dec: string }[];
}

export const rules: TableRules = {
  refs: { RewardBoxData: { itemId: 'ItemData', attribute: 'EquipRandomAttData' } },
};
