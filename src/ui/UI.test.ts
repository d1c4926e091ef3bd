/*
 * Exercises `UI` against the platform's own layers, resource groups and sounds, with small test
 * windows in place of the game's. Before each test a new stage is built and the names are
 * registered again, but `UI.in` is one object for the whole run, so the tests close the windows
 * they open. The first tests each check one rule of opening, covering or closing. The last one
 * performs random nested openings and closings through `meddle` and compares all bookkeeping after
 * each step.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { UIName } from '#data/UIName';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { GameLog } from '#platform/core/log';
import { Random } from '#platform/core/Random';
import { handleTap } from '#platform/core/remote/answers';
import { Stage } from '#platform/engine/Stage';
import { RootLayer } from '#platform/kit/index';
import { Layer, LayerManager } from '#platform/views/LayerManager';
import { RenderUtils } from '#platform/views/RenderUtils';
import { UI } from './UI';
import { UISound } from './UISound';
import { UIView } from './UIView';

/**
 * Called in each event of the test windows. Some tests replace this function, to open and close windows
 * during the events.
 */
let meddle = () => {};

/**
 * Each call returns a new class, so no two names share a constructor. The hooks call `meddle` at
 * moments when the window is only partly opened or closed.
 */
const windowOn = (layer: number, destroyed: boolean) =>
  class extends UIView {
    override layerIndex = layer;
    override autoDestroy = destroyed;

    protected override onOpen(): void {
      meddle();
    }

    protected override addUI(): void {
      this.regUI(this, this.className);
      // Runs between the two registrations, so that a test can close the window when its name is
      // registered but its sound isn't bound yet.
      meddle();
      this.bindSound(this);
    }

    override update(): void {
      meddle();
    }

    protected override onClose(): void {
      meddle();
    }

    protected override removeUI(): void {
      meddle();
    }
  };
/**
 * `UI` queues only windows of this layer as full-screen windows. Those of `floating` never hide
 * another window.
 */
const full = (destroyed = false) => windowOn(Layer.GROUND_PANEL, destroyed);
const floating = (destroyed = false) => windowOn(Layer.DIALOG, destroyed);

const GROUP = ['HomeCityView', 'BagView', 'RoleView'];
const NAMES = [
  'RoleView',
  'BagView',
  'HomeCityView',
  'MainView',
  'ForgeView',
  'PetMainView',
  'Tip',
  'ChatView',
];
let log: string[];

beforeEach(() => {
  const stage = new Stage();
  const root = new RootLayer();
  stage.addChild(root);
  LayerManager.init(root);
  // Registering replaces the record, and the new one has no view. A window left open by an earlier
  // test would stay in the list of `UI.in`, but `closeUI` could no longer find it.
  for (const name of ['RoleView', 'BagView', 'HomeCityView', 'MainView', 'ForgeView'])
    UI.registerUI(name, full(), [name]);
  UI.registerUI('PetMainView', full(true), ['PetMainView']);
  UI.registerUI('Tip', floating(true), ['Tip']);
  UI.registerUI('ChatView', floating(), ['ChatView']);
  // Must follow `registerUI`, because `registerMutex` writes the group into the existing record. A
  // record made later would have group 0, and opening it would close nothing.
  for (const name of GROUP) UI.registerMutex(UI.MUTEX_TYPE_NORMAL, name);
  log = [];
});

/**
 * Logs openings as `+name` and closings as `-name`. The returned function removes the same two
 * listeners, which would otherwise outlive the test.
 */
function follow(): () => void {
  const open = ({ className }: { className: string }) => log.push(`+${className}`);
  const close = ({ className }: { className: string }) => log.push(`-${className}`);
  App.addL(Events.windowOpened, open);
  App.addL(Events.windowClosed, close);
  return () => {
    App.removeL(Events.windowOpened, open);
    App.removeL(Events.windowClosed, close);
  };
}

test('opening a window closes the open window of the same group', () => {
  const end = follow();
  UI.in.openUI('BagView');
  UI.in.openUI('RoleView');
  // `openUI` reports the new window before it closes the rest of the group, so `+RoleView`
  // precedes `-BagView`.
  expect(log).toEqual(['+BagView', '+RoleView', '-BagView']);
  UI.in.closeOpenedUI(false);
  end();
});

