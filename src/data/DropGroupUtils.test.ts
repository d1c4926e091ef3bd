/*
 * Checks how drop groups are expanded into item lists and how such lists are decoded and merged.
 * The tests run against stubbed item creation, a stubbed cycle start time and a small set of
 * tables, all set up again before each test. Results are compared as short texts such as `1x10`,
 * so both order and amounts count.
 */
import { beforeEach, expect, test } from 'vitest';
import { CronUtils } from './CronUtils';
import { DropGroupUtils } from './DropGroupUtils';
import { ItemUtils } from './ItemUtils';
import type { ItemLike } from './items';
import { stub, useTables } from './testing';

const item = (id: number, min = 1) => ({ item: { id }, min });
const money = (type: number, min: number) => ({ dropType: 1, money: { type }, min });
const group = (id: number) => ({ dropType: 2, drop: { id } });

const entry = (id: number, num: number) => ({ idx: 3, id, num, extra: '{lv:1}', fromId: 7 });

/** Creates an item. Returns undefined for IDs above 900, which have no row. */
const make = (idx: number, id: number, num = 0, extra?: string, fromId?: number) =>
  id > 900 ? undefined : ({ idx, id, num, extra, fromId } as unknown as ItemLike);
const short = (items: ItemLike[]) => items.map(({ id, num }) => `${id}x${num}`).join(' ');

// The groups cover the special cases: 1 has entries that give no item, 3 and 4 depend on cycles, 5
// and 6 contain each other, and 7 has no data.
beforeEach(() => {
  stub('com.Item', {
    getItemObject: make,
    // Currency of type 3 gets the ID 103, the same as `item(103, 1)` in group 2, so that the two
    // can be added up.
    getCurrencyItem: (idx: number, type: number, num: number) => make(idx, 100 + type, num),
  });
  // Only cycle 1 has started. Group 3 is open because one started cycle is enough, while group 4
  // stays closed.
  CronUtils.instance.getDefaultStartTime = id => (id === 1 ? 5000 : 0);
  useTables({
    DropGroupData: [
      { id: 1, data: [item(1, 10), money(3, 500), item(901), { dropType: 0 }, group(2), { dropType: 9 }] },
      { id: 2, data: [item(1, 5), item(103, 1), item(4), item(5), item(6), item(7)] },
      { id: 3, dropCycle: [2, 1], data: [item(1, 2)] },
      { id: 4, dropCycle: [2], data: [item(1, 2), group(2)] },
      { id: 5, data: [item(5, 1), group(6), group(4), item(8)] },
      { id: 6, data: [group(5), item(6, 1), { dropType: 2 }] },
      { id: 7 },
    ],
  });
});

// The limit counts items, not entries: with 5, group 1 gives two items of its own and three of
// group 2. Group 5 reads group 6, which skips its reference back to 5.
test.each([
  [1, 0, '1x10 103x500 1x5 103x1 4x1 5x1 6x1 7x1'],
  [1, 5, '1x10 103x500 1x5 103x1 4x1'],
  [1, 2, '1x10 103x500'],
  [3, 0, '1x2'],
  [4, 0, ''],
  [5, 0, '5x1 6x1 8x1'],
  [7, 0, ''],
  [99, 0, ''],
])('`getAllDropItems` for the group %d with the limit %d returns %s', (id, cap, items) => {
  expect(short(DropGroupUtils.getAllDropItems(id, cap))).toBe(items);
});

test('`getAllDropOverlay` adds up equal items, including those that are already in the list', () => {
  const list: ItemLike[] = [];
  const map = {};
  expect(DropGroupUtils.getAllDropOverlay(1, list, map, 3)).toBe(list);
  // The limit of 3 counts different IDs. 10 + 5 and 500 + 1 are added up before item 4 fills the
  // list.
  expect(short(list)).toBe('1x15 103x501 4x1');
  // Passing the same map lets the 2 of group 3 be added to the existing 15.
  DropGroupUtils.getAllDropOverlay(3, list, map);
  expect(short(list)).toBe('1x17 103x501 4x1');
});

test('`getTimesDropItems` multiplies amounts, and `getShowItems` returns items without amounts', () => {
  expect(short(DropGroupUtils.getTimesDropItems(3, 3))).toBe('1x6');
  expect(short(DropGroupUtils.getTimesDropItems(1, 2))).toContain('1x20 103x1000 1x10');
  expect(short(DropGroupUtils.getShowItems([4, 901, 5]))).toBe('4x0 5x0');
  expect(short(DropGroupUtils.getShowItems2({ 1: { itemId: 4, itemNum: 2 } }))).toBe('4x2');
});

test('`decodeDropItems` keeps the order in which the server has sent the items', () => {
  const items = ItemUtils.decodeDropItems(
    [entry(5, 1), entry(950, 1)],
    undefined,
    entry(6, 2),
    [],
    [entry(5, 3)],
  );
  // Item 950 has no row and is left out. Equal IDs stay separate here.
  expect(short(items)).toBe('5x1 6x2 5x3');
  expect(items[0]).toEqual({ idx: 3, id: 5, num: 1, extra: '{lv:1}', fromId: 7 });
  expect(short(ItemUtils.decodeDropItemsByIds(5, [6, 7], 8))).toBe('5x0 6x0 7x0 8x0');
  expect(ItemUtils.decodeDropItems()).toEqual([]);
});

test('`addItemToList` adds amounts to the first item of each ID, and `mergeItems` creates a new item', () => {
  const items = [make(0, 1, 3)!, make(0, 2, 4)!, make(0, 1, 5)!];
  expect(short(ItemUtils.addItemToList([], {}, items))).toBe('1x8 2x4');
  // The sum 3 + 5 is written to the item that was passed in, so callers' items change.
  expect(items[0].num).toBe(8);
  // Without a map, nothing is added to the list.
  expect(ItemUtils.addItemToList([], undefined, items)).toEqual([]);

  const stacks = [10, 20, 30].map(num => make(0, 9, num)!);
  expect(ItemUtils.mergeItems(stacks)).toMatchObject({ id: 9, num: 60 });
  expect(short(stacks)).toBe('9x10 9x20 9x30');
  expect([ItemUtils.mergeItems([]), ItemUtils.mergeItems([{ id: 950, num: 1 } as ItemLike])]).toEqual([
    undefined,
    undefined,
  ]);
});
