import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    BestTurntableData: BestTurntableRow[];
  }
  interface SystemParamData {
    /** Number of times per day that sharing the game gives a coin. */
    SHARE_WECHAT_LIMIT: number;
    /** Seconds until sharing the game gives a coin again. */
    SHARE_WECHAT_CD: number;
  }
}

/** A turntable. Operators' configurations have the same fields. */
export interface BestTurntableRow {
  id: number;
  /** ID of the item that pays for spins. A spin can cost this item, money, or both. */
  consumeItemId?: number;
  /** Number of items that each spin of a round costs. */
  consumeNumberArr?: number[];
  moneyType?: number;
  /** Amount of money that each spin of a round costs. */
  moneyNumArr?: number[];
  /** Number of prizes that the player can look at in large size. */
  columns?: number;
  /** Number of spins in a round; 0 if the round never ends. */
  resetNum?: number;
  /** Number of rounds; 0 for no limit. */
  resetNumLimit?: number;
  /** 1 if each cell can only be hit once in a round. */
  isExclude?: number;
  /** Help text, for pages with a wheel. */
  rule?: string;
  /** Help text, for pages with a moving light. */
  info?: string;
  banner?: string;
  /** Game feature whose window shows the turntable. */
  funcId?: number;
  /** Class name of the page; empty for the default page. */
  viewClass?: string;
  /** Prizes of the cells. */
  rewardItemIds?: number[];
  /** Amounts of the prizes. */
  rewardItemNums?: number[];
  /** JSON object with the labels of cells. The keys are the numbers of the cells. */
  tag?: string;
  /** Name of the player's property with the points that spins give. */
  pointPropName?: string;
  cycleId?: number;
  /** Rewards for numbers of spins: `dropId` for `num` spins. */
  finish?: { num: number; icon: string; dropId: number; linkType?: number; linkProcess?: string }[];
  /** Large pictures of prizes. `patchAbility` is the power that the prize gives. */
  data?: { picId: string; patchAbility?: number; dropId?: number; tag?: string }[];
}

export const rules: TableRules = {
  refs: { BestTurntableData: { consumeItemId: 'ItemData', rewardItemIds: 'ItemData' } },
};
