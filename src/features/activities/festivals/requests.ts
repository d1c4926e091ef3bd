/*
 * Defines what happens around the calls for wishes, sign-ins and group purchases. Before a
 * request, its entry in `timeLimitChecks` decides whether it may be sent. When the server answers,
 * the entry in `timeLimitAnswers` describes the change to the activity's record and the event that
 * tells the pages about it.
 */
import { Claim } from '#data/Claims';
import * as Events from '#framework/events';
import type { Struct } from '#platform/core/remote/calls';
import { hasRoom } from '#player/bag/hasRoom';
import { type Answers, always, type Checks, type OperationsOf, whenRoom } from '../requests';
import type { festivalCalls } from './calls';
import type { GroupBuyMainData } from './GroupBuyMainData';
import type { FestivalAttendanceData } from './records';

interface ActivityKey {
  readonly openId: number;
  readonly index: number;
}

/**
 * Adds the events to the app's event map, so that the compiler checks their names and payloads.
 */
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.wishMade]: { readonly items: readonly Struct<'ItemInfo'>[] };
    [Events.daySigned]: { readonly index: number };
    [Events.signedDaysKnown]: ActivityKey;
    [Events.groupPurchaseKnown]: ActivityKey;
    /**
     * `subIndex` is the number of the tier here, not that of the reward.
     */
    [Events.groupTierChanged]: ActivityKey & { readonly subIndex: number };
  }
}

/**
 * Returns false, and changes nothing, if the tier or the reward doesn't exist.
 */
function setReward(purchase: GroupBuyMainData, tier: number, reward: number, status: number): boolean {
  const found = purchase.getItemById(tier)?.getItemById(reward);
  found?.setServerData(status);
  return !!found;
}

export const timeLimitChecks = {
  makeWish: whenRoom,
  getSignInList: always,
  timeLimitSign: whenRoom,
  getGroupBuyPersonNum: always,
  getGroupBuyList: always,
  // Needs room in the bag and a tier known to the record. Neither the reward number nor its status
  // is checked here.
  claimGroupBuyReward: (purchase: GroupBuyMainData | undefined, _openId, _index, tier) =>
    hasRoom() && !!purchase?.getItemById(tier),
} satisfies Checks<typeof festivalCalls>;

export const timeLimitAnswers = {
  onMakeWish: { error: 0 },
  makeWishResult: {
    // A wish changes nothing in its record, whose count comes from the bag, so there is only an
    // event with the items received.
    event: (_openId, _index, _activityId, items) => [Events.wishMade, { items }],
    raisesAlways: true,
  },
  onGetSignInList: {
    change: (attendance: FestivalAttendanceData, _openId, _index, _activityId, _value, days) =>
      attendance.setServerData(days),
    event: (openId, index) => [Events.signedDaysKnown, { openId, index }],
  },
  onTimeLimitSign: {
    // `day` is the `index` of the day in the record, the same number that was sent with the
    // request.
    change: (attendance: FestivalAttendanceData, _openId, _index, _activityId, day) =>
      attendance.changeStatus(day),
    event: (_openId, _index, _activityId, index) => [Events.daySigned, { index }],
  },
  onGetGroupBuyList: {
    change: (purchase: GroupBuyMainData, _openId, _index, _activityId, tiers) =>
      purchase.setServerData(tiers),
    event: (openId, index) => [Events.groupPurchaseKnown, { openId, index }],
  },
  onGroupBuyPersonNum: {
    change: (purchase: GroupBuyMainData, _openId, _index, _activityId, buyers, recharge) =>
      purchase.setNumber(buyers, recharge),
    event: (openId, index) => [Events.groupPurchaseKnown, { openId, index }],
  },
  onClaimGroupBuyReward: {
    // The answer carries no status; its arrival means that the reward was claimed.
    change: (purchase: GroupBuyMainData, _openId, _index, _activityId, tier, reward) =>
      setReward(purchase, tier, reward, Claim.TAKEN),
    event: (openId, index, _activityId, tier) => [Events.groupTierChanged, { openId, index, subIndex: tier }],
  },
  onGroupBuyStatusChanged: {
    // Here the server names the new status itself, for example 1 when a reward becomes claimable.
    change: (purchase: GroupBuyMainData, _openId, _index, _activityId, tier, reward, status) =>
      setReward(purchase, tier, reward, status),
    event: (openId, index, _activityId, tier) => [Events.groupTierChanged, { openId, index, subIndex: tier }],
  },
} satisfies Answers<typeof festivalCalls>;

export type TimeLimitCalls = OperationsOf<typeof festivalCalls>;
