/*
 * Opens the real `MainView` with small `HomeItemData` tables and checks which parts it creates,
 * shows, updates and moves. The parts are `Widget` classes whose registered names equal the row
 * keys, because `MainView` finds the class of a new part by its key. `enter` sets the scene,
 * `open` fills the tables and opens the view, and events then trigger changes. Updates that
 * `MainView` postpones need a call of `runFrame` before a test can see them.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { CronUtils } from '#data/CronUtils';
import { stub, useMessages, useTables } from '#data/testing';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes, type Of } from '#platform/core/classes';
import { ExternalInterfaceUtils } from '#platform/core/ExternalInterfaceUtils';
import { runFrame } from '#platform/core/frame';
import { Component } from '#platform/kit/index';
import { Layer } from '#platform/views/LayerManager';
import { GameStatic } from '#ui/GameStatic';
import * as uiSkins from '#ui/skins';
import { UI } from '#ui/UI';
import { UIView } from '#ui/UIView';
import { View } from '#ui/View';
import './activities/ActivityIconView';
import { MainView } from './MainView';
import type { HomeItemData } from './tables';
import { enter, openStage } from './testing';

/**
 * Names in order of creation. A part that is hidden from the start must not appear here, and a
 * part that is shown again must not appear twice.
 */
let made: string[];
let linked: unknown[][];
let extra: Record<string, any>;

/** View that adds its class name to `made` when it is created, and counts its updates. */
class Widget extends View {
  refreshes = 0;
  constructor() {
    super();
    made.push(classes.nameOf(this));
  }
  override update(): void {
    this.refreshes++;
  }
}
const NAMES = ['Plain', 'NoBoss', 'Boss', 'BattleView', 'SkillActiveView', 'FuncView', 'HomeBossInfoView'];

beforeAll(() => {
  openStage(uiSkins);
  // Each name gets its own subclass, so that `classes.nameOf` can tell the widgets apart.
  for (const name of NAMES) classes.register(name, class extends Widget {});
  UI.registerUI('MainView', MainView);
  UI.registerUI(
    'FullView',
    class extends UIView {
      override layerIndex = Layer.GROUND_PANEL;
    },
  );
});

beforeEach(() => {
  made = [];
  linked = [];
  extra = {};
  // The boss state is global, so a test that ends during a fight would otherwise affect the next
  // one.
  GameStatic.setBossInfo(false);
  useMessages({ common_big_num2: ',万,亿' });
  // Each currency has a different amount, so a mix-up of the labels is noticed. Kind 3 has 30,000,
  // for example, which is shown as 3万.
  stub('com.Player', {
    in: { rid: 7, ownCurrencyNum: (kind: number) => kind * 10_000, clientAbility: 900 },
  });
  // `push` returns the new length, which is at least 1. `MainView` takes this as a successfully
  // opened link and saves the pop-up as seen.
  stub('com.LinkUtils', { openTypeLink: (...args: unknown[]) => linked.push(args) });
  stub('com.SettingManager', {
    in: {
      getExtraData: (key: string) => extra[key],
      setExtraData: (key: string, value: unknown) => (extra[key] = value),
    },
  });
  // `MainView` requires a start time above 0, so cycle 1 counts as not running and all other
  // cycles as running.
  vi.spyOn(CronUtils.instance, 'getDefaultStartTime').mockImplementation(id => (id === 1 ? 0 : 5));
});

afterEach(() => {
  UI.in.closeOpenedUI(false);
  ExternalInterfaceUtils.isIphoneX = false;
  vi.restoreAllMocks();
});

/**
 * With `isHide`, `scenes` lists the scene types where the part is hidden. Without `scenes`, the
 * part is thus excluded nowhere. `main` is the mode for the main stage and `other` the mode for
 * the other scenes. Mode 1 shows the part with or without a boss, 2 only without one and 3 only
 * with one.
 */
const EVERYWHERE = { isHide: true, showType: { main: 1, other: 1 } };

