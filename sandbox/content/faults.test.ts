/*
 * Feeds small, deliberately broken tables to `contentFaults` and compares the complete list of
 * messages, including their order. Tests of references, cycles and word counts use the invented
 * rules below through `faultsWith`; the others pass rules of real features, so they also depend on
 * those. Tables that appear in several parts are checked as one.
 */
import { expect, test } from 'vitest';
import type { TableRules } from '#data/tables';
import { rules as bossRules } from '#features/bosses/personal/tables';
import { rules as stoicRules } from '#features/companions/stoics/tables';
import { rules as storyRules } from '#hud/plot/tables';
import { contentFaults } from './faults';
import type { TablePart } from './table';

/**
 * A dotted path such as `levels.buffs` leads through lists. A target such as `AttData.name` means
 * that the reference holds a name and not an ID. The columns under `ends` must lead to an end and
 * never back to the same row.
 */
const rules = {
  refs: {
    PetData: { itemId: 'ItemData', 'levels.buffs': 'BuffData', stat: 'AttData.name' },
    AttData: { depend: 'AttData.name' },
  },
  ends: { AttData: ['depend'], PetData: ['next', 'levels.next'] },
  words: { digits: 3 },
};
/**
 * Adds the given parts to a few valid rows that cause no faults themselves, so each message in a
 * result comes from the parts of that test.
 */
const faultsWith = (...parts: object[]) =>
  contentFaults(
    [
      { table: 'ItemData', rows: [{ id: 1 }, { id: 2 }] },
      { table: 'BuffData', rows: [{ id: 'a' }, { id: 'b' }] },
      {
        table: 'AttData',
        rows: [
          { id: 1, name: 'hp', depend: ['base'] },
          { id: 2, name: 'base' },
        ],
      },
      ...parts,
    ] as TablePart[],
    [rules as TableRules],
  );

test('accepts empty references, and references inside lists', () => {
  // Covers the ways to leave a reference empty: 0, a missing field, an empty object and `null` in
  // a list. The chain 1, 2, 3 also shows that `next` may be long as long as it ends.
  const rows = [
    { id: 1, itemId: 2, levels: [{ buffs: ['a', 'b'] }, {}, null], stat: 'hp', next: 2 },
    { id: 2, itemId: 0, next: 3 },
    { id: 3 },
  ];
  expect(faultsWith({ table: 'PetData', rows })).toEqual([]);
});

test('reports references to missing rows, and keys that are used twice', () => {
  // `stat` is 2 on purpose: an attribute with that ID exists, but the column refers to names, so
  // it still counts as missing.
  const rows = [{ id: 7, itemId: 3, levels: [{ buffs: ['a', 'c'] }], stat: 2 }];
  expect(
    faultsWith(
      { table: 'PetData', rows },
      { table: 'ItemData', rows: [{ id: 2 }] },
      { table: 'PartyData', rows: [{ lv: 1 }, { lv: 1 }] },
      { table: 'SystemParamData', rows: { A: 1, B: 2 } },
      { table: 'SystemParamData', rows: { A: 1 } },
      { table: 'operation', rows: [{ id: 5, config: { items: [{ itemIds: [1, 9] }] } }] },
    ),
  ).toEqual([
    'ItemData has 2 twice',
    'PartyData has 1 twice',
    'SystemParamData has A twice',
    'PetData 7: itemId is 3, and ItemData has no such row',
    'PetData 7: levels.buffs is c, and BuffData has no such row',
    'PetData 7: stat is 2, and AttData has no such row',
    'operation 5: config.items.itemIds is 9, and ItemData has no such row',
  ]);
});

