import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    SurpriseTimeData: SurpriseTimeRow[];
  }
}

/** Operators write their packs in the same columns. */
export interface SurpriseTimeRow {
  id: number;
  name: string;
  /** Who gets it, and for how many seconds. */
  minLv: number;
  maxLv: number;
  duration: number;
  dropId?: number;
  itemIds?: number[];
  itemNums?: number[];
  /** In ingots; a free one asks for so many that were paid. */
  ingot?: number;
  chargeNumber?: number;
  desc?: string;
}

export const rules: TableRules = { refs: { SurpriseTimeData: { dropId: 'DropGroupData' } } };
