/*
 * Checks how `Props` calculates, limits and reports attributes, using a small attribute table and
 * a `Unit` that records each report. Changes spread from slots through calculated attributes, for
 * example from `baseHp` to `maxHp` and `ability`, and pull `hp` along with its maximum. Reports
 * wait for the next frame, so tests change values first and then call `hear`. Calculated values
 * are cached until something they depend on changes, so an earlier read can affect what is
 * reported.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { useTables } from '#data/testing';
import { GameEntity } from '#platform/core/entity/GameEntity';
import { runFrame } from '#platform/core/frame';
import { GameLog } from '#platform/core/log';
import { GameService } from '#platform/core/remote/GameService';
import { Props } from './Props';

class Unit extends GameEntity {
  readonly told: [name: string, old: number, now: number][] = [];
  readonly props = GameService.createGameCom(Props, this, true);

  onAttPropChange(name: string, old: number): void {
    // Reading the value here also recalculates an outdated attribute, so that its next change is
    // noticed again.
    this.told.push([name, old, this.props.gv(name)]);
  }
  /** Runs a frame and returns the attribute changes that were reported in this frame. */
  hear() {
    runFrame();
    // Empties the list in place, so each call returns only what is new.
    return this.told.splice(0);
  }
}

let unit: Unit;
let props: Props;

/** Computed attributes use the formulas of power (ID 3), health (5), attack (8) and critical damage (19). */
beforeEach(() => {
  useTables({
    AttData: [
      { id: 8, name: 'pa', type: 1, depend: ['basePa', 'paRate'], display: true },
      { id: 3, name: 'ability', type: 1, depend: ['maxHp', 'pa'] },
      { id: 4, name: 'hp', type: 0, maxValue: 'maxHp' },
      { id: 5, name: 'maxHp', type: 1, depend: ['baseHp', 'hpRate'], display: true },
      { id: 19, name: 'criticalDamageRate', type: 1, accuracy: 0.01 },
      { id: 20, name: 'baseHp', type: 2, combineType: 'add' },
      { id: 21, name: 'hpRate', type: 2, combineType: 'add', accuracy: 0.01 },
      { id: 22, name: 'basePa', type: 2, combineType: 'add' },
      { id: 23, name: 'paRate', type: 2, combineType: 'add', accuracy: 0.01 },
      { id: 30, name: 'added', type: 2, combineType: 'add', accuracy: 0.0001 },
      { id: 31, name: 'times', type: 2, combineType: 'multiply', accuracy: 0.0001 },
      { id: 32, name: 'share', type: 2, combineType: 'submultiply', accuracy: 0.0001 },
      { id: 33, name: 'limited', type: 2, combineType: 'add', maxValue: 'maxHp' },
      { id: 40, name: 'speed', type: 0, defaultValue: 1 },
      { id: 41, name: 'rate', type: 0, accuracy: 0.01 },
      { id: 42, name: 'count', type: 0 },
    ],
  });
  unit = new Unit();
  props = unit.props;
  props.initProps({ baseHp: 1000 });
  // Discards the report of `hp` rising from 0 to its maximum, so that each test starts without
  // pending changes.
  unit.hear();
});

// Values are rounded up to a multiple of the accuracy, or to an integer without one: 2.1 becomes
// 3, but 0.29 must not move up to 0.3. `hp` stays between 0 and `maxHp`. Calculated, slot-based
// and unknown attributes ignore the call.
test.each([
  ['count', 2.1, 3],
  ['count', -5, 0],
  ['rate', 0.123, 0.13],
  ['rate', 0.29, 0.29],
  ['hp', 5000, 1000],
  ['hp', -1, 0],
  ['maxHp', 77, 1000],
  ['baseHp', 77, 1000],
  ['nothing', 7, 0],
])('`setPropValue("%s", %d)` results in the value %d', (name, value, now) => {
  props.setPropValue(name, value);
  expect(props.gv(name)).toBeCloseTo(now, 10);
});

