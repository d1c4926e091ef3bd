/*
 * Tests `SpiritCon` together with the real info classes, on small tables with one spirit, three
 * slots and six grades. Before each test, the tables, the bag, the exteriors and the player are
 * set up first, and then a new `SpiritCon` is created. A test calls the `on...` methods in place
 * of the server. It then compares the info objects, the events and messages in `told`, the
 * requests recorded by `player.requests` and the payments that reached `gate`.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { Item } from '#data/items';
import { stub, useMessages, useTables } from '#data/testing';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { GameService } from '#platform/core/remote/GameService';
import { ExteriorData } from '#player/growth/ExteriorData';
import type { SpiritEquip } from '#player/items/index';
import { stubPlayer, type TestPlayer } from '#player/testing';
import { SpiritCon } from './SpiritCon';
import { SpiritSysInfo } from './SpiritSysInfo';

const SAND = 1;
const MARROW = 2;
/** Returns the item ID of a piece of equipment. The player's level is too low to wear equipment of grade 6. */
const piece = (slotId: number, grade: number) => 100 * slotId + grade;
/**
 * `idx` is the position in the bag. It stays 0 where a test doesn't look the piece up there.
 */
const equip = (slotId: number, grade: number, idx = 0) =>
  Item.getItemObject(idx, piece(slotId, grade)) as SpiritEquip;

let player: TestPlayer;
let spirits: SpiritCon;
let bag: Record<number, number>;
let pieces: SpiritEquip[];
let exteriors: ExteriorData[];
let told: string[];
/**
 * Stands in for the payment step and doesn't run the callback it is given. Paid requests therefore
 * end here and don't show up in `player.requests`.
 */
const gate = vi.fn();

for (const code of [
  Events.spiritsLoaded,
  Events.spiritSent,
  Events.spiritSkillRaised,
  Events.spiritEquipWorn,
  Events.spiritEquipStrengthened,
  Events.spiritSoulRaised,
  Events.spiritEquipComposed,
  Events.spiritExteriorWorn,
] as const) {
  // The listeners are added once for all tests. They read the variable `told` when an event
  // arrives, so it is enough that `beforeEach` assigns a new array. An entry is the code followed
  // by the flattened values of the event, such as the spirit ID 1 and the slot ID 3 in `1 3`.
  App.addL(code, (data?: object) => void told.push([code, ...Object.values(data ?? {}).flat()].join(' ')));
}

const spirit = () => spirits.sysInfo.defaultInfo!;
const slot = (id: number) => spirit().getSlotInfoById(id)!;
/**
 * `forgeLv` is an index that starts at 1, not the level itself: in the tables below, index 1 is
 * level 5 and index 4 is level 8. `soulLv` works in the same way.
 */
const load = (worn: readonly (readonly [slotId: number, grade: number])[], forgeLv = 1) =>
  spirits.onLoadSpiritEquips(
    worn.map(([slotId, grade]) => ({ slotId, id: piece(slotId, grade), extra: '' })) as never,
    worn.map(([slotId]) => ({ slotId, forgeLv, soulLv: 1, awardLv: 4 })) as never,
  );

