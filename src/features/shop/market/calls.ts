import { calls, type Struct } from '#platform/core/remote/calls';

export const shopCalls = calls('Player', {
  structs: {
    MarketOffer: {
      id: 'int',
      itemId: 'int',
      itemNum: 'int',
      isBinding: 'bool',
      moneyType: 'int',
      /** The price of one item, before the rebate. */
      number: 'int',
      isHot: 'bool',
      isNew: 'bool',
      rebate: 'double',
      /** Purchases that are left; −1 without end, −2 for none. */
      personalLimit: 'int',
      timeLimit: 'int',
    },
    ShopOffer: { id: 'int', num: 'int', rebate: 'double', stock: 'int' },
    ShopRefreshes: { id: 'int', num: 'int' },
  },
  hall: {
    buyMarketItem: 'id: int, num: int, fromId: int',
    buyRandomShop: 'id: int, num: int',
    getMarketList: '',
    getRandomShopList: 'tag: int',
    updateRandomShop: 'tag: int',
  },
  client: {
    onBuyMarketItem: 'id: int, num: int, ret: int, fromId: int',
    onBuyRandomShop: 'id: int, stock: int, ret: int',
    onGetMarketList: 'offers: MarketOffer[]',
    onGetRandomShopList: 'tag: int, offers: ShopOffer[], value: int',
    onUpdateRandomShopRefreshTimes: 'tag: int, ret: int, times: ShopRefreshes[]',
  },
});

/** Offers as the server sends them. */
export type MarketOffer = Struct<'MarketOffer'>;
export type ShopOffer = Struct<'ShopOffer'>;
