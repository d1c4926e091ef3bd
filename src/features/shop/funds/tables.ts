import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    LevelFundData: LevelFundData[];
    InvestFundData: InvestFundData[];
  }
}

/** The fund that pays out when the player reaches the levels in `data`. Only the first row of the table is used. */
export interface LevelFundData {
  id: number;
  name?: string;
  /** Payouts, by the `level` that the player must reach. */
  data?: { level?: number; name?: string; dropId?: number }[];
}

/** A fund that pays out on each day in `items`. */
export interface InvestFundData {
  id: number;
  name?: string;
  /** Price of the fund. */
  price?: number;
  moneyType?: number;
  /** ID of the game feature that shows the fund's page. */
  funcId?: number;
  /** VIP level that the player needs to buy the fund. */
  vipLv?: number;
  /** Payouts. `day` is 1 on the day of the purchase. */
  items?: { day?: number; name?: string; dropId?: number }[];
}

export const rules: TableRules = {
  refs: {
    LevelFundData: { 'data.dropId': 'DropGroupData' },
    InvestFundData: {
      moneyType: 'MoneyListData',
      funcId: 'OpenFunctionData',
      'items.dropId': 'DropGroupData',
    },
  },
};
