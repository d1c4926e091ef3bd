/*
 * Checks the power and the single values that AbilityUtils calculates from a small attribute
 * table, which is loaded again before each test. AbilityUtils keeps its values in module state, so
 * the tests start a new calculation before they set or read attributes. `egg` and `hen` depend on
 * each other, so a change of `critical` also tests that cycles end.
 */
import { beforeEach, expect, test } from 'vitest';
import { AbilityUtils } from './AbilityUtils';
import { useTables } from './testing';

/** Attributes for the tests. `Formula` contains the formulas for power (ID 3), maximum health (5) and attack (8). */
beforeEach(() =>
  useTables({
    AttData: [
      { id: 3, name: 'ability', type: 1, depend: ['maxHp', 'pa', 'critical', 'damageIncreaseRate'] },
      { id: 4, name: 'hp', type: 0, maxValue: 'maxHp' },
      { id: 5, name: 'maxHp', type: 1, depend: ['baseHp', 'hpRate'] },
      { id: 6, name: 'hpRate', type: 2, accuracy: 0.0001 },
      { id: 8, name: 'pa', type: 1, depend: ['basePa'] },
      { id: 20, name: 'baseHp', type: 2, combineType: 'add' },
      { id: 21, name: 'basePa', type: 2, combineType: 'add' },
      { id: 22, name: 'critical', type: 0 },
      { id: 23, name: 'damageIncreaseRate', type: 2, combineType: 'submultiply', accuracy: 0.0001 },
      { id: 24, name: 'speed', type: 2, combineType: 'multiply', accuracy: 0.01 },
      { id: 25, name: 'egg', type: 1, depend: ['hen', 'critical'] },
      { id: 26, name: 'hen', type: 1, depend: ['egg'] },
    ],
  }),
);

const prop = (name: string, value: number) => ({ name, value });

test.each<[string, { name: string; value: number }[][], number]>([
  ['nothing', [[]], 0],
  [
    'in each list, the last value of a plain attribute counts',
    [[prop('critical', 100)], [prop('critical', 50)]],
    150,
  ],
  ['attributes with slots are added up', [[prop('basePa', 100), prop('basePa', 50)]], 450],
  [
    'values of calculated and unknown attributes are ignored',
    [[prop('ability', 5000), prop('pa', 100), prop('none', 9)]],
    0,
  ],
  ['rates increase a base value', [[prop('hpRate', 0.5), prop('baseHp', 1000)]], 450],
  ['values are rounded up to their step', [[prop('critical', 1.2)], [prop('baseHp', 0.1)]], 7],
  [
    'each reduction applies to the remaining share',
    [[prop('damageIncreaseRate', 0.5), prop('damageIncreaseRate', 0.5)]],
    75_000,
  ],
])('calculates the power that lists of attributes give: %s', (_, lists, power) => {
  expect(AbilityUtils.calculateAttListAbility(...lists)).toBe(power);
});

test('a rounding error can raise a combined value by one step', () => {
  // 0.2 + 0.8 * 0.5 gives 0.6000000000000001 in floating point, which is rounded up to the next
  // step of 0.0001.
  AbilityUtils.calculateAttListAbility([prop('damageIncreaseRate', 0.2), prop('damageIncreaseRate', 0.5)]);
  expect(AbilityUtils.gv('damageIncreaseRate')).toBeCloseTo(0.6001, 8);
});

test('returns the power of attributes in a list of `{ property, num }` and in a record', () => {
  const cfg = [{ property: 'critical', num: 7 }];
  expect(AbilityUtils.calculateAttListAbilityByProp(cfg, null)).toBe(21);
  expect(AbilityUtils.calculateAttsAbility({ critical: 7 }, {}, undefined, { basePa: 1 })).toBe(24);
  // Without lists, the result is 0 and no new calculation starts.
  expect(AbilityUtils.calculateAttListAbility()).toBe(0);
  // `speed` has no slots here, and the product of no values is 1.
  expect(AbilityUtils.gv('speed')).toBe(1);
});

test('when the maximum of an attribute changes, the attribute changes in proportion', () => {
  // An empty list still resets all values, unlike a call without lists.
  AbilityUtils.calculateAttListAbility([]);
  AbilityUtils.setPropSlot('baseHp', 'level', 1000);
  // The old maximum was 0, so there is no proportion to keep and `hp` is filled up.
  expect(AbilityUtils.gv('hp')).toBe(1000);
  AbilityUtils.setPropValue('hp', 5000);
  expect(AbilityUtils.gv('hp')).toBe(1000);
  AbilityUtils.setPropValue('hp', 500);
  AbilityUtils.setPropSlot('baseHp', 'level', 1200);
  // 500 * 1200 / 1000 = 600.
  expect(AbilityUtils.gv('hp')).toBe(600);
});