/** Opens `MainView` in the current scene. `items` contains the rows of `HomeItemData` by key. */
function open(items: Record<string, Partial<HomeItemData>>, tables: object = {}): MainView {
  // The fields of `item` come last, so a row can replace the defaults, such as `createNew`.
  useTables({
    HomeItemData: Object.entries(items).map(([key, item], index) => ({
      id: index + 1,
      key,
      parent: 'itemGroup1',
      createNew: true,
      ...item,
    })),
    ...tables,
  });
  UI.in.openUI('MainView');
  return UI.in.getUI('MainView')!;
}

/**
 * During a fight, hidden parts stay in the group with `visible` set to false, so the children
 * alone don't tell what is shown.
 */
const shown = (view: MainView) =>
  view.itemGroup1.children.filter(child => child.visible).map(child => classes.nameOf(child));
const widget = (view: MainView, name: string) =>
  view.itemGroup1.children.find(child => classes.nameOf(child) === name) as Widget;

test.each<[string, Partial<HomeItemData>, sceneType: number, isShown: boolean]>([
  ['of a listed scene type', { scenes: [1], showType: { main: 1 } }, 1, true],
  ['of another scene type', { scenes: [2], showType: { main: 1 } }, 1, false],
  ['without scene types', { showType: { main: 1 } }, 1, false],
  ['excluded from no scene type', EVERYWHERE, 1, true],
  ['excluded from this scene type', { ...EVERYWHERE, scenes: [1] }, 1, false],
  ['with a mode only for the main stage', { isHide: true, showType: { main: 1 } }, 11, false],
  ['without a scene', { isHide: true, showType: { other: 1 } }, -1, true],
  ['with an unknown mode', { isHide: true, showType: { main: 0 } }, 1, false],
  ['without any mode', { isHide: true }, 1, false],
  ['that requires a boss', { isHide: true, showType: { main: 3 } }, 1, false],
])('`HomeItemData` decides whether MainView shows a part: part %s', (_, item, sceneType, isShown) => {
  enter(sceneType > 0 ? 'MainRoom' : undefined, { sceneType });
  expect(shown(open({ Plain: item }))).toEqual(isShown ? ['Plain'] : []);
  // A hidden part isn't even created, because `getItem` creates a view only when the part is to be
  // shown.
  expect(made).toEqual(isShown ? ['Plain'] : []);
});

test('MainView hides some parts during a boss fight, and shows the same views again afterwards', () => {
  enter('MainRoom', { sceneType: 1 });
  const view = open({
    Plain: EVERYWHERE,
    NoBoss: { isHide: true, showType: { main: 2 } },
    Boss: { isHide: true, showType: { main: 3 } },
    SkillActiveView: EVERYWHERE,
  });
  const plain = widget(view, 'Plain');
  const { refreshes } = plain;
  GameStatic.setBossInfo(true, {} as Of<'Monster'>);
  runFrame();
  // `Boss` is last because its view is created only now and added behind the existing children.
  // `NoBoss` keeps its place in the group but is invisible.
  expect(shown(view)).toEqual(['Plain', 'SkillActiveView', 'Boss']);
  expect(widget(view, 'NoBoss').visible).toBe(false);
  // In a fight, a part that is already in the group is updated only if its mode requires a boss.
  // `Plain` therefore stays visible without another update.
  expect(plain.refreshes).toBe(refreshes);

  GameStatic.setBossInfo(false);
  runFrame();
  expect(shown(view).sort()).toEqual(['NoBoss', 'Plain', 'SkillActiveView']);
  // Four rows give four views, so the parts that returned after the fight are the same objects as
  // before.
  expect(made).toHaveLength(4);
});

test('MainView shows the parts for a new scene only when the scene is ready', () => {
  enter('MainRoom', { sceneType: 1 });
  const view = open({ Plain: { scenes: [11], showType: { other: 1 } } });
  // The event is sent twice for one scene. While `isReady` is false, `MainView` ignores it and
  // still shows the parts for the previous scene.
  const seen = [false, true].map(isReady => {
    enter('TowerRoom', { sceneType: 11, isReady });
    App.dispatch(Events.sceneLoading, { sceneId: 1, sceneEid: 1 });
    runFrame();
    return shown(view);
  });
  expect(seen).toEqual([[], ['Plain']]);
});

