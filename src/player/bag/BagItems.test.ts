/*
 * Checks the bag component against a stubbed player, small data tables and a fake clock. Tests
 * feed it the server's answers, such as `onItemChange`, and then compare two logs: `steps` for
 * messages, windows and events, and `player.requests` for what was sent to the server. Since
 * `steps` keeps the order of effects, many tests empty it after their setup. Dialogs don't answer
 * themselves: their callback waits in `question` until the test calls it.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { stub, stubPayments, useMessages, useTables } from '#data/testing';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { DateUtils } from '#platform/core/DateUtils';
import { GameService } from '#platform/core/remote/GameService';
import type { Equip, Item } from '../items';
import { stubPlayer, type TestPlayer } from '../testing';
import { BagItems } from './BagItems';

const BOX = 1;
const RESET = 2;
const SINGLE = 3;
const INSTANT = 4;
const INSTANT_BOX = 5;
const CAKE = 6;
const GONE = 7;
const PET = 8;
const PROMOTE = 9;
const RELIC = 10;
/**
 * The pieces of equipment have the IDs 100, 110, 120 and 130. The number added to `SWORD` is the
 * strength of the piece.
 */
const SWORD = 100;

const good = { type: 1, subType: 99, listType: 1, displayInBag: true, isBatch: true };
/**
 * The swords point to `EquipRandomAttData` through `equipAtt`: `SWORD + 20` has `equipAtt` 3,
 * whose row gives 20 `hit`. Only the sword with strength 0 is hidden in the bag. The last four
 * rows are diamonds, with IDs such as 1021 for colour 2 and level 1.
 */
const rows = [
  { id: BOX, name: '箱', ...good, color: 3, useEffect: 2, remindUse: true },
  { id: RESET, name: '丹', ...good, useEffect: 14, desc: '确定？' },
  { id: SINGLE, name: '符', ...good, isBatch: false, showItemEffect: true },
  { id: INSTANT, name: '福', ...good, subType: 53, useEffect: 1 },
  { id: INSTANT_BOX, name: '匣', ...good, subType: 53, useEffect: 2 },
  { id: CAKE, name: '糕', ...good, existSeconds: 100 },
  { id: GONE, name: '令', ...good, existSeconds: 100, existTimeStamp: 5000, disappearDropId: 1 },
  { id: PET, name: '契', ...good, subType: 32 },
  { id: PROMOTE, name: '经', ...good, useEffect: 9, misc: [1, 0, 5] },
  { id: RELIC, name: '印', ...good, existTimeStamp: 5000 },
  ...[0, 10, 20, 30].map((power, index) => ({
    id: SWORD + power,
    type: 3,
    subType: 4,
    color: 4,
    listType: 2,
    displayInBag: power > 0,
    equipPart: 1,
    equipAtt: 1 + index,
    equipConditionLevel: 10,
  })),
  ...[1, 2].flatMap(color1 =>
    [1, 2].map(level => ({ id: 1000 + color1 * 10 + level, ...good, color1, level })),
  ),
];

let player: TestPlayer;
let bag: BagItems;
let steps: unknown[];
/**
 * Callback of the latest alert or confirmation. Calling it stands for the player's consent.
 */
let question: (() => void) | undefined;
const step =
  (name: string) =>
  (...values: unknown[]) =>
    void steps.push([name, ...values]);
const record = (idx: number, id: number, num = 1, extra = '') => ({ idx, id, num, extra });
/**
 * `mod` is the change and `num` the new size of the stack. They are equal by default, which fits a
 * new stack. `gain(1, RESET, 1, 1, 4)` describes a stack that grew by 1 to 4.
 */
const gain = (idx: number, id: number, mod = 1, fromId = 1, num = mod) => ({
  ...record(idx, id, num),
  type: 1,
  fromId,
  mod,
});
const loss = (idx: number, id: number) => ({ ...record(idx, id, 0), type: 0, fromId: 0, mod: -1 });
// These listeners are added once for the whole file. They read the variable `steps` at each event,
// so they also write to the new array that a test assigns.
for (const code of [Events.itemsChanged, `${Events.itemsChanged}_1`, Events.bagRoomBought, Events.itemsFly])
  App.addL(code, data => steps.push([code, data]));
