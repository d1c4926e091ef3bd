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

// The client and its server in one process, played with real taps.

export let world: World;
export const player = () => world.players[0];

/**
 * All tests of the file play one game, in which everything is open and the player has these properties; its clock
 * begins at `now`. After each test its windows close and its mocks end, and an error on either side fails it.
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
    // At once, and without a celebration of each.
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

/** The player agrees to whatever he is asked. Gives the messages that he is told in the running test. */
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

let pressed: { readonly parent: Container | null; readonly control: Container } | undefined;

/** A tap, and the time in which it takes effect. */
export async function press(control: Container | undefined, ms = 300): Promise<void> {
  const parent = control?.parent ?? null;
  // Where another button has come in the place of the last one, he looks first.
  const isGone = pressed?.control.parent !== parent || !pressed.control.visible;
  if (parent && pressed?.parent === parent && isGone) await pass(500);
  pressed = control && { parent, control };
  tapOn(control!);
  await pass(ms);
}

export async function tap(...controls: (Container | undefined)[]): Promise<void> {
  for (const control of controls) await press(control);
}

/** Puts items into the player's bag, and closes the windows that offer to activate them. */
export async function hold(...goods: readonly (readonly [id: number, num: number])[]): Promise<void> {
  give(
    player(),
    goods.map(([id, num]) => ({ id, num })),
  );
  await pass(100);
  while (UI.in.isOpen('FuncNewItemWindow')) UI.in.closeUI('FuncNewItemWindow');
}

export const view = <V = any>(name: WindowName) => UI.in.getUI(name) as V;
/** What shows of a class. */
export const within = <V>(window: Container, type: abstract new (...values: any[]) => V) =>
  [...shown(window)].find(each => each instanceof type) as V;
export const row = (list: List, place = 0) => list.rendererAt(place) as any;

export async function open<V = any>(name: WindowName, params?: unknown): Promise<V> {
  UI.in.openUI(name, params as never);
  await pass(500);
  return view(name);
}

/** Opens one window alone, and gives the page that it shows. */
export async function openPage<P = any>(name: WindowName, params?: unknown): Promise<P> {
  UI.in.closeOpenedUI();
  return (await open<{ page: P }>(name, params)).page;
}

let orders = 0;

/** The money for the order that the player has just made comes in. */
export async function payNext(): Promise<void> {
  expect(payOrder(world, `${player().character.rid}-${++orders}`)).toBe(true);
  await pass(800);
}
