import { calls } from '#platform/core/remote/calls';

export const timeLimitCalls = calls('Player', {
  structs: {
    /** State of a group. */
    TimeLimitInfo: { openId: 'int', endTime: 'uint', activityList: 'TimeLimitState[]' },
    /** `items` has the player's progress for types with targets or days. */
    TimeLimitState: { index: 'int', endTime: 'uint', items: 'TargetState[]' },
  },
  hall: { getTimeLimitList: '' },
  client: {
    onGetTimeLimitList: 'groups: TimeLimitInfo[]',
    onSyncTimeLimitList: 'groups: TimeLimitInfo[]',
  },
});
