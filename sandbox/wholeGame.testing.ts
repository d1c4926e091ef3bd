import type { Container } from 'pixi.js';
import { afterAll, afterEach, beforeAll, beforeEach, expect, vi } from 'vitest';
import { Prompt } from '#framework/prompts/Prompt';
import { onPhase } from '#platform/core/frame';
import { GameLog } from '#platform/core/log';
import { pass } from '#platform/core/testing';
import { Tween } from '#platform/engine/tween/Tween';
import type { List } from '#platform/kit/List';
import type { WindowName } from '#ui/registration/views';
import { UI } from '#ui/UI';
import { shown, tapOn } from './inspect';
import { watchPrices } from './payments.testing';
import { give } from './server/bag';
import type { Character, World } from './server/core/World';
import { openAll } from './server/functions';
import { payOrder } from './server/shop/payment';
import { enterGame, leaveGame, setStage } from './wholeGame';

// Runs the client and the sandbox's server in one process. The tests of the game tap its controls like a player.

export let world: World;
export const player = () => world.players[0];

/**
 * Starts a game that all tests of a file share. All features are unlocked. `props` contains properties of the player.
 * The game's clock starts at `now`. After each test, all windows are closed and all mocks are removed. A test fails if
 * the client or the server logs an error.
 */
export function playGame(props: Character['props'] = {}, now?: Date): void {
  const { write } = GameLog;
  const errors: unknown[] = [];

  beforeAll(async () => {
    vi.useFakeTimers(now && { now });
    GameLog.write = (level, values) => void (level === 'error' && errors.push(values));
    setStage();
    onPhase('tweens', Tween.update);
    world = await enterGame(line => errors.push(line), pass);
    // Unlocks the features on the server, so that no window announces each of them.
    openAll(player());
    Object.assign(player().props, props);
    await pass(3000);
    UI.in.closeUI('SceneLoadingView');
  });

  beforeEach(() => watchPrices(fault => errors.push(fault)));

  afterEach(() => {
    UI.in.closeOpenedUI();
    vi.restoreAllMocks();
    vi.unstubAllGlobals();
    expect(errors.splice(0)).toEqual([]);
  });

  afterAll(() => {
    leaveGame();
    GameLog.write = write;
  });
}

/**
 * Answers all questions with yes. The returned list contains the keys of all messages that the current test has shown.
 */
export function agreeToAll(): unknown[] {
  const told: unknown[] = [];
  beforeEach(() => {
    told.length = 0;
    vi.spyOn(Prompt, 'msgId').mockImplementation(key => void told.push(key));
    vi.spyOn(Prompt, 'confirm').mockImplementation(
      (_text, _title, _labels, onYes) => onYes?.({} as never) as never,
    );
  });
  return told;
}

/** Taps a control and waits for the effect. */
export async function press(control: Container | undefined, ms = 650): Promise<void> {
  tapOn(control!);
  await pass(ms);
}

export async function tap(...controls: (Container | undefined)[]): Promise<void> {
  for (const control of controls) await press(control);
}

/** Puts items into the player's bag. Then closes the windows that suggest using them. */
export async function hold(...goods: readonly (readonly [id: number, num: number])[]): Promise<void> {
  give(
    player(),
    goods.map(([id, num]) => ({ id, num })),
  );
  await pass(100);
  while (UI.in.isOpen('FuncNewItemWindow')) UI.in.closeUI('FuncNewItemWindow');
}

export const view = <V = any>(name: WindowName) => UI.in.getUI(name) as V;
/** Returns the first visible part of a window that is an instance of the class `type`. */
export const within = <V>(window: Container, type: abstract new (...values: any[]) => V) =>
  [...shown(window)].find(each => each instanceof type) as V;
export const row = (list: List, place = 0) => list.rendererAt(place) as any;

export async function open<V = any>(name: WindowName, params?: unknown): Promise<V> {
  UI.in.openUI(name, params as never);
  await pass(600);
  return view(name);
}

/** Closes all windows, opens the window `name`, and returns the page that it shows. */
export async function openPage<P = any>(name: WindowName, params?: unknown): Promise<P> {
  UI.in.closeOpenedUI();
  return (await open<{ page: P }>(name, params)).page;
}

let orders = 0;

/** Tells the server that the player's next order is paid. Orders are numbered, starting with 1. */
export async function payNext(): Promise<void> {
  expect(payOrder(world, `${player().character.rid}-${++orders}`)).toBe(true);
  await pass(800);
}
