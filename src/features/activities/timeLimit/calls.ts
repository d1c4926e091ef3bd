import { calls } from '#platform/core/remote/calls';

export const timeLimitCalls = calls('Player', {
  structs: {
    /** State of a group of activities. */
    TimeLimitInfo: { openId: 'int', endTime: 'uint', activityList: 'TimeLimitState[]' },
    /** State of an activity. `items` contains the player's progress if the activity has targets or days. */
    TimeLimitState: { index: 'int', endTime: 'uint', items: 'TargetState[]' },
  },
  hall: { getTimeLimitList: '' },
  client: {
    onGetTimeLimitList: 'groups: TimeLimitInfo[]',
    onSyncTimeLimitList: 'groups: TimeLimitInfo[]',
  },
});
