import { calls } from '#platform/core/remote/calls';

export const serverOpenCalls = calls('Player', {
  structs: {
    ServerOpenInfo: { openId: 'int', endTime: 'uint', activityItems: 'PromotionInfo[]' },
    PromotionInfo: { activityId: 'int', items: 'PromotionStep[]' },
    /** `value` tells how far the player is, and is the same in all steps. */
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
