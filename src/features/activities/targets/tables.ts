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
  /** Value that counts, for AccumulateData: 1 bought ingots, 3 days in a row on which the player buys ingots. */
  type?: number;
  /** Text of the button. */
  linkName?: string;
  /** Text of the button, in AdvancedActivityData and AdvancedAllData. */
  linknote?: string;
  linkType?: number;
  linkProcess?: string;
  bannerRes?: string;
  /** Name of the picture. */
  resname?: string;
  /** Text about the player's value, which replaces {0}. */
  rechargeDesc?: string;
  /** Text before the player's value. */
  curDesc?: string;
  /** Number of ingots that the player must buy on each day, for `type` 3. */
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
