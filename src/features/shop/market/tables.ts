import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    MarketData: MarketData[];
    RandomShopData: RandomShopData[];
    RandomShopRefreshData: RandomShopRefreshData[];
  }
  interface SystemParamData {
    /** ID of the item that the player gets for dismantling golden equipment. */
    GOLD_EQUIP_PATCH: number;
  }
}

/** An offer of the market. The server sends its item and its price. */
export interface MarketData {
  id: number;
  /** Position in the list. */
  sort?: number;
  /** Group in which the client looks for the offer of an item. Always 1 in the sample, which is the default. */
  type?: number;
  /** Lowest VIP level at which players see the offer. */
  displayVipLv?: number;
  /** Maximum number of purchases, by VIP level. −1 means no limit, −2 that the offer isn't for sale. */
  vipLimit?: number[];
}

/** An offer of a shop. */
export interface RandomShopData {
  id: number;
  /** Shop that contains the offer. */
  tag: number;
  /** Item that the player buys. */
  item: number;
  /** Number of items in the offer. */
  number: number;
  sortId?: number;
  /** Further position, for offers with the same `sortId`. */
  location?: number;
  /** Maximum number of purchases until the shop is restocked; 0 for no limit. */
  stock?: number;
  /**
   * Type of the condition for buying: 1 guild level, 2 arena rank, 3 escorts, 4 exams, 5 material dungeons, 6 personal
   * bosses, 7 field bosses, 8 tower floor, 9 stages of the bloody battle, 10 duels, 11 honour fights, 12 VIP level.
   */
  buyCondition?: number;
  /**
   * Number that the player must reach for `buyCondition`, for example of the property `dartCarTimes`. For 2, the last
   * rank that `encounterRankCov` can be.
   */
  buyParam?: number;
  /** Lowest VIP level at which players see the offer. */
  displayVipLv?: number;
  /** Player levels at which the offer is shown, including both limits. 0 for no limit. */
  condition?: { minLv?: number; maxLv?: number };
  /** Price of one purchase. */
  cost?: OfferCost;
}

export interface OfferCost {
  item?: { id: number; num?: number }[];
  money?: { moneyType: number; num: number }[];
}

/**
 * A shop. Its `id` is the `tag` of its offers. The guild's window opens the shop 2003, and the guild's city the shop
 * 10001.
 */
export interface RandomShopRefreshData {
  id: number;
  name?: string;
  sortId?: number;
  /** Whether a page of the shop's windows shows this shop. */
  isShowInShop?: boolean;
  /** Number of the window that contains the shop's page, from 1. */
  uiPosition?: number;
  /** Game feature that the shop requires. */
  needFunction?: number;
  /** Type of the money that the shop takes. */
  moneyType?: number;
  /** ID of the item that the shop takes instead of money. */
  itemType?: number;
  /** Type of the condition whose progress the page shows. Has the same values as `buyCondition`. */
  conditionType?: number;
  /** Text that shows the player's progress, as markup. */
  showText?: string;
  /** Code of the red point of the shop's page. */
  redTriggerType?: number;
  /** ID of the item with which the player can pay for refreshing the shop's offers. */
  refreshItem?: number;
  /** Type of the money for a refresh, used if the player doesn't have the item `refreshItem`. */
  refreshMoney?: number;
  /** Price of each refresh on one day. Further refreshes cost as much as the last one. */
  refreshCost?: number[];
  /** Number of times per day that the player can refresh the offers. */
  maxRefresh?: number;
  /** ID of a cycle. The server restocks the shop each time this cycle starts. */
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
