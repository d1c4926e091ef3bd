import { plainWays, type TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    BuyBag: BuyBag[];
    EquipAttGroupData: EquipAttGroupData[];
    LeaderLevelData: LeaderLevelData[];
    RuneData: RuneData[];
  }

  interface AttData {
    /** What the attribute does, for jewellery. */
    attExplain?: string;
  }

  /** Another look: a weapon (1), a dress (2), a third kind (3), or that of a spirit (4). */
  interface ExteriorData {
    name?: string;
    type?: number;
    quality?: number;
    /** So many win it. */
    activationItem?: number;
    costNum?: number;
    /** From this day of the server on it is listed, also for those who can't win it yet. */
    isShowOpenDay?: number;
    /** Its large moving figure; `exteriorRes` is that of fights. */
    dragonBones?: string;
    datas?: ExteriorStep[];
  }

  interface ItemData {
    maxNum?: number;
    heartWayType?: number;
    /** The level that its tip shows. */
    levelLimitMin?: number;
    /** The buff that a talisman carries. */
    useBuff?: number;
    /** The step of the target plan that equipment needs. */
    wakeLv?: number;
    /** Attributes beside those of `equipAtt`. */
    specialAtt?: number;
    /** What may be drawn for it: groups, and for each its probability. */
    equipAttGroup?: { id?: number[]; rate?: number[] }[];
    /** Levels of its suit, separated by commas. */
    suitLv?: string;
    /** The grade of a wanted order. */
    rewardLv?: number;
    decomposeExp?: number;
    /** The end of its life in seconds of the server's clock. */
    existTimeStamp?: number;
  }

  /** What a piece can be made into. The last one has a row as well. */
  interface ItemUpgradeData {
    nextItemId?: number;
    cost?: {
      item?: { id: number; number: number; marketId?: number };
      money?: { id: number; number: number };
    };
  }

  interface RandomAtt {
    skill?: number;
    buff?: number;
  }
}

/** A purchase of bag grids, counted from 1. */
export interface BuyBag {
  id: number;
  /** Ingots. */
  price?: number;
}

export interface EquipAttGroupData {
  id: number;
  /** Rows of EquipRandomAttData. */
  randomAtt?: { id: number }[];
}

/** A level of an exterior: what it gives, and what the next one takes. */
export interface ExteriorStep {
  level: number;
  costItem?: number;
  costNum?: number;
  attId?: number;
}

/** A player level. */
export interface LeaderLevelData {
  id: number;
  prop?: { property: string; num: number }[];
  /** The player leaves it without asking. */
  autoLvUp?: boolean;
  /** What it takes to leave it. */
  exp?: number;
}

export interface RuneData {
  /** The rune's item. */
  id: number;
  /** What two of it become. */
  nextItemId?: number;
}

export const rules: TableRules = {
  refs: {
    EquipAttGroupData: { 'randomAtt.id': 'EquipRandomAttData' },
    ExteriorData: {
      activationItem: 'ItemData',
      'datas.costItem': 'ItemData',
      'datas.attId': 'EquipRandomAttData',
    },
    ItemData: {
      specialAtt: 'EquipRandomAttData',
      'equipAttGroup.id': 'EquipAttGroupData',
      useBuff: 'BuffDataNew',
    },
    ItemUpgradeData: {
      nextItemId: 'ItemData',
      'cost.item.id': 'ItemData',
      'cost.money.id': 'MoneyListData',
    },
    LeaderLevelData: { 'prop.property': 'AttData.name' },
    RuneData: { id: 'ItemData', nextItemId: 'ItemData' },
  },
  ends: { RuneData: ['nextItemId'] },
  growth: { ExteriorData: plainWays },
};
