/*
 * Opens both windows from the first slot, which must exist.
 */
import { Player } from '#player/Player';
import type { Openings } from '../index';

const slot = () => Player.in!._godEquipController!.sysInfo.slotInfoArr[0];

export const openings: Openings = {
  GodArmsChooseWindow: () => ({ slotInfo: slot(), select: [] }),
  // Without a `godEquip`, the window gets that empty value instead of an object.
  GodArmsChooseWindow2() {
    const { godEquip } = slot();
    return godEquip && { targetItem: godEquip };
  },
};
