/*
 * Opens one window with a fixed number and the other with the suit of slot 101.
 */
import { Player } from '#player/Player';
import type { Openings } from '../index';

export const openings: Openings = {
  DiamondInlayChooseWindow: () => 6,
  JewelleryUpgradeWindow: () => ({
    info: Player.in!._diamondCon!.get_sysInfo().getSuitInfoBySlotId(101),
    slotId: 101,
  }),
};