beforeEach(() => {
  gate.mockClear();
  told = [];
  bag = {};
  pieces = [];
  const ids = [1, 2, 3];
  const grades = [1, 2, 3, 4, 5, 6];
  const levels = [5, 6, 7, 8].map(level => ({ level, costNum: 2 }));
  useTables({
    HeroData: [{ id: 9, skillList: [] }],
    SoulTreasureData: [
      {
        id: 1,
        heroId: 9,
        wearNum: 3,
        datas: [5, 6, 6, 9].map((actConditions, at) => ({ skillLv: at + 1, actConditions })),
      },
    ],
    SoulStrengthenData: ids.map(id => ({ id, strengthenItem: SAND, datas: levels })),
    SoulInjectionData: ids.map(id => ({ id, injectionItem: MARROW, datas: levels })),
    // The first row is for the third slot. This slot needs no material at grade 1, so the page for composing doesn't
    // offer this grade.
    SoulSynthesizingData: [3, 1, 2].map(id => ({
      id,
      datas: grades.map(level => ({
        level,
        finalItem: piece(id, level),
        synthesizingItem: level > 1 || id === 1 ? piece(id, level - 1) : 0,
        costNum: 3,
      })),
    })),
    ItemData: ids.flatMap(slotId =>
      grades.map(equipLv => ({
        id: piece(slotId, equipLv),
        type: 3,
        subType: 51,
        equipPart: 74 + slotId,
        equipLv,
        ...(equipLv === 6 && { equipConditionLevel: 99 }),
      })),
    ),
    ExteriorData: [7, 8].map(id => ({ id, type: 4, datas: [{ level: 1 }] })),
  } as object);
  useMessages({});
  stub('NewFunction', { isOpen: () => true });
  stub('PlatformUtils', { costInterface: gate });
  stub('com.BagItems', {
    in: {
      // Reads `bag` at the time of the call, so a test can replace the whole object halfway
      // through.
      getItemNumByItemId: (id: number) => bag[id] ?? 0,
      // Gives the highest grade first, including pieces that the player's level doesn't allow.
      // Passing over those is left to the code under test.
      getItemByEquipPart: (part: number) =>
        pieces.filter(each => each.equipPart === part).sort((a, b) => b.equipLv - a.equipLv),
      getItemByIdx: (idx: number) => pieces.find(each => each.idx === idx),
    },
  });
  // Created anew for each test, because `SpiritCon` writes `level` and `isSelect` into these
  // objects.
  exteriors = [7, 8].map(id => new ExteriorData({ id, heroId: 0, datas: [{ level: 1 }] }));
  const avatarTrain = {
    getExteriorInfo: (id: number) => exteriors.find(each => each.id === id),
    refreshAllHero() {},
  };
  player = stubPlayer({ upSpiritId: 0, avatarTrain } as object);
  spirits = GameService.createGameCom(SpiritCon, player, true);
  vi.spyOn(Prompt, 'msgId').mockImplementation(id => void told.push(`says ${id}`));
});

test('raises no event before the server has sent all data of the spirit, and then one event for each change', () => {
  load([
    [1, 2],
    [2, 2],
  ]);
  // Two worn pieces are fewer than the `wearNum` of 3, so the spirit can't be sent into battle
  // yet. The third piece below changes that.
  expect([told, slot(1).strengthenInfo.lv, slot(1).awardLv, spirit().isCanUpBattle]).toEqual([
    [Events.spiritsLoaded],
    5,
    4,
    false,
  ]);
  spirits.onSpiritEquipChange(1, 3, piece(3, 5), '');
  expect([told.at(-1), slot(3).awardLv, spirit().isCanUpBattle]).toEqual([
    `${Events.spiritEquipWorn} 1 3`,
    5,
    true,
  ]);
  // The 2 means that the piece was taken off. `awardLv` stays at 5, because a reward once received
  // isn't lost with the equipment.
  spirits.onSpiritEquipChange(2, 3, 0, '');
  expect([slot(3).spiritEquip, slot(3).awardLv]).toEqual([undefined, 5]);
});

test("the slot with the lowest strengthening level determines the spirit's skill level, which can rise by several levels in one step", () => {
  load(
    [1, 2, 3].map(id => [id, 1] as const),
    2,
  );
  // A result other than 0 is a refusal. It shows message 15 and leaves the strengthening level as
  // it was.
  spirits.onUpSpiritEquipSlot(15, 1);
  expect([spirit().curSkillLv, spirit().isCanUpBattle]).toEqual([0, true]);
  spirits.onBattleSpirit(0, 1);
  // Index 2 is level 6 in all three slots. The conditions 5, 6 and 6 are met and 9 is not, which
  // gives skill level 3. The skill level was 0 before, since it counts only while the spirit is in
  // battle, and the jump from 0 to 3 raises a single event.
  expect([spirit().curSkillLv, spirit().isCanUpBattle]).toEqual([3, false]);
  expect(told.slice(1)).toEqual(['says 15', `${Events.spiritSkillRaised} 1`, `${Events.spiritSent} 0 1`]);
  spirits.sysInfo.set_upSpiritId(0);
  expect(spirit().curSkillLv).toBe(0);
});

