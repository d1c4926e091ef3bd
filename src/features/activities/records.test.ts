/*
 * Tests the records of activities: the order of goals and goods, prices, red points, opening times
 * and unknown items. Each test builds records from small configurations, passes in data as the
 * server would send it, and compares what the getters return. The setup before each test replaces
 * the clock, tables, messages, player and bag, so the results depend only on the values given
 * here.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { stub, useMessages, useTables } from '#data/testing';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { DateUtils } from '#platform/core/DateUtils';
import { NewFunction } from '#player/functions/NewFunction';
import { stubPlayer } from '#player/testing';
import { DiscountActivityData } from './shops/DiscountActivityData';
import { ExchangeActivityData } from './shops/ExchangeActivityData';
import { TimeLimitSubData } from './TimeLimitSubData';
import { AccumulateData } from './targets/AccumulateData';
import { AdvancedAllData } from './targets/AdvancedAllData';

const NOW = 1_000_000;
const DAY_SECONDS = 86_400;
/**
 * Server time in seconds. The mocked clock reads it on each access, so a test moves time by
 * assigning to it.
 */
let now: number;

beforeEach(() => {
  now = NOW;
  // `serverNow` is in milliseconds, hence the factor.
  vi.spyOn(DateUtils, 'serverNow', 'get').mockImplementation(() => 1000 * now);
  vi.spyOn(NewFunction, 'isOpen').mockReturnValue(true);
  useTables({
    DiscountShopData: [{ id: 4, items: [{ index: 1, itemId: 1, itemNum: 1, number: 1, moneyType: 1 }] }],
  });
  useMessages({
    shop_no_limit: 'free',
    time_limit_discount_buy_limit: '{$0}/{$1}',
    common_change_color: '{$0} {$1}',
  });
  stubPlayer({ vipLevel: 2 });
  // The bag reports 3 of any item, exactly the `costNum` in the exchange test.
  stub('BagItems', { in: { getItemNumByItemId: () => 3 } });
});
afterEach(() => void vi.restoreAllMocks());

test('sorts targets: first those with a reward to claim, last those whose reward was claimed', () => {
  const list = new AccumulateData({ items: [1, 2, 3, 4].map(index => ({ index, value: index })) });
  for (const [at, status] of [2, 0, 1, 0].entries()) list.setStruct({ index: at + 1, status });
  // No goal has index 9. The update must neither fail nor add an entry.
  list.setStruct({ index: 9, status: 1 });
  // Goal 3 has status 1 and comes first, goal 1 has status 2 and comes last. Goals 2 and 4 have
  // the same status and stay in the order of their index.
  expect(list.subDatas.map(({ index }) => index)).toEqual([3, 2, 4, 1]);
  expect([list.hasReward(), list.hasSubReward(3), list.hasSubReward(2)]).toEqual([true, true, false]);

  const told: unknown[] = [];
  const hear = (data: unknown) => void told.push(data);
  App.addL(Events.goalStatusChanged, hear);
  const values = [5, 9, 1, 3];
  const goals = new AdvancedAllData({ items: values.map((value, index) => ({ index, value })) });
  for (const [index, status] of [0, 1, 2, 1].entries()) goals.setStruct({ index, status });
  // Removed before the expectations, so that a failing one doesn't leave the listener behind for
  // other tests.
  App.removeL(Events.goalStatusChanged, hear);
  // The goals with values 9 and 3 can both be claimed. The lower value comes first, although its
  // index is higher.
  expect(goals.subDatasArr.map(({ value }) => value)).toEqual([3, 9, 5, 1]);
  expect(told).toEqual([{ index: 1 }, { index: 2 }, { index: 3 }]);
});

/**
 * The full price is 3 × 7 = 21. Fields in `more` replace the defaults.
 */
const goods = (index: number, more: object = {}) => ({
  index,
  itemId: 1,
  itemNum: 3,
  number: 7,
  moneyType: 1,
  ...more,
});