test('a maximum only limits attributes that are assigned directly', () => {
  expect(props.gv('limited')).toBe(0);
  // 1500 exceeds the maximum of 1000 and is kept. Doubling the maximum afterwards doesn't scale it
  // either, because only plain attributes are tied to their maximum.
  props.setPropSlot('limited', 'a', 1500);
  props.setPropSlot('baseHp', 'a', 1000);
  expect(props.gv('limited')).toBe(1500);
});

// The results are 0.2 + 0.5 = 0.7, 0.2 * 0.5 = 0.1 and 1 - 0.8 * 0.5 = 0.6. Without slots, a
// product is 1 and the others are 0.
test.each([
  ['added', 0, 0.7],
  ['times', 1, 0.1],
  ['share', 0, 0.6],
])('combines the slot values 0.2 and 0.5 of the attribute "%s"', (name, none, both) => {
  expect(props.gv(name)).toBe(none);
  props.setPropSlot(name, 'a', 0.2);
  props.setPropSlot(name, 'b', 0.5);
  expect(props.gv(name)).toBeCloseTo(both, 3);
  props.clearPropSlot(name);
  expect(props.gv(name)).toBe(none);
});

test('an attribute with the default 1 can change to 0 and back', () => {
  // A stored 0 must not be mistaken for a missing value, which would bring back the default 1.
  for (const value of [0, 1, 0]) {
    props.setPropValue('speed', value);
    expect(props.gv('speed')).toBe(value);
  }
  expect(unit.hear()).toEqual([['speed', 1, 0]]);
});

test('reports each changed attribute once a frame with its previous value', () => {
  // This read caches 300 while the maximum is still 1000. If `ability` were first calculated after
  // the change, its old value would be 450 as well.
  expect(props.gv('ability')).toBe(300);
  props.setPropValue('count', 5);
  props.setPropValue('count', 9);
  props.setPropSlot('baseHp', 'gem', 200);
  props.setPropSlot('baseHp', 'gem', 500);
  expect(unit.told).toEqual([]);
  // The order is that of the first change. `hp` precedes `maxHp` because it is scaled before the
  // change of its maximum is recorded.
  expect(unit.hear()).toEqual([
    ['count', 0, 9],
    ['baseHp', 1000, 1500],
    ['hp', 1000, 1500],
    ['maxHp', 1000, 1500],
    ['ability', 300, 450],
  ]);
  expect(unit.hear()).toEqual([]);
});

test("doesn't report unchanged slots, or attributes that were never read", () => {
  // The slot already holds 1000, so nothing changes. `added` has no calculated value yet that
  // could become outdated, so it isn't reported either.
  props.setPropSlot('baseHp', 'HERO_init', 1000);
  props.setPropSlot('added', 'a', 5);
  expect(unit.hear()).toEqual([]);
  props.gv('added');
  // A new slot counts as a change even if its value is 0, whereas storing the same value again
  // doesn't.
  props.setPropSlot('added', 'b', 0);
  props.setPropSlot('added', 'b', 0);
  expect(unit.hear()).toEqual([['added', 5, 5]]);
  // Deleting isn't compared with the previous state, so even a missing slot causes a report.
  props.delPropSlot('added', 'no such slot');
  expect(unit.hear()).toEqual([['added', 5, 5]]);
});

test('health keeps its percentage when the maximum health changes, and becomes full if the maximum was 0', () => {
  props.setPropValue('hp', 500);
  // 500 of 1000 is half, so `hp` becomes 600 of 1200, and then 900 of 1800.
  props.setPropSlot('baseHp', 'gem', 200);
  expect(props.gv('hp')).toBe(600);
  props.setPropSlot('hpRate', 'gem', 0.5);
  expect([props.gv('hp'), props.gv('maxHp')]).toEqual([900, 1800]);
  props.clearPropSlot('baseHp');
  expect([props.gv('hp'), props.gv('maxHp')]).toEqual([0, 0]);
  // The `hpRate` slot of 0.5 is still there, so the maximum is 100 * 1.5 = 150. A percentage of
  // the old maximum 0 doesn't exist, so `hp` is filled.
  props.setPropSlot('baseHp', 'gem', 100);
  expect([props.gv('hp'), props.gv('maxHp')]).toEqual([150, 150]);
});

