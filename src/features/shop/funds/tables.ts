import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    LevelFundData: LevelFundData[];
    InvestFundData: InvestFundData[];
  }
}

/** Fund that pays out when the player reaches the listed levels. Only the first row is used. */
export interface LevelFundData {
  id: number;
  name?: string;
  data?: { level?: number; name?: string; dropId?: number }[];
}

/** Fund that pays out on each of its days. */
export interface InvestFundData {
  id: number;
  name?: string;
  price?: number;
  moneyType?: number;
  /** Function of the fund's page. */
  funcId?: number;
  /** VIP level that is required for the purchase. */
  vipLv?: number;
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
