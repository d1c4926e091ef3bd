import { calls } from '#platform/core/remote/calls';

/**
 * Calls for the activities with rewards for recharges, which operators configure. Type 15 ranks players; the rewards in
 * `datas` are mailed at the end, and the winners are shown for the last `durationShowTime` minutes. Type 16 has rounds:
 * each costs `cycleNum` yuan, and ends when all its rewards were claimed. `limit` is the maximum number of rounds; 0
 * for no limit. The rewards in `items` apply to the round `endCycle`, those of the last one to all later rounds; their
 * `value` is in yuan. Type 21 has rewards for single payments of at least `value` ingots.
 */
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
     * When `isOpen` is 1 for the first time, the client opens the window with the ranking. `total` contains the
     * player's payments in yuan. `ranking` is JSON: an array of `{ rid, total, name, region_name }`, beginning with the
     * first place.
     */
    onGetFullSvrRanks: 'id: int48, total: int48, isOpen: int, ranking: lstring',
    /**
     * `cycle` is the number of the current round, from 1. `total` is the number of ingots that the player has bought
     * since the activity has begun, `claimed` the IDs of the claimed rewards in this round.
     */
    onCycleRecharge: 'id: int48, cycle: int, total: int48, claimed: int[]',
    onCycleRechargeAward: 'id: int48, award: int, ret: int, items: ItemInfo[]',
    /**
     * `recharge` is the number of ingots in the highest single payment. `claimed` contains the `index` of each claimed
     * reward.
     */
    onGetSingleRechargeOperInfo: 'id: int48, recharge: int48, claimed: int[]',
    onClaimSingleRechargeOperReward: 'ret: int, id: int48, index: int',
  },
});
