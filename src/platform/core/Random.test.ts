/*
 * Checks the random generator against exact states, and the number helpers with fixed draws. Seed
 * 1 gives 9301 + 49297 = 58598 as the first state, and dividing by 233280 gives the drawn share.
 * Each test creates its own generator or sets the shared seed, so the order of the tests doesn't
 * matter.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { NumberUtils } from './NumberUtils';
import { Random } from './Random';

afterEach(() => {
  // Otherwise the fake clock of the time seed test would stay active in later tests.
  vi.useRealTimers();
});

test('a seed always gives the same sequence', () => {
  const random = new Random(1);
  expect([random.random(), random.seed]).toEqual([58598 / 233280, 58598]);
  const seeds = Array.from({ length: 4 }, () => {
    random.random();
    return random.seed;
  });
  expect(seeds).toEqual([127215, 79852, 222509, 178626]);
});

test('a generator without a seed uses the current time, and keeps the rounding error that all clients have', () => {
  vi.useFakeTimers({ now: 1_700_000_000_121 });
  const random = new Random();
  // The product with 9301 exceeds 2^53, where doubles are 2 apart, so its odd exact value can't be
  // represented.
  random.random();
  // Without the rounding error, the result would be 201598.
  expect(random.seed).toBe(201596);
});

test('`range` uses 1 as the upper bound if the bound is 0', () => {
  const share = 58598 / 233280;
  expect(new Random(1).range(5, 0)).toBeCloseTo(5 - 4 * share, 12);
  expect(new Random(1).range(3)).toBeCloseTo(3 - 2 * share, 12);
  expect(new Random(1).range(10, 20)).toBeCloseTo(10 + 10 * share, 12);
});

test('the shared generator is independent of other generators', () => {
  Random.seed = 1;
  // If this draw moved the shared state, the next result would be 127215 / 233280.
  new Random(1).range();
  expect(Random.random()).toBe(58598 / 233280);
});

test('random points are on or inside the circle', () => {
  const random = new Random(1);
  const { x, y } = random.insideUnitCircle();
  // The first draw, 58598, sets the angle and the second, 127215, the radius.
  expect(random.seed).toBe(127215);
  expect(Math.hypot(x, y)).toBeCloseTo(127215 / 233280, 12);
  expect(Math.hypot(...Object.values(random.onUnitCircle()))).toBeCloseTo(1, 12);
  expect(Math.hypot(...Object.values(NumberUtils.randPoint(10, { random: () => 0.25 })))).toBeCloseTo(5, 12);
});

test('`limit`, `between` and `randInt` respect both bounds, and `toFixed` rounds halves up', () => {
  // The lower bound wins if the bounds contradict each other: 10 and 3 give 10.
  expect([NumberUtils.limit(5, 10, 3), NumberUtils.limit(5, undefined, 3), NumberUtils.limit(5)]).toEqual([
    10, 3, 5,
  ]);
  expect([
    NumberUtils.between(5, undefined, 3),
    NumberUtils.between(5),
    NumberUtils.between(5, 5, 5),
  ]).toEqual([false, true, true]);
  expect([0, 0.499, 0.5, 0.999].map(draw => NumberUtils.randInt(1, 2, { random: () => draw }))).toEqual([
    1, 1, 2, 2,
  ]);
  expect([NumberUtils.toFixed(2.5), NumberUtils.toFixed(-2.5), NumberUtils.toFixed(1.005, 1)]).toEqual([
    '3',
    '-2',
    '1.0',
  ]);
});
