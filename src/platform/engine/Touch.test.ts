import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { handleCall, harmlessControls, noteRequest, runFor } from '../core/remote/answers';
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
  await pass(400);
  await tap();
  expect(taps).toEqual([]);
  await pass(600);
  await tap();
  expect(taps).toEqual(['button']);
});

test.each<
  [result: string, isOpenedByTap: boolean, touches: [name: string, ms: number][], expected: string[]]
>([
  [
    'reacts to the second tap on the same button',
    true,
    [
      ['pay', 300],
      ['pay', 350],
    ],
    ['pay'],
  ],
  [
    'lets the player select something at once',
    true,
    [
      ['select', 300],
      ['pay', 600],
    ],
    ['select', 'pay'],
  ],
  ['lets the player close it at once', true, [['×', 300]], ['×']],
  ['lets the player untick a box at once', true, [['box', 300]], ['box']],
  [
    'ignores a tap that relies on an ignored one',
    true,
    [
      ['number', 300],
      ['pay', 600],
    ],
    [],
  ],
  [
    'ignores a tap that relies on an ignored one, even if the player has selected something in between',
    true,
    [
      ['number', 400],
      ['select', 200],
      ['pay', 600],
    ],
    ['select'],
  ],
  [
    'accepts a tap that relies on a repeated one',
    true,
    [
      ['number', 300],
      ['number', 350],
      ['pay', 450],
    ],
    ['number', 'pay'],
  ],
  [
    'ignores everything for a moment if it has opened by itself',
    false,
    [
      ['select', 300],
      ['pay', 350],
    ],
    [],
  ],
  [
    'ignores a double tap if it has opened by itself',
    false,
    [
      ['pay', 300],
      ['pay', 350],
    ],
    [],
  ],
])('a new window %s', async (_, isOpenedByTap, touches, expected) => {
  const names = ['open', 'select', 'number', 'pay', '×', 'box'];
  const special: Record<string, Component> = {
    '×': Object.assign(new Button(), { style: 'close' }),
    box: Object.assign(new CheckBox(), { selected: true }),
  };
  for (const [index, name] of names.entries()) {
    const control = add(name, special[name]);
    control.x = 200 * index;
    if (name === 'select') harmlessControls.add(control);
    if (name === 'open') control.addListener('tap', () => stage.touch.ignore());
  }
  const tapOn = (name: string) => {
    const x = 200 * names.indexOf(name) + 50;
    stage.touch.begin(x, 50);
    stage.touch.end(x, 50);
  };
  if (isOpenedByTap) tapOn('open');
  else {
    tapOn('number');
    await pass(200);
    stage.touch.ignore();
  }
  taps = [];
  for (const [name, ms] of touches) {
    await pass(ms);
    tapOn(name);
  }
  expect(taps).toEqual(expected);
});

test.each<[window: string, isDecision: boolean, isByTap: boolean, before: number, ignored: number]>([
  ['with a question that a quick series of taps has opened, for two seconds', true, true, 300, 6],
  ['with a proposal that opens during a quick series of taps, for two seconds', true, false, 300, 6],
  ['with a proposal that opens while the player is not tapping, for a second', true, false, 3000, 3],
  ['without a decision, for a second', false, false, 300, 3],
])('ignores quick taps on a new window %s', async (_, isDecision, isByTap, before, ignored) => {
  add('button');
  await tap();
  await pass(before - 100);
  stage.removeChildren();
  Object.assign(add('new'), { isDecision });
  stage.touch.ignore(undefined, isByTap);
  taps = [];
  let count = 0;
  for (; !taps.length; count++) {
    await pass(200);
    await tap();
  }
  expect(count - 1).toBe(ignored);
});

test('a new invitation does not react to ×, even if the answer to an earlier tap opens another window behind it', async () => {
  const opener = add('open');
  add('×', Object.assign(new Button(), { style: 'close' })).x = 300;
  await pass(1000);
  await tap();
  await pass(100);
  stage.touch.ignore();
  await pass(200);
  runFor(opener, () => stage.touch.ignore());
  await pass(300);
  stage.touch.begin(350, 50);
  stage.touch.end(350, 50);
  expect(taps).toEqual(['open']);
});

test('the next button ignores a tap if the finger has slipped off a piece that the player wanted to keep', async () => {
  harmlessControls.add(add('piece'));
  add('dismantle').x = 300;
  await pass(1000);
  for (const [begin, end] of [
    [90, 110],
    [350, 350],
  ]) {
    stage.touch.begin(begin, 50);
    stage.touch.end(end, 50);
    await pass(500);
  }
  expect(taps).toEqual([]);
});

test('a tap counts even if the finger slips from the text of a button to its background', async () => {
  const text = Object.assign(new Component(), { width: 100, height: 60 });
  add('button').addChild(text);
  await pass(1000);
  stage.touch.begin(50, 50);
  stage.touch.end(50, 70);
  expect(taps).toEqual(['button']);
});

