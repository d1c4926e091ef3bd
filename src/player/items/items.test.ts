/*
 * Runs the item classes against small tables and compares names, attributes, power and conditions
 * with values worked out by hand. `make` adds a row to `rows`, loads the tables again and creates
 * the item with `Item.getItemObject`, so the row decides which class a test gets. Neighbours such
 * as `com.HeroEquips` are replaced with `stub` inside the tests that need them. Player, messages
 * and rows start afresh before each test, but `tables` is shared by the whole run.
 */
import { beforeEach, expect, test } from 'vitest';
import { stub, useMessages, useTables } from '#data/testing';
import { stubPlayer, type TestPlayer } from '../testing';
import { Equip, Item, JewelleryItem, RuneItem, SoulSealEquip, SpiritEquip, TalismanEquipItem } from '.';
import type { Stars } from './Equip';

const prop = (name: string, value: number) => ({ name, value });
const roll = (att: string, min: number, max?: number) => ({ att, min, max });
const short = (list: readonly { name: string; value: number }[]) =>
  list.map(({ name, value }) => `${name} ${value}`).join(', ');

/** Each point of hit, critical or parry gives 3 power. */
const attributes = [
  { id: 3, name: 'ability', type: 1, depend: ['hit', 'critical', 'parry'] },
  { id: 10, name: 'hit', cname: '命中', type: 2 },
  { id: 11, name: 'critical', cname: '暴击', type: 2 },
  { id: 12, name: 'parry', cname: '格挡', type: 2 },
  { id: 13, name: 'rate', cname: '伤害', type: 2, accuracy: 0.00001, attExplain: '伤害加成' },
];

/**
 * Starts at 1000, so the first item of a test gets the ID 1001, to which MoneyListData and
 * RuneData refer.
 */
let lastId: number;
let rows: object[];
let player: TestPlayer;

/** Creates an item with a new row in ItemData. */
function make<T extends Item = Item>(row: object, extra?: object | string): T {
  const id = ++lastId;
  rows.push({ id, name: '物', type: 1, subType: 0, ...row });
  useTables({ AttData: attributes, ItemData: rows, ...tables });
  // A string is passed on unchanged, so that tests can use malformed text.
  return Item.getItemObject(4, id, 2, typeof extra === 'string' ? extra : JSON.stringify(extra)) as T;
}

const tables = {
  EquipRandomAttData: [
    { id: 1, type: 4, att: [roll('hit', 10, 21), roll('critical', 7.5), roll('strange', 1.5, 2.5)] },
    { id: 2, type: 5, att: [roll('rate', 0.125), null, roll('parry', 0)] },
    { id: 3, type: 1, att: [roll('hit', 10, 20), roll('parry', 4)] },
    { id: 4, type: 2, att: [{ skill: 71 }, { skill: 72 }] },
    { id: 5, type: 3, att: [{ buff: 81 }, { buff: 82 }] },
    { id: 6, type: 5, att: [roll('critical', 30)] },
    { id: 7, type: 5, att: [roll('hit', 100)] },
  ],
  EquipAttGroupData: [
    { id: 1, randomAtt: [{ id: 3 }, { id: 1 }] },
    { id: 2, randomAtt: [{ id: 4 }] },
  ],
  MoneyListData: [{ id: 3, itemId: 1001 }],
  BuffDataNew: [{ id: 9, name: '灵光', desc: '护体' }],
  RuneData: [{ id: 1001, nextItemId: 1002 }],
};

beforeEach(() => {
  lastId = 1000;
  rows = [];
  player = stubPlayer({ level: 30, grade: 2, planId: 3 });
  useMessages({
    common_grade_desc: '{$0}转',
    common_level_desc: '{$0}级',
    common_nothing: '无',
    common_rune_type_cn: ',天,地',
    rune_type_cn_name: '{$0}字符文',
    rune_up_level_desc: '{$0} {$1} {$2}',
    wanted_grade_level: '丁,丙,乙',
  });
});

// The sub-type counts only together with the type: 51 gives SpiritEquip for type 3, but a plain
// Item for type 5.
test.each([
  [1, 7, Item],
  [3, 7, TalismanEquipItem],
  [3, 51, SpiritEquip],
  [3, 64, SoulSealEquip],
  [3, 1, Equip],
  [4, 0, RuneItem],
  [6, 0, JewelleryItem],
  [5, 51, Item],
])('creates the class for type %i and sub-type %i', (type, subType, kind) => {
  const item = make({ type, subType });
  expect(item.constructor).toBe(kind);
  expect(item).toMatchObject({ idx: 4, num: 2, fromId: 0 });
  expect(Equip.getItemObject(0, item.id)?.constructor).toBe(kind);
  // Currency 3 leads to item 1001, the one just made, yet a plain Item is expected even where that
  // row has its own class.
  expect(Item.getCurrencyItem(0, 3, 50)?.constructor).toBe(Item);
  expect([Item.getCurrencyItem(0, 4, 50), Item.getItemObject(0, 7)]).toEqual([undefined, undefined]);
});

