/*
 * Tests the record helpers on small literals that mix whole-number keys, other keys, null values
 * and ids of different types. Key order matters throughout, because it decides which entry counts
 * as the first match.
 */
import { expect, test } from 'vitest';
import { ObjectUtils } from './ObjectUtils';

/**
 * Builds a new record for each call, so a removal in one check can't affect another.
 */
const heroes = (): Record<string, any> => ({ b: { id: 7 }, 10: { id: '7' }, 2: { id: 8 }, a: null });

test('ObjectUtils returns whole-number keys before all other keys', () => {
  expect(ObjectUtils.getKeys(heroes())).toEqual(['2', '10', 'b', 'a']);
  expect(ObjectUtils.getValues(heroes(), 'id')).toEqual([8, '7', 7, undefined]);
  expect([ObjectUtils.getCount(heroes()), ObjectUtils.isEmpty({}), ObjectUtils.isEmpty(heroes())]).toEqual([
    4,
    true,
    false,
  ]);
});

test('find and remove compare a value or one of its fields, and treat 7 and "7" as equal', () => {
  const record = heroes();
  // Both "10" and "b" match 7, but "10" is a whole number and therefore comes first.
  expect(ObjectUtils.find(record, 7, 'id')).toBe('10');
  // Unlike `==`, the comparison does not treat 0 and an empty string as equal.
  expect(ObjectUtils.find({ x: 0 }, '')).toBeUndefined();
  expect(ObjectUtils.remove(record, '9', 'id')).toBe(0);
  expect(ObjectUtils.remove(heroes(), '7', 'id')).toBe(1);
  // The removal above worked on a separate record, so both matches, "10" and "b", are still here.
  expect(ObjectUtils.remove(record, '7', 'id', true)).toBe(2);
  expect(ObjectUtils.getKeys(record)).toEqual(['2', 'a']);
});

test('`clone` copies fields and getters, and nested values only with `deep`', () => {
  class Item {
    atts = [{ value: 1 }];
    extra = null;
    get power() {
      return this.atts.length * 10;
    }
  }
  const item = new Item();
  const flat = ObjectUtils.clone(item);
  // The getter lives on the prototype, yet its result, 1 * 10, becomes an ordinary field of the
  // copy.
  expect(flat).toEqual({ atts: [{ value: 1 }], extra: null, power: 10 });
  expect(flat.atts).toBe(item.atts);
  const deep = ObjectUtils.clone(item, true);
  deep.atts[0].value = 2;
  expect(item.atts[0].value).toBe(1);
});

test('clone and merge accept circular references and never change the prototype', () => {
  // `JSON.parse` creates an own property named "__proto__". Copying it by plain assignment would
  // replace the prototype, and `isGm` would then be readable on the copy.
  const hostile = JSON.parse('{"__proto__": {"isGm": true}}');
  hostile.self = hostile;
  const copy = ObjectUtils.clone(hostile, true);
  expect(copy.self).toBe(copy);
  expect([copy.isGm, ObjectUtils.merge({} as any, hostile).isGm]).toEqual([undefined, undefined]);
});

test('`merge` changes the target or, with `copy`, returns a changed copy', () => {
  const target = { a: 1, b: 1 };
  expect(ObjectUtils.merge(target, { b: 2 }, true)).toEqual({ a: 1, b: 2 });
  expect(target.b).toBe(1);
  expect(ObjectUtils.merge(target, { b: 2 })).toBe(target);
});

// The columns are value, depth, bare and expected text. Each nested level uses up one depth, and
// at 0 the contents shrink to "..". Fields are sorted, so `a` precedes `b` although it was added
// later.
test.each<[unknown, number, boolean, string]>([
  [null, 0, false, 'null'],
  [Number.NaN, 0, false, 'NaN'],
  ['a"', 0, false, '"a\\""'],
  [() => 1, 0, false, '<Function>'],
  [[], 0, false, '[]'],
  [[1], 0, false, '[..]'],
  [{ b: [1, 2], a: { c: 1 } }, 1, false, '{a:{..}, b:[..]}'],
  [{ b: [1, 2], a: true }, 2, true, 'a:true, b:[1, 2]'],
  [{}, 0, true, ''],
  [{ a: 1 }, 0, true, '..'],
])('`formatString(%j, %i, %j)` returns %s', (value, depth, bare, text) => {
  expect(ObjectUtils.formatString(value, depth, bare)).toBe(text);
});