test('reports items that a preview shows, but that players can never get', () => {
  // Drop 1 gives item 7 directly and leads to drop 2, which gives money of type 3. `MoneyListData`
  // ties that money to item 13, so the preview may show 7 and 13, and 8 is left over.
  const parts: TablePart[] = [
    { table: 'ItemData', rows: [{ id: 13 }] },
    { table: 'MoneyListData', rows: [{ id: 3, itemId: 13 }] as never },
    {
      table: 'DropGroupData',
      rows: [
        { id: 1, data: [{ item: { id: 7 } }, { dropType: 2, drop: { id: 2 } }] },
        { id: 2, data: [{ dropType: 1, money: { type: 3 } }] },
      ],
    },
    { table: 'PersonalBossData', rows: [{ id: 5, dropId: 1, showRewardItem: [7, 13, 8] }] as never },
  ];
  // Has no rule for the item columns, so the absence of items 7 and 8 from `ItemData` doesn't add
  // messages.
  const refs = { PersonalBossData: { dropId: 'DropGroupData' } } as const;
  expect(contentFaults(parts, [{ refs, previews: bossRules.previews }])).toEqual([
    'PersonalBossData 5: showRewardItem shows item 8, which it never gives',
  ]);
});

test('reports rows that refer to each other in a circle', () => {
  // The circle runs through two different columns: `next` leads from 1 to 2, and `levels.next`
  // leads back.
  const pets = [
    { id: 1, next: 2 },
    { id: 2, levels: [{}, { next: 1 }] },
  ];
  // The smallest circle, a row that refers to itself. The message uses the name, because `depend`
  // refers to names.
  const attributes = [{ id: 3, name: 'pa', depend: ['pa'] }];
  expect(faultsWith({ table: 'PetData', rows: pets }, { table: 'AttData', rows: attributes })).toEqual([
    'AttData has a cycle: pa → pa',
    'PetData has a cycle: 1 → 2 → 1',
  ]);
});

test('reports lists with a wrong number of words', () => {
  // The second message has no entry under `words`, so its odd content must not be reported.
  const rows = [
    { id: 1, msgId: 'digits', msg: '一,二' },
    { id: 2, msgId: 'other', msg: ',' },
  ];
  expect(faultsWith({ table: 'MsgData', rows })).toEqual([
    'MsgData digits has 2 words, and the code needs 3',
  ]);
});

test('reports stories with unknown names', () => {
  // Task conditions occur in two forms, inside `params` or as `p_type` and `p_value`; task 10
  // exists and 11 doesn't. Step 3 may follow 1, as an untagged step goes by its position. Step 4
  // can't follow 3, because that step goes by its tag `met`.
  const steps = [
    { type: '402' },
    { type: '403', params: 'type:8,value:11' },
    { type: '403', p_type: 8, p_value: 10, after: '1', tag: 'met' },
    { type: '501', params: 'ui:BB', after: '3' },
  ];
  const parts: TablePart[] = [
    { table: 'TaskDataNew', rows: [{ id: 10 }] },
    { table: 'StoryData', rows: [{ id: 1, needTask: [10, 12], steps }] },
  ];
  expect(contentFaults(parts, [storyRules])).toEqual([
    'StoryData 1: needTask is 12, and TaskDataNew has no such row',
    'StoryData 1: step 1 has the unknown type 402',
    'StoryData 1: step 2 waits for the unknown task 11',
    "StoryData 1: step 4 has params that can't be parsed",
    'StoryData 1: step 4 should start after 3, but no step has this name',
  ]);
});

test('reports upgrades after which the player has less power', () => {
  // The attribute rows 1, 2 and 3 give 10, 20 and 4 `basePa`. The last two levels share `addAttId`
  // 2, so the loss at step 3 comes from the fields that level 3 lacks: `exp`, `baseAttId` and
  // `base`.
  const parts: TablePart[] = [
    {
      table: 'EquipRandomAttData',
      rows: [10, 20, 4].map((min, place) => ({
        id: place + 1,
        type: 5,
        att: [{ att: 'basePa', min, max: 0 }],
      })),
    },
    {
      table: 'ArmorLvData',
      rows: [
        { id: 1, exp: 20, addAttId: 1, baseAttId: 3, base: 10 },
        { id: 2, exp: 30, addAttId: 2, baseAttId: 3, base: 10 },
        { id: 3, addAttId: 2 },
      ],
    },
  ];
  expect(contentFaults(parts, [{ growth: stoicRules.growth }])).toEqual([
    'ArmorLvData, way 1: step 3 takes 36 power away',
  ]);
});
