/*
 * Opens all four windows with record 6.
 */
import { Player } from '#player/Player';
import type { Openings } from '../index';

/**
 * Returns a function, so the player is read at opening.
 */
const chain = (id: number) => () => Player.in!._fetterCon!.get_sysInfo().getInfoById(id);

export const openings: Openings = {
  FetterUpgradeWindow: chain(6),
  FetterUpstarWindow: chain(6),
  FetterBreakWindow: chain(6),
  FetterInfoTips: chain(6),
};
