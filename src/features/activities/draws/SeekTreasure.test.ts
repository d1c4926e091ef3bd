/*
 * Tests `SeekTreasure` as a real game component whose surroundings are replaced: tables, clock,
 * schedules, payment, windows and player. `beforeEach` creates a new component for each test.
 * Tests call its methods as the server or the player would, then compare the requests in
 * `player.requests`, the calls of the mocks, and the events and prompts collected in `told`. The
 * stubs read `held` and `openCycles` at each call, so a test can change these after the setup.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { CronTriggerUtils } from '#data/CronTriggerUtils';
import { CronUtils } from '#data/CronUtils';
import { stub, useMessages, useTables } from '#data/testing';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { DateUtils } from '#platform/core/DateUtils';
import { GameService } from '#platform/core/remote/GameService';
import '#player/items/index';
import { stubPlayer, type TestPlayer } from '#player/testing';
import { SeekTreasure } from './SeekTreasure';

/**
 * A pool without an altar type. It has no currency for its price, so it can be paid with items
 * only.
 */
const TALISMANS = 5;
const ALTAR = 1;
const FEW = 2;
const OTHER = 3;
const TOKEN = 10;
const PRIZE = 11;
const FINE = 12;
/**
 * Ids of schedules. `CHEAP` controls discounts and `FREE` controls raised draw limits. Altars
 * share them on purpose, so that the counting of their users can be tested.
 */
const CHEAP = 71;
const FREE = 72;
const INGOT = 1;
/**
 * Server time in milliseconds. The `cd` of a pool is in seconds, so tests divide this by 1000.
 */
const NOW = Date.UTC(2026, 0, 5, 4);

let player: TestPlayer;
let draws: SeekTreasure;
let held: number;
let openCycles: number[];
let told: string[];
/**
 * Takes the place of the payment dialog. It does nothing by itself, so a payment succeeds only
 * when a test calls the `successHandler` that was passed to it.
 */
const gate = vi.fn();
const openUI = vi.fn();
const register = vi.spyOn(CronTriggerUtils, 'registerTriggerCycle').mockImplementation(() => {});
const remove = vi.spyOn(CronTriggerUtils, 'removeTriggerCycle').mockImplementation(() => {});

// These listeners are added once for all tests. They read the variable `told` when an event
// arrives, so they write to the new array that `beforeEach` assigns.
App.addL(Events.drawAnswered, ({ result }) => void told.push(`${Events.drawAnswered} ${result}`));
App.addL(
  Events.altarChanged,
  ({ type, recruitId }) => void told.push(`${Events.altarChanged} ${type} ${recruitId}`),
);
App.addL(Events.drawPaid, () => void told.push(Events.drawPaid));

const item = (id: number, idx = 0, num = 1) => ({ idx, id, num, extra: '', fromId: 0 });
/**
 * A pool's state as the server sends it. By default it has no draws, no claimed boxes and, with
 * `cd` -1, no free draw. Fields in `more` replace the defaults.
 */
const state = (drawId: number, more: object = {}) => ({
  drawId,
  cd: -1,
  lucky: 0,
  drawNum: 0,
  dayDrawNum: 0,
  specialDrawNum: 0,
  first: true,
  boxIds: [],
  ...more,
});
/**
 * Simulates the server's answer to a draw, with `count` copies of `PRIZE`. A `ret` other than 0 is
 * a refusal.
 */
const answer = (ret: number, drawId: number, type: number, count: number, special = 0) =>
  draws.drawCardResult(
    ...([ret, drawId, type, -1, count, count, 0, false] as const),
    Array.from({ length: count }, () => item(PRIZE)),
    [],
    special,
  );

