import { calls } from '#platform/core/remote/calls';

export const oneYuanCalls = calls('Player', {
  structs: {
    /** `closeTime` is on the server's clock, in seconds. `status` is 1 if the offer was bought. */
    OneYuanOffer: { id: 'int', closeTime: 'int', status: 'int' },
  },
  hall: {
    getOneYuanInfo: '',
    /**
     * Buys an offer with real money. The server sends an order with `onBuyGoods`, and `onOneYuanBuy` after the payment.
     */
    oneYuanBuy: 'id: int',
  },
  client: { onGetOneYuanInfo: 'list: OneYuanOffer[]', onOneYuanBuy: 'id: int, items: ItemInfo[]' },
});

export const openGiftCalls = calls('Player', {
  structs: {
    /** `status` is 0 if the reward can't be claimed yet, 1 if it can, 2 if it was claimed. */
    OpenGiftDay: { day: 'int', status: 'int' },
    /**
     * `status` is 3 if the player has bought the pack, 4 if the pack isn't for sale today. Other values mean that the
     * pack is for sale.
     */
    OpenGiftPack: { id: 'int', status: 'int', gifts: 'OpenGiftDay[]' },
  },
  hall: { getOpenGiftInfo: '', openGiftBuy: 'id: int', openGiftReceiveGift: 'id: int, day: int' },
  answers: { openGiftBuy: 'openGiftBuyResult', openGiftReceiveGift: 'onOpenGiftReceive' },
  client: {
    onGetOpenGiftInfo: 'list: OpenGiftPack[]',
    openGiftBuyResult: 'ret: int',
    /** The pack was paid. The client doesn't use `value`. */
    onOpenGiftBuy: 'value: int, pack: OpenGiftPack',
    /** The client doesn't use `value`. */
    onOpenGiftReceive: 'ret: int, value: int, id: int, day: int',
  },
});
