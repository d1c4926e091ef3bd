import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    ContinuousLoginData: ContinuousLoginRow[];
  }
}

/** A sign-in activity. Operators' configurations have the same fields. */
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
    /** Type of the money that signing in for a missed day costs. */
    moneyType?: number;
    moneyNum?: number;
  }[];
}

export const rules: TableRules = {
  refs: { ContinuousLoginData: { funcId: 'OpenFunctionData', 'items.dropId': 'DropGroupData' } },
};
