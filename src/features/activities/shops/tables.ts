declare module '#data/tables' {
  interface Tables {
    DiscountShopData: DiscountShopRow[];
    ExchangeShopData: ExchangeShopRow[];
  }
}

/** Operators write their configurations in the same columns. */
export interface DiscountShopRow {
  id: number;
  bannerRes?: string;
  linkName?: string;
  linkType?: number;
  linkProcess?: string;
  /** The promotion that its goods serve. */
  promoteType?: number;
  items?: {
    index: number;
    itemId: number;
    itemNum: number;
    /** The price of one. */
    number: number;
    rebate?: number;
    moneyType: number;
    buyMax?: number;
    /** Who may buy it, and who sees it: 1 a promotion's level, 2 a VIP level. */
    buyConditionType?: number;
    buyParam?: number[];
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