test('closes all windows in the order in which they were first opened', () => {
  // The third call finds ForgeView already open. It keeps its first place in the map, so it is
  // still closed before ChatView.
  for (const name of ['ForgeView', 'ChatView', 'ForgeView']) UI.in.openUI(name);
  const end = follow();
  UI.in.closeOpenedUI();
  expect(log).toEqual(['-ForgeView', '-ChatView']);
  end();
});

test('shows only the latest full-screen window, and the previous one after this window has closed', () => {
  UI.in.openUI('ForgeView');
  UI.in.openUI('PetMainView');
  UI.in.openUI('ChatView');
  // ChatView is opened last but lies on the dialog layer. The queue is therefore ForgeView,
  // PetMainView, and only its last entry is visible.
  expect([UI.in.getUI('ForgeView')!.visible, UI.in.getUI('PetMainView')!.visible, UI.in.hasFullUI]).toEqual([
    false,
    true,
    true,
  ]);
  UI.in.closeUI('PetMainView');
  expect(UI.in.getUI('ForgeView')!.visible).toBe(true);
  expect(UI.in.isOpen('ChatView')).toBe(true);
  // ForgeView isn't in `GROUP`. It closes because HomeCityView closes all others in the
  // full-screen queue, which ChatView never entered.
  UI.in.openUI('HomeCityView');
  expect([UI.in.isOpen('ForgeView'), UI.in.isOpen('ChatView')]).toEqual([false, true]);
  UI.in.closeOpenedUI(false);
});

test('a window that was opened by a tap is above windows of higher layers until they close', () => {
  // Returns the layer that holds the window and its index there; a higher index is drawn further
  // in front.
  const placeOf = (name: string) => {
    const view = UI.in.getUI(name)!;
    const layer = Object.values(Layer).find(id => LayerManager.getLayer(id) === view.parent)!;
    return [layer, view.parent!.children.indexOf(view)];
  };
  UI.in.openUI('ChatView');
  handleTap({}, () => UI.in.openUI('ForgeView'));
  expect([placeOf('ChatView'), placeOf('ForgeView')]).toEqual([
    [Layer.DIALOG, 0],
    [Layer.DIALOG, 1],
  ]);
  const left = vi.fn();
  // Moving the window back to its own layer must not count as leaving the stage, so no `removed`
  // event is expected.
  UI.in.getUI('ForgeView')!.addListener('removed', left);
  UI.in.closeUI('ChatView');
  expect([placeOf('ForgeView'), left.mock.calls]).toEqual([[Layer.GROUND_PANEL, 0], []]);
  UI.in.closeOpenedUI(false);
});

test('a tap can open a window again that a raised window covers', () => {
  UI.registerUI('ForgeView', windowOn(Layer.FLOAT_PANEL, false), ['ForgeView']);
  for (const name of ['ForgeView', 'ChatView']) UI.in.openUI(name);
  // The first tap raises RoleView to the dialog layer. When ForgeView opens again, `UI` first
  // forgets it as a cover of RoleView. Otherwise each could count as covering the other, and
  // `#presentLayer` would never finish.
  for (const name of ['RoleView', 'ForgeView']) handleTap({}, () => UI.in.openUI(name));
  expect(LayerManager.getLayer(Layer.DIALOG)!.children.at(-1)).toBe(UI.in.getUI('ForgeView'));
  UI.in.closeOpenedUI(false);
});

test('a window that is opened a second time covers the others', () => {
  for (const name of ['ChatView', 'Tip', 'ChatView']) UI.in.openUI(name);
  expect(UI.in.getUI('ChatView')!.parent!.children.at(-1)).toBe(UI.in.getUI('ChatView'));
  UI.in.closeOpenedUI(false);
});

test('a window with `autoDestroy` is created again each time it opens', () => {
  const opened = (name: string) => {
    UI.in.openUI(name);
    // Has to be read before closing, because `getUI` returns undefined for a closed window.
    const view = UI.in.getUI(name);
    UI.in.closeUI(name);
    return view;
  };
  expect(opened('Tip')).not.toBe(opened('Tip'));
  expect(opened('ChatView')).toBe(opened('ChatView'));
});

