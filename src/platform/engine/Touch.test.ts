/*
 * Checks which touches on a `Stage` become taps and which are dropped, because the player can't
 * yet have seen what lies under the finger. The tests drive `stage.touch` directly, and the
 * listeners attached by `add` write names to the shared `taps`. The results depend on simulated
 * time and distance: 150 ms to react to a change, 350 ms between the beginnings of a double tap,
 * and 80 pixels for a finger. `tap` itself lasts 100 ms, which adds to the pause after it.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { handleCall, noteRequest, runFor } from '../core/remote/answers';
import { calls } from '../core/remote/calls';
import { RpcDef } from '../core/remote/RpcDef';
import { Schema } from '../core/remote/Schema';
import { pass } from '../core/testing';
import { Button, CheckBox, Component, ItemRenderer, List } from '../kit';
import { UIViewBase } from '../views/UIViewBase';
import { Stage } from './Stage';

let stage: Stage;
let taps: string[];

beforeEach(async () => {
  vi.useFakeTimers();
  stage = new Stage();
  taps = [];
  // Replaces the last tap and the frames of the previous test, which had another clock.
  runFor(new Component(), () => {});
  await pass(2000);
});
afterEach(() => void vi.useRealTimers());

/**
 * Controls lie at (0, 0) unless a test moves them, so they cover the point that `tap` touches.
 */
function add(name: string, control = new Component()): Component {
  Object.assign(control, { width: 100, height: 100 });
  control.addListener('tap', () => taps.push(name));
  stage.addChild(control);
  return control;
}

/** Taps like a finger, which stays on the screen for a moment. */
async function tap(): Promise<void> {
  stage.touch.begin(50, 50);
  await pass(100);
  stage.touch.end(50, 50);
}

test.each<[change: string, make: () => Promise<unknown>]>([
  [
    'a window that closes soon after a question of the server',
    async () => {
      stage.touch.ignore();
      await pass(300);
      stage.touch.ignore();
    },
  ],
  [
    'a payment dialog that opens soon before a question of the server',
    async () => {
      // The second call must not shorten the pause, so `ignore` keeps the larger of 150 and the
      // remaining 800 ms. A tap after 200 + 150 = 350 ms is dropped, one after 1050 ms counts.
      stage.touch.ignore(800);
      stage.touch.ignore();
      await pass(200);
    },
  ],
  [
    'a change that was made while the page was hidden',
    async () => {
      stage.touch.ignore();
      await pass(3000, 1000);
      stage.dispatch('activate');
    },
  ],
])('ignores touches for a moment after %s', async (_, make) => {
  add('button');
  await make();
  await pass(150);
  await tap();
  expect(taps).toEqual([]);
  await pass(600);
  await tap();
  expect(taps).toEqual(['button']);
});

// The press lands on the text and ends 20 pixels lower on the button. `controlOf` climbs from the
// text, which has no listener, to the button, and the finger only has to be lifted within that.
test('a tap counts even if the finger slips from the text of a button to its background', async () => {
  const text = Object.assign(new Component(), { width: 100, height: 60 });
  add('button').addChild(text);
  await pass(1000);
  stage.touch.begin(50, 50);
  stage.touch.end(50, 70);
  expect(taps).toEqual(['button']);
});

test('an attribute is kept although the player locks it soon after its neighbour', async () => {
  const locks = [0, 75].map(y => Object.assign(new CheckBox(), { width: 60, height: 60, y }));
  stage.addChild(...locks);
  await pass(1000);
  // The taps are 75 pixels and 250 ms apart, within both limits of a double tap. The second one
  // still counts, because `#isSecondTap` looks at the place of the first tap, where the same check
  // box still lies.
  for (const { y } of locks) {
    stage.touch.begin(30, y + 30);
    stage.touch.end(30, y + 30);
    await pass(250);
  }
  expect(locks.map(lock => lock.selected)).toEqual([true, true]);
});

test.each<[touch: string, x: number, expected: string[]]>([
  ['gets the beginning of a swipe after a tap elsewhere was ignored', 300, ['touchBegin', 'touchMove']],
  ['gets nothing of a swipe that belongs to a double tap', 0, []],
])('a map %s', async (_, x, expected) => {
  const events: string[] = [];
  const map = Object.assign(new Component(), { width: 500, height: 100 });
  for (const type of ['touchBegin', 'touchMove'] as const) map.addListener(type, () => events.push(type));
  stage.addChild(map);
  const button = add('button');
  await pass(2000);
  // After `noteChange` the tap is dropped and leaves no `lastTap`, so the swipe starts normally.
  // In the other case the tap uncovers the map, so `begin` returns before it sets `isDown`, and
  // `move` then does nothing.
  if (x) button.noteChange();
  else button.addListener('tap', () => button.removeFromParent());
  await tap();
  stage.touch.begin(x + 50, 50);
  stage.touch.move(x + 70, 50);
  expect(events).toEqual(expected);
});

