import type { Place, Sight } from './sight';

export const TASK = 'ZJM-ZXRW';
const SKILL = 'ZJM-JN4';
const LEAVE = 'ZJM-TCAN';
/** The way out of the home city, in the bottom menu. */
const FIGHT = 'MainView';
/** What says yes, wherever it shows. */
const CONSENTS = ['sureBtn', 'useBtn', 'btnWear', 'createBtn'];

/** Milliseconds between two taps on a task that is not yet met, and between two visits to the menu's red points. */
const TASK_PAUSE = 4000;
const MENU_PAUSE = 25_000;
/** So many looks at windows, then he wants to see the fight again. */
const PATIENCE = 25;
/** At so many of his looks at a place away from the main road he has seen enough of it. */
const BOREDOM = 1 / 80;
/** So often he follows a hand. Guides must bear it when he doesn't. */
const OBEDIENCE = 0.8;

const anyOf = <T>(list: readonly T[]): T | undefined => list[Math.floor(Math.random() * list.length)];

const anyButton = (controls: Sight['controls']) =>
  anyOf(Object.keys(controls).flatMap(name => (name.endsWith('Btn') ? controls[name] : [])));

/** A player who knows nothing of the game: he follows hands, red points and his task, and closes what is left. */
export class Newcomer {
  defeats = 0;
  #looksAtWindows = 0;
  #windows = '';
  #looks = 0;
  #taskAt = 0;
  #menuAt = 0;
  #wasDefeated = false;
  /** He has had enough of a fight: that counts as lost, but he wasn't defeated. */
  #gaveUp = false;

  /** `size` is that of the screen. */
  constructor(private readonly size: () => { readonly width: number; readonly height: number }) {}

  /** Where he taps next, if he does. */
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
    const deed = this.#isPatient ? anyOf(red) : undefined;
    // Red points take a moment to show, and to follow what was just done.
    if (deed) this.#looks = 0;
    const isEarly = this.#isPatient && this.#looks++ < 2;
    return deed ?? (isEarly ? undefined : (controls.closeBtn ?? controls[FIGHT] ?? this.#anything(controls)));
  }

  /** What nobody can close has a button, or goes on at a touch, perhaps beside it. */
  #anything(controls: Sight['controls']): Place {
    const { width, height } = this.size();
    const anywhere = { x: width * Math.random(), y: height * Math.random() };
    return anyOf([anyButton(controls) ?? anywhere, anywhere])!;
  }

  #inFight({ time, controls, redInMenu, player }: Sight): Place | undefined {
    if (player?.isTaskMet) return controls[TASK];
    if (player?.isAtBoss) return controls[SKILL];
    if (controls[LEAVE] && Math.random() < BOREDOM) {
      this.#gaveUp = true;
      return controls[LEAVE];
    }
    if (redInMenu.length && time - this.#menuAt > MENU_PAUSE / redInMenu.length) {
      this.#menuAt = time;
      return anyOf(redInMenu);
    }
    if (time - this.#taskAt < TASK_PAUSE) return undefined;
    this.#taskAt = time;
    return controls[TASK];
  }
}
