/*
 * Drives a DynamicActivityCon directly, by calling the methods that handle the server's messages,
 * and checks what its lookups, requests and messages then show. A new component with a stubbed
 * player, clock and tables is created before each test and destroyed after it, so no activity
 * carries over. `player.requests`, `said`, `logged` and `released` record the side effects. The
 * last test doesn't use that component: it compares the declared calls with the methods of the
 * component classes.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { stub, useMessages, useTables } from '#data/testing';
import { Prompt } from '#framework/prompts/Prompt';
import { DateUtils } from '#platform/core/DateUtils';
import { GameLog } from '#platform/core/log';
import { GameService } from '#platform/core/remote/GameService';
import { stubPlayer, type TestPlayer } from '#player/testing';
import { activityType } from '../activityTypes';
import { DynamicActivityData } from '../DynamicActivityData';
import type { OperationRow } from './calls';
import { DynamicActivityCon } from './DynamicActivityCon';
import '../shops/DiscountActivityData';
import '../targets/AccumulateData';

/**
 * In seconds, like the times in a row. The mocked `serverNow` is in milliseconds and so returns
 * 1000 times this value. By default a row runs from 100 seconds before to 100 seconds after it.
 */
const NOW = 1_000_000;
const FUNCTION = 71_083;

let player: TestPlayer;
let con: DynamicActivityCon;
let said: unknown[];
let logged: string[];

const row = (id: number, more: Partial<OperationRow> = {}): OperationRow => ({
  id,
  type: 1,
  actId: id,
  name: `activity ${id}`,
  startTime: NOW - 100,
  stopTime: NOW + 100,
  orderIndex: id,
  funcId: FUNCTION,
  num: 1,
  repeatNum: 1,
  cfg: '',
  ...more,
});
const shown = () => con.getInfoArrByFuncId(FUNCTION).map(info => info.mainActivityId);
/**
 * Removes the requests from the player's list as it returns them, so a second call gives just the
 * requests made in between.
 */
const asked = () => player.requests.splice(0);

/** IDs of the activities whose record was released. */
const released: number[] = [];
/** Record of a test activity. The constructor throws an error if the configuration has no items. */
class Frail extends DynamicActivityData {
  readonly first: number;
  constructor(
    config: any,
    readonly owner: number,
  ) {
    super(config);
    this.first = config.items[0].id;
  }
  onDestroy(): void {
    released.push(this.owner);
  }
}
activityType(900, { record: (config, { mainActivityId }) => new Frail(config, mainActivityId) });

beforeEach(() => {
  vi.spyOn(DateUtils, 'serverNow', 'get').mockReturnValue(1000 * NOW);
  useTables({ ItemData: [{ id: 5, name: 'ore', type: 1, subType: 1 }] });
  useMessages({});
  said = [];
  logged = [];
  vi.spyOn(Prompt, 'msgId').mockImplementation((...values) => void said.push(values));
  vi.spyOn(GameLog, 'warning').mockImplementation((...values) => void logged.push(String(values[0])));
  stub('BagItems', { in: { getItemNumByItemId: () => 0, checkAllCapability: () => true } });
  player = stubPlayer();
  con = GameService.createGameCom(DynamicActivityCon, player);
  con.onCreate();
  // Destroying the component of the previous test also released its records, so their IDs are
  // removed here.
  released.length = 0;
});
afterEach(() => {
  con.onDestroy();
  vi.restoreAllMocks();
});

test("sorts the activities of a game feature, and requests the player's state when an activity is added", () => {
  con.onGetOperationList([row(3), row(1), row(2)]);
  expect(shown()).toEqual([1, 2, 3]);
  expect(asked()).toEqual([]);
  con.onAddOperation(row(9, { type: 19, funcId: 1 }));
  expect(asked()).toEqual([
    ['reqLinkBossInfo', 9],
    ['reqLinkBossScoreRank', 9],
    ['getSubscribeLinkBossState', 9],
  ]);
  // The ID is already known, so `creatInfo` changes just the end time. The activity must stay in
  // the list once, although it's no longer open.
  con.onAddOperation(row(2, { stopTime: NOW - 1 }));
  expect([shown(), con.getInfoById(2)?.isOpen]).toEqual([[1, 2, 3], false]);
});

