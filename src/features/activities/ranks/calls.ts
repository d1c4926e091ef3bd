import { calls } from '#platform/core/remote/calls';

/** Rankings that operators configure. Lists are sent as JSON. */
export const rankOperationCalls = calls('Player', {
  hall: {
    reqRankPointReward: 'id: int48',
    getOperRankList: 'id: int48',
  },
  client: {
    onReqRankPointReward: 'id: int48, ret: int, items: ItemInfo[]',
    /** `list` is JSON: a list of `{ rank, rid, name, icon, upAvatarId, battleweaponId, battlefashionId }`. */
    onGetOperRankList: 'id: int48, value: int48, list: lstring',
  },
});

/** Rankings of the data table, by their group and their position in it. */
export const timeLimitRankCalls = calls('Player', {
  hall: {
    getShowRankList: 'openId: int, index: int',
    claimRankReward: 'openId: int, index: int',
  },
  client: {
    /** `list` has the same form as in `onGetOperRankList`. */
    onGetShowRankList: 'openId: int, index: int, isOver: bool, value: int48, activityId: int, list: lstring',
    onClaimRankReward: 'openId: int, index: int, activityId: int, items: ItemInfo[], extra: ItemInfo[]',
    /** `list` is JSON: a list of `{ rank, name }`. */
    onRankActivityResult: 'openId: int, index: int, activityId: int, type: int, name: string, list: lstring',
  },
});
