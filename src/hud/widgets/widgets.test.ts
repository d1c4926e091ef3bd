/*
 * Tests the widgets by putting real views on a stage, while the player's data comes from stubs
 * that are registered by name. The stubs must be in place before the view is added, because adding
 * it already fills its parts. After that, a test drives the view with taps, events or simulated
 * time. The time is the shared `now`, which `performance.now` returns and the callbacks of `pass`
 * advance, so the slides need no real waiting.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { ConstD } from '#data/ConstD';
import { stub, useMessages, useTables } from '#data/testing';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { DateUtils } from '#platform/core/DateUtils';
import type { Stage } from '#platform/engine/Stage';
import * as uiSkins from '#ui/skins';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import { enter, openStage, pass } from '../testing';
import { HomeRewardBoxView } from './HomeRewardBoxView';
import { HomeTargetPreView } from './HomeTargetPreView';
import { HomeTargetView } from './HomeTargetView';
import { HomeTaskView } from './HomeTaskView';
import { openingProgress } from './openingProgress';

/**
 * All tests share this stage, so each test that adds a view also removes it.
 */
let stage: Stage;
/**
 * Isn't reset between tests, so the time continues from one test to the next.
 */
let now = 0;

beforeAll(() => {
  stage = openStage(uiSkins);
});

beforeEach(() => {
  // The spy must be installed before each test, because `afterEach` restores all mocks.
  vi.spyOn(performance, 'now').mockImplementation(() => now);
  useMessages({});
  useTables({});
  enter(undefined);
});

afterEach(() => vi.restoreAllMocks());

/**
 * Tasks 1 to 5 are a chain. Tasks 11 and 12 require each other. Task 21 requires a task that doesn't exist.
 */
const TASKS = [
  ...[1, 2, 3, 4, 5].map(id => ({ id, preTaskId: id - 1 })),
  { id: 11, preTaskId: 12 },
  { id: 12, preTaskId: 11 },
  { id: 21, preTaskId: 20 },
];

// Task 5 has a chain of 5 tasks, so 3 finished tasks give 60 %, and 4 give 99 % instead of 80 %.
// The loop of 11 and 12 ends after 2 tasks. Task 21 counts alone, because task 20 has no row, so
// exactly one task is missing. Task 99 has no row at all, and its empty chain gives 0 % rather
// than a division by zero.
test.each([
  [{ openTask: 5 }, 3, [60, 100]],
  [{ openTask: 5 }, 4, [99, 100]],
  [{ openTask: 5 }, 5, [100, 100]],
  [{ openTask: 11 }, 0, [0, 100]],
  [{ openTask: 21 }, 0, [99, 100]],
  [{ openTask: 99 }, 2, [0, 100]],
  [{ customId: 40, openLevel: 9 }, 0, [3, 4]],
  [{ openLevel: 9 }, 0, [8, 9]],
])(
  'openingProgress returns the progress towards a feature that requires %o, after %i finished tasks',
  (opening, done, expected) => {
    useTables({ TaskDataNew: TASKS });
    stub('com.TaskCon', { in: { doneTaskIds: TASKS.slice(0, done).map(({ id }) => id) } });
    // Round 30 becomes stage 3 and round 40 becomes stage 4, which gives the expected 3 of 4.
    const stageHelp = { getCurrentStage: (round: number) => round / 10 };
    stub('com.Player', { in: { level: 8, maxRoundId: 30, stageHelp } });
    // The zeros stand for requirements that a case doesn't have, and the spread replaces those
    // that it does have.
    const { value, maximum } = openingProgress({ openTask: 0, customId: 0, openLevel: 0, ...opening });
    expect([value, maximum]).toEqual(expected);
  },
);