test('reports changes made in `onAttPropChange` in the next frame, even if `onAttPropChange` throws an error', () => {
  const write = vi.spyOn(GameLog, 'write').mockReturnValue();
  unit.onAttPropChange = (name, old) => {
    unit.told.push([name, old, props.gv(name)]);
    // Only the first report makes another change. It comes after the value 1 was recorded, so 2
    // belongs to the next frame.
    if (name === 'count' && !old) props.setPropValue('count', 2);
    if (name === 'count') throw new Error('ouch');
  };
  props.setPropValue('count', 1);
  props.setPropValue('rate', 1);
  runFrame();
  expect(unit.told.splice(0)).toEqual([
    ['count', 0, 1],
    ['rate', 0, 1],
  ]);
  runFrame();
  expect(unit.told).toEqual([['count', 1, 2]]);
  write.mockRestore();
});

test('`setAllProps` stores values from the server, and `copyProps` copies the values of another unit', () => {
  // The 500 goes into a slot of its own beside the initial 1000. `ability` is calculated, so the
  // value sent for it is ignored.
  props.setAllProps([
    { name: 'baseHp', value: 500 },
    { name: 'count', value: 4 },
    { name: 'ability', value: 9e9 },
  ]);
  expect([props.gv('maxHp'), props.gv('count'), props.gv('ability')]).toEqual([1500, 4, 450]);

  const shadow = new Unit().props;
  shadow.initProps({ baseHp: 100 });
  shadow.setPropValue('hp', 25);
  // The share comes from the receiving unit: 25 of 100 becomes 375 of 1500. A share of 0 counts as
  // full, as the second copy shows.
  shadow.copyProps(props);
  expect([shadow.gv('maxHp'), shadow.gv('hp'), shadow.gv('count')]).toEqual([1500, 375, 4]);
  shadow.setPropValue('hp', 0);
  shadow.copyProps(props);
  expect(shadow.gv('hp')).toBe(1500);

  // Removes only the server's slot, so the initial 1000 remains.
  props.clearAllProps([{ name: 'baseHp' }, { name: 'count' }]);
  props.setAllProps(undefined);
  expect([props.gv('maxHp'), props.gv('count')]).toEqual([1000, 0]);
});

test('`getDisplayProps` returns the visible attributes, sorted by ID', () => {
  expect(props.getDisplayProps()).toEqual([
    { id: 5, name: 'maxHp', value: 1000 },
    { id: 8, name: 'pa', value: 0 },
  ]);
});

test("doesn't keep attribute values in memory as plain numbers", () => {
  // These numbers and the sum 124457 fall into the range searched below, which no other value here
  // reaches.
  props.setPropSlot('baseHp', 'gem', 123_457);
  props.setPropValue('count', 123_459);
  // Makes the calculated maximum part of the stored state, so that the search covers it too.
  props.gv('maxHp');
  const seen: unknown[] = [];
  const search = (value: unknown): void => {
    if (typeof value === 'number') seen.push(value);
    // Attributes refer to each other in both directions, so objects already visited must be
    // skipped to end the recursion.
    if (typeof value !== 'object' || !value || seen.includes(value)) return;
    seen.push(value);
    const inside = value instanceof Map ? [...value.values()] : Object.values(value);
    inside.forEach(search);
  };
  search((props as any).props);
  expect(seen.filter(value => typeof value === 'number' && value > 123_000 && value < 126_000)).toEqual([]);
});

test('reports no changes after `onDestroy`, and returns 0 if the tables are empty', () => {
  props.setPropValue('count', 1);
  props.onDestroy();
  expect(unit.hear()).toEqual([]);
  useTables({});
  // The attributes are created from the table along with the unit, so the empty tables must be
  // installed before.
  const { props: empty } = new Unit();
  empty.initProps({ count: 1 });
  expect([empty.gv('count'), empty.getDisplayProps()]).toEqual([0, []]);
});
