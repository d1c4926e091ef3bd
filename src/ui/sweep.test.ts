import type { Container } from 'pixi.js';
import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { Msg } from '#framework/messages/Msg';
import { onPhase, runFrame } from '#platform/core/frame';
import { GameLog } from '#platform/core/log';
import { screen } from '#platform/engine/screen';
import { Tween } from '#platform/engine/tween/Tween';
import { ItemRenderer } from '#platform/kit/ItemRenderer';
import { List } from '#platform/kit/List';
import { assets } from '#platform/resources/assets';
import { Layer, LayerManager } from '#platform/views/LayerManager';
import { Player } from '#player/Player';
import { isUnexplained, pictureArt } from '#sandbox/art/pictures/index';
import { content, spelled } from '#sandbox/content/index';
import { controlsOf, pagesOf, tapAt, tapOn, textFaults, twins } from '#sandbox/inspect';
import { layoutFaults } from '#sandbox/layoutFaults';
import { openings } from '#sandbox/openings/index';
import { enterGame, growRich, leaveGame, setStage } from '#sandbox/wholeGame';
import { CommonUtils } from './CommonUtils';
import { GameStatic } from './GameStatic';
import { RegisterClass } from './registration/RegisterClass';
import { UI } from './UI';
import { UIView } from './UIView';
import { XingNengHelp } from './XingNengHelp';

/**
 * Tests only the windows whose names begin with this text:
 * `SWEEP=Pet npx vitest run --project node src/ui/sweep.test.ts`
 */
const { SWEEP = '' } = process.env;

// Milliseconds until the server answers: the normal delay, and the delay while controls are tapped. Because of the
// longer delay, most answers arrive when the window is already closed.
const LAG = 200;
const LONG_LAG = 900;

/** Maximum number of windows that open one after another, such as the announcements of new game features. */
const MAX_WAITING = 200;
const WAY_OUT = /\bpanelBottomView\b.*\b(closeBtn|backBtn)$/;
/**
 * Windows without a close button. They close by themselves, after an answer of the server, or when another
 * window opens.
 */
const WITHOUT_WAY_OUT: readonly string[] = [
  'MainView',
  'HomeView',
  'HomeCityView',
  'SceneLoadingView',
  'PlotLoadingView',
  'WantedLoadingView',
  'FuncNewWindow',
  'SeekAltarResultView',
  'HonorMatchView',
  'HonorMatchLoadView',
  'OutSideReliveView',
  'WorldBossReliveView',
  'WorldBossGetRewardView',
];

const { write } = GameLog;
const { getAsset } = assets;
const addresses: Record<string, string> = JSON.parse(content('resource/default.res.json')!).items;
let errors: string[];
/** Names and addresses of all pictures that the windows have requested. */
let pictures: Set<string>;

beforeAll(() => {
  setStage();
  onPhase('tweens', Tween.update);
});

beforeEach(() => {
  vi.useFakeTimers();
  // Node has no `location`.
  vi.stubGlobal('location', { reload() {} });
  vi.spyOn(CommonUtils, 'copyToClipboard').mockResolvedValue(true);
  // Prevents a question about the low frame rate, because the test only draws 10 frames per second.
  vi.spyOn(XingNengHelp.prototype, 'start').mockReturnValue(undefined);
  errors = [];
  pictures = new Set();
  GameLog.write = (level, [failure]) => {
    if (level === 'error') errors.push(String((failure as Error)?.stack ?? failure));
  };
  assets.getAsset = (source, callback, owner) => {
    pictures.add(source);
    callback.call(owner, undefined, source);
  };
});

