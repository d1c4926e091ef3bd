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
}

/** A floor of the tower. */
export interface TowerData {
  id: number;
  /** The floor below. */
  preId?: number;
  layer: number;
  floor: number;
  /** The power and the level with which it is passed without a fight; none without a power. */
  x?: number;
  minLv?: number;
}
