import { expect, test, vi } from 'vitest';
import { onPhase } from '../core/frame';
import { pass } from '../core/testing';
import { Component } from '../kit/Component';
import { List } from '../kit/List';
import { Scroller } from '../kit/Scroller';
import { Stage } from './Stage';
import { followTouch, runFrames } from './startEngine';

function follow() {
  const page = new EventTarget();
  const canvas = Object.assign(new EventTarget(), {
    style: {},
    ownerDocument: page,
    top: 0,
    getBoundingClientRect: () => ({ left: 0, top: canvas.top }),
    setPointerCapture() {},
  });
  const press = (pointer: object, type = 'pointerdown') => {
    const event = Object.assign(
      new Event(type, { cancelable: true }),
      { button: 0, clientX: 5, clientY: 5 },
      pointer,
    );
    // Fake timers don't change the clock of events.
    canvas.dispatchEvent(Object.defineProperty(event, 'timeStamp', { value: performance.now() }));
    return event;
  };
  const stage = new Stage();
  const touches: unknown[] = [];
  stage.addListener('touchBegin', event => touches.push(event));
  followTouch(stage, canvas as any);
  return { canvas, page, press, stage, touches };
}

test.each([
  ['the same pointer', 1],
  ['another primary pointer', 8],
])('`followTouch` starts a new touch for %s if the end of the previous touch is missing', (_, pointerId) => {
  const { press, touches } = follow();
  press({ pointerId: 1, isPrimary: true });
  press({ pointerId, isPrimary: true });
  expect(touches).toHaveLength(2);
});

test.each([
  [7, 'keeps the piece of equipment', 1],
  [30, 'changes nothing', 0],
])('a tap that slips by %i pixels off a small control %s', (distance, _, taps) => {
  const { press, stage } = follow();
  const piece = Object.assign(new Component(), { width: 10, height: 10 });
  const tapped = vi.fn();
  piece.addListener('tap', tapped);
  stage.addChild(piece);
  press({ pointerId: 1, isPrimary: true });
  press({ pointerId: 1, clientX: 5 + distance }, 'pointerup');
  expect(tapped).toHaveBeenCalledTimes(taps);
});

test.each<[what: string, steps: (readonly [type: string, pointerId: number, x?: number])[], taps: number]>([
  [
    'both taps if two thumbs overlap',
    [
      ['pointerdown', 1],
      ['pointerdown', 2],
      ['pointerup', 1],
      ['pointerup', 2],
    ],
    2,
  ],
  [
    'both taps of two thumbs if the first one slips a little',
    [
      ['pointerdown', 1],
      ['pointerdown', 2],
      ['pointermove', 1, 15],
      ['pointerup', 1, 15],
      ['pointerup', 2],
    ],
    2,
  ],
  [
    'both taps of two thumbs if the second one is lifted first',
    [
      ['pointerdown', 1],
      ['pointerdown', 2],
      ['pointerup', 2],
      ['pointerup', 1],
    ],
    2,
  ],
  [
    'no tap of a gesture with four fingers',
    [
      ['pointerdown', 1],
      ['pointerdown', 2],
      ['pointerdown', 3],
      ['pointerdown', 4],
      ['pointerup', 1],
      ['pointerup', 4],
    ],
    0,
  ],
  [
    'all taps if one thumb taps twice while the other one is down',
    [
      ['pointerdown', 1],
      ['pointerdown', 2],
      ['pointerup', 2],
      ['pointerdown', 3],
      ['pointerup', 1],
      ['pointerup', 3],
    ],
    3,
  ],
  [
    'no tap of a gesture with three fingers, such as a screenshot',
    [
      ['pointerdown', 1],
      ['pointerdown', 2],
      ['pointerdown', 3],
      ['pointerup', 1],
      ['pointerup', 2],
    ],
    0,
  ],
  [
    'no tap of two fingers if the system cancels one of them',
    [
      ['pointerdown', 1],
      ['pointerdown', 2],
      ['pointercancel', 2],
      ['pointerup', 1],
    ],
    0,
  ],
  [
    'no tap of two fingers that zoom',
    [
      ['pointerdown', 1],
      ['pointerdown', 2],
      ['pointermove', 2, 60],
      ['pointerup', 1],
      ['pointerup', 2, 60],
    ],
    0,
  ],
  [
    'no tap of two fingers that zoom a little, if the first one moves first',
    [
      ['pointerdown', 1],
      ['pointerdown', 2],
      ['pointermove', 1, 30],
      ['pointermove', 2, -30],
      ['pointerup', 1, 30],
      ['pointerup', 2, -30],
    ],
    0,
  ],
  [
    'no tap of three fingers if one moves before the last one touches the screen',
    [
      ['pointerdown', 1],
      ['pointerdown', 2],
      ['pointermove', 2, 20],
      ['pointerdown', 3],
      ['pointerup', 3],
      ['pointerup', 1],
    ],
    0,
  ],
  [
    'no tap of a second finger while the first one scrolls',
    [
      ['pointerdown', 1],
      ['pointerdown', 2],
      ['pointerup', 1, 160],
      ['pointerup', 2],
    ],
    0,
  ],
])('`followTouch` counts %s', (_, steps, taps) => {
  const { press, stage } = follow();
  const tapped = vi.fn();
  stage.addListener('tap', tapped);
  for (const [type, pointerId, x = 5] of steps)
    press({ pointerId, isPrimary: pointerId === 1, clientX: x + 100 * pointerId }, type);
  expect(tapped).toHaveBeenCalledTimes(taps);
});