const places = (items: readonly Item[]) => items.map(({ idx }) => idx);

beforeEach(() => {
  // The fake clock must be in place before the bag is created, because the bag checks for expired
  // items with a timer.
  vi.useFakeTimers();
  useTables({
    AttData: [
      { id: 3, name: 'ability', type: 1, depend: ['hit'] },
      { id: 10, name: 'hit', type: 2 },
    ],
    EquipRandomAttData: [0, 10, 20, 30].map((min, index) => ({
      id: index + 1,
      type: 5,
      att: [{ att: 'hit', min }],
    })),
    ItemData: rows,
    BuyBag: [{ id: 1, price: 10 }, { id: 2 }, { id: 3, price: 30 }],
    SystemParamData: { BAG_NUM_LIMIT_WARNING: { 1: 5, 2: 5 } },
  });
  useMessages({ common_grade_desc_2: '{$0}阶' });
  steps = [];
  question = undefined;
  stubPayments();
  stub('login.Prompt', {
    msgId: step('msgId'),
    alert: (text: string, _title: string, _button: string, callback: () => void) => {
      steps.push(['alert', text]);
      question = callback;
    },
    confirm: (text: string, _title: string, _labels: string, callback: () => void) => {
      steps.push(['confirm', text]);
      question = callback;
    },
  });
  stub('UI', { in: { openUI: step('openUI'), isOpen: () => false } });
  stub('NewFunction', { isOpen: () => true });
  stub('com.RedManager', {
    bindFunc() {},
    addCheckType() {},
    onItemSubtypeChange() {},
    onItemIdChange() {},
  });
  stub('com.ResolveCon', { in: { checkAutoResolve: step('checkAutoResolve') } });
  stub('SystemAlertManager', {
    instance: {
      showGainAlert: ({ num }: any) => steps.push(['rising', num]),
      showGainItemAlert: ({ num }: any) => steps.push(['floating', num]),
    },
  });
  stub('com.HeroEquips', { in: undefined });
  stub('com.AnimationCon', { in: { add_rareItem: ({ num }: Item) => steps.push(['rare', num]) } });
  player = stubPlayer({ level: 50 });
  // The tables and stubs above must exist by now, as the bag may use them from its creation on.
  bag = GameService.createGameCom(BagItems, player, true);
  bag.onItemCapacity(0, [
    { listType: 1, count: 100 },
    { listType: 2, count: 100 },
  ]);
  // Drops what the setup itself has logged.
  steps = [];
});
afterEach(() => {
  // Ends the bag while the fake clock is still active, so that its timers are cleared on the clock
  // that started them.
  bag.$end();
  vi.useRealTimers();
});

test('`onItemChange` reports all changes of a call together, and adds up gains of the same item', () => {
  bag.onItemChange([
    gain(1, BOX, 2),
    gain(2, BOX, 3, 1032),
    loss(9, BOX),
    gain(3, SINGLE, 1, 1213),
    gain(4, 777),
  ]);
  // The two stacks of `BOX` add up to one alert for 2 + 3 = 5. Item 777 has no row in `ItemData`
  // and is missing from the events, as is the loss at the empty place 9, which causes no error.
  expect(steps).toEqual([
    ['rare', 1],
    ['floating', 5],
    ['floating', 1],
    [Events.itemsChanged, { itemIds: [BOX, SINGLE] }],
    [`${Events.itemsChanged}_1`, BOX],
    [Events.itemsFly, { itemIds: [BOX, SINGLE], toUI: 'BB-BBAN' }],
    ['checkAutoResolve'],
  ]);
  steps = [];
  // The `fromId` decides on the alert: 1140 gives a rising one, and 1309 gives none. The second
  // stack has `mod` 0, so it adds nothing to the 4 that are announced.
  bag.onItemChange([gain(1, BOX, 4, 1140), gain(2, BOX, 0, 1032, 2), gain(3, SINGLE, 1, 1309)]);
  // Removes the event codes and the check for dismantling, so that only the alerts are compared.
  expect(steps.filter(([name]: any) => !/^c\d|check/.test(name))).toEqual([
    ['rare', 1],
    ['rising', 4],
  ]);
  // Counts the new sizes of the stacks, 4 + 2, and not the sum of all gains.
  expect(bag.getItemNumByItemId(BOX)).toBe(6);
});

