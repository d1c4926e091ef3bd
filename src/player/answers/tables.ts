declare module '#data/tables' {
  interface Tables {
    ChargeData: ChargeData[];
  }

  interface SystemParamData {
    /** ID of the task after which the player can choose the character's sex again. */
    CHANGE_SEX_TASK: number;
    /** When the player's ingots fall below `currencyNum`, a window offers funds and the month card. */
    INGOT_COST_GUIDE: { currencyNum: number; cycleId?: number; vipId?: number };
  }
}

/**
 * Goods that are bought with real money. Unless `type` or the order stands for other goods, the player gets `price`
 * ingots, multiplied by `multiple`. Each payment adds `price` to `rechargeIngotTotal` and `rechargeMoneyTotal`, and in
 * the sample also to `vipPoint`.
 */
export interface ChargeData {
  id: number;
  name?: string;
  desc?: string;
  /** Price in tenths of a yuan. */
  price: number;
  /** Kind of goods: 2 month card, 3 level fund. */
  type?: number;
  /** Set if the goods are listed in the recharge window. */
  needShow?: boolean | number;
  /** 1 if the goods are offered as a first recharge. */
  first?: number;
  /** Name of the image for these goods. */
  url?: string;
  /**
   * Factors for the number of ingots: `first` for the first purchase, `Notfirst` for later purchases. A factor that is 0
   * or missing counts as 1.
   */
  multiple?: { first?: number; Notfirst?: number };
  /** Platform that sells the goods as a one-yuan offer. */
  platform?: string;
  /** The client doesn't use this column. */
  value?: number;
}
