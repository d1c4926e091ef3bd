import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    ShareData: ShareData[];
  }
  interface SystemParamData {
    /** Drop groups by how many boxes were opened in all; 0 for none. */
    SHARE_OPEN_AWARD: Record<number, number>;
    /** Boxes of a day, as the window tells, and the drop group of each, from 1 on. */
    SHARE_OPEN_LIMIT: number;
    SHARE_SEND_AWARD: Record<number, number>;
    /** The share of a friend's ingots that comes back, and the most that one friend brings. */
    SHARE_RECHARGE_AWARD_RATE: number;
    SHARE_IVITE_MAX_LIMIT: number;
  }
}

/** Friends who came by a share: rows 1 and 3 by their levels, row 2 by their number alone. */
export interface ShareData {
  id: number;
  /** The level for which a friend's place pays. */
  lv?: number;
  data?: { num?: number; money?: { type?: number; num?: number }; dropId?: number }[];
  /** The first entry is for one friend, the next for two. */
  num?: ({ dropId?: number } | null)[];
}

export const rules: TableRules = {
  refs: {
    ShareData: {
      'data.dropId': 'DropGroupData',
      'data.money.type': 'MoneyListData',
      'num.dropId': 'DropGroupData',
    },
  },
};
