/*
 * Takes a single map through adding, replacing, removing and clearing, so each check depends on
 * the state the previous one left.
 */
import { expect, test } from 'vitest';
import { HashMap } from './HashMap';

test('the size of a HashMap does not include keys without a value', () => {
  const map = new HashMap<string | null>();
  map.add(10, 'ten');
  map.add('2', 'two');
  // Replaces the value stored under the number 10, so the size stays 2.
  map.add('10', 'TEN');
  map.add('none', null);
  expect([map.length, map.keySet(), map.hasKey('none'), map.hasKey('toString')]).toEqual([
    2,
    ['2', '10', 'none'],
    false,
    false,
  ]);
  expect([map.removeKey('none'), map.removeKey(2), map.removeKey(2), map.length]).toEqual([
    null,
    'two',
    undefined,
    1,
  ]);
  map.clear();
  expect([map.length, map.valueSet()]).toEqual([0, []]);
});
