/*
 * Draws one skill icon from the PromoteSkillInfo in its data: update sets the picture, the text,
 * the lock and the red point in one pass, and isActive decides between the two looks.
 */
import { ConstD } from '#data/ConstD';
import { FiltersUtils } from '#data/FiltersUtils';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import { findSkin, type PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import type { PromoteSkillInfo } from './PromoteSkillInfo';
import { redCode } from './redPoints';
import type { PromoteSkillItemSkin } from './skins';

export interface SkillIconItem_Promote extends Partial<PartsOf<typeof PromoteSkillItemSkin>> {}

/** Icon of a promotion system's skill. A locked skill shows the system level that unlocks it. */
export class SkillIconItem_Promote extends ItemView<PromoteSkillInfo | undefined> {
  protected override defaultSkin() {
    return findSkin('PromoteSkillItemSkin');
  }

  override update(): void {
    if (!this.data) return;
    const { icon, lvTxt, lockGrp } = this;
    const { isActive, level, unlockLevel, type } = this.data;
    if (icon) {
      this.updateImage(icon, ConstD.getSkillIconUrl(this.data.icon));
      // Null takes the gray off again when the same view shows an active skill after a locked one.
      icon.filters = isActive ? null : FiltersUtils.GRAY_FILTER;
    }
    if (lvTxt) lvTxt.text = isActive ? String(level) : Msg.getPHE('promote_skill_unlock_desc', unlockLevel);
    if (lockGrp) lockGrp.visible = !isActive;
    // Slots count from 1, so the icon with itemIndex 0 binds its red point with the argument 1.
    this.bindItem(this, redCode('SKILL_SLOT', type), [this.itemIndex + 1]);
  }
}

classes.register('SkillIconItem_Promote', SkillIconItem_Promote);
