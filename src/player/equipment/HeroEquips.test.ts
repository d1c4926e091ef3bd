/*
 * Tests `HeroEquips` together with the real classes for slots, levels, stars and attributes, while
 * the bag, the feature locks, the power calculation and the player are stubs. Each test starts
 * with fresh tables and one hero. It then calls the handlers for server messages directly and
 * checks three records: `slots` for the attributes of the hero, `told` for events, messages and
 * windows, and `player.requests` for what was sent. Fake timers control the pauses between
 * automatic upgrades.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { AbilityUtils } from '#data/AbilityUtils';
import { stub, useMessages, useTables } from '#data/testing';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { GameService } from '#platform/core/remote/GameService';
import { UI } from '#ui/UI';
import { Equip } from '../items/index';
import { stubPlayer, type TestPlayer } from '../testing';
import { HeroEquips } from './HeroEquips';
import type { UpConfig } from './UpConfigs';

const ORE = 1;
const GOLD = 3;
/** Quality, diamond colour and power of each piece of equipment. */
const pieces = {
  weak: [4, 0, 10],
  strong: [4, 0, 20],
  same: [5, 0, 20],
  red: [6, 1, 5],
  redder: [6, 2, 1],
  rainbow: [7, 0, 1],
  suitSword: [4, 0, 30],
} as const;
type Name = keyof typeof pieces;
const names = Object.keys(pieces) as Name[];
/**
 * The IDs follow the order of `pieces`: `weak` is 100, `strong` 101 and `suitSword` 106.
 * `SUIT_HELMET` has to stay outside this range.
 */
const idOf = (name: Name) => 100 + names.indexOf(name);
const SUIT_HELMET = 200;

let player: TestPlayer;
let equips: HeroEquips;
let bag: Record<number, Equip>;
let owned: { ore: number; gold: number };
/**
 * IDs of locked features. The stub of `NewFunction` reads this set at each call, so a test can
 * lock a feature halfway.
 */
let closed: Set<number>;
let told: unknown[][];

/**
 * Creates a mock that records its name and arguments in `told`. `void` makes it return undefined
 * instead of the new length of the array.
 */
const note =
  (name: string) =>
  (...values: unknown[]) =>
    void told.push([name, ...values]);
for (const code of [
  Events.equipWorn,
  Events.equipIntensified,
  Events.equipCast,
  Events.equipGemmed,
  Events.equipCameoed,
  Events.equipStarred,
] as const) {
  // The listeners are added once for all tests. They read the variable `told` when an event
  // arrives, so replacing the array in `beforeEach` works. Events for several slots carry
  // `slotIds` instead of `slotId`.
  App.addL(code, ({ slotId, slotIds }: any) => told.push([code, slotId ?? slotIds]));
}

/**
 * Attributes that the hero has received. The key contains the name and the slot of the attribute, for example
 * "pa HeroE_sId_1_base_0".
 */
const slots = new Map<string, number>();
/**
 * Hero with just the members that these tests need. It writes attributes to `slots` instead of
 * calculating with them.
 */
const hero = {
  $eid: 5,
  props: {
    setPropSlot: (name: string, slot: string, value: number) => slots.set(`${name} ${slot}`, value),
    delPropSlot: (name: string, slot: string) => slots.delete(`${name} ${slot}`),
  },
} as never;

/**
 * The attribute is ten times the level, so an expected value shows its level: 20 comes from level
 * 2.
 */
const row = (type: number, slotId: number, lv: number, more: Partial<UpConfig> = {}): UpConfig => ({
  type,
  slotId,
  lv,
  props: [{ name: 'pa', value: 10 * lv }],
  ...more,
});
/**
 * Rows for the four ways of forging, eight slots and the levels from 0 to `highest`. The slot
 * changes fastest: index 10 gives slot 3 at level 1. `rowsTo(3)` has 4 * 8 * 4 = 128 rows.
 */
const rowsTo = (highest: number, more?: Partial<UpConfig>) =>
  [1, 2, 3, 4].flatMap(type =>
    Array.from({ length: 8 * (highest + 1) }, (_, index) =>
      row(type, 1 + (index % 8), Math.floor(index / 8), more),
    ),
  );
const wear = (slotId: number, itemId: number) => equips.onHeroEquipsChange(1, slotId, itemId, '');

