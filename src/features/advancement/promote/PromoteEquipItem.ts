/*
 * Draws one equipment slot of a promotion system: the slot's default picture, the worn item on top
 * if there is one, and a red point.
 */
import { ConstD } from '#data/ConstD';
import { promotionPart } from '#data/itemKinds';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import type { Equip } from '#player/items/index';
import { ItemView } from '#ui/ItemView';
import type { PromoteEquipItemSkin } from './skins';

/** Worn equipment of a slot, with the slot's red point. */
export interface PromoteEquipCell {
  readonly equip: Equip | undefined;
  readonly redPointType: number;
}

export interface PromoteEquipItem extends PartsOf<typeof PromoteEquipItemSkin> {}

export class PromoteEquipItem extends ItemView<PromoteEquipCell | undefined> {
  static override skin = 'PromoteEquipItemSkin';

  override update(): void {
    if (!this.data) return;
    const { equip, redPointType } = this.data;
    // An empty slot has no equipment to derive its position from, so the position in the list
    // stands in for it.
    const slot = equip ? promotionPart(equip.equipPart) : this.itemIndex;
    this.bgImg.source = ConstD.getPromoteEquipDefaultUrl(slot);
    this.goodsItem.visible = !!equip;
    this.goodsItem.data = equip;
    // The red point's key counts slots from 1, so slot 0 binds `[1]`.
    this.bindItem(this, redPointType, [slot + 1]);
  }
}

classes.register('PromoteEquipItem', PromoteEquipItem);
