import type { Container } from 'pixi.js';
import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { Msg } from '#framework/messages/Msg';
import { App } from '#platform/core/App';
import { onPhase, runFrame } from '#platform/core/frame';
import { GameLog } from '#platform/core/log';
import { endTurns } from '#platform/core/remote/turns';
import { wordsOf } from '#platform/core/words';
import { screen } from '#platform/engine/screen';
import { Tween } from '#platform/engine/tween/Tween';
import { CheckBox } from '#platform/kit/CheckBox';
import { Component } from '#platform/kit/Component';
import { Image } from '#platform/kit/Image';
import { InputField } from '#platform/kit/InputField';
import { ItemRenderer } from '#platform/kit/ItemRenderer';
import { List } from '#platform/kit/List';
import { Scroller } from '#platform/kit/Scroller';
import { TabBar } from '#platform/kit/TabBar';
import { assets } from '#platform/resources/assets';
import { Layer, LayerManager } from '#platform/views/LayerManager';
import { Player } from '#player/Player';
import { isUnexplained, pictureArt } from '#sandbox/art/pictures/index';
import { content, spelled } from '#sandbox/content/index';
import { controlsOf, isInRow, pagesOf, shown, tapAt, tapOn, textFaults, twins } from '#sandbox/inspect';
import { looksFaults } from '#sandbox/looks';
import { openings } from '#sandbox/openings/index';
import { differences, pathOf, type Says, saysOf } from '#sandbox/truth/says.testing';
import { enterGame, growRich, leaveGame, setStage } from '#sandbox/wholeGame';
import { CommonUtils } from './CommonUtils';
import { GameStatic } from './GameStatic';
import { renew } from './newDay';
import { RegisterClass } from './registration/RegisterClass';
import { UI } from './UI';
import { UIView } from './UIView';
import { StepNumView } from './widgets/StepNumView';
import { XingNengHelp } from './XingNengHelp';

/** `SWEEP=Pet npx vitest run --project node src/ui/sweep.test.ts` looks only at windows whose names begin so. */
const { SWEEP = '' } = process.env;

/** Pixels. */
const SCROLLED = 150;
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

const settle = () => pass(200);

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

/** Each page has to read well, and look so; and what is chosen there stays so. */
async function read(name: string): Promise<void> {
  const window = await open(name);
  if (!window) return;
  const pages: string[][] = [];
  for await (const page of pagesOf(window, settle)) {
    errors.push(...textFaults(window), ...looksFaults(window, sizeOf), ...twins(window));
    pages.push(page);
  }
  // Some choices close the window, or change what the next pages show.
  for (const page of pages) {
    const lost = await byHours(async begin => {
      const shownPage = await turnTo(name, page);
      return shownPage ? lostChoices(name, shownPage, begin) : [];
    });
    errors.push(...lost.map(each => `${page}: new hours or other news take back ${each}`));
  }
}

type Begin = (window: Container) => void;
const beginHours: Begin = window => renew(window, false);

/** What a look finds each time when hours begin, and not without them: much goes on by itself, and answers come late. */
async function byHours(look: (begin: Begin) => Promise<string[]>): Promise<string[]> {
  const found = await look(beginHours);
  if (!found.length) return found;
  const partOf = (fault: string) => fault.split(': ')[0];
  const again = (await look(beginHours)).map(partOf);
  const anyhow = (await look(() => {})).map(partOf);
  return found.filter(fault => again.includes(partOf(fault)) && !anyhow.includes(partOf(fault)));
}

type Choice = List | CheckBox | InputField | StepNumView;
const isChoice = (part: Container): part is Choice =>
  (part instanceof List && !(part instanceof TabBar)) ||
  [CheckBox, InputField, StepNumView].some(kind => part instanceof kind);

/** A number shows its own text. */
const choicesIn = (window: Container): Choice[] =>
  [...shown(window)]
    .filter(isChoice)
    .filter(choice => !isInRow(choice) && !(choice.parent instanceof StepNumView));

function chosenIn(choice: Choice): unknown {
  if (choice instanceof List) return choice.selectedIndex;
  if (choice instanceof CheckBox) return choice.selected;
  return choice instanceof InputField ? choice.text : choice.num;
}

/**
 * The hours of activities begin and end many times a day, and all prices are looked at anew: his choice is the same, and
 * what the page shows for it.
 */
