import { TASK } from './Newcomer';
import type { Sight } from './sight';

export const MINUTE = 60_000;
/** If the player gets no experience points for this many milliseconds, the game counts as broken. */
const STANDSTILL = 2 * MINUTE;
/** If windows cover the fight continuously for this many milliseconds, the game counts as broken. */
const LONGEST_VISIT = 4 * MINUTE;
/** If no new game feature or chapter is unlocked for this many milliseconds, this is reported as a fault. */
const DULL = 10 * MINUTE;
/** A notice may cover the button of the current task for this many milliseconds. */
const MOMENT = 5000;
/**
 * Matches texts that players must not see: keys without a message, placeholders without a value, and missing values.
 */
const RAW_TEXT = /[a-z]+_[a-z]+|\{[$/a-z\d]|<\/?[a-z]|undefined|NaN|\[object/;

/** Records faults that a player would notice. All times are those of the game's clock. */
export class Critic {
  readonly faults = new Set<string>();
  /**
   * Last value that each check has seen, for example the player's experience points, and the time at which this value
   * appeared.
   */
  readonly #last = new Map<string, { what: unknown; at: number }>();

  /** Checks the current content of the screen. Returns false if the player can't continue the game. */
  judge(sight: Sight): boolean {
    const { time, texts, isTalking, windows, controls, player, defeat } = sight;
    for (const text of texts) if (RAW_TEXT.test(text)) this.faults.add(`On the screen: ${text}`);
    if (defeat?.advice === 0) this.faults.add('The result of a lost fight lists no way to become stronger');
    const isFighting = !windows.length && !isTalking;
    // The button of the current task is only visible in the main stage, and hidden during boss fights.
    const isCovered = isFighting && player?.isOnRoad && !player.isAtBoss && !controls[TASK];
    if (this.#age('covered', !!isCovered, time) > MOMENT && isCovered) {
      this.faults.add(`The task is covered: ${player.task}`);
    }
    if (this.#age('new', `${player?.functions} ${player?.chapter}`, time) > DULL)
      this.faults.add('No new function or chapter for ten minutes');

    if (this.#age('gain', `${player?.level} ${player?.exp}`, time) > STANDSTILL)
      this.faults.add('No experience points for two minutes');
    else if (this.#age('fight', isFighting ? time : 'windows', time) > LONGEST_VISIT)
      this.faults.add(`No return to the fight for four minutes. Open windows: ${windows.join(', ')}`);
    else return true;
    return false;
  }

  /** Returns for how many milliseconds a value hasn't changed. `kind` is the name of the value. */
  #age(kind: string, what: unknown, time: number): number {
    const last = this.#last.get(kind);
    if (last && last.what === what) return time - last.at;
    this.#last.set(kind, { what, at: time });
    return 0;
  }
}
