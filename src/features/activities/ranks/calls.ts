import { calls } from '#platform/core/remote/calls';

/** Calls for the rankings that operators configure. */
export const rankOperationCalls = calls('Player', {
  hall: {
    /** Claims the next reward for the player's own points. */
    reqRankPointReward: 'id: int48',
    getOperRankList: 'id: int48',
  },
  client: {
    onReqRankPointReward: 'id: int48, ret: int, items: ItemInfo[]',
    /** `list` is JSON: an array of `{ rank, rid, name, icon, upAvatarId, battleweaponId, battlefashionId }`. */
    onGetOperRankList: 'id: int48, value: int48, list: lstring',
  },
});

/**
 * Calls for the rankings from the game's tables. `openId` is the ranking's group, `index` its position in the group.
 */
export const timeLimitRankCalls = calls('Player', {
  hall: {
    getShowRankList: 'openId: int, index: int',
    claimRankReward: 'openId: int, index: int',
  },
  client: {
    /**
     * `list` has the same format as in `onGetOperRankList`. `value` is the player's own value. `isOver` is true if the
     * ranking has ended.
     */
    onGetShowRankList: 'openId: int, index: int, isOver: bool, value: int48, activityId: int, list: lstring',
    onClaimRankReward: 'openId: int, index: int, activityId: int, items: ItemInfo[], extra: ItemInfo[]',
    /**
     * Opens a window with the final ranking. `list` is JSON: an array of `{ rank, name }`. `name` is the name of the
     * activity.
     */
    onRankActivityResult: 'openId: int, index: int, activityId: int, type: int, name: string, list: lstring',
  },
});