test('a list can be scrolled with two fingers', () => {
  const { press, stage } = follow();
  const list = Object.assign(new List(), { collection: [...Array(20).keys()] });
  const view = Object.assign(new Scroller(), { width: 200, height: 200, viewport: list });
  stage.addChild(view);
  view.validateNow();
  for (const pointerId of [1, 2]) press({ pointerId, isPrimary: pointerId === 1, clientY: 190 });
  for (const clientY of [175, 150, 50])
    for (const pointerId of [2, 1]) press({ pointerId, clientY }, 'pointermove');
  expect(list.scrollV).toBeGreaterThan(50);
});

test('a tap accepts nobody if the page has just become higher because the keyboard has closed', async () => {
  vi.useFakeTimers();
  const { canvas, press, stage, touches } = follow();
  for (const top of [0, 100]) {
    await pass(3000);
    // A higher page moves the canvas, which stands in its middle.
    canvas.top = top;
    if (top) stage.fit(375, 812);
    await pass(100);
    press({ pointerId: 1, isPrimary: true });
    press({ pointerId: 1 }, 'pointerup');
  }
  vi.useRealTimers();
  expect(touches).toHaveLength(1);
});

test('a tap on the edge of a text field does not close the keyboard again', () => {
  const { press } = follow();
  expect(press({}, 'mousedown').defaultPrevented).toBe(true);
});

test('a tap on the black screen of a phone that has run out of memory buys nothing', () => {
  const { press, touches } = follow();
  for (const change of ['webglcontextlost', 'webglcontextrestored']) {
    press({}, change);
    press({ pointerId: 1, isPrimary: true });
    expect(touches).toEqual([]);
  }
});

test('a tap buys the number that is visible, although a finger of the other hand has held +10 for half a second', () => {
  const { press, touches } = follow();
  vi.useFakeTimers();
  press({ pointerId: 1, isPrimary: true });
  vi.advanceTimersByTime(500);
  press({ pointerId: 2, isPrimary: false });
  vi.useRealTimers();
  expect(touches).toHaveLength(2);
});

test('a piece that one hand takes out is kept although a finger of the other one has just touched the edge of the phone', () => {
  const { press, stage } = follow();
  const taps: number[] = [];
  stage.addListener('tap', event => taps.push(event.stageX));
  vi.useFakeTimers();
  press({ pointerId: 1, isPrimary: true });
  for (const pointerId of [2, 3])
    for (const type of ['pointerdown', 'pointerup'])
      press({ pointerId, isPrimary: false, clientX: 200 * pointerId }, type);
  expect(taps).toEqual([]);
  vi.advanceTimersByTime(1050);
  vi.useRealTimers();
  expect(taps).toEqual([400, 600]);
});

test('two fingers that rest for a second before they zoom buy nothing', () => {
  const { press, stage } = follow();
  const tapped = vi.fn();
  stage.addListener('tap', tapped);
  vi.useFakeTimers();
  for (const pointerId of [1, 2]) press({ pointerId, isPrimary: pointerId === 1 });
  vi.advanceTimersByTime(1500);
  press({ pointerId: 1, clientX: 65 }, 'pointermove');
  for (const pointerId of [1, 2]) press({ pointerId }, 'pointerup');
  vi.useRealTimers();
  expect(tapped).not.toHaveBeenCalled();
});

test('both taps of two thumbs count if a busy phone runs timers before it passes on that the first thumb was lifted', () => {
  const { press, stage } = follow();
  const tapped = vi.fn();
  stage.addListener('tap', tapped);
  vi.useFakeTimers();
  for (const pointerId of [1, 2]) press({ pointerId, isPrimary: pointerId === 1 });
  press({ pointerId: 2 }, 'pointerup');
  vi.advanceTimersByTime(400);
  press({ pointerId: 1 }, 'pointerup');
  vi.useRealTimers();
  expect(tapped).toHaveBeenCalledTimes(2);
});

test.each([
  ['does not hit what is below a dialog of the page that 取消 has closed', '', 0],
  ['counts after a tap into a text field', 'input', 1],
])('the next tap %s', (_, tag, presses) => {
  const { page, press, touches } = follow();
  Object.assign(page, { matches: (selector: string) => selector.split(', ').includes(tag) });
  page.dispatchEvent(new Event('pointerup'));
  press({ pointerId: 1, isPrimary: true });
  expect(touches).toHaveLength(presses);
});

test('slow frames let the answers of the server through while the player taps quickly', () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'setInterval'] });
  let next = () => {};
  vi.stubGlobal('requestAnimationFrame', (frame: () => void) => {
    next = frame;
  });
  let now = 1000;
  const clock = vi.spyOn(performance, 'now').mockImplementation(() => now);
  let drawn = 0;
  onPhase('drawing', () => {
    drawn++;
    now += 100;
  });
  const drawFrames = (count: number) => {
    drawn = 0;
    for (let n = 0; n < count; n++) {
      next();
      now += 17;
    }
    return drawn;
  };

  runFrames(new Stage());
  // The browser runs no other tasks. If this doesn't end, the picture must not freeze.
  expect([drawFrames(4), drawFrames(5)]).toEqual([1, 1]);
  vi.advanceTimersByTime(0);
  expect(drawFrames(1)).toBe(1);
  clock.mockRestore();
  vi.unstubAllGlobals();
  vi.useRealTimers();
});
