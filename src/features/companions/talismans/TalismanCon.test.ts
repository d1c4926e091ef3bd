/*
 * Runs TalismanCon against small invented tables and stubbed bag, shop, payment and automatic
 * upgrading, with no server. Tests put the slots into a known state through `load`, then call
 * request methods or answer handlers directly and compare what was sent, asked or announced. The
 * stubs read `bag`, `pieces`, `canPay` and `open` at the moment of the call, so a test can change
 * them halfway through. `beforeEach` resets this shared state and builds a new player and a new
 * TalismanCon.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { Feature } from '#data/features';
import { Item } from '#data/items';
import { NoMoreConst } from '#data/NoMoreConst';
import { stub, useMessages, useTables } from '#data/testing';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { GameService } from '#platform/core/remote/GameService';
import type { TalismanEquipItem } from '#player/items/index';
import { stubPlayer, type TestPlayer } from '#player/testing';
import { TalismanCon } from './TalismanCon';

const SAND = 1;
const STONE = 2;
const LEVEL = 100;
const SOUL = 200;
const BOUND = 2;

let player: TestPlayer;
let talismans: TalismanCon;
let bag: Record<number, number>;
let pieces: TalismanEquipItem[];
let told: string[];
let canPay: boolean;
let open: number[];
const ingotBuy = vi.fn();
const request = vi.fn();
const closeOneClick = vi.fn();
const openUI = vi.fn();

// Registered once for the whole run, not in `beforeEach`, where listeners would pile up. The
// handler reads the variable `told` on each event, so it writes to the current test's array.
App.addL(Events.talismanSoulRaised, slotId => void told.push(`${Events.talismanSoulRaised} ${slotId}`));

/**
 * Builds item IDs that show their content: part 1 with quality 5 is 15, and part 2 with quality 6
 * is 26.
 */
const idOf = (part: number, quality: number) => 10 * part + quality;
const slot = (id: number) => talismans.viewGetSlotList()[id - 1]!;
/**
 * Plays the server's first answer. The levels go to all five slots, but only the slots in `worn`
 * receive a talisman, so a second call with `{}` changes levels and leaves worn talismans in
 * place.
 */
const load = (worn: Readonly<Record<number, number>>, lv = 1, soulLv = 1, soulExp = 0) =>
  talismans.onLoadTalismanInfos(
    Object.entries(worn).map(([slotId, id]) => ({ slotId: Number(slotId), id, extra: '' })) as never,
    [1, 2, 3, 4, 5].map(slotId => ({ slotId, lv, soulLv, soulExp })) as never,
  );

beforeEach(() => {
  for (const mock of [ingotBuy, request, closeOneClick, openUI]) mock.mockClear();
  // An agreed payment can be remembered in these flags, so they are cleared to let each test start
  // with a question that hasn't been answered.
  NoMoreConst.talismanLevelUp = NoMoreConst.talismanSoulUp = false;
  told = [];
  bag = {};
  pieces = [];
  canPay = true;
  open = [30_010, 30_060];
  // Each step takes 5 items. A bag with 2 of them therefore lacks 3, which costs 30 at the price
  // for levels and 9 at the price for souls.
  const cost = (id: number, itemMarketId: number) => ({ consumeItem: id, consumeNumber: 5, itemMarketId });
  // The attribute rows 7, 8 and 9 have equal `min` and `max`, so their values are fixed at 100, 40
  // and 30. Row 2 of the levels has market ID 0, which means no offer in the shop, and the last
  // row of both upgrade tables has no cost.
  useTables({
    AttData: [{ id: 1, name: 'baseHp', cname: '生命', type: 2 }],
    EquipRandomAttData: [100, 40, 30].map((min, place) => ({
      id: place + 7,
      type: 5,
      att: [{ att: 'baseHp', min, max: min }],
    })),
    ItemData: [1, 2, 3, 4, 5, 6].flatMap(equipPart =>
      [1, 5, 6].map(color => ({
        id: idOf(equipPart, color),
        type: 3,
        subType: 7,
        color,
        equipPart,
        equipAtt: 7,
      })),
    ),
    MagicWeaponLvData: [
      { id: 1, ...cost(SAND, LEVEL) },
      { id: 2, attRate: 0.29, ...cost(SAND, 0) },
      { id: 3, attRate: 0.5 },
    ],
    MagicWeaponSoulData: [
      { id: 1, attId: 8, baseAttId: 9, base: 20, exp: 20, ...cost(STONE, SOUL) },
      { id: 2, baseLv: 3, attId: 8, ...cost(STONE, SOUL) },
      { id: 3 },
    ],
  } as object);
  useMessages({ pet_up_level_desc: 'once', pet_auto_up_level_desc: 'series at {$0}' });
  stub('NewFunction', { isOpen: (id: number) => open.includes(id) });
  stub('PlatformUtils', {
    ingotBuy,
    getRealCostDic: (cost: unknown) => cost,
    checkMoneyIsEnough: () => canPay,
  });
  stub('com.OneClickUp', { request, closeOneClick });
  stub('UI', { in: { openUI, closeUI: () => {} } });
  stub('com.RedManager', {
    bindFunc: () => {},
    addCheckType: () => {},
    checkItemEnough: (id: number, num: number) => (bag[id] ?? 0) >= num,
  });
  stub('com.BagItems', {
    in: { getItemNumByItemId: (id: number) => bag[id] ?? 0, getItemsBySubType: () => [...pieces] },
  });
  const offers: Record<number, object> = {
    [LEVEL]: { moneyType: BOUND, price: 10 },
    [SOUL]: { moneyType: BOUND, price: 3 },
  };
  player = stubPlayer({ shop: { getMarketItemInfo: (id: number) => offers[id] } } as object);
  // Must come after `useTables`, because TalismanCon copies the level and soul tables into maps
  // while it is constructed.
  talismans = GameService.createGameCom(TalismanCon, player, true);
  // Messages, events and continued steps go into the same array, so a test can also check the
  // order in which they happened.
  vi.spyOn(Prompt, 'msgId').mockImplementation(id => void told.push(`says ${id}`));
  request.mockImplementation(() => void told.push('next'));
});

