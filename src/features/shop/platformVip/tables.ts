import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    PlatformVipData: PlatformVipRow[];
  }
}

/** Gifts for the VIP levels of a platform. */
export interface PlatformVipRow {
  id: number;
  name?: string;
  platform?: string;
  items?: PlatformVipLevel[];
}

export interface PlatformVipLevel {
  vipLevel?: number;
  /** Drop group of the gift for this level. */
  dropId?: number;
  /** Drop group of the daily gift. */
  dailyDropId?: number;
  /** Drop group of the pack for sale. */
  buyDropId?: number;
  /** Price of the pack in ingots. */
  price?: number;
  /** Former price of the pack in ingots. */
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
