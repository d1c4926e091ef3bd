/*
 * Tests the states of game features, the order of their announcements and the controls that depend
 * on them. Before each test, a small feature table, a player of level 5 and an empty state map are
 * set up. Tests then call `open` in place of the server's message.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { useTables } from '#data/testing';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { DateUtils } from '#platform/core/DateUtils';
import { Stage } from '#platform/engine/Stage';
import { Component, Group } from '#platform/kit/index';
import '#ui/CommonUtils';
import { stubPlayer, type TestPlayer } from '../testing';
import { Func } from './Func';
import { NewFunction } from './NewFunction';
import { NewFunctionAdapter } from './NewFunctionAdapter';

let player: TestPlayer;

beforeEach(() => {
  // Rows 1 to 3 are announced features, 11 to 14 vary the `preShow` conditions, and 21 is an icon
  // of the main interface.
  useTables({
    OpenFunctionData: [
      { id: 1, name: '甲', unOpenShowType: 1, isShowType: [1], forecastList: 20 },
      { id: 2, name: '乙', unOpenShowType: 2, unOpenShowDes: '5级开启', isShowType: [1, 3], forecastList: 5 },
      { id: 3, name: '丙', isShowType: [1], forecastList: 9, openShow: true },
      { id: 11, name: '', preShowLevel: 10 },
      { id: 12, name: '', preShowLevel: 10, condition: true },
      { id: 13, name: '', preShowLevel: 10, preShowOpenDay: 3, preShowTaskId: 1 },
      { id: 14, name: '', preShowLevel: 3, preShowOpenDay: 3, condition: true },
      { id: 21, name: '', unOpenShowType: 1, functionLocation: [1] },
    ],
    StoryGuidanceData: [{ id: 70, triggerFuncId: 2 }],
  });
  player = stubPlayer({ level: 5 });
  // The map is static, so states would otherwise carry over into the next test.
  NewFunction.openFuncMap = new Map();
});

afterEach(() => {
  vi.restoreAllMocks();
});

/**
 * Replaces all states, so a feature that is left out counts as closed. `Object.entries` returns
 * the IDs as text, but the map is keyed by number.
 */
const open = (states: Record<number, number>) =>
  NewFunction.onSyncNewFunc(Object.entries(states).map(([id, state]) => ({ funcId: Number(id), state })));

test.each([
  ['closed', undefined, [false, false, true, true]],
  ['open', 1, [true, true, true, true]],
  ['hidden', 3, [true, false, false, true]],
  ['of an unknown state', 4, [true, false, true, true]],
])(
  '`isOpen`, `isShow`, `isSourceShow` and `isTabShow` evaluate a game feature that is %s',
  (_, state, answers) => {
    if (state) open({ 2: state });
    // The methods can be called without their class because they refer to `NewFunction` instead of
    // `this`.
    const { isOpen, isShow, isSourceShow, isTabShow } = NewFunction;
    expect([isOpen, isShow, isSourceShow, isTabShow].map(ask => ask(2))).toEqual(answers);
  },
);

test('a closed game feature can hide its tab and its entry in lists of item sources', () => {
  expect([NewFunction.isSourceShow(1), NewFunction.isTabShow(1), NewFunction.isSourceShow(99)]).toEqual([
    false,
    false,
    false,
  ]);
  // In state 3 `isShow` is false and the row hides the tab, so the tab is visible only because
  // `isOpen` is true.
  open({ 1: 3 });
  expect([NewFunction.isTabShow(1), NewFunction.isOpen('1')]).toEqual([true, true]);
});

test.each([
  [11, true, 'conditions that are not set count as met'],
  [12, false, 'the level is too low'],
  [13, false, 'none of three conditions is met'],
  [14, false, 'only one of two required conditions is met'],
  [99, true, 'an unknown game feature'],
  [0, true, 'no game feature'],
])('`isPreShow(%i)` returns %s: %s', (id, shown) => {
  // For 11, level 5 is below 10, but the missing task and day count as met and one is enough. Row
  // 12 differs only in `condition`, which requires all three.
  expect(NewFunction.isPreShow(id)).toBe(shown);
});

test('`isOpen` shows why a game feature is closed', () => {
  const [msg, msgId] = [
    vi.spyOn(Prompt, 'msg').mockReturnValue(),
    vi.spyOn(Prompt, 'msgId').mockReturnValue(),
  ];
  NewFunction.isOpen(2, true);
  NewFunction.isOpen(99, true);
  expect([msg.mock.calls, msgId.mock.calls]).toEqual([[['5级开启']], [['sys_func_id_error', 99]]]);
});

test("a day begins at midnight in the server's time zone", () => {
  DateUtils.timeZone = 8;
  // This is 23:59 at UTC+8. Two minutes later it is 00:01, which is day 2, but still day 1 if days
  // begin at 5 o'clock.
  const opened = Date.UTC(2026, 2, 28, 15, 59);
  expect(NewFunction.openServerDay(opened, opened)).toBe(1);
  expect(NewFunction.openServerDay(opened, opened + 120_000)).toBe(2);
  expect(NewFunction.openServerDay(opened, opened + 120_000, 5)).toBe(1);
});

test('announces the next closed game feature in the configured order', () => {
  const func = new Func();
  func.initialize(player);
  const next = () => func.getForeshowInNormal()?.name;
  // Feature 2 comes first because its `forecastList` of 5 is lower than 9 and 20. Once it is open,
  // even in the hidden state 3, feature 3 with 9 follows.
  expect(next()).toBe('乙');
  open({ 2: 3 });
  expect(next()).toBe('丙');
  open({ 1: 1, 2: 1, 3: 1 });
  expect(next()).toBeUndefined();
  func.openUIById(2);
  func.openUIById(99);
  // Only feature 2 starts a plot, so the call with 99 sends nothing.
  expect(player.requests).toEqual([['reqEnterPlotRoom', 70]]);
});

test('hides or locks controls until their game features open', () => {
  const msg = vi.spyOn(Prompt, 'msg').mockReturnValue();
  const stage = new Stage();
  const box = new Group();
  stage.addChild(box);
  const [hidden, grey, icon] = [1, 2, 21].map(id => {
    const control = new Component();
    box.addChild(control);
    NewFunctionAdapter.instance.register(id, control);
    return control;
  });
  // Feature 21 is of the hidden type too, but its `functionLocation` makes the handler leave the
  // icon alone.
  expect([hidden.visible, grey.enabled, icon.visible]).toEqual([false, false, true]);
  // Registering the second control adds its cover to the box before the third control is created,
  // so the cover has index 2.
  const cover = box.children[2] as Component;
  cover.dispatch('tap');
  expect(msg.mock.calls).toEqual([['5级开启']]);
  grey.x = 40;
  grey.width = 90;
  expect([cover.x, cover.width]).toEqual([40, 90]);

  open({ 1: 1, 2: 1 });
  expect([hidden.visible, grey.enabled, grey.filters, cover.parent]).toEqual([true, true, null, null]);
  // The state must be in the map before the event, because the handler reads it from there and not
  // from the event.
  NewFunction.openFuncMap.set(2, 0);
  App.dispatch(Events.functionStateChanged, { funcId: 2, state: 0, isFirst: false });
  expect(grey.enabled).toBe(false);
  // The adapter is a single instance, so its handlers would outlive this test. Removing them also
  // takes away the cover, which leaves the three controls.
  for (const control of [hidden, grey, icon]) NewFunctionAdapter.instance.unregister(control);
  expect([grey.enabled, box.children.length]).toEqual([true, 3]);
});
