import { use } from '#platform/core/classes';
import { inTurn } from '#ui/inTurn';
import type { Item } from '../items';

const WINDOW = 'FuncNewItemWindow';

/** The function of the companions that items of a sub-type wake: soldiers, pets, peris. */
const FUNCTIONS: Readonly<Record<number, number>> = { 31: 80000, 32: 10060, 33: 10040 };

export const isActivationItem = ({ subType }: Item): boolean => subType in FUNCTIONS;

/** The companion that it wakes is awake: all that is left is to break it up. */
export function isSurplus({ id }: Item): boolean {
  const companion = use('Player')?.assistController?.getInfoByItemId(id);
  return !!companion?.isActive && companion.demolitionNum > 0;
}

/** Offers to wake the item's companion, unless it is awake. A closed function tells who taps it why it is. */
export function offerActivation(item: Item, isTapped = false): void {
  const assist = use('Player')?.assistController;
  if (!isActivationItem(item) || !use('NewFunction')?.isOpen(FUNCTIONS[item.subType], isTapped)) return;
  const companion = assist?.getInfoByItemId(item.id);
  if (!companion || companion.isActive || !assist?.isActivateOn) return;
  const open = () => use('UI')?.openUI(WINDOW, item);
  if (isTapped) open();
  else inTurn(open);
}