test('MainView updates a part only once after several events, and updates no other parts', () => {
  enter('MainRoom', { sceneType: 1 });
  stub('com.NewFunction', { isOpen: () => true });
  stub('com.Func', { in: { getForeshowInNormal: () => ({}) } });
  const view = open({ Plain: EVERYWHERE, FuncView: { ...EVERYWHERE, special: true } });
  const counts = () => [widget(view, 'Plain').refreshes, widget(view, 'FuncView').refreshes];
  const [plain, func] = counts();
  App.dispatch(Events.functionsSynced);
  App.dispatch(Events.functionOpened, { id: 5 });
  App.dispatch(Events.functionClosed, { id: 5 });
  runFrame();
  // All three events ask for `FuncView`, and `later` runs the same function only once per frame.
  expect(counts()).toEqual([plain, func + 1]);
});

test('in a plot room, the plot shows, hides and moves parts of MainView', () => {
  const plotStepUIParam: Record<string, any> = { BattleView: { visible: false }, Plain: {} };
  stub('com.Plot', { instance: { plotStepUIParam } });
  enter('PlotRoom', { sceneType: 2 });
  const view = open({ BattleView: { ...EVERYWHERE, special: true }, Plain: EVERYWHERE });
  expect(shown(view)).toEqual(['Plain']);

  plotStepUIParam.BattleView = { visible: true };
  plotStepUIParam.Plain = { tween: { duration: 100, x: { start: 500, end: 80 } } };
  App.dispatch(Events.plotUIUpdated);
  // No `runFrame` is needed here, because `plotUIUpdated` updates the parts immediately.
  expect(shown(view)).toEqual(['Plain', 'BattleView']);
  // The part jumps to `start` before the movement begins. The setting is deleted, so the next
  // update doesn't play the movement again.
  expect([widget(view, 'Plain').x, plotStepUIParam.Plain.tween]).toEqual([500, undefined]);

  enter('MainRoom', { sceneType: 1 });
  plotStepUIParam.BattleView = { visible: false };
  App.dispatch(Events.plotUIUpdated);
  // Outside the plot room the settings of the plot have no effect, so `BattleView` stays visible.
  expect(shown(view)).toEqual(['Plain', 'BattleView']);
});

// The notch adds 64 to `top` and the system bar adds 34 to `bottom`. Type 3 thus turns 50 and 100
// into 114 and 134.
test.each([
  [1, { top: 114, bottom: 100 }],
  [2, { top: 50, bottom: 134 }],
  [3, { top: 114, bottom: 134 }],
  [0, { top: 50, bottom: 100 }],
])(
  'layout type %i moves a part of MainView away from the notch, the system bar, both or neither',
  (type, place) => {
    ExternalInterfaceUtils.isIphoneX = true;
    enter('MainRoom', { sceneType: 1 });
    const view = open({ Plain: { ...EVERYWHERE, layout: `{type:${type},top:50,bottom:100,hc:-20}` } });
    expect(widget(view, 'Plain')).toMatchObject({ ...place, horizontalCenter: -20 });
  },
);

test("MainView ignores rows of `HomeItemData` without a view, and layouts that can't be parsed", () => {
  enter('MainRoom', { sceneType: 1 });
  // `nowhere` refers to a property that `MainView` doesn't have, and `Unwritten` to a class that
  // isn't registered. Both are skipped, whereas a broken layout only costs `Plain` its position.
  const view = open({
    nowhere: { ...EVERYWHERE, createNew: false },
    Unwritten: EVERYWHERE,
    Plain: { ...EVERYWHERE, layout: '{top:' },
  });
  expect(shown(view)).toEqual(['Plain']);
});

test('the buttons above the menu are in centred rows of three', () => {
  enter('MainRoom', { sceneType: 1 });
  const view = open({});
  const group = view.middleBtnGrp;
  const places = () => group.children.map(({ x, y }) => [x, y]);
  const buttons = [1, 2, 3].map(() => new Component());
  for (const button of buttons) view.modifyMiddleBtnGrpChild(button, 'add');
  // Adding a button again must not create a second entry: four buttons are expected below, not
  // five.
  view.modifyMiddleBtnGrpChild(buttons[0], 'add');
  view.modifyMiddleBtnGrpChild(view.teamBtn, 'add');
  // `teamBtn` was added last but comes first, because `MainView` passes it to `MiddleButtons` as
  // one of the buttons with a fixed order.
  expect(group.children[0]).toBe(view.teamBtn);
  // Columns are 89 pixels apart and a new row is 110 pixels higher. The fourth button is alone in
  // its row, so its x is 0. Two buttons are centred at -44.5 and 44.5.
  expect(places()).toEqual([
    [-89, 0],
    [0, 0],
    [89, 0],
    [0, -110],
  ]);
  view.modifyMiddleBtnGrpChild(view.teamBtn, 'del');
  view.modifyMiddleBtnGrpChild(buttons[2], 'del');
  expect(places()).toEqual([
    [-44.5, 0],
    [44.5, 0],
  ]);
});

