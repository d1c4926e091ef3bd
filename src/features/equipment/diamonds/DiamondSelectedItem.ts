import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { BagItems } from '#player/bag/BagItems';
import { HeroEquips } from '#player/equipment/HeroEquips';
import type { Item } from '#player/items/Item';
import { ItemView } from '#ui/ItemView';
import { DiamondPartInfo } from './DiamondCompose';
import { DiamondCon, Red } from './DiamondCon';
import type { DiamondMaterialItemSkin, DiamondRequiredItemSkin, DiamondSelectedItemSkin } from './skins';

export interface DiamondSelectedItem extends PartsOf<typeof DiamondSelectedItemSkin> {}

/** Cell that shows the result of a recipe, or a bag item. */
export class DiamondSelectedItem extends ItemView<DiamondPartInfo | Item | undefined> {
  static override skin = 'DiamondSelectedItemSkin';

  override update(): void {
    const { data } = this;
    if (!data) return;
    const isRecipe = data instanceof DiamondPartInfo;
    this.diamondItem.data = isRecipe ? data.item : data;
    const diamonds = DiamondCon.in;
    if (isRecipe) this.regRed(this, Red.RECIPE, diamonds?.checkSuitPartCanCompose, diamonds, [data], 'TR');
    else this.unregRed(this);
  }
}

export interface DiamondSelectedItem2 extends PartsOf<typeof DiamondRequiredItemSkin> {}

/**
 * Cell of the equipment that a suit requires in one slot. A mask covers the cell until the player wears
 * equipment that is good enough.
 */
export class DiamondSelectedItem2 extends ItemView<Item | undefined> {
  static override skin = 'DiamondRequiredItemSkin';

  override update(): void {
    const { data } = this;
    if (!data) return;
    this.diamondItem.data = data;
    const worn = HeroEquips.in?.getHeroEquipBySlotId(data.equipPart);
    this.activeMask.visible = !DiamondCon.in?.judgeIsFitCondition(worn, data);
  }
}

export interface DiamondMaterialItem extends PartsOf<typeof DiamondMaterialItemSkin> {}

/** Cell for one copy of a recipe's material. The first copy can be the equipment that the player wears. */
export class DiamondMaterialItem extends ItemView<Item | undefined> {
  static override skin = 'DiamondMaterialItemSkin';

  override update(): void {
    const { data, itemIndex } = this;
    if (!data) return;
    this.materialItem.data = data;
    const isWorn = HeroEquips.in?.getHeroEquipBySlotId(data.equipPart)?.id === data.id;
    const held = BagItems.in?.getItemNumByItemId(data.id) ?? 0;
    this.markImg.visible = isWorn && itemIndex === 0;
    this.lackRect.visible = held < itemIndex + (isWorn ? 0 : 1);
  }
}

classes.register('DiamondSelectedItem', DiamondSelectedItem);
classes.register('DiamondSelectedItem2', DiamondSelectedItem2);
classes.register('DiamondMaterialItem', DiamondMaterialItem);
