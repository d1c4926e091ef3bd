/*
 * Tests the seal slots and the composing of seals against small tables, with a stubbed bag, player
 * and suit. Server answers are simulated by calling the `on...` handlers directly, so a request
 * alone changes no slot. Events and prompts end up in `told` in the order in which they occur, and
 * requests in `player.requests`. `beforeEach` builds new services, but the event listeners are
 * added only once.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { Item } from '#data/items';
import { stub, useMessages, useTables } from '#data/testing';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { GameService } from '#platform/core/remote/GameService';
import type { SoulSealEquip } from '#player/items/index';
import { stubPlayer, type TestPlayer } from '#player/testing';
import { SoulSeal } from './SoulSeal';
import { SoulSealCps } from './SoulSealCps';

const INK = 1;
const GOLD = 3;
/** Returns the item ID of a seal. The player's level is too low for seals of grade 6. */
const seal = (slotId: number, grade: number) => 100 * slotId + grade;
/**
 * Grade 0 gives the item ID 0, which stands for an empty slot.
 */
const record = (slotId: number, grade: number) =>
  ({ idx: 0, id: grade && seal(slotId, grade), num: 1, extra: '' }) as never;

let player: TestPlayer;
let seals: SoulSeal;
let cps: SoulSealCps;
let bag: Record<number, number>;
let pieces: SoulSealEquip[];
let told: string[];
const valueChange = vi.fn();
const gate = vi.fn();

// The listeners stay for all tests. They read the variable `told` when an event arrives, so they
// write to the new list that `beforeEach` assigns. Events without a slot ID are recorded as the
// bare code.
for (const code of [
  Events.sealsKnown,
  Events.sealWorn,
  Events.sealIntensified,
  Events.sealRaised,
  Events.sealComposed,
] as const)
  App.addL(code, (slotId?: number) => void told.push(slotId ? `${code} ${slotId}` : code));

const slot = (id: number) => seals.getSlotInfoById(id)!;
/**
 * Slots that `worn` doesn't name keep their state, and `iLv` applies to all named slots.
 */
const load = (worn: Readonly<Record<number, number>>, iLv = 0) =>
  seals.onLoadSoul(
    Object.entries(worn).map(([id, grade]) => ({
      slotId: Number(id),
      item: record(Number(id), grade),
      iLv,
      rLv: 0,
      awardLv: 0,
    })) as never,
  );

