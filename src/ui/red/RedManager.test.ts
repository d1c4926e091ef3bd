import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { CronTriggerUtils } from '#data/CronTriggerUtils';
import { stub, useTables } from '#data/testing';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { runFrame } from '#platform/core/frame';
import { GameLog } from '#platform/core/log';
import { Stage } from '#platform/engine/Stage';
import { Button, Component, Image, Label, List, Scroller } from '#platform/kit/index';
import { RowLayout } from '#platform/kit/layout/BoxLayout';
import { registerSkins } from '#platform/kit/skin';
import * as skins from '../skins';
import { RedManager } from './RedManager';
import type { RedNode } from './RedNode';
import { RedPointView } from './RedPointView';

const ROOT = 1;
/**
 * Has no `isItemShow`, so a control bound to such a row is itself hidden while the red point is
 * off. Rows made by `branch` set the flag and leave their control visible.
 */
const leaf = (triggerType: number, more: object = {}) => ({ triggerType, isLeafNode: true, ...more });
const branch = (triggerType: number, childNodeList: number[], more: object = {}) => ({
  triggerType,
  childNodeList,
  isItemShow: true,
  ...more,
});

/** Rows of RedPointData, with the index paths of the red points that the row has to create. */
const INSTANCES: [code: number, row: object, paths: string[]][] = [
  [201, { numType: 2, numTypeParam: '1:3' }, ['1', '2', '3']],
  [202, { numType: 2, numTypeParam: '3:1' }, []],
  [203, { numType: 3, numTypeParam: 'PetData' }, ['1', '2', '3']],
  [204, { numType: 3, numTypeParam: 'PetData.heroId' }, ['70', '71', '72']],
  [205, { numType: 3, numTypeParam: 'NoSuchTable' }, []],
  [206, { numType: 4, numTypeParam: 'PetData.steps,1' }, ['0', '1']],
  [207, { numType: 4, numTypeParam: 'PetData.steps.lv,1' }, ['10', '20']],
  [208, { numType: 4, numTypeParam: 'PetData.skins.$v,2' }, ['5', '8']],
  [209, { numType: 5, numTypeParam: 'PetData.steps.1,1' }, ['1', '2']],
  [210, { numType: 6, numTypeParam: '4,gem' }, ['4', 'gem']],
  [211, { numType: 7, numTypeParam: 'PetData.steps.lv' }, ['10', '20', '30']],
  [212, { numType: 2 }, []],
  [213, { numType: 3, numTypeParam: 'PetData', childCondition: ['!skins'] }, ['1', '3']],
  [214, { numType: 3, numTypeParam: 'PetData', childCondition: ['grade', '2'] }, ['2', '3']],
  [215, { numType: 3, numTypeParam: 'PetData', childCondition: ['grade', ''] }, []],
  [216, { numType: 3, numTypeParam: 'PetData', childCondition: ['lv', 10, '20'] }, ['1', '2']],
  [217, { numType: 3, numTypeParam: 'PetData', childCondition: ['grade', '$id'] }, ['1', '2']],
  [218, { numType: 3, numTypeParam: 'PetData', childCondition: ['grade', '$$planId'] }, ['1']],
  [219, { numType: 3, numTypeParam: 'PetData', childCondition: ['grade', '_childShow', '9'] }, []],
];

/**
 * Code 11 sits under 10, 30 and the second root, so one check of it has to reach three parents.
 * `id` is the position in this list and differs from the code: the row of code 11 gets id 3. The
 * root comes first and gets id 1, which is the id that `createRoot` looks up.
 */
