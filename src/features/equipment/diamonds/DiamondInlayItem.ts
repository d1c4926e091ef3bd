import { classes } from '#platform/core/classes';
import { SingleItemView } from '#ui/widgets/SingleItemView';

/** A jewel that may be set: its tip offers that. */
export class DiamondInlayItem extends SingleItemView {
  override update(): void {
    super.update();
    // The icon inside would answer the tap with a tip of its own.
    if (this.goodsItem) this.goodsItem.showTip = false;
    if (this.data) this.attachTip(this, 10001, this.data, { canInlay: true });
    else this.detachTip(this);
  }
}

classes.register('DiamondInlayItem', DiamondInlayItem);
