/*
 * Draws an equipment slot with the icon of the worn item, or with the slot's default picture if
 * nothing is worn. `update` also ties the cell to the red point of its slot, and `command` redraws
 * it when the equipment of that slot changes.
 */
import { ConstD } from '#data/ConstD';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import { Red } from './Rune';
import type { RuneEquipListItemSkin } from './skins';

/**
 * Lists only what the cell reads, so any object with these fields can serve as its data.
 */
interface Slot {
  readonly slotId: number;
  readonly hasEquip: boolean;
  readonly equip?: { readonly icon: string };
}

export interface RuneEquipItemView extends PartsOf<typeof RuneEquipListItemSkin> {}

/** Cell of an equipment slot. A tap selects the slot. */
export class RuneEquipItemView extends ItemView<Slot | undefined> {
  static override skin = 'RuneEquipListItemSkin';
  override commands = [Events.equipWorn];

  protected override initUI(): void {
    // Lets taps reach the cell instead of ending at this image.
    this.choose_bg.touchEnabled = false;
  }

  override update(): void {
    const { data } = this;
    if (!data) return;
    const { slotId, hasEquip, equip } = data;
    this.bindItem(this, Red.SLOT, [slotId]);
    this.icon.visible = hasEquip;
    this.defaultImg.visible = !hasEquip;
    if (hasEquip) this.updateImage(this.icon, ConstD.getItemIcon(equip?.icon ?? ''));
    else this.defaultImg.source = `eq_${slotId}`;
  }

  override command(...[, { slotId }]: Heard<this>): void {
    // All cells hear the event, but only the one with the changed slot redraws. A cell without
    // data never matches.
    if (slotId === this.data?.slotId) this.update();
  }
}

classes.register('RuneEquipItemView', RuneEquipItemView);
