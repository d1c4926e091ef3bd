import { calls } from '#platform/core/remote/calls';

export const timeLimitCalls = calls('Player', {
  structs: {
    /** A group, and what runs in it. */
    TimeLimitInfo: { openId: 'int', endTime: 'uint', activityList: 'TimeLimitState[]' },
    /** `items` tells how far the player is, where the kind has such a list. */
    TimeLimitState: { index: 'int', endTime: 'uint', items: 'TargetState[]' },
  },
  hall: { getTimeLimitList: '' },
  client: {
    onGetTimeLimitList: 'groups: TimeLimitInfo[]',
    onSyncTimeLimitList: 'groups: TimeLimitInfo[]',
  },
});
