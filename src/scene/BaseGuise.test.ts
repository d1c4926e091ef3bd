/*
 * Checks that `destroy` undoes what one sprite changed on a guise before the pool hands it out
 * again.
 */
import { Filter } from 'pixi.js';
import { expect, test } from 'vitest';
import { ObjectPool } from '#platform/core/ObjectPool';
import { BaseGuise } from './BaseGuise';
import { Sprite } from './Sprite';

test('a guise that returns to the object pool has its initial state again', () => {
  const guise = ObjectPool.pop(BaseGuise);
  guise.initOwner(new Sprite());
  // Skips the filter's constructor, because the test only checks the length of the list.
  Object.assign(guise, {
    x: 5,
    y: 6,
    alpha: 0.5,
    visible: false,
    filters: [Object.create(Filter.prototype)],
  });
  guise.destroy();
  const { x, y, alpha, visible, filters, owner } = guise;
  expect([x, y, alpha, visible, filters?.length ?? 0, owner]).toEqual([0, 0, 1, true, 0, undefined]);
  expect(ObjectPool.pop(BaseGuise)).toBe(guise);
});