test('keeps the newer run of an activity when the older run is removed', () => {
  con.onGetOperationList([row(1, { actId: 7 }), row(2, { actId: 7 })]);
  // Both runs share type 1 and `actId` 7, so the second has replaced the first under that key.
  // Removing run 1 must leave the key alone.
  con.onDelOperation(1);
  expect(con.getInfoByTypeAndActId(1, 7)?.mainActivityId).toBe(2);
  con.onDelOperation(2);
  expect([con.getInfoByTypeAndActId(1, 7), shown()]).toEqual([undefined, []]);
});

test.each<[string, Partial<OperationRow>, boolean]>([
  ['invalid JSON', { cfg: '{items: alert(1)}' }, true],
  ['a text in place of a list', { type: 7, cfg: '{"items":"x","bannerRes":{}}' }, true],
  ['invalid entries in a list', { type: 1, cfg: '{"items":[null,5,{"index":1,"itemIds":"x"}]}' }, true],
  ['an unknown type', { type: 12_345 }, true],
  ['missing required data', { type: 900, cfg: '{}' }, false],
])('shows the valid activities if one activity has %s', (_, broken, isShown) => {
  con.onGetOperationList([row(1), row(2, broken), row(3)]);
  expect(shown()).toEqual(isShown ? [1, 2, 3] : [1, 3]);
  expect(logged.length).toBeLessThanOrEqual(1);
  // Reads the red points and targets too, because a bad configuration that was accepted could
  // still throw an error when it's used.
  for (const info of con.getInfoArrByFuncId(FUNCTION)) {
    info.checkRed();
    for (const target of info.data.subDatas ?? []) expect(target.rewards).toEqual([]);
  }
});

test('releases the record of an activity that is removed or replaced', () => {
  const frail = { type: 900, cfg: '{"items":[{"id":1}]}' };
  con.onGetOperationList([row(1, frail), row(2, frail)]);
  con.onDelOperation(1);
  con.onGetOperationList([row(2, frail)]);
  con.onDestroy();
  // The 1 comes from the removal. The first 2 comes from the new list, which releases the old
  // record before it creates another for the same ID, and the second 2 from `onDestroy`.
  expect(released).toEqual([1, 2, 2]);
});

test('a successful purchase changes only its own activity, and a refused purchase changes nothing', () => {
  const cfg = JSON.stringify({
    items: [{ index: 1, itemId: 5, itemNum: 1, number: 3, moneyType: 1, buyMax: 4 }],
  });
  con.onGetOperationList([row(1, { type: 7, cfg }), row(2, { type: 7, cfg })]);
  const left = () => [1, 2].map(id => con.getInfoById(id)!.data.getSubData(1).remaining);
  con.onDiscountShopOperBuy(1, 1, 3, 0);
  // The code 508 is a refusal, so activity 2 keeps its 4 purchases although the answer carries 0.
  // The next call has an unknown ID and must neither throw an error nor show a message.
  con.onDiscountShopOperBuy(2, 1, 0, 508);
  con.onDiscountShopOperBuy(77, 1, 0, 0);
  expect([left(), said]).toEqual([[3, 4], [[508]]]);
});

test('the components have a method for each declared call', () => {
  const files = import.meta.glob<Record<string, any>>('../*/calls.ts', { eager: true });
  const components = import.meta.glob<Record<string, any>>(
    ['../*/*Con.ts', '../turntables/Turntable.ts', '../draws/SeekTreasure.ts'],
    { eager: true },
  );
  const known = new Set(
    Object.values(components)
      .flatMap(file => Object.values(file))
      .flatMap(({ prototype }) => (prototype ? Object.getOwnPropertyNames(prototype) : [])),
  );
  const names = Object.values(files)
    .flatMap(file => Object.values(file))
    .flatMap(({ spec }) => [...Object.keys(spec.hall ?? {}), ...Object.keys(spec.client ?? {})]);
  // Without this check, a glob pattern that matches no file would give an empty list and let the
  // test pass.
  expect(names.length).toBeGreaterThan(100);
  expect(names.filter(name => !known.has(name))).toEqual([]);
});