async function lostChoices(name: string, window: Container, begin: Begin): Promise<string[]> {
  for (const choice of choicesIn(window)) {
    if (choice instanceof List) {
      const row = choice.rendererAt(1);
      if (row?.stage) tapOn(row);
    } else if (choice instanceof CheckBox) tapOn(choice);
    else if (choice instanceof InputField) {
      choice.text = '三';
      choice.dispatch('change');
    } else tapOn((choice.num > 1 ? choice.minusBtn : choice.addBtn)!);
    endTurns();
    takeTime();
  }
  for (const scroller of scrollersIn(window)) scroller.scrollBy(SCROLLED);
  await settle();
  clear(name);
  // All answers are there.
  await pass(2 * LAG);
  if (UI.in.getUI(name) !== window) return [];
  const former = choicesIn(window).map(choice => ({
    choice,
    value: chosenIn(choice),
    item: choice instanceof List ? choice.selectedItem : undefined,
  }));
  const scrolled = scrollersIn(window).map(scroller => ({ scroller, place: placeOf(scroller) }));
  const before = looksOf(window);
  begin(window);
  // It may ask for something, and scroll.
  await pass(LAG + 200);
  const after = looksOf(window);
  const isLost = ({ choice, value }: (typeof former)[number]) => !!choice.stage && chosenIn(choice) !== value;
  const lost = former.filter(isLost);
  // A number is still being chosen while news come.
  const numbers = former.filter(each => each.choice instanceof StepNumView && !lost.includes(each));
  if (numbers.length) hearAgain(window);
  return [
    ...[...lost, ...numbers.filter(isLost)]
      // Somebody on a list may have gone.
      .filter(({ choice, item }) => !item || (choice as List).placeOf(item) >= 0)
      .map(({ choice }) => `what was chosen in ${choice.name || choice.constructor.name}`),
    ...scrolled
      .filter(({ scroller, place }) => scroller.stage && placeOf(scroller) !== place)
      .map(
        ({ scroller, place }) =>
          `where he reads in ${pathOf(scroller, window)}: ${place}, now ${placeOf(scroller)}`,
      ),
    ...told(before, after),
  ];
}

const told = (before: Says, after: Says, parts = differences(before, after)) =>
  parts.map(part => `${part}: ${before.parts.get(part)}, now ${after.parts.get(part)}`);

/** What it says, and which of its parts look chosen. */
function looksOf(window: Container): Says {
  const { at, parts } = saysOf(window);
  const looks = new Map(parts);
  for (const part of shown(window)) {
    const look = part instanceof Image ? part.frame : part instanceof Component && part.currentState;
    if (look) looks.set(`${pathOf(part, window)} look`, look);
  }
  return { at, parts: looks };
}

const scrollersIn = (window: Container) => [...shown(window)].filter(part => part instanceof Scroller);
const placeOf = ({ viewport }: Scroller) => `${viewport?.scrollH} ${viewport?.scrollV}`;

/** What a tap has chosen in any other way is the same, too. */
async function lostAfterTap(name: string, window: Container, begin = beginHours): Promise<string[]> {
  if (UI.in.getUI(name) !== window) return [];
  const before = looksOf(window);
  begin(window);
  // Rows are filled in the next frames.
  for (let frame = 0; frame < 3; frame++) {
    await vi.advanceTimersByTimeAsync(1);
    runFrame();
  }
  const parts = differences(before, looksOf(window));
  if (!parts.length) return [];
  // The answer to the tap may say it once more.
  await pass(2 * LONG_LAG);
  const after = looksOf(window);
  const still = differences(before, after);
  return told(
    before,
    after,
    parts.filter(part => still.includes(part)),
  );
}

/** Whatever it follows happens once more. */
function hearAgain(window: Container): void {
  const codes = new Set([...shown(window)].flatMap(part => (part as { commands?: string[] }).commands ?? []));
  for (const code of codes) if (heard.has(code)) dispatch(code, ...heard.get(code)!);
}

/** The window with this page in front, whatever the last tap has led to. */
async function turnTo(name: string, page: readonly string[]): Promise<Container | undefined> {
  // The end of an exam, or another moment of the game's clock, may have opened one over it.
  clear(name);
  const window = UI.in.getUI(name) ?? (await open(name));
  if (window) for await (const _ of pagesOf(window, settle, page)) return window;
  return undefined;
}

/** Nobody taps on and on here as a dialog comes under his finger. */
const takeTime = () => (screen.stage!.touch.coveredAt = Number.NEGATIVE_INFINITY);

async function tap(control: Container): Promise<void> {
  // It would wait for the answer to the last tap.
  endTurns();
  takeTime();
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
      const former = looksOf(shownPage);
      await tap(notChosen(control));
      const isWayOut = WAY_OUT.test(key);
      // Some ask first.
      const leads = !UI.in.isOpen(name) || (isWayOut && prompts().length);
      if (leads) isLeft = true;
      else if (isWayOut) errors.push("It doesn't close the window: does its addUI call super.addUI()?");
      if (errors.length > before) errors.push(`That was the tap on ${key}, ${page}`);
      clear(name);
      if (!UI.in.isOpen(name) || !differences(former, looksOf(shownPage)).length) continue;
      if (!(await lostAfterTap(name, shownPage)).length) continue;
      const lost = await byHours(async begin => {
        const samePage = await turnTo(name, page);
        const again = samePage && controlsOf(samePage).get(key);
        if (!again) return [];
        await tap(notChosen(again));
        clear(name);
        return lostAfterTap(name, samePage, begin);
      });
      errors.push(...lost.map(each => `${page}: after a tap on ${key} new hours take back ${each}`));
    }
  }
  // Pages that are registered, too, lie in a window that has a way out.
  if (isLeft || !(window instanceof UIView) || WITHOUT_WAY_OUT.includes(name)) return;
  await open(name);
  clear(name);
  takeTime();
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