test('a tap on a finished task submits it, and a tap on an unfinished task opens its link', () => {
  const task = {
    isMainLine: true,
    taskId: 30,
    accepted: true,
    canSumbit: false,
    valueList: [2],
    taskCfg: { name: '猎妖', data: [{ condType: 4, linkType: 6, linkProcess: 1 }] },
  };
  const calls: unknown[] = [];
  const asked = vi.spyOn(Prompt, 'msgId').mockImplementation(() => undefined);
  // The other task comes first, so the test fails if the view takes the first task instead of the
  // main-line task.
  stub('com.TaskCon', { in: { taskList: [{ ...task, isMainLine: false, taskId: 31 }, task] } });
  stub('com.Player', { in: { reportTask: (id: number) => calls.push(id) } });
  stub('com.LinkUtils', {
    makeLink: (type: number) => `link${type}`,
    openLink: (link: string) => calls.push(link),
  });
  stub('com.LinkText', { parseTaskProgress: (_: unknown, value: number) => `${value}/5` });

  const view = new HomeTaskView();
  stage.addChild(view);
  expect(view.labelDisplay.runs.map(({ text }: any) => text).join('')).toContain('2/5');
  view.dispatch('tap');
  // The tap shows the level prompt and still opens the link. The ID 30 isn't among the calls, so
  // nothing was submitted.
  expect([calls, asked.mock.calls]).toEqual([['link6'], [['prompt_promote_level']]]);

  // The finished task is no longer `accepted`, so the tap handler ends after the submission and
  // the link isn't opened a second time.
  Object.assign(task, { accepted: false, canSumbit: true });
  view.update();
  view.dispatch('tap');
  expect(calls).toEqual(['link6', 30]);
  view.removeFromParent();
});

test('HomeTargetView is hidden after the login if the target plan has no task to show', () => {
  stub('com.Player', { in: { planId: 3 } });
  // `planNeedShow` returns true, so the banner is hidden because of the missing task and not
  // because the plan is switched off.
  stub('com.Plan', { in: { getPlanDataByPlanId: () => ({ id: 3 }), planNeedShow: () => true } });
  const view = new HomeTargetView();
  stage.addChild(view);
  expect(view.visible).toBe(false);
  view.removeFromParent();
});

test('HomeTargetPreView slides out and back when the announced feature changes, and hides after the last one', () => {
  // Works as a queue whose first element is the announced feature. The final undefined means that
  // no feature is left to announce.
  const coming = [1, 2, 3, undefined].map(
    id => id && { id, showResId: id, unOpenShowDes: `${id}`, openLevel: 10 },
  );
  stub('com.Func', { in: { getForeshowInTarget: () => coming[0] } });
  stub('com.NewFunction', { isOpen: () => true });
  stub('com.Player', { in: { level: 5 } });
  const view = new HomeTargetPreView();
  stage.addChild(view);
  const places = () => [view.descTxt.text, view.x, view.visible];
  expect(places()).toEqual(['1', 300, true]);

  const heard: string[] = [];
  App.addL(Events.targetPreviewHidden, () => heard.push(Events.targetPreviewHidden));
  // The queue must move before the event is sent, so that the view finds the new feature when it
  // reacts.
  const change = (ms: number) => {
    coming.shift();
    App.dispatch(Events.functionOpened, { id: 1 });
    pass(ms, advance => (now += advance));
  };
  // The announced game feature changes again while the view is still sliding.
  change(300);
  // After 300 ms the view still shows the first text, although the second feature is already
  // announced.
  expect(places()[0]).toBe('1');
  change(2000);
  // The view has settled on the third feature. The event isn't sent as long as there is something
  // to announce.
  expect([places(), heard]).toEqual([['3', 300, true], []]);
  change(1000);
  expect([places(), heard]).toEqual([['3', 300, false], [Events.targetPreviewHidden]]);

  // An update that was requested before the view was removed must do nothing.
  coming[0] = { id: 4, showResId: 4, unOpenShowDes: '4', openLevel: 10 };
  App.dispatch(Events.functionOpened, { id: 1 });
  view.removeFromParent();
  pass(50, advance => (now += advance));
  expect(places()[0]).toBe('3');
});

test.each([
  [1, 0.5, undefined],
  [1, 1, 'diji-2'],
  [2, 0, 'gaojie-1'],
  [2, 13, 'gaojie-4'],
])('reward box %i, emptied %d hours ago, plays the animation %s', (id, hours, light) => {
  stub('com.RewardBoxCon', { in: { get_curInfo: () => ({ id }) } });
  // The extra second puts the time just past the given hours, so one hour becomes 3601 seconds and
  // doesn't depend on an exact comparison at the limit.
  stub('com.Player', { in: { rewardBoxLastTime: DateUtils.serverNow / 1000 - 3600 * hours - 1 } });
  const played = vi.spyOn(EffectSlot.prototype, 'show');
  const view = new HomeRewardBoxView();
  stage.addChild(view);
  // Looks only at the first call of `show` and skips its first argument, the container.
  const [[, folder, action]] = played.mock.calls;
  expect(action).toBe(light);
  if (light) expect(folder).toBe(ConstD.getUIEffect(`rewardBox/${light}/`));
  view.removeFromParent();
});
