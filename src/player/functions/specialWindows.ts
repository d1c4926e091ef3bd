import { use } from '#platform/core/classes';
import { beginShow, endShow } from '#ui/inTurn';

const SPECIAL = 'special';
/** One of them may wait for an answer, but not for ever. */
const LONGEST_WAIT = 20_000;

/** While such a window is up, no notices of power and money come over it, and nothing else asks for the player's eye. */
export function countSpecialWindow(change: 1 | -1): void {
  const state = use('GameStatic');
  if (!state) return;
  state.specialUICount += change;
  if (state.specialUICount > 0) beginShow(LONGEST_WAIT, SPECIAL);
  else endShow(SPECIAL);
}