test('an item without a row in ItemData has default values', () => {
  make({});
  const item = new Item(0, 7);
  expect(item).toMatchObject({
    name: '',
    type: 0,
    quality: 1,
    color: 0xffffff,
    listType: 0,
    misc: [],
    num: 0,
  });
  expect([item.itemColorName, item.wantedGradeStr, item.equipConditionLabel, item.ability]).toEqual([
    '',
    '',
    '',
    0,
  ]);
  expect(item.getBaseAtts()).toEqual([]);
});

// Keys without quotes are accepted too. The text 7 is valid JSON but no object, so `extra` stays
// undefined.
test.each([
  ['{"bind":true}', true],
  ['{bind:1,gtime:5}', true],
  ['{', false],
  ['7', false],
  ['', false],
])('reads the properties of a single item from the text %s', (extra, bind) => {
  const item = make({}, extra);
  expect([item.bind, item.extra === undefined]).toEqual([bind, !bind]);
});

// Without `fa`, each attribute has its minimum; with `fa`, positions without a number are left
// out. Hit at 5000 is 10 + 11 * 0.5 = 15.5, rounded up to 16. The name strange has no row in
// AttData, so its 1.5 isn't rounded.
test.each([
  ['the lowest values without random numbers', {}, 'hit 10, critical 8, strange 1.5'],
  ['values by the index of the attribute', { fa: { 0: 5000, 2: 10_000 } }, 'hit 16, strange 2.5'],
  ['the highest value', { fa: [10_000] }, 'hit 21'],
  ['no attributes for an empty list of random numbers', { fa: {} }, ''],
])('calculates base attributes from random numbers: %s', (_, extra, list) => {
  expect(short(make({ equipAtt: 1 }, extra).getBaseAtts())).toBe(list);
});

test('returns fixed attributes unchanged, with their names', () => {
  const item = make({ specialAtt: 2 });
  expect(item.getBaseAtts(1)).toEqual([]);
  expect(item.getBaseAtts(2)).toMatchObject([
    { name: 'rate', value: 0.125, cname: '伤害' },
    prop('parry', 0),
  ]);
});

// Hit at 2500 is 10 + 10 * 0.25 = 12.5, rounded up to 13. Row 4 holds skills, so its draw adds no
// attribute.
test.each([
  [
    'those that the server has selected',
    [
      { aid: 3, asel: 1, rand: 2500 },
      { aid: 4, asel: 1, rand: 0 },
    ],
    'hit 13',
  ],
  [
    'nothing for invalid indexes and IDs',
    [
      { aid: 3, asel: 3, rand: 0 },
      { aid: 99, asel: 1, rand: 0 },
    ],
    '',
  ],
  ['an empty list', [], ''],
])('returns random attributes: %s', (_, ra, list) => {
  // On its own, this group would give the preview "hit 20, parry 4". The expected lists show that
  // `ra` replaces the preview, even if it is empty.
  const equipAttGroup = [{ id: [1], rate: [1] }];
  expect(short(make({ equipAttGroup }, { ra }).getRandomAtts())).toBe(list);
});

// Group 2 leads to the skills of row 4 and adds nothing. Group 1 leads to row 3, where parry has
// no `max` and stays at 4. A rate of 0.5 in the first place empties the whole preview.
test.each([
  [
    'the best values of attributes that are certain',
    [{ id: [2, 1], rate: [1, 1] }, { rate: [1] }, { id: [1], rate: [0.5] }],
    'hit 20, parry 4',
  ],
  [
    'nothing if the first group is not certain',
    [
      { id: [1], rate: [0.5] },
      { id: [1], rate: [1] },
    ],
    '',
  ],
])('previews random attributes: %s', (_, equipAttGroup, list) => {
  expect(short(make({ equipAttGroup }).getRandomAtts())).toBe(list);
});