beforeEach(() => {
  for (const mock of [gate, valueChange]) mock.mockClear();
  told = [];
  bag = {};
  pieces = [];
  const grades = [1, 2, 3, 4, 5, 6];
  // Each of the three slots has seals of grades 1 to 6 that give 100 `soulBaseHp` through row 9.
  // Slot levels end at 3. From grade 2 on, a recipe takes three seals of the grade below.
  useTables({
    AttData: ['soulBaseHp', 'soulHpRate', 'soulBasePa'].map((name, place) => ({
      id: place + 1,
      name,
      type: 2,
      ...(place === 1 && { accuracy: 0.01 }),
    })),
    // ID 261162 is the result of formula 1022 for level 2 and grade 4. ID 264001 is the result of formula 1025 for
    // ascension level 1.
    EquipRandomAttData: [
      { id: 261_162, type: 5, att: [{ att: 'soulBaseHp', min: 30, max: 30 }] },
      { id: 264_001, type: 5, att: [{ att: 'soulBasePa', min: 7, max: 7 }] },
      { id: 9, type: 5, att: [{ att: 'soulBaseHp', min: 100, max: 100 }] },
    ],
    SoulSealData: [1, 2, 3].map(id => ({
      id,
      s: { maxLv: 3, attId: 1022, money: [{ moneyType: GOLD, num: 1026 }], item: [{ id: INK, num: 302 }] },
      r: { maxLv: 1153, attId: 1025, buff: 1121, buffId: 5, money: [{ moneyType: GOLD, num: 0 }] },
    })),
    SoulSealCpsData: [1, 2, 3].map(id => ({
      id,
      datas: grades.map(level => ({
        level,
        finalItem: seal(id, level),
        costNum: 3,
        synthesizingItem: level > 1 ? seal(id, level - 1) : 0,
      })),
    })),
    ItemData: [1, 2, 3].flatMap(slotId =>
      grades.map(equipLv => ({
        id: seal(slotId, equipLv),
        type: 3,
        subType: 64,
        equipPart: 80 + slotId,
        equipLv,
        equipAtt: 9,
        ...(equipLv === 6 && { equipConditionLevel: 99 }),
      })),
    ),
  } as object);
  useMessages({ 118031: 'raise {$0}' });
  stub('NewFunction', { isOpen: () => true });
  stub('PlatformUtils', { costInterface: gate });
  stub('com.SuitCon', { in: { sysInfo: { valueChange } } });
  // `bag` holds the counts for costs and `pieces` the seals that can be worn. They are
  // independent, so a test fills the one it needs. Both are read at call time and can be replaced
  // after the services exist.
  stub('com.BagItems', {
    in: {
      getItemNumByItemId: (id: number) => bag[id] ?? 0,
      getItemsBySubType: () => [...pieces],
      getItemByIdx: (idx: number) => pieces.find(piece => piece.idx === idx),
    },
  });
  player = stubPlayer({ ownCurrencyNum: () => 1e6 } as object);
  // The tables must be in place by now, because `SoulSeal` builds its slots from `SoulSealData`
  // when it is created.
  seals = GameService.createGameCom(SoulSeal, player, true);
  cps = GameService.createGameCom(SoulSealCps, player, true);
  vi.spyOn(Prompt, 'msgId').mockImplementation(id => void told.push(`says ${id}`));
});

test('`getBetter` returns the best seal in the bag for each slot that is empty or has a seal of a lower grade', () => {
  load({ 1: 4, 2: 5, 3: 0 });
  const all = [
    [1, 3],
    [1, 6],
    [1, 5],
    [2, 5],
    [3, 1],
  ];
  pieces = all.map(([id, grade], at) => Item.getItemObject(at + 1, seal(id, grade)) as SoulSealEquip);
  // Slots are searched from last to first, so slot 3 comes before slot 1. Slot 1 gets grade 5
  // because grade 6 can't be used yet, and slot 2 gets nothing because grade 5 only equals the
  // worn seal.
  expect(seals.getBetter().map(({ id }) => id)).toEqual([seal(3, 1), seal(1, 5)]);
  seals.wearBetter();
  expect(player.requests).toEqual([
    [
      'reqSoulEquipOnce',
      [
        { slotId: 3, idx: 5 },
        { slotId: 1, idx: 3 },
      ],
    ],
  ]);
});