test('reports both items when a new item replaces another one', () => {
  bag.onItemChange([gain(1, BOX)]);
  steps = [];
  bag.onItemChange([gain(1, SINGLE, 1, 1309)]);
  expect(steps).toContainEqual([Events.itemsChanged, { itemIds: [BOX, SINGLE] }]);
  expect(bag.getItemsByItemId(BOX)).toEqual([]);
});

test('for each slot, offers the best equipment that was gained in a battle', () => {
  const goodsMap = new Map<number, Equip>();
  stub('EquipWearPromptMgr', { goodsMap, in: { updateGoodsList: step('offer') } });
  bag.onItemChange([
    gain(1, SWORD + 20, 1, 1032),
    gain(2, SWORD + 30, 1, 1032),
    gain(3, SWORD + 10, 1, 1032),
  ]);
  // This piece is as strong as the best one, but has a different `fromId`, so it causes no offer.
  // The two offers are for strength 20 and then 30, while 10 is weaker.
  bag.onItemChange([gain(4, SWORD + 30, 1, 7)]);
  expect(goodsMap.get(1)?.idx).toBe(2);
  expect(steps.filter(([name]: any) => name === 'offer')).toHaveLength(2);
});

test.each([
  ['inactive', { isActivateOn: true, getInfoByItemId: () => ({}) }, true],
  ['active', { isActivateOn: true, getInfoByItemId: () => ({ isActive: true }) }, false],
  ['unknown', { isActivateOn: true, getInfoByItemId: () => undefined }, false],
])(
  'a token opens its activation window only for an inactive companion: %s',
  (_, assistController, isOffered) => {
    Object.assign(player, { assistController });
    // With `mod` 0 the token is in the bag but nothing was gained, so no window may open yet.
    bag.onItemChange([gain(1, PET, 0)]);
    expect(steps.some(([name]: any) => name === 'openUI')).toBe(false);
    bag.onItemChange([gain(1, PET)]);
    expect(steps.some(([name, view]: any) => name === 'openUI' && view === 'FuncNewItemWindow')).toBe(
      isOffered,
    );
  },
);

// Using items

test.each([
  ['nothing', BOX, 0, []],
  ['an invalid number', BOX, Number.NaN, []],
  ['an unknown item', 777, 1, []],
  ['several items that can only be used one by one', SINGLE, 2, []],
  ['more items than the bag has', BOX, 6, [['msgId', 'sys_no_item']]],
  ['all items of a kind', BOX, 5, []],
])('`useItem` sends a request only for valid items and numbers: %s', (what, id, num, told) => {
  // `BOX` lies in two stacks, 3 + 2 = 5. Using 5 is therefore valid and sends one request for both
  // stacks, while 6 is the one case that tells the player. `SINGLE` has enough pieces, but its
  // `isBatch` is false.
  bag.onItemChange([gain(1, BOX, 3, 1309), gain(2, BOX, 2, 1309), gain(3, SINGLE, 9, 1309)]);
  steps = [];
  const isSent = what === 'all items of a kind';
  expect(bag.useItem(id, num)).toBe(isSent);
  expect(steps).toEqual(told);
  expect(player.requests).toEqual(isSent ? [['useItem', id, num]] : []);
});

test('`useItemIndex` uses items of one stack only, and sends the chosen option', () => {
  bag.onItemChange([gain(1, BOX, 3), gain(2, BOX, 2)]);
  // Place 1 holds 3 boxes, so 4 are refused although the bag has 5 in all. Place 9 is empty.
  expect([bag.useItemIndex(1, 4), bag.useItemIndex(9, 1), bag.useItemIndex(2, 2, 7)]).toEqual([
    false,
    false,
    true,
  ]);
  expect(player.requests).toEqual([['useItemIndex', 2, 2, 7]]);
});

