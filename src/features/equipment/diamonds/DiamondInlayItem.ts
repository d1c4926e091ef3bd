import { classes } from '#platform/core/classes';
import { ITEM_TIP } from '#ui/Tips';
import { SingleItemView } from '#ui/widgets/SingleItemView';

/** Icon of a piece of jewellery. Its tip has a button that inlays the jewellery. */
export class DiamondInlayItem extends SingleItemView {
  override update(): void {
    super.update();
    // Disables the tip of the inner icon, so that a tap opens only one tip.
    if (this.goodsItem) this.goodsItem.showTip = false;
    if (this.data) this.attachTip(this, ITEM_TIP, this.data, { canInlay: true });
    else this.detachTip(this);
  }
}

classes.register('DiamondInlayItem', DiamondInlayItem);