afterEach(() => {
  UI.in.closeOpenedUI(false);
  vi.useRealTimers();
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

afterAll(() => {
  GameLog.write = write;
  assets.getAsset = getAsset;
});

/**
 * Reports message keys that don't exist. The compiler doesn't find them if the key is composed at run time.
 */
function watchMessages(): void {
  const { getContent } = Msg;
  vi.spyOn(Msg, 'getContent').mockImplementation(key => {
    const text = getContent.call(Msg, key);
    if (text === key && KEY.test(text)) errors.push(`There is no message ${key}`);
    return text;
  });
}
const KEY = /^[a-z][A-Za-z\d]*(?:_[A-Za-z\d]+)+$/;

/** Advances the time, and draws a frame every 100 ms. */
async function pass(ms: number): Promise<void> {
  for (let time = 0; time < ms; time += 100) {
    await vi.advanceTimersByTimeAsync(100);
    runFrame();
  }
}

/** Waits until a new window accepts taps. */
const settle = () => pass(500);

const prompts = () =>
  [Layer.PROMPT, Layer.FLOAT_PROMPT].flatMap(layer => LayerManager.getLayer(layer).children) as unknown as {
    close?(): void;
  }[];

/** Closes all prompts and all windows except `kept`, including windows that were waiting in a queue. */
function clear(kept?: string): void {
  // A plot may have blocked all touches.
  GameStatic.releaseLock();
  for (let turn = 0; turn < MAX_WAITING; turn++) {
    const open = UI.registeredNames.filter(name => name !== kept && UI.in.isOpen(name));
    const asked = prompts();
    if (!open.length && !asked.length) break;
    for (const name of open) UI.in.closeUI(name);
    for (const prompt of asked) prompt.close?.();
  }
}

/** Calls `look` for each window while all other windows are closed. Returns the errors by window. */
async function sweep(look: (name: string) => Promise<unknown>): Promise<Record<string, string[]>> {
  const faults: Record<string, string[]> = {};
  const names = UI.registeredNames.filter(each => each.startsWith(SWEEP));
  expect(names, `There is no window ${SWEEP}…`).not.toEqual([]);
  for (const name of names) {
    errors = [];
    clear();
    await look(name);
    clear();
    await pass(100);
    if (errors.length) faults[name] = [...new Set(errors)];
  }
  return faults;
}

async function open(name: string): Promise<Container | undefined> {
  UI.in.openUI(name, openings[name]?.());
  await settle();
  // An event of other players, such as a wedding, may have opened another window.
  clear(name);
  return UI.in.getUI(name);
}

/** Icons that are always stretched to a square. The size of their pictures isn't checked. */
const SQUARE = /\/icon\/(?:item|func|skill|buff|head)\//;
const sizes = new Map<string, { width: number; height: number }>();

/** Returns the size of a picture without loading it, or undefined for icons. */
function sizeOf(source: string): { width: number; height: number } | undefined {
  const path = addresses[source] ?? source;
  if (!/\.(png|jpg)$/.test(path) || SQUARE.test(path)) return undefined;
  if (!sizes.has(path)) {
    const { width, height } = pictureArt(spelled(path)).canvas;
    sizes.set(path, { width, height });
  }
  return sizes.get(path);
}

/** Checks the texts and the layout of each page of a window. */
async function read(name: string): Promise<void> {
  const window = await open(name);
  if (!window) return;
  for await (const _ of pagesOf(window, settle))
    errors.push(...textFaults(window), ...layoutFaults(window, sizeOf), ...twins(window));
}

/** Selects a page of a window. If the previous tap has closed the window, opens it again. */
async function turnTo(name: string, page: readonly string[]): Promise<Container | undefined> {
  // A scheduled event, such as the end of an exam, may have opened another window.
  clear(name);
  const window = UI.in.getUI(name) ?? (await open(name));
  if (window) for await (const _ of pagesOf(window, settle, page)) return window;
  return undefined;
}

async function tap(control: Container): Promise<void> {
  tapOn(control);
  await settle();
}

/** Returns the control to tap. If it is the selected row of a list, returns the next row instead. */
function notChosen(control: Container): Container {
  const { parent: list } = control;
  if (!(control instanceof ItemRenderer && list instanceof List)) return control;
  return (list.selectedIndex === control.itemIndex && list.rendererAt(control.itemIndex + 1)) || control;
}

/** Taps each control on each page once. Reports an error if none of them closes the window. */
async function tapAll(name: string): Promise<void> {
  const window = await open(name);
  let isLeft = false;
  const pages: string[][] = [];
  if (window) for await (const tabs of pagesOf(window, settle)) pages.push(tabs);
  for (const page of pages) {
    const tapped = new Set<string>();
    for (;;) {
      const shownPage = await turnTo(name, page);
      const next = shownPage && [...controlsOf(shownPage)].find(([key]) => !tapped.has(key));
      if (!next) break;
      const [key, control] = next;
      tapped.add(key);
      const before = errors.length;
      await tap(notChosen(control));
      const isWayOut = WAY_OUT.test(key);
      // Some windows ask before they close.
      const leads = !UI.in.isOpen(name) || (isWayOut && prompts().length);
      if (leads) isLeft = true;
      else if (isWayOut) errors.push(`${key} doesn't close the window: call super.addUI() in its addUI()`);
      if (errors.length > before) errors.push(`The errors above follow a tap on ${key}, page ${page}`);
      clear(name);
    }
  }
  // Pages of other windows are also registered as windows. They have no close button of their own.
  if (isLeft || !(window instanceof UIView) || WITHOUT_WAY_OUT.includes(name)) return;
  await open(name);
  clear(name);
  // Windows that `clear` has just closed would block the tap.
  const { touch } = screen.stage!;
  touch.ignoredSince = Number.NEGATIVE_INFINITY;
  tapAt(screen.stage!, 0, 0);
  await settle();
  if (UI.in.isOpen(name)) errors.push('Neither a control nor a tap outside closes the window');
}

test('opens every window before the login', async () => {
  RegisterClass.registerClass();
  expect(UI.registeredNames.length).toBeGreaterThan(0);
  expect(
    await sweep(async name => {
      UI.in.openUI(name);
      await pass(300);
    }),
  ).toEqual({});
});

test('opens every window for a new player, then checks texts, layout and taps for an advanced player', async () => {
  const world = await enterGame(line => errors.push(line), pass);
  expect(Player.in?.level).toBe(1);
  world.lag = LAG;
  expect([
    errors,
    await sweep(async name => {
      UI.in.openUI(name);
      await pass(300);
    }),
  ]).toEqual([[], {}]);

  watchMessages();
  await growRich(world, pass);
  expect([Player.in!.level, Player.in!.gold]).toEqual([90, expect.any(Number)]);
  expect([errors, await sweep(read)]).toEqual([[], {}]);
  const paths = [...pictures].map(name => addresses[name] ?? name).filter(path => /\.(png|jpg)$/.test(path));
  expect(
    paths.filter(path => isUnexplained(spelled(path))),
    'Pictures without a description: add them to `pictureWords` in the sample content',
  ).toEqual([]);
  world.lag = LONG_LAG;
  expect(await sweep(tapAll)).toEqual({});
  leaveGame();
});