test.each([
  ['nothing has happened', () => {}, true],
  ['the stack has grown', () => bag.onItemChange([gain(1, RESET, 1, 1, 4)]), true],
  ['a different item is at the position', () => bag.onItemChange([loss(1, RESET), gain(1, BOX, 5)]), false],
  [
    'an item with the same ID and different data is at the position',
    () => bag.onItemChange([{ ...gain(1, RESET, 3), extra: '{bind:1}' }]),
    false,
  ],
  ['too few items are left', () => bag.onItemChange([gain(1, RESET, 0, 1, 1)]), false],
  ['the item was removed', () => bag.onItemChange([loss(1, RESET)]), false],
  ['the player has logged out', () => bag.$end(), false],
])('`useItemIndex` only uses the item that the player has confirmed: %s', (_, happens, isSent) => {
  bag.onItemChange([gain(1, RESET, 3)]);
  // The result is true as soon as the question is asked. Nothing is sent before the player agrees.
  expect(bag.useItemIndex(1, 2)).toBe(true);
  expect([steps.at(-1), player.requests]).toEqual([['confirm', '确定？'], []]);
  happens();
  // The bag may have changed while the dialog was open, so place, ID, extra data and number are
  // checked again now. A stack that grew from 3 to 4 still passes, but one that shrank to 1
  // doesn't cover the 2 confirmed pieces.
  question!();
  expect(player.requests).toEqual(isSent ? [['useItemIndex', 1, 2, 0]] : []);
});

test("an item with promotion experience can't be used below the required grade", () => {
  const levelModuleInfo = { level: 4, isFullLevel: false };
  const getSysInfoById = (id: number) =>
    id === 1 ? { funcId: 5, name: '羽翼', levelModuleInfo } : undefined;
  stub('com.PromoteCon', { in: { getSysInfoById } });
  // With false as the second argument, the check refuses without a message.
  expect([bag.checkUseCondition(PROMOTE, false), steps]).toEqual([false, []]);
  expect(bag.checkUseCondition(PROMOTE)).toBe(false);
  expect(steps).toEqual([['msgId', 'promote_temp_exp_item_use', '经', '羽翼', '5阶']]);
  // The row's `misc` names system 1 and grade 5, so reaching exactly 5 is enough.
  levelModuleInfo.level = 5;
  expect(bag.checkUseCondition(PROMOTE)).toBe(true);
});

// Capacity of the bag

test('warns when the bag is nearly full, and opens ResolveView after the warning', () => {
  // Refilling starts at place 1 again and replaces the pieces there, so `fill(95)` leaves 95
  // pieces in total. `mod` 0 keeps them from counting as gains.
  const fill = (count: number) =>
    bag.onItemChange(Array.from({ length: count }, (_, i) => gain(i + 1, SWORD, 0)));
  fill(94);
  expect(bag.checkAllCapability()).toBe(true);
  // Of 100 slots 5 are now free, which equals the limit in `BAG_NUM_LIMIT_WARNING`. With 94 pieces
  // there were 6, one more than the limit.
  fill(95);
  steps = [];
  expect([bag.checkAllCapability(false), steps]).toEqual([false, []]);
  expect(bag.checkAllCapability()).toBe(false);
  expect(steps.splice(0)).toEqual([['alert', 'bag_equip_capability_unenough']]);
  question!();
  expect(steps.splice(0)).toEqual([['openUI', 'ResolveView', undefined]]);
  // An empty list checks all pages, just like no list. Page 1 alone passes, because the swords are
  // on page 2.
  expect([bag.checkAllCapability(true, []), bag.checkAllCapability(true, [1])]).toEqual([false, true]);
  steps = [];
  bag.$end();
  // An answer after the end of the bag must not open a window. `afterEach` ends the bag once more,
  // so `$end` has to tolerate a second call.
  question!();
  expect(steps).toEqual([]);
});

