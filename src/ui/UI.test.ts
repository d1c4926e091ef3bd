import { beforeEach, expect, test } from 'vitest';
import { App } from '../platform/core/App';
import { GameLog } from '../platform/core/log';
import { Random } from '../platform/core/Random';
import { Stage } from '../platform/engine/Stage';
import { RootLayer } from '../platform/kit';
import { Layer, LayerManager } from '../platform/views/LayerManager';
import { UI } from './UI';
import { UIView } from './UIView';

const full = (destroyed = false) =>
  class extends UIView {
    override layerIndex = Layer.GROUND_PANEL;
    override autoDestroy = destroyed;
  };
const floating = (destroyed = false) =>
  class extends UIView {
    override layerIndex = Layer.DIALOG;
    override autoDestroy = destroyed;
  };

const NAMES = ['RoleView', 'BagView', 'HomeCityView', 'MainView', 'FullA', 'FullB', 'Tip', 'Question'];
let log: string[];

beforeEach(() => {
  const stage = new Stage();
  const root = new RootLayer();
  stage.addChild(root);
  LayerManager.init(root);
  for (const name of ['RoleView', 'BagView', 'HomeCityView', 'MainView', 'FullA'])
    UI.registerUI(name, full());
  UI.registerUI('FullB', full(true));
  UI.registerUI('Tip', floating(true));
  UI.registerUI('Question', floating());
  for (const name of ['HomeCityView', 'BagView', 'RoleView']) UI.registerMutex(UI.MUTEX_TYPE_NORMAL, name);
  log = [];
});

function follow(): () => void {
  const open = ({ className }: { className: string }) => log.push(`+${className}`);
  const close = ({ className }: { className: string }) => log.push(`-${className}`);
  App.addL('c443', open);
  App.addL('c444', close);
  return () => {
    App.removeL('c443', open);
    App.removeL('c444', close);
  };
}

test('opening a member of a group closes the others, after it has been announced', () => {
  const end = follow();
  UI.in.openUI('BagView');
  UI.in.openUI('RoleView');
  expect(log).toEqual(['+BagView', '+RoleView', '-BagView']);
  UI.in.closeOpenedUI(false);
  end();
});

test('of full windows only the last shows, and the one below returns', () => {
  UI.in.openUI('FullA');
  UI.in.openUI('FullB');
  UI.in.openUI('Question');
  expect([UI.in.getUI('FullA')!.visible, UI.in.getUI('FullB')!.visible, UI.in.hasFullUI]).toEqual([
    false,
    true,
    true,
  ]);
  UI.in.closeUI('FullB');
  expect(UI.in.getUI('FullA')!.visible).toBe(true);
  expect(UI.in.isOpen('Question')).toBe(true);
  UI.in.openUI('HomeCityView');
  expect([UI.in.isOpen('FullA'), UI.in.isOpen('Question')]).toEqual([false, true]);
  UI.in.closeOpenedUI(false);
});

test('a window marked for destruction is a new object each time', () => {
  const opened = (name: string) => {
    UI.in.openUI(name);
    const view = UI.in.getUI(name);
    UI.in.closeUI(name);
    return view;
  };
  expect(opened('Tip')).not.toBe(opened('Tip'));
  expect(opened('Question')).toBe(opened('Question'));
});

test('windows that open and close one another by the thousand leave everything right', () => {
  const errors: unknown[] = [];
  const { write } = GameLog;
  GameLog.write = (_, parts) => errors.push(parts);
  for (let seed = 1; seed <= 300; seed++) {
    const random = new Random(seed);
    const pick = () => NAMES[Math.floor(random.random() * NAMES.length)];
    let left = 60;
    const meddle = () => {
      if (left-- <= 0) return;
      const name = pick();
      if (random.random() < 0.6) UI.in.openUI(name, undefined, random.random() < 0.2 ? pick() : undefined);
      else UI.in.closeUI(name);
    };
    App.addL('c443', meddle);
    App.addL('c444', meddle);
    for (let step = 0; step < 8; step++) meddle();
    App.removeL('c443', meddle);
    App.removeL('c444', meddle);

    const open = NAMES.filter(name => UI.in.isOpen(name));
    for (const name of NAMES) {
      const view = UI.getClassVO(name)!.view;
      expect(Boolean(view?.stage), `${name} with seed ${seed}`).toBe(open.includes(name));
    }
    const shownFull = open.filter(name => {
      const view = UI.in.getUI(name)!;
      return view.layerIndex === Layer.GROUND_PANEL && view.visible;
    });
    const fulls = open.filter(name => UI.in.getUI(name)!.layerIndex === Layer.GROUND_PANEL);
    // The main view refreshes no queue when it comes or goes itself.
    if (!fulls.includes('MainView')) expect(shownFull.length, `seed ${seed}`).toBeLessThanOrEqual(1);
    UI.in.closeOpenedUI(false);
    expect(NAMES.filter(name => UI.in.isOpen(name) || UI.getClassVO(name)!.view?.stage)).toEqual([]);
    expect(UI.in.hasFullUI).toBe(false);
  }
  GameLog.write = write;
  expect(errors).toEqual([]);
});
