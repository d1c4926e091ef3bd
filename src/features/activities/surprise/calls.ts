import { calls } from '#platform/core/remote/calls';

export const surpriseTimeCalls = calls('Player', {
  structs: {
    /**
     * Pack of SurpriseTimeData. `status` is 0 if the pack isn't available, 1 if it is, 2 if it was bought or claimed.
     * `recharge` is the number of ingots that the player has bought since the pack is available.
     */
    SurpriseTime: { id: 'int', status: 'int', endTime: 'uint', recharge: 'int' },
  },
  hall: {
    /** Buys a pack for `ingot` ingots. Without a price, the pack needs `chargeNumber` bought ingots. */
    buySurpriseTime: 'id: int',
  },
  client: {
    /**
     * All packs. Sent again after a payment, and when a pack begins. A pack begins when the player reaches its `minLv`,
     * and ends after `duration` seconds.
     */
    onSyncSurpriseTimeList: 'list: SurpriseTime[]',
    /** After a success, the server also sends `buySurpriseTimeResult`. */
    onBuySurpriseTime: 'ret: int',
    buySurpriseTimeResult: 'id: int, items: ItemInfo[]',
  },
});
