/*
 * Draws one slot as a cell: background, worn equipment, strengthening level, soul icon and level,
 * tip and red point. `update` rebuilds all of this from the slot in `data`, while `flash` only
 * plays an effect that `removeUI` disposes of again. Subclasses and pages steer it through
 * `showTip` and `isShowRedPoint`.
 */
import { ConstD } from '#data/ConstD';
import { classes } from '#platform/core/classes';
import { findSkin, type PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import { EQUIP_TIP, ITEM_TIP } from '#ui/Tips';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import type { SpiritSlotInfo } from './SpiritSlotInfo';
import type { SpiritSlotItemSkin } from './skins';

export interface SpiritSlotItem extends PartsOf<typeof SpiritSlotItemSkin> {}

/** Cell of a slot, with its equipment, strengthening level and soul level. */
export class SpiritSlotItem extends ItemView<SpiritSlotInfo | undefined> {
  showTip = true;
  isShowRedPoint = true;
  /** Code of the cell's red point, copied from `redType` of the slot. Other pages change `redType` later. */
  #redType = 0;
  readonly #flash = new EffectSlot();

  protected override defaultSkin() {
    return findSkin('SpiritSlotItemSkin');
  }

  override update(): void {
    const { data: slot } = this;
    // Without a slot the cell keeps what it showed before.
    if (!slot) return;
    const { id, spiritEquip, strengthenInfo, soulInfo, isTemp } = slot;
    this.defaultImg.source = ConstD.getSpiritEquipBgIcon(id);
    this.singleItemView.visible = !!spiritEquip;
    if (spiritEquip) this.singleItemView.data = spiritEquip;
    const { lv } = strengthenInfo;
    this.levelTxt.visible = lv > 0;
    this.levelTxt.text = `+${lv}`;
    this.repeatImgView.set_iconSource(soulInfo.itemIcon);
    this.repeatImgView.set_curVal(soulInfo.lv);
    this.soulGrp.visible = soulInfo.lv > 0;

    // An empty slot explains its sample item even if `showTip` is false; the flag only governs the
    // tip of worn equipment. The last branch removes a tip left from an earlier state of the cell.
    if (!spiritEquip) this.attachTip(this, ITEM_TIP, slot.preShowEquip);
    else if (this.showTip) this.attachTip(this, EQUIP_TIP, slot);
    else this.detachTip(this);
    // `||=` takes the first code other than 0 and then ignores later values. A cell that first saw
    // 20840 keeps it even if another page writes a different code to the same slot.
    this.#redType ||= slot.redType;
    if (this.#redType && this.isShowRedPoint && !isTemp) this.bindItem(this, this.#redType, [id]);
    else this.unbindItem(this);
  }

  /** Plays the effect for a new level. */
  flash(): void {
    this.#flash.playOnce(this.effectContainer, ConstD.getUIEffect('zhuhun/'), 'zhuhun_jinjie');
  }

  protected override removeUI(): void {
    this.#flash.dispose();
  }
}

classes.register('SpiritSlotItem', SpiritSlotItem);
