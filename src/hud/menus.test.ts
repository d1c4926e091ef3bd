/*
 * Checks the home view with its top and bottom menus. A stage and window classes are set up once,
 * then `HomeView` is opened afresh for each test on new stubs of the player, the feature switches
 * and the scene. The tests change `functions` or `player`, send an event or tap a tab, and compare
 * what the menus then show.
 */
import { afterEach, beforeAll, beforeEach, expect, test } from 'vitest';
import { ConstD } from '#data/ConstD';
import { stub, useMessages, useTables } from '#data/testing';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { ExternalInterfaceUtils } from '#platform/core/ExternalInterfaceUtils';
import { Layer } from '#platform/views/LayerManager';
import '#ui/red/RedPointView';
import * as uiSkins from '#ui/skins';
import { UI } from '#ui/UI';
import { UIView } from '#ui/UIView';
import '#ui/widgets/bars/MultProgressBar';
import './BottomMenuView';
import './HomeMenuTabButton';
import { HomeView } from './HomeView';
import './MainTopMenuView';
import { openNames, openStage } from './testing';

class FullView extends UIView {
  override layerIndex = Layer.GROUND_PANEL;
}

beforeAll(() => {
  openStage(uiSkins);
  UI.registerUI('HomeView', HomeView);
  // The class expression is evaluated in each pass, so the three names get three distinct classes.
  for (const name of ['HomeCityView', 'BagView', 'MainView']) UI.registerUI(name, class extends FullView {});
});

let functions: Set<number>;
let player: { level: number; exp: number; ownCurrencyNum(): number };

beforeEach(() => {
  functions = new Set();
  player = { level: 3, exp: 40, ownCurrencyNum: () => 5 };
  useTables({ LeaderLevelData: [{ id: 3, exp: 100 }] });
  useMessages({});
  // Reads the variable `functions` at call time, so a test can assign a new set. IDs are converted
  // because a `Set` of numbers doesn't find the string form.
  stub('com.NewFunction', { isOpen: (id: number | string) => functions.has(Number(id)) });
  // The stub holds this object, so a test must change its properties. Assigning a new object to
  // `player` wouldn't reach the stub.
  stub('com.Player', { in: player });
  stub('com.SceneManager', { in: { updateSceneState() {} } });
  UI.in.openUI('HomeView');
});

afterEach(() => {
  UI.in.closeOpenedUI(false);
  // The flag is static and would otherwise carry over into the next test.
  ExternalInterfaceUtils.isIphoneX = false;
});

/**
 * Looks the view up on each call, so it also finds a view that was reopened during the test.
 */
const home = () => UI.in.getUI('HomeView')!;
const slot = (index: number) => home().bottomMenuView.tabBar.collection!.itemAt(index).className;

test('the companion tab opens the only open companion feature, or a list if several features are open', () => {
  const [pet, peri, stoic] = ConstD.SYS_TAB_INFO_ARR;
  for (const [open, expected] of [
    [[], pet.className],
    [[peri.funcId], peri.className],
    [[peri.funcId, stoic.funcId], 'AssitBattleEntryView'],
  ] as const) {
    functions = new Set(open.map(Number));
    // The event has the same ID in all three cases, although that feature is open only in the
    // last. The expected tab follows from `functions`.
    App.dispatch(Events.functionOpened, { id: Number(stoic.funcId) });
    expect(slot(4)).toBe(expected);
  }
});

test('the first tab opens the home city, and closes the city if it is open', () => {
  expect(slot(0)).toBe('HomeCityView');
  home().bottomMenuView.tabItemTap('HomeCityView');
  expect(slot(0)).toBe('MainView');
  expect(home().topMenuView.uiTop.visible).toBe(true);

  UI.in.openUI('BagView');
  // Two windows are open besides `HomeView` here, the city and the bag. The tap must close both.
  home().bottomMenuView.tabItemTap('MainView');
  expect(openNames()).toEqual(['HomeView']);
  expect([slot(0), home().topMenuView.uiTop.visible]).toEqual(['HomeCityView', false]);
});

test('closing `HomeView` also closes all other windows', () => {
  UI.in.openUI('BagView');
  UI.in.closeUI('HomeView');
  expect(openNames()).toEqual([]);
});

test('the text with the gained experience stays inside the bar, even if the experience exceeds the maximum', () => {
  const menu = home().bottomMenuView;
  // Each old value continues the previous case: 96 - 56 = 40, 250 - 154 = 96, 260 - 10 = 250. The
  // maximum at level 3 is 100, and level 99 has no row in the table.
  for (const [level, exp, gain] of [
    [3, 96, 56],
    [3, 250, 154],
    [99, 260, 10],
  ]) {
    Object.assign(player, { level, exp });
    App.dispatch(Events.expChanged, { now: exp, old: exp - gain, addValue: gain });
    const { expContainer, expBar, expTxt } = menu;
    expect([expTxt.text, expBar.valueDisplay, expContainer.visible]).toEqual([`+${gain}`, exp, true]);
    expect(expContainer.x).toBeGreaterThanOrEqual(0);
    expect(expContainer.x + expContainer.width).toBeLessThanOrEqual(expBar.width);
  }
});

test('on a screen with a notch, the top bar is lower and the menu is higher', () => {
  ExternalInterfaceUtils.isIphoneX = true;
  // `beforeEach` opened the view while the flag was still false, so it has to be opened again.
  UI.in.closeUI('HomeView');
  UI.in.openUI('HomeView');
  const { topMenuView, bottomMenuView } = home();
  expect([topMenuView.top, bottomMenuView.bottom, bottomMenuView.bg.height]).toEqual([64, 34, 148]);
});
