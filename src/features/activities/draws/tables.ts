import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    HeroRecruitData: HeroRecruitData[];
    RecruitCycleData: RecruitCycleData[];
  }
}

/** A pool from which is drawn: once, ten times or fifty times. */
export interface HeroRecruitData {
  id: number;
  /** 1 for talismans, 2 for an altar. */
  type?: number;
  openfunctionId?: number;
  /** The money that may stand in for the draw item; 0 for none. */
  normalCostType?: number;
  normalCostNum?: number;
  specialCostNum?: number;
  superCostNum?: number;
  normalCostItem?: number;
  normalCostItemNum?: number;
  specialCostItemNum?: number;
  superCostItemNum?: number;
  itemMarketId?: number;
  /** What comes with each draw. */
  giveDropId?: number;
  showItemId?: number[];
  /** Whether luck is counted, and whether players see it. */
  blessings?: boolean;
  showBlessings?: boolean;
  blessingsDrop?: { value?: number; dropId?: number }[];
  /** Draws a day; 0 without end. */
  limitNum?: number;
  /** What comes for sure after so many draws. */
  special?: { num?: number; dropId?: number; show?: boolean };
  title?: string;
  msgId?: string;
  /** The store into which its prizes go. */
  bagIndex?: number;
  res?: string;
  boxAward?: { num?: number; dropId?: number }[];
}

/** An altar that a player may hold, and its better times: the lists go in pairs. */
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
