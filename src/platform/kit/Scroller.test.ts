/*
 * Simulates fingers on a stage and checks where scrollers and lists end up and which rows take a
 * tap. A drag in these tests has at least two movements: the first one beyond 16 pixels only
 * starts the drag, and the content follows from the next one on. Most tests run on a fake clock,
 * because a tap counts only after the rows have stood still for 300 ms. They build their scene
 * with showList, wait for chosen times on either side of that limit, and count the itemTap events.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { engineTime } from '../core/clock';
import { onPhase, runFrame } from '../core/frame';
import { pass } from '../core/testing';
import { Stage } from '../engine/Stage';
import { Tween } from '../engine/tween/Tween';
import { Component, Scroller } from '.';
import { type ItemTap, List } from './List';
import { ListCollection } from './ListCollection';
import { validateLayout } from './layout/layoutQueue';
import { group, label, scroller } from './parts';
import { column, type LayoutSpec, layers, registerSkins, skin } from './skin';
import { TextRenderer } from './TextRenderer';

/**
 * Builds 900 pixels of text, three labels of 300, in a scroller that is 400 high. The scroll
 * position therefore ranges from 0 to 500.
 */
const page = (name: string, layout: LayoutSpec) => {
  const line = (y: number) => label('text', '江湖', { y, height: 300 });
  const text = group({}, { first: line(0), second: line(300), last: line(600) }, layout);
  registerSkins({ [name]: skin({ parts: { room: scroller({ text }, { width: 200, height: 400 }) } }) });
  return Object.assign(new Component(), { skinName: name }) as Component & { room: Scroller };
};

test('content that was dragged beyond its end moves back after a cancelled touch', async () => {
  vi.useFakeTimers();
  // Content moves back from beyond its end by a tween, which needs Tween.update in the frame loop
  // to advance.
  onPhase('tweens', Tween.update);
  const stage = new Stage();
  const view = page('Long', layers({}));
  stage.addChild(view);
  view.validateNow();
  stage.touch.begin(100, 100);
  for (const y of [120, 300]) stage.touch.move(100, y);
  expect(view.room.viewport!.scrollV).toBeLessThan(0);
  await pass(200);
  stage.touch.cancel();
  await pass(1000);
  expect(view.room.viewport!.scrollV).toBeCloseTo(0);
});

test.each([
  ['a column', page('Rows', column({}, 'first', 'second', 'last'))],
  ['fixed positions', page('Places', layers({}))],
])('dragging reaches the end of a group with %s', (_, view) => {
  const stage = new Stage();
  stage.addChild(view);
  view.validateNow();
  // Each pull starts its drag at 370 and then scrolls by 360. The positions are 360, then 720,
  // which the third touch sets back to the limit of 500 before it pulls again.
  for (let pull = 0; pull < 3; pull++) {
    stage.touch.begin(100, 390);
    for (const y of [370, 10]) stage.touch.move(100, y);
    stage.touch.end(100, 10);
  }
  expect(view.room.viewport!.scrollV).toBeGreaterThanOrEqual(500);
});

test('a chat can be scrolled while each new message replaces the oldest one', () => {
  const stage = new Stage();
  const lines = new ListCollection(Array.from({ length: 50 }, (_, line) => `Line ${line}`));
  const list = Object.assign(new List(), { collection: lines });
  const view = Object.assign(new Scroller(), { width: 200, height: 400, viewport: list });
  stage.addChild(view);
  view.validateNow();
  lines.remove(0);
  lines.add('Line 50');
  view.validateNow();
  stage.touch.begin(100, 390);
  for (const y of [370, 10]) stage.touch.move(100, y);
  stage.touch.end(100, 10);
  expect(list.scrollV).toBeGreaterThan(300);
});

test('a tap after the last row has disappeared does not hit the row that has moved down', async () => {
  vi.useFakeTimers();
  const stage = new Stage();
  const rows = [...Array(20).keys()];
  const list = Object.assign(new List(), { collection: rows });
  stage.addChild(Object.assign(new Scroller(), { width: 200, height: 100, viewport: list }));
  validateLayout();
  // This is the last scroll position, as the scroller shows 100 pixels. The tap at 95 then hits
  // row 19.
  list.scrollV = list.contentHeight - 100;
  await pass(400);
  const tapped: number[] = [];
  list.addListener('itemTap', ({ data }) => {
    tapped.push((data as ItemTap<number>).item);
    list.collection = rows.slice(0, -1);
    // Applies the shorter list at once. The scroller moves back to its new end, so other rows are
    // under the second tap, which follows without any time in between.
    validateLayout();
  });
  for (const y of [95, 5]) {
    stage.touch.begin(20, y);
    stage.touch.end(20, y);
  }
  expect(tapped).toEqual([19]);
});

