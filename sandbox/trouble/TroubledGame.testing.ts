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
/** Milliseconds that answers take on a phone. */
export const USUAL_LAG = 200;
const { write } = GameLog;
const { getAsset } = assets;

/** The client on the road that players take, login and lost connections included, and a server that can fail it. */
export class TroubledGame {
  world!: World;
  /** Logged by either side. */
  readonly errors: string[] = [];
  private readonly log = (line: string) => void this.errors.push(`Server: ${line}`);

  static async start(seed: number): Promise<TroubledGame> {
    const game = new TroubledGame();
    vi.useFakeTimers();
    vi.stubGlobal('location', { reload: game.reload });
    vi.spyOn(CommonUtils, 'copyToClipboard').mockResolvedValue(true);
    // Frames as long as these would have it ask.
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
    game.serve(new World({ schema: Dump.instance, log: game.log }));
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

  /** He gets levels, money, items and every function: at once, and without a celebration of each. */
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

  /** The player as the server has him. */
  get player() {
    return this.world.players[0];
  }

  /** In frames of so many milliseconds. */
  async pass(ms: number, frame = FRAME_MS): Promise<void> {
    for (let time = 0; time < ms; time += frame) {
      await vi.advanceTimersByTimeAsync(frame);
      runFrame();
    }
  }

  /** The server ends, and another one takes over what it has saved, now or some time ago. */
  restart(saved = this.save()): void {
    this.world.close();
    const world = new World({ schema: Dump.instance, log: this.log });
    const state = JSON.parse(saved);
    world.characters = new Map(state.characters);
    world.areas = state.areas;
    this.serve(world);
  }

  save(): string {
    const { characters, areas } = this.world;
    return JSON.stringify({ characters: [...characters], areas });
  }

  loseConnection(): void {
    for (const session of [...this.world.sessions]) session.drop();
  }

  /** Agrees to connect again, and to whatever lies over that question. */
  async comeBack(): Promise<void> {
    for (let tries = 0; !(GameService.connected && Player.in); tries++) {
      if (tries > 20) throw new Error('There is no way back into the game');
      await this.pass(1000);
      prompts().some(sayYes);
    }
    await this.pass(3000);
  }

  /** A new page, whose login is as good as another connection's. */
  private readonly reload = (): void => {
    const { onDisconnect } = SocketInterface;
    SocketInterface.onDisconnect = undefined;
    GameService.disconnect();
    SocketInterface.onDisconnect = onDisconnect;
    Login.relogin();
  };

  /** Milliseconds that the server's answers take. */
  get lag(): number {
    return this.world?.lag ?? 0;
  }
  set lag(ms: number) {
    this.world.lag = ms;
  }

  private serve(world: World): void {
    world.lag = this.lag;
    this.world = world;
    SocketService.instance.dial = world.dial;
  }
}

/** Questions and notices, the foremost first. */
export const prompts = (): Container[] =>
  [Layer.FLOAT_PROMPT, Layer.PROMPT].flatMap(layer => [...LayerManager.getLayer(layer).children].reverse());

/** False where there is nothing to agree to. */
export function sayYes(prompt: Container): boolean {
  const yes = [...shown(prompt)].find(each => isDisplayed(each) && each.name === 'sureBtn');
  if (yes) tapOn(yes);
  return !!yes;
}

export function closePrompts(): void {
  for (const prompt of prompts()) (prompt as { close?(): void }).close?.();
}
