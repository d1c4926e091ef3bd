import type { Browser, Page } from 'playwright-core';
import { photograph, sparePixels } from '../sparePixels';
import { NO_SERVER, startGame } from '../startGame';
import { type Memory, watchMemory } from './memory';
import { Newcomer } from './Newcomer';
import { countHoldings, type Sight } from './sight';

type Game = Awaited<ReturnType<typeof startGame>>;

/** How things stood at the end of a minute. */
export type Entry = NonNullable<Sight['player']> &
  Memory & { readonly minute: number; readonly defeats: number };

const MINUTE = 60_000;
/** Milliseconds from one look at the screen to the next. */
const GLANCE = 450;
/** Whoever gains nothing for so long, or can't leave his windows, calls the game broken. */
const STANDSTILL = 2 * MINUTE;
/** The key of a missing message, a placeholder that nobody filled, a value that isn't one. */
const RAW_TEXT = /[a-z]+_[a-z]+|\{[$/a-z\d]|<\/?[a-z]|undefined|NaN|\[object/;
/** The browser's remarks on drawing by software. */
const OF_DRIVER = /GL Driver Message/;

/** A new account plays the built client by taps, through a lost connection, another window size and a new server. */
export class Evening {
  readonly faults = new Set<string>();
  readonly diary: Entry[] = [];
  readonly #player: Newcomer;
  #isServerDown = false;
  #gain = { what: '', at: Date.now() };
  #fightSeenAt = Date.now();

  /** Leaves a picture of each minute and of each trouble in .sandbox/screens/evening/. */
  static async play(browser: Browser, minutes: number, tell?: (entry: Entry) => void): Promise<Evening> {
    const game = await startGame({ built: true });
    const context = await browser.newContext({ viewport: { width: 750, height: 1206 }, hasTouch: true });
    try {
      await sparePixels(context);
      const evening = new Evening(game, await context.newPage());
      await evening.#play(minutes, tell);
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
    this.#player = new Newcomer(page);
    page.on('pageerror', error => this.faults.add(error.stack ?? error.message));
    page.on('console', message => {
      const text = message.text();
      const isExpected = OF_DRIVER.test(text) || (this.#isServerDown && NO_SERVER.test(text));
      if (['error', 'warning'].includes(message.type()) && !isExpected) this.faults.add(text);
    });
  }

  async #play(minutes: number, tell?: (entry: Entry) => void): Promise<void> {
    const { page, diary } = this;
    const measure = await watchMemory(page);
    await this.#logIn();
    const start = Date.now();
    const troubles: [share: number, strike: () => Promise<void>][] = [
      [0.25, () => this.#loseConnection()],
      [0.45, () => this.#changeWindow()],
      [0.7, () => this.#restartServer()],
    ];
    while (diary.length < minutes) {
      const sight = await this.#until('anything', Boolean);
      const passed = (Date.now() - start) / MINUTE;
      if (!this.#judge(sight)) break;
      if (sight.player && passed >= diary.length + 1) {
        const { defeats } = this.#player;
        diary.push({ minute: diary.length + 1, ...sight.player, defeats, ...(await measure()) });
        await this.#photograph(`minute ${String(diary.length).padStart(2, '0')}`);
        tell?.(diary.at(-1)!);
      } else if (troubles.length && passed >= troubles[0][0] * minutes) await troubles.shift()![1]();
      else await this.#player.act(sight);
    }
    await this.#photograph('end');
    for (const line of this.game.log) this.faults.add(line);
  }

  async #logIn(): Promise<void> {
    await this.page.goto(this.game.address);
    await this.#tap('accountIdTxt');
    await this.page.keyboard.type('newcomer');
    await this.#tap('loginBtn');
    await this.#tap('createBtn');
    await this.#until('the game', ({ player }) => player);
  }

  /** Notes what a player would call broken, and tells whether he plays on. */
  #judge({ texts, windows, player }: Sight): boolean {
    const now = Date.now();
    for (const text of texts) if (RAW_TEXT.test(text)) this.faults.add(`On the screen: ${text}`);
    const what = `${player?.level} ${player?.exp}`;
    if (what !== this.#gain.what) this.#gain = { what, at: now };
    if (!windows.length) this.#fightSeenAt = now;
    if (now - this.#gain.at > STANDSTILL) this.faults.add('The fight stands still');
    else if (now - this.#fightSeenAt > STANDSTILL) this.faults.add(`No way out of ${windows.join(', ')}`);
    else return true;
    return false;
  }

  // Troubles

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
        // He tries at once, of course.
        await this.#tap('sureBtn');
      });
      await this.#until('the question again', ({ controls }) => controls.sureBtn);
      this.#isServerDown = false;
    });
  }

  /** `strike` ends the connection, and calls `asked` to wait until the game asks what to do about it. */
  async #survive(trouble: string, strike: (asked: () => Promise<void>) => Promise<void>): Promise<void> {
    let before: Record<string, number> = {};
    // What he has just spent must be known to both sides.
    await this.page.waitForTimeout(1000);
    await strike(async () => {
      await this.#until(`a word on ${trouble}`, ({ player, controls }) => !player && controls.sureBtn);
      before = await this.page.evaluate(countHoldings);
      await this.#photograph(trouble);
    });
    // The first question may have been one about slow frames.
    let sight: Sight;
    do {
      await this.#tap('sureBtn');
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
    // A locator would put a megabyte of its own into the page.
    const canvas = await this.page.evaluate<DOMRect>(
      `document.querySelector('canvas').getBoundingClientRect().toJSON()`,
    );
    if (Math.abs(canvas.width - size.width) > 1 || canvas.bottom > size.height + 1)
      this.faults.add(`The game does not fit the new window: ${JSON.stringify(canvas)}`);
    await this.#photograph('another window');
  }

  // Waiting

  async #until(what: string, holds: (sight: Sight) => unknown): Promise<Sight> {
    for (const end = Date.now() + MINUTE; Date.now() < end; ) {
      await this.page.waitForTimeout(GLANCE);
      const sight = await this.#player.see();
      if (sight && holds(sight)) return sight;
    }
    await this.#photograph('end');
    throw new Error([`Waited in vain for ${what}`, ...this.faults].join('\n'));
  }

  async #tap(name: string): Promise<void> {
    const { controls } = await this.#until(name, sight => sight.controls[name]);
    await this.#player.tap(controls[name]);
  }

  #photograph(name: string): Promise<void> {
    return photograph(this.page, `.sandbox/screens/evening/${name}.png`);
  }
}
