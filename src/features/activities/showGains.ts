import { ItemUtils } from '#data/ItemUtils';
import type { ItemLike } from '#data/items';
import { SystemAlertManager } from '#ui/widgets/alerts/SystemAlertManager';

/** Shows a message for each kind of prize that the player has won in a draw. */
export function showGains(items: readonly ItemLike[]): void {
  for (const { itemColorName, num } of ItemUtils.addItemToList([], {}, items))
    SystemAlertManager.instance.showGainAlert({ itemColorName, num });
}
