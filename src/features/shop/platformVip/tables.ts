import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    PlatformVipData: PlatformVipRow[];
  }
}

/** A platform with the gifts for its VIP levels. */
export interface PlatformVipRow {
  id: number;
  name?: string;
  /** Name of the platform. */
  platform?: string;
  items?: PlatformVipLevel[];
}

export interface PlatformVipLevel {
  /** VIP level on the platform. */
  vipLevel?: number;
  /** ID of the drop group with the gift for this level. */
  dropId?: number;
  /** ID of the drop group with the daily gift. */
  dailyDropId?: number;
  /** ID of the drop group with the items of the pack. */
  buyDropId?: number;
  /** Price of the pack in ingots. */
  price?: number;
  /** Original price of the pack in ingots, which is shown next to the current price. */
  originalPrice?: number;
}

export const rules: TableRules = {
  refs: {
    PlatformVipData: {
      'items.dropId': 'DropGroupData',
      'items.dailyDropId': 'DropGroupData',
      'items.buyDropId': 'DropGroupData',
    },
  },
};