const ROWS = [
  branch(ROOT, [10, 20, 30, 40, 50, 60, 70, 80, 90, 100, 200], { isRoot: true }),
  branch(10, [11, 12]),
  leaf(11),
  leaf(12, { levelLimit: 10 }),
  branch(20, [21], { funcIdList: [5] }),
  leaf(21),
  // This row is a child of two rows. It also contains itself through its child 31.
  branch(30, [31, 11]),
  branch(31, [30]),
  leaf(40, { planId: 1 }),
  leaf(50, { TaskId: 7 }),
  leaf(60, { isBattleShow: [3], isIntervalShow: [60], isOpenClose: [60] }),
  branch(70, [71], { isNeedClick: true }),
  leaf(71, { style: 2 }),
  leaf(80, { isLoginShow: true, isItemShow: true }),
  leaf(90, { funcIdList: [6], preLevelShow: 20 }),
  branch(100, [20304]),
  leaf(20304, { numType: 3, numTypeParam: 'PersonalBossData' }),
  branch(
    200,
    INSTANCES.map(([code]) => code),
    { planId: 1 },
  ),
  ...INSTANCES.map(([code, row]) => leaf(code, row)),
].map((row, index) => ({ id: index + 1, ...row }));
/**
 * Registered under its id 10039 and not under its `triggerType`, because `createRoot` passes
 * `secondRootId` as the code. Tests must therefore ask for 10039, not 39.
 */
const second = { id: 10039, triggerType: 39, childNodeList: [11] };

/**
 * The stub hands out this very object, so tests must change its fields and not replace it.
 */
const player = { level: 1, planId: 0, encounterCount: 0 };
/**
 * Codes whose bound check currently returns true. The checks read the set when they run, so a
 * change needs no new binding, but it has no effect until the code is queued and checked.
 */
const red = new Set<number>();
/**
 * Holds task ids as well as feature ids, because the `TaskCon` stub reads the same set. Adding 7
 * therefore completes task 7.
 */
const openFunctions = new Set<number>();
/**
 * One entry for each call of a bound check: the code, followed by the arguments the check
 * received.
 */
let asked: [code: number, ...args: unknown[]][] = [];
const errors: unknown[] = [];

/**
 * Passes an array even if the path is empty, which asks for the one red point without indices.
 * Leaving the argument out would ask for all red points of the code. The cast hides that the
 * result can be undefined.
 */
const node = (code: number, ...path: (number | string)[]) => RedManager.getNode(code, path) as RedNode;
const pass = () => RedManager.checkNode();
/**
 * Changes the answer of a check, queues its code and runs the checks at once, so the states of the
 * parents are also up to date on return.
 */
const light = (code: number, isRed = true) => {
  if (isRed) red.add(code);
  else red.delete(code);
  RedManager.addCheckType(code);
  pass();
};
/**
 * Binds leaves and skips branches, whose state comes from their children. `bindFunc` also queues
 * each code, so the next pass asks all these checks.
 */
const bindAll = () => {
  for (const { triggerType, isLeafNode } of ROWS as { triggerType: number; isLeafNode?: boolean }[]) {
    if (!isLeafNode) continue;
    RedManager.bindFunc(triggerType, (...args) => {
      asked.push([triggerType, ...args]);
      return red.has(triggerType);
    });
  }
};

beforeAll(() => {
  registerSkins(skins);
  stub('com.Player', { in: player });
  stub('com.NewFunction', {
    isOpen: (id: number) => openFunctions.has(id),
    isShow: (id: number) => openFunctions.has(id),
  });
  stub('TaskCon', { in: { isTaskDone: (id: number) => openFunctions.has(id) } });
  // The gaps in `PetData` are deliberate. Row 2 has no `steps`, rows 1 and 3 have no `skins`, and
  // there is a null step and a skin 0. Code 208 must skip the 0 and give 5 and 8, and code 211
  // must skip the null step and give 10, 20 and 30.
  useTables({
    RedPointData: [...ROWS, second],
    PetData: [
      { id: 1, heroId: 70, lv: 10, grade: 1, steps: [{ lv: 10 }, { lv: 20 }] },
      { id: 2, heroId: 71, lv: 19, grade: 2, skins: [5, 0, 8] },
      { id: 3, heroId: 72, lv: 20, grade: 2, steps: [null, { lv: 30 }] },
    ],
    PersonalBossData: [
      { id: 1, minLevelLimit: 10 },
      { id: 2, minLevelLimit: 11 },
      { id: 3, minLevelLimit: 12 },
    ],
  });
  GameLog.write = (level, parts) => errors.push([level, ...parts]);
});

