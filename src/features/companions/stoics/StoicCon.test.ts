/*
 * Tests the controller of the stoics without a server. Requests end up in `player.requests`, and
 * the tests play the server by calling the `on...` methods themselves. Before each test, the
 * tables, the player and the controller are built anew, while the event listeners are added once
 * and write to whatever `told` currently refers to.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { stub, useMessages, useTables } from '#data/testing';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { GameService } from '#platform/core/remote/GameService';
import { stubPlayer, type TestPlayer } from '#player/testing';
import { StoicCon } from './StoicCon';

const IRON = 151;
const SAND = 152;

let player: TestPlayer;
let stoics: StoicCon;
/**
 * Number that the bag reports for each item, whatever its ID. Tests can change it midway, because
 * the bag's function reads the variable on each call.
 */
let held: number;
let told: string[];
let floated: unknown[];
let gate: ReturnType<typeof vi.fn>;

for (const code of [
  Events.stoicsLoaded,
  Events.stoicRaised,
  Events.stoicImageChanged,
  Events.enchantmentsRaised,
  Events.enchantmentChanged,
  Events.enchantmentsOffered,
  Events.enchantmentStrengthened,
] as const) {
  // Notes the number of requests sent so far along with the event, so a test can tell whether a
  // request went out before or after it.
  App.addL(code, () => told.push(`${code} ${player.requests.length}`));
}

const stoic = () => stoics.stoicSysInfo.curStoicInfo!;
const slot = () => stoic().enchantModuleInfo.getSkillInfoBySlotId(1)!;
/**
 * Plays the server's first answer with one stoic. Fields in `more` replace the defaults, because
 * they are spread last.
 */
const load = (more = {}) =>
  stoics.onLoadStoicInfo([
    {
      stoicId: 1,
      stoicLv: 4,
      exp: 30,
      tempExp: 20,
      imgId: 3,
      fmlv: 1,
      fmexp: 0,
      fmelv: 1,
      fmeexp: 0,
      slots: [],
      ...more,
    } as never,
  ]);

beforeEach(() => {
  vi.restoreAllMocks();
  held = 0;
  told = [];
  floated = [];
  // `enchantmentCell` is 0 at levels 1 and 2, 1 at levels 3 and 4, and 2 at levels 5 and 6. So
  // slot 1 is locked at level 2 and open at level 4, the default of `load`. Each buff has its own
  // ID as its color.
  useTables({
    ArmorGuiseData: [{ id: 1, name: '玄甲', quality: 5 }],
    ArmorLvData: [1, 1, 2, 2, 3, 3].map((skillLv, place) => ({
      id: place + 1,
      skillLv,
      exp: 100,
      addExp: 20,
      consumeItem: IRON,
      consumeNumber: 4,
      moneyType: 3,
      moneyNum: 10,
      enchantmentCell: Math.floor(place / 2),
    })),
    ArmorEnchantData: [
      { id: 1, consumeItem: SAND, consumeNumber: 3 },
      { id: 2, star: 2, openFunc: 1 },
    ],
    ArmorEnhancementData: [{ id: 1, exp: 20 }, { id: 2 }],
    BuffDataNew: [1, 2, 3, 4, 5, 6, 7, 8].map(color => ({ id: color, color })),
  } as object);
  useMessages({});
  stub('NewFunction', { isOpen: () => true });
  stub('com.BagItems', { in: { getItemNumByItemId: () => held } });
  // Agrees to each purchase at once. Its calls show which price was asked for.
  gate = vi.fn((_cost, { successHandler }) => successHandler());
  stub('com.PlatformUtils', { costInterface: gate });
  vi.spyOn(Prompt, 'msgId').mockImplementation((key: string | number) => void floated.push(key));
  player = stubPlayer({ upStoicId: 1 } as object);
  stoics = GameService.createGameCom(StoicCon, player, true);
});

test('requests the look of a new level, and then raises the event for the new level', () => {
  load();
  expect([told, player.requests, stoic().showImgId, stoic().isBattle]).toEqual([
    [`${Events.stoicsLoaded} 0`],
    [],
    3,
    true,
  ]);
  told = [];
  const step = (stoicLv: number) => ({ stoicId: 1, stoicLv, exp: 0, tempExp: 0 }) as never;
  // The first answer brings a new level, so the look is requested before the event. The same level
  // again raises the event but sends nothing, and the refused third answer (7) changes nothing.
  stoics.onStoicLvUp(0, step(6));
  stoics.onStoicLvUp(0, step(6));
  stoics.onStoicLvUp(7, step(1));
  expect([told, player.requests, stoic().level]).toEqual([
    [`${Events.stoicRaised} 1`, `${Events.stoicRaised} 1`],
    [['changeStoicImage', 1, 6]],
    6,
  ]);
  stoics.onChangeStoicImage(0, 1, 7);
  stoics.onChangeStoicImage(0, 1, 6);
  expect([stoic().showImgId, told.at(-1)]).toEqual([6, `${Events.stoicImageChanged} 1`]);
});