test('the server counts random skills from 1 and random buffs from 0', () => {
  // With `asel` 1, skills use index 0 and give 71, while buffs use index 1 and give 82. For buffs,
  // 2 is already past the end.
  const draws = [4, 5].map(aid => ({ aid, asel: 1, rand: 0 }));
  const item = make({}, { ra: draws });
  expect([item.getRandomSkills(), item.getRandomBuffs()]).toEqual([[71], [82]]);
  expect(make({}, { ra: [{ aid: 5, asel: 2 }] }).getRandomBuffs()).toEqual([]);
});

test('returns the grade of a wanted order, the condition for using an item, and the levels of a suit', () => {
  const item = make({ rewardLv: 3, equipConditionGrade: 1, suitLv: '1,5' });
  expect([item.wantedGradeStr, item.wantedGradeIcon, item.equipConditionLabel]).toEqual([
    '乙',
    'order_text_3',
    '1转',
  ]);
  expect(item.suitLvs).toEqual(['1', '5']);
  const plain = make({});
  expect([plain.wantedGradeStr, plain.wantedGradeIcon, plain.suitLvs]).toEqual([
    undefined,
    undefined,
    undefined,
  ]);
});

test('the power of an item is the sum for all its attribute lists, and is calculated only once', () => {
  // Hit 100 gives 300 power, critical 30 gives 90, and the drawn parry 4 gives 12.
  const equip = make<Equip>({ type: 3, equipAtt: 7, specialAtt: 6 }, { ra: [{ aid: 3, asel: 2, rand: 0 }] });
  expect(equip.ability).toBe(300 + 90 + 12);
  // Emptying the draws must not change the power, since the first read has stored it.
  equip.extra!.ra = [];
  expect(equip.ability).toBe(402);
  expect(make({ equipAtt: 7, specialAtt: 6 }).ability).toBe(300);
});

// The numbers lie at the edges of the ranges; 16, 30 and 91 belong to none of them.
test.each([
  [8, 'isNormalEquip'],
  [9, 'isRingEquip'],
  [10, 'isRingEquip'],
  [11, 'isSealEquip'],
  [12, 'isSamsaraEquip'],
  [15, 'isSamsaraEquip'],
  [16, ''],
  [30, ''],
  [31, 'isPromoteEquip'],
  [90, 'isPromoteEquip'],
  [91, ''],
])('for `equipPart` %i, only the property "%s" is true', (equipPart, kind) => {
  const equip = make<Equip>({ type: 3, equipPart });
  const kinds = ['isNormalEquip', 'isRingEquip', 'isSealEquip', 'isSamsaraEquip', 'isPromoteEquip'] as const;
  expect(kinds.filter(each => equip[each]).join()).toBe(kind);
});

// The player has level 30, grade 2 and `planId` 3. Part 31 compares `equipLv` with `getMaxEquipLv`
// and ignores level 99. Soul seal equipment ignores `wakeLv`, but spirit equipment needs the
// level, although its part 75 also lies between 31 and 90.
test.each([
  [{ equipConditionLevel: 30, equipConditionGrade: 2 }, true],
  [{ equipConditionLevel: 31 }, false],
  [{ equipConditionGrade: 3 }, false],
  [{ wakeLv: 3 }, true],
  [{ wakeLv: 4 }, false],
  [{ equipPart: 31, equipLv: 3, equipConditionLevel: 99 }, true],
  [{ equipPart: 31, equipLv: 4 }, false],
  [{ equipPart: 81, subType: 64, wakeLv: 99, equipLv: 99 }, true],
  [{ equipPart: 75, subType: 51, equipConditionLevel: 99 }, false],
])('`canUse` for equipment with %o is %s', (row, canUse) => {
  stub('com.PromoteCon', { in: { getMaxEquipLv: (slot: number) => (slot === 31 ? 3 : 0) } });
  expect(make({ type: 3, ...row }).canUse).toBe(canUse);
});

test('`getBaseAtts` adds the attributes of the diamond in the equipment', () => {
  const diamond = make({ equipAtt: 7, specialAtt: 6 });
  const equip = make<Equip>({ type: 3, equipAtt: 1 }, { fa: [0], diamond: diamond.id });
  // The equipment gives 10 and the diamond 100. Only position 0 has a number in `fa`, so the rest
  // of row 1 is left out.
  expect(short(equip.getBaseAtts())).toBe('hit 110');
  expect(short(equip.getBaseAtts(2))).toBe('critical 30');
  expect(short(equip.getBaseAtts(1, false))).toBe('hit 10');
  expect(short(make<Equip>({ type: 3, equipAtt: 7 }, { diamond: 5 }).getBaseAtts())).toBe('hit 100');
});

