import { calls } from '#platform/core/remote/calls';

/** Calls for the activities with rewards for recharges, which operators configure. */
export const rechargeOperationCalls = calls('Player', {
  hall: {
    getFullSvrRanks: 'id: int48',
    getCycleRecharge: 'id: int48',
    /** `award` is the ID of the reward in the configuration. */
    reqCycleRechargeAward: 'id: int48, award: int',
    getSingleRechargeOperInfo: 'id: int48',
    claimSingleRechargeOperReward: 'id: int48, index: int',
  },
  answers: {
    getCycleRecharge: 'onCycleRecharge',
  },
  client: {
    /**
     * When `isOpen` is 1 for the first time, the client opens the window with the ranking. `ranking` is JSON: an array
     * of `{ rid, total, name, region_name }`.
     */
    onGetFullSvrRanks: 'id: int48, total: int48, isOpen: int, ranking: lstring',
    /**
     * `cycle` is the number of the current round, from 1. `total` contains the payments in this round, `claimed` the
     * IDs of its claimed rewards.
     */
    onCycleRecharge: 'id: int48, cycle: int, total: int48, claimed: int[]',
    onCycleRechargeAward: 'id: int48, award: int, ret: int, items: ItemInfo[]',
    /** `recharge` is the highest single payment. `claimed` contains the `index` of each claimed reward. */
    onGetSingleRechargeOperInfo: 'id: int48, recharge: int48, claimed: int[]',
    onClaimSingleRechargeOperReward: 'ret: int, id: int48, index: int',
  },
});