test("the slot's level raises the talisman's attributes, and the slot's soul adds its own attributes", () => {
  load({ 1: idOf(1, 5) }, 2, 1, 10);
  // Level 2 has the rate 0.29, so the base value 100 becomes 129. The soul gives 40 from row 8,
  // plus 30 × 10 / 20 = 15 for the experience gained, which makes 55.
  expect(slot(1).levelAtt.map(({ value }) => value)).toEqual([129]);
  expect(slot(1).soulAtt.map(({ value }) => value)).toEqual([55]);
  expect([slot(1).rate, slot(1).nextRate, slot(1).isFullLevel]).toEqual(['29%', '50%', false]);
  // The slot keeps its levels when the talisman is replaced.
  talismans.onTalismanEquipsChange(1, 1, idOf(2, 5), '');
  expect([slot(1).level, slot(1).equipPart, slot(1).soulExp]).toEqual([2, 2, 10]);
  load({}, 3, 3);
  expect([slot(1).rate, slot(1).nextRate, slot(1).isFullLevel, slot(1).isFullSoul]).toEqual([
    ...['50%', '0'],
    ...[true, true],
  ]);
  expect([slot(2).ability, slot(2).defaultIconUrl]).toEqual([0, 'talisman_default_2']);
});

test("gives the attributes of a slot's soul to the heroes only while the game feature for souls is open", () => {
  const given = new Map<string, number>();
  // Keeps just the attributes that are set at the moment, since deleting removes the entry. The
  // keys end with the slot ID and the attribute's index.
  const props = {
    setPropSlot: (name: string, key: string, value: number) => given.set(`${name} ${key}`, value),
    delPropSlot: (name: string, key: string) => given.delete(`${name} ${key}`),
  };
  talismans.addHero({ $eid: 1, props } as never);
  load({ 1: idOf(1, 5) }, 2);
  expect(Object.fromEntries(given)).toMatchObject({
    'baseHp Talis_lv_sId_1_0': 129,
    'baseHp Talis_soul_sId_1_0': 40,
  });
  // Leaves the talismans open and closes only their souls. The soul attributes must then be
  // withdrawn while those of the level stay.
  open = [30_010];
  talismans.onPropsRefreshByFunc([{ funcId: Feature.TALISMAN_SOULS }]);
  expect([...given.keys()]).toEqual(['baseHp Talis_lv_sId_1_0']);
});

test('lists the best talismans first, and finds a better talisman for a slot', () => {
  pieces = [idOf(3, 5), idOf(2, 6), idOf(1, 6)].map(
    (id, idx) => Item.getItemObject(idx + 1, id) as TalismanEquipItem,
  );
  // Quality counts first, from high to low, and the lower part wins a tie. The order in the bag
  // was 35, 26, 16.
  expect(talismans.viewGetBagItems().map(({ id }) => id)).toEqual([idOf(1, 6), idOf(2, 6), idOf(3, 5)]);
  load({ 1: idOf(1, 5), 2: idOf(2, 6), 3: idOf(3, 5) });
  // Slot 1 wears quality 5 and the bag has the same part with 6. Slots 2 and 3 have nothing to
  // gain from equal quality. Slot 4 is empty, but the bag holds only parts that other slots wear
  // already.
  expect([1, 2, 3, 4].map(id => slot(id).checkIsBetter())).toEqual([true, false, false, false]);
  pieces = [Item.getItemObject(1, idOf(6, 1)) as TalismanEquipItem];
  expect([1, 4].map(id => slot(id).checkIsBetter())).toEqual([false, true]);
});

