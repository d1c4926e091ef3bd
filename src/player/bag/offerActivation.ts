import { ConstD } from '#data/ConstD';
import { use } from '#platform/core/classes';
import { ResManager } from '#platform/resources/ResManager';
import { inTurn, When } from '#ui/inTurn';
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

let offered: Item | undefined;

/** By its turn the player may have woken it. */
function offerLast(): void {
  const item = offered;
  offered = undefined;
  if (item && !use('Player')?.assistController?.getInfoByItemId(item.id)?.isActive)
    use('UI')?.openUI(WINDOW, item);
}

/**
 * Offers to wake the item's companion, unless it is awake: at once to who taps it, and who has just won it is asked when
 * he is back on the road. A closed function tells the former why it is.
 */
export function offerActivation(item: Item, isTapped = false): void {
  const assist = use('Player')?.assistController;
  if (!isActivationItem(item) || !use('NewFunction')?.isOpen(FUNCTIONS[item.subType], isTapped)) return;
  const companion = assist?.getInfoByItemId(item.id);
  if (!companion || companion.isActive || !assist?.isActivateOn) return;
  // Of several at once the last one stays.
  offered = item;
  if (isTapped || use('UI')?.isOpen(WINDOW)) offerLast();
  else {
    const come = () => inTurn(offerLast, When.FIGHT);
    // It comes by itself, and about nothing but whom he has won: not before there is something to see.
    const { effectRes } = companion;
    if (effectRes) ResManager.loadUrl(`${ConstD.getAnimatorUrl()}${effectRes}/`, come);
    else come();
  }
}
