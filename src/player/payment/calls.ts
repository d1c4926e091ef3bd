import { calls } from '#platform/core/remote/calls';

export const orderCalls = calls('Player', {
  hall: {
    /** Asks for an order. `goodsId` is a row of ChargeData. */
    buyGoods: 'goodsId: int',
  },
  client: {
    /**
     * The client passes all these values to the platform's payment. `txid` is the ID of the order, `wid` its number,
     * `userdata` any text for the operator. After the payment, the server gives the goods and sends `onRecharge` and
     * `onPaySuccess`.
     */
    onBuyGoods: 'ret: int, txid: string, wid: int48, userdata: lstring, serverId: int, goodsId: int',
    /** Result of a gift that the platform has sent. `repeat` is 1 if the player has received it before. */
    onPlatformGiftAward: 'result: int, repeat: int, goodsId: int',
  },
});

export const firstRechargeCalls = calls('Player', {
  structs: {
    /**
     * Offer of FirstRecahrgeData. `status` is 0 if the offer isn't available, 1 if it is available, 2 if the player has
     * paid and can claim its gift, 3 if the gift was claimed. `closeTime` is the end of the offer.
     */
    FirstRechargeState: { id: 'int', status: 'int', closeTime: 'int' },
  },
  hall: {
    getFirstRechargeList: '',
    /** Claims the gift of an offer. */
    claimFirstRechargeReward: 'id: int',
  },
  client: {
    /** Also sent after a payment that has changed the list. */
    onGetFirstRechargeList: 'list: FirstRechargeState[]',
    onClaimFirstRechargeReward: 'id: int, items: ItemInfo[]',
  },
});
