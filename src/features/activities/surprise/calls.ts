import { calls } from '#platform/core/remote/calls';

export const surpriseTimeCalls = calls('Player', {
  structs: {
    /** `status` is 0 if the pack isn't available, 1 if it is, 2 if it was bought or claimed. */
    SurpriseTime: { id: 'int', status: 'int', endTime: 'uint', recharge: 'int' },
  },
  hall: { buySurpriseTime: 'id: int' },
  client: {
    onSyncSurpriseTimeList: 'list: SurpriseTime[]',
    onBuySurpriseTime: 'ret: int',
    buySurpriseTimeResult: 'id: int, items: ItemInfo[]',
  },
});
