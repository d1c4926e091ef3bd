/*
 * Drives two player components directly, with a stubbed player, small tables and a payment dialog
 * that answers at once. What the components do is read from four records: raised events in `told`,
 * message keys in `said`, prices in `costs` and server requests in `player.requests`. The server's
 * lists and answers are simulated by calling the components' handlers. `splice(0)` empties a
 * record after a check, so that the next check sees just later entries.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { stub, useTables } from '#data/testing';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { DateUtils } from '#platform/core/DateUtils';
import { GameService } from '#platform/core/remote/GameService';
import { stubPlayer, type TestPlayer } from '#player/testing';
import { SurpriseTimeCon } from '../surprise/SurpriseTimeCon';
import { ContinueLoginCon, FESTIVAL } from './ContinueLoginCon';

/**
 * In seconds, the unit of the server's lists. The mocked clock gives milliseconds, hence the
 * factor 1000 there.
 */
const NOW = 1_000_000;
const CODES = [
  Events.signInsKnown,
  Events.signInTimeChanged,
  Events.redPacketChanged,
  Events.redPacketLogChanged,
  Events.signInDayChanged,
  Events.packTimeChanged,
  Events.packBought,
  Events.packPaid,
] as const;

let player: TestPlayer;
let told: string[];
let said: unknown[];
let costs: unknown[];
/**
 * Built once, so that `removeL` gets the same functions as `addL`. They read `told` when called,
 * so they write to the new array that `beforeEach` assigns.
 */
const hearers = CODES.map(code => [code, () => void told.push(code)] as const);

beforeEach(() => {
  [told, said, costs] = [[], [], []];
  vi.spyOn(DateUtils, 'serverNow', 'get').mockReturnValue(1000 * NOW);
  vi.spyOn(Prompt, 'msgId').mockImplementation(key => void said.push(key));
  // The days stand in reverse, so looking one up by position would give day 3 for day 1. Day 3
  // costs 10 * 3 = 30.
  useTables({
    ContinuousLoginData: [
      {
        id: FESTIVAL,
        items: [4, 3, 2, 1, 0].map(day => ({ day, name: '', moneyType: 2, moneyNum: 10 * day })),
      },
    ],
    SurpriseTimeData: [5, 6].map(id => ({ id, chargeNumber: 300, ingot: id === 5 ? 60 : 0 })),
  });
  player = stubPlayer();
  stub('PlatformUtils', {
    costInterface(cost: unknown, { successHandler }: { successHandler(): void }) {
      costs.push(cost);
      successHandler();
    },
  });
  for (const [code, hear] of hearers) App.addL(code, hear);
});
afterEach(() => {
  for (const [code, hear] of hearers) App.removeL(code, hear);
  vi.restoreAllMocks();
});

function begin<T extends ContinueLoginCon | SurpriseTimeCon>(type: new () => T): T {
  const con = GameService.createGameCom(type, player);
  con.onCreate();
  return con;
}

test('raises one event for the whole list of sign-ins, and one event for each later change', () => {
  const con = begin(ContinueLoginCon);
  // Status equals day here: day 1 is ready and day 3 was missed. Activity 7 and day 9 aren't in
  // the tables, so their entries have no effect.
  const items = [0, 1, 2, 3, 4].map(status => ({ day: status, status }));
  const list = [
    {
      id: FESTIVAL,
      startTime: NOW,
      stopTime: NOW + 9,
      redPacket: 0,
      items: [...items, { day: 9, status: 1 }],
    },
    { id: 7, startTime: 1, stopTime: 2, redPacket: 1, items },
  ];
  // An identical second list still raises the event, because reading a list first sets `isInit`
  // back to false.
  for (const _ of 'ab') con.onContinuousLoginList(list);
  expect([told, con.getInfoById(FESTIVAL)!.stopTime]).toEqual([
    [Events.signInsKnown, Events.signInsKnown],
    1000 * (NOW + 9),
  ]);

  for (const day of [0, 1, 2, 3, 4, 9]) con.continuousLoginSign(FESTIVAL, day);
  expect([player.requests.splice(0), costs]).toEqual([
    [
      ['continuousLoginSign', FESTIVAL, 1],
      ['continuousLoginSign', FESTIVAL, 3],
    ],
    [{ currencyArr: { moneyType: 2, num: 30 } }],
  ]);
  con.continuousLoginSignResult(FESTIVAL, 1);
  expect(told.splice(0)).toEqual([Events.signInsKnown, Events.signInsKnown, Events.signInDayChanged]);

  // A refused request for the red packet changes nothing. An accepted one also requests the packet's log.
  con.onContinuousLoginReceiveRedPackets(FESTIVAL, 12, []);
  con.onContinuousLoginReceiveRedPackets(FESTIVAL, 0, []);
  // The packet is open by now, so this gives a message instead of a request.
  con.continuousLoginReceiveRedPackets(FESTIVAL);
  expect([told, said, player.requests]).toEqual([
    [Events.redPacketChanged],
    [12, 'common_have_get'],
    [['getContinuousLoginRedPacketRecords', FESTIVAL]],
  ]);
  con.onDestroy();
});

test('raises no event for the first list of surprise packs, and offers a free pack after enough recharges', () => {
  const con = begin(SurpriseTimeCon);
  const send = (recharge: number) =>
    con.onSyncSurpriseTimeList([5, 6, 99].map(id => ({ id, status: 1, endTime: NOW + 60, recharge })));
  send(120);
  expect([told, con.tabBarInfoArr.map(({ id }) => id)]).toEqual([[], [5, 6]]);
  const free = con.getSurpriseTimeTabBarInfoById(6)!;
  expect(free.isCanGetAfterRecharge()).toBe(false);
  // 300 reaches `chargeNumber`, which 120 did not. Both packs report the new sum, but pack 5 has a
  // price of 60 and so isn't free.
  send(300);
  expect([told, free.isCanGetAfterRecharge()]).toEqual([[Events.packPaid, Events.packPaid], true]);
  expect(con.getSurpriseTimeTabBarInfoById(5)!.isCanGetAfterRecharge()).toBe(false);
  con.onDestroy();
});

test('shows no message when the player declines to buy a surprise pack that has just ended', () => {
  const con = begin(SurpriseTimeCon);
  con.onSyncSurpriseTimeList([{ id: 5, status: 1, endTime: NOW + 60, recharge: 0 }]);
  stub('PlatformUtils', {
    costInterface(_cost: unknown, { cancelHandler }: { cancelHandler?: () => void }) {
      // Time 1 is long before the mocked clock, so the pack has ended by the time the player
      // declines.
      con.getSurpriseTimeTabBarInfoById(5)!.set_endTime(1);
      cancelHandler?.();
    },
  });
  con.buySurpriseTime(5);
  expect([con.tabBarInfoArr, said]).toEqual([[], []]);
  con.onDestroy();
});