test.each([
  ['a double tap on a check box ticks it', 200, true],
  ['a second tap after a third of a second removes the tick', 350, false],
])('%s', async (_, ms, isTicked) => {
  const box = Object.assign(new CheckBox(), { width: 100, height: 100 });
  // Some pages have a property with the same name, which contains the selected record.
  Object.assign(add('page'), { selected: {} }).addChild(box);
  await pass(1000);
  for (const _ of 'ab') {
    stage.touch.begin(50, 50);
    stage.touch.end(50, 50);
    await pass(ms);
  }
  expect(box.selected).toBe(isTicked);
});

test('an attribute is kept although the player locks it soon after its neighbour', async () => {
  const locks = [0, 75].map(y => Object.assign(new CheckBox(), { width: 60, height: 60, y }));
  stage.addChild(...locks);
  await pass(1000);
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
  if (x) button.noteChange();
  else button.addListener('tap', () => button.removeFromParent());
  await tap();
  stage.touch.begin(x + 50, 50);
  stage.touch.move(x + 70, 50);
  expect(events).toEqual(expected);
});

type Setting = '' | 'before' | 'just before' | 'behind' | 'replaced' | 'autoClose';

test.each<[what: string, x: number, setting: Setting, expected: string[]]>([
  ['is ignored where the window had another button', 300, '', []],
  ['is ignored just beside that button, because fingers are wide', 360, '', []],
  ['counts where the window had a list', 600, '', ['behind']],
  ['counts if the control has changed before the window opened', 600, 'before', ['behind']],
  ['is ignored if the control has changed just before the window opened', 600, 'just before', []],
  ['is ignored if the control has changed behind the window', 600, 'behind', []],
  ['is ignored if the control has changed behind a window that this one has replaced', 600, 'replaced', []],
  ['is ignored if a tap there would also have closed the window', 600, 'autoClose', []],
])('soon after a tap has closed a window, a tap %s', async (_, x, setting, expected) => {
  const behind = Object.assign(add('behind'), { x });
  if (setting.endsWith('before')) behind.noteChange();
  await pass(setting === 'just before' ? 300 : 1000);
  const open = async () => {
    const window = Object.assign(new UIViewBase(), { autoClose: setting === 'autoClose' });
    for (const left of [0, 300]) {
      const button = Object.assign(new Component(), { width: 100, height: 100, x: left });
      button.addListener('tap', () => window.close());
      window.addChild(button);
    }
    window.addChild(Object.assign(new List(), { width: 100, height: 100, x: 600 }));
    stage.addChild(window);
    window.onOpenUI();
    await pass(1100);
  };
  await open();
  if (setting === 'behind' || setting === 'replaced') behind.noteChange();
  await pass(1000);
  if (setting === 'replaced') {
    await tap();
    await open();
  }
  await tap();
  await pass(400);
  stage.touch.begin(x + 50, 50, 16);
  stage.touch.end(x + 50, 50);
  expect(taps).toEqual(expected);
});

test('the second quick tap on a button in a window that the player has opened counts', async () => {
  const window = new UIViewBase();
  // Only a component marks a window as new.
  const layer = new Component();
  add('open').addListener('tap', () => {
    stage.touch.ignore();
    layer.addChild(window);
  });
  stage.addChild(layer);
  window.addChild(Object.assign(add('pay'), { x: 300 }));
  await tap();
  for (const heard of [['open'], ['open', 'pay']]) {
    await pass(400);
    stage.touch.begin(350, 50);
    stage.touch.end(350, 50);
    expect(taps).toEqual(heard);
  }
});