test('`canWear` accepts items that are better than the worn one, and fills empty slots only if allowed', () => {
  // Level 99 is above the player's 30, so the results below also show that `canWear` doesn't check
  // the level.
  const equip = make<Equip>({ type: 3, equipPart: 1, equipConditionLevel: 99 });
  stub('com.HeroEquips', { in: undefined });
  expect([equip.canWear(), equip.canWear(true)]).toEqual([false, true]);
  const slot = { hasEquip: true, checkChangeByEquip: (): Equip | undefined => equip };
  stub('com.HeroEquips', { in: { getEquipInfoBySlotId: () => slot } });
  expect(equip.canWear()).toBe(true);
  // The slot is occupied and offers no change, so the permission to fill empty slots makes no
  // difference.
  slot.checkChangeByEquip = () => undefined;
  expect([equip.canWear(true)]).toEqual([false]);
});

// `equipAtt` 7 gives 300 power. In the first row the higher colour still wins; with equal colours
// the power decides. Equal items are better in both directions. In the last row, the item with
// colour 7 needs level 99, and both directions are true.
test.each([
  [{ color: 6 }, { color: 5, equipAtt: 7 }, true, false],
  [{ color: 6 }, { color: 6, equipAtt: 7 }, false, true],
  [{ color: 3 }, { color: 5, equipAtt: 7 }, false, true],
  [{ color: 4 }, { color: 4 }, true, true],
  [{ color: 4 }, { color: 7, equipConditionLevel: 99 }, true, true],
])('`selfIsBetter` compares equipment with %o and %o', (one, two, isBetter, isWorse) => {
  const a = make<Equip>({ type: 3, ...one });
  const b = make<Equip>({ type: 3, ...two });
  expect([a.selfIsBetter(b), b.selfIsBetter(a), a.selfIsBetter(undefined)]).toEqual([
    isBetter,
    isWorse,
    true,
  ]);
});

test('`getTotalBaseAtts` adds random attributes, and stars if the item is worn', () => {
  // Draws hit 10, parry 4 and hit 20. The expected random value of hit is 20, not the sum 30, and
  // parry, which the base attributes lack, doesn't appear. Stars then add 1 + 2, which gives 23.
  const ra = [1, 2, 1].map((asel, place) => ({ aid: 3, asel, rand: place * 5000 }));
  const equip = make<Equip>({ type: 3, subType: 50, equipAtt: 7, specialAtt: 6 }, { ra });
  const stars: Stars = {
    getStarExpAtts: () => [prop('hit', 1), prop('parry', 1)],
    getStarLvAtts: () => [prop('hit', 2)],
  };
  const hit = (randomValue: number) => [{ name: 'hit', cname: '命中', baseValue: 100, randomValue }];
  stub('com.HeroEquips', {
    in: { getEquipInfoBySlotId: () => ({ equip }), getStarInfoBySlotId: () => stars },
  });
  expect(equip.getTotalBaseAtts()).toEqual(hit(23));
  expect(stars.getStarExpAtts()[0].value).toBe(1);
  // A different item is worn now, so the stars count only if they are passed as an argument.
  stub('com.HeroEquips', { in: { getEquipInfoBySlotId: () => ({ equip: make({ type: 3 }) }) } });
  expect(equip.getTotalBaseAtts(1)).toEqual(hit(20));
  expect(equip.getTotalBaseAtts(1, stars)).toEqual(hit(23));
  expect([short(equip.getTotalBaseAtts(2) as any), equip.getTotalBaseAtts(3)]).toEqual(['critical 30', []]);
});

test('spirit equipment also gives the attributes of its slot for each grade', () => {
  // Powers of ten make each grade visible in the sum: grades 1 to 3 give 10 + 100 + 1000 = 1110.
  const slotAt = (grade: number) => ({
    atts: [prop('hit', grade)],
    specialAtts: [prop('parry', 10 ** grade)],
    buffId: grade,
  });
  const getGradeInfoByGrade = (grade: number) =>
    grade < 4
      ? { getSlotInfoBySlotId: (slot: number) => (slot === 1 ? slotAt(grade) : undefined) }
      : undefined;
  stub('com.SpiritCon', { in: { cpsSysInfo: { getGradeInfoByGrade } } });
  const spirit = make<SpiritEquip>({ type: 3, subType: 51, equipPart: 75, equipLv: 3, equipAtt: 7 });
  // `slotId` is 75 - 74 = 1, while `equipPart` stays 75, so both kinds are true at once.
  expect([spirit.slotId, spirit.isNormalEquip, spirit.isPromoteEquip, spirit.buffId]).toEqual([
    1,
    true,
    true,
    3,
  ]);
  expect([short(spirit.getBaseAtts()), short(spirit.specialAtts)]).toEqual(['hit 103', 'parry 1110']);
  expect(short(spirit.totalAtts)).toBe('hit 103, parry 1110');
  expect(spirit.ability).toBe(3 * (103 + 1110));
  // There is no data for grade 4, so even the item's own hit 100 is left out.
  const late = make<SpiritEquip>({ type: 3, subType: 51, equipPart: 75, equipLv: 4, equipAtt: 7 });
  expect([late.getBaseAtts(), late.buffId, late.getTotalBaseAtts()]).toEqual([[], undefined, []]);
});

