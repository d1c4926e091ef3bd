/*
 * Tests which group of offers is the cheapest, how platform prices are chosen, and how `FailGift`
 * limits its offers per day. Each test starts with fresh tables, messages, storage and a stubbed
 * player, and creates its component with `make`. Events of `OneYuanCon` are collected in the
 * shared array `events`, so their order can be compared.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { stub, useMessages, useTables } from '#data/testing';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { GameService } from '#platform/core/remote/GameService';
import { NewFunction } from '#player/functions/NewFunction';
import { stubPlayer } from '#player/testing';
import { FailGift } from './FailGift';
import { OneYuanCon } from './OneYuanCon';

const GROUP = 70_060;
const OTHER = 70_062;
const events: unknown[] = [];
/**
 * Only the data is recorded, so `oneYuanKnown` appears as `undefined`.
 */
const hear = (data: unknown) => void events.push(data);

let store: Record<string, string>;

beforeEach(() => {
  store = {};
  // The fake storage reads `store` on each call, so tests can plant raw text in it and check what
  // was written.
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => store[key] ?? null,
    setItem: (key: string, text: string) => void (store[key] = text),
  });
  // Offer 12 has no `moneyNum` and takes its price from `ChargeData`: 60 / 10 = 6, or 50 / 10 = 5
  // on the platform `here`. Offer 21 also costs 6, which creates a tie between the groups.
  useTables({
    ChargeData: [
      { id: 1, value: 60 },
      { id: 2, value: 50, platform: 'here' },
    ],
    OneYuanData: [
      { id: 11, funcId: GROUP, isTotal: true, moneyNum: 30 },
      { id: 13, funcId: GROUP, moneyNum: 12 },
      { id: 12, funcId: GROUP, rechargeId: [1, 2] },
      { id: 21, funcId: OTHER, moneyNum: 6 },
      { id: 22, funcId: OTHER, isTotal: true, moneyNum: 9 },
    ],
    BattleFailure: [
      { id: 1, day: 3, funid: [7], occurrences: 2, probability: 0 },
      { id: 2, day: 3, funid: [7], occurrences: 2, probability: 1 },
    ],
  });
  useMessages({ one_yuan_total_button: 'all {$0}', one_yuan_normal_label: '{$0}' });
  stub('PlatformUtils', { transformToRMB: (ingots: number) => ingots / 10 });
  stubPlayer();
  for (const code of [Events.oneYuanKnown, Events.oneYuanBought] as const) App.addL(code, hear);
});
afterEach(() => {
  for (const code of [Events.oneYuanKnown, Events.oneYuanBought] as const) App.removeL(code, hear);
  // The array is emptied in place because `hear` keeps pushing to the same one.
  events.length = 0;
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

const make = <T extends typeof OneYuanCon | typeof FailGift>(type: T) => {
  const con = GameService.createGameCom(type as never, stubPlayer() as never) as InstanceType<T>;
  con.onCreate();
  return con;
};

test('`getLeastViewFuncId` ignores groups that were bought completely, and returns 0 if the game feature of the group is hidden', () => {
  const con = make(OneYuanCon);
  // The IDs passed in get status 1, which equals `BOUGHT`. ID 99 has no row in the table and must
  // be skipped.
  const list = (...bought: number[]) =>
    con.onGetOneYuanInfo(
      [11, 13, 12, 21, 22, 99].map(id => ({ id, closeTime: 5, status: Number(bought.includes(id)) })),
    );
  const shown = [GROUP, OTHER];
  vi.spyOn(NewFunction, 'isShow').mockImplementation(id => shown.includes(Number(id)));
  list();
  // The bundle comes first although it costs the most.
  expect(con.getInfoListByFuncId(GROUP).map(({ label }) => label)).toEqual(['all 30', '6', '12']);
  // If two groups have the same price, the one with the lower `funcId` is returned.
  expect(con.getLeastViewFuncId()).toBe(GROUP);
  events.length = 0;
  list(12, 13);
  // The order is that of the server's list, 13 before 12, and `oneYuanKnown` follows last. Offers
  // whose status stays 0 raise no event.
  expect(events).toEqual([{ id: 13, isBuyTotal: false }, { id: 12, isBuyTotal: false }, undefined]);
  // `isBuyAll` doesn't count the bundle, so the group is complete although offer 11 wasn't bought.
  expect([con.isBuyAll(GROUP), con.isBuyTotal(GROUP), con.getLeastViewFuncId()]).toEqual([
    true,
    false,
    OTHER,
  ]);
  // The mock reads `shown` on each call, so this hides `OTHER`, the only group left.
  shown.pop();
  expect(con.getLeastViewFuncId()).toBe(0);
});

test("an offer uses the price for the player's platform instead of the general price", () => {
  const con = make(OneYuanCon);
  con.onGetOneYuanInfo([{ id: 12, closeTime: 0, status: 0 }] as never);
  const offer = con.getInfoById(12)!;
  expect(offer.moneyNum).toBe(6);
  // The same offer changes its price because `moneyNum` is calculated on each read.
  vi.stubGlobal('$serverData', { platform: 'here' });
  expect(offer.moneyNum).toBe(5);
});

test('FailGift shows a limited number of offers per day, and ignores invalid data in the local storage', () => {
  const con = make(FailGift);
  // The mock returns the current value of `day`, so assigning to it later moves the server to
  // another day.
  let day = 3;
  vi.spyOn(NewFunction, 'openServerDay').mockImplementation(() => day);
  store.failGift = 'nonsense';
  expect([con.getGiftId(7), con.getGiftId(8)]).toEqual([3, -1]);
  con.popGift(3);
  expect(con.getGiftId(7)).toBe(3);
  // The second call reaches the limit of 2 in `occurrences`.
  con.popGift(3);
  expect([con.getGiftId(7), store.failGift]).toEqual([-1, '{"day":3,"count":2}']);
  day = 4;
  expect(con.getGiftId(7)).toBe(-1);
  // A count stored for day 2 must not use up the offers of day 3.
  store.failGift = '{"day":2,"count":9}';
  day = 3;
  expect(con.getGiftId(7)).toBe(3);
});