/** Shows a list of 20 rows. */
async function showList() {
  vi.useFakeTimers();
  onPhase('tweens', Tween.update);
  const stage = new Stage();
  const rows = [...Array(20).keys()];
  const list = Object.assign(new List(), { collection: rows });
  stage.addChild(Object.assign(new Scroller(), { width: 200, height: 400, viewport: list }));
  validateLayout();
  const tapped = vi.fn();
  list.addListener('itemTap', tapped);
  await pass(1500);
  // The optional time tells when the finger came down, for touches that are handled later than
  // they happened.
  const tap = (time?: number) => {
    stage.touch.begin(20, 200, 0, time);
    stage.touch.end(20, 200);
  };
  return { stage, rows, list, tapped, tap };
}

// Runs after failed tests too, so that the fake clock doesn't leak into the next test.
afterEach(() => void vi.useRealTimers());

test('a tap does not hit the row that has moved below the finger while a list moves back from its end', async () => {
  const { stage, list, tapped, tap } = await showList();
  stage.touch.begin(100, 100);
  for (const y of [120, 390]) stage.touch.move(100, y);
  // The finger rests longer than the 80 ms of a pause, so the content has no speed left and moves
  // back directly from -270.
  await pass(150);
  stage.touch.end(100, 390);
  // The first tap interrupts the movement back and puts the content at its limit. The second comes
  // 250 ms after that, which is still less than 300.
  for (const ms of [160, 250]) {
    await pass(ms);
    tap();
  }
  expect(tapped).not.toHaveBeenCalled();
  await pass(700);
  tap();
  // The lower limit is the negated top margin, which gives -0, and toEqual distinguishes -0 from
  // 0. Hence Math.abs.
  expect([tapped.mock.calls.length, Math.abs(list.scrollV)]).toEqual([1, 0]);
});

test('a tap does not hit the row that has come to its place because the list was scrolled by code', async () => {
  const { list, tapped, tap } = await showList();
  list.scrollV = 90;
  // The number is both the round and the expected count of taps: none 200 ms after scrolling, one
  // after another 520 ms.
  for (const taps of [0, 1]) {
    await pass(taps ? 520 : 200);
    tap();
    expect(tapped).toHaveBeenCalledTimes(taps);
  }
});

test.each([300, 500])(
  'a tap does not hit the row that has moved down because the last row has disappeared %i ms after scrolling',
  async ms => {
    const { stage, rows, list, tapped, tap } = await showList();
    // The distance is far greater than the list, so the scroller limits it to the end. Only there
    // does losing the last row move the others down.
    stage.touch.scroll(20, 200, 10_000);
    await pass(ms);
    list.collection = rows.slice(0, -1);
    await pass(200);
    tap();
    expect(tapped).not.toHaveBeenCalled();
  },
);

test.each([
  ['an empty list', 0],
  ['the place of the last row, which had disappeared', 1],
])('a tap does not hit a row that has only just appeared in %s', async (_, count) => {
  const { rows, list, tapped, tap } = await showList();
  list.collection = rows.slice(0, count);
  await pass(1000);
  // The player already taps into the list, which requests the rows.
  tap();
  list.collection = rows;
  // The first tap comes 100 ms after the rows have appeared and must not count. The second comes
  // after 1200 ms and does.
  for (const taps of [0, 1]) {
    await pass(100);
    tap();
    expect(tapped).toHaveBeenCalledTimes(taps);
    await pass(1000);
  }
});

test('a tap does not hit a row that has just got a record of another class', async () => {
  const { rows, list, tapped, tap } = await showList();
  const MasterRenderer = class extends TextRenderer {};
  // The records 0 to 19 keep their renderer here. Adding 100 to them below changes the class of
  // every row, while its place stays the same.
  list.rendererFor = record => (record < 100 ? TextRenderer : MasterRenderer);
  list.collection = rows.map(row => row + 100);
  for (const taps of [0, 1]) {
    await pass(100);
    tap();
    expect(tapped).toHaveBeenCalledTimes(taps);
    await pass(1000);
  }
});

