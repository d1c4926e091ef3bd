import type { Page } from 'playwright-core';
import { look, type Place, type Sight } from './sight';

const TASK = 'ZJM-ZXRW';
const SKILL = 'ZJM-JN4';
const LEAVE = 'ZJM-TCAN';
/** The way out of the home city, in the bottom menu. */
const FIGHT = 'MainView';
/** What says yes, wherever it shows. */
const CONSENTS = ['sureBtn', 'useBtn', 'btnWear', 'createBtn'];

/** Milliseconds between two taps on a task that is not yet met, and between two visits to the menu's red points. */
const TASK_PAUSE = 4000;
const MENU_PAUSE = 25_000;
/** So many taps in windows, then he wants to see the fight again. */
const PATIENCE = 25;
/** At so many of his looks at a place away from the main road he has seen enough of it. */
const BOREDOM = 1 / 80;
/** So often he follows a hand. Guides must bear it when he doesn't. */
const OBEDIENCE = 0.8;

const anyOf = <T>(list: readonly T[]): T | undefined => list[Math.floor(Math.random() * list.length)];

/** A player who knows nothing of the game: he follows hands, red points and his task, and closes what is left. */
export class Newcomer {
  defeats = 0;
  #tapsInWindows = 0;
  #taskAt = 0;
  #menuAt = 0;
  #wasDefeated = false;

  constructor(private readonly page: Page) {}

  see(): Promise<Sight | undefined> {
    return this.page.evaluate(look);
  }

  tap({ x, y }: Place): Promise<void> {
    return this.page.touchscreen.tap(x, y);
  }

  /** One tap, or none. */
  async act(sight: Sight): Promise<void> {
    const { controls, hands, windows } = sight;
    const isDefeated = windows.includes('BattleResultView');
    if (isDefeated && !this.#wasDefeated) this.defeats++;
    this.#wasDefeated = isDefeated;
    if (!windows.length) this.#tapsInWindows = 0;
    const place =
      CONSENTS.map(name => controls[name]).find(Boolean) ??
      (Math.random() < OBEDIENCE ? hands.at(-1) : undefined) ??
      (windows.length ? this.#inWindow(sight) : this.#inFight(sight));
    if (place) await this.tap(place);
  }

  #inWindow({ controls, red }: Sight): Place | undefined {
    // A red point takes a moment to follow what was just done.
    const isEarly = this.#tapsInWindows++ < 2;
    const deed = this.#tapsInWindows < PATIENCE ? anyOf(red) : undefined;
    return deed ?? (isEarly ? undefined : (controls.closeBtn ?? controls[FIGHT] ?? this.#anywhere()));
  }

  /** What has no button goes on at any touch. */
  #anywhere(): Place {
    const { width, height } = this.page.viewportSize()!;
    return { x: width / 2, y: height / 2 };
  }

  #inFight({ controls, redInMenu, player }: Sight): Place | undefined {
    const now = Date.now();
    if (player?.isTaskMet) return controls[TASK];
    if (player?.isAtBoss) return controls[SKILL];
    if (controls[LEAVE] && Math.random() < BOREDOM) return controls[LEAVE];
    if (redInMenu.length && now - this.#menuAt > MENU_PAUSE / redInMenu.length) {
      this.#menuAt = now;
      return anyOf(redInMenu);
    }
    if (now - this.#taskAt < TASK_PAUSE) return undefined;
    this.#taskAt = now;
    return controls[TASK];
  }
}