test.each([
  [4, 1, true],
  [2, 4, false],
  [2, 5, true],
])('`isBetter` for a talisman with `equipPart` %i and quality %i is %s', (equipPart, color, isBetter) => {
  // Kinds 1 to 3 are worn with quality 4, and two slots are free. Kind 4 is therefore better even
  // with quality 1, while kind 2 must exceed quality 4.
  const worn = [1, 2, 3, 0, 0].map(part => ({ isEmpty: !part, equipPart: part, quality: part && 4 }));
  stub('com.TalismanCon', { in: { viewGetSlotList: () => worn } });
  const talisman = make<TalismanEquipItem>({ type: 3, subType: 7, equipPart, color });
  expect(talisman.isBetter).toBe(isBetter);
  // Fills the free slots and changes all kinds to 11 to 15, so neither a free slot nor a worn
  // talisman of the same kind is left.
  for (const [index, slot] of worn.entries()) Object.assign(slot, { isEmpty: false, equipPart: index + 11 });
  expect(talisman.isBetter).toBe(false);
});

test('returns whether a talisman is locked, and the name and description of its buff', () => {
  const talisman = (useBuff: number, extra?: object) =>
    make<TalismanEquipItem>({ type: 3, subType: 7, useBuff }, extra);
  expect([talisman(0).isLock, talisman(0, { lock: 1 }).isLock]).toEqual([false, true]);
  expect([talisman(9).buffName, talisman(9).buffDesc, talisman(8).buffName]).toEqual(['灵光', '护体', '无']);
});

test('returns names, amounts and attributes of runes', () => {
  // The ID is 1001, whose row in RuneData names a next item. The total is 100 from the base
  // attribute plus 10 from the draw, and 110 * 3 = 330 power.
  const rune = make<RuneItem>(
    { type: 4, runeType: 2, equipLv: 4, equipAtt: 7 },
    { ra: [{ aid: 3, asel: 1, rand: 0 }] },
  );
  expect([rune.typeText, rune.numDesc, rune.hasNext]).toEqual(['地字符文', '地字符文 8 4', true]);
  expect([short(rune.getTotalBaseAtts()), rune.ability]).toEqual(['hit 110', 330]);
  // Type 9 is past the end of the list, and a missing `equipLv` counts as 0, so the number is 2 **
  // -1 = 0.5.
  const other = make<RuneItem>({ type: 4, runeType: 9 });
  expect([other.typeText, other.numDesc, other.hasNext]).toEqual(['', ' 0.5 0', false]);
});

test.each([
  [0.1234, '伤害加成+12.3%'],
  [0.12345, '伤害加成+12.3%'],
  [0.05, '伤害加成+5%'],
  [1.001, '伤害加成+100.1%'],
])('describes jewellery with the attribute value %d', (min, text) => {
  // Hit comes first to show that the last attribute is described. `tables` isn't rebuilt, so the
  // row stays replaced; the test of fixed attributes needs the former row and must run earlier.
  tables.EquipRandomAttData[1] = { id: 2, type: 5, att: [roll('hit', 1), roll('rate', min)] };
  expect(make<JewelleryItem>({ type: 6, equipAtt: 2 }).getPropDes()).toBe(text);
  expect(make<JewelleryItem>({ type: 6 }).getPropDes()).toBe('');
});

test("`canUse` depends on the player's level", () => {
  const item = make({ equipConditionLevel: 40 });
  expect(item.canUse).toBe(false);
  // The level is read on each call, so the same item becomes usable, unlike the power, which is
  // stored.
  player.level = 40;
  expect(item.canUse).toBe(true);
  stub('com.Player', { in: undefined });
  expect(item.canUse).toBe(false);
});
