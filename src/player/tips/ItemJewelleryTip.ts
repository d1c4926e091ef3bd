/*
 * Shows the quality and power of a jewellery item and, if the tip parameters contain `canInlay`, a
 * button that mounts the item. `addUI` connects the button, and `update` fills the texts and sets
 * its visibility. The target slot is read from `DiamondCon` on the tap, not when the tip opens.
 */
import { Msg } from '#framework/messages/Msg';
import { classes, use } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { show } from '#ui/widgets/show';
import { BagItems } from '../bag/BagItems';
import { ItemBaseTip } from './ItemBaseTip';
import type { ItemJewelleryTipSkin } from './skins';

export interface ItemJewelleryTip
  extends Pick<PartsOf<typeof ItemJewelleryTipSkin>, 'qualityTxt' | 'powerTxt' | 'inlayBtn'> {}

/**
 * Tip of a piece of jewellery. If the page for inlaying has opened the tip, a button inlays the jewellery.
 */
export class ItemJewelleryTip extends ItemBaseTip {
  static override skin = 'ItemJewelleryTipSkin';

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.inlayBtn, this.#onInlay);
  }

  override update(): void {
    super.update();
    const { item } = this;
    if (!item) return;
    // The quality is an index into a comma-separated list, so quality 2 picks the third name.
    const quality = Msg.getContent('common_quality_desc2').split(',')[item.quality] ?? '';
    this.qualityTxt.text = Msg.getPHE('item_tip_quality', quality);
    this.powerTxt.text = Msg.getPHE('item_tip_power_desc', item.ability);
    show(this.inlayBtn, !!this.tipVo?.params?.canInlay);
  }

  #onInlay(): void {
    const { item } = this;
    const jewels = use('DiamondCon');
    const slot = jewels?.get_sysInfo().jewelleryTargetId;
    // A target id of 0 counts as no slot. If a check fails, the tip stays open.
    if (!slot || !item || !BagItems.in?.holds(item)) return;
    jewels.mountJewelry(slot, item);
    this.close();
  }
}

classes.register('ItemJewelleryTip', ItemJewelleryTip);