beforeEach(() => {
  // Must come before `HeroEquips` is created, so that its timers are fake from the start.
  vi.useFakeTimers();
  slots.clear();
  bag = {};
  owned = { ore: 9, gold: 9 };
  closed = new Set();
  // The third number in `pieces` becomes the attribute value, and row 300 gives 7 for stars and
  // suits. Slot 1 has two star rows: the first step costs 2 ores, and with one star there is no
  // further row, so the slot is full.
  useTables({
    AttData: [{ id: 1, name: 'pa', type: 2, accuracy: 1 }],
    ItemData: [
      { id: ORE, name: '强化石', type: 1 },
      { id: 13, name: '金币', type: 1 },
      ...names.map(name => ({
        id: idOf(name),
        type: 3,
        subType: name === 'red' ? 50 : 3,
        color: pieces[name][0],
        color1: pieces[name][1],
        equipPart: 1,
        equipAtt: idOf(name),
      })),
      { id: SUIT_HELMET, type: 3, subType: 3, equipPart: 2, equipAtt: idOf('weak') },
    ],
    EquipRandomAttData: [
      ...names.map(name => ({ id: idOf(name), type: 5, att: [{ att: 'pa', min: pieces[name][2] }] })),
      { id: 300, type: 5, att: [{ att: 'pa', min: 7 }] },
    ],
    EquipSuitData: [{ id: 1, unit: [idOf('suitSword'), SUIT_HELMET], parts2: 300 }],
    EquipStarData: [
      { id: 1, data: [{ exp: 5, costItem: ORE, singleUse: 2, baseAttId: 300 }, { addAttId: 300 }] },
    ],
    MoneyListData: [{ id: GOLD, itemId: 13, propName: 'gold' }],
  });
  useMessages({});
  // Power is the plain sum of the values, so the third number in `pieces` is also the power of the
  // piece.
  stub('com.AbilityUtils', {
    calculateAttListAbility: (list: { value: number }[]) => list.reduce((sum, { value }) => sum + value, 0),
  });
  stub('NewFunction', { isOpen: (id: number) => !closed.has(id) });
  // The functions read `owned` and `bag` at each call, so tests can change both after the setup.
  stub('com.BagItems', {
    in: {
      getItemNumByItemId: () => owned.ore,
      getItemByIdx: (idx: number) => bag[idx],
      getEquipsByEquipPart: (part: number) =>
        Object.values(bag).filter(({ equipPart }) => equipPart === part),
    },
  });
  // The next slot to intensify is 2, which is why the rows of the intensify test belong to slot 2.
  player = stubPlayer({ qiangSlotId: 2, gemSlotId: 1, castSlotId: 1 } as object);
  Object.assign(player, { ownCurrencyNum: () => owned.gold });
  equips = GameService.createGameCom(HeroEquips, player, true);
  // The hero is present before any attributes arrive, so later changes must reach it without
  // another `addHero`.
  equips.addHero(hero);
  told = [];
  vi.spyOn(Prompt, 'msgId').mockImplementation(note('says'));
  vi.spyOn(UI.in, 'openUI').mockImplementation(name => void told.push(['opens', name]));
});
afterEach(() => {
  // Ends the features while the fake timers and mocks are still in place, so that nothing from one
  // test runs on in the next.
  for (const com of player.coms) com.$end();
  vi.restoreAllMocks();
  vi.useRealTimers();
});

// The cases separate the rules of the comparison. `same` has a higher quality than `strong`, but
// equal power, and isn't better. `red` beats `strong` by quality, although its power is 5 against
// 20. `redder` beats `red` by diamond colour with power 1 against 5, and `rainbow` beats `redder`
// by quality at equal power.
test.each<[worn: Name | undefined, candidate: Name, isBetter: boolean]>([
  [undefined, 'weak', true],
  ['weak', 'strong', true],
  ['strong', 'weak', false],
  ['strong', 'same', false],
  ['strong', 'red', true],
  ['red', 'redder', true],
  ['redder', 'red', false],
  ['red', 'strong', false],
  ['rainbow', 'red', false],
  ['redder', 'rainbow', true],
])(
  'with %s worn and %s in the bag, checkSlotEquipCanChange finds better equipment: %s',
  (worn, candidate, isBetter) => {
    if (worn) wear(1, idOf(worn));
    bag = { 4: new Equip(4, idOf(candidate), 1) };
    expect([equips.checkSlotEquipCanChange(1)?.idx, equips.autoWearEquip()]).toEqual([
      isBetter ? 4 : undefined,
      isBetter,
    ]);
    // A second call before the answer sends no request, because the request would put the old equipment back
    // on.
    equips.autoWearEquip();
    // The request names slot 1 and index 4 of the bag.
    expect(player.requests).toEqual(isBetter ? [['useEquip', 1, 4]] : []);
  },
);

