declare module '#data/tables' {
  interface Tables {
    DiscountShopData: DiscountShopRow[];
    ExchangeShopData: ExchangeShopRow[];
  }
}

/** A shop. Operators use the same columns in their configurations. */
export interface DiscountShopRow {
  id: number;
  bannerRes?: string;
  linkName?: string;
  linkType?: number;
  linkProcess?: string;
  /** Type of the promotion for which the goods are useful. */
  promoteType?: number;
  items?: {
    index: number;
    itemId: number;
    itemNum: number;
    /** Price of one piece. */
    number: number;
    rebate?: number;
    moneyType: number;
    buyMax?: number;
    /** Condition for buying: 1 for the level of a promotion, 2 for the VIP level. */
    buyConditionType?: number;
    buyParam?: number[];
    /** Condition for seeing the goods. Has the same values as `buyConditionType`. */
    showConditionType?: number;
    showParam?: number[];
  }[];
}

export interface ExchangeShopRow {
  id: number;
  bannerRes?: string;
  items?: {
    index: number;
    itemId: number;
    itemNum: number;
    costItemId: number;
    costNum: number;
    buyMax?: number;
  }[];
}