test('each quick tap on − counts in a window that the player has just opened', async () => {
  const minus = Object.assign(add('−'), { x: 300 });
  minus.removeFromParent();
  add('open').addListener('tap', () => {
    stage.touch.ignore();
    stage.addChild(minus);
  });
  await tap();
  await pass(300);
  for (const _ of 'abc') {
    stage.touch.begin(350, 50);
    stage.touch.end(350, 50);
    await pass(220);
  }
  expect(taps).toEqual(['open', '−', '−', '−']);
});

test('a double tap on a button that closes a window does not block the next button', async () => {
  add('behind');
  add('next').x = 300;
  const window = new UIViewBase();
  const button = Object.assign(new Component(), { width: 100, height: 100 });
  button.addListener('tap', () => window.close());
  window.addChild(button);
  stage.addChild(window);
  window.isShow = true;
  await pass(1000);
  await tap();
  // The second tap begins 100 + 150 = 250 ms after the first one and is dropped. It doesn't
  // replace `lastTap`, so it can't block the tap on the next button.
  await pass(150);
  await tap();
  await pass(600);
  stage.touch.begin(350, 50);
  stage.touch.end(350, 50);
  expect(taps).toEqual(['next']);
});

test('quick taps on 挑战 count as soon as its countdown has ended', async () => {
  const button = Object.assign(new Button(), { label: '挑战(3)' });
  add('challenge', button);
  await pass(1000);
  // The taps begin 300 ms apart, so they would be dropped as double taps if a new label counted as
  // a change of the control.
  for (const label of ['挑战(2)', '挑战(1)', '挑战']) {
    await tap();
    button.label = label;
    await pass(200);
  }
  await tap();
  expect(taps).toHaveLength(4);
});

test('an attempt to scroll is not a tap', async () => {
  add('button').height = 500;
  await pass(1000);
  stage.touch.begin(50, 50);
  // The control is 500 pixels high, so the finger is still on it at the end. The distance of 100
  // pixels alone prevents the tap.
  stage.touch.move(50, 150);
  stage.touch.end(50, 150);
  expect(taps).toEqual([]);
});

test('if a busy phone still shows a window that a tap has closed, the next tap does not hit what lies behind it', async () => {
  add('behind');
  const window = new UIViewBase();
  const button = Object.assign(new Component(), { width: 100, height: 100, x: 300 });
  button.addListener('tap', () => window.close());
  window.addChild(button);
  stage.addChild(window);
  window.isShow = true;
  await pass(1000);
  stage.touch.begin(350, 50);
  stage.touch.end(350, 50);
  expect(window.stage).toBeUndefined();
  // No frame has been drawn since the window was closed.
  vi.advanceTimersByTime(300);
  // The 300 ms exceed the pause, and 300 pixels are too far for a double tap. The touch is dropped
  // because the pause only runs from the frame that shows the change.
  stage.touch.begin(50, 50);
  stage.touch.end(50, 50);
  expect(taps).toEqual([]);
  await pass(300);
  await tap();
  expect(taps).toEqual(['behind']);
});

test('a touch that closes a keyboard counts, but the next one does not hit what has moved below the finger', async () => {
  add('button');
  await pass(1000);
  stage.touch.begin(50, 50);
  // The pause is checked in `begin` but not in `end`, so the touch under way still becomes a tap.
  // The next one begins 160 ms after the resize and is dropped, because the 150 ms run from the
  // frame that shows it.
  stage.dispatch('resize');
  await pass(60);
  stage.touch.end(50, 50);
  await pass(100);
  await tap();
  expect(taps).toEqual(['button']);
});

test('quick taps on a button count even if each tap hides the button for a moment', async () => {
  const button = add('button');
  button.addListener('tap', () => {
    button.visible = false;
    button.visible = true;
  });
  await pass(2000);
  // The taps begin only 100 ms apart. If hiding and showing the button before the next frame
  // counted as a change, the second tap would be dropped.
  for (const _ of 'abc') await tap();
  expect(taps).toHaveLength(3);
});

test('a story as wide as the stage goes on at each tap, even if each tap opens a window', async () => {
  add('story').width = stage.stageWidth;
  stage.addListener('tap', () => stage.touch.ignore());
  await pass(2000);
  for (const _ of 'abc') {
    await tap();
    await pass(700);
  }
  expect(taps).toHaveLength(3);
});

test('a control reacts if it was hidden between two slow frames and shown again', async () => {
  const control = add('button');
  await pass(1000);
  control.visible = false;
  // No frame is drawn in these 200 ms, so the player never saw the control disappear, and a tap 20
  // ms after its return counts.
  await vi.advanceTimersByTimeAsync(200);
  control.visible = true;
  await pass(20);
  await tap();
  expect(taps).toEqual(['button']);
});

