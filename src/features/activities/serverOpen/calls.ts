import { calls } from '#platform/core/remote/calls';

export const serverOpenCalls = calls('Player', {
  structs: {
    ServerOpenInfo: { openId: 'int', endTime: 'uint', activityItems: 'PromotionInfo[]' },
    PromotionInfo: { activityId: 'int', items: 'PromotionStep[]' },
    /** `value` is the player's progress, equal in all steps. `status` is 0 if not reached, 1 if reached, 2 if taken. */
    PromotionStep: { index: 'int', value: 'int48', status: 'int' },
  },
  hall: {
    getServerOpenList: '',
    claimServerOpenReward: 'openId: int, activityId: int, index: int',
  },
  client: {
    onSyncServerOpenList: 'list: ServerOpenInfo[]',
    onGetServerOpenList: 'list: ServerOpenInfo[]',
    onServerOpenStatusChanged: 'openId: int, activityId: int, index: int, status: int',
    onClaimServerOpenReward: 'ret: int',
  },
});