test("wears the best equipment in the bag that the player's level allows", () => {
  load([
    [1, 4],
    [2, 2],
    [3, 2],
  ]);
  expect(spirit().minEquiped).toBe(slot(2).spiritEquip);
  // Only the piece at index 13 qualifies. Index 11 has grade 3 against the worn 4, 12 and 14 need
  // player level 99, and 15 merely equals the worn grade 2.
  pieces = [equip(1, 3, 11), equip(1, 6, 12), equip(2, 3, 13), equip(2, 6, 14), equip(3, 2, 15)];
  // Index 13 belongs to slot 2, so this call for slot 1 must not send anything.
  spirits.useSpiritEquip(1, 13);
  expect([spirits.autoWearSpiritEquip(), player.requests]).toEqual([true, [['useSpiritEquip', 2, 13]]]);
  pieces = [];
  expect(spirits.autoWearSpiritEquip()).toBe(false);
});

test('the worn equipment counts as one of the pieces that are needed to compose the next grade', () => {
  load([[1, 2]]);
  expect(spirits.cpsSysInfo.gradeInfoArrInCpsView.map(({ grade }) => grade)).toEqual([2, 3, 4, 5, 6]);
  const third = spirits.cpsSysInfo.getSlotInfo(3, 1)!;
  const asked = () => gate.mock.calls.at(-1)![0].itemArr;
  // Grade 3 costs three pieces of grade 2. One of them is worn, so the bag has to supply two:
  // holding one isn't enough, holding two is. The price stays at 2 in both cases.
  for (const held of [1, 2]) {
    bag = { [piece(1, 2)]: held };
    spirits.reqSynthEquip(1, 3);
    expect([third.canCompose(), asked().num]).toEqual([held === 2, 2]);
  }
  // Nothing is worn in slot 2, so all three pieces have to come from the bag.
  spirits.reqSynthEquip(2, 3);
  expect(asked().num).toBe(3);
  spirits.onSynthEquip(0, 1, 3, { id: piece(1, 3), extra: '' } as never);
  expect(told.slice(-2)).toEqual([`${Events.spiritEquipWorn} 1 1`, `${Events.spiritEquipComposed} 1 3`]);
  const active = spirits.cpsSysInfo.getTempSlotInfoArr(equip(1, 4), 2).filter(({ isActive }) => isActive);
  expect(active.map(({ grade }) => grade)).toEqual([1, 2, 3, 4]);
});

test('ignores requests for empty slots, and refuses requests for slots at the last level', () => {
  // Index 4 is the last strengthening level, while the soul level is still at index 1. That is why
  // only the soul request for slot 1 gets as far as the payment.
  load([[1, 1]], 4);
  spirits.upSpiritEquipSlot(2);
  spirits.reqLvUpSoul(2);
  spirits.reqBattleSpirit(1);
  spirits.upSpiritEquipSlot(1);
  spirits.reqLvUpSoul(1);
  expect([told.slice(1), player.requests]).toEqual([['says common_max_lv'], []]);
  expect(gate.mock.calls.map(([cost, , , { isHideIndex }]) => [isHideIndex, cost.itemArr])).toEqual([
    ['reqLvUpSoul', { itemId: MARROW, num: 2 }],
  ]);
});

test("marks the worn exterior in the list only for the player's own spirit", () => {
  load([]);
  const marks = () => exteriors.map(({ isSelect }) => isSelect);
  spirits.onSpiritFashionList([{ spiritId: 1, fashionId: 7, selected: true, lv: 1 }] as never);
  // An info object apart from the one in `spirits`. Selecting exterior 8 there must leave the
  // marks in the player's own list alone.
  const others = new SpiritSysInfo(true).defaultInfo!;
  others.selectedExteriorId = 8;
  expect([others.selectedExteriorId, marks()]).toEqual([8, [true, false]]);
  // Exterior 7 is already worn and 8 isn't active, so neither call sends anything. The third call
  // takes 7 off, which is sent as exterior 0.
  spirits.reqUpBattleSpiritFashion(1, 7);
  spirits.reqUpBattleSpiritFashion(1, 8);
  spirits.reqUpBattleSpiritFashion(1, 0, 7);
  expect([player.requests, spirit().curExteriorId]).toEqual([[['reqUpBattleSpiritFashion', 1, 0]], 7]);
  spirits.onUpBattleSpiritFashion(0, 1, 0);
  expect([marks(), told.at(-1)]).toEqual([[false, false], `${Events.spiritExteriorWorn} 0`]);
});
