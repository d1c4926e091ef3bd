declare module '#data/tables' {
  interface Tables {
    DiscountShopData: DiscountShopRow[];
    ExchangeShopData: ExchangeShopRow[];
  }
}

/** A shop that sells goods at reduced prices. Operators' configurations have the same fields. */
export interface DiscountShopRow {
  id: number;
  bannerRes?: string;
  linkName?: string;
  linkType?: number;
  linkProcess?: string;
  /** ID of the `PromoteCon` system for which the goods are useful. */
  promoteType?: number;
  items?: {
    index: number;
    itemId: number;
    itemNum: number;
    /** Price of one item, before the discount. */
    number: number;
    /** Factor for the price of all `itemNum` items, which is then rounded up. */
    rebate?: number;
    moneyType: number;
    /** Number of purchases during the activity; 0 for no limit. */
    buyMax?: number;
    /** Type of the condition for buying: 1 for the level of a `PromoteCon` system, 2 for the VIP level. */
    buyConditionType?: number;
    /** Lowest and highest level for the condition. For a `PromoteCon` system, its ID comes first. */
    buyParam?: number[];
    /** Type of the condition for seeing the offer, with the same values as `buyConditionType`. */
    showConditionType?: number;
    showParam?: number[];
  }[];
}

export interface ExchangeShopRow {
  id: number;
  bannerRes?: string;
  /**
   * Offers: `itemNum` items `itemId` for `costNum` items `costItemId`. `buyMax` is the number of purchases during the
   * activity; 0 for no limit.
   */
  items?: {
    index: number;
    itemId: number;
    itemNum: number;
    costItemId: number;
    costNum: number;
    buyMax?: number;
  }[];
}