test('each login opens one window of LOGIN_POP_UI, and each window opens only once for a player', () => {
  const popUps = [1, 2, 3].map(cycleId => `{cycleId:${cycleId},linkType:3,linkProcess:"View${cycleId}"}`);
  const tables = { SystemParamData: { LOGIN_POP_UI: popUps } };
  enter('MainRoom', { sceneType: 1 });
  // Each round stands for one login with a new view, while `extra` keeps the saved settings. The
  // first entry never opens because its cycle isn't running. The other two open in turn, and the
  // third login finds nothing left.
  for (const expected of [[[3, 'View2']], [[3, 'View3']], []]) {
    linked = [];
    // The additional `update` must not open a second window, because a view looks for a pop-up
    // only once.
    open({}, tables).update();
    expect(linked).toEqual(expected);
    UI.in.closeOpenedUI(false);
  }
  // The keys are positions in `LOGIN_POP_UI`, counted from 0, and not cycle IDs. Reordering the
  // list would therefore change which entries count as seen.
  expect(extra.loginPopUI).toEqual({ 1: 1, 2: 1 });
});

test('MainView hides the currencies while a full-screen window is open', () => {
  enter('MainRoom', { sceneType: 1 });
  const view = open({});
  const look = () => [view.itemGroup2, view.itemGroup3, view.mainTop].map(({ visible }) => visible);
  UI.in.openUI<string>('FullView');
  expect(look()).toEqual([false, false, false]);
  UI.in.closeUI<string>('FullView');
  expect(look()).toEqual([true, true, true]);
});

test("MainView shows the player's currencies and power, and the gained gold", () => {
  enter('MainRoom', { sceneType: 1 });
  const view = open({});
  const { goldNum, ingotNum, bindingIngotNum, powerTxt, goldContainer, goldTxt } = view;
  runFrame();
  expect([goldNum, ingotNum, bindingIngotNum, powerTxt].map(({ text }) => text)).toEqual([
    '3万',
    '1万',
    '2万',
    '900',
  ]);
  App.dispatch(Events.moneyChanged, { currencyType: 3, now: 250, old: 0, addValue: 250 });
  expect([goldContainer.visible, goldTxt.text]).toEqual([true, '+250']);
});

test.each([
  ['a tower with collected items', 'DarkTowerRoom', { bagList: [{}] }, ['DarkTowerBagView']],
  ['an empty tower', 'DarkTowerRoom', { bagList: [] }, ['exit']],
  ['the boss fight of a tower', 'SoulTowerRoom', { inBoss: true }, ['give up']],
  ['any other scene', 'LNpcRoom', {}, ['exit']],
])(
  'the back button opens the bag of a tower, gives up a boss fight or leaves the scene: %s',
  (_, className, tower, expected) => {
    const done: string[] = [];
    const openUI = vi.spyOn(UI.prototype, 'openUI');
    // Replaces the stub from `beforeEach`, so it must repeat `ownCurrencyNum`, which the
    // currencies need when the view opens.
    stub('com.Player', { in: { rid: 7, exitScene: () => done.push('exit'), ownCurrencyNum: () => 0 } });
    for (const name of ['DarkTower', 'SoulTower']) stub(`com.${name}`, { in: tower });
    const allHeroDie = () => done.push('give up');
    enter(className, { sceneType: 27, getAgentByRid: () => ({ allHeroDie }) });
    const view = open({});
    // Opening `MainView` was itself a call of `openUI`. Without this line, its name would be in
    // the result.
    openUI.mockClear();
    view.backTapHandler();
    expect([...openUI.mock.calls.map(([name]) => name), ...done]).toEqual(expected);
  },
);
