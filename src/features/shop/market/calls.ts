import { calls, type Struct } from '#platform/core/remote/calls';

export const shopCalls = calls('Player', {
  structs: {
    MarketOffer: {
      id: 'int',
      itemId: 'int',
      itemNum: 'int',
      isBinding: 'bool',
      moneyType: 'int',
      /** Price of one item, before the discount. */
      number: 'int',
      isHot: 'bool',
      isNew: 'bool',
      rebate: 'double',
      /** Number of purchases that are left. −1 means no limit, −2 that the offer isn't for sale. */
      personalLimit: 'int',
      /** ID of the cycle in CycleData during which the offer is for sale; 0 if it always is. */
      timeLimit: 'int',
    },
    /** Offer of a shop whose offers change. `rebate` is the factor for the price, `stock` the number that is left. */
    ShopOffer: { id: 'int', num: 'int', rebate: 'double', stock: 'int' },
    /** Number of today's paid changes of a shop's offers. `id` is the `tag` of the shop. */
    ShopRefreshes: { id: 'int', num: 'int' },
  },
  hall: {
    /**
     * `fromId` is the ID of the window from which the player buys, or −1. The client uses items at once that were
     * bought with 1500, 2000 or 2001.
     */
    buyMarketItem: 'id: int, num: int, fromId: int',
    /** `id` is the offer from ShopOffer. */
    buyRandomShop: 'id: int, num: int',
    getMarketList: '',
    /** `tag` is the ID of the shop, as in the tables. */
    getRandomShopList: 'tag: int',
    /**
     * Asks for new offers, which can cost money. The server sends `onGetRandomShopList` and
     * `onUpdateRandomShopRefreshTimes`.
     */
    updateRandomShop: 'tag: int',
  },
  answers: {
    updateRandomShop: 'onUpdateRandomShopRefreshTimes',
  },
  client: {
    onBuyMarketItem: 'id: int, num: int, ret: int, fromId: int',
    onBuyRandomShop: 'id: int, stock: int, ret: int',
    onGetMarketList: 'offers: MarketOffer[]',
    onGetRandomShopList: 'tag: int, offers: ShopOffer[], unused: int',
    onUpdateRandomShopRefreshTimes: 'tag: int, ret: int, times: ShopRefreshes[]',
  },
});

export type MarketOffer = Struct<'MarketOffer'>;
export type ShopOffer = Struct<'ShopOffer'>;