beforeEach(() => {
  // Comes before `init`, which computes the trigger times of the intervals from the current time.
  vi.useFakeTimers();
  Object.assign(player, { level: 1, planId: 0 });
  red.clear();
  openFunctions.clear();
  RedManager.init();
  bindAll();
  pass();
  // The pass above has just asked the checks of all queued codes. Emptying the list here lets a
  // test compare `asked` with exactly the calls it caused itself.
  asked = [];
});

afterEach(() => {
  // Runs delayed calls that a test left pending while the clock is still faked, so that they can't
  // reach the next test.
  vi.runAllTimers();
  RedManager.onDestroy();
  vi.useRealTimers();
  // The list is not emptied between tests, so this covers everything logged so far. The one
  // accepted entry is a warning that mentions 30, the code of the row that contains itself.
  expect(errors).toEqual([['warn', expect.stringContaining('30')]]);
});

// A result that is not a `Map` counts as no red points, as for the reversed range `3:1` or an
// unknown table. Code 216 shows that the lower bound is included and the upper one is not: levels
// 10 and 19 pass the condition 10 to 20, and level 20 fails.
test.each(INSTANCES)('the row with code %i creates red points with the index paths %o', (code, _, paths) => {
  const found = RedManager.getNode(code);
  expect(found instanceof Map ? [...found.keys()] : []).toEqual(paths);
});

// Row 31 lists 30 as its child, but 30 is already its parent. Without this rule, building the tree
// would go round in a circle.
test('omits a child of a red point that is also an ancestor of this red point', () => {
  expect([...node(31).children]).toEqual([]);
});

test('checks a code only once even if it was queued several times, and updates all parents of its red point', () => {
  red.add(11);
  for (let time = 0; time < 3; time++) RedManager.addCheckType(11);
  pass();
  // The queue is empty by now, so this second call must not ask the check again.
  pass();
  expect(asked).toEqual([[11]]);
  expect([11, 10, 30, ROOT, 10039].map(code => node(code).state)).toEqual([true, true, true, true, true]);
  // Gives the root a lit descendant outside 10 and 30. When 11 goes off, its three parents go off
  // while the root stays on.
  light(71);
  light(11, false);
  expect([10, 30, 10039, ROOT].map(code => node(code).state)).toEqual([false, false, false, true]);
});

test.each([
  [
    'reached its level',
    12,
    () => Object.assign(player, { level: 10 }),
    () => RedManager.onPropChange('level', 9),
  ],
  ['unlocked the target plan', 40, () => openFunctions.add(90081), () => RedManager.onFuncIdChange(90081)],
  ['completed its task', 50, () => openFunctions.add(7), () => RedManager.onTaskId()],
  ['unlocked its game feature', 20, () => openFunctions.add(5), () => RedManager.onFuncIdChange(5)],
  [
    'reached the level at which the game feature is not required',
    90,
    () => Object.assign(player, { level: 20 }),
    () => RedManager.onPropChange('level', 1),
  ],
])('a red point stays off until the player has %s', (_, code, allow, tell) => {
  // Code 20 is a branch without a check of its own, so its leaf 21 is lit instead. The state must
  // stay off at first although the check returns true.
  light(code === 20 ? 21 : code);
  expect(node(code).state).toBe(false);
  allow();
  // Nothing is queued by `allow`, so the state can only change if this handler queues the right
  // code.
  tell();
  pass();
  expect(node(code).state).toBe(true);
});

test('a locked game feature switches off its red point and all parents of this red point', () => {
  openFunctions.add(5);
  light(21);
  const button = new Button();
  RedManager.bindItem(button, 20);
  expect([node(20).state, (button.children.at(-1) as Component).visible]).toEqual([true, true]);
  for (const tell of [() => RedManager.onFuncIdChange(5), () => App.dispatch(Events.functionsSynced)]) {
    openFunctions.delete(5);
    tell();
    pass();
    // The lock acts on 20 itself: its child 21 stays on, but no longer counts for the parent.
    expect([node(21).state, node(20).state, (button.children.at(-1) as Component).visible]).toEqual([
      true,
      false,
      false,
    ]);
    // Opens the feature again, so that the second way of telling also starts from a red point that
    // is on.
    openFunctions.add(5);
    tell();
    pass();
  }
  RedManager.unbindItem(button);
});

