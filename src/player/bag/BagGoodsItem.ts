import { ItemType } from '#data/itemKinds';
import { classes } from '#platform/core/classes';
import { ITEM_TIP } from '#ui/Tips';
import { SingleItemView } from '#ui/widgets/SingleItemView';
import type { Item } from '../items';
import { isActivationItem, offerActivation } from './offerActivation';

/** Code of the red point for an item that the player can use. */
const RED_CELL = 14041;

/** Cell of the bag. A tap shows the item's details, or offers to activate a companion with the item. */
export class BagGoodsItem extends SingleItemView<Item> {
  override update(): void {
    super.update();
    if (!this.data) return;
    const item = this.data;
    if (item.type === ItemType.GOODS)
      this.regRed(this, RED_CELL, item.checkItemCanUse, item, [], 'AB', { x: 94, y: 15 });
    else this.unregRed(this);

    this.removeL(this, 'tap', this.#onOffer);
    if (isActivationItem(item)) {
      this.detachTip(this);
      this.addL(this, 'tap', this.#onOffer);
    } else this.attachTip(this, ITEM_TIP, item, { inBag: true });
  }

  #onOffer(): void {
    offerActivation(this.data, true);
  }
}

classes.register('BagGoodsItem', BagGoodsItem);
