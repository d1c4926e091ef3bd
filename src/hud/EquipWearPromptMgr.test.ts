/*
 * Drives the manager with a clock that moves only when a test calls `seconds`. `drop` puts the
 * same object in the fake bag and in `goodsMap`, then `updateGoodsList` builds the queue and shows
 * the first card. The stub for `HeroEquips` adds the arguments of `useEquip` to `worn`, so the
 * tests can see which pieces were equipped and in which order.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { stub, useMessages } from '#data/testing';
import { classes } from '#platform/core/classes';
import { Component } from '#platform/kit/index';
import type { Equip } from '#player/items/Equip';
import { ItemView } from '#ui/ItemView';
import * as uiSkins from '#ui/skins';
import { EquipWearPromptMgr } from './EquipWearPromptMgr';
import { enter, openStage, pass } from './testing';

let now = 0;
let host: Component;
let manager: EquipWearPromptMgr;
let worn: unknown[][];
let bag: Map<number, { id: number }>;

beforeAll(() => {
  classes.register('SingleItemView', class extends ItemView {});
  const stage = openStage(uiSkins);
  host = new Component();
  stage.addChild(host);
});

beforeEach(() => {
  vi.spyOn(performance, 'now').mockImplementation(() => now);
  worn = [];
  bag = new Map();
  useMessages({ equip_wear_label: '{$0}' });
  stub('com.HeroEquips', { in: { useEquip: (...args: unknown[]) => worn.push(args) } });
  stub('com.BagItems', { in: { getItemByIdx: (idx: number) => bag.get(idx) } });
  enter('MainRoom', { sceneType: 1 });
  manager = new EquipWearPromptMgr(host);
});

// `goodsMap` is static and would keep its entries for the next test, but `dispose` clears it. The
// old card must leave `host`, because `card` reads the first child.
afterEach(() => {
  manager.dispose();
  host.removeChildren();
  vi.restoreAllMocks();
});

/**
 * The additional 20 ms take the clock past the last full second. `seconds(3)` thus covers three
 * ticks, and the label goes from 5 to 2.
 */
const seconds = (count: number) => pass(1000 * count + 20, ms => (now += ms));
const card = () => host.children[0] as any;

/** Adds a piece of equipment to the bag. The slot ID is also its index in the bag. */
function drop(slotId: number, canWear: () => boolean = () => true): void {
  const equip = { id: 100 + slotId, idx: slotId, slotId, canWear, itemTipsColorName: `${slotId}` };
  bag.set(slotId, equip);
  EquipWearPromptMgr.goodsMap.set(slotId, equip as unknown as Equip);
}

test('the equipment card shows the equipment with the highest slot ID first, and equips it after five seconds', () => {
  drop(2);
  drop(7);
  manager.updateGoodsList();
  expect([card().visible, card().itemLabel.text, card().btnWear.label]).toEqual([true, '7', '5']);
  seconds(3);
  expect(card().btnWear.label).toBe('2');
  seconds(2);
  // The fifth tick equips slot 7 and hides its card. `flyHide` then calls `checkNext`, which shows
  // slot 2 in the same tick with a full countdown.
  expect([worn, card().itemLabel.text, card().btnWear.label]).toEqual([[[7, 7]], '2', '5']);
  card().btnWear.dispatch('tap');
  expect([worn, card().visible, manager.isRunning]).toEqual([
    [
      [7, 7],
      [2, 2],
    ],
    false,
    false,
  ]);
  expect(EquipWearPromptMgr.goodsMap.size).toBe(0);
});

test('no equipment card is shown for new equipment that is no longer better than the worn equipment', () => {
  drop(3, () => false);
  manager.updateGoodsList();
  // `checkNext` deletes the entry before it calls `canWear`, so the map is empty although no card
  // was shown.
  expect([manager.isRunning, card().visible, EquipWearPromptMgr.goodsMap.size]).toEqual([false, false, 0]);
});

test('the equipment card equips nothing if the bag now has another item at the same index', () => {
  drop(4);
  manager.updateGoodsList();
  // The card holds ID 104, but index 4 now has ID 999. `autoWear` skips `useEquip` and still calls
  // `flyHide`, which ends the run.
  bag.set(4, { id: 999 });
  seconds(5);
  expect([worn, manager.isRunning]).toEqual([[], false]);
});

test('the equipment card is hidden during a boss fight, but its countdown continues', () => {
  drop(1);
  manager.updateGoodsList();
  enter('MainRoom', { sceneType: 1, isBoss: true });
  manager.updateState();
  expect(card().visible).toBe(false);
  seconds(5);
  expect(worn).toEqual([[1, 1]]);
});

test('`dispose` clears the list of new equipment for which no card was shown yet', () => {
  drop(1);
  manager.dispose();
  expect([EquipWearPromptMgr.goodsMap.size, EquipWearPromptMgr.in]).toEqual([0, undefined]);
});