test('raises the levels of a slot up to the last one, and gives the attributes of the seal and its slot to the heroes', () => {
  const given = new Map<string, number>();
  const props = {
    setPropSlot: (name: string, key: string, value: number) => given.set(`${name} ${key}`, value),
    delPropSlot: (name: string, key: string) => given.delete(`${name} ${key}`),
  };
  seals.addHero({ $eid: 1, props } as never);
  load({ 1: 4 }, 1);
  // Loading passes false to `valueChange`, so that the suit level found at the login raises no
  // event.
  expect([told, valueChange.mock.calls]).toEqual([[Events.sealsKnown], [[18, false]]]);
  // 2 is `RISE.SHORT`, as the bag has no ink. Slot 2 gives it even without a seal, since only
  // `checkLv` looks at the worn seal. Slot 9 doesn't exist.
  expect([1, 2, 9].map(id => seals.checkLvEnable(id))).toEqual([2, 2, -1]);
  bag[INK] = 1;
  expect([seals.askFor(1, 'intensify'), player.requests]).toEqual([0, [['reqSoulIntensify', 1]]]);
  // The answers raise the level from 1 to 2 and the ascension level from 0 to 1.
  seals.onSoulIntensify(0, 1);
  seals.onSoulRaise(0, 1);
  // The key names mislead: `soul_slot_raise_1` holds the 30 from the slot's level, and
  // `soul_slot_grade_1` the 7 from its ascension.
  expect(Object.fromEntries(given)).toEqual({
    'soulBaseHp soul_slot_base_1': 100,
    'soulBaseHp soul_slot_raise_1': 30,
    'soulBasePa soul_slot_grade_1': 7,
  });
  expect(slot(1).getTotalBaseAtts()).toMatchObject([{ baseValue: 100, extraValue: 30 }]);
  // Equal attributes are merged across sources: 100 from the seal and 30 from the level give 130.
  expect(
    slot(1)
      .getAllAtt()
      .map(({ name, value }) => [name, value]),
  ).toEqual([
    ['soulBasePa', 7],
    ['soulBaseHp', 130],
  ]);
  expect(seals.getPropAtt('soul_slot_raise_1')?.atts).toMatchObject([{ name: 'soulBaseHp', value: 30 }]);
  expect([slot(1).skillLevel, slot(1).conditionStr]).toEqual([1, 'raise 3']);

  // The first answer raises the level from 2 to 3, the last one. The other two are ignored.
  for (let times = 0; times < 3; times++) seals.onSoulIntensify(0, 1);
  // 1 is `RISE.FULL`. The ascension has no price here, because the first money entry has `num` 0
  // and there are no items.
  expect([slot(1).lv, seals.checkLvEnable(1), seals.getRaiseCost(1)]).toEqual([
    3,
    1,
    { money: [], item: [] },
  ]);
  // The two ignored answers raised no event, so `sealIntensified` occurs only twice.
  expect(told.slice(1)).toEqual([
    `${Events.sealIntensified} 1`,
    `${Events.sealRaised} 1`,
    `${Events.sealIntensified} 1`,
  ]);
});

test('uses the worn seal as material, and never replaces a seal with one of a lower grade', () => {
  load({ 1: 2, 2: 4 });
  bag = { [seal(1, 2)]: 2, [seal(2, 2)]: 2 };
  // Grade 3 takes three seals of grade 2. Slot 1 wears one of them, so two more are enough. The
  // seal of grade 4 in slot 2 doesn't count, which leaves three. Without a recipe there is no
  // cost.
  expect([cps.getCost(1, 3), cps.getCost(2, 3), cps.getCost(9, 3)]).toEqual([
    { id: seal(1, 2), num: 2 },
    { id: seal(2, 2), num: 3 },
    undefined,
  ]);
  // Two seals in the bag cover the cost for slot 1 but not the three for slot 2. Grade 1 is never
  // offered, as `checkSpsSlot` requires a grade above 1.
  expect([seals.checkSpsSlot(3, 1), seals.checkSpsSlot(3, 2), seals.checkSpsSlot(1, 1)]).toEqual([
    true,
    false,
    false,
  ]);
  seals.onCpsSoulEquip(0, 1, 0, record(1, 3));
  seals.onCpsSoulEquip(0, 2, 0, record(2, 3));
  seals.onCpsSoulEquip(15, 3, 0, record(3, 1));
  // Slot 2 keeps grade 4 although grade 3 was composed, and the refused answer leaves slot 3
  // empty.
  expect([1, 2, 3].map(id => slot(id).soulSealEquip?.equipLv)).toEqual([3, 4, undefined]);
  // Composing is reported even if the worn seal stays, as for slot 2. A refusal shows its code and
  // raises no event.
  expect(told.slice(1)).toEqual([`${Events.sealComposed} 1`, `${Events.sealComposed} 2`, 'says 15']);
  expect(cps.gradeInfoArrInCpsView.map(({ grade }) => grade)).toEqual([2, 3, 4, 5, 6]);
  expect(cps.getTempSlotInfoArr(1, 3).map(({ isActive }) => isActive)).toEqual([
    ...[true, true, true],
    ...[false, false, false],
  ]);
});