beforeEach(() => {
  // Must happen before the component is created below. Creating it already registers schedules,
  // and one test counts exactly those calls.
  for (const mock of [gate, openUI, register, remove]) mock.mockClear();
  told = [];
  held = 0;
  openCycles = [];
  // A draw of kind 2 costs 8 items or 100 in money, which the cost tests rely on.
  const prices = { normalCostItemNum: 1, specialCostItemNum: 8, normalCostNum: 20, specialCostNum: 100 };
  useTables({
    ItemData: [TOKEN, PRIZE, FINE].map(id => ({ id, type: 1, subType: 99, color: id === FINE ? 5 : 2 })),
    DropGroupData: [{ id: 7, data: [{ dropType: 0, item: { id: PRIZE }, min: 1 }] }],
    HeroRecruitData: [
      {
        id: ALTAR,
        type: 2,
        bagIndex: 4,
        normalCostItem: TOKEN,
        normalCostType: INGOT,
        ...prices,
        boxAward: [{ num: 10, dropId: 7 }, { dropId: 7 }, { num: 30, dropId: 7 }],
        blessings: true,
        showItemId: [PRIZE],
        special: { num: 50, dropId: 7, show: true },
        blessingsDrop: [{ value: 40, dropId: 7 }, { value: 90 }, { value: 60, dropId: 7 }],
      },
      { id: FEW, type: 2, limitNum: 5, normalCostItem: TOKEN, ...prices },
      { id: OTHER, type: 2 },
      { id: TALISMANS, normalCostItem: TOKEN, itemMarketId: 9, ...prices },
    ],
    RecruitCycleData: [
      { id: 1, recruitId: ALTAR, type: 1, discountCycleIdArr: [CHEAP], discoutArr: [0.8] },
      { id: 2, recruitId: FEW, type: 2, timesCycleIdArr: [FREE], timesArr: [0], discountCycleIdArr: [CHEAP] },
      { id: 3, recruitId: OTHER, type: 1, timesCycleIdArr: [FREE] },
    ],
    RecruitRewardData: [
      { id: 1, sortNum: 2, integral: 30, rewardId: 7 },
      { id: 2, sortNum: 1, integral: 10, rewardId: 7 },
    ],
  });
  useMessages({});
  vi.spyOn(DateUtils, 'serverNow', 'get').mockReturnValue(NOW);
  // A schedule counts as running if it has a start time. Those missing from `openCycles` return 0.
  vi.spyOn(CronUtils.instance, 'getDefaultStartTime').mockImplementation(id =>
    openCycles.includes(id) ? NOW : 0,
  );
  vi.spyOn(Prompt, 'msgId').mockImplementation(id => void told.push(`says ${id}`));
  stub('PlatformUtils', { costInterface: gate });
  stub('UI', { in: { openUI } });
  stub('com.BagItems', { in: { getItemNumByItemId: () => held, checkAllCapability: () => true } });
  // Altar type 1 starts with the pool `ALTAR` and type 2 with `FEW`. The other two types have no
  // altar.
  const altars = { altarEquipId: 1, altarPetId: 2, altarSoldierId: 0, altarPeriId: 0 };
  player = stubPlayer({ ...altars, recruitScore: 12, isOpen: () => true } as object);
  stub('NewFunction', { isOpen: () => true });
  // Comes last because the component reads the tables and the player's altars while it is created.
  draws = GameService.createGameCom(SeekTreasure, player, true);
});

test('reads the boxes and guaranteed prizes of a pool, and allows a free draw until the time that the server has sent', () => {
  const pool = draws.getInfoById(ALTAR)!;
  // The box list ends at the entry without `num`, so the box for 30 is left out too. Among the
  // blessings, the entry for 90 has no prize and is skipped, which makes 60 the maximum.
  expect([pool.boxList.map(({ num }) => num), pool.maxLucky]).toEqual([[10], 60]);
  expect(pool.luckyList.map(({ value }) => value)).toEqual([40, 60]);
  // Neither -1 nor 0 grants a free draw. A time one second ago has expired, while the current
  // second still counts as free.
  expect([-1, 0, NOW / 1000 - 1, NOW / 1000].map(cd => Object.assign(pool, { cd }).isFree)).toEqual([
    ...[false, false],
    ...[false, true],
  ]);
  draws.onDrawInfos([state(ALTAR, { drawNum: 10, boxIds: [1] }), state(99)], [2]);
  // This second report lists no claimed box or reward, yet both stay claimed. Otherwise box 1
  // could be taken again, and reward 2, which sorts first, would be the current one. The unknown
  // pool 99 in the first report is ignored.
  draws.onDrawInfos([state(ALTAR, { drawNum: 10 })], []);
  expect([pool.boxList[0].hasGet, pool.boxList[0].canGet]).toEqual([true, false]);
  expect(draws.getCurRewardInfo()?.id).toBe(1);
});

