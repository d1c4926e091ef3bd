import { calls } from '#platform/core/remote/calls';

/** Rankings in activities that operators configure. Lists come as JSON. */
export const rankOperationCalls = calls('Player', {
  hall: {
    reqRankPointReward: 'id: int48',
    getOperRankList: 'id: int48',
  },
  client: {
    onReqRankPointReward: 'id: int48, ret: int, items: ItemInfo[]',
    /** JSON: a list of `{ rank, rid, name, icon, upAvatarId, battleweaponId, battlefashionId }`. */
    onGetOperRankList: 'id: int48, value: int48, list: lstring',
  },
});

/** Those in the table, by their group and their place in it. */
export const timeLimitRankCalls = calls('Player', {
  hall: {
    getShowRankList: 'openId: int, index: int',
    claimRankReward: 'openId: int, index: int',
  },
  client: {
    /** The list is that of `onGetOperRankList`. */
    onGetShowRankList: 'openId: int, index: int, isOver: bool, value: int48, activityId: int, list: lstring',
    onClaimRankReward: 'openId: int, index: int, activityId: int, items: ItemInfo[], extra: ItemInfo[]',
    /** JSON: a list of `{ rank, name }`. */
    onRankActivityResult: 'openId: int, index: int, activityId: int, type: int, name: string, list: lstring',
  },
});
