import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    HeroRecruitData: HeroRecruitData[];
    RecruitCycleData: RecruitCycleData[];
  }
}

/** A pool for draws: once, ten times or fifty times. */
export interface HeroRecruitData {
  id: number;
  /** 1 for talismans, 2 for an altar. */
  type?: number;
  openfunctionId?: number;
  /** Money that pays for a draw if items are missing; 0 for none. */
  normalCostType?: number;
  normalCostNum?: number;
  specialCostNum?: number;
  superCostNum?: number;
  normalCostItem?: number;
  normalCostItemNum?: number;
  specialCostItemNum?: number;
  superCostItemNum?: number;
  itemMarketId?: number;
  /** Group of the items that each draw gives in addition. */
  giveDropId?: number;
  showItemId?: number[];
  /** Whether draws increase the player's luck. */
  blessings?: boolean;
  /** Whether the page shows the player's luck. */
  showBlessings?: boolean;
  blessingsDrop?: { value?: number; dropId?: number }[];
  /** Maximum number of draws a day; 0 for no limit. */
  limitNum?: number;
  /** The prize that is guaranteed after `num` draws. */
  special?: { num?: number; dropId?: number; show?: boolean };
  title?: string;
  msgId?: string;
  /** Store that receives the prizes. */
  bagIndex?: number;
  res?: string;
  boxAward?: { num?: number; dropId?: number }[];
}

/** An altar with its schedules. Each schedule has a limit in `timesArr`, or a discount in `discoutArr`. */
export interface RecruitCycleData {
  id: number;
  recruitId: number;
  type: number;
  timesCycleIdArr?: number[];
  timesArr?: number[];
  discountCycleIdArr?: number[];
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
