import { calls } from '#platform/core/remote/calls';

/**
 * Calls for the targets that operators configure. In `cfg`, `prop` is the player's property that must reach the `value`
 * of a target. With `sinceStart`, only its growth since the beginning of the activity counts. Types 8 and 9 use the
 * calls with `Grade`. In type 9, each target has its own `prop` and `num`.
 */
export const targetOperationCalls = calls('Player', {
  structs: {
    /**
     * `status` is 0 if the target isn't reached, 1 if its reward can be claimed, 2 if the reward was claimed. `num` is
     * the counter of a goal.
     */
    TargetState: { index: 'int', status: 'int', num: 'int?' },
  },
  hall: {
    /** `target` in the further calls is the `index` of a target. */
    getAccumulateOperInfo: 'id: int48',
    claimAccumulateOperReward: 'id: int48, target: int',
    getGradeOperInfo: 'id: int48',
    claimGradeOperReward: 'id: int48, target: int',
  },
  client: {
    /** `value` is the player's current value. Also sent when it has changed, and after the login. */
    onGetAccumulateOperInfo: 'id: int48, value: int48, states: TargetState[]',
    /** Changes one target. `onGetAccumulateOperInfo` has the same effect for all. */
    onAccumulateOperStatusChanged: 'id: int48, target: int, status: int, value: int48',
    onClaimAccumulateOperReward: 'id: int48, target: int, items: ItemInfo[]',
    /** `value` is the player's current value. Also sent when it has changed, and after the login. */
    onGetGradeOperInfo: 'id: int48, value: int48, states: TargetState[]',
    onClaimGradeOperReward: 'id: int48, target: int, items: ItemInfo[]',
  },
});

/**
 * Calls for the targets from the game's tables. `openId` is the activity's group, `index` its position in the group.
 */
export const targetCalls = calls('Player', {
  hall: {
    getAccumulateInfo: 'openId: int, index: int',
    claimAccumulateReward: 'openId: int, index: int, target: int',
    getGradeEventInfo: 'openId: int, index: int',
    claimGradeEventReward: 'openId: int, index: int, target: int',
    getGradeAllList: 'openId: int, index: int',
    claimGradeAllReward: 'openId: int, index: int, target: int',
  },
  answers: {
    getGradeAllList: 'onGetGradeAllInfo',
  },
  client: {
    onGetAccumulateInfo: 'openId: int, index: int, activityId: int, value: int48, states: TargetState[]',
    onAccumulateStatusChanged:
      'openId: int, index: int, activityId: int, target: int, status: int, value: int48',
    onClaimAccumulateReward: 'openId: int, index: int, activityId: int, target: int, items: ItemInfo[]',
    onGetGradeEventInfo: 'openId: int, index: int, activityId: int, value: int48, states: TargetState[]',
    onGradeEventStatusChanged:
      'openId: int, index: int, activityId: int, value: int48, target: int, status: int',
    onClaimGradeEventReward: 'openId: int, index: int, activityId: int, target: int, items: ItemInfo[]',
    onGetGradeAllInfo: 'openId: int, index: int, activityId: int, goals: TargetState[]',
    onGradeAllStatusChanged: 'openId: int, index: int, activityId: int, target: int, num: int, status: int',
    onClaimGradeAllReward: 'openId: int, index: int, activityId: int, target: int, items: ItemInfo[]',
  },
});