test('asks the player to pay for missing material if `autoBuy` is 1, and otherwise opens the window for buying it', () => {
  load({ 1: idOf(1, 5) });
  bag[SAND] = 2;
  // Slot 2 wears no talisman, so the call ends before any question or message.
  talismans.talismanUpLv(2, 1);
  expect([ingotBuy.mock.calls, told]).toEqual([[], []]);
  talismans.talismanUpLv(1, 1);
  const [action, , kind, price, accept, , , , , isKnown] = ingotBuy.mock.calls[0]!;
  expect([action, kind, price, isKnown, player.requests]).toEqual(['once', BOUND, 30, false, []]);
  // Accepting with `true` sends the request with 1 for bought material and also makes the next
  // question arrive with its tenth argument set.
  accept.call(talismans, true);
  expect(player.requests).toEqual([['talismanUpLv', 1, 1]]);
  talismans.talismanUpLv(1, 1);
  expect(ingotBuy.mock.calls[1]![9]).toBe(true);

  talismans.talismanUpLv(1, 0);
  expect(openUI.mock.calls).toEqual([
    ['BuyMaterialWindow', { item: { moneyType: BOUND, price: 10 }, num: 3 }],
  ]);
  // The shop doesn't sell the material for the next level.
  slot(1).level = 2;
  talismans.talismanUpLv(1, 1);
  expect([told, openUI.mock.calls.length, ingotBuy.mock.calls.length]).toEqual([
    ['says common_material_num_not_enough', 'says common_material_num_not_enough'],
    ...[1, 2],
  ]);
});

test.each([
  ['talismanUpLv', [30, 50]],
  ['soulUpLv', [9, 15]],
] as const)(
  '`%s` asks again if an earlier step has used up material while the player was reading the question',
  (name, prices) => {
    load({ 1: idOf(1, 5) });
    bag[SAND] = bag[STONE] = 2;
    talismans[name](1, 1);
    // Raises the missing amount from 3 to 5 between question and answer. Both materials change, so
    // the same lines serve both methods.
    bag[SAND] = bag[STONE] = 0;
    ingotBuy.mock.calls[0]![4]();
    // The first agreement sends nothing, because it was given for the old price. Only the second,
    // for the full 5 items, leads to a request.
    expect([ingotBuy.mock.calls.map(call => call[3]), player.requests]).toEqual([prices, []]);
    ingotBuy.mock.calls[1]![4]();
    expect(player.requests).toEqual([[name, 1, 1]]);
  },
);

test('continues automatic upgrading after each successful step, and stops it when a step fails', () => {
  load({ 1: idOf(1, 5) });
  bag[STONE] = 5;
  talismans.soulUpLv(1, 0, true);
  // Result 0 is a success. The event has to be dispatched before the next step is requested, as
  // the order in `told` shows.
  talismans.onSoulUpLv(0, 1, 1, 10, 0);
  expect([player.requests, told]).toEqual([[['soulUpLv', 1, 0]], [`${Events.talismanSoulRaised} 1`, 'next']]);
  expect(closeOneClick).not.toHaveBeenCalled();

  // Clears the mock first, so that each step is judged by itself. The steps share their state: the
  // third one asks for payment because the second emptied the bag.
  const ends = (step: () => void) => {
    closeOneClick.mockClear();
    step();
    return closeOneClick.mock.calls.length > 0;
  };
  const isEnded = [
    ends(() => talismans.onSoulUpLv(15, 1, 0, 0, 0)),
    ends(() => {
      bag[STONE] = 0;
      talismans.soulUpLv(1, 0, true);
    }),
    // The player has too little money, so the recharge window opens. The payment then calls neither of its handlers.
    ends(() => {
      canPay = false;
      talismans.soulUpLv(1, 1, true);
    }),
    ends(() => {
      slot(1).soulLevel = 3;
      talismans.soulUpLv(1, 1, true);
    }),
  ];
  expect(isEnded).toEqual([true, true, true, true]);
  // The refused answer carried 0 experience, but the slot keeps its 10, since a refusal returns
  // before anything is stored.
  expect([ingotBuy.mock.calls[0]![0], slot(1).soulExp]).toEqual(['series at 3', 10]);
});

test('the question before automatic upgrading shows the price of one item, and the question before a single step shows the total price', () => {
  load({ 1: idOf(1, 5) });
  bag[STONE] = 0;
  // Neither question is answered, so nothing is sent and both calls start from the same 5 missing
  // items.
  for (const isAutomatic of [true, false]) talismans.soulUpLv(1, 1, isAutomatic);
  const asked = ingotBuy.mock.calls.map(call => [call[0], call[10]]);
  expect(asked).toEqual([
    ['series at 3', false],
    ['once', true],
  ]);
});