test('checks all red points again after the connection was lost', () => {
  light(11);
  light(71);
  const before = node(ROOT);
  // No code is queued here, so the change goes unnoticed until `init` queues all codes.
  red.delete(71);
  RedManager.onDestroy();
  RedManager.init();
  pass();
  expect([11, 10, 10039, ROOT, 71, 70].map(code => node(code).state)).toEqual([
    true,
    true,
    true,
    true,
    false,
    true,
  ]);
  // The repeated check of 11 must not have counted it twice for its parents. Otherwise they would
  // stay on after 11 went off.
  light(11, false);
  expect([10, 10039].map(code => [node(code).state, node(code).childShow])).toEqual([
    [false, 0],
    [false, 0],
  ]);
  expect(node(ROOT)).toBe(before);
});

test('checks the red points that each new level unlocks when the player gains several levels at once', () => {
  player.level = 12;
  RedManager.checkNode();
  asked = [];
  // The old level is 10 and the new one 12, so the limits above 10 and up to 12 are queued. That
  // gives bosses 2 and 3, while boss 1 with limit 10 was unlocked before. The filter below drops
  // other codes that depend on the level.
  RedManager.onPropChange('level', 10);
  pass();
  expect(asked.filter(([code]) => code === 20304)).toEqual([
    [20304, 2],
    [20304, 3],
  ]);
});

test('the check of a red point receives the arguments of the control, or the index path if the control has no arguments', () => {
  const first = new Button();
  const other = new Button();
  RedManager.addCheckType(201);
  pass();
  expect(asked).toEqual([
    [201, 1],
    [201, 2],
    [201, 3],
  ]);
  asked = [];
  let chosen = 5;
  // The function among the arguments is called anew at each check, which is why the check receives
  // 5 first and 6 later.
  RedManager.bindItem(first, 201, [2], 'pet', () => chosen);
  RedManager.addCheckNode(node(201, 2));
  pass();
  // Binding the control to the same red point again doesn't change the arguments.
  RedManager.bindItem(first, 201, [2], 'other');
  chosen = 6;
  RedManager.addCheckNode(node(201, 2));
  pass();
  expect(asked).toEqual([
    [201, 'pet', 5],
    [201, 'pet', 6],
  ]);
  // Code 201 has the indices 1 to 3. For index 9 there is no red point, so the call returns
  // without adding a marker.
  RedManager.bindItem(other, 201, [9]);
  expect(other.children.some(child => child instanceof RedPointView)).toBe(false);
  RedManager.unbindItem(first);
  asked = [];
  RedManager.bindItem(first, 201, [2]);
  RedManager.addCheckNode(node(201, 2));
  pass();
  expect(asked).toEqual([[201, 2]]);
  RedManager.unbindItem(first);
});

test('a red point with `isNeedClick` is switched off half a second after a tap on its control', () => {
  const button = new Button();
  RedManager.bindItem(button, 70);
  // On although no check below it returns true: `isNeedClick` keeps it on until the tap has been
  // handled.
  expect(node(70).state).toBe(true);
  button.dispatch('tap');
  pass();
  expect(node(70).state).toBe(true);
  vi.advanceTimersByTime(500);
  pass();
  expect([node(70).state, button.hasListener('tap')]).toEqual([false, false]);
  RedManager.unbindItem(button);
});

test('a red point with `isLoginShow` is switched off when a control shows it for the first time', () => {
  expect(node(80).state).toBe(true);
  // Code 80 is not in `red` and was on all the same, so it is the login check that decides here.
  RedManager.bindLoginFunc(80, () => false);
  RedManager.addCheckType(80);
  pass();
  expect(node(80).state).toBe(false);
  RedManager.bindLoginFunc(80, () => true);
  const button = new Button();
  RedManager.bindItem(button, 80);
  vi.advanceTimersByTime(500);
  pass();
  expect(node(80).state).toBe(false);
  RedManager.unbindItem(button);
});

