/*
 * Lists the jewellery in the bag whose quality equals the number that the window was opened with.
 * Each update reads the bag again, so the list and the text for an empty result follow its current
 * content.
 */
import { EquipKind } from '#data/itemKinds';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { BagItems } from '#player/bag/BagItems';
import { DialogView } from '#ui/DialogView';
import { GoodsItem_Base } from '#ui/widgets/icons/GoodsItem_Base';
import type { DiamondInlayChooseWindowSkin } from './skins';

export interface DiamondInlayChooseWindow extends PartsOf<typeof DiamondInlayChooseWindowSkin> {}

/**
 * Window that lists jewellery of one quality. The tip of each item has a button that inlays the item into the
 * selected slot.
 */
export class DiamondInlayChooseWindow extends DialogView<number> {
  static override skin = 'DiamondInlayChooseWindowSkin';
  override centerOffsetV = 0;

  protected override initUI(): void {
    this.itemDataGrp.params = GoodsItem_Base.LIST_STYLE_7;
  }

  protected override addUI(): void {
    super.addUI();
    this.itemDataGrp.scrollV = 0;
  }

  override update(): void {
    const jewels = BagItems.in?.getItemsBySubType(EquipKind.JEWELLERY) ?? [];
    // The opener passes the wanted quality as the window's parameter. Without one, the filter
    // keeps only pieces of quality 0, not the whole bag.
    const fitting = jewels.filter(({ quality }) => quality === (this.params ?? 0));
    this.itemDataGrp.collection = fitting;
    this.noItemTxt.visible = !fitting.length;
  }
}

classes.register('DiamondInlayChooseWindow', DiamondInlayChooseWindow);
