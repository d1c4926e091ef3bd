/*
 * Decides which target calls may be sent and how the server's answers change the records. There is
 * one pair of checks and answers for operators' activities and one for the tables' activities,
 * with the same helpers behind both. Lists with a common value are updated here and announced by
 * one event per answer; goals with their own counters are only written to, and their setters raise
 * the events.
 */
import { Claim } from '#data/Claims';
import * as Events from '#framework/events';
import { type Answers, always, type Checks, type OperationsOf, refuse, whenRoom } from '../requests';
import type { AccumulateData } from './AccumulateData';
import type { AdvancedAllData } from './AdvancedAllData';
import type { targetCalls, targetOperationCalls } from './calls';
import { applyStates, type TargetState } from './TargetList';

declare module '#platform/core/App' {
  interface AppEvents {
    /**
     * Cumulative targets have changed, for example those for the sum of all recharges. The data contains the target
     * whose reward was claimed. It is undefined for other changes.
     */
    [Events.cumulativeTargetsChanged]: Claimed | undefined;
    /**
     * Targets for the level of a feature have changed. The data contains the target whose reward was claimed. It is
     * undefined for other changes.
     */
    [Events.gradedTargetsChanged]: Claimed | undefined;
  }
}

/**
 * Operators' activities fill in `id`, those from the tables `openId`, `index` and `activityId`.
 * `subIndex` is the target's `index` in both.
 */
interface Claimed {
  readonly id?: number;
  readonly openId?: number;
  readonly index?: number;
  readonly activityId?: number;
  readonly subIndex: number;
}

/** Record of an activity whose targets all depend on the same value. */
type Targets = Pick<AccumulateData, 'value' | 'setStruct' | 'getSubDataByIndex'>;

/**
 * A change of a single target takes this path too, as a list with one state. States for unknown
 * targets are skipped, but `value` is stored in any case.
 */
function update(targets: Targets, value: number, states: readonly TargetState[]): void {
  targets.value = value;
  applyStates(targets, states);
}

/**
 * Returns false if the record has no such target, since `setStruct` itself would ignore it
 * silently.
 */
function markClaimed(targets: Targets, index: number): boolean {
  if (!targets.getSubDataByIndex(index)) return false;
  targets.setStruct({ index, status: Claim.TAKEN });
  return true;
}

// Activities that operators configure

export const operationChecks = {
  getAccumulateOperInfo: always,
  claimAccumulateOperReward: whenRoom,
  getGradeOperInfo: always,
  claimGradeOperReward: whenRoom,
} satisfies Checks<typeof targetOperationCalls>;

export const operationAnswers = {
  onGetAccumulateOperInfo: {
    change: (targets: Targets, _id, value, states) => update(targets, value, states),
    event: Events.cumulativeTargetsChanged,
    raisesAlways: true,
  },
  onAccumulateOperStatusChanged: {
    change: (targets: Targets, _id, index, status, value) => update(targets, value, [{ index, status }]),
    event: Events.cumulativeTargetsChanged,
    raisesAlways: true,
  },
  onClaimAccumulateOperReward: {
    change: (targets: Targets, _id, index) => markClaimed(targets, index),
    event: (id, subIndex) => [Events.cumulativeTargetsChanged, { id, subIndex }],
  },
  onGetGradeOperInfo: {
    change: (targets: Targets, _id, value, states) => update(targets, value, states),
    event: Events.gradedTargetsChanged,
    raisesAlways: true,
  },
  onClaimGradeOperReward: {
    change: (targets: Targets, _id, index) => markClaimed(targets, index),
    event: (id, subIndex) => [Events.gradedTargetsChanged, { id, subIndex }],
  },
} satisfies Answers<typeof targetOperationCalls>;

// Activities from the game's tables

export const timeLimitChecks = {
  getAccumulateInfo: always,
  claimAccumulateReward: whenRoom,
  getGradeEventInfo: always,
  claimGradeEventReward: whenRoom,
  // The answer is written into an existing record, so the list is requested only if there is one.
  getGradeAllList: (goals?: AdvancedAllData) => !!goals,
  claimGradeAllReward(goals: AdvancedAllData | undefined, _openId, _index, target) {
    const status = goals?.getSubDataByIndex(target)?.status;
    if (status === Claim.TAKEN) return refuse('common_have_get');
    if (status === Claim.OPEN) return refuse('common_no_get');
    // If the record or the target is missing, the status is undefined, and the claim is refused
    // without a message.
    return status === Claim.READY;
  },
} satisfies Checks<typeof targetCalls>;

export const timeLimitAnswers = {
  onGetAccumulateInfo: {
    change: (targets: Targets, _openId, _index, _activityId, value, states) => update(targets, value, states),
    event: Events.cumulativeTargetsChanged,
    raisesAlways: true,
  },
  onAccumulateStatusChanged: {
    change: (targets: Targets, _openId, _index, _activityId, index, status, value) =>
      update(targets, value, [{ index, status }]),
    event: Events.cumulativeTargetsChanged,
    raisesAlways: true,
  },
  onClaimAccumulateReward: {
    change: (targets: Targets, _openId, _index, _activityId, target) => markClaimed(targets, target),
    event: (openId, index, activityId, subIndex) => [
      Events.cumulativeTargetsChanged,
      { openId, index, activityId, subIndex },
    ],
  },
  onGetGradeEventInfo: {
    change: (targets: Targets, _openId, _index, _activityId, value, states) => update(targets, value, states),
    event: Events.gradedTargetsChanged,
    raisesAlways: true,
  },
  onGradeEventStatusChanged: {
    // `value` comes before the target and status here, but after them in
    // `onAccumulateStatusChanged`. All three are numbers, so the type checker wouldn't notice a
    // swap.
    change: (targets: Targets, _openId, _index, _activityId, value, index, status) =>
      update(targets, value, [{ index, status }]),
    event: Events.gradedTargetsChanged,
    raisesAlways: true,
  },
  onClaimGradeEventReward: {
    change: (targets: Targets, _openId, _index, _activityId, target) => markClaimed(targets, target),
    event: (openId, index, activityId, subIndex) => [
      Events.gradedTargetsChanged,
      { openId, index, activityId, subIndex },
    ],
  },
  // These answers have no `event`, because each goal raises its own events.
  onGetGradeAllInfo: {
    // The id must match, because goals are found by `index` alone: an answer for another activity
    // would otherwise change goals here that happen to have the same `index`.
    change(goals: AdvancedAllData, _openId, _index, activityId, states) {
      if (goals.id === activityId) applyStates(goals, states);
    },
  },
  onGradeAllStatusChanged: {
    // `num` comes before `status` in this call. `setStruct` takes them by name, so the order
    // matters only in this parameter list.
    change(goals: AdvancedAllData, _openId, _index, activityId, index, num, status) {
      if (goals.id === activityId) goals.setStruct({ index, status, num });
    },
  },
  onClaimGradeAllReward: {
    // Passing no `num` keeps the counter that the goal has reached.
    change(goals: AdvancedAllData, _openId, _index, activityId, index) {
      if (goals.id === activityId) goals.setStruct({ index, status: Claim.TAKEN });
    },
  },
} satisfies Answers<typeof targetCalls>;

/**
 * Derived from the call definitions, so their names and parameters are not repeated here.
 */
export type OperatorCalls = OperationsOf<typeof targetOperationCalls>;
export type TimeLimitCalls = OperationsOf<typeof targetCalls>;