test('`stoicLvUpAll` sends a request if the player has the material for one step, and otherwise offers to buy the material for the whole level', () => {
  load();
  // The level has 30 + 20 of 100 experience. The missing 50 take 3 steps of 20, so the price is 3
  // × 4 = 12 iron and 3 × 10 = 30 money.
  stoics.stoicLvUpAll(1, true);
  expect(gate.mock.calls[0][0]).toMatchObject({
    itemArr: { itemId: IRON, num: 12 },
    currencyArr: { moneyType: 3, num: 30 },
  });
  // 4 iron pay for exactly one step. The request goes out without a purchase, and its last
  // argument changes from 1 to 0.
  held = 4;
  stoics.stoicLvUpAll(1, true);
  expect([gate.mock.calls.length, player.requests]).toEqual([
    1,
    [
      ['stoicLvUpAll', 1, 1],
      ['stoicLvUpAll', 1, 0],
    ],
  ]);
});

// Colors equal buff IDs here, and 7 and 8 lie above red. In the third row the offered 7 decides
// before the better 8 is reached. Buff 99 has no row, so it counts as color 0 and is not better
// than an empty slot.
test.each([
  [5, [3, 6], 'stoic_enchant_better_quality'],
  [7, [7], 'stoic_enchant_quality_over_red'],
  [7, [7, 8], 'stoic_enchant_quality_over_red'],
  [7, [5, 6], undefined],
  [0, [1], 'stoic_enchant_better_quality'],
  [0, [99], undefined],
])(
  'when a slot has buff %i, enchanting asks first only if one of the offered buffs %j is better or rare',
  (buffId, tempBuffList, question) => {
    load({ slots: [{ slotId: 1, buffId, tempBuffList }] });
    const confirm = vi.spyOn(Prompt, 'confirm').mockReturnValue(undefined as never);
    stoics.stoicFmLvUp5(1, false, 1);
    expect(confirm.mock.calls[0]?.[0]).toBe(question);
    // The fourth argument is the handler for consent. Until it runs, no request may have been
    // sent.
    const [, , , sure] = confirm.mock.calls[0] ?? [];
    expect(player.requests.length).toBe(question ? 0 : 1);
    sure?.();
    expect([player.requests, gate.mock.calls[0][0].itemArr]).toMatchObject([
      [['stoicFmLvUp5', 1, 0, 1]],
      { itemId: SAND, num: 15 },
    ]);
  },
);

test('the player can go on enchanting even if the server has answered only later requests', () => {
  load({ slots: [{ slotId: 1, tempBuffList: [] }] });
  // No answer is played between the two calls. The second one gets through only because the
  // callback of `afterRequests` has ended the wait of the first.
  for (const _ of [1, 2]) stoics.stoicFmLvUp(1, false, 1);
  expect(player.requests).toHaveLength(2);
});

test("refuses to enchant slots that the stoic's level hasn't unlocked, and only accepts enchantments that were offered", () => {
  load({ stoicLv: 2 });
  stoics.stoicFmLvUp(1, false, 1);
  stoics.stoicSelectFmSlot(1, 1, 1);
  // Slot 9 doesn't exist, so this call ends without a message. That is why four calls lead to only
  // three messages.
  stoics.stoicFmLvUp(1, false, 9);
  stoics.stoicFmeLvUp(1);
  expect([floated, player.requests]).toEqual([
    ['stoic_enchant_lock', 'stoic_enchant_lock', 'stoic_enchant_strenthen_not_open'],
    [],
  ]);
  load();
  // Enchant level 2 has `openFunc` in its row, which opens strengthening for the last call of this
  // test.
  const enchanted = { stoicId: 1, fmlv: 2, fmexp: 0 } as never;
  stoics.onStoicFmLvUp(0, enchanted, 0, 0, 0, 1, 6);
  // Only buff 6 is on offer, so position 2 is empty and sends nothing.
  stoics.stoicSelectFmSlot(1, 1, 2);
  stoics.stoicSelectFmSlot(1, 1, 1);
  expect(player.requests.at(-1)).toEqual(['stoicSelectFmSlot', 1, 1, 1]);
  stoics.onStoicSelectFmSlot(0, 1, 1, 1, 6);
  expect([slot().buffId, slot().tempBuffIdArr]).toEqual([6, []]);
  stoics.stoicFmeLvUp(1);
  expect(player.requests.at(-1)).toEqual(['stoicFmeLvUp', 1, 0]);
});

test('`gloryKingDatas` returns the stoic at each level that changes its skill', () => {
  load({ stoicLv: 3 });
  const levels = (freeIds: number[], freeLevel: number) =>
    stoics.stoicSysInfo.gloryKingDatas(freeIds, freeLevel).map(({ level }) => level);
  // The skill level rises at levels 1, 3 and 5. For a stoic in `freeIds` the list reaches
  // `freeLevel`, otherwise it ends at the stoic's own level 3.
  expect([levels([1], 5), levels([], 5)]).toEqual([
    [1, 3, 5],
    [1, 3],
  ]);
});
