import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    MarketData: MarketData[];
    RandomShopData: RandomShopData[];
    RandomShopRefreshData: RandomShopRefreshData[];
  }
  interface SystemParamData {
    /** Item into which useless golden equipment is resolved. */
    GOLD_EQUIP_PATCH: number;
  }
}

/** Offer of the market. The server sends its item and price. */
export interface MarketData {
  id: number;
  sort?: number;
  type?: number;
  /** Lowest VIP level that can see it. */
  displayVipLv?: number;
  /** Purchases by VIP level; −1 is unlimited, −2 is not for sale. */
  vipLimit?: number[];
}

/** Offer of a shop. */
export interface RandomShopData {
  id: number;
  tag: number;
  item: number;
  number: number;
  sortId?: number;
  location?: number;
  /** Purchases until the shop is restocked; 0 is unlimited. */
  stock?: number;
  /**
   * Condition for buying: 1 guild level, 2 arena rank, 3 escorts, 4 exams, 5 material dungeons, 6 personal bosses,
   * 7 field bosses, 8 tower floor, 9 stages of the bloody battle, 10 duels, 11 honour fights, 12 VIP level.
   */
  buyCondition?: number;
  /** The required value. */
  buyParam?: number;
  displayVipLv?: number;
  condition?: { minLv?: number; maxLv?: number };
  cost?: OfferCost;
}

export interface OfferCost {
  item?: { id: number; num?: number }[];
  money?: { moneyType: number; num: number }[];
}

/** Shop, whose id is the tag of its offers. */
export interface RandomShopRefreshData {
  id: number;
  name?: string;
  sortId?: number;
  isShowInShop?: boolean;
  /** Number of its shop window, from 1. */
  uiPosition?: number;
  needFunction?: number;
  /** Currency or item whose balance the page shows. */
  moneyType?: number;
  itemType?: number;
  /** Condition whose progress the page shows. */
  conditionType?: number;
  showText?: string;
  redTriggerType?: number;
  /** Price of a refresh: one item, or money that depends on the number of refreshes. */
  refreshItem?: number;
  refreshMoney?: number;
  refreshCost?: number[];
  maxRefresh?: number;
  /** Cycle in which the server restocks the shop. */
  refreshTime?: number;
}

export const rules: TableRules = {
  refs: {
    RandomShopData: {
      tag: 'RandomShopRefreshData',
      item: 'ItemData',
      'cost.item.id': 'ItemData',
      'cost.money.moneyType': 'MoneyListData',
    },
    RandomShopRefreshData: {
      moneyType: 'MoneyListData',
      itemType: 'ItemData',
      needFunction: 'OpenFunctionData',
      refreshItem: 'ItemData',
      refreshMoney: 'MoneyListData',
      refreshTime: 'CycleData',
    },
  },
};
