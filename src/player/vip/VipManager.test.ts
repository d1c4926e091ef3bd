/*
 * Tests `VipManager` with five small VIP levels and a player at level 2. Before each test, new
 * tables, a new player and a new manager are made, so changes to points, ingots or gift states
 * don't carry over.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { stub, stubPayments, useMessages, useTables } from '#data/testing';
import { Prompt } from '#framework/prompts/Prompt';
import { GameService } from '#platform/core/remote/GameService';
import { stubPlayer, type TestPlayer } from '../testing';
import { VipManager } from './VipManager';

let player: TestPlayer;
let vip: VipManager;

beforeEach(() => {
  useTables({
    VipData: [
      { id: 1, lv: 0, showtype: 1, moneyConverTimes: 2 },
      { id: 2, lv: 1, showtype: 1, exp: 60, moneyNum: 10, giftId: 1, moneyConverTimes: 2 },
      { id: 3, lv: 2, showtype: 1, exp: 100, moneyNum: 0, giftId: 1, moneyConverTimes: 3 },
      { id: 4, lv: 3, showtype: 2, svipLv: 1, exp: 500, moneyNum: 30, giftId: 1, moneyConverTimes: 5 },
      { id: 5, lv: 4, showtype: 2, svipLv: 2, showLv: 3, exp: 900, giftId: 1, moneyConverTimes: 5 },
    ],
    ChargeData: [
      { id: 2, price: 60, needShow: 1 },
      { id: 1, price: 60, needShow: 1 },
      { id: 5, price: 60, type: 3 },
    ],
  });
  useMessages({ client_svip_exc_gold_count: 'SVIP{$0} +{$1}', client_vip_exc_gold_max: 'most' });
  stubPayments();
  // `ownCurrencyNum` reads `player.ingot` when it is called, so a test can change the ingots
  // later.
  player = stubPlayer({ vipLevel: 2, vipPoint: 120, ingot: 5, ownCurrencyNum: () => player.ingot });
  vip = GameService.createGameCom(VipManager, player);
  vip.onCreate();
});
afterEach(() => void vi.restoreAllMocks());

test('`getShowLevel` numbers the SVIP levels from 1', () => {
  expect(VipManager.VIP_MAX).toBe(4);
  expect([2, 3, 4, 9].map(level => vip.getShowLevel(level))).toEqual([2, 1, 2, 0]);
  expect([vip.getTabIndex(2), vip.getTabIndex(3)]).toEqual([0, 1]);
  // Level 5 has no row and right 9 has no name, so both give 0.
  expect([vip.getVipAddCount(17, 3), vip.getVipAddCount(17, 5), vip.getVipAddCount(9, 3)]).toEqual([5, 0, 0]);
  // Level 4 is left out because its `showLv` of 3 is above the player's level 2.
  expect([vip.getShowMaxVipLv(1), vip.getShowMaxVipLv(2)]).toEqual([
    { max: 2, min: 0 },
    { max: 3, min: 3 },
  ]);
  // Level 3 raises the right from 3 to 5, and this message shows the gain of 2.
  expect(vip.getVipAddCountTipMsg(17)).toBe('SVIP1 +2');
  player.vipLevel = 3;
  // Level 4 gives 5 again, so nothing is left to gain. Right 18 has no message for this case.
  expect([vip.getVipAddCountTipMsg(17), vip.getVipAddCountTipMsg(18)]).toEqual(['most', '']);
});

test('sells the gift of a VIP level once, if the player has this level, enough VIP points and enough ingots', () => {
  const told: unknown[] = [];
  vi.spyOn(Prompt, 'msgId').mockImplementation(key => void told.push(key));
  const confirm = vi.spyOn(Prompt, 'confirm').mockImplementation((() => {}) as never);
  vip.updateVipState();
  // Level 1 costs 10 ingots but the player has 5. Level 2 is free, and level 3 needs 500 points.
  expect([1, 2, 3].map(level => vip.getVipData(level)!.state)).toEqual([0, 1, 0]);
  expect(vip.getCanReceiveVipLv()).toBe(2);

  vip.getVipPrize(3);
  expect(told).toEqual(['client_vip_lv_no']);
  vip.getVipPrize(1);
  expect([confirm.mock.lastCall?.[0], player.requests]).toEqual(['client_vip_lv_no', []]);
  // A free gift is requested at once, without a question about the price.
  vip.getVipPrize(2);
  expect(player.requests).toEqual([['getVipPrize', 2]]);

  // A result other than 0 is a failure, so the gift stays open.
  vip.onGetVipPrize(2, 508);
  expect(vip.getVipData(2)!.state).toBe(1);
  vip.onGetVipPrize(2, 0);
  player.ingot = 10;
  vip.updateVipState();
  // The update opens level 1 but leaves the claimed gift of level 2 alone.
  expect([1, 2].map(level => vip.getVipData(level)!.state)).toEqual([1, 2]);
  vip.onGetVipPrizeInfo([1]);
  // No gift is open now, so the result is the highest level reached.
  expect(vip.getCanReceiveVipLv()).toBe(2);
});

test('has separate red points for the gifts of the shown VIP level, of lower levels and of higher levels', () => {
  stub('UI', {});
  player.ingot = 10;
  vip.updateVipState();
  const lit = (showtype?: number) =>
    [26501, 26502, 26503, 26505].map(code => vip.checkVipRedPoint(code, showtype));
  vip.currentVipPage = 2;
  expect(lit()).toEqual([true, true, false, true]);
  // Only level 3 is in range here. The first code ignores the range and checks the shown level 2.
  expect(lit(2)).toEqual([true, false, false, false]);
  // No level has this type, so the range is infinite in the wrong direction and matches nothing.
  expect(lit(7)).toEqual([true, false, false, false]);
});

test('offers the goods that the server has listed, and removes a fund after its purchase', () => {
  vip.onGetRechargeList([{ id: 1 }, { id: 2, num: 3 }, { id: 5 }, { id: 77 }]);
  // Sorted by ID, unlike the table. 77 has no row in `ChargeData`, so it is skipped here but stays
  // in the map.
  expect(vip.getRechargeDatas().map(({ id }) => id)).toEqual([1, 2]);
  expect(vip.getLevelFundDatas().map(({ id }) => id)).toEqual([5]);
  vip.onPaySuccess(2, 1);
  vip.onPaySuccess(5, 1);
  // The count of 2 rises from 3 to 4.
  expect([...vip.rechargeListMap]).toEqual([
    [1, 0],
    [2, 4],
    [77, 0],
  ]);
});
