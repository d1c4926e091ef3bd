import { plainGrowth, type TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    BuyBag: BuyBag[];
    EquipAttGroupData: EquipAttGroupData[];
    LeaderLevelData: LeaderLevelData[];
    RuneData: RuneData[];
  }

  interface AttData {
    /** Description of the attribute, used for jewellery. */
    attExplain?: string;
  }

  /** Exterior of an avatar, a war spirit or a spirit. */
  interface ExteriorData {
    name?: string;
    /** Kind of the exterior: 1 weapon of the avatar, 2 fashion of the avatar, 4 war spirit or spirit. */
    type?: number;
    quality?: number;
    /** ID of the item that unlocks the exterior. */
    activationItem?: number;
    /** Number of items `activationItem` that the activation costs. */
    costNum?: number;
    /** Day since the server opened from which the exterior is listed, even if it can't be unlocked yet. */
    isShowOpenDay?: number;
    /** Name of the large animated figure. `exteriorRes` is the figure in fights. */
    dragonBones?: string;
    datas?: ExteriorStep[];
  }

  interface ItemData {
    /** The client doesn't use this column. */
    maxNum?: number;
    /** The client doesn't use this column. */
    heartWayType?: number;
    /** Level shown in the item's tip. */
    levelLimitMin?: number;
    /** Buff of a talisman. */
    useBuff?: number;
    /** Step of the target plan that is required to wear the equipment. */
    wakeLv?: number;
    /** ID of the special attributes in EquipRandomAttData. */
    specialAtt?: number;
    /** Random attributes in `extra` of a new item: rows of EquipAttGroupData, each with its probability `rate`. */
    equipAttGroup?: { id?: number[]; rate?: number[] }[];
    /** Levels of the suit, separated by commas. */
    suitLv?: string;
    /** Grade of a wanted order. */
    rewardLv?: number;
    /** Experience for `decompExp` that the player gets when the item is resolved. */
    decomposeExp?: number;
    /** Expiry time in seconds of the server's clock. */
    existTimeStamp?: number;
  }

  /** Upgrade of an item. The last item of a series has a row without `nextItemId`. */
  interface ItemUpgradeData {
    nextItemId?: number;
    /** Price of the upgrade. */
    cost?: {
      item?: { id: number; number: number; marketId?: number };
      money?: { id: number; number: number };
    };
  }

  interface RandomAtt {
    /** Skill, for lists of the type 2. */
    skill?: number;
    /** Buff, for lists of the type 3. */
    buff?: number;
  }
}

/** Purchase of bag slots. The ID is the number of the purchase, starting at 1. */
export interface BuyBag {
  id: number;
  /** Price of the purchase in ingots. */
  price?: number;
}

export interface EquipAttGroupData {
  id: number;
  /** IDs in EquipRandomAttData. */
  randomAtt?: { id: number }[];
}

/** Level of an exterior, with its attributes and the price of the next level. */
export interface ExteriorStep {
  level: number;
  /** Item that the next level costs. */
  costItem?: number;
  /** Number of items that the next level costs. */
  costNum?: number;
  attId?: number;
}

/** Level of the player. */
export interface LeaderLevelData {
  id: number;
  /** Attributes of the player's level. */
  prop?: { property: string; num: number }[];
  /** Set if the next level is gained automatically. */
  autoLvUp?: boolean;
  /** Experience required for the next level. */
  exp?: number;
}

export interface RuneData {
  /** Item ID of the rune. */
  id: number;
  /** Item ID of the rune that is composed from `costNumber` of these runes. */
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
  growth: { ExteriorData: plainGrowth },
};
