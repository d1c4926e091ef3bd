import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    BestTurntableData: BestTurntableRow[];
  }
  interface SystemParamData {
    /** Number of shares a day that earn a coin. */
    SHARE_WECHAT_LIMIT: number;
    /** Seconds between two shares that earn a coin. */
    SHARE_WECHAT_CD: number;
  }
}

/** A turntable. Operators use the same columns in their configurations. */
export interface BestTurntableRow {
  id: number;
  /** Item that a spin costs. Spins can cost an item, money or both. */
  consumeItemId?: number;
  /** Number of items for each spin of a round. */
  consumeNumberArr?: number[];
  moneyType?: number;
  /** Amount of money for each spin of a round. */
  moneyNumArr?: number[];
  /** Number of prizes in the preview of the wheel. */
  columns?: number;
  /** Spins in a round; 0 if rounds don't end. */
  resetNum?: number;
  /** Number of rounds; 0 for no limit. */
  resetNumLimit?: number;
  /** 1 if each prize can be won once in a round. */
  isExclude?: number;
  /** Help text of pages with a wheel. */
  rule?: string;
  /** Help text of pages with a lamp. */
  info?: string;
  banner?: string;
  funcId?: number;
  /** Class of the page, if it differs from the default. */
  viewClass?: string;
  rewardItemIds?: number[];
  rewardItemNums?: number[];
  /** JSON object with the tags of cells, by cell number. */
  tag?: string;
  /** Property of the player that counts the points of the spins. */
  pointPropName?: string;
  cycleId?: number;
  finish?: { num: number; icon: string; dropId: number; linkType?: number; linkProcess?: string }[];
  data?: { picId: string; patchAbility?: number; dropId?: number; tag?: string }[];
}

export const rules: TableRules = {
  refs: { BestTurntableData: { consumeItemId: 'ItemData', rewardItemIds: 'ItemData' } },
};
