/*
 * Draws one slot of the equipment page: the piece, its level text, its tip and its red point. The
 * slot's EquipInfo arrives as `data` and update() draws from it. When a slot's equipment changes,
 * the event redraws just the cell with that slot id and plays the light effect on it.
 */
import { ConstD } from '#data/ConstD';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import type { EquipInfo } from '#player/equipment/EquipInfo';
import { Red } from '#player/equipment/HeroEquips';
import type { Equip } from '#player/items/index';
import { ItemView } from '#ui/ItemView';
import { EQUIP_TIP } from '#ui/Tips';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import type { RoleEquipItemSkin } from './skins';

/**
 * Name of the effect that plays when the equipment in the slot changes. The folder and the action of the
 * effect both have this name.
 */
const LIGHT = 'icon tongyong';

export interface RoleEquipItem extends PartsOf<typeof RoleEquipItemSkin> {}

/** Cell of an equipment slot. */
export class RoleEquipItem extends ItemView<EquipInfo> {
  static override skin = 'RoleEquipItemSkin';
  readonly #light = new EffectSlot();
  override commands = [Events.equipWorn];

  override update(): void {
    const { data } = this;
    if (!data) return;
    this.equipItem.data = data;
    this.bindItem(this, Red.SLOT, [data.slotId]);
    this.levelTxt.text = data.equip ? levelOf(data.equip, data.isGodEquip) : '';
    // The same cell is updated again and again, so an emptied slot must lose the tip that an
    // earlier piece left on it.
    if (data.hasEquip) this.attachTip(this, EQUIP_TIP, data);
    else this.detachTip(this);
  }

  override command(...[, { slotId }]: Heard<this>): void {
    // The event reaches the cells of the other slots too, and a cell without data has no slot id
    // to match, so both stop here.
    if (slotId !== this.data?.slotId) return;
    this.update();
    this.#light.playOnce(this.effect, ConstD.getUIEffect(`${LIGHT}/`), LIGHT);
  }

  protected override removeUI(): void {
    this.#light.dispose();
  }
}

/**
 * A piece that isn't a god's shows its equipment level. For a god's piece, a condition of 0 leaves
 * its part of the text empty: grade 3 with level 0 shows the grade alone.
 */
function levelOf(
  { equipLv, equipConditionGrade: grade, equipConditionLevel: level }: Equip,
  isGod: boolean,
): string {
  if (!isGod) return Msg.getPHE('common_grade_desc_2', equipLv);
  return Msg.getPHE(
    'common_combine_txt_2',
    grade ? Msg.getPHE('equip_grade_txt', grade) : '',
    level ? Msg.getPHE('equip_level_txt', level) : '',
  );
}

classes.register('RoleEquipItem', RoleEquipItem);
