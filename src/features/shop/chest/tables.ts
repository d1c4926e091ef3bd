import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    ShareData: ShareData[];
  }
  interface SystemParamData {
    /** Drop groups by number of opened boxes. 0 is no award. */
    SHARE_OPEN_AWARD: Record<number, number>;
    /** Number of boxes per day that the window shows. */
    SHARE_OPEN_LIMIT: number;
    /** Drop group of each box, by its number from 1. */
    SHARE_SEND_AWARD: Record<number, number>;
    /** Rebate for each ingot that a friend buys. */
    SHARE_RECHARGE_AWARD_RATE: number;
    /** Maximum sum of rebates for one friend. */
    SHARE_IVITE_MAX_LIMIT: number;
  }
}

/** Awards for friends: rows 1 and 3 for their levels and number, row 2 for the number of invited players. */
export interface ShareData {
  id: number;
  /** Required level of a friend. */
  lv?: number;
  data?: { num?: number; money?: { type?: number; num?: number }; dropId?: number }[];
  /** Awards by number of friends, from 1. */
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
