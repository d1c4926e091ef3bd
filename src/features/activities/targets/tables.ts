import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    AccumulateData: TargetRows[];
    AdvancedActivityData: TargetRows[];
    AdvancedAllData: TargetRows[];
  }
}

/** An activity with its targets. Operators' configurations have the same fields. */
export interface TargetRows {
  id: number;
  type?: number;
  linkName?: string;
  linknote?: string;
  linkType?: number;
  linkProcess?: string;
  bannerRes?: string;
  resname?: string;
  rechargeDesc?: string;
  curDesc?: string;
  contiIngot?: number;
  items?: {
    index: number;
    value: number;
    name?: string;
    desc?: string;
    num?: number;
    dropId?: number;
    itemIds?: number[];
    itemNums?: number[];
  }[];
}

export const rules: TableRules = { refs: {} };
