/*
 * Checks which conditions `RedPrompt` runs after an event, when it runs them, and what happens to
 * the markers and controls. Before each test, a new `RedPrompt` gets one control per code, and
 * each check writes its code to `asked`. Fake timers stand in for the batch delay, so a test
 * triggers an event, advances the time by 300 ms and then compares `asked`.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { stub, useTables } from '#data/testing';
import { classes } from '#platform/core/classes';
import { Component, Image } from '#platform/kit/index';
import { registerSkins } from '#platform/kit/skin';
import * as skins from '../skins';
import { RedPrompt } from './RedPrompt';
import { RedPromptView } from './RedPromptView';

/**
 * Only codes in this list can appear in `asked`. A batch goes through the controls in the order of
 * registration, so expected codes follow the order of this list, not the order in which they were
 * queued.
 */
const CODES = [
  14000, 14010, 14020, 14041, 23000, 23301, 32000, 32003, 32010, 32100, 33000, 33300, 42000, 42003, 42030,
  122001, 123002, 40001, 40015, 7,
];
let red: RedPrompt;
let asked: number[];

beforeEach(() => {
  vi.useFakeTimers();
  registerSkins(skins);
  // `onDelParty` compares its argument with this `rid`: 5 is the player, 6 is another member.
  stub('com.Player', { in: { rid: 5 } });
  useTables({
    ItemData: [
      { id: 1, subType: 2, remindUse: true },
      { id: 2, subType: 3 },
      { id: 3, subType: 61 },
      { id: 63, subType: 9 },
      { id: 106, subType: 9 },
      { id: 124, subType: 1 },
    ],
  });
  // `register` runs each check at once, so `asked` must exist before the loop and is emptied again
  // after it.
  red = new RedPrompt();
  asked = [];
  for (const code of CODES) red.register(code, new Component(), () => asked.push(code));
  asked = [];
});

afterEach(() => {
  vi.useRealTimers();
});

// Item 999 has no row and is skipped. Item 124 has sub-type 1, for which `#onItem` returns early,
// but the codes for wishes are queued before that return.
test.each<[string, (prompt: RedPrompt) => void, number[]]>([
  ['onBuyKingCount', prompt => prompt.onBuyKingCount(1), [23000, 23301]],
  ['a refused wish', prompt => prompt.onMakeWish(3), []],
  ['a wish', prompt => prompt.onMakeWish(0), [32000, 32003, 32100]],
  ['a member has left the guild', prompt => prompt.onDelParty(6), []],
  ['the player has left the guild', prompt => prompt.onDelParty(5), [33000, 33300]],
  [
    'a game feature was unlocked',
    prompt => prompt.onSyncNewFunc([{ funcId: 2 }, { funcId: 61050 }]),
    [23000, 23301],
  ],
  ['a change of an item that can be used', prompt => prompt.onItemChange([1, 999]), [14000, 14020, 14041]],
  ['a change of equipment', prompt => prompt.onItemChange([2]), [14000, 14010]],
  ['a change of a jewel', prompt => prompt.onItemChange([3]), [42000, 42003, 42030]],
  ['a change of an item with its own red point', prompt => prompt.onItemChange([63]), [122001]],
  ['a change of the item for wishes', prompt => prompt.onItemChange([124]), [32000, 32003, 32100]],
  ['a change of the item for exchanges', prompt => prompt.onItemChange([106]), [32000, 32010, 32100]],
])('after %s, checks the conditions that depend on this event', (_, happen, codes) => {
  // The event happens twice, but each code is expected once, because codes that are already in the
  // running batch aren't queued again.
  happen(red);
  happen(red);
  expect(asked).toEqual([]);
  vi.advanceTimersByTime(300);
  expect(asked).toEqual(codes);
});

test('shows the exchange activity again when the player receives an item that can be exchanged', () => {
  stub('ExchangeActivityData', { isShow: false });
  red.onItemChange([106]);
  expect(classes.find<any>('ExchangeActivityData')!.isShow).toBe(true);
});