test('heroes receive the attributes of equipment and of forge levels while these features are unlocked', () => {
  equips.syncEquipConfigData(rowsTo(3));
  equips.onLoadHeroEquips(
    [{ slotId: 1, id: idOf('weak'), extra: '' }],
    [{ slotId: 1, intensifyLv: 2, gemLv: 1, castingLv: 0 }],
    [{ slotId: 1, starLv: 1, starExp: 0 }],
  );
  const all = () =>
    Object.fromEntries(Array.from(slots, ([key, value]) => [key.replace('pa HeroE_', ''), value]));
  // Intensify level 2 gives 20, gem level 1 gives 10 and one star gives 7. Casting level 0 gives
  // nothing, so it has no entry.
  const forged = { sId_1_qLv_0: 20, sId_1_gemLv_0: 10, sId_1_starLv_0: 7 };
  // The level of cameo gems is 1 until the server sends it.
  const jewels = Object.fromEntries([1, 2, 3, 4, 5, 6, 7, 8].map(slot => [`sId_${slot}_nGemLv_0`, 10]));
  expect(all()).toEqual({ sId_1_base_0: 10, ...forged, ...jewels });

  wear(1, idOf('suitSword'));
  wear(2, SUIT_HELMET);
  // The sword replaces the value of `weak` under the same name, 30 instead of 10. Both pieces
  // together complete the suit, which adds 7.
  expect(all()).toEqual({ sId_1_base_0: 30, sId_2_base_0: 10, suit_1_num_2_sel_0: 7, ...forged, ...jewels });
  // Emptying slot 1 also ends the suit, because one piece is left. The forge levels and stars
  // belong to the slot and stay.
  equips.onHeroEquipsChange(2, 1, 0, '');
  closed.add(40060).add(40020);
  // Locking alone changes nothing on the hero. This call makes `HeroEquips` read the locks again,
  // and both kinds of gem attributes disappear.
  equips.onPropsRefreshByFunc([{ funcId: 40020 }]);
  expect(all()).toEqual({ sId_2_base_0: 10, sId_1_qLv_0: 20, sId_1_starLv_0: 7 });
  equips.delHero(hero);
  expect(all()).toEqual({});
});

test('`getEquipTotalAbility` counts only the first value of an attribute, in the order of the slots', () => {
  const power = vi
    .spyOn(AbilityUtils, 'calculateAttListAbility')
    .mockImplementation((...lists) => lists.flat().reduce((sum, prop) => sum + (prop?.value ?? 0), 0));
  // The helmet is put on first, although its slot comes second. The result 30 shows that the order
  // of the slots decides, not the order of wearing, and that the helmet's 10 and the suit's 7
  // aren't added.
  wear(2, SUIT_HELMET);
  wear(1, idOf('suitSword'));
  expect(equips.getEquipTotalAbility()).toBe(30);
  power.mockRestore();
});

test('forge level 0 gives no attributes', () => {
  // `row` would give the value 0 at level 0. The explicit 5 makes sure that an attribute added by
  // mistake could be noticed.
  equips.syncEquipConfigData([{ ...row(1, 1, 0), props: [{ name: 'pa', value: 5 }] }]);
  expect([...slots]).toEqual([]);
});

test('`syncEquipConfigData` adds the attributes of forge levels that arrived earlier', () => {
  // No rows are known yet, so level 2 gives no attributes at this point. They must appear with the
  // next call.
  equips.onLoadHeroEquips([], [{ slotId: 1, intensifyLv: 2, gemLv: 0, castingLv: 0 }], []);
  equips.syncEquipConfigData([row(1, 1, 2)]);
  expect([...slots]).toEqual([['pa HeroE_sId_1_qLv_0', 20]]);
});

// The player owns 9 of everything, so a cost of 9 is just enough and a cost of 10 is too much. A
// single row for level 0 means that the highest level is reached. Without rows there is neither a
// request nor a message.
test.each<[string, rows: UpConfig[], owned: object, told: unknown[][]]>([
  ['can rise', [row(1, 2, 0, { costId: ORE, num: 9 }), row(1, 2, 1)], {}, []],
  ['is unknown', [], {}, []],
  ['is at its highest', [row(1, 2, 0)], {}, [['says', 'equip_intensify_lv_max']]],
  [
    'lacks material',
    [row(1, 2, 0, { costId: ORE, num: 10 }), row(1, 2, 1)],
    {},
    [
      ['opens', 'BuyMaterialWindow'],
      ['says', 'common_item_un_enough', '强化石'],
    ],
  ],
  [
    'lacks gold',
    [row(1, 2, 0, { costMoneyType: GOLD, costMoneyNum: 10 }), row(1, 2, 1)],
    {},
    [
      ['opens', 'GoldExchangeView'],
      ['says', 'common_item_un_enough', '金币'],
    ],
  ],
])(
  'intensifyEquipsAll sends a request or shows what is missing for a slot that %s',
  (name, rows, amounts, expected) => {
    equips.syncEquipConfigData(rows);
    Object.assign(owned, amounts);
    equips.intensifyEquipsAll();
    // Adds nothing to `told`, so the expected messages come from the first call alone.
    equips.intensifyEquips(false);
    const isSent = name === 'can rise';
    expect([told, player.requests]).toEqual([
      expected,
      isSent ? [['intensifyEquipsAll'], ['intensifyEquips']] : [],
    ]);
  },
);

