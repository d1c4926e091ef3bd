import type { Container } from 'pixi.js';
import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { Msg } from '#framework/messages/Msg';
import { App } from '#platform/core/App';
import { onPhase, runFrame } from '#platform/core/frame';
import { GameLog } from '#platform/core/log';
import { wordsOf } from '#platform/core/words';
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
import { looksFaults } from '#sandbox/looks';
import { openings } from '#sandbox/openings/index';
import { enterGame, growRich, leaveGame, setStage } from '#sandbox/wholeGame';
import { CommonUtils } from './CommonUtils';
import { GameStatic } from './GameStatic';
import { RegisterClass } from './registration/RegisterClass';
import { UI } from './UI';
import { UIView } from './UIView';
import { XingNengHelp } from './XingNengHelp';

/** `SWEEP=Pet npx vitest run --project node src/ui/sweep.test.ts` looks only at windows whose names begin so. */
const { SWEEP = '' } = process.env;

/** Pixels. */
const _SCROLLED = 150;
/** Milliseconds that answers take where somebody reads, and where he taps: most come when their window has closed. */
const [LAG, LONG_LAG] = [200, 900];
/** Celebrations of a player who got everything at once. */
const MOST_WAITING = 200;
const WAY_OUT = /\bpanelBottomView\b.*\b(closeBtn|backBtn)$/;
/** Opening another leaves these, or they go by themselves or with the server's answer. */
const WITHOUT_WAY_OUT: readonly string[] = wordsOf(`
  MainView HomeView HomeCityView SceneLoadingView PlotLoadingView WantedLoadingView FuncNewWindow SeekAltarResultView
  HonorMatchView HonorMatchLoadView OutSideReliveView WorldBossReliveView WorldBossGetRewardView`);

const { write } = GameLog;
const { getAsset } = assets;
const addresses: Record<string, string> = JSON.parse(content('resource/default.res.json')!).items;
let errors: string[];
/** What each event carried last. */
const heard = new Map<string, unknown[]>();
const dispatch: (code: string, ...data: unknown[]) => void = App.dispatch.bind(App) as never;
/** Names and addresses of the pictures that were asked for. */
let pictures: Set<string>;

beforeAll(() => {
  setStage();
  onPhase('tweens', Tween.update);
});

beforeEach(() => {
  vi.useFakeTimers();
  // What only a page has.
  vi.stubGlobal('location', { reload() {} });
  vi.spyOn(CommonUtils, 'copyToClipboard').mockResolvedValue(true);
  // Frames of 100 ms would have it ask.
  vi.spyOn(XingNengHelp.prototype, 'start').mockReturnValue(undefined);
  vi.spyOn(App, 'dispatch').mockImplementation(((code: string, ...data: unknown[]) => {
    heard.set(code, data);
    dispatch(code, ...data);
  }) as never);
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

/** Keys that code puts together may name no message, also where a tap has led. */
function watchMessages(): void {
  const { getContent } = Msg;
  vi.spyOn(Msg, 'getContent').mockImplementation(key => {
    const text = getContent.call(Msg, key);
    if (text === key && KEY.test(text)) errors.push(`There is no message ${key}`);
    return text;
  });
}
const KEY = /^[a-z][A-Za-z\d]*(?:_[A-Za-z\d]+)+$/;

/** Time that passes on the screen as well. */
async function pass(ms: number): Promise<void> {
  for (let time = 0; time < ms; time += 100) {
    await vi.advanceTimersByTimeAsync(100);
    runFrame();
  }
}

/** Long enough for a window that has just opened to take taps. */
const settle = () => pass(400);

const prompts = () =>
  [Layer.PROMPT, Layer.FLOAT_PROMPT].flatMap(layer => LayerManager.getLayer(layer).children) as unknown as {
    close?(): void;
  }[];

/** Leaves nothing that would take the next tap. What closes may open the next: some windows wait for their turn. */
function clear(kept?: string): void {
  // A story may keep them all.
  GameStatic.releaseLock();
  for (let turn = 0; turn < MOST_WAITING; turn++) {
    const open = UI.registeredNames.filter(name => name !== kept && UI.in.isOpen(name));
    const asked = prompts();
    if (!open.length && !asked.length) break;
    for (const name of open) UI.in.closeUI(name);
    for (const prompt of asked) prompt.close?.();
  }
}

/** Opens each window alone, looks at all its pages, and closes it. */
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
  await pass(300);
  // Another player's wedding may have opened a window over it.
  clear(name);
  return UI.in.getUI(name);
}

/** Items, skills and heads fill their squares. */
const SQUARE = /\/icon\/(?:item|func|skill|buff|head)\//;
const sizes = new Map<string, { width: number; height: number }>();

/** Of a picture that would be loaded in the game. */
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
    errors.push(...textFaults(window), ...looksFaults(window, sizeOf), ...twins(window));
}

/** The window with this page in front, whatever the last tap has led to. */
async function turnTo(name: string, page: readonly string[]): Promise<Container | undefined> {
  // The end of an exam, or another moment of the game's clock, may have opened one over it.
  clear(name);
  const window = UI.in.getUI(name) ?? (await open(name));
  if (window) for await (const _ of pagesOf(window, settle, page)) return window;
  return undefined;
}

async function tap(control: Container): Promise<void> {
  tapOn(control);
  await settle();
}

/** The next row, where this one is chosen already. */
function notChosen(control: Container): Container {
  const { parent: list } = control;
  if (!(control instanceof ItemRenderer && list instanceof List)) return control;
  return (list.selectedIndex === control.itemIndex && list.rendererAt(control.itemIndex + 1)) || control;
}

/** Each control of each page gets one tap, and one of them has to lead out. */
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
      // Some ask first.
      const leads = !UI.in.isOpen(name) || (isWayOut && prompts().length);
      if (leads) isLeft = true;
      else if (isWayOut) errors.push("It doesn't close the window: does its addUI call super.addUI()?");
      if (errors.length > before) errors.push(`That was the tap on ${key}, ${page}`);
      clear(name);
    }
  }
  // Pages that are registered, too, lie in a window that has a way out.
  if (isLeft || !(window instanceof UIView) || WITHOUT_WAY_OUT.includes(name)) return;
  await open(name);
  clear(name);
  tapAt(screen.stage!, 0, 0);
  await settle();
  if (UI.in.isOpen(name)) errors.push('No tap closes it');
}

test('every window opens before there are any data', async () => {
  RegisterClass.registerClass();
  expect(UI.registeredNames.length).toBeGreaterThan(0);
  expect(
    await sweep(async name => {
      UI.in.openUI(name);
      await pass(300);
    }),
  ).toEqual({});
});

test('every window opens for a new player, and reads well and answers taps for a rich one', async () => {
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
    'Nothing tells what these pictures show: `pictureWords` in the sample content does',
  ).toEqual([]);
  world.lag = LONG_LAG;
  expect(await sweep(tapAll)).toEqual({});
  leaveGame();
});
