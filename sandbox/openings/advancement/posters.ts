/*
 * Opens the window with suit 3, which must exist, and its fragment 1.
 */
import { Player } from '#player/Player';
import type { Openings } from '../index';

export const openings: Openings = {
  SuitFragmentTipsView: () => {
    const data = Player.in!._posterSuit!.suitMap.get(3)!;
    return { data, subData: data.getFragment(1) };
  },
};
