import { TASK } from './Newcomer';
import type { Sight } from './sight';

export const MINUTE = 60_000;
/** Whoever gains nothing for so long calls the game broken, and so does who can't leave his windows. */
const STANDSTILL = 2 * MINUTE;
const LONGEST_VISIT = 4 * MINUTE;
/** Without anything new for so long, he calls it dull. */
const DULL = 10 * MINUTE;
/** What comes and goes may lie over his task for a moment. */
const MOMENT = 5000;
/** The key of a missing message, a placeholder that nobody filled, a value that isn't one. */
const RAW_TEXT = /[a-z]+_[a-z]+|\{[$/a-z\d]|<\/?[a-z]|undefined|NaN|\[object/;

/** Notes what a player would call broken, by the game's clock. */
export class Critic {
  readonly faults = new Set<string>();
  /** What was last seen of each kind, and since when. */
  readonly #last = new Map<string, { what: unknown; at: number }>();

  /** Tells whether he plays on. */
  judge(sight: Sight): boolean {
    const { time, texts, isTalking, windows, controls, player, defeat } = sight;
    for (const text of texts) if (RAW_TEXT.test(text)) this.faults.add(`On the screen: ${text}`);
    if (defeat?.advice === 0) this.faults.add('A defeat, and no way to become stronger');
    // Whoever is told a story reads that.
    const isFighting = !windows.length && !isTalking;
    // Bosses and other fights than those of the main road hide it.
    const isCovered = isFighting && player?.isOnRoad && !player.isAtBoss && !controls[TASK];
    if (this.#age('covered', !!isCovered, time) > MOMENT && isCovered) {
      this.faults.add(`Something lies over the task ${player.task}`);
    }
    if (this.#age('new', `${player?.functions} ${player?.chapter}`, time) > DULL)
      this.faults.add('Nothing new for ten minutes');

    if (this.#age('gain', `${player?.level} ${player?.exp}`, time) > STANDSTILL)
      this.faults.add('The fight stands still');
    else if (this.#age('fight', isFighting ? time : 'windows', time) > LONGEST_VISIT)
      this.faults.add(`No way out of ${windows.join(', ')}`);
    else return true;
    return false;
  }

  /** Milliseconds for which it has been so. */
  #age(kind: string, what: unknown, time: number): number {
    const last = this.#last.get(kind);
    if (last && last.what === what) return time - last.at;
    this.#last.set(kind, { what, at: time });
    return 0;
  }
}
