import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    SurpriseTimeData: SurpriseTimeRow[];
  }
}

/** A surprise pack. Operators use the same columns in their configurations. */
export interface SurpriseTimeRow {
  id: number;
  name: string;
  /** Lowest level of players who get the pack. */
  minLv: number;
  /** Highest level of players who get the pack. */
  maxLv: number;
  /** Seconds for which the pack is available. */
  duration: number;
  dropId?: number;
  itemIds?: number[];
  itemNums?: number[];
  /** Price in ingots; 0 if the pack is free. */
  ingot?: number;
  /** Ingots that must be bought for a free pack. */
  chargeNumber?: number;
  desc?: string;
}

export const rules: TableRules = { refs: { SurpriseTimeData: { dropId: 'DropGroupData' } } };
