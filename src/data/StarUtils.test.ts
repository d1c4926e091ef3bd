/*
 * Checks the star rows as lists of symbols: tiered rows are compared as joined text, and plain
 * rows through the collection stored on the list.
 */
import { expect, test } from 'vitest';
import type { ListCollection } from '#platform/kit/ListCollection';
import { StarUtils } from './StarUtils';

// 9 stars fill one tier of seven and put 2 in the next, drawn with '3'. 14 shows a full second
// tier, and 30 stays with the last symbol.
test.each([
  [9, '3311111'],
  [7, '2222222'],
  [14, '3333333'],
  [0, '1111111'],
  [30, '4411111'],
])('`setStarData_Mul` returns the row for %d stars in tiers of seven', (value, row) => {
  expect(StarUtils.setStarData_Mul(undefined, value, 1, 7, '1', ['2', '3', '4']).join('')).toBe(row);
  const lit = row.replaceAll('1', '');
  expect(StarUtils.setStarData_Mul(undefined, value, 1, 7, '1', ['2', '3', '4'], false).join('')).toBe(lit);
});

test('`setStarData` shows stars in a list, and reuses the collection of the list', () => {
  const list: { collection?: ListCollection } = {};
  StarUtils.setStarData(list, 3, 1, 5);
  const { collection } = list;
  expect([...collection!]).toEqual([1, 1, 1, 0, 0]);
  StarUtils.setStarData(list, 1, 1, 2, 'off', 'on');
  expect([list.collection === collection, ...collection!]).toEqual([true, 'on', 'off']);
});
