/*
 * Draws one rune position: the rune with its name, or a default icon if the position is empty. The
 * two looks exclude each other, so `update` sets the visibility of both sides each time, as a cell
 * may get other data.
 */
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import type { RuneTypeInfo } from './RuneTypeInfo';
import type { RuneItemSkin } from './skins';

export interface RuneItemView extends PartsOf<typeof RuneItemSkin> {}

/** Cell for one of the five runes of the selected slot. */
export class RuneItemView extends ItemView<RuneTypeInfo | undefined> {
  static override skin = 'RuneItemSkin';

  override update(): void {
    const { data } = this;
    if (!data) return;
    const { isEmpty, item, defaultIconUrl, colorName } = data;
    this.icon.visible = isEmpty;
    this.goodsItem.visible = this.nameTxt.visible = this.nameBg.visible = !isEmpty;
    if (isEmpty) this.icon.source = defaultIconUrl;
    else {
      this.goodsItem.data = item;
      this.nameTxt.markup = colorName;
    }
    // Stands outside the branches, so that an empty position can show the mark too.
    this.upPowerFlag.visible = data.isBetter || data.hasBetter;
  }
}

classes.register('RuneItemView', RuneItemView);