test('a control ignores touches for a moment if it was added to an open page', async () => {
  const page = Object.assign(new Component(), { width: 100, height: 100 });
  stage.addChild(page);
  await pass(1000);
  const button = add('button');
  button.removeFromParent();
  page.addChild(button);
  await pass(150);
  await tap();
  expect(taps).toEqual([]);
  await pass(600);
  await tap();
  expect(taps).toEqual(['button']);
});

test('a tap does not hit a window that has appeared again, because the one in front of it has closed', async () => {
  const button = add('pay');
  button.removeFromParent();
  const window = new UIViewBase();
  window.addChild(button);
  stage.addChild(window);
  await pass(1000);
  window.visible = false;
  await pass(5000);
  window.visible = true;
  await pass(100);
  await tap();
  expect(taps).toEqual([]);
});

test.each([
  [400, [1, 2, 3, 4]],
  [300, [1, 2]],
])(
  'a leader who refuses an applicant every %i ms refuses only those whose names were visible',
  async (gap, refused) => {
    const row = Object.assign(add('refuse'), { data: { rid: 1 } });
    const heard: number[] = [];
    row.addListener('tap', () => {
      heard.push(row.data.rid);
      row.data = { rid: row.data.rid + 1 };
      row.noteChange();
    });
    // The taps begin `gap` ms apart. At 400 ms, none is a double tap. At 300 ms, the second tap is
    // dropped because the row has changed since the first one. The third begins 600 ms after the
    // first, which is still `lastTap`, and refuses applicant 2. The fourth is dropped again.
    for (const _ of 'abcd') {
      await pass(gap - 100);
      await tap();
    }
    expect(heard).toEqual(refused);
  },
);

test('a second tap that waits for the server does not refuse the applicant who has moved up', async () => {
  RpcDef.schema = new Schema(1, [calls('Player', { hall: { refuse: '' }, client: { onRefuse: '' } })]);
  const [refuse, onRefuse] = ['hall', 'client'].map(
    role => [...RpcDef.schema.methodsOf('Player', role as 'hall').values()][0],
  );
  const refused: number[] = [];
  class Row extends ItemRenderer {
    constructor() {
      super();
      Object.assign(this, { width: 100, height: 100 });
      this.addListener('tap', () => {
        refused.push(this.data.rid);
        noteRequest(refuse, []);
      });
    }
  }
  const list = Object.assign(new List(), { itemRenderer: Row, collection: [{ rid: 1 }, { rid: 2 }] });
  stage.addChild(list);
  await pass(1000);
  for (const _ of 'ab') {
    await tap();
    await pass(200);
  }
  // The row was unchanged when the second tap began, so `begin` accepted it, but `handleTap` holds
  // it back until this answer. Applicant 2 then takes the place, and `#isValid` drops the tap.
  handleCall(onRefuse, () => list.collection!.renew([{ rid: 2 }]));
  await pass(1000);
  expect(refused).toEqual([1]);
});

test('if the first tap of a double tap removes a control, the second one does not reach the control behind it', async () => {
  add('below');
  const above = add('above');
  above.addListener('tap', () => above.removeFromParent());
  for (const ms of [200, 600]) {
    await tap();
    await pass(ms);
  }
  expect(taps).toEqual(['above']);
  await tap();
  expect(taps).toEqual(['above', 'below']);
});

test('a tap does not count if the control changes under the finger', async () => {
  const control = add('button');
  stage.touch.begin(50, 50);
  // `#isReleased` measures from the beginning of the touch, so a change after `begin` also
  // prevents the tap.
  control.noteChange();
  await pass(100);
  stage.touch.end(50, 50);
  expect(taps).toEqual([]);
});

test.each([
  ['a double tap does not confirm the question that the first tap has opened', 0],
  ['a tap after the animation of a prize does not pay for the next prize', 1900],
])('%s', async (_, ms) => {
  const [ask, confirm] = [add('ask'), add('confirm')];
  confirm.visible = false;
  ask.addListener('tap', () => {
    setTimeout(() => {
      confirm.visible = true;
    }, ms);
  });
  await pass(1000);
  await tap();
  await pass(ms);
  // With 1900 ms the time for a double tap is long over. The first tap here is dropped only
  // because the question has been visible for 100 ms. The next one comes after 800 ms.
  for (const pause of [100, 600]) {
    await pass(pause);
    await tap();
  }
  expect(taps).toEqual(['ask', 'confirm']);
});

test('a player can soon stop what the last tap has started', async () => {
  const [start, stop] = [add('start'), add('stop')];
  stop.visible = false;
  start.addListener('tap', () => {
    stop.visible = true;
  });
  await pass(1000);
  await tap();
  // The next tap begins 100 + 250 = 350 ms after the first one. That is no longer a double tap,
  // because the limit itself is excluded.
  await pass(250);
  await tap();
  expect(taps).toEqual(['start', 'stop']);
});
