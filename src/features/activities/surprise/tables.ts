import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    SurpriseTimeData: SurpriseTimeRow[];
  }
}

/** A surprise pack. Operators' configurations have the same fields. */
export interface SurpriseTimeRow {
  id: number;
  name: string;
  /** Lowest player level for which the pack is available. */
  minLv: number;
  /** Highest player level for which the pack is available. */
  maxLv: number;
  /** Seconds for which the pack is available. */
  duration: number;
  dropId?: number;
  itemIds?: number[];
  itemNums?: number[];
  /** Price in ingots; 0 if the pack is free. */
  ingot?: number;
  /** Number of ingots that the player must buy to get the pack for free. */
  chargeNumber?: number;
  desc?: string;
}

export const rules: TableRules = { refs: { SurpriseTimeData: { dropId: 'DropGroupData' } } };
