/*
 * Checks sorting and binary search in `ArrayUtils` on small lists. The `sortOn` cases share one
 * table, and each case sorts a fresh list of goods and compares the order of the ids, which also
 * shows whether equal prices keep their order.
 */
import { expect, test } from 'vitest';
import { ArrayUtils } from './ArrayUtils';

const { NUMERIC, DESCENDING } = ArrayUtils;

class Goods {
  constructor(
    readonly id: number | string,
    readonly price?: number | string,
    readonly sold = false,
  ) {}
  /**
   * For item 3 this is NaN, which NUMERIC sorts as 0.
   */
  get half() {
    return Number(this.price) / 2;
  }
}
const goods = () => [
  new Goods(1, '10'),
  new Goods(2, 9, true),
  new Goods(3),
  new Goods(4, 9),
  new Goods(5, 10),
];

// As strings, "10" comes before "9" and the missing price becomes "", which gives 3, 1, 5, 2, 4.
test.each<[string, string | string[], number | number[], number[]]>([
  ['numbers and numeric strings, with missing values as 0', 'price', NUMERIC, [3, 2, 4, 1, 5]],
  ['strings', 'price', 0, [3, 1, 5, 2, 4]],
  ['in descending order, and keeps the order of equal items', 'price', NUMERIC | DESCENDING, [1, 5, 2, 4, 3]],
  ['flags, then prices', ['sold', 'price'], [NUMERIC, NUMERIC | DESCENDING], [1, 5, 4, 3, 2]],
  ['values of getters', 'half', NUMERIC, [3, 2, 4, 1, 5]],
])('`sortOn` compares %s', (_name, keys, options, ids) => {
  const list = goods();
  // `toBe` requires the same array, sorted in place.
  expect(ArrayUtils.sortOn(list, keys, options)).toBe(list);
  expect(list.map(item => item.id)).toEqual(ids);
});

test('`sort` compares values as numbers with NUMERIC, and as strings without it', () => {
  expect(ArrayUtils.sort([10, 9, 100], NUMERIC)).toEqual([9, 10, 100]);
  expect(ArrayUtils.sort([10, 9, 100])).toEqual([10, 100, 9]);
});

test('`bisectInsert` keeps the list sorted, and `bisectFind` returns the first match', () => {
  const list: { key: number; name: string }[] = [];
  for (const [key, name] of [
    [3, 'a'],
    [1, 'b'],
    [3, 'c'],
    [2, 'd'],
  ] as const) {
    ArrayUtils.bisectInsert(list, { key, name }, 'key');
  }
  // The second 3, "c", lands behind "a", and `bisectFind` returns index 2, that of "a".
  expect(list.map(item => item.name).join('')).toBe('bdac');
  expect([1, 2, 3, 4].map(key => ArrayUtils.bisectFind(list, key, 'key'))).toEqual([0, 1, 2, -1]);
});
