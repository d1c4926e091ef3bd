/*
 * Draws one slot of the soul seal page, and the icon of a slot's buff. Both views read a
 * SoulSlotInfoVo in update() and write it into the parts of their skins. The slot view also needs
 * a `slotId` from its owner, which chooses the background and the red point even when there is no
 * data. Its effects run apart from update(): the page calls flash(), and the effect is disposed of
 * when its animation ends or the view is removed.
 */
import { ConstD } from '#data/ConstD';
import { GradeUtils } from '#data/GradeUtils';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import { Red } from './SoulSeal';
import type { SoulSlotInfoVo } from './SoulSlotInfoVo';
import type { SoulSealItemSkin, SoulSellSkillItemSkin } from './skins';

/** ID of the message with the ascension level and the level of a slot. */
const LEVELS = 118_018;
/** Effects that the slot plays for a new seal, level or ascension level. `x` is the position in pixels. */
const FLASHES = {
  seal: { folder: 'icon tongyong/', action: 'icon tongyong', x: 50 },
  level: { folder: 'hunyinqianghua/', action: 'idle', x: 50 },
  ascension: { folder: 'hunyinshenhua/', action: 'idle', x: 48 },
};

export interface SoulSealItem extends PartsOf<typeof SoulSealItemSkin> {}

/** A slot with its soul seal. */
export class SoulSealItem extends ItemView<SoulSlotInfoVo | undefined> {
  static override skin = 'SoulSealItemSkin';
  /**
   * Counted from 1. The page sets it before `data`, because update() builds the name of the
   * background from it.
   */
  slotId = 0;
  readonly #flash = new EffectSlot();

  protected override initUI(): void {
    // Makes the cell itself the target of a tap, not one of its images.
    this.touchChildren = false;
  }

  override update(): void {
    const { soulSealEquip: seal, lv, rLv } = this.data ?? {};
    this.bgImg.source = `battleSoul_t${this.slotId}`;
    this.gradeTxt.text = seal ? Msg.getPHE('common_grade_desc_2', GradeUtils.toGradeUpper(seal.equipLv)) : '';
    this.lvTxt.text = seal ? Msg.getPHE(LEVELS, rLv, lv) : '';
    this.lvGrp.visible = !!seal;
    this.updateImage(this.iconImg, seal ? ConstD.getItemIcon(seal.icon) : '');
    this.bindItem(this, Red.SLOT, [this.slotId]);
  }

  flash(kind: keyof typeof FLASHES): void {
    const { folder, action, x } = FLASHES[kind];
    // A new flash replaces one that is still playing.
    this.#flash.dispose();
    const player = this.#flash.show(this.effectContainer, ConstD.getUIEffect(folder), action, false);
    if (!player) return;
    // `effectContainer` has no size and starts at the left edge, so 50 is the middle of the cell,
    // which is 100 pixels wide.
    player.x = x;
    player.addOnceListener('renderPlayEnd', () => this.#flash.dispose());
  }

  protected override removeUI(): void {
    this.#flash.dispose();
  }
}

export interface SoulSellSkillItem extends PartsOf<typeof SoulSellSkillItemSkin> {}

/** Icon of a slot's buff, with its name and level. */
export class SoulSellSkillItem extends ItemView<SoulSlotInfoVo | undefined> {
  static override skin = 'SoulSellSkillItemSkin';

  override update(): void {
    const { data: slot } = this;
    // Without a slot the previous content stays. The page hides the icon in that case.
    if (!slot) return;
    const { skillId: buffId, skillLevel: buffLevel, isUnlock, conditionStr: conditionTxt } = slot;
    this.buffItem.data = { buffId, buffLevel, isUnlock, conditionTxt };
    this.lvTxt.text = buffLevel > 0 ? Msg.getPHE('common_level_desc', buffLevel) : '';
    this.nameTxt.text = slot.skillCfg?.name ?? '';
    this.lockGrp.visible = !isUnlock;
    this.unlockGrp.visible = isUnlock;
  }
}

// The skin of the page creates both views by these names.
classes.register('SoulSealItem', SoulSealItem);
classes.register('SoulSellSkillItem', SoulSellSkillItem);
