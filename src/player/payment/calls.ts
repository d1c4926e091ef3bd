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

export const firstRechargeCalls = calls('Player', {
  structs: {
    /**
     * `status` is 0 if the offer isn't available, 1 if it is for sale, 2 if it was bought, 3 if its gift was claimed.
     * `closeTime` is on the server's clock, in seconds.
     */
    FirstRechargeState: { id: 'int', status: 'int', closeTime: 'int' },
  },
  hall: {
    getFirstRechargeList: '',
    /** Claims the gift of an offer that the player has bought. */
    claimFirstRechargeReward: 'id: int',
  },
  client: {
    /** Also sent after a payment that has changed the list. */
    onGetFirstRechargeList: 'list: FirstRechargeState[]',
    onClaimFirstRechargeReward: 'id: int, items: ItemInfo[]',
  },
});