test('a row can be selected as soon as it appears in an empty list', async () => {
  const { rows, list, tapped, tap } = await showList();
  list.collection = [];
  await pass(1000);
  list.collection = rows;
  // No tap came while the list was empty, unlike in the test with the empty list above, and here
  // 300 ms are enough.
  await pass(300);
  tap();
  expect(tapped).toHaveBeenCalledOnce();
});

test('a tap soon counts after a finger has rested while it dragged a list', async () => {
  const { stage, tapped, tap } = await showList();
  stage.touch.begin(100, 390);
  // Rests of 700 ms must not look like scrolling by code. The scroller stores the time of a
  // movement before it sets the position, so its change handler sees no gap.
  for (const y of [370, 330, 300]) {
    await pass(700);
    stage.touch.move(100, y);
  }
  await pass(100);
  stage.touch.end(100, 300);
  await pass(340);
  tap();
  expect(tapped).toHaveBeenCalledOnce();
});

test('a row is tapped even if a hasty finger moves a little', async () => {
  const { stage, tapped } = await showList();
  stage.touch.begin(150, 180);
  // Moves by exactly 16 pixels. A drag needs more than that, so this remains a tap.
  stage.touch.move(150, 196);
  stage.touch.end(150, 196);
  expect(tapped).toHaveBeenCalledOnce();
});

test('a button reacts soon after the player has flicked a list twice', async () => {
  const { stage } = await showList();
  const tapped = vi.fn();
  // Lies below the scroller, which ends at 400. The movement of the list must not hold up taps
  // here.
  const button = Object.assign(new Component(), { y: 500, width: 200, height: 100 });
  button.addListener('tap', tapped);
  stage.addChild(button);
  await pass(1000);
  for (const pause of [200, 700]) {
    stage.touch.begin(100, 390);
    for (const y of [350, 300, 250]) {
      await pass(20);
      stage.touch.move(100, y);
    }
    stage.touch.end(100, 250);
    await pass(pause);
  }
  stage.touch.begin(100, 550);
  stage.touch.end(100, 550);
  expect(tapped).toHaveBeenCalledOnce();
});

test('a list does not vanish beyond its end if a busy phone passes on the movements of a finger all at once', async () => {
  const { stage, list } = await showList();
  stage.touch.begin(100, 390);
  // No time passes between these movements, so the scroller assumes 1 ms for the last 50 pixels.
  // With a frame pace of 16 ms, that interval has a weight of about 0.056, which gives about 2.8
  // pixels per millisecond instead of 50.
  for (const y of [350, 300]) stage.touch.move(100, y);
  stage.touch.end(100, 300);
  await pass(150);
  expect(list.scrollV).toBeGreaterThan(50);
  expect(list.scrollV).toBeLessThan(list.contentHeight - 400);
});

test('a flick moves a list equally far on screens with 60 and 120 Hz', async () => {
  const distances: number[] = [];
  for (const ms of [16, 8]) {
    const { stage, list } = await showList();
    await pass(1000, 16);
    stage.touch.begin(100, 390);
    // The finger moves 1 pixel per millisecond in both cases, in 6 or 12 steps.
    for (let time = ms; time <= 96; time += ms) {
      await vi.advanceTimersByTimeAsync(ms);
      if (time % 16 === 0) runFrame();
      stage.touch.move(100, 390 - time);
    }
    stage.touch.end(100, 294);
    // Measures only the movement after the drag. The drags themselves differ: they scroll by 64 or
    // 72 pixels, depending on which step first exceeds 16.
    const start = list.scrollV;
    await pass(3000, 16);
    distances.push(list.scrollV - start);
  }
  expect(distances[1] / distances[0]).toBeCloseTo(1, 1);
});

test('a busy phone selects no row if the finger came down just after the list had stopped', async () => {
  const { stage, list, tapped, tap } = await showList();
  stage.touch.begin(100, 390);
  for (const y of [370, 350, 330]) {
    stage.touch.move(100, y);
    await pass(20);
  }
  stage.touch.end(100, 330);
  // Waits until two readings 20 ms apart are equal. NaN differs from every number, so the loop
  // runs at least once.
  for (let before = Number.NaN; before !== list.scrollV; await pass(20)) before = list.scrollV;
  const time = engineTime();
  await vi.advanceTimersByTimeAsync(400);
  // The touch is handled 400 ms late, but what counts is when the finger came down, which was less
  // than 300 ms after the last movement.
  tap(time);
  expect(tapped).not.toHaveBeenCalled();
});
