import { calls } from '#platform/core/remote/calls';

export const oneYuanCalls = calls('Player', {
  structs: {
    /**
     * Offer of OneYuanData. `closeTime` is the end of the sale. `status` is 1 if the player has bought the offer in
     * this sale.
     */
    OneYuanOffer: { id: 'int', closeTime: 'int', status: 'int' },
  },
  hall: {
    getOneYuanInfo: '',
    /**
     * Buys an offer with real money. The server sends an order with `onBuyGoods`, and `onOneYuanBuy` after the payment.
     * If the player has the item `couponItemId`, the order is for `couponChargeId` and uses up this item. The items
     * reach the bag. Each offer can be bought once in a sale, and the bundle (`isTotal`) only instead of the single
     * offers.
     */
    oneYuanBuy: 'id: int',
  },
  answers: { oneYuanBuy: 'onBuyGoods' },
  client: { onGetOneYuanInfo: 'list: OneYuanOffer[]', onOneYuanBuy: 'id: int, items: ItemInfo[]' },
});

export const openGiftCalls = calls('Player', {
  structs: {
    /** `status` is 0 if the reward can't be claimed yet, 1 if it can, 2 if it was claimed. */
    OpenGiftDay: { day: 'int', status: 'int' },
    /**
     * Pack of OpenGiftData. `status` is 1 if the pack is for sale, 3 if the player has bought it, 4 if it isn't for
     * sale today.
     */
    OpenGiftPack: { id: 'int', status: 'int', gifts: 'OpenGiftDay[]' },
  },
  hall: {
    /** The client never sends this call. */
    getOpenGiftInfo: '',
    /**
     * Buys a pack for `moneyNum`. After a success, the server also sends `onOpenGiftBuy` with the new state. The player
     * gets `buyDropId` at once.
     */
    openGiftBuy: 'id: int',
    /** Claims the reward of a day. Day 1 is the day of the purchase. */
    openGiftReceiveGift: 'id: int, day: int',
  },
  answers: { openGiftReceiveGift: 'onOpenGiftReceive' },
  client: {
    onGetOpenGiftInfo: 'list: OpenGiftPack[]',
    openGiftBuyResult: 'ret: int',
    /** The pack was paid. The client doesn't use `value`. */
    onOpenGiftBuy: 'value: int, pack: OpenGiftPack',
    /** The client doesn't use `value`. */
    onOpenGiftReceive: 'ret: int, value: int, id: int, day: int',
  },
});