// Code 14000 is queued at 200 ms, so the batch at 300 ms only checks 7 and then starts a timer for
// 14000. The disconnection stops that timer but keeps the code, which is checked together with
// 14010 after the next change.
test('conditions that are queued while the timer runs wait for the next timer, even if the connection is lost', () => {
  red.c(7);
  vi.advanceTimersByTime(200);
  red.c(14000);
  vi.advanceTimersByTime(100);
  expect(asked).toEqual([7]);
  red.onDisconnect();
  vi.advanceTimersByTime(300);
  expect(asked).toEqual([7]);
  red.c(14010);
  vi.advanceTimersByTime(300);
  expect(asked).toEqual([7, 14000, 14010]);
});

test("an error in a check doesn't stop the other checks", () => {
  let isRed = false;
  const broken = new Component();
  const sound = new Component();
  const log = vi.spyOn(console, 'error').mockImplementation(() => {});
  red.register(8, broken, () => {
    throw new Error('broken');
  });
  red.register(8, sound, () => isRed);
  // The marker of `sound` can only become visible if its check runs again in the batch, after the
  // one that throws.
  isRed = true;
  red.c(8);
  vi.advanceTimersByTime(300);
  expect([broken, sound].map(control => (control.children[0] as RedPromptView).visible)).toEqual([
    false,
    true,
  ]);
  expect(log).toHaveBeenCalled();
  log.mockRestore();
});

test('`checkDailyRedTip` returns true if a page of the daily tasks has a red point', () => {
  const tabs: Record<string, () => boolean> = { checkTabExp: () => false, checkMentorAward: () => true };
  stub('DailyTask', { instance: tabs });
  // Returns its argument, so the prestige page would count as red if it were asked with `true`.
  stub('Prestige', { in: { canUpLv: (showWhy: boolean) => showWhy } });
  // False although `checkMentorAward` returns true, so none of the codes behind `checkDailyRedTip`
  // leads to that check.
  expect(red.checkDailyRedTip()).toBe(false);
  tabs.checkTabExp = () => true;
  expect(red.checkDailyRedTip()).toBe(true);
  expect([40004, 40013, 40006, 1].map(code => red.checkDailyTabRedTip(code))).toEqual([
    true,
    true,
    false,
    false,
  ]);
  vi.advanceTimersByTime(300);
  expect(asked).toEqual([40001, 40015]);
});

// The control is 100 by 50 and the offset is (-15, 15). For "BL" this gives x = 0 - 15 = -15 and y
// = 50 + 15 = 65. "AB" uses the offset alone, and an unknown name ignores it.
test.each<[string | undefined, number, number]>([
  [undefined, 85, 15],
  ['tr', 85, 15],
  ['BL', -15, 65],
  ['l', -15, 40],
  ['ab', -15, 15],
  ['elsewhere', 0, 0],
])('places the marker at the position "%s"', (layout, x, y) => {
  const control = new Component();
  Object.assign(control, { width: 100, height: 50 });
  red.register(7, control, () => true, undefined, undefined, layout, { x: -15, y: 15 }, 'big');
  const marker = control.children[0] as RedPromptView;
  expect([marker.x, marker.y, marker.currentState, marker.visible]).toEqual([x, y, 'big', true]);
});

test('a control that is registered again keeps its marker, and unregister makes a hidden control visible', () => {
  // The marker of an image is added to the image's parent, so the last step looks for it there.
  const control = new Image();
  const parent = new Component();
  parent.addChild(control);
  const check = vi.fn((...values: unknown[]) => values[0] === 1);
  red.register(7, control, () => true);
  red.register(8, control, check, undefined, [() => 2, 'x'], undefined, undefined, undefined, false);
  expect(check).toHaveBeenCalledWith(2, 'x');
  expect(control.visible).toBe(false);
  red.c(7);
  vi.advanceTimersByTime(300);
  // The second `register` replaced type 7 with 8, so a batch for 7 no longer reaches this control.
  expect(check).toHaveBeenCalledTimes(1);
  red.register(8, control, check);
  expect(control.visible).toBe(true);
  red.register(8, control, check, undefined, [], undefined, undefined, undefined, false);
  red.unregister(control);
  // The second call finds no handler and does nothing.
  red.unregister(control);
  expect([control.visible, parent.children.some(child => child instanceof RedPromptView)]).toEqual([
    true,
    false,
  ]);
});
