/*
 * Shows an item with a button that dismantles the whole stack after a confirmation. `update` shows
 * the button group only for an item in the bag, and the tap handler checks this again before it
 * asks.
 */
import { DropGroupUtils } from '#data/DropGroupUtils';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { show } from '#ui/widgets/show';
import { BagItems } from '../bag/BagItems';
import { ItemBaseTip } from './ItemBaseTip';
import type { ItemResolveTipSkin } from './skins';

export interface ItemResolveTip extends Pick<PartsOf<typeof ItemResolveTipSkin>, 'useGrp' | 'useBtn'> {}

/** Tip of an item that can only be dismantled. */
export class ItemResolveTip extends ItemBaseTip {
  static override skin = 'ItemResolveTipSkin';

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.useBtn, this.#onUse);
  }

  override update(): void {
    super.update();
    show(this.useGrp, this.inBag);
  }

  #onUse(): void {
    const { item } = this;
    // Only the first drop is named in the question. Without a drop, no question appears.
    const [drop] = item ? DropGroupUtils.getAllDropItems(item.disappearDropId) : [];
    if (!item || !drop || !this.inBag) return;
    const { itemColorName, num } = item;
    // The result is multiplied by the stack size: 3 items that each drop 5 are announced as 15.
    const question = Msg.getPHE(
      'common_confirm_item_resolve',
      itemColorName,
      num,
      drop.itemColorName,
      drop.num * num,
    );
    Prompt.confirm(question, '', '', () => {
      const bag = BagItems.in;
      // The request only contains the bag position, which may contain a different item by now.
      if (bag?.holds(item)) bag.disappearIndex(item.idx);
      // Runs after every confirmation, even if no request was sent.
      this.close();
    });
  }
}

classes.register('ItemResolveTip', ItemResolveTip);
