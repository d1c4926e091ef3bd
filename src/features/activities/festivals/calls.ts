import { calls, type Struct } from '#platform/core/remote/calls';

/**
 * Calls for wishes, sign-ins and group purchases. `openId` is the ID of the activity's group, and `index` the position
 * of the activity in this group.
 */
export const festivalCalls = calls('Player', {
  structs: {
    /**
     * `status` is 0 if the day hasn't come yet, 1 if its reward can be claimed, 2 if the reward was claimed, 3 if the
     * day was missed.
     */
    FestivalDay: { index: 'int', status: 'int' },
    /**
     * Rewards for a number of buyers. In `items`, `index` 1 is the reward `dropId` for all players, 2 `dropId1` for
     * players who have paid, 3 `dropId2` for players who have bought `ingot` ingots.
     */
    GroupBuyTier: { index: 'int', items: 'FestivalDay[]' },
  },
  hall: {
    /** If the wish is possible, the server sends `makeWishResult`. Otherwise, it sends the reason with `onMakeWish`. */
    makeWish: 'openId: int, index: int',
    /** Asks for the days of the activity. */
    getSignInList: 'openId: int, index: int',
    /** Signs in. `day` is the number of today in the activity, from 1. */
    timeLimitSign: 'openId: int, index: int, day: int',
    getGroupBuyPersonNum: 'openId: int, index: int',
    getGroupBuyList: 'openId: int, index: int',
    /** `tier` is the `index` of a GroupBuyTier, and `reward` the `index` of one of its `items`. */
    claimGroupBuyReward: 'openId: int, index: int, tier: int, reward: int',
  },
  answers: {
    getGroupBuyPersonNum: 'onGroupBuyPersonNum',
  },
  client: {
    onMakeWish: 'ret: int',
    makeWishResult: 'openId: int, index: int, activityId: int, items: ItemInfo[]',
    onGetSignInList: 'openId: int, index: int, activityId: int, unused: int, days: FestivalDay[]',
    onTimeLimitSign: 'openId: int, index: int, activityId: int, day: int, items: ItemInfo[]',
    onGetGroupBuyList: 'openId: int, index: int, activityId: int, tiers: GroupBuyTier[]',
    /**
     * `buyers` is the number of players who have paid during the activity, `recharge` the number of ingots that the
     * player has bought. Sent again when they change.
     */
    onGroupBuyPersonNum: 'openId: int, index: int, activityId: int, buyers: int, recharge: int48',
    onClaimGroupBuyReward:
      'openId: int, index: int, activityId: int, tier: int, reward: int, items: ItemInfo[]',
    onGroupBuyStatusChanged: 'openId: int, index: int, activityId: int, tier: int, reward: int, status: int',
  },
});

export type FestivalDayState = Struct<'FestivalDay'>;
export type GroupBuyState = Struct<'GroupBuyTier'>;
