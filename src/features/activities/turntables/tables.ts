import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    BestTurntableData: BestTurntableRow[];
  }
  interface SystemParamData {
    /** Rewarded shares of the game, and the seconds between two. */
    SHARE_WECHAT_LIMIT: number;
    SHARE_WECHAT_CD: number;
  }
}

/** Operators write their configurations in the same columns. */
export interface BestTurntableRow {
  id: number;
  /** What a spin costs: an item, money or both. The lists have the prices of the spins of a round. */
  consumeItemId?: number;
  consumeNumberArr?: number[];
  moneyType?: number;
  moneyNumArr?: number[];
  /** Prizes that the wheel's preview steps through. */
  columns?: number;
  /** Spins in a round, and rounds in all; 0 for no end. */
  resetNum?: number;
  resetNumLimit?: number;
  /** 1: a prize is there once in a round. */
  isExclude?: number;
  /** Help on pages with a wheel, and on those with lamps. */
  rule?: string;
  info?: string;
  banner?: string;
  funcId?: number;
  /** Names a page of its own. */
  viewClass?: string;
  rewardItemIds?: number[];
  rewardItemNums?: number[];
  /** Words on the cells by their numbers, as JSON. */
  tag?: string;
  /** The player's field in which spins earn points. */
  pointPropName?: string;
  cycleId?: number;
  finish?: { num: number; icon: string; dropId: number; linkType?: number; linkProcess?: string }[];
  data?: { picId: string; patchAbility?: number; dropId?: number; tag?: string }[];
}

export const rules: TableRules = {
  refs: { BestTurntableData: { consumeItemId: 'ItemData', rewardItemIds: 'ItemData' } },
};
