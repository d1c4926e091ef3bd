import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    PlatformVipData: PlatformVipRow[];
  }
}

/** What a platform's own VIP levels bring here. */
export interface PlatformVipRow {
  id: number;
  name?: string;
  platform?: string;
  items?: PlatformVipLevel[];
}

export interface PlatformVipLevel {
  vipLevel?: number;
  /** Drop groups: of the gift for the level, of each day's, and of the pack that is for sale. */
  dropId?: number;
  dailyDropId?: number;
  buyDropId?: number;
  /** Of the pack, in ingots, and what it is said to have cost. */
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
