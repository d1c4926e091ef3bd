import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    MarketData: MarketData[];
    RandomShopData: RandomShopData[];
    RandomShopRefreshData: RandomShopRefreshData[];
  }
  interface SystemParamData {
    /** What useless golden equipment becomes. */
    GOLD_EQUIP_PATCH: number;
  }
}

/** An offer of the market. What it sells, and for how much, comes from the server. */
export interface MarketData {
  id: number;
  sort?: number;
  type?: number;
  /** Who has a lower VIP level doesn't see it. */
  displayVipLv?: number;
  /** Purchases by VIP level; −1 without end, −2 for none. */
  vipLimit?: number[];
}

/** An offer of a shop. */
export interface RandomShopData {
  id: number;
  tag: number;
  item: number;
  number: number;
  sortId?: number;
  location?: number;
  /** Purchases until the shop is filled again; 0 without end. */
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

/** A shop; its id is the tag of its offers. */
export interface RandomShopRefreshData {
  id: number;
  name?: string;
  sortId?: number;
  isShowInShop?: boolean;
  /** Which of the shop windows has it as a page, from 1. */
  uiPosition?: number;
  needFunction?: number;
  /** What the page shows of the player's purse, or of his bag. */
  moneyType?: number;
  itemType?: number;
  /** A deed whose progress the page tells. */
  conditionType?: number;
  showText?: string;
  redTriggerType?: number;
  /** What the player pays for new offers: an item, or money by the number of times. */
  refreshItem?: number;
  refreshMoney?: number;
  refreshCost?: number[];
  maxRefresh?: number;
  /** When it is filled again by itself. */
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
