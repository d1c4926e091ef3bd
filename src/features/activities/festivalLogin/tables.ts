import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    ContinuousLoginData: ContinuousLoginRow[];
  }
}

/** Operators write their sign-ins in the same columns. */
export interface ContinuousLoginRow {
  id: number;
  funcId?: number;
  bg?: string;
  items: {
    day: number;
    name: string;
    dropId?: number;
    itemIds?: number[];
    itemNums?: number[];
    /** The price of signing late. */
    moneyType?: number;
    moneyNum?: number;
  }[];
}

export const rules: TableRules = {
  refs: { ContinuousLoginData: { funcId: 'OpenFunctionData', 'items.dropId': 'DropGroupData' } },
};
