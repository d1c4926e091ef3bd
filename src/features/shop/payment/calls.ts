import { calls } from '#platform/core/remote/calls';

export const orderCalls = calls('Player', {
  hall: { buyGoods: 'goodsId: int' },
  client: {
    onBuyGoods: 'ret: int, txid: string, wid: int48, userdata: lstring, serverId: int, goodsId: int',
    onPlatformGiftAward: 'result: int, repeat: int, goodsId: int',
  },
});
