import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    RewardBoxData: RewardBoxData[];
  }
}

/** Boxes from the plainest to the best, without gaps. */
export interface RewardBoxData {
  id: number;
  /** One of it is the box itself; more of it raise the level. */
  itemId: number;
  /** What a level takes; none when there is no further one. */
  costNum?: number;
  /** What the first level gives; each further one as much again. */
  attribute?: number;
  /** The share that each level adds to what comes by itself. */
  profit?: number;
  /** From this level on that share stays. */
  profitMaxLv?: number;
  /** What it finds beside money, from which plan on. */
  datas?: { openPlanId: number; dec: string }[];
}

export const rules: TableRules = {
  refs: { RewardBoxData: { itemId: 'ItemData', attribute: 'EquipRandomAttData' } },
};
