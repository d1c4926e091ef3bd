import { use } from '#platform/core/classes';
import { inTurn } from '#ui/inTurn';
import type { Item } from '../items';

const WINDOW = 'FuncNewItemWindow';

/** Functions of the companions that an item activates, by sub-type: soldiers, pets, peris. */
const FUNCTIONS: Readonly<Record<number, number>> = { 31: 80000, 32: 10060, 33: 10040 };

export const isActivationItem = ({ subType }: Item): boolean => subType in FUNCTIONS;

/**
 * Opens the window that activates the item's companion, unless the companion is active. If the player has
 * tapped the item, a closed function shows its reason.
 */
export function offerActivation(item: Item, isTapped = false): void {
  const assist = use('Player')?.assistController;
  if (!isActivationItem(item) || !use('NewFunction')?.isOpen(FUNCTIONS[item.subType], isTapped)) return;
  const companion = assist?.getInfoByItemId(item.id);
  if (!companion || companion.isActive || !assist?.isActivateOn) return;
  const open = () => use('UI')?.openUI(WINDOW, item);
  if (isTapped) open();
  else inTurn(open);
}
