/*
 * Opens the loading screens and the start screen by name on a test stage and checks what their
 * parts show. Each test puts a fake room in place with `enter`, opens a view, and then taps it,
 * advances the time or dispatches an event. Time comes from `now`, which the mocked
 * `performance.now` returns and which the callback of `pass` increases. The import of
 * `WantedLoadingItem` has no name, because it is needed just for registering the class that the
 * team's list creates by name.
 */
import type { Container } from 'pixi.js';
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { stub, useMessages, useTables } from '#data/testing';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { Functor } from '#platform/core/Functor';
import { screen } from '#platform/engine/screen';
import { Tween } from '#platform/engine/tween/Tween';
import * as uiSkins from '#ui/skins';
import { UI } from '#ui/UI';
import '#ui/widgets/icons/heads';
import * as widgetSkins from '#ui/widgets/skins';
import { StartGameView } from '../StartGameView';
import { enter, openStage, pass } from '../testing';
import { PlotLoadingView } from './PlotLoadingView';
import { SceneLoadingView } from './SceneLoadingView';
import './WantedLoadingItem';
import { WantedLoadingView } from './WantedLoadingView';

/**
 * Not set back between tests, so the mocked clock doesn't jump backwards.
 */
let now = 0;
/**
 * Counts the calls of the stubbed `exitScene` in the current test.
 */
let left: number;

beforeAll(() => {
  openStage(widgetSkins, uiSkins);
  // The shorthand keys become the names that the tests pass to `openUI`.
  for (const [name, type] of Object.entries({
    SceneLoadingView,
    PlotLoadingView,
    WantedLoadingView,
    StartGameView,
  })) {
    UI.registerUI(name, type);
  }
});

beforeEach(() => {
  vi.spyOn(performance, 'now').mockImplementation(() => now);
  left = 0;
  useTables({});
  useMessages({
    sys_load_tip2: '一,二,三,四',
    sys_wait_load_resource: '{$0}%',
    sys_start_game_btn: '{$0}',
    common_percent_symbol_0: '{$0}%',
  });
  stub('com.Player', { in: { rid: 7, exitScene: () => left++ } });
  enter(undefined);
});

afterEach(() => {
  UI.in.closeOpenedUI(false);
  vi.restoreAllMocks();
});

test('the loading screen shows the progress and a random tip', () => {
  vi.spyOn(Functor, 'random').mockReturnValue(0.74);
  UI.in.openUI('SceneLoadingView');
  const view = UI.in.getUI('SceneLoadingView')!;
  view.setProgress(37.8, 12, 40);
  const { progressBar, progressLab, tipTxt } = view;
  expect([progressBar.value, progressBar.maximum, progressLab.text, tipTxt.text]).toEqual([
    12,
    40,
    '37%',
    '三',
  ]);
});

/** Opens the loading screen of a plot room. `room.starts` counts how often the battle was started. */
function plotRoom(battleId: number, isLoadEnd: boolean) {
  const room = enter('PlotRoom', { sceneType: 2, battleId, isLoadEnd, starts: 0 });
  room.checkStartBattle = () => room.starts++;
  UI.in.openUI('PlotLoadingView');
  return { room, view: UI.in.getUI('PlotLoadingView')! };
}

// Each row holds the battle, whether the room is loaded, the number of taps, and the expected
// visibility of `loadGroup` with the number of battle starts. Battle 2 has no pictures, so the
// progress shows at once. In battle 1, each tap skips one of four pictures. The fourth tap starts
// the battle if the room is loaded, otherwise it shows the progress.
test.each([
  [2, false, 0, [true, 0]],
  [1, false, 3, [false, 0]],
  [1, false, 4, [true, 0]],
  [1, true, 4, [false, 1]],
])(
  'PlotLoadingView shows pictures or the loading progress: battle %i, room loaded: %s, %i taps',
  (battleId, isLoaded, taps, expected) => {
    const { room, view } = plotRoom(battleId, isLoaded);
    for (let i = 0; i < taps; i++) view.dispatch('tap');
    expect([view.loadGroup.visible, room.starts]).toEqual(expected);
    // One more tap must not start a battle again. After three taps it skips the last picture, but
    // that room isn't loaded, so the count stays 0.
    view.dispatch('tap');
    expect(room.starts).toBe(expected[1]);
  },
);

test("touches on the loading screen don't reach the scene", () => {
  const { view } = plotRoom(2, false);
  let hit: Container | null = screen.stage!.touch.find(100, 100);
  // The touch may hit a part deep inside the view, so the loop climbs to the view. A hit elsewhere
  // ends in `null` and fails the test.
  while (hit && hit !== view) hit = hit.parent;
  expect(hit).toBe(view);
});

test('the loading screen shows the next picture after some seconds, and stops all tweens when it closes', () => {
  const before = Tween.count;
  const { view } = plotRoom(1, false);
  // The first picture takes 500 ms to fade in, 3000 ms to stay and 500 ms to fade out. After 4100
  // ms, the second one is therefore visible.
  pass(4100, ms => (now += ms));
  expect([view.imageGroup1.visible, view.imageGroup2.visible]).toEqual([false, true]);
  // Leaving also skips the second picture, so the third appears before the view closes.
  view.continueImg.dispatch('tap');
  expect([left, view.imageGroup3.visible]).toEqual([1, true]);
  UI.in.closeUI('PlotLoadingView');
  expect(Tween.count).toBe(before);
});

test('the loading screen of a team shows the progress of each member', () => {
  // Member 9 has no entry, which must give 0% and no leader icon.
  const progress = new Map([[8, { rid: 8, progress: 30, leaderFlag: 2 }]]);
  const room = enter('RRoom', {
    sceneType: 116,
    heros: new Map(),
    getAgentByRid: () => undefined,
    getLoadProgress: (rid: number) => progress.get(rid),
  });
  // `scene` is required, because `WantedLoadingItem.update` returns early without it.
  room.agentList = [8, 9].map(rid => ({ rid, name: `S1.云${rid}`, icon: 0, scene: room }));
  UI.in.openUI('WantedLoadingView');
  const { itemList } = UI.in.getUI('WantedLoadingView')!;
  const texts = () =>
    [0, 1].map(index => {
      const { nametxt, servertxt, progressTxt, leaderIcon } = itemList.rendererAt(index) as any;
      return [servertxt.text, nametxt.text, progressTxt.text, leaderIcon.visible];
    });
  expect(texts()).toEqual([
    ['S1', '云8', '30%', true],
    ['S1', '云9', '0%', false],
  ]);
  progress.get(8)!.progress = 80;
  App.dispatch(Events.teamLoading);
  expect(texts()[0][2]).toBe('80%');
});

test.each([
  [{ START_GAME_AUTO_TIME: 3 }, 3],
  [{}, 5],
])(
  'StartGameView starts the game after a countdown, with the system parameters %o',
  (parameters, seconds) => {
    useTables({ SystemParamData: parameters });
    UI.in.openUI('StartGameView');
    const view = UI.in.getUI('StartGameView')!;
    expect(view.startBtn.label).toBe(String(seconds));
    // For 3 seconds, this passes 2020 ms: two steps of the countdown and a small margin. The label
    // then shows 1, and the next second closes the view.
    pass(1000 * (seconds - 1) + 20, ms => (now += ms));
    expect([view.startBtn.label, view.isShow]).toEqual(['1', true]);
    pass(1000, ms => (now += ms));
    expect(view.isShow).toBe(false);
  },
);