test('each quick tap on − counts in a window that the player has just opened', async () => {
  const minus = Object.assign(add('−'), { x: 300 });
  minus.removeFromParent();
  harmlessControls.add(minus);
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

test('the second quick tap on a button of a page that the player has selected counts', async () => {
  const page = Object.assign(new Component(), { x: 300, visible: false });
  const tab = add('tab');
  harmlessControls.add(tab);
  tab.addListener('tap', () => {
    page.visible = true;
  });
  stage.addChild(page);
  page.addChild(add('pay'));
  await pass(2000);
  await tap();
  for (const heard of [['tab'], ['tab', 'pay']]) {
    await pass(400);
    stage.touch.begin(350, 50);
    stage.touch.end(350, 50);
    expect(taps).toEqual(heard);
  }
});

test('two quick taps beside a window that the player has just closed do not hit what lies behind it', async () => {
  const window = Object.assign(new UIViewBase(), { autoClose: true });
  add('open').addListener('tap', () => {
    stage.touch.ignore();
    stage.addChild(window);
  });
  add('behind').x = 300;
  window.addChild(Object.assign(add('×'), { x: 600 }));
  window.children[0].addListener('tap', () => window.close());
  window.isShow = true;
  await tap();
  for (const x of [650, 350, 350]) {
    await pass(x === 650 ? 1100 : 350);
    stage.touch.begin(x, 50);
    stage.touch.end(x, 50);
  }
  expect(taps).toEqual(['open', '×']);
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
  stage.dispatch('resize');
  await pass(60);
  stage.touch.end(50, 50);
  await pass(400);
  await tap();
  expect(taps).toEqual(['button']);
});

test.each([
  ['a slow double tap does not confirm the question that the first tap has opened', 0],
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
  for (const pause of [800, 300]) {
    await pass(pause);
    await tap();
  }
  expect(taps).toEqual(['ask', 'confirm']);
});

test.each([
  ['does not hit what lay behind it', 300, []],
  ['counts beside it', 600, ['button']],
])('a quick tap after a tap has closed a panel %s', async (_, x, expected) => {
  add('button').x = x;
  const panel = Object.assign(new Component(), { width: 500, height: 100 });
  panel.addListener('tap', () => {
    panel.visible = false;
  });
  stage.addChild(panel);
  await pass(2000);
  await tap();
  await pass(100);
  stage.touch.begin(x + 50, 50);
  stage.touch.end(x + 50, 50);
  expect([panel.visible, taps]).toEqual([false, expected]);
});

test('quick taps on a button count even if each tap hides the button for a moment', async () => {
  const button = add('button');
  button.addListener('tap', () => {
    button.visible = false;
    button.visible = true;
  });
  await pass(2000);
  for (const _ of 'abc') await tap();
  expect(taps).toHaveLength(3);
});

test('after a return from another app, a piece whose tap was ignored is not destroyed', async () => {
  harmlessControls.add(add('keep'));
  add('dismantle').x = 300;
  await pass(2000);
  stage.dispatch('activate');
  await pass(300);
  await tap();
  await pass(600);
  stage.touch.begin(350, 50);
  stage.touch.end(350, 50);
  expect(taps).toEqual([]);
});

test('after an ignored touch on a changed control, other buttons ignore touches for a second', async () => {
  for (const [index, name] of ['number', 'pay', 'sell'].entries()) add(name).x = 200 * index;
  await pass(2000);
  (stage.children[0] as Component).noteChange();
  for (const [x, ms, expected] of [
    [50, 300, []],
    [250, 700, []],
    [450, 500, ['sell']],
  ] as const) {
    await pass(ms);
    stage.touch.begin(x, 50);
    stage.touch.end(x, 50);
    expect(taps).toEqual(expected);
  }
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

test('a player can soon stop what the last tap has started', async () => {
  const [start, stop] = [add('start'), add('stop')];
  harmlessControls.add(stop);
  stop.visible = false;
  start.addListener('tap', () => {
    stop.visible = true;
  });
  await pass(1000);
  await tap();
  await pass(600);
  await tap();
  expect(taps).toEqual(['start', 'stop']);
});

test('a button that stops a series of payments reacts although the price beside it rises at each step', async () => {
  const [page, stop] = [add('page'), add('stop')];
  stop.removeFromParent();
  page.addChild(stop);
  harmlessControls.add(stop);
  await pass(2000);
  page.noteChange();
  await pass(100);
  await tap();
  expect(taps[0]).toBe('stop');
});

test('a control reacts if it was hidden between two slow frames and shown again', async () => {
  const control = add('button');
  await pass(1000);
  control.visible = false;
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
  await pass(400);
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

test('quick taps on a row act on the next record only after a moment', async () => {
  const row = Object.assign(add('row'), { data: { num: 1 } });
  const records: number[] = [];
  row.addListener('tap', () => {
    records.push(row.data.num);
    row.data = { num: row.data.num + 1 };
  });
  for (const count of [1, 1, 1, 1, 2]) {
    await tap();
    await pass(80);
    expect(records).toHaveLength(count);
  }
});

test.each([
  [700, [1, 2, 3, 4]],
  [400, [1, 2]],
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
  handleCall(onRefuse, () => list.collection!.renew([{ rid: 2 }]));
  await pass(1000);
  expect(refused).toEqual([1]);
});

test('if the first tap of a triple tap removes a control, the other taps do not reach the control behind it', async () => {
  add('below');
  const above = add('above');
  above.addListener('tap', () => above.removeFromParent());
  for (const ms of [50, 200, 600]) {
    await tap();
    await pass(ms);
  }
  expect(taps).toEqual(['above']);
  await tap();
  expect(taps).toEqual(['above', 'below']);
});

test('a second tap does not hit the control behind one that the answer to the first tap has just removed', async () => {
  add('below');
  const above = add('above');
  await tap();
  await pass(400);
  runFor(above, () => above.removeFromParent());
  for (const heard of [['above'], ['above', 'below']]) {
    await pass(400);
    await tap();
    expect(taps).toEqual(heard);
    await pass(200);
  }
});

test.each<[what: string, change: (control: Component) => unknown]>([
  ['label', control => control.noteChange()],
  ['record', control => Object.assign(control, { data: {} })],
])('a tap does not count if the control gets another %s under the finger', async (_, change) => {
  const control = add('button');
  stage.touch.begin(50, 50);
  change(control);
  await pass(100);
  stage.touch.end(50, 50);
  expect(taps).toEqual([]);
});
