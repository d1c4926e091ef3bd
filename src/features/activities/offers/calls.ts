import { calls } from '#platform/core/remote/calls';

/**
 * Calls for the cheap offers and surprise packs that operators configure. The fields of `cfg` have the same meaning as
 * in OneYuanData (type 11) and SurpriseTimeData (type 12).
 */
export const offerOperationCalls = calls('Player', {
  structs: {
    /** `status` is 1 if the offer was bought. */
    OneYuanState: { index: 'int', status: 'int' },
  },
  hall: {
    /** Asks for the states of all offers in `items`. */
    getOneYuanOperList: 'id: int48',
    /**
     * Buys an offer with real money. The server sends an order with `onBuyGoods`, and `onOneYuanOperBuy` after the
     * payment. If `hasCoupon` is true, the price is lower and uses up the item `couponItemId`.
     */
    oneYuanOperBuy: 'id: int48, offer: int, hasCoupon: bool',
    getSurpriseTimeOperInfo: 'id: int48',
    buySurpriseTimeOper: 'id: int48',
  },
  answers: { oneYuanOperBuy: 'onBuyGoods' },
  client: {
    onGetOneYuanOperList: 'id: int48, states: OneYuanState[]',
    onOneYuanOperBuy: 'id: int48, offer: int, items: ItemInfo[]',
    /**
     * `status` is 0 if the pack isn't available, 1 if it is, 2 if it was bought. `recharge` is the number of ingots
     * that the player has bought since the activity has begun. Sent again after a payment.
     */
    onGetSurpriseTimeOperInfo: 'id: int48, status: int, recharge: int48',
    /** Refuses a purchase. A successful one is answered with `buySurpriseTimeOperResult`. */
    onBuySurpriseTimeOper: 'ret: int',
    buySurpriseTimeOperResult: 'id: int48, items: ItemInfo[]',
  },
});
