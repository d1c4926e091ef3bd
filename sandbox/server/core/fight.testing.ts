import { vi } from 'vitest';
import { Dump } from '#calls';
import { BareGuise } from '#combat/guises/BareGuise';
import { Feature } from '#data/features';
import { useTables } from '#data/testing';
import { runFrame } from '#platform/core/frame';
import { GameLog } from '#platform/core/log';
import { Random } from '#platform/core/Random';
import { connection } from '#platform/core/remote/answers';
import { GameService } from '#platform/core/remote/GameService';
import { TimerManager } from '#platform/core/TimerManager';
import { Player } from '#player/Player';
import { SettingManager } from '#player/SettingManager';
import { loadFrames } from '#sandbox/content/frames';
import { content } from '#sandbox/content/index';
import { SceneManager } from '#scene/SceneManager';
import { RegisterClass } from '#ui/registration/RegisterClass';
import { XingNengHelp } from '#ui/XingNengHelp';
import { setFunction } from '../functions';
import './areas';
import { connectTo } from './smallClient';
import { World } from './World';

// Loads the game without the classes that draw. Units use `BareGuise` instead, which only counts frames.
import.meta.glob(
  [
    '../../../src/{scene,combat}/**/*.ts',
    '../../../src/features/dungeons/**/*.ts',
    '!../../../src/combat/{guises,results,widgets}/**',
    '!../../../src/**/*{test,testing,skins}.ts',
  ],
  { eager: true },
);

/** Scene type of the main stage. */
const MAIN_STAGE = 1;

let frames: typeof BareGuise.describe | undefined;

/** Client and server in one process, with fake timers and seeded random numbers. */
export class Fight {
  /** Engine time at the end of the last fight. */
  static #endedAt = 0;

  /** Errors on the client and on the server. */
  readonly faults: unknown[] = [];
  readonly world = new World({ schema: Dump.instance, log: line => this.faults.push(line) });
  readonly #write = GameLog.write;

  static async start(seed = 1): Promise<Fight> {
    frames ??= await loadFrames();
    BareGuise.describe = frames;
    const fight = new Fight(seed);
    await fight.connect();
    return fight;
  }

  private constructor(seed: number) {
    vi.useFakeTimers();
    // Fake timers start at 0. But the client expects that its clock never runs backwards, for example to ignore taps for
    // a moment.
    vi.advanceTimersByTime(Fight.#endedAt);
    const chance = new Random(seed);
    vi.spyOn(Math, 'random').mockImplementation(() => chance.random());
    // Without a screen, there is no frame rate to watch.
    vi.spyOn(XingNengHelp.prototype, 'start').mockReturnValue();
    GameLog.write = (level, parts) => {
      if (level === 'error') this.faults.push(parts.join(' '));
    };
    useTables(JSON.parse(content('resource/config/data.json')!));
    TimerManager.initialize({ frameRate: 60, addListener() {}, removeListener() {} });
    connectTo(this.world, Dump.instance);
    RegisterClass.registerEntity();
    GameService.registerEntityClass('Player', Player);
  }

  async connect(): Promise<void> {
    GameService.connect();
    // The class that receives the server's answer to this question isn't loaded.
    connection.ask = onAnswer => onAnswer();
    await vi.advanceTimersByTimeAsync(50);
  }

  /** Lets the player's units use their skills by themselves in the main stage. */
  useSkills(): void {
    setFunction(this.world.players[0], Feature.AUTOMATIC_SKILLS, 1);
    SettingManager.in!.setSkillAutoState(MAIN_STAGE, true);
  }

  /** Closes the connection as if the network had failed. */
  disconnect(): void {
    GameService.disconnect();
    SceneManager.in.onDisconnect();
    GameService.removeEntities();
  }

  /**
   * Runs the game for some seconds, in frames of `frame` milliseconds. Stops early and returns true when `until`
   * returns true.
   */
  async play(seconds: number, until?: () => boolean, frame = 42): Promise<boolean> {
    for (let passed = 0; passed < seconds * 1000; passed += frame) {
      await vi.advanceTimersByTimeAsync(frame);
      TimerManager.onFrame();
      runFrame();
      if (until?.()) return true;
    }
    return false;
  }

  end(): void {
    this.disconnect();
    GameLog.write = this.#write;
    vi.restoreAllMocks();
    Fight.#endedAt = performance.now();
    vi.useRealTimers();
  }
}
