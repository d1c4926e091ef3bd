import { calls } from '#platform/core/remote/calls';

export const timeLimitCalls = calls('Player', {
  structs: {
    /**
     * State of a group of activities in TimeLimitData. The server chooses when an activity is open. It has ended after
     * `endTime`.
     */
    TimeLimitInfo: { openId: 'int', endTime: 'uint', activityList: 'TimeLimitState[]' },
    /** State of an activity. `items` contains the player's progress if the activity has targets or days. */
    TimeLimitState: { index: 'int', endTime: 'uint', items: 'TargetState[]' },
  },
  hall: { getTimeLimitList: '' },
  client: {
    onGetTimeLimitList: 'groups: TimeLimitInfo[]',
    /** All groups. Sent after the login, and when an activity begins or ends. */
    onSyncTimeLimitList: 'groups: TimeLimitInfo[]',
  },
});
