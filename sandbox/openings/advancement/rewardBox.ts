/*
 * Opens the tip with an item that the parameters mark as equipped.
 */
import { Item } from '#data/items';
import { TipVO } from '#ui/Tips';
import type { Openings } from '../index';

export const openings: Openings = {
  ItemBowlTip: () => new TipVO(10_006, Item.getItemObject(0, 4201), { isEquiped: true }),
};
