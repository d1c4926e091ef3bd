import type { Place, Sight } from './sight';

export const TASK = 'ZJM-ZXRW';
const SKILL = 'ZJM-JN4';
const LEAVE = 'ZJM-TCAN';
/** Name of the button in the bottom menu that leads from the home city back to the fight. */
const FIGHT = 'MainView';
/** Names of buttons that confirm something. */
const CONSENTS = ['sureBtn', 'useBtn', 'btnWear', 'createBtn'];

/** Milliseconds between two taps on the button of the current task, while the task isn't finished. */
const TASK_PAUSE = 4000;
/**
 * Milliseconds between two taps on buttons of the bottom menu that have a red point. With several such buttons, the
 * pause is divided by their number.
 */
const MENU_PAUSE = 60_000;
/** After this many calls of `choose` with an open window, the player ignores red points and closes all windows. */
const PATIENCE = 25;
/** Probability that a call of `choose` makes the player leave a fight outside the main stage. */
const BOREDOM = 1 / 80;
/**
 * Probability that the player taps where a guide's hand points. It is less than 1, because guides must also work if the
 * player taps something else.
 */
const OBEDIENCE = 0.8;

const anyOf = <T>(list: readonly T[]): T | undefined => list[Math.floor(Math.random() * list.length)];

const anyButton = (controls: Sight['controls']) =>
  anyOf(Object.keys(controls).flatMap(name => (name.endsWith('Btn') ? controls[name] : [])));

/**
 * Simulates a new player. The player taps where a guide's hand, a red point or the current task asks for an action, and
 * closes windows that ask for none.
 */
export class Newcomer {
  defeats = 0;
  #looksAtWindows = 0;
  #windows = '';
  #looks = 0;
  #taskAt = 0;
  #menuAt = 0;
  #wasDefeated = false;
  /**
   * True if the player has left the last fight. The game shows such a fight as lost, but here it doesn't count as a
   * defeat.
   */
  #gaveUp = false;

  /** `size` returns the size of the screen. */
  constructor(private readonly size: () => { readonly width: number; readonly height: number }) {}

  /** Returns the place of the next tap, or undefined to wait. */
  choose(sight: Sight): Place | undefined {
    const { controls, hands, windows, defeat, player } = sight;
    if (defeat && !this.#wasDefeated && !this.#gaveUp) this.defeats++;
    if (player?.isOnRoad) this.#gaveUp = false;
    this.#wasDefeated = !!defeat;
    if (!windows.length) this.#looksAtWindows = 0;
    if (`${windows}` !== this.#windows) this.#looks = 0;
    this.#windows = `${windows}`;
    if (windows.length) this.#looksAtWindows++;
    return (
      CONSENTS.map(name => controls[name]).find(Boolean) ??
      (this.#isPatient && Math.random() < OBEDIENCE ? hands.at(-1) : undefined) ??
      (windows.length ? this.#inWindow(sight) : this.#inFight(sight))
    );
  }

  get #isPatient(): boolean {
    return this.#looksAtWindows < PATIENCE;
  }

  #inWindow({ controls, red }: Sight): Place | undefined {
    const target = this.#isPatient ? anyOf(red) : undefined;
    // Waits twice before closing the window, because red points need a moment to appear.
    if (target) this.#looks = 0;
    const isEarly = this.#isPatient && this.#looks++ < 2;
    return (
      target ?? (isEarly ? undefined : (controls.closeBtn ?? controls[FIGHT] ?? this.#anything(controls)))
    );
  }

  /** Chooses a random button or a random point of the screen, because some windows have no close button. */
  #anything(controls: Sight['controls']): Place {
    const { width, height } = this.size();
    const anywhere = { x: width * Math.random(), y: height * Math.random() };
    return anyOf([anyButton(controls) ?? anywhere, anywhere])!;
  }

  #inFight({ time, controls, redInMenu, player }: Sight): Place | undefined {
    if (player?.isTaskMet && controls[TASK]) return controls[TASK];
    if (player?.isAtBoss) return controls[SKILL];
    if (controls[LEAVE] && Math.random() < BOREDOM) {
      this.#gaveUp = true;
      return controls[LEAVE];
    }
    // Only opens the menu in the main stage. The player must first leave other fights, because the task continues only
    // in the main stage.
    if (!controls[LEAVE] && redInMenu.length && time - this.#menuAt > MENU_PAUSE / redInMenu.length) {
      this.#menuAt = time;
      return anyOf(redInMenu);
    }
    if (time - this.#taskAt < TASK_PAUSE) return undefined;
    this.#taskAt = time;
    return controls[TASK];
  }
}
