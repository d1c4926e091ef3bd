/*
 * Tests how ranking data and point rewards derive their state from configuration, server rows and
 * the player's properties. Stubs replace the messages, the player and `DynamicActivityCon` before
 * each test, so no test depends on the stubs that another one has changed. Several expectations
 * depend on the order of calls, because setters and getters also update the status.
 */
import { beforeEach, expect, test } from 'vitest';
import { stub, useMessages } from '#data/testing';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { stubPlayer } from '#player/testing';
import { RankTargetRewardInfo, RankTargetRewardInfo2 } from './pointRewards';
import { RankActivityData } from './RankActivityData';

const OWN = 7;
/**
 * The stub of `getCurRewardInfo` reads this variable when it is called, so a test can fill it
 * after `beforeEach`.
 */
let points: RankTargetRewardInfo2[];

beforeEach(() => {
  useMessages({
    common_number_range_form_0: '{$0}-{$1}',
    common_rank_form_0: '#{$0}',
    common_rank_form_1: '-',
  });
  stubPlayer({ rid: OWN, gold: 150, recruitScore: 30 });
  points = [];
  stub('DynamicActivityCon', {
    in: { getCurRewardInfo: () => points[0], getInfoByTypeAndActId: () => undefined },
  });
});

test('`getSubDataByRank` returns the last range that includes a place', () => {
  const tiers = [
    { startRank: 1, endRank: 1 },
    { startRank: 2, endRank: 3 },
    { startRank: 3, endRank: 2e9 },
    { startRank: 0, endRank: 0 },
  ];
  const { subDatasArr, ...activity } = new RankActivityData({ items: [...tiers, 'mangled'] });
  // The entry 'mangled' isn't an object and adds no fifth range. The range from 0 to 0 stays in
  // the array, but its text is empty.
  expect(subDatasArr.map(({ rankNumStr }) => rankNumStr)).toEqual(['1', '2-3', '3-2000000000', '']);
  const ranking = new RankActivityData({ ...activity, items: tiers });
  // Place 3 is in both 2-3 and 3-2000000000, and the expected index 3 belongs to the later range.
  // Place 3e9 is past the end of every range, so it has none.
  expect([1, 2, 3, 1e9, 3e9].map(rank => ranking.getSubDataByRank(rank)?.index)).toEqual([
    1,
    2,
    3,
    3,
    undefined,
  ]);
});

test.each([
  [false, 0, 0],
  [true, 0, 1],
  [true, 2, 2],
])('with `isOver` %s and `rewardStatus` %i, `receiveFlag` is %i', (isOver, rewardStatus, expected) => {
  const ranking = new RankActivityData({ type: 3 });
  const told: unknown[] = [];
  const hear = (data: unknown) => void told.push(data);
  App.addL(Events.activityRankList, hear);
  // `flag` must be set before the list, because the setter of `showListArr` reads it.
  ranking.flag = isOver;
  const rows = [
    { rank: 5, rid: OWN, rewardStatus },
    { rank: 1, rid: 2 },
  ];
  ranking.showListArr = rows;
  // Assigns the same array again. The expectation for `told` allows only one event for both
  // assignments.
  ranking.showListArr = rows;
  App.removeL(Events.activityRankList, hear);
  expect([ranking.receiveFlag, ranking.hasReward(), ranking.myRankStr]).toEqual([
    expected,
    expected === 1,
    '#5',
  ]);
  // The rows were given as 5, 1, so this order shows that the setter sorts them by `rank`.
  expect(ranking.showListArr.map(({ rank }) => rank)).toEqual([1, 5]);
  expect(told).toEqual([{ type: 3 }]);
});

test('unlocks and locks a reward when the points change, unless the reward was claimed', () => {
  const reward = new RankTargetRewardInfo2({ integral: 100, times: 1, rankId: 4 });
  points = [reward];
  const ranking = new RankActivityData({ id: 4 });
  ranking.isDynamic = true;
  // With 100 points required, 99 leaves the reward open (0), 100 makes it ready (1) and 50 locks
  // it again. `NaN` doesn't unlock it, and 120 does.
  const states = [99, 100, 50, Number.NaN, 120].map(value => {
    reward.set_curVal(value);
    return reward.get_status();
  });
  expect([states, ranking.hasReward()]).toEqual([[0, 1, 0, 0, 1], true]);
  reward.set_status(2);
  reward.set_curVal(0);
  expect([reward.get_status(), ranking.hasReward()]).toEqual([2, false]);

  // If the ranking doesn't exist, the points are 0.
  expect(new RankTargetRewardInfo2({ integral: 1 }).get_curVal()).toBe(0);
  const recruiting = new RankTargetRewardInfo({ integral: 30 });
  // `curVal` must be read before `status`: the getter loads the score 30 from the player, and this
  // makes the reward ready.
  expect([recruiting.curVal, recruiting.status]).toEqual([30, 1]);

  // The ranking determines which properties of the player contain the points and the number of claimed rewards.
  const data = new RankActivityData({ pointPropName: 'gold', rewardNumPropName: 'recruitScore' });
  stub('DynamicActivityCon', { in: { getInfoByTypeAndActId: () => ({ data }) } });
  // `recruitScore` is 30 and stands for the number of claimed rewards here. The reward with
  // `times` 30 is therefore taken, and the one with 31 is ready, because 150 points exceed the
  // required 100.
  const [taken, next] = [30, 31].map(times => new RankTargetRewardInfo2({ integral: 100, times, rankId: 4 }));
  expect([taken, next].map(each => [each.get_curVal(), each.get_status()])).toEqual([
    [150, 2],
    [150, 1],
  ]);
});
