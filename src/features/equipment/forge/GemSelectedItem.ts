/*
 * Draws one large cell from either of two shapes of data. `update` tells them apart by the key
 * `itemId`: a material shows just its item, while a slot shows its equipment and refining level.
 */
import { Item } from '#data/items';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import type { EquipLevelInfo } from '#player/equipment/EquipLevelInfo';
import { HeroEquips } from '#player/equipment/HeroEquips';
import { ItemView } from '#ui/ItemView';
import type { GemSelectedItemSkin } from './skins';

/** Data of the cell: the material, or an equipment slot before or after the upgrade. */
type Shown =
  { readonly itemId: number } | { readonly equipLevelInfo: EquipLevelInfo; readonly isNext: boolean };

export interface GemSelectedItem extends PartsOf<typeof GemSelectedItemSkin> {}

/** Large cell on the gem page, for equipment or material. */
export class GemSelectedItem extends ItemView<Shown> {
  static override skin = 'GemSelectedItemSkin';

  protected override initUI(): void {
    this.equipItem.showTip = false;
  }

  override update(): void {
    const { data } = this;
    if (!data) return;
    // Tests for the key and not its value, so an `itemId` of 0 still counts as material.
    const isItem = 'itemId' in data;
    this.levelTxt.visible = !isItem;
    if (isItem) {
      this.equipItem.data = Item.getItemObject(0, data.itemId);
      return;
    }
    const { equipLevelInfo, isNext } = data;
    this.equipItem.data = HeroEquips.in?.getEquipInfoBySlotId(equipLevelInfo.slotId);
    // The level after the upgrade is calculated, not looked up: with `gemLv` 7, the cell shows 7,
    // or 8 if `isNext` is set.
    this.levelTxt.text = Msg.getPHE('strengthen_plus_txt', equipLevelInfo.gemLv + (isNext ? 1 : 0));
  }
}

classes.register('GemSelectedItem', GemSelectedItem);
