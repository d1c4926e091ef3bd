/*
 * Checks the rules in the data classes for the board game and the boss activity without a server
 * or the real tables. The number of items in the bag comes from `held`, the start times of bosses
 * from mocked `CronUtils` methods, and the ranking rewards from a small table. Each test builds a
 * record from a bare configuration and compares what its methods return.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { CronUtils } from '#data/CronUtils';
import { stub, useTables } from '#data/testing';
import { TimeLimitSubData } from '../TimeLimitSubData';
import { HillPaintData } from './hillPaint/HillPaintData';
import { MonsterNianData } from './monsterNian/MonsterNianData';

let held: number;
beforeEach(() => {
  held = 0;
  stub('BagItems', { in: { getItemNumByItemId: () => held } });
});
afterEach(() => void vi.restoreAllMocks());

test('adds a star when the board is reset, and each star increases the rewards for laps', () => {
  const hill = new HillPaintData({
    datas: [{ index: 7, itemId: 1, itemNum: 2 }],
    finish: [{ target: 10 }, { target: 20 }],
    cycleNum: 20,
    finishD: 0.1,
    starLimitNum: 3,
    limitNum: 2,
    cost: { item: [{ id: 1, num: 2 }] },
  });
  hill.setData([7, 7], 2, 5, 0, 9, 12, [1]);
  expect([hill.rTimes, hill.star]).toEqual([5, 9]);
  hill.rTimes++;
  hill.resetCricle();
  expect([hill.rTimes, hill.star, hill.circle, hill.curPos, hill.receivedArr]).toEqual([2, 3, 0, 0, []]);
  // Three stars at `finishD` 0.1 fit a factor of 1.3, rounded down: 3 becomes 3.9 and then 3, and
  // 5 becomes 6.5 and then 6.
  expect([hill.calCount(3), hill.calCount(5)]).toEqual([3, 6]);

  // A throw costs 2, so 3 items pay for one throw but not for two.
  held = 3;
  expect([hill.checkThrowEnable(1), hill.checkThrowEnable(2), hill.hasUngetRewards()]).toEqual([
    true,
    false,
    false,
  ]);
  hill.circle = 20;
  hill.onGetHillPaintReward(1);
  expect([hill.checkThrowEnable(1), hill.hasUngetRewards()]).toEqual([false, true]);
  hill.onGetHillPaintReward(2);
  expect(hill.hasReward()).toBe(false);
});

const nian = (config: object) =>
  new MonsterNianData(config, new TimeLimitSubData({ type: 0, num: 2, repeatNum: 1 }, 5));

test('selects the boss that appears next, and shows a red point only while the player can subscribe to another boss', () => {
  const next: Record<number, number> = { 1: 12_000, 2: 9000, 3: 5000 };
  vi.spyOn(CronUtils.instance, 'getDefaultStartTime').mockReturnValue(0);
  vi.spyOn(CronUtils.instance, 'getDefaultNextStartTime').mockImplementation(id => next[id]);
  const boss = nian({ datas: [1, 2, 3].map(id => ({ id, refreshCycleId: id })) });
  // `endTime` is in seconds and the mocked times in milliseconds: boss 3 at 5000 comes before 6
  // seconds, while boss 2 at 9000 comes after.
  boss.timeLimitSubData.endTime = 6;
  expect([boss.getNowBossId(), boss.hasReward()]).toEqual([3, true]);
  next[3] = 10_000;
  expect([boss.getNowBossId(), boss.hasReward()]).toEqual([2, false]);
  boss.timeLimitSubData.repeatNum = 2;
  expect(boss.hasReward()).toBe(true);
});

test("shows damage as a percentage of the boss's life", () => {
  const boss = nian({});
  const shares = (maxHp: number, ...hurts: number[]) => {
    boss.setBossInfo({ maxHp, rankList: hurts.map((hurt, index) => ({ allRank: index + 1, hurt })) });
    return boss.bossInfo.rankList!.map(({ percent }) => percent);
  };
  // A damage of 9 against a life of 3 stays at 100%, and a life of 0 gives 0% instead of dividing
  // by it.
  expect(shares(3, 1, 3, 9)).toEqual(['33.3%', '100%', '100%']);
  expect(shares(0, 4)).toEqual(['0%']);
});

test('lists the rewards for places first, then the rewards for taking part and for killing the boss', () => {
  useTables({
    RankAwardData: [
      {
        id: 4,
        datas: [
          { minNum: 1, maxNum: 1, award: 10 },
          { minNum: 11, maxNum: 9999, award: 30 },
          { minNum: 2, maxNum: 4, award: 20 },
        ],
      },
    ],
  });
  // The range 2 to 4 becomes three rows, the one up to 9999 becomes a single row with rank -1, and
  // the reward for killing gets rank 0.
  const boss = nian({ datas: [{ id: 1, rankingRewardId: 4, killRewardId: 40 }] });
  const rows = boss.getItemById(1)!.getRewardList();
  expect(rows.map(({ rank, dropId }) => [rank, dropId])).toEqual([
    [1, 10],
    [2, 20],
    [3, 20],
    [4, 20],
    [-1, 30],
    [0, 40],
  ]);
});
