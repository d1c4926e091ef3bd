import { Feature } from '#data/features';
import { inTurn } from '#ui/inTurn';
import { UI } from '#ui/UI';
import { NewFunction } from '../functions/NewFunction';
import type { Item } from '../items';
import { Player } from '../Player';

const WINDOW = 'FuncNewItemWindow';

/** `funcId` of the game feature for each kind of companion, by the sub-type of the items that activate it. */
const FUNCTIONS: Readonly<Record<number, number>> = {
  // Avatars
  31: 80_000,
  32: Feature.SOLDIERS,
  // Magic figures, called 法相 in the game
  33: 10_040,
};

export const isActivationItem = ({ subType }: Item): boolean => subType in FUNCTIONS;

/**
 * Opens a window that offers to activate the item's companion, unless the companion is active. With
 * `isTapped`, shows the reason if the game feature of the companion is closed.
 */
export function offerActivation(item: Item, isTapped = false): void {
  const assist = Player.in?.assistController;
  if (!isActivationItem(item) || !NewFunction.isOpen(FUNCTIONS[item.subType], isTapped)) return;
  const companion = assist?.getInfoByItemId(item.id);
  if (!companion || companion.isActive || !assist?.isActivateOn) return;
  if (isTapped) {
    UI.in.openUI(WINDOW, item);
    return;
  }
  inTurn(() => {
    // The window opens after earlier windows have closed. By then, the player may have activated the companion.
    if (!companion.isActive) UI.in.openUI(WINDOW, item);
  });
}
