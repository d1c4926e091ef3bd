declare module '#data/tables' {
  interface Tables {
    ChargeData: ChargeData[];
    TowerData: TowerData[];
  }

  interface SystemParamData {
    /** After this task the player may choose anew who he is. */
    CHANGE_SEX_TASK: number;
    /** Whoever falls below so many ingots is shown where there are more. */
    INGOT_COST_GUIDE: { currencyNum: number; cycleId?: number; vipId?: number };
    TEAM_DUNGEON_NUM: number;
    /** What the first award of a tower's floor costs, several times over. */
    TOWER_FIRST_COST_TYPE: number;
    TOWER_FIRST_COST_NUM: number;
  }
}

/** Something that is bought with real money. */
export interface ChargeData {
  id: number;
  name?: string;
  desc?: string;
  /** In tenths of the money's unit. */
  price: number;
  /** 2 for a month card, 3 for a level fund. */
  type?: number;
  /** Stands in the recharge window. */
  needShow?: boolean | number;
  /** 1 for what is offered as a first recharge. */
  first?: number;
  /** The name of its pictures. */
  url?: string;
  /** So many times its ingots, for the first purchase and for later ones. */
  multiple?: { first?: number; Notfirst?: number };
  /** Who sells it among the offers for one yuan, and what it is worth there. */
  platform?: string;
  value?: number;
}

/** A floor of the tower. */
export interface TowerData {
  id: number;
  /** The floor that follows, for all that its name says; the last has none. */
  preId?: number;
  layer: number;
  floor: number;
  /** The power and the level with which it is passed without a fight; none without a power. */
  x?: number;
  minLv?: number;
  /** What its first pass brings. */
  exp?: number;
  firstAward?: number;
}
