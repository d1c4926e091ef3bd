import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    ShareData: ShareData[];
  }
  interface SystemParamData {
    /** ID of the drop group for each number of opened boxes. 0 stands for no reward. */
    SHARE_OPEN_AWARD: Record<number, number>;
    /** Maximum number of boxes per day that the window shows. The actual limit is 15. */
    SHARE_OPEN_LIMIT: number;
    /** ID of the drop group with the contents of each box. The key is the number of the box, from 1. */
    SHARE_SEND_AWARD: Record<number, number>;
    /** Rebate that the player gets for each ingot that a friend buys. */
    SHARE_RECHARGE_AWARD_RATE: number;
    /** Maximum sum of the rebates for one friend. */
    SHARE_IVITE_MAX_LIMIT: number;
  }
}

/**
 * Rewards for friends. Rows 1 and 3 are for the levels and the number of friends, row 2 for the number of invited
 * players.
 */
export interface ShareData {
  id: number;
  /** Level that a friend must reach. */
  lv?: number;
  /** Places for friends. `num` is the number of the place, `money` the reward for a friend who has reached `lv`. */
  data?: { num?: number; money?: { type?: number; num?: number }; dropId?: number }[];
  /** Rewards for the number of friends. The first entry is for one friend. */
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