test('starts automatic dismantling after `onLoadItems` and after the first `onItemCapacity`', () => {
  bag.onLoadItems(0, [record(1, SWORD)], 0);
  expect(steps.splice(0)).toEqual([['checkAutoResolve']]);
  // The setup has already reported a capacity, but before the items were loaded. This is the first
  // report after loading, and it starts the check again.
  bag.onItemCapacity(0, [{ listType: 2, count: 100 }]);
  expect(steps.at(-1)).toEqual(['checkAutoResolve']);
});

test('`buyItemGrids` buys bag slots for equipment if the player has enough ingots', () => {
  // The three purchases cost 10 + 0 + 30 = 40 ingots, as a row without a price is free. One ingot
  // less is refused.
  player.ingot = 39;
  // Page 1 can't be extended. The second call is refused silently because of its last argument, so
  // three refusals give only two messages.
  expect([bag.buyItemGrids(1, 1), bag.buyItemGrids(1, 1, false), bag.buyItemGrids(2, 99)]).toEqual([
    false,
    false,
    false,
  ]);
  expect(steps.splice(0)).toEqual([
    ['msgId', 'bag_buy_slot_type_error'],
    ['msgId', 'bag_igort_no_enough'],
  ]);
  player.ingot = 40;
  expect(bag.buyItemGrids(2, 99)).toBe(true);
  // The wish for 99 purchases is cut to the 3 rows of `BuyBag`.
  expect(player.requests).toEqual([['buyItemGrids', 2, 3]]);
  // A result other than 0 is shown and announced, but leaves the number of purchases and the
  // capacity as they were.
  bag.onBuyItemGrids(15, 2, 0, 0);
  expect([bag.buyTimes, bag.getBagCapability(2)]).toEqual([0, 100]);
  bag.onBuyItemGrids(0, 2, 2, 110);
  // After two purchases only the third row is left, so asking for 5 gives one purchase for 30.
  expect([bag.getGridPrice(5), bag.getBagCapability(2)]).toEqual([{ times: 1, price: 30 }, 110]);
  expect(steps).toEqual([
    ['msgId', 15],
    [Events.bagRoomBought, { result: 15 }],
    [Events.bagRoomBought, { result: 0 }],
  ]);
});

// Expiry and automatic use

test('uses instant items once when they arrive', () => {
  bag.onLoadItems(0, [record(1, INSTANT, 3), record(2, INSTANT_BOX)], 0);
  expect(player.requests.splice(0)).toEqual([['useItemIndex', 1, 3, 0]]);
  // The box needs free bag slots, so it isn't used until the capacity is known.
  bag.onItemCapacity(0, [{ listType: 2, count: 100 }]);
  // A further report of the capacity must not use the box at place 2 again, although the server
  // hasn't removed it yet.
  bag.onItemCapacity(0, [{ listType: 2, count: 105 }]);
  expect(player.requests.splice(0)).toEqual([['useItemIndex', 2, 1, 0]]);
  expect(steps).not.toContainEqual(['alert', 'bag_equip_capability_unenough']);
  bag.onItemChange([gain(3, INSTANT_BOX)]);
  expect(player.requests).toEqual([['useItemIndex', 3, 1, 0]]);
});

test('requests the removal of expired items every minute until the server has removed them', () => {
  const cake = (gtime: number) => ({ extra: `{gtime:${gtime}}` });
  // The clock counts milliseconds and the items count seconds, so the test starts at second 1000.
  DateUtils.serverNow = 1_000_000;
  // The cake at place 1 expires after 1000 + 100 = 1100 seconds, and the item at place 2 after
  // 1030. Place 3 has no `gtime` and place 4 no `disappearDropId`, so neither is ever removed.
  // Place 5 is still fresh by its `gtime`, but its fixed time ends at 5000.
  bag.onItemChange([
    { ...gain(1, CAKE), ...cake(1000) },
    { ...gain(2, GONE), ...cake(930) },
    gain(3, CAKE),
    gain(4, RELIC),
    { ...gain(5, GONE), ...cake(9e9) },
  ]);
  const pass = () => {
    vi.advanceTimersByTime(60_000);
    return player.requests.splice(0).map(([name, idx]) => `${name} ${idx}`);
  };
  // One minute later it is second 1060, which is past 1030 but not past 1100. Items with a
  // `disappearDropId` are reported by `disappearIndex`, others by `dropItemIndex`.
  expect(pass()).toEqual(['disappearIndex 2']);
  expect(pass()).toEqual(['dropItemIndex 1', 'disappearIndex 2']);
  bag.onItemChange([loss(1, CAKE), loss(2, GONE)]);
  expect(pass()).toEqual([]);
  // Moves the clock to the time at which the last item expires.
  DateUtils.serverNow = 5_000_000;
  expect(pass()).toEqual(['disappearIndex 5']);
  // The relic counts as able to expire because of its fixed time, so it must go too before the
  // timer can stop. The cake without `gtime` doesn't keep it running.
  bag.onItemChange([loss(4, RELIC), loss(5, GONE)]);
  const timers = vi.getTimerCount();
  expect(pass()).toEqual([]);
  expect(vi.getTimerCount()).toBe(timers - 1);
  // A new item that can expire has to start the stopped timer again.
  bag.onItemChange([{ ...gain(1, CAKE), ...cake(1) }]);
  expect(pass()).toEqual(['dropItemIndex 1']);
});

