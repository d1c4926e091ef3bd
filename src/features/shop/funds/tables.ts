import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    LevelFundData: LevelFundData[];
    InvestFundData: InvestFundData[];
  }
}

/** Bought once; each level in its list pays out when it is reached. Only the first row counts. */
export interface LevelFundData {
  id: number;
  name?: string;
  data?: { level?: number; name?: string; dropId?: number }[];
}

/** Pays out on each of its days. */
export interface InvestFundData {
  id: number;
  name?: string;
  price?: number;
  moneyType?: number;
  /** The function under which it is found. */
  funcId?: number;
  /** Who may buy it. */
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