/**
 * Checks that the windows on the stage, the registered names, the loaded resources and the sounds match the
 * open windows.
 */
function expectAllRight(message: string): void {
  const open = NAMES.filter(name => UI.in.isOpen(name));
  const fulls = open.map(name => UI.in.getUI(name)!).filter(view => view.layerIndex === Layer.GROUND_PANEL);
  const onLayers = [Layer.GROUND_PANEL, Layer.DIALOG].flatMap(layer => LayerManager.getLayer(layer).children);
  // All lists follow the order of `NAMES`, so they can be compared directly. A second instance
  // left on a layer would make its name appear twice in `onStage`. Each window has one resource
  // group with its own name and binds one sound.
  expect(
    {
      onStage: NAMES.flatMap(name =>
        onLayers.filter(view => (view as UIView).className === name).map(() => name),
      ),
      named: NAMES.filter(name => UIName.getUI(name)),
      retained: NAMES.filter(name => RenderUtils.isGroupLoaded(name)),
      sounds: UISound.bindMap.size,
    },
    message,
  ).toEqual({ onStage: open, named: open, retained: open, sounds: open.length });
  expect(open.filter(name => GROUP.includes(name)).length, message).toBeLessThanOrEqual(1);
  expect(UI.in.hasFullUI, message).toBe(fulls.some(view => view.visible));
}

test.each([
  ['all windows and the main view', NAMES],
  ['all windows without the main view', NAMES.filter(name => name !== 'MainView')],
])(
  'layers, resources and sounds match the open windows while windows open and close each other: %s',
  (_, names) => {
    UI.in.closeOpenedUI(false);
    const errors: unknown[] = [];
    const { write } = GameLog;
    // Any entry above the debug level is kept and fails the test at the end.
    GameLog.write = (level, parts) => level === 'debug' || errors.push(parts);
    // Looks up `meddle` at each event, because the variable is replaced in every step. Passing its
    // value would register only the initial empty function.
    const onEvent = () => meddle();
    App.addL(Events.windowOpened, onEvent);
    App.addL(Events.windowClosed, onEvent);
    for (let seed = 1; seed <= 300; seed++) {
      const random = new Random(seed);
      // Only uses some of the windows, so that the same window is often opened several times.
      const few = names.filter(() => random.random() < 0.5);
      // If `few` is empty this gives undefined, for which `openUI` and `closeUI` find no record
      // and return.
      const pick = () => few[Math.floor(random.random() * few.length)];
      const act = () => {
        // About 55% of the actions open a window, and a fifth of those also name one to close,
        // which can be the window just opened.
        if (random.random() < 0.55)
          UI.in.openUI(pick(), undefined, random.random() < 0.2 ? pick() : undefined);
        else UI.in.closeUI(pick());
      };
      for (let step = 0; step < 6; step++) {
        // Shared by all nested calls of one step, so a step has at most 11 actions: the outer one
        // and ten from `meddle`. Without the limit, the recursion could run very deep.
        let left = 10;
        meddle = () => {
          while (random.random() < 0.4 && left-- > 0) act();
        };
        act();
        expectAllRight(`seed ${seed}, step ${step}`);
        // Opening or closing the main view doesn't update which full-screen window is visible.
        if (names.includes('MainView')) continue;
        const fulls = LayerManager.getLayer(Layer.GROUND_PANEL).children;
        expect(fulls.filter(view => view.visible).length, `seed ${seed}, step ${step}`).toBe(
          Math.min(1, fulls.length),
        );
      }
      // Must come before closing. Otherwise a handler could open a window that `closeOpenedUI` has
      // already passed in its copy of the names.
      meddle = () => {};
      UI.in.closeOpenedUI(false);
      expectAllRight(`seed ${seed}, all closed`);
      expect([NAMES.some(name => UI.in.isOpen(name)), UI.in.isShowExpAlert()]).toEqual([false, true]);
    }
    App.removeL(Events.windowOpened, onEvent);
    App.removeL(Events.windowClosed, onEvent);
    GameLog.write = write;
    expect(errors).toEqual([]);
  },
);
