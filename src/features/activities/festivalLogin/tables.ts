import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    ContinuousLoginData: ContinuousLoginRow[];
  }
}

/** A sign-in. Operators use the same columns in their configurations. */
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
    /** Currency of the price for signing in for a missed day. */
    moneyType?: number;
    moneyNum?: number;
  }[];
}

export const rules: TableRules = {
  refs: { ContinuousLoginData: { funcId: 'OpenFunctionData', 'items.dropId': 'DropGroupData' } },
};
