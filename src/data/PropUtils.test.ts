/*
 * Runs the attribute helpers against small tables that are set up again before each test; the
 * `accuracy` of an AttData row decides whether a value is treated as a rate. The tests of the list
 * helpers pass the same `list` and `map` to successive calls, because elements are found through
 * `map` and new ones are entered in both. The formatting test also needs messages and the
 * initialised style singleton, in that order.
 */
import { beforeEach, expect, test } from 'vitest';
import { PropStyleFormAndStroke } from './PropStyleFormAndStroke';
import { type Prop, type PropStep, PropUtils } from './PropUtils';
import { useMessages, useTables } from './testing';

beforeEach(() => {
  // 'gone' has no row in AttData, so its step falls back to 1 and its name doubles as its label.
  // Row 6 has a type that isn't read for attributes, and row 7 has no `att`.
  useTables({
    AttData: [
      { id: 1, name: 'pa', cname: '攻击', type: 0 },
      { id: 2, name: 'pd', cname: '防御', type: 0 },
      { id: 3, name: 'hitRate', cname: '命中率', type: 0, accuracy: 0.0001 },
    ],
    EquipRandomAttData: [
      { id: 4, type: 4, att: [{ att: 'pa', min: 1.5 }, null, { att: 'hitRate', min: 0.01 }] },
      { id: 5, type: 5, att: [{ att: 'pd' }, { att: 'gone', min: 2 }] },
      { id: 6, type: 6, att: [{ att: 'pa', min: 1 }] },
      { id: 7, type: 5 },
    ],
  });
});

// In floating point, 0.07 / 0.01 is slightly above 7, so it is raised to 8 steps. -0.5 is rounded
// to -0, which `toBe` tells apart from 0, so the final `|| 0` matters. A step of 0 counts as 1.
test.each([
  [0.07, 0.01, 0.08],
  [3, 1, 3],
  [0.0003, 0.0001, 0.0003],
  [-2.5, 1, -2],
  [-0.5, 1, 0],
  [1.2, 0, 2],
  [undefined, undefined, 0],
])('`getCeilValue` rounds %s up to a multiple of %s, which is %s', (value, step, raised) => {
  expect(PropUtils.getCeilValue(value, step)).toBe(raised);
});

// 0.1234 becomes 1234 ten-thousandths, and dividing by 100 gives 12.34. Zero skips this scaling
// but keeps the percent sign. 'none' is an unknown attribute, so it is written as a plain number.
test.each([
  [0.1234, 'hitRate', '12.34%'],
  [0.009, 'hitRate', '0.9%'],
  [0.5, 'hitRate', '50%'],
  [0, 'hitRate', '0%'],
  [1500, 'pa', '1500'],
  [1.5, 'none', '1.5'],
  [undefined, 'pa', '0'],
])('`getCeilValueString` writes %s of the attribute %s as %s', (value, name, text) => {
  expect(PropUtils.getCeilValueString(value, name)).toBe(text);
});

test('`getPropsByCfg` rounds values up, and removes attributes without a name', () => {
  const cfg = [
    { property: 'pa', num: 1.2 },
    { property: '', num: 3 },
    { property: 'hitRate', num: 0.05 },
  ];
  expect(PropUtils.getPropsByCfg(cfg)).toEqual([
    { name: 'pa', value: 2 },
    { name: 'hitRate', value: 0.05 },
  ]);
  expect(PropUtils.getPropsByValue([{ name: 'pd', value: 0.1 }])).toEqual([{ name: 'pd', value: 1 }]);
  // Unlike `getPropsByCfg`, these two keep the record without a name and don't round 1.2 up.
  expect(PropUtils.getPropValueList(cfg)).toEqual([1.2, 3, 5]);
  expect(PropUtils.getPropValueStringList(cfg)).toEqual(['1.2', '3', '5%']);
});

test('`getPropsByRandomAttId` reads lists with and without fixed positions', () => {
  // 1.5 * 2.5 = 3.75 is raised to 4, while 0.01 * 2.5 = 0.025 already fits the step 0.0001. The
  // null entry leaves a gap, so 'hitRate' keeps position 2.
  const byPlace = PropUtils.getPropsByRandomAttId(4, 2.5);
  expect(byPlace).toEqual([
    { name: 'pa', cname: '攻击', value: 4, maxvalue: 0 },
    undefined,
    { name: 'hitRate', cname: '命中率', value: 0.025, maxvalue: 0 },
  ]);
  expect(PropUtils.getPropsByRandomAttId(5)).toEqual([
    { name: 'pd', cname: '防御', value: 0 },
    { name: 'gone', cname: 'gone', value: 2 },
  ]);
  // 0 skips the lookup, and 8 has no row.
  for (const id of [0, 6, 7, 8]) expect(PropUtils.getPropsByRandomAttId(id)).toEqual([]);
});