// Lists of items

test('finds diamonds by colour and level', () => {
  bag.onItemChange([1022, 1011, 1021, 1012, 1011].map((id, index) => gain(index + 1, id)));
  const find = (...wanted: Parameters<BagItems['getItemsByQualityAndLevel']>) =>
    bag.getItemsByQualityAndLevel(...wanted).map(({ id }) => id);
  // -1 stands for any colour or level. The result is sorted by colour and then level, not by
  // place.
  expect(find(-1, -1)).toEqual([1011, 1011, 1012, 1021, 1022]);
  expect([find(2, [1, 2]), find([1, 2], 1), find(3, -1)]).toEqual([[1021, 1022], [1011, 1011, 1021], []]);
});

test('`getDisplayItemsByPage` omits hidden items, and sorts usable items first if requested', () => {
  bag.onItemChange([gain(1, SINGLE), gain(2, BOX), gain(3, PET), gain(4, SWORD), gain(5, BOX)]);
  expect(places(bag.getDisplayItemsByPage(1))).toEqual([1, 2, 3, 5]);
  // The boxes come first because they can be used. The sword at place 4 is on page 2, and is
  // hidden there too.
  expect(places(bag.getDisplayItemsByPage(1, true))).toEqual([2, 5, 3, 1]);
  expect([places(bag.getDisplayItemsByPage(2)), places(bag.getAllItemsByPage(2))]).toEqual([[], [4]]);
  expect(bag.checkHasCanUseItem(1)).toBe(true);
  // Emptying the returned array must not affect the bag, so the method has to return a copy.
  bag.getItemsByType(1).length = 0;
  expect(bag.getItemsByType(1)).toHaveLength(4);
});

test.each([
  { what: 'all pieces except the best one', powers: [10, 30, 20], useless: [1, 3] },
  { what: 'the second of two equal pieces', powers: [30, 30], useless: [2] },
  { what: 'all pieces if none is better than the worn one', powers: [10, 30], worn: 30, useless: [1, 2] },
  { what: 'all except the best, if none can be worn', powers: [10, 30, 20], level: 1, useless: [1, 3] },
])('`getUselessEquips` returns $what', ({ powers, worn, level = 50, useless }) => {
  player.level = level;
  // A sword's `ability` is three times its strength here. A worn piece of strength 30 thus has 90,
  // and an equal sword in the bag is no improvement.
  const equip = { ability: (worn ?? 0) * 3 };
  stub('com.HeroEquips', {
    in: { getHeroEquipBySlotId: () => (worn ? equip : undefined), getEquipInfoBySlotId() {} },
  });
  bag.onItemChange(powers.map((power, index) => gain(index + 1, SWORD + power, 1, 1309)));
  expect(places(bag.getUselessEquips())).toEqual(useless);
  // The list of a slot ends with its weakest piece. Of equal pieces the one at the later place
  // comes last: strengths 30 and 30 give place 2.
  expect(places(bag.getEquipsByEquipPart(1)).at(-1)).toBe(1 + powers.lastIndexOf(Math.min(...powers)));
});
