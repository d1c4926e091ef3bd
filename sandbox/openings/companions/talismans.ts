/*
 * Opens one window with the second slot of the player's list and two with a talisman that is
 * created anew each time.
 */
import { Item } from '#data/items';
import { Player } from '#player/Player';
import { TipVO } from '#ui/Tips';
import type { Openings } from '../index';

const talisman = () => Item.getItemObject(0, 3315);

export const openings: Openings = {
  TalismanInfoTipView: () => ({
    currentState: '1',
    info: Player.in!._talismanController!.viewGetSlotList()[1],
  }),
  TalismanItemTipView: () => new TipVO(10_010, talisman()),
  TalismanLockTipView: talisman,
};
