import type { Container } from 'pixi.js';
import { vi } from 'vitest';
import { Account } from '#boot/Account';
import { Login } from '#boot/Login';
import { RpcStatic } from '#boot/RpcStatic';
import { Dump } from '#calls';
import { onPhase, runFrame } from '#platform/core/frame';
import { GameLog } from '#platform/core/log';
import { Random } from '#platform/core/Random';
import { GameService } from '#platform/core/remote/GameService';
import { SocketInterface } from '#platform/core/remote/SocketInterface';
import { SocketService } from '#platform/core/remote/SocketService';
import { isDisplayed } from '#platform/engine/displayed';
import { Tween } from '#platform/engine/tween/Tween';
import { assets } from '#platform/resources/assets';
import { Layer, LayerManager } from '#platform/views/LayerManager';
import { Player } from '#player/Player';
import { CommonUtils } from '#ui/CommonUtils';
import { XingNengHelp } from '#ui/XingNengHelp';
import { shown, tapOn } from '../inspect';
import { watchPrices } from '../payments.testing';
import { askForRiches } from '../riches';
import { World } from '../server/core/World';
import { setting } from '../server/developer';
import { openAll } from '../server/functions';
import { loadTables, setStage } from '../wholeGame';

const FRAME_MS = 100;
/** Usual time between a request and the server's answer, in milliseconds. */
export const USUAL_LAG = 200;
const { write } = GameLog;
const { getAsset } = assets;

/**
 * Client and server in one process. The client contains the real code for login and reconnection. The server can
 * restart, answer late or drop the connection.
 */
export class TroubledGame {
  world!: World;
  /** Errors that the client or the server has logged. */
  readonly errors: string[] = [];
  readonly #log = (line: string) => void this.errors.push(`Server: ${line}`);

  static async start(seed: number): Promise<TroubledGame> {
    const game = new TroubledGame();
    vi.useFakeTimers();
    vi.stubGlobal('location', { reload: game.#reload });
    vi.spyOn(CommonUtils, 'copyToClipboard').mockResolvedValue(true);
    // Frames take so long in this test that the game would ask the player to open the settings. This prevents
    // the question.
    vi.spyOn(XingNengHelp.prototype, 'start').mockReturnValue(undefined);
    const chance = new Random(seed);
    vi.spyOn(Math, 'random').mockImplementation(() => chance.random());
    GameLog.write = (level, [failure]) => {
      if (level === 'error') game.errors.push(String((failure as Error)?.stack ?? failure));
    };
    assets.getAsset = (source, callback, owner) => callback.call(owner, undefined, source);

    watchPrices(fault => game.errors.push(fault));

    setStage();
    onPhase('tweens', Tween.update);
    loadTables();
    game.#serve(new World({ schema: Dump.instance, log: game.#log }));
    GameService.initialize(Dump.instance, RpcStatic.instance);
    GameService.registerEntityClass('Account', Account);
    SocketInterface.onDisconnect = Login.onDisconnect;
    SocketInterface.errorLog = (...parts) => void game.errors.push(parts.join(' '));
    Login.isAutoCreateRole = Login.isAutoSelectServer = true;
    await Login.connectServer();
    await game.pass(3000);
    game.lag = USUAL_LAG;
    return game;
  }

  /**
   * Gives the player levels, money and items. Unlocks all game features first, so that no window announces each of
   * them.
   */
  async growRich(): Promise<void> {
    openAll(this.player);
    setting(this).isOn = true;
    askForRiches();
    await this.pass(8000);
    setting(this).isOn = false;
  }

  end(): void {
    SocketInterface.onDisconnect = undefined;
    GameService.disconnect();
    GameService.removeEntities();
    GameLog.write = write;
    assets.getAsset = getAsset;
    vi.unstubAllGlobals();
    vi.restoreAllMocks();
    vi.useRealTimers();
  }

  /** The player's entity on the server. */
  get player() {
    return this.world.players[0];
  }

  /** Advances the time by `ms` milliseconds, in frames of `frame` milliseconds. */
  async pass(ms: number, frame = FRAME_MS): Promise<void> {
    for (let time = 0; time < ms; time += frame) {
      await vi.advanceTimersByTimeAsync(frame);
      runFrame();
    }
  }

  /**
   * Replaces the server with a new one. The new server loads the state `saved`, which is the state of the old server by
   * default.
   */
  restart(saved = this.save()): void {
    this.world.close();
    const world = new World({ schema: Dump.instance, log: this.#log });
    const state = JSON.parse(saved);
    world.characters = new Map(state.characters);
    world.areas = state.areas;
    this.#serve(world);
  }

  save(): string {
    const { characters, areas } = this.world;
    return JSON.stringify({ characters: [...characters], areas });
  }

  loseConnection(): void {
    for (const session of [...this.world.sessions]) session.drop();
  }

  /** Connects to the server again. Answers all questions with yes until the player is logged in. */
  async comeBack(): Promise<void> {
    for (let tries = 0; !(GameService.connected && Player.in); tries++) {
      if (tries > 20) throw new Error(`Not connected again after ${tries} seconds: check the open questions`);
      await this.pass(1000);
      prompts().some(sayYes);
    }
    await this.pass(3000);
  }

  /** Replaces `location.reload`. It disconnects and logs in again instead of loading a page. */
  readonly #reload = (): void => {
    const { onDisconnect } = SocketInterface;
    SocketInterface.onDisconnect = undefined;
    GameService.disconnect();
    SocketInterface.onDisconnect = onDisconnect;
    Login.relogin();
  };

  /** Time in milliseconds that the server needs to answer. */
  get lag(): number {
    return this.world?.lag ?? 0;
  }
  set lag(ms: number) {
    this.world.lag = ms;
  }

  #serve(world: World): void {
    world.lag = this.lag;
    this.world = world;
    SocketService.instance.dial = world.dial;
  }
}

/** Returns all open questions and notices. The one in front comes first. */
export const prompts = (): Container[] =>
  [Layer.FLOAT_PROMPT, Layer.PROMPT].flatMap(layer => [...LayerManager.getLayer(layer).children].reverse());

/** Returns the button that answers a question with yes. */
export const yesOf = (prompt: Container): Container | undefined =>
  [...shown(prompt)].find(each => isDisplayed(each) && each.name === 'sureBtn');

/** Taps the button that answers a question with yes. Returns false if there is no such button. */
export function sayYes(prompt: Container): boolean {
  const yes = yesOf(prompt);
  if (yes) tapOn(yes);
  return !!yes;
}

export function closePrompts(): void {
  for (const prompt of prompts()) (prompt as { close?(): void }).close?.();
}
