/*
 * Defines how recharge requests are checked and how their answers change the activity's record.
 * `install` turns both tables into methods, so the keys must match the names in `calls.ts`. A
 * check runs before the request is sent; an answer updates the record first and then raises its
 * event.
 */
import { Claim } from '#data/Claims';
import * as Events from '#framework/events';
import { type Answers, always, type Checks, type OperationsOf } from '../requests';
import type { CircleRechargeInfo } from './CircleRechargeInfo';
import type { rechargeOperationCalls } from './calls';
import type { SingleRechargeData } from './SingleRechargeData';

declare module '#platform/core/App' {
  interface AppEvents {
    [Events.singleRechargeGrew]: undefined;
    [Events.singleRechargeTaken]: number;
  }
}

export const operationChecks = {
  getFullSvrRanks: always,
  getCycleRecharge: always,
  // Without a record, or with an unknown award, the comparison is with undefined and the request
  // isn't sent.
  reqCycleRechargeAward: (recharge: CircleRechargeInfo | undefined, _id, award) =>
    recharge?.getSubInfoById(award)?.status === Claim.READY,
  getSingleRechargeOperInfo: always,
  claimSingleRechargeOperReward: always,
} satisfies Checks<typeof rechargeOperationCalls>;

export const operationAnswers = {
  onCycleRecharge: {
    change(recharge: CircleRechargeInfo, _id, cycle, total, claimed) {
      // Rounds count from 1, so round 3 sets 2.
      recharge.set_times(cycle - 1);
      recharge.set_total(total);
      for (const award of claimed) recharge.getSubInfoById(award)?.set_status(Claim.TAKEN);
    },
  },
  onCycleRechargeAward: {
    error: 2,
    change: (recharge: CircleRechargeInfo, _id, award) =>
      recharge.getSubInfoById(award)?.set_status(Claim.TAKEN),
  },
  onGetSingleRechargeOperInfo: {
    // Returns undefined rather than false, so the event is raised even if the amount is the same.
    change: (recharge: SingleRechargeData, _id, total, claimed) => recharge.setSubDataInfos(total, claimed),
    event: Events.singleRechargeGrew,
  },
  onClaimSingleRechargeOperReward: {
    error: 0,
    id: 1,
    change: (recharge: SingleRechargeData, _ret, _id, index) => recharge.setSubDataStatus(index, Claim.TAKEN),
    event: (_ret, _id, index) => [Events.singleRechargeTaken, index],
  },
} satisfies Answers<typeof rechargeOperationCalls>;

export type OperatorCalls = OperationsOf<typeof rechargeOperationCalls>;
