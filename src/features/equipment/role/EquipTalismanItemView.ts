/*
 * Shows one talisman slot, either as a placeholder icon or as the item with its level. `update`
 * draws everything from `data`, and `command` runs it again when one of the two talisman events
 * names the slot of this cell.
 */
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { colored } from '#ui/common/texts';
import { ItemView } from '#ui/ItemView';
import type { EquipTalismanItemViewSkin } from './skins';

const SOUL = '#86310C';

export interface EquipTalismanItemView extends PartsOf<typeof EquipTalismanItemViewSkin> {}

/** Cell of a talisman slot. Unused in this project, but kept for extensions. */
export class EquipTalismanItemView extends ItemView {
  static override skin = 'EquipTalismanItemViewSkin';
  override commands = [Events.talismanRaised, Events.talismanSoulRaised];

  protected override addUI(): void {
    super.addUI();
    const { levelGroup, checkBox, upPowerFlag, selectGroup, downGroup, nameTxt } = this;
    // `update` shows `levelGroup` again for a filled slot. The other five parts stay hidden.
    for (const part of [levelGroup, checkBox, upPowerFlag, selectGroup, downGroup, nameTxt])
      part.visible = false;
  }

  override update(): void {
    if (!this.data) return;
    const { isEmpty, defaultIconUrl, item, level, itemColorName, soulLevel } = this.data;
    this.icon.visible = isEmpty;
    this.goodsItem.visible = this.levelGroup.visible = !isEmpty;
    if (isEmpty) {
      this.icon.source = defaultIconUrl;
      return;
    }
    this.goodsItem.data = item;
    this.lvTxt.text = String(level);
    const soul = colored(SOUL, Msg.getPHE('common_grade_desc_2', soulLevel));
    this.nameTxt.markup = itemColorName + soul;
  }

  /**
   * The event code is skipped, because both events lead to the same redraw. A cell with a
   * different slot ID ignores the event.
   */
  override command(...[, slotId]: Heard<this>): void {
    if (slotId === this.data?.slotId) this.update();
  }
}

classes.register('EquipTalismanItemView', EquipTalismanItemView);
