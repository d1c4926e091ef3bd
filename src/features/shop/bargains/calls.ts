import { calls } from '#platform/core/remote/calls';

export const oneYuanCalls = calls('Player', {
  structs: {
    /** Closes at this second of the server's clock; 1 is bought. */
    OneYuanOffer: { id: 'int', closeTime: 'int', status: 'int' },
  },
  hall: { getOneYuanInfo: '', oneYuanBuy: 'id: int' },
  client: { onGetOneYuanInfo: 'list: OneYuanOffer[]', onOneYuanBuy: 'id: int, items: ItemInfo[]' },
});

export const openGiftCalls = calls('Player', {
  structs: {
    /** 0 still to come, 1 to be taken, 2 taken. */
    OpenGiftDay: { day: 'int', status: 'int' },
    /** 3 is bought, 4 past its day. */
    OpenGiftPack: { id: 'int', status: 'int', gifts: 'OpenGiftDay[]' },
  },
  hall: { getOpenGiftInfo: '', openGiftBuy: 'id: int', openGiftReceiveGift: 'id: int, day: int' },
  client: {
    onGetOpenGiftInfo: 'list: OpenGiftPack[]',
    openGiftBuyResult: 'ret: int',
    onOpenGiftBuy: 'value: int, pack: OpenGiftPack',
    onOpenGiftReceive: 'ret: int, value: int, id: int, day: int',
  },
});