test('`addPropToList` adds values to a list, and `delPropToList` subtracts them', () => {
  const list: Prop[] = [];
  const map = {};
  const worn = { name: 'pa', cname: '攻击', value: 10, color: 'red' };
  // New records are copied into the list, so later sums don't reach `worn`, which still has 10 at
  // the end.
  PropUtils.addPropToList(list, map, [worn, { name: 'pd', value: 5 }]);
  PropUtils.addPropToList(list, map, [{ name: 'pa', value: 7, nextValue: 2 } as Prop]);
  expect(list).toEqual([
    { ...worn, value: 17, nextValue: 2 },
    { name: 'pd', value: 5 },
  ]);
  // `more` is missing from the element and 'hp' from the map, so both are ignored.
  PropUtils.delPropToList(list, map, [{ name: 'pa', value: 17, more: 1 } as Prop, { name: 'hp', value: 1 }]);
  expect(list[0]).toEqual({ ...worn, value: 0, nextValue: 2 });
  expect(worn.value).toBe(10);
});

test('`delTwoPropList` calculates the increase at the next level', () => {
  const list: PropStep[] = [];
  const map = {};
  PropUtils.delTwoPropList(list, map, [
    { name: 'pa', value: 10 },
    { name: 'pd', value: 4 },
  ]);
  // 'pa' gets 15 as its next value and 15 - 10 = 5 as its gain. 'pd' is absent from the next level
  // and keeps a gain of 0 instead of -4. 'hp' is new, so it starts from 0.
  PropUtils.delTwoPropList(
    list,
    map,
    [
      { name: 'pa', value: 15 },
      { name: 'hp', value: 3 },
    ],
    true,
  );
  expect(list).toEqual([
    { name: 'pa', value: 10, nextValue: 5, realNextValue: 15 },
    { name: 'pd', value: 4, nextValue: 0, realNextValue: 0 },
    { name: 'hp', value: 0, nextValue: 3, realNextValue: 3 },
  ]);
});

test('`comparePropToList` adds changes to the next value of each attribute', () => {
  const list: PropStep[] = [];
  const map = {};
  PropUtils.comparePropToList(list, map, [{ name: 'pa', value: 10 }]);
  PropUtils.comparePropToList(
    list,
    map,
    [
      { name: 'pa', value: 4 },
      { name: 'pd', value: 2 },
    ],
    true,
  );
  // Without an earlier `nextValue`, the sum starts from `value`: 10 + 4 = 14, and then 14 - 1 =
  // 13.
  PropUtils.comparePropToList(list, map, [{ name: 'pa', value: 1 }], false, true);
  expect(list).toEqual([
    { name: 'pa', value: 10, nextValue: 13 },
    { name: 'pd', value: 0, nextValue: 2 },
  ]);
});

test('`mergePropList` adds the values of records with the same name to the first one', () => {
  const first = { name: 'pa', value: 10 };
  // NaN counts as 0, so 'pd' ends with 5.
  const rest = [
    { name: 'pd', value: Number.NaN },
    { name: 'pa', value: 7 },
    { name: 'pd', value: 5 },
  ];
  const merged = PropUtils.mergePropList([first, ...rest]);
  expect(merged).toEqual([
    { name: 'pa', value: 17 },
    { name: 'pd', value: 5 },
  ]);
  // The sum is written into the caller's own record, not into a copy.
  expect(merged[0]).toBe(first);
});

test('`addListDataStyle` adds the style and further fields to the elements of a list', () => {
  const list = [{ name: 'pa' }, { name: 'pd' }];
  // Only the presence of the key `index` matters: its value 'any' is overwritten by the position.
  const styled = PropUtils.addListDataStyle(list, 60, { redPointType: 8, index: 'any' });
  expect(styled).toEqual([
    { name: 'pa', style: 60, redPointType: 8, index: 0 },
    { name: 'pd', style: 60, redPointType: 8, index: 1 },
  ]);
  expect([styled[0] === list[0], styled === list]).toEqual([true, false]);
  expect(PropUtils.addListDataStyle([{ a: 1 }])).toEqual([{ a: 1 }]);
  expect(PropUtils.buildStyleArr(list, 4)).toEqual([{ style: 4 }, { style: 4 }]);
});

test('`getPropStrByArr` formats attribute lines with the template of a style', () => {
  // The messages must exist before `init`, which copies the text for the highest level into the
  // templates.
  useMessages({ common_att_bound_symbol_1: '+', common_max_lv: '已满级' });
  PropStyleFormAndStroke.instance.init();
  // A `value` of 0 falls through to `baseValue`, so the first line shows 12. The last record has
  // no name at all and gives an empty line, hence the trailing line break.
  const lines = [
    { name: 'pa', value: 0, baseValue: 12, extraValue: 3 },
    { property: 'hitRate', num: 0.05 },
    { cname: '名', cvalue: '很多' },
    { name: 'pd' },
    { value: 5 },
  ];
  expect(PropUtils.getPropStrByArr(lines)).toBe('攻击+12\n命中率+5%\n名+很多\n防御+0\n');
  expect(PropUtils.getPropStrByArr(lines.slice(0, 1), 54)).toBe('{color:#9B9B9B}攻击+12+3{/color}');
  expect(PropUtils.getPropStrByArr(lines.slice(0, 1), 31)).toBe('{color:#368308}已满级{/color}');
  expect(PropUtils.getPropStrByArr(lines.slice(0, 1), 99)).toBe('');
  expect(PropStyleFormAndStroke.instance.AttStroke).toMatchObject({ STYLE_24: 2, STYLE_35: 0 });
});
