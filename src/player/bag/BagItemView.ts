/*
 * Shows the goods tab of the bag as a five-column grid on top of `BagPage`, which gets its tab,
 * cell style and layout from here.
 */
import { BagTab } from '#data/itemKinds';
import { classes } from '#platform/core/classes';
import { GridLayout } from '#platform/kit/layout/GridLayout';
import type { PartsOf } from '#platform/kit/skin';
import { GoodsItem_Base } from '#ui/widgets/icons/GoodsItem_Base';
import { BagPage } from './BagPage';
import type { BagItemViewSkin } from './skins';

/**
 * Gives the class of the same name the typed parts of its skin.
 */
export interface BagItemView extends PartsOf<typeof BagItemViewSkin> {}

/** Page with the goods in the bag and their names. */
export class BagItemView extends BagPage {
  static override skin = 'BagItemViewSkin';
  protected override readonly page = BagTab.GOODS;

  protected override initUI(): void {
    this.itemList.params = GoodsItem_Base.LIST_STYLE_7;
    // Leaves space for the names below the cells.
    this.itemList.layout = new GridLayout({ columns: 5, gap: 30, rowGap: 48, pad: [4, 27, 44, 27] });
    // Comes last, so the setup in the base class finds the style and the layout already set.
    super.initUI();
  }

  protected override addUI(): void {
    super.addUI();
    this.regUI(this, 'BB-DJ');
  }
}

classes.register('BagItemView', BagItemView);
