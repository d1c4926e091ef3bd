import { calls } from '#platform/core/remote/calls';

export const serverOpenCalls = calls('Player', {
  structs: {
    /** State of a group of goals. The server chooses when a group is open. `endTime` is the end of its last day. */
    ServerOpenInfo: { openId: 'int', endTime: 'uint', activityItems: 'PromotionInfo[]' },
    PromotionInfo: { activityId: 'int', items: 'PromotionStep[]' },
    /**
     * `value` is the player's progress, which is the same for all steps of a goal. `status` is 0 if the step isn't
     * reached, 1 if its reward can be claimed, 2 if it was claimed.
     */
    PromotionStep: { index: 'int', value: 'int48', status: 'int' },
  },
  hall: {
    getServerOpenList: '',
    /**
     * `openId` is a row of ServerOpenData, `activityId` a row of PromotionData, `index` the step of this goal. If the
     * claim is possible, also send `onServerOpenStatusChanged`.
     */
    claimServerOpenReward: 'openId: int, activityId: int, index: int',
  },
  client: {
    /** Sent after the login and when the player has made progress. */
    onSyncServerOpenList: 'list: ServerOpenInfo[]',
    onGetServerOpenList: 'list: ServerOpenInfo[]',
    onServerOpenStatusChanged: 'openId: int, activityId: int, index: int, status: int',
    onClaimServerOpenReward: 'ret: int',
  },
});