test('rounds a discounted price up, and shows a discount only if there is one', () => {
  const shop = new DiscountActivityData({
    items: [goods(1, { rebate: 0.85 }), goods(2, { rebate: 1 }), goods(3)],
  });
  // 21 × 0.85 = 17.85, which is rounded up to 18. A rebate of 1 counts as no discount.
  expect(shop.list.map(({ moneyNum, rebateNum }) => [moneyNum, rebateNum])).toEqual([
    [18, '8.5折'],
    [21, ''],
    [21, ''],
  ]);
});

test('sorts goods that can be bought to the front, and hides goods until their display condition is met', () => {
  const shop = new DiscountActivityData({
    items: [
      goods(1, { buyMax: 2 }),
      goods(2, { buyConditionType: 2, buyParam: [5, 9] }),
      goods(3, { buyMax: 2 }),
      goods(4, { showConditionType: 2, showParam: [5, 9] }),
      goods(5),
      { itemId: 1 },
    ],
  });
  shop.setServerData(
    [
      { index: 1, num: 0 },
      { index: 77, num: 1 },
    ],
    9,
  );
  // Goods 4 are hidden and the entry without an index is dropped. Goods 2 fail their condition for
  // buying, and goods 1 have none left.
  expect(shop.get_list(true).map(({ id }) => id)).toEqual([3, 5, 2, 1]);
  // `num` is the number left, not the number bought. Goods 3 weren't in the server's list and keep
  // their full 2.
  expect([1, 3, 5].map(id => shop.getSubData(id)!.currentNum)).toEqual([
    '#c00c0c 0/2',
    '#0c690e 2/2',
    '#0c690e free',
  ]);
});

test('an exchange shop has a red point after the server has sent its goods, until the player opens a shop', () => {
  const shop = new ExchangeActivityData({ items: [goods(1, { costItemId: 2, costNum: 3, buyMax: 5 })] });
  expect([shop.list[0].checkNumEnough, shop.hasReward()]).toEqual([false, false]);
  shop.setServerData([{ index: 1, num: 2 }], 9);
  expect(shop.hasReward()).toBe(true);
  ExchangeActivityData.isShow = false;
  expect(shop.hasReward()).toBe(false);
  // The flag is static and isn't a mock, so `restoreAllMocks` wouldn't reset it.
  ExchangeActivityData.isShow = true;
});

test("an operator's activity without a configuration has an empty record, not the data of the table", () => {
  const attributes = { type: 7, activityId: 4 };
  const own = new TimeLimitSubData(attributes, 1000);
  const configured = new TimeLimitSubData(attributes, 5, {});
  // Without the third argument, the record reads row 4 of the table with its one item. An empty
  // configuration is still a configuration and gives an empty list.
  expect([own.data.list.length, configured.data.list.length]).toEqual([1, 0]);
  expect([own.data.isDynamic, configured.data.isDynamic]).toEqual([false, true]);
});

test('an activity is open from its start to its end, but not before the server has sent the end', () => {
  const entry = new TimeLimitSubData({ type: 7, startTime: NOW, interval: DAY_SECONDS }, 1, {});
  // The start and the interval alone don't open the activity.
  expect(entry.isOpen).toBe(false);
  entry.setStruct({ endTime: NOW + DAY_SECONDS });
  const at = (time: number) => {
    now = time;
    return [entry.isOpen, entry.remainTime, entry.pastTime];
  };
  expect(at(NOW - 1)[0]).toBe(false);
  expect(at(NOW + 1)).toEqual([true, DAY_SECONDS - 1, 1]);
  // The end itself still belongs to the activity. `pastTime` counts days from 1 and only reaches 2
  // one second later.
  expect(at(NOW + DAY_SECONDS)).toEqual([true, 0, 1]);
  expect(at(NOW + DAY_SECONDS + 1)).toEqual([false, 0, 2]);
});

test('an unknown item in the rewards leaves an empty place', () => {
  stub('com.Item', {
    getItemObject: (_: number, id: number, num: number) => (id === 1 ? { id, num } : undefined),
  });
  const list = new AccumulateData({ items: [{ index: 1, itemIds: [1, 999], itemNums: [3, 4] }] });
  // The unknown item keeps its position, so the places after it wouldn't shift.
  expect(list.subDatas[0].rewards.map(item => item?.num)).toEqual([3, undefined]);
});
