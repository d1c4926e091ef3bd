import { classes } from '#platform/core/classes';
import { SingleItemView } from '#ui/widgets/SingleItemView';
import type { Item } from '../items';
import { isActivationItem, offerActivation } from './offerActivation';

const RED_USABLE = 14041;
const GOODS = 1;

/** Cell of the bag. A tap shows the item's details, or offers to activate a companion with the item. */
export class BagGoodsItem extends SingleItemView<Item> {
  override update(): void {
    super.update();
    if (!this.data) return;
    const item = this.data;
    if (item.type === GOODS)
      this.regRed(this, RED_USABLE, item.checkItemCanUse, item, [], 'AB', { x: 94, y: 15 });
    else this.unregRed(this);

    this.removeL(this, 'tap', this.#onOffer);
    if (isActivationItem(item)) {
      this.detachTip(this);
      this.addL(this, 'tap', this.#onOffer);
    } else this.attachTip(this, 10001, item, { inBag: true });
  }

  #onOffer(): void {
    offerActivation(this.data, true);
  }
}

classes.register('BagGoodsItem', BagGoodsItem);
