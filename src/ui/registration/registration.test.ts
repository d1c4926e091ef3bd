/*
 * Pins the number of names in the lists, so that a lost name is noticed.
 */
import { expect, test } from 'vitest';
import { ENTITIES } from './entities';
import { EXCLUSIVE, VIEWS } from './views';

test('every name is there once', () => {
  for (const [names, count] of [
    [VIEWS.map(view => view.name), 338],
    [ENTITIES.map(entity => entity.name), 86],
  ] as const) {
    expect(names).toHaveLength(count);
    // A set drops duplicates, so a name entered twice makes it smaller than the list.
    expect(new Set(names).size).toBe(count);
  }
  expect(EXCLUSIVE.every(name => VIEWS.some(view => view.name === name))).toBe(true);
});
