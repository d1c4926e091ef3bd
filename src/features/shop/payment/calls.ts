import { calls } from '#platform/core/remote/calls';

export const orderCalls = calls('Player', {
  hall: {
    /** Asks for an order. `goodsId` is a row of ChargeData. */
    buyGoods: 'goodsId: int',
  },
  client: {
    /** The client passes all these values to the platform's payment. `txid` is the ID of the order. */
    onBuyGoods: 'ret: int, txid: string, wid: int48, userdata: lstring, serverId: int, goodsId: int',
    /** Result of a gift that the platform has sent. `repeat` is 1 if the player has received it before. */
    onPlatformGiftAward: 'result: int, repeat: int, goodsId: int',
  },
});
