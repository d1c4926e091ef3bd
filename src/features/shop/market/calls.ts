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

export type MarketOffer = Struct<'MarketOffer'>;
export type ShopOffer = Struct<'ShopOffer'>;
