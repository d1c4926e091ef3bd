import { calls } from '#platform/core/remote/calls';

export const surpriseTimeCalls = calls('Player', {
  structs: { SurpriseTime: { id: 'int', status: 'int', endTime: 'uint', recharge: 'int' } },
  hall: { buySurpriseTime: 'id: int' },
  client: {
    onSyncSurpriseTimeList: 'list: SurpriseTime[]',
    onBuySurpriseTime: 'ret: int',
    buySurpriseTimeResult: 'id: int, items: ItemInfo[]',
  },
});
