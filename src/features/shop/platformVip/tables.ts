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
  /** Drop groups of the level's gift, the daily gift and the pack for sale. */
  dropId?: number;
  dailyDropId?: number;
  buyDropId?: number;
  /** Price of the pack in ingots, and its former price. */
  price?: number;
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
