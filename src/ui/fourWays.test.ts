/*
 * Runs the whole game on fake timers, opens one window through the console, a link, a guide step
 * and an item tip, and compares the outcomes. For each way it counts the parts of the window that
 * the registries hold, closes the window with a tap, and expects the same counts to be 0. The ways
 * run one after another in the same game, so what one of them leaves open or registered can upset
 * the next. Errors logged on the way collect in one list, which must be empty at the end.
 */
import type { Container } from 'pixi.js';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { Data } from '#data/Data';
import { Item } from '#data/items';
import { UIName } from '#data/UIName';
import { GuideManager } from '#hud/plot/GuideManager';
import { Plot } from '#hud/plot/Plot';
import { middleOf, shown, tapAt } from '#hud/plot/testing';
import { classes } from '#platform/core/classes';
import { onPhase } from '#platform/core/frame';
import { GameLog } from '#platform/core/log';
import { pass } from '#platform/core/testing';
import { type DisplayObject, isDisplayed } from '#platform/engine/displayed';
import { screen } from '#platform/engine/screen';
import { Tween } from '#platform/engine/tween/Tween';
import { NewFunctionAdapter } from '#player/functions/NewFunctionAdapter';
import { enterGame, leaveGame, setStage } from '#sandbox/wholeGame';
import { LinkUtils } from './links/LinkUtils';
import { RedManager } from './red/RedManager';
import { RedPrompt } from './red/RedPrompt';
import { Tips } from './Tips';
import { UI } from './UI';
import { UISound } from './UISound';

// Client and server run in one process.

const WINDOW = 'RoleView';
const OFFERED = 'EquipController.instance.autoWearEquip';
const ORE = 101;
const errors: unknown[] = [];

/** Functions that open `WINDOW`, each in a different way. */
const WAYS: Record<string, () => unknown> = {
  'the console': () => classes.find('UI')!.in.openUI(WINDOW),

  'a link': () => LinkUtils.openLink(`OPEN_PANEL:${WINDOW}`),

  // The step is written into the loaded record, where `playPlot` finds it by the id of the plot.
  // The window has to be closed after 500 ms, since only the tap on the focus frame may open it.
  async 'a guide'() {
    const story = Data.getItem('StoryData', 20_010)!;
    story.steps = [{ type: '501', params: `ui:"ZJM-ZXRW",cbname:"UIManager.openUI",cbargs:["${WINDOW}"]` }];
    Plot.instance!.playPlot(story.id);
    await pass(500);
    expect(UI.in.isOpen(WINDOW)).toBe(false);
    tapAt(middleOf(shown('FocusRect')[0]));
  },

  // Turns the first source of the item into a link to the window. The tip is detached right after
  // the tap, so that the control doesn't keep it for later taps.
  async 'a tip'() {
    const [source] = Data.getItem('ItemData', ORE)!.gainSource!;
    Object.assign(Data.getItem('ResSourceData', source)!, {
      functionId: 0,
      linkType: 3,
      linkParam: WINDOW,
    });
    const control = UIName.getUI<DisplayObject>('BB-BBAN')!;
    Tips.ins.attachTip(control, 10001, Item.getItemObject(0, ORE));
    tapAt(middleOf(control));
    Tips.ins.detachTip(control);
    await pass(600);
    const sources = UI.in.getUI('ItemBaseTip')!.getWayTxt!;
    tapAt(sources.toGlobal({ x: 10, y: sources.height / 2 }));
  },
};

/**
 * Lists a container and its descendants, parents first. A container that isn't a `DisplayObject`
 * is left out, but its children are still visited.
 */
const partsOf = (holder: Container): DisplayObject[] => [
  ...(isDisplayed(holder) ? [holder] : []),
  ...holder.children.flatMap(partsOf),
];

/** Returns how many parts of the window are registered in each registry. */
function bindingsOf(parts: readonly DisplayObject[]) {
  // Counts parts, not entries: a part with several entries in one registry counts once.
  const count = (registry: ReadonlyMap<number, unknown>) =>
    parts.filter(part => registry.has(part.hashCode)).length;
  return {
    names: count((UIName as any)._reverseUINameMap),
    locks: count((NewFunctionAdapter.instance as any).handlers),
    redPoints: count((RedManager as any).itemDic) + count((RedPrompt.instance as any)._itemDic),
    sounds: count(UISound.bindMap),
    guides: Number(!!GuideManager.getGuide(OFFERED)),
  };
}

beforeAll(async () => {
  vi.useFakeTimers();
  vi.spyOn(GameLog, 'error').mockImplementation(failure => void errors.push(failure));
  screen.stage = setStage();
  onPhase('tweens', Tween.update);
  await enterGame(line => errors.push(line), pass);
  await pass(2000);
});

afterAll(() => {
  leaveGame();
  vi.restoreAllMocks();
});

test('opens a window in four ways, and removes the registrations of its controls when it closes', async () => {
  const openings: object[] = [];
  for (const [way, open] of Object.entries(WAYS)) {
    await open();
    await pass(1000);
    const windows = UI.registeredNames.filter(name => UI.in.isOpen(name) && !UI.in.isExcludeUI(name));
    expect([way, windows]).toEqual([way, [WINDOW]]);
    const view = UI.in.getUI(WINDOW)!;
    const parts = partsOf(view);
    const bindings = bindingsOf(parts);
    // A count of 0 here would make the check after closing pass without proving that anything was
    // removed.
    expect(Object.values(bindings)).not.toContain(0);
    openings.push({ layer: view.parent!.name, ...bindings });

    tapAt(middleOf(UIName.getUI<DisplayObject>('GBAN')!));
    await pass(500);
    // `parts` was collected while the window was open, so the same objects are looked up again.
    // `way` is only there to name the failing way in the message.
    expect([way, UI.in.isOpen(WINDOW), bindingsOf(parts)]).toEqual([
      way,
      false,
      { names: 0, locks: 0, redPoints: 0, sounds: 0, guides: 0 },
    ]);
  }
  // The layer and the counts must not depend on the way. The 4 has to match the number of entries
  // in `WAYS`.
  expect(openings).toEqual(Array(4).fill(openings[0]));
  expect(errors).toEqual([]);
});