test('escapes markup in the player names of the prize log', () => {
  useMessages({ treasure_hunting_log: '{$0}×{$2}' });
  draws.onDrawAddLog(0, 1, ALTAR, '<b>阿青</b>', PRIZE, 1);
  draws.onDrawAddLog(0, 1, ALTAR, '小石', PRIZE, 2);
  const text = (count: number) =>
    draws
      .getInfoById(ALTAR)!
      .getLogMsg(count)
      .map(run => run.text)
      .join('');
  // The newest entry comes first, and asking for more entries than exist returns them all. The
  // brackets become full-width characters, so a player's name can't act as markup.
  expect([text(1), text(5)]).toEqual(['小石×2', '小石×2\n＜b＞阿青＜/b＞×1']);
});

// Each case changes the setup, then draws. Holding 8 items is just enough, while 7 switches to
// money: 100, or 100 × 0.8 = 80 during a discount. `FEW` allows 5 draws a day, too few for kind 2,
// until its schedule lifts the limit with the value 0. If `cost` is a string, it is the expected
// prompt.
test.each<[what: string, setUp: () => void, drawId: number, kind: number, cost: object | string]>([
  ['items if the player has enough', () => (held = 8), ALTAR, 2, { itemArr: { itemId: TOKEN, num: 8 } }],
  [
    'money if the player has too few items',
    () => (held = 7),
    ALTAR,
    2,
    { currencyArr: { moneyType: INGOT, num: 100 } },
  ],
  [
    'less money during a discount',
    () => (openCycles = [CHEAP]),
    ALTAR,
    2,
    { currencyArr: { moneyType: INGOT, num: 80 } },
  ],
  [
    'items only if the pool has no price in money',
    () => {},
    TALISMANS,
    1,
    { itemArr: { itemId: TOKEN, num: 1, marketId: 9 } },
  ],
  ['nothing if the daily limit forbids it', () => {}, FEW, 2, 'says treasure_hunting_today_times_not_enough'],
  ['items while the daily limit is lifted', () => (openCycles = [FREE]), FEW, 2, { itemArr: { num: 8 } }],
])('a draw costs %s', (_what, setUp, drawId, kind, cost) => {
  setUp();
  draws.drawCard(drawId, kind);
  // A forbidden draw must show the prompt and must not reach the payment.
  if (typeof cost === 'string') expect([told, gate.mock.calls]).toEqual([[cost], []]);
  else expect(gate.mock.calls[0][0]).toMatchObject(cost);
});

test('sends a free draw immediately, and a paid draw after the player has paid', () => {
  // The free draw lasts for another 60 seconds, so the first draw skips the payment. Its request
  // carries false although `autoBuy` was true, as nothing has to be bought.
  draws.onDrawInfos([state(ALTAR, { cd: NOW / 1000 + 60 })], []);
  draws.drawCard(ALTAR, 1, true);
  expect([player.requests, told, gate.mock.calls.length]).toEqual([[['drawCard', ALTAR, 1, false]], [], 0]);
  draws.drawCard(ALTAR, 2, true);
  // At this point the paid draw hasn't been requested. The request and `drawPaid` follow once the
  // handler reports success.
  const [, handlers, , options] = gate.mock.calls[0];
  expect([player.requests.length, options.isHideIndex]).toEqual([1, 'drawCard_altar']);
  handlers.successHandler();
  expect([player.requests[1], told]).toEqual([['drawCard', ALTAR, 2, true], [Events.drawPaid]]);
});