test('`intensifyEquips` continues with the next slot until the last slot', async () => {
  equips.syncEquipConfigData(rowsTo(5));
  equips.onIntensifyEquips(7, 0, 0, []);
  // One millisecond before the pause of 300 ends, the level has risen and the event was sent, but
  // the next request hasn't been.
  await vi.advanceTimersByTimeAsync(299);
  expect([told, player.requests, equips.getEquipLevelInfoBySlotId(7)?.intensifyLv]).toEqual([
    [[Events.equipIntensified, 7]],
    [],
    1,
  ]);
  await vi.advanceTimersByTimeAsync(1);
  // Neither answer leads to another request: slot 8 is the last one, and the answer with 508 shows
  // a message instead of raising a level.
  equips.onIntensifyEquips(8, 0, 0, []);
  equips.onIntensifyEquips(1, 0, 508, []);
  await vi.advanceTimersByTimeAsync(1000);
  expect([told.slice(1), player.requests]).toEqual([
    [
      [Events.equipIntensified, 8],
      ['says', 508],
    ],
    [['intensifyEquips']],
  ]);
});

test('`reqLevelUpGemAll` sends no request while another cameo upgrade is running', async () => {
  equips.syncEquipConfigData(rowsTo(5));
  equips.onLoadGemInfos([5, 3, 1].map(slotId => ({ slotId, gemLv: slotId === 1 ? 2 : 1 })));
  expect(equips.newGemSlotId).toBe(3);
  // The calls run from left to right. The first one starts the upgrade, so the second one is
  // refused.
  expect([equips.reqLevelUpGemAll(), equips.reqLevelUpGemAll()]).toEqual([true, false]);
  equips.onReqLevelUpGemAll(
    [
      { slotId: 2, lv: 2 },
      { slotId: 5, lv: 2 },
      { slotId: 6, lv: 1 },
    ],
    [],
  );
  // Slot 6 was already at level 1, so the event names just slots 2 and 5.
  expect([equips.newGemSlotId, told]).toEqual([6, [[Events.equipCameoed, [2, 5]]]]);
  equips.onLevelUpGem(0, 3, []);
  // After slot 3, slot 4 is next. Its request is sent after the pause, but an upgrade of all slots
  // is already refused during the pause.
  expect([equips.newGemSlotId, equips.reqLevelUpGemAll()]).toEqual([4, false]);
  await vi.advanceTimersByTimeAsync(300);
  equips.onLevelUpGem(0, 8, []);
  expect([equips.newGemSlotId, player.requests]).toEqual([1, [['reqLevelUpGemAll'], ['reqLevelUpGem', 4]]]);
  // The upgrade of the last slot has ended, so a new request is possible.
  expect(equips.reqLevelUpGemAll()).toBe(true);
});

// An upgrade uses 2 ores, so 2 are enough and 1 isn't. `strong` and an empty slot are refused
// without a message.
test.each<[worn: Name | undefined, ore: number, stars: number, told: unknown[][], sent: boolean]>([
  ['red', 2, 0, [], true],
  ['red', 1, 0, [['says', 'common_material_num_not_enough']], false],
  ['red', 2, 1, [['says', 'hero_starlvfull']], false],
  ['strong', 2, 0, [], false],
  [undefined, 2, 0, [], false],
])(
  'equipStarLvUp checks the worn equipment (%s), the number of ores (%i) and the star level (%i)',
  (worn, ore, starLv, expected, sent) => {
    if (worn) wear(1, idOf(worn));
    owned.ore = ore;
    equips.onEquipStarLvUp(0, 1, starLv, 0);
    // Setting the stars has already sent an event, which must not count as a result of
    // `equipStarLvUp`.
    told = [];
    equips.equipStarLvUp(1);
    expect([told, player.requests]).toEqual([expected, sent ? [['equipStarLvUp', 1]] : []]);
  },
);
