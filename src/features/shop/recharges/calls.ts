import { calls } from '#platform/core/remote/calls';

export const dailyRechargeCalls = calls('Player', {
  structs: {
    /** `status` is 0 if the reward can't be claimed yet, 1 if it can, 2 if it was claimed. */
    DailyRechargeState: { index: 'int', status: 'int' },
  },
  hall: { claimDailyRechargeReward: 'index: int' },
  client: {
    /**
     * `id` is today's row of DailyRechargeData, which the server chooses. `ingotCount` is the number of ingots that the
     * player has bought today.
     */
    onSyncDailyRechargeList: 'id: int, ingotCount: int, list: DailyRechargeState[]',
    /** Sent for each reward that a payment has changed. */
    onDialyRechargeItemChanged: 'id: int, ingotCount: int, index: int, status: int',
    onClaimDailyRechargeReward: 'index: int, items: ItemInfo[]',
  },
});
