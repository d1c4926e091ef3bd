import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { BagItems } from '#player/bag/BagItems';
import { HeroEquips } from '#player/equipment/HeroEquips';
import type { Equip } from '#player/items/Equip';
import { View } from '#ui/View';
import type { EquipWearPromptViewSkin } from './skins';

export interface EquipWearPromptView extends PartsOf<typeof EquipWearPromptViewSkin> {}

/** Card with a new piece of equipment and a button that equips it. */
export class EquipWearPromptView extends View {
  static override skin = 'EquipWearPromptViewSkin';
  #equip: Equip | undefined;

  constructor(private readonly manager?: { flyHide(): void }) {
    super();
    // The card can get its equipment before it is added to the stage.
    this.buildSkin();
  }

  protected override addUI(): void {
    super.addUI();
    this.addL(this.btnWear, 'tap', this.autoWear);
  }

  updateData(equip: Equip): void {
    this.#equip = equip;
    this.item.data = equip;
    this.itemLabel.markup = equip.itemTipsColorName;
  }

  updateLabel(text: string): void {
    this.btnWear.label = text;
  }

  autoWear(): void {
    const equip = this.#equip;
    // While the card was visible, the item at this bag index may have changed.
    const isThere = equip && BagItems.in?.getItemByIdx(equip.idx)?.id === equip.id;
    if (isThere && equip.canWear(true)) HeroEquips.in?.useEquip(equip.slotId, equip.idx);
    this.manager?.flyHide();
  }
}

classes.register('EquipWearPromptView', EquipWearPromptView);
