import type { Browser, Page } from 'playwright-core';
import { Critic, MINUTE } from '../../../sandbox/evening/Critic';
import { Newcomer } from '../../../sandbox/evening/Newcomer';
import { countHoldings, type Place, readSight, type Sight } from '../../../sandbox/evening/sight';
import { openPage, until } from '../openPage';
import { photograph, sparePixels } from '../sparePixels';
import { NO_SERVER, startGame } from '../startGame';
import { tap } from '../tap';
import { type Memory, watchMemory } from './memory';

type Game = Awaited<ReturnType<typeof startGame>>;

/** State of the player and the memory at the end of a minute. */
export type Entry = NonNullable<Sight['player']> &
  Memory & { readonly minute: number; readonly defeats: number };

interface Options {
  /** Called after each minute. */
  readonly tell?: (entry: Entry) => void;
  /** Number of minutes without taps after the test. */
  readonly rest?: number;
}

/** Milliseconds between two checks of the screen. */
const GLANCE = 450;
/** Matches warnings of the browser about drawing without a graphics card. */
const OF_DRIVER = /GL Driver Message/;

/**
 * Plays the built game with a new account, using only taps. During the game the connection is lost, the window is
 * resized, and the server restarts.
 */
export class Evening {
  readonly diary: Entry[] = [];
  readonly #critic = new Critic();
  readonly faults = this.#critic.faults;
  /** Size of the heap after the minutes without taps, divided by the size before them. */
  growthAtRest = 1;
  readonly #player: Newcomer;
  #measure!: () => Promise<Memory>;
  #isServerDown = false;
  /** Total playing time in milliseconds. Continues when the page is loaded again. */
  #time = 0;
  /** Milliseconds since the page was loaded. */
  #pageTime = 0;

  /** Plays the game. Saves a picture of each minute and of each interruption in .sandbox/screens/evening/. */
  static async play(browser: Browser, minutes: number, { tell, rest = 0 }: Options = {}): Promise<Evening> {
    const game = await startGame({ built: true });
    const context = await browser.newContext({ viewport: { width: 750, height: 1206 }, hasTouch: true });
    try {
      await sparePixels(context);
      const evening = new Evening(game, await openPage(context));
      await evening.#play(minutes, tell);
      if (rest) await evening.#rest(rest);
      return evening;
    } finally {
      await context.close();
      await game.stop();
    }
  }

  private constructor(
    private readonly game: Game,
    private readonly page: Page,
  ) {
    this.#player = new Newcomer(() => page.viewportSize()!);
    page.on('pageerror', error => this.faults.add(error.stack ?? error.message));
    page.on('console', message => {
      const text = message.text();
      const isExpected = OF_DRIVER.test(text) || (this.#isServerDown && NO_SERVER.test(text));
      if (['error', 'warning'].includes(message.type()) && !isExpected) this.faults.add(text);
    });
  }

  async #play(minutes: number, tell?: (entry: Entry) => void): Promise<void> {
    const { page, diary } = this;
    this.#measure = await watchMemory(page);
    await this.#logIn();
    const start = this.#time;
    const troubles: [share: number, strike: () => Promise<void>][] = [
      [0.25, () => this.#loseConnection()],
      [0.45, () => this.#changeWindow()],
      [0.7, () => this.#restartServer()],
    ];
    while (diary.length < minutes) {
      const sight = await this.#until('anything', Boolean);
      const passed = (sight.time - start) / MINUTE;
      if (!this.#critic.judge(sight)) break;
      if (sight.player && passed >= diary.length + 1) {
        const { defeats } = this.#player;
        diary.push({ minute: diary.length + 1, ...sight.player, defeats, ...(await this.#measure()) });
        await this.#photograph(`minute ${String(diary.length).padStart(2, '0')}`);
        tell?.(diary.at(-1)!);
      } else if (sight.player && troubles.length && passed >= troubles[0][0] * minutes) {
        await troubles.shift()![1]();
        // The player couldn't tap during the interruption, so it doesn't count as playing time.
        await this.#see();
        this.#time = sight.time;
      } else await this.#touch(this.#player.choose(sight));
    }
    await this.#photograph('end');
    for (const line of this.game.log) this.faults.add(line);
  }

  /** Waits without taps while the fight continues. If the heap grows during this time, there is a memory leak. */
  async #rest(minutes: number): Promise<void> {
    const { heap } = await this.#measure();
    await this.page.waitForTimeout(minutes * MINUTE);
    this.growthAtRest = (await this.#measure()).heap / heap;
  }

  async #logIn(): Promise<void> {
    await this.page.goto(this.game.address);
    await tap(this.page, 'accountIdTxt');
    await this.page.keyboard.type('newcomer');
    await tap(this.page, 'loginBtn');
    await tap(this.page, 'createBtn');
    await this.#until('the game', ({ player }) => player);
  }

  // Methods that interrupt the game

  #loseConnection(): Promise<void> {
    return this.#survive('a lost connection', async asked => {
      await fetch(`${this.game.address}sandbox/trouble?drop=1`, { method: 'POST' });
      await asked();
    });
  }

  #restartServer(): Promise<void> {
    return this.#survive('a restart', async asked => {
      this.#isServerDown = true;
      await this.game.restart(async () => {
        await asked();
        // Taps the button to connect again while the server is still down.
        await tap(this.page, 'sureBtn');
      });
      await this.#until('the question again', ({ controls }) => controls.sureBtn);
      this.#isServerDown = false;
    });
  }

