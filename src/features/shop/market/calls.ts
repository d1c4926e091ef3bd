import { calls, type Struct } from '#platform/core/remote/calls';

export const shopCalls = calls('Player', {
  structs: {
    /**
     * Offer of the market. The server chooses the items and prices. `itemMarketId` and `marketId` in tables refer to
     * `id`.
     */
    MarketOffer: {
      id: 'int',
      itemId: 'int',
      itemNum: 'int',
      isBinding: 'bool',
      moneyType: 'int',
      /** Price of one item, before the discount `rebate`. A purchase costs `itemNum` times the rounded-up price. */
      number: 'int',
      isHot: 'bool',
      isNew: 'bool',
      rebate: 'double',
      /**
       * Number of purchases that are left today. −1 means no limit, −2 that the offer isn't for sale. 0 means sold out.
       */
      personalLimit: 'int',
      /** ID of the cycle in CycleData during which the offer is for sale; 0 if it always is. */
      timeLimit: 'int',
    },
    /**
     * Offer of a shop. `id` is its row in RandomShopData, `num` the number of items, `rebate` the factor for the price
     * (rounded up), `stock` the number of purchases that are left; −1 for no limit.
     */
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
    /**
     * `tag` is the ID of the shop in RandomShopRefreshData, and of its offers in RandomShopData. Shops with a
     * `refreshCost` offer some of them at a time, in the sample eight. All others offer all of them. The guild's shop
     * 10001 is empty for players without a guild.
     */
    getRandomShopList: 'tag: int',
    /**
     * Pays for new offers: one `refreshItem`, or `refreshCost` in `refreshMoney`. The server sends
     * `onUpdateRandomShopRefreshTimes` and `onGetRandomShopList`.
     */
    updateRandomShop: 'tag: int',
  },
  answers: {
    updateRandomShop: 'onUpdateRandomShopRefreshTimes',
  },
  client: {
    onBuyMarketItem: 'id: int, num: int, ret: int, fromId: int',
    /** `stock` is the new stock of the offer. */
    onBuyRandomShop: 'id: int, stock: int, ret: int',
    /** All offers. Sent again when a price or a limit changes, for example with the VIP level. */
    onGetMarketList: 'offers: MarketOffer[]',
    onGetRandomShopList: 'tag: int, offers: ShopOffer[], unused: int',
    /** Also sent at the login and at midnight, with `tag` 0. `times` contains the shops with paid changes today. */
    onUpdateRandomShopRefreshTimes: 'tag: int, ret: int, times: ShopRefreshes[]',
  },
});

export type MarketOffer = Struct<'MarketOffer'>;
export type ShopOffer = Struct<'ShopOffer'>;
