import { classes } from '#platform/core/classes';
import { SingleItemView } from '#ui/widgets/SingleItemView';

/** Jewellery whose tip has a button that inlays it. */
export class DiamondInlayItem extends SingleItemView {
  override update(): void {
    super.update();
    // The inner icon would open a tip of its own.
    if (this.goodsItem) this.goodsItem.showTip = false;
    if (this.data) this.attachTip(this, 10001, this.data, { canInlay: true });
    else this.detachTip(this);
  }
}

classes.register('DiamondInlayItem', DiamondInlayItem);
