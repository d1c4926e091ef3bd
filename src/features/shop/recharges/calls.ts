import { calls } from '#platform/core/remote/calls';

export const firstRechargeCalls = calls('Player', {
  structs: {
    /**
     * `status` is 0 if the offer isn't available, 1 if it is for sale, 2 if it was bought, 3 if its gift was claimed.
     * `closeTime` is on the server's clock, in seconds.
     */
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
    /** `status` is 0 if the reward can't be claimed yet, 1 if it can, 2 if it was claimed. */
    DailyRechargeState: { index: 'int', status: 'int' },
  },
  hall: { claimDailyRechargeReward: 'index: int' },
  client: {
    /** `id` is today's row of the table, `ingotCount` the number of ingots that the player has bought today. */
    onSyncDailyRechargeList: 'id: int, ingotCount: int, list: DailyRechargeState[]',
    onDialyRechargeItemChanged: 'id: int, ingotCount: int, index: int, status: int',
    onClaimDailyRechargeReward: 'index: int, items: ItemInfo[]',
  },
});
