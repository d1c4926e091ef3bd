/*
 * Opens both windows with the player's current stoic, which the tip gets wrapped in a `TipVO`.
 */
import { Player } from '#player/Player';
import { TipVO } from '#ui/Tips';
import type { Openings } from '../index';

const stoic = () => Player.in!._stoicController!.stoicSysInfo.curStoicInfo;

export const openings: Openings = {
  StoicMainPropInfoWindow: stoic,
  StoicTip: () => new TipVO(40_006, stoic()),
};
