/*
 * Checks how `getCurNum` selects and totals equipment slots, using small hand-made slots. The
 * table passes its slots directly, so no game system is asked for them. The last test omits them
 * and stubs `com.HeroEquips` instead, so that the suit type decides which list is read. The
 * helpers at the top build the conditions and slots.
 */
import { expect, test } from 'vitest';
import { type SuitCondition, SuitConstD } from './SuitConstD';
import { stub } from './testing';

const conditions = (...pairs: [type: number, value: number][]): SuitCondition[] =>
  pairs.map(([type, value]) => ({ type, value }));
/**
 * `equip` stays a key of the slot even when it is undefined. The `in` check therefore still
 * recognises the kind, and a false `hasEquip` excludes the slot instead of letting it count like a
 * level record.
 */
const worn = (equip?: object, levels = {}) => ({ hasEquip: !!equip, equip, ...levels });
const times = <T>(count: number, item: T): T[] => Array(count).fill(item);

/**
 * Seven slots have an item, but the seventh has quality 4 and fails a required 5, so six match.
 */
const SIX_ORANGE = [...times(6, worn({ quality: 5 })), worn({ quality: 4 }), worn()];

// `isMeet` depends only on totals, so conditions of types 2 and 6 alone leave it true, even if no
// slot passes both.
test.each<[string, [number, number][], object[], boolean, Record<number, number>]>([
  [
    'six of eight slots match, and six are required',
    [
      [6, 5],
      [1, 6],
    ],
    SIX_ORANGE,
    true,
    { 6: 6, 1: 6 },
  ],
  [
    'six of eight slots match, and eight are required',
    [
      [6, 5],
      [1, 8],
    ],
    SIX_ORANGE,
    false,
    { 6: 6, 1: 6 },
  ],
  [
    'counts a slot only for the conditions before the first one that it fails',
    [
      [2, 50],
      [6, 5],
    ],
    [worn({ equipConditionLevel: 60, quality: 3 })],
    true,
    { 2: 1, 6: 0 },
  ],
  [
    'adds up values of items',
    [
      [3, 100],
      [5, 9],
      [17, 1],
    ],
    times(2, worn({ equipConditionLevel: 50, equipLv: 4 })),
    false,
    { 3: 100, 5: 8, 17: 0 },
  ],
  [
    'adds up levels of slots that are not empty',
    [
      [7, 5],
      [13, 4],
    ],
    [
      worn({}, { intensifyLv: 5, goddessFlLevelInfo: { level: 4 } }),
      worn({}),
      worn(undefined, { intensifyLv: 9 }),
    ],
    true,
    { 7: 5, 13: 4 },
  ],
  ['counts level records, which have no items', [[8, 6]], times(2, { gemLv: 3 }), true, { 8: 6 }],
  [
    "counts another player's slots, which only have the item",
    [
      [4, 1],
      [1, 1],
    ],
    [{ equip: { equipLv: 1 } }, { equip: undefined }],
    true,
    { 4: 1, 1: 1 },
  ],
  [
    'ignores closed slots of god equipment',
    [
      [11, 2],
      [1, 1],
    ],
    [
      { isOpen: false, godEquip: {}, gradeModuleInfo: { grade: 3 } },
      { isOpen: true, godEquip: {}, gradeModuleInfo: { grade: 1 } },
    ],
    false,
    { 11: 0, 1: 0 },
  ],
  [
    'ignores empty rune slots',
    [[1, 1]],
    [
      { isEmpty: true, item: undefined },
      { isEmpty: false, item: {} },
    ],
    true,
    { 1: 1 },
  ],
  [
    'counts soul seal slots without a seal if no ascension level is required',
    [[1, 2]],
    times(2, { soulSealEquip: undefined, rLv: 9 }),
    true,
    { 1: 2 },
  ],
  [
    'counts only slots with a soul seal if an ascension level is required',
    [
      [18, 2],
      [1, 1],
    ],
    [
      { soulSealEquip: undefined, rLv: 9 },
      { soulSealEquip: {}, rLv: 2 },
    ],
    true,
    { 18: 1, 1: 1 },
  ],
  ['is fulfilled if there are no conditions', [], [], true, {}],
  [
    'counts the slots with equipment for an unknown condition',
    [[99, 5]],
    [worn({}), worn()],
    true,
    { 99: 1 },
  ],
])('`getCurNum`: %s', (_, pairs, slots, isMeet, valueMap) => {
  expect(SuitConstD.getCurNum(1, conditions(...pairs), slots)).toEqual({ isMeet, valueMap });
});

test("`getCurNum` uses the player's own equipment if no slots are given", () => {
  stub('com.HeroEquips', {
    in: { getNormalEquipInfos: () => SIX_ORANGE, getEquipLevelInfos: () => [{ gemLv: 1 }] },
  });
  const count = (type: number, slots?: null) =>
    SuitConstD.getCurNum(type, conditions([1, 1]), slots).valueMap[1];
  // Types 1 and 14 read the seven worn items, and 4 reads the single level record. Type 3 reads a
  // system that isn't stubbed here, and 2 has no list, so both give 0.
  expect([1, 14, 4, 3, 2].map(type => count(type))).toEqual([7, 7, 1, 0, 0]);
  // Null falls back to the player's own equipment, just like an omitted argument.
  expect(count(1, null)).toBe(7);
});