  /**
   * Checks that the player keeps everything after an interruption. `strike` causes the interruption. It calls `asked`,
   * which waits until the game asks whether to connect again.
   */
  async #survive(trouble: string, strike: (asked: () => Promise<void>) => Promise<void>): Promise<void> {
    let before: Record<string, number> = {};
    // Waits until the client knows the player's current items and currencies.
    await this.page.waitForTimeout(1000);
    await strike(async () => {
      await this.#until(`a word on ${trouble}`, ({ player, controls }) => !player && controls.sureBtn);
      before = await this.page.evaluate(countHoldings);
      await this.#photograph(trouble);
    });
    // A question about the low frame rate can be open before the question about the connection.
    let sight: Sight;
    do {
      await tap(this.page, 'sureBtn');
      sight = await this.#until(
        `the game after ${trouble}`,
        ({ player, controls }) => player || controls.sureBtn,
      );
    } while (!sight.player);
    await this.page.waitForTimeout(1000);
    const after = await this.page.evaluate(countHoldings);
    if (after.level > before.level) delete before.exp;
    for (const [name, amount] of Object.entries(before))
      if (!(after[name] >= amount))
        this.faults.add(`After ${trouble}: ${name} is ${after[name]}, not ${amount}`);
  }

  async #changeWindow(): Promise<void> {
    const size = { width: 600, height: 1300 };
    await this.page.setViewportSize(size);
    await this.page.waitForTimeout(1000);
    // Doesn't use a locator, which would add a megabyte to the page's memory.
    const canvas = await this.page.evaluate<DOMRect>(
      `document.querySelector('canvas').getBoundingClientRect().toJSON()`,
    );
    if (Math.abs(canvas.width - size.width) > 1 || canvas.bottom > size.height + 1)
      this.faults.add(`The game doesn't fit into the resized window: ${JSON.stringify(canvas)}`);
    await this.#photograph('resized window');
  }

  // Methods that read the screen and tap controls

  async #see(): Promise<Sight | undefined> {
    // Closes dialogs of the simulated phone, which cancels all payments.
    await this.page.evaluate(() => document.querySelector<HTMLDialogElement>('dialog[open]')?.close());
    const sight = await this.page.evaluate(readSight);
    if (!sight) return undefined;
    this.#time += sight.time - (sight.time < this.#pageTime ? 0 : this.#pageTime);
    this.#pageTime = sight.time;
    return { ...sight, time: this.#time };
  }

  #until(what: string, holds: (sight: Sight) => unknown): Promise<Sight> {
    const look = async () => {
      await this.page.waitForTimeout(GLANCE);
      const sight = await this.#see();
      return sight && holds(sight) ? sight : undefined;
    };
    return until(this.page, what, look, () => this.faults);
  }

  async #touch(place: Place | undefined): Promise<void> {
    if (place) await this.page.touchscreen.tap(place.x, place.y);
  }

  #photograph(name: string): Promise<Buffer> {
    return photograph(this.page, `.sandbox/screens/evening/${name}.png`);
  }
}
