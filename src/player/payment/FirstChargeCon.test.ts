/*
 * Checks when `FirstChargeCon` shows its adverts and which gift claims it sends. Tables, a stub
 * player and fake timers stand in for the server and the clock, and `state` reports the status of
 * offer 2 as an answer of the server would. That offer is the current one, because offers are
 * sorted by ID and offer 1 isn't in its cycle.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { CronUtils } from '#data/CronUtils';
import { stub, useTables } from '#data/testing';
import { GameService } from '#platform/core/remote/GameService';
import { TimerManager } from '#platform/core/TimerManager';
import { stubPlayer, type TestPlayer } from '../testing';
import { FirstChargeCon } from './FirstChargeCon';

let player: TestPlayer;
let con: FirstChargeCon;
const state = (status: number) => con.onGetFirstRechargeList([{ id: 2, status, closeTime: 9 }]);
/**
 * `addListener` does nothing here, so no frames arrive by themselves. The clock must move first,
 * and `onFrame` then runs the tasks that are due.
 */
const pass = async (seconds: number) => {
  await vi.advanceTimersByTimeAsync(seconds * 1000);
  TimerManager.onFrame();
};

beforeEach(() => {
  vi.useFakeTimers();
  TimerManager.initialize({ frameRate: 60, addListener() {}, removeListener() {} });
  useTables({
    FirstRecahrgeData: [
      { id: 3, cycleId: 30 },
      { id: 2, cycleId: 20 },
      { id: 1, cycleId: 10 },
    ],
    SystemParamData: { FIRST_RECHARGE_AD: { time: 30, count: 2, taskId: 7 } },
  });
  // The cycles of the second and the third offer are open.
  vi.spyOn(CronUtils.instance, 'getDefaultStartTime').mockImplementation(id => (id > 10 ? 1 : 0));
  stub('TaskCon', { in: { isTaskDone: (id: number) => id === 7 } });
  player = stubPlayer({ level: 9 });
  con = GameService.createGameCom(FirstChargeCon, player);
  con.onCreate();
});
afterEach(() => {
  con.onDestroy();
  vi.restoreAllMocks();
  vi.useRealTimers();
});

test('shows the first advert immediately, and the second one some time after the first one was closed', async () => {
  expect(con.curInfo?.id).toBe(2);
  state(1);
  expect(con.showRechargeAd).toBe(false);
  player.level = 10;
  con.onLevel();
  expect(con.showRechargeAd).toBe(true);
  con.onCloseAd();
  await pass(20);
  // Must not restart the timer. The advert is due 30 seconds after the closing, which 20 + 11
  // seconds only reach if the first wait goes on.
  con.onLevel();
  expect(con.showRechargeAd).toBe(false);
  await pass(11);
  expect(con.showRechargeAd).toBe(true);
  con.onCloseAd();
  await pass(100);
  expect([con.showRechargeAd, con.showCount]).toEqual([false, 0]);
});

test('shows no adverts after a purchase, and claims only the gift of a bought offer', () => {
  player.level = 10;
  state(1);
  con.claimFirstRechargeReward(2);
  state(2);
  expect(con.showRechargeAd).toBe(false);
  // Offer 1 still has status 0 and offer 9 doesn't exist, so neither leads to a request.
  for (const id of [1, 2, 9]) con.claimFirstRechargeReward(id);
  expect(player.requests).toEqual([['getFirstRechargeList'], ['claimFirstRechargeReward', 2]]);
});
