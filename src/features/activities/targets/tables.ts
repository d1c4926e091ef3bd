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
  /** Name of the player's property that must reach the `value` of a target. Only the server uses this column. */
  prop?: string;
  /** Whether only the property's growth since the beginning of the activity counts. Only for the server. */
  sinceStart?: boolean;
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
    /** Required value in AdvancedAllData, where each target has its own `prop`. */
    num?: number;
    prop?: string;
    dropId?: number;
    itemIds?: number[];
    itemNums?: number[];
  }[];
}

export const rules: TableRules = { refs: {} };