test('a battle, or opening the window of a red point, switches the red point off for an interval', () => {
  // Ticks the triggers by hand, then waits half a second for the delayed change before checking.
  const later = (ms: number) => {
    vi.advanceTimersByTime(ms);
    CronTriggerUtils.onTick();
    vi.advanceTimersByTime(500);
    pass();
    return node(60).state;
  };
  light(60);
  RedManager.onBattleOver(3);
  expect(later(0)).toBe(false);
  // The interval of 60 seconds began in `init`. With the half seconds added by `later`, the
  // triggers are ticked at 58.5 seconds, which is too early, and at 61 seconds, when the interval
  // is over.
  expect([later(58_000), later(2000)]).toEqual([false, true]);
  RedManager.onOpen(60);
  expect([later(0), later(61_000)]).toEqual([false, true]);
  RedManager.onOpen(60);
  expect(later(0)).toBe(false);
  // `onOpen` cleared two flags and this call restores just `isOpenClose`. `isIntervalShow` still
  // keeps the red point off.
  RedManager.onTriggerShow(60);
  // The red point only returns at the end of the interval.
  expect([later(0), later(61_000)]).toEqual([false, true]);
  // `onOpen` has no effect on a red point that is already off.
  light(60, false);
  RedManager.onOpen(60);
  light(60);
  expect(later(0)).toBe(true);
});

test('adds the marker to a button or beside a label, and removes it when the control is unbound', () => {
  const stage = new Stage();
  const panel = new Component();
  const button = new Button();
  const text = new Label();
  Object.assign(button, { x: 30, y: 40, width: 100, height: 72 });
  Object.assign(text, { x: 200, y: 10, width: 50, height: 20 });
  panel.addChild(button, text);
  stage.addChild(panel);
  // The marker of a label is its sibling in the panel, while the marker of a button is its child,
  // so both lists are searched. The label's marker comes first.
  const markers = () =>
    [...panel.children, ...button.children].filter(
      child => child instanceof RedPointView && child.visible && child.renderable,
    );
  const places = () => markers().map(({ x, y }) => [x, y]);
  light(11);
  RedManager.bindItem(text, 10);
  RedManager.bindItem(button, 30);
  // The label's marker stands at its right edge, 200 + 50 = 250, in the panel's coordinates. The
  // button's marker is at 100, its width, in the button's own coordinates.
  expect(places()).toEqual([
    [250, 10],
    [100, 0],
  ]);
  text.x = 210;
  button.width = 120;
  runFrame();
  expect(places()).toEqual([
    [260, 10],
    [120, 0],
  ]);
  // Moves the marker away by hand. The event must put it back at once, without waiting for a
  // frame.
  markers()[0].x = 0;
  text.dispatch('change_visible');
  expect(places()[0]).toEqual([260, 10]);
  text.visible = false;
  expect(places()).toEqual([[120, 0]]);
  text.visible = true;
  panel.removeChild(text);
  expect(places()).toEqual([[120, 0]]);
  panel.addChild(text);
  expect(places()).toHaveLength(2);
  button.skinName = 'RedPointSkin';
  // The marker must still be the last child after the change of skin, so that the new parts don't
  // cover it.
  expect(button.children.at(-1)).toBe(markers().at(-1));
  RedManager.unbindItem(text);
  RedManager.bindItem(button, 0);
  expect(markers()).toEqual([]);
});

test('hides a control while its red point is off if `isItemShow` is not set', () => {
  const icon = new Image();
  RedManager.bindItem(icon, 11);
  expect(icon.visible).toBe(false);
  light(11);
  expect(icon.visible).toBe(true);
  light(11, false);
  RedManager.unbindItem(icon);
  // Unbinding gives the control its visibility back even though the red point is off.
  expect(icon.visible).toBe(true);
});

test("uses the marker that the control's skin contains, and doesn't move or remove it", () => {
  const button = new Button() as Button & { redPrompt: Image };
  button.redPrompt = button.addChild(new Image());
  button.redPrompt.x = 7;
  light(11);
  RedManager.bindItem(button, 10);
  expect([button.redPrompt.visible, button.redPrompt.x]).toEqual([true, 7]);
  RedManager.unbindItem(button);
  // The marker belongs to the skin, so unbinding hides it and leaves it in the button.
  expect([button.redPrompt.visible, button.redPrompt.parent]).toEqual([false, button]);
});

