import { calls } from '#platform/core/remote/calls';

export const firstRechargeCalls = calls('Player', {
  structs: {
    /** `status`: 0 not available, 1 for sale, 2 bought, 3 claimed. `closeTime` is server time in seconds. */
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
    /** `status`: 0 not ready, 1 ready, 2 claimed. */
    DailyRechargeState: { index: 'int', status: 'int' },
  },
  hall: { claimDailyRechargeReward: 'index: int' },
  client: {
    onSyncDailyRechargeList: 'id: int, ingotCount: int, list: DailyRechargeState[]',
    onDialyRechargeItemChanged: 'id: int, ingotCount: int, index: int, status: int',
    onClaimDailyRechargeReward: 'index: int, items: ItemInfo[]',
  },
});
