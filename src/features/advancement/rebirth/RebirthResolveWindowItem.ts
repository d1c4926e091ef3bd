/*
 * Handles one row of the dismantling window: it works out what the item yields and either sends
 * the request at once or hands it to a prompt as the callback.
 */
import { DropGroupUtils } from '#data/DropGroupUtils';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { classes } from '#platform/core/classes';
import type { Item } from '#player/items/Item';
import { ResolveRow } from '#player/resolving/ResolveRow';
import { RebirthCon } from './RebirthCon';

export class RebirthResolveWindowItem extends ResolveRow {
  static override skin = 'RebirthResolveWindowItemSkin';

  /**
   * Dismantles the item. Asks the player first if the item is better than the worn equipment, or can't be used
   * yet.
   */
  protected override resolve(item: Item): void {
    const resolve = () => RebirthCon.in?.reincarnationResolve([item]);
    const [gain] = DropGroupUtils.getAllDropItems(item.decomposeDropId);
    // Without a drop there is nothing to name in the question, so the item is dismantled at once.
    if ((item.canUse && !this.#isBest(item)) || !gain) {
      resolve();
      return;
    }
    // Names only the first drop, for the whole stack: 3 per item and 4 items give 12.
    const question = Msg.getPHE(
      'common_confirm_item_resolve',
      item.itemColorName,
      item.num,
      gain.itemColorName,
      gain.num * item.num,
    );
    Prompt.confirm(question, '', '', resolve);
  }

  /**
   * Compares by identity with the piece that the controller returns for each slot.
   */
  #isBest(item: Item): boolean {
    const rebirth = RebirthCon.in;
    return !!rebirth?.sysInfo.slotInfoArr.some(slot => rebirth.checkSlotEquipCanChange(slot) === item);
  }
}

classes.register('RebirthResolveWindowItem', RebirthResolveWindowItem);