test("doesn't move the marker of the skin if the control is bound after it was shown", () => {
  const stage = new Stage();
  const button = new Button() as Button & { redPrompt: RedPointView };
  button.redPrompt = button.addChild(new RedPointView());
  stage.addChild(button);
  // Lays the button out before it is bound, which is the order this test is about.
  runFrame();
  light(11);
  RedManager.bindItem(button, 10);
  expect(button.redPrompt.toGlobal({ x: 0, y: 0 })).toMatchObject({ x: 0, y: 0 });
  RedManager.unbindItem(button);
});

test('shows a pointing hand after a change of skin has removed the marker of the control', () => {
  const button = new Button() as Button & { redPrompt?: Image };
  new Stage().addChild(button);
  button.redPrompt = button.addChild(new Image());
  RedManager.bindItem(button, 71);
  button.redPrompt = undefined;
  button.skinName = 'RedPointSkin';
  const marker = button.children.at(-1) as RedPointView;
  expect([marker.skinName, marker.style]).toEqual(['RedEffectSkin', 2]);
  RedManager.unbindItem(button);
});

test('`bindArrowRed` adds a red point to each arrow that leads to an entry with a red point', () => {
  const stage = new Stage();
  const scroller = new Scroller();
  const list = new List();
  list.layout = new RowLayout({});
  const arrows = [new Button(), new Button()] as (Button & { redPrompt?: Component })[];
  Object.assign(scroller, { width: 250, height: 50, viewport: list });
  stage.addChild(scroller);
  // Entries 1 and 3, counted from 0, have a red point. The mocked width of 500 gives each of the
  // five entries 100, and the scroller shows 250 of it. At position 0, entry 3 is hidden on the
  // right. At 250, entry 1 is hidden on the left.
  const records = [false, true, false, true, false].map(isRed => ({ isRed, showRedTip: () => isRed }));
  list.collection = records;
  vi.spyOn(list, 'contentWidth', 'get').mockReturnValue(500);
  const shown = () => {
    runFrame();
    runFrame();
    return arrows.map(({ redPrompt }) => !!redPrompt?.visible);
  };
  RedManager.bindArrowRed(1, scroller, list, arrows[0], arrows[1], { checkField: 'isRed' }, 11);
  expect(shown()).toEqual([false, true]);
  list.scrollH = 250;
  expect(shown()).toEqual([true, false]);
  list.scrollH = 150;
  // Changing a field of a plain record sends no event. The check of code 11, which was passed to
  // `bindArrowRed`, tells the arrows to look again.
  records[4].isRed = true;
  light(11);
  expect(shown()).toEqual([true, true]);
  // A delayed call of the previous binding doesn't change the arrows.
  list.scrollH = 0;
  RedManager.bindArrowRed(1, scroller, list, arrows[0], arrows[1], { checkFunction: () => false }, 11);
  expect(shown()).toEqual([false, false]);
  RedManager.bindArrowRed(1, scroller, list, arrows[0], arrows[1], { checkField: 'isRed' }, 11);
  list.collection = [];
  list.collection = [{ isRed: false }];
  // A single entry of width 100 fits into the 250 of the scroller, so nothing is hidden and
  // neither arrow is marked, although the entry has a red point.
  vi.spyOn(list, 'contentWidth', 'get').mockReturnValue(100);
  list.scrollH = 0;
  expect(shown()).toEqual([false, false]);
  RedManager.unbindArrowRed(1);
});

test('returns the red point codes whose names contain a number', () => {
  const codeOf = (page: number) => RedManager[`SHOP_TAG_${page}`];
  // The codes don't follow from the number in the name by a formula, so they have to be listed. A
  // name that isn't listed, such as the one with 7, gives undefined.
  expect([1002, 13001, 2005, 7].map(codeOf)).toEqual([100_000, 100_024, 100_029, undefined]);
  expect([RedManager.PROMOTE_EQUIP_SLOT_1, RedManager.PROMOTE_REWARD_ENTRY_1]).toEqual([31_103, 31_104]);
  // The order is reversed compared with number 1: here the reward entry has the lower code and the
  // slot the higher one.
  expect([RedManager.PROMOTE_REWARD_ENTRY_2, RedManager.PROMOTE_EQUIP_SLOT_2]).toEqual([50_303, 50_304]);
  expect(RedManager.PROMOTE_REWARD_ITEM_11).toBe(90_411);
});
