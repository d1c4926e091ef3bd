import { calls } from '#platform/core/remote/calls';

export const oneYuanCalls = calls('Player', {
  structs: {
    /** `closeTime` is server time in seconds. `status` 1 means bought. */
    OneYuanOffer: { id: 'int', closeTime: 'int', status: 'int' },
  },
  hall: { getOneYuanInfo: '', oneYuanBuy: 'id: int' },
  client: { onGetOneYuanInfo: 'list: OneYuanOffer[]', onOneYuanBuy: 'id: int, items: ItemInfo[]' },
});

export const openGiftCalls = calls('Player', {
  structs: {
    /** `status`: 0 not ready, 1 ready, 2 claimed. */
    OpenGiftDay: { day: 'int', status: 'int' },
    /** `status`: 3 bought, 4 no longer for sale. */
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