test('stops following the schedules of a replaced altar, unless another altar uses them', () => {
  const follows = () => Object.fromEntries(draws.registerCycleIdMap);
  // The map counts the altars that use a schedule. `CHEAP` is used by `ALTAR` and `FEW`, `FREE` by
  // `FEW` alone, and both are registered once.
  expect([follows(), register.mock.calls.map(([id]) => id)]).toEqual([
    { [CHEAP]: 2, [FREE]: 1 },
    [CHEAP, FREE],
  ]);
  draws.onAltarIdChange(3, 1, true);
  // `OTHER` replaces `ALTAR`, so `CHEAP` falls from 2 to 1 and `FREE` rises from 1 to 2. No count
  // reaches 0, so nothing is removed. `ALTAR` no longer belongs to a type, which gives 0.
  expect([follows(), draws.getAltarId(1), draws.getAltarType(ALTAR)]).toEqual([
    { [CHEAP]: 1, [FREE]: 2 },
    ...[OTHER, 0],
  ]);
  expect(remove).not.toHaveBeenCalled();
  // Id 0 leaves type 2 without an altar. `CHEAP` loses its last user and is removed, while `OTHER`
  // still needs `FREE`.
  draws.onAltarIdChange(0, 2, true);
  expect([follows(), remove.mock.calls.map(([id]) => id), told]).toEqual([
    { [FREE]: 1 },
    [CHEAP],
    [`${Events.altarChanged} 1 ${OTHER}`, `${Events.altarChanged} 2 0`],
  ]);
});

test('opens the result window with the drawn prizes, and changes nothing after a refused draw', () => {
  answer(15, ALTAR, 2, 10);
  // A refusal shows its prompt but still sends `drawAnswered`, which the altar page needs to
  // enable its buttons again.
  expect([draws.getInfoById(ALTAR)!.drawNum, openUI.mock.calls, told]).toEqual([
    ...[0, []],
    ['says 15', `${Events.drawAnswered} 15`],
  ]);
  // Of these 12 prizes, the window receives 10.
  answer(0, TALISMANS, 2, 12);
  answer(0, ALTAR, 1, 1, 2);
  expect(draws.isFirstEquip).toBe(false);
  // Of these answers, only this one sets `isFirstEquip`, which the result window reads when it
  // closes.
  answer(0, ALTAR, 2, 10, 10);
  expect(openUI.mock.calls.map(([name, { items }]) => [name, items.length])).toEqual([
    ['SeekTalismanRewardView', 10],
    ['SeekAltarResultView', 1],
    ['SeekAltarResultView', 10],
  ]);
  expect(draws.isFirstEquip).toBe(true);
});

test("sorts the items of an altar's storage, fills its last page with empty places, and applies changes from the server", () => {
  // Item 404 is missing from the tables and is dropped. `FINE` comes before `PRIZE` despite its
  // higher `idx`. Filling up gives 30 places, even for storage 9, which holds nothing.
  draws.onLoadRecruitBag(4, [item(PRIZE, 1), item(FINE, 2), item(404, 3)]);
  const ids = () => draws.getBagItems(4).map(({ id } = {} as never) => id);
  expect([ids(), draws.getBagItems(4, true).length, draws.getBagItems(9, true).length]).toEqual([
    [FINE, PRIZE],
    ...[30, 30],
  ]);
  expect([draws.checkAltarBagRed(1), draws.checkAltarBagRed(2)]).toEqual([true, false]);
  const change = (type: number, idx: number, id: number) => ({ ...item(id, idx), type });
  // Type 3 removes the item at place 2, type 1 adds one at place 5, and the null entry is skipped.
  draws.onRecruitBagChange(4, [change(3, 2, FINE), null, change(1, 5, PRIZE)]);
  expect(ids()).toEqual([PRIZE, PRIZE]);
  // Storage 9 is empty, so only the call for storage 4 sends a request.
  draws.putItemsInBag(9);
  draws.putItemsInBag(4);
  expect(player.requests).toEqual([['putItemsInBag', 4]]);
});

test('requests a score reward only if the player has reached the score', () => {
  // The player's score is 12. Reward 1 needs 30 and leads to a prompt, while reward 2 needs 10 and
  // is requested.
  draws.reqRecruitScoreReward(1);
  draws.reqRecruitScoreReward(2);
  expect([player.requests, told, draws.checkTargetRewardCanGet()]).toEqual([
    [['reqRecruitScoreReward', 2]],
    ['says treasure_rank_target_no_get'],
    true,
  ]);
  // Once reward 2 is claimed, reward 1 becomes the current one, but the score is still too low for
  // it.
  draws.onRecruitScoreReward(0, 2);
  expect([draws.checkTargetRewardCanGet(), draws.getCurRewardInfo()?.id]).toEqual([false, 1]);
});
