import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    HeroRecruitData: HeroRecruitData[];
    RecruitCycleData: RecruitCycleData[];
  }
}

/** A pool of prizes. The player can draw once, ten times or fifty times. */
export interface HeroRecruitData {
  id: number;
  /** 1 for talismans, 2 for an altar. */
  type?: number;
  /** Game feature that the pool requires. */
  openfunctionId?: number;
  /** Type of money that pays for a draw if the player has too few items; 0 if only items can pay. */
  normalCostType?: number;
  /** Prices in money for one (`normal`), ten (`special`) and fifty draws (`super`). */
  normalCostNum?: number;
  specialCostNum?: number;
  superCostNum?: number;
  /** Item that draws cost. */
  normalCostItem?: number;
  /** Prices in items for one, ten and fifty draws. Without a price, fifty draws at once aren't possible. */
  normalCostItemNum?: number;
  specialCostItemNum?: number;
  superCostItemNum?: number;
  itemMarketId?: number;
  /** ID of the drop group with the items that each draw gives in addition to the prize. */
  giveDropId?: number;
  /** Prizes. */
  showItemId?: number[];
  /** Whether draws increase the player's luck. */
  blessings?: boolean;
  /** Whether the page shows the player's luck. */
  showBlessings?: boolean;
  /** Guaranteed prizes: `dropId` when the player's luck reaches `value`. */
  blessingsDrop?: { value?: number; dropId?: number }[];
  /** Maximum number of draws per day; 0 for no limit. */
  limitNum?: number;
  /** The prize `dropId` is guaranteed after `num` draws. The page only shows it if `show` is set. */
  special?: { num?: number; dropId?: number; show?: boolean };
  title?: string;
  /** Message that explains the pool. */
  msgId?: string;
  /** Number of the separate bag that receives the prizes, from 1. 0 for the player's bag. */
  bagIndex?: number;
  /** Name of the animation. */
  res?: string;
  /** Boxes: `dropId` for `num` draws. */
  boxAward?: { num?: number; dropId?: number }[];
}

/**
 * An altar with its schedules. While the schedule `timesCycleIdArr[i]` is open, the daily draw limit is `timesArr[i]`.
 * While `discountCycleIdArr[i]` is open, the price is multiplied by `discoutArr[i]`.
 */
export interface RecruitCycleData {
  id: number;
  /** Pool of the altar. */
  recruitId: number;
  /** Number of the altar, from 1. */
  type: number;
  timesCycleIdArr?: number[];
  /** Daily limits of draws, see above. */
  timesArr?: number[];
  discountCycleIdArr?: number[];
  /** Factors for the price, see above. */
  discoutArr?: number[];
}

export const rules: TableRules = {
  refs: {
    HeroRecruitData: {
      openfunctionId: 'OpenFunctionData',
      normalCostType: 'MoneyListData',
      normalCostItem: 'ItemData',
      itemMarketId: 'MarketData',
      giveDropId: 'DropGroupData',
      showItemId: 'ItemData',
      'blessingsDrop.dropId': 'DropGroupData',
      'special.dropId': 'DropGroupData',
      'boxAward.dropId': 'DropGroupData',
    },
    RecruitCycleData: {
      recruitId: 'HeroRecruitData',
      timesCycleIdArr: 'CycleData',
      discountCycleIdArr: 'CycleData',
    },
  },
};
