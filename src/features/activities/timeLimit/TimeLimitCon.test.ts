/*
 * Tests the lookups, red points and reward claims of `TimeLimitCon` with small tables, a fixed
 * clock and a stubbed player. Before each test a new instance reads the tables; the tests then
 * call its answer methods as the server would, and check what it returns, requests or says. Two
 * activity modules are imported only for their side effects.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { stub, useMessages, useTables } from '#data/testing';
import { Prompt } from '#framework/prompts/Prompt';
import { DateUtils } from '#platform/core/DateUtils';
import { GameService } from '#platform/core/remote/GameService';
import { NewFunction } from '#player/functions/NewFunction';
import { stubPlayer, type TestPlayer } from '#player/testing';
import '../shops/DiscountActivityData';
import '../targets/AdvancedAllData';
import { TimeLimitCon } from './TimeLimitCon';

/**
 * Server time in seconds. The mocked clock returns milliseconds, hence the factor 1000 below. An
 * activity that ends at `NOW - 1` is over, and one that ends at `NOW + 9` is running.
 */
const NOW = 1_000_000;
/**
 * `DISCOUNT` and `ALL` are values of `type` in TimeLimitData. They select DiscountShopData and
 * AdvancedAllData as the tables of the activities.
 */
const DISCOUNT = 7;
const ALL = 9;

let player: TestPlayer;
let con: TimeLimitCon;
let said: unknown[];

beforeEach(() => {
  vi.spyOn(DateUtils, 'serverNow', 'get').mockReturnValue(1000 * NOW);
  vi.spyOn(NewFunction, 'isOpen').mockReturnValue(true);
  vi.spyOn(NewFunction, 'isShow').mockReturnValue(true);
  said = [];
  vi.spyOn(Prompt, 'msgId').mockImplementation(key => void said.push(key));
  const items = [
    { index: 1, type: DISCOUNT, activityId: 5 },
    { index: 2, type: DISCOUNT, activityId: 6 },
    { index: 3, type: ALL, activityId: 1 },
  ];
  // Group 2000 comes first here, but `onCreate` sorts the groups by ID, so lookups reach group
  // 1000 first. Group 1000 contains only the first activity.
  useTables({
    TimeLimitData: [
      { id: 2000, funcId: 71_063, items },
      { id: 1000, funcId: 70_059, items: items.slice(0, 1) },
    ],
    DiscountShopData: [{ id: 6, promoteType: 3 }],
    AdvancedAllData: [{ id: 1, items: [1, 2, 3].map(index => ({ index, value: index })) }],
  });
  useMessages({});
  stub('BagItems', { in: { checkAllCapability: () => true } });
  player = stubPlayer();
  con = GameService.createGameCom(TimeLimitCon, player);
  // Must follow `useTables`, because `onCreate` builds the groups from the tables.
  con.onCreate();
});
afterEach(() => {
  con.onDestroy();
  vi.restoreAllMocks();
});

/**
 * Sends the state of one group. `ends` maps the index of an activity to its end time; its keys
 * become texts in `Object.entries` and are converted back to numbers.
 */
const run = (openId: number, ends: Record<number, number>) =>
  con.onSyncTimeLimitList([
    {
      openId,
      endTime: NOW + 50,
      activityList: Object.entries(ends).map(([index, endTime]) => ({
        index: Number(index),
        endTime,
        items: [],
      })),
    },
  ]);

test('finds only activities that are running, and maps the IDs of game features to activity groups', () => {
  expect(con.getInfoByType(DISCOUNT, 0)).toBe('');
  run(2000, { 1: NOW - 1, 2: NOW + 9 });
  run(4711, { 1: NOW + 9 });
  // Activity 1 of the group has ended, so the search by type finds activity 2, and the search for
  // `activityId` 5 finds nothing. Numbers passed as texts work too.
  expect([con.getInfoByType('7', '0'), con.getInfoByType(DISCOUNT, 5)]).toEqual(['2000:2', '']);
  // Group 4711 isn't in the table, so it leaves no entry in `funcIdMap`. A feature without an
  // entry has the end time 0.
  expect([con.funcIdMap, con.endTime(71_063), con.endTime(1)]).toEqual([{ 71063: 2000 }, NOW + 50, 0]);
  run(1000, { 1: NOW + 9 });
  expect(con.getInfoByType(DISCOUNT, 0)).toBe('1000:1');
});

test('shows a red point for a discount shop until its page was opened', () => {
  run(2000, { 2: NOW + 9 });
  expect(con.checkTimLimitOpen(71_063)).toBe(true);
  // The shop in the table has the `promoteType` 3, so a call for 9 leaves its red point on.
  con.onDiscountRedPoint(9, false);
  expect(con.checkTimLimitOpen(71_063)).toBe(true);
  con.onDiscountRedPoint(3, false);
  expect(con.checkTimLimitOpen(71_063)).toBe(false);
});

test('requests a reward only if it can be claimed, and otherwise shows the reason', () => {
  // The targets 1, 2 and 3 get the status 0, 1 and 2. Only target 2, with status 1, leads to a
  // request; target 4 doesn't exist and adds neither a request nor a message.
  const goals = [1, 2, 3].map(index => ({ index, status: index - 1, num: 0 }));
  con.onGetGradeAllInfo(2000, 3, 99, goals);
  con.onGetGradeAllInfo(2000, 3, 1, goals);
  for (const target of [1, 2, 3, 4]) con.claimGradeAllReward(2000, 3, target);
  expect([player.requests, said]).toEqual([
    [['claimGradeAllReward', 2000, 3, 2]],
    ['common_no_get', 'common_have_get'],
  ]);
});
