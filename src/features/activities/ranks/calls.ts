import { calls } from '#platform/core/remote/calls';

/**
 * Calls for the rankings that operators configure. `cfg` has the same fields as RankActivityData. Players are ranked by
 * the value that `rankName` names, for example their power. The highest value is first. The server mails the rewards at
 * the end. If there is a `pointPropName`, set this property and `rewardNumPropName` to 0 at the start.
 */
export const rankOperationCalls = calls('Player', {
  hall: {
    /**
     * Claims the next reward in CrossSvrPointRewardData, when the property `pointPropName` has reached its `integral`.
     * The server sets the property `rewardNumPropName` to its `times`.
     */
    reqRankPointReward: 'id: int48',
    getOperRankList: 'id: int48',
  },
  // Pages of rankings from the game's tables also send `getOperRankList`, but the server doesn't answer it there.
  answers: { getOperRankList: '' },
  client: {
    onReqRankPointReward: 'id: int48, ret: int, items: ItemInfo[]',
    /**
     * `value` is the player's own value. `list` is JSON: an array of `{ rank, rid, name, icon, upAvatarId,
     * battleweaponId, battlefashionId }`, sorted by `rank`. Each row also contains the ranked value, in a field with
     * the name `rankName`.
     */
    onGetOperRankList: 'id: int48, value: int48, list: lstring',
  },
});

/**
 * Calls for the rankings from the game's tables. `openId` is the ranking's group, `index` its position in the group.
 */
export const timeLimitRankCalls = calls('Player', {
  hall: {
    getShowRankList: 'openId: int, index: int',
    /** The sample refuses this call, because it mails the rewards. The client never sends this call. */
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
