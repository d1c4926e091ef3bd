import { calls } from '#platform/core/remote/calls';

export const firstRechargeCalls = calls('Player', {
  structs: {
    /** An offer is 0 not there, 1 for sale, 2 bought, 3 taken; it ends at a second of the server's clock. */
    FirstRechargeState: { id: 'int', status: 'int', closeTime: 'int' },
  },
  hall: { getFirstRechargeList: '', claimFirstRechargeReward: 'id: int' },
  client: {
    onGetFirstRechargeList: 'list: FirstRechargeState[]',
    onClaimFirstRechargeReward: 'id: int, items: ItemInfo[]',
  },
});

export const dailyRechargeCalls = calls('Player', {
  structs: {
    /** `status` is 0 until the prize is earned, then 1, and 2 once it is taken. */
    DailyRechargeState: { index: 'int', status: 'int' },
  },
  hall: { claimDailyRechargeReward: 'index: int' },
  client: {
    onSyncDailyRechargeList: 'id: int, ingotCount: int, list: DailyRechargeState[]',
    onDialyRechargeItemChanged: 'id: int, ingotCount: int, index: int, status: int',
    onClaimDailyRechargeReward: 'index: int, items: ItemInfo[]',
  },
});
