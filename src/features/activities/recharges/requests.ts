import { type Answers, type Asks, freely, type OperationsOf } from '../requests';
import type { rechargeOperationCalls } from './calls';

declare module '#platform/core/App' {
  interface AppEvents {
    /** What was paid at once has grown; a reward for it was claimed. */
    c688: undefined;
    c689: number;
  }
}

/** What the requests ask of the records: who paid most on all servers, */
export interface FeedbackRecord {
  setServerData(total: number, ranking: string): void;
}

/** what was paid in several cycles, */
export interface CycleRechargeRecord {
  set_times(times: number): void;
  set_total(total: number): void;
  getSubInfoById(id: number): { readonly status: number; set_status(status: number): void } | undefined;
}

/** and what was paid at once. */
export interface SingleRechargeRecord {
  setSubDataInfos(recharge: number, claimed: readonly number[]): void;
  setSubDataStatus(index: number, status: number): void;
  setRechargeNum(recharge: number): void;
}

const READY = 1;
const TAKEN = 2;

export const operationAsks = {
  getFullSvrRanks: freely,
  getCycleRecharge: freely,
  reqCycleRechargeAward: (recharge: CycleRechargeRecord | undefined, _id, award) =>
    recharge?.getSubInfoById(award)?.status === READY,
  getSingleRechargeOperInfo: freely,
  claimSingleRechargeOperReward: freely,
} satisfies Asks<typeof rechargeOperationCalls>;

export const operationAnswers = {
  onCycleRecharge: {
    change(recharge: CycleRechargeRecord, _id, cycle, total, claimed) {
      recharge.set_times(cycle - 1);
      recharge.set_total(total);
      for (const award of claimed) recharge.getSubInfoById(award)?.set_status(TAKEN);
    },
  },
  onCycleRechargeAward: {
    error: 2,
    change: (recharge: CycleRechargeRecord, _id, award) => recharge.getSubInfoById(award)?.set_status(TAKEN),
  },
  onGetSingleRechargeOperInfo: {
    change: (recharge: SingleRechargeRecord, _id, total, claimed) => recharge.setSubDataInfos(total, claimed),
    event: 'c688',
  },
  onClaimSingleRechargeOperReward: {
    error: 0,
    id: 1,
    change: (recharge: SingleRechargeRecord, _ret, _id, index) => recharge.setSubDataStatus(index, TAKEN),
    event: (_ret, _id, index) => ['c689', index],
  },
} satisfies Answers<typeof rechargeOperationCalls>;

export type OperatorCalls = OperationsOf<typeof rechargeOperationCalls>;
