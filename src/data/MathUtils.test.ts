/*
 * Checks the grid helpers on small literal grids and the random helper on repeated draws.
 * `flipLR`, `flipUD` and `swapItem` change the grid they receive, so their tests look at it
 * afterwards, while `toColumnPriority` is judged by its return value.
 */
import { expect, test } from 'vitest';
import { MathUtils } from './MathUtils';

test('`flipLR` and `flipUD` mirror a grid', () => {
  const grid = [[1, 2, 3], [4, 5], []];
  MathUtils.flipLR(grid);
  expect(grid).toEqual([[3, 2, 1], [5, 4], []]);
  MathUtils.flipUD(grid);
  expect(grid).toEqual([[], [5, 4], [3, 2, 1]]);
});

test('`toColumnPriority` reads a grid column by column, and writes its elements row by row', () => {
  expect(MathUtils.toColumnPriority(['abc', 'def'].map(row => [...row]))).toEqual([[...'adb'], [...'ecf']]);
  // The longest row sets three columns. 'd' in row 2, column 0 gets place 0 * 3 + 2 = 2, the end
  // of the first new row.
  expect(MathUtils.toColumnPriority([['a', 'b', 'c'], undefined, ['d']])).toEqual([
    ['a', undefined, 'd'],
    ['b', undefined, undefined],
    ['c', undefined, undefined],
  ]);
  expect(MathUtils.toColumnPriority(undefined)).toBeUndefined();
});

test('`swapItem` swaps two elements of nested lists', () => {
  const swapped = (...paths: [number | number[], number | number[]]) => {
    const grid = [
      ['a', 'b'],
      ['c', 'd'],
    ];
    MathUtils.swapItem(grid, ...paths);
    return JSON.stringify(grid).replace(/\W/g, '');
  };
  expect([swapped([0, 1], [1, 0]), swapped(0, 1), swapped([0, 1], [1]), swapped([5, 1], [0, 0])]).toEqual([
    'acbd',
    'cdab',
    'abcd',
    'abcd',
  ]);
});

test('`randInt` includes both limits, which can be in any order', () => {
  // With 200 draws from four values, missing one by chance is practically impossible.
  const seen = new Set(Array.from({ length: 200 }, () => MathUtils.randInt(5, 2)));
  expect([...seen].sort()).toEqual([2, 3, 4, 5]);
});
