import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import type { Loaded } from '#data/rows';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import { findSkin, type PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import { SKILL_TIP } from '../../Tips';
import type { SkillIconItemSkin } from '../skins';

export interface SkillRecord {
  readonly skillCfg?: Loaded<'SkillDataNew'>;
  readonly skillId?: number;
  readonly skillLevel?: number;
  /** Whether the skill is unlocked. True by default. */
  readonly isUnlock?: boolean;
  /** Condition for the next level. Only used by the skill's tip. */
  readonly conditionTxt?: string;
  readonly isShowNext?: boolean;
}

export interface SkillIconItem extends Partial<PartsOf<typeof SkillIconItemSkin>> {}

/** Icon of a skill with its level. Skills that aren't unlocked have a lock. A tap opens the details. */
export class SkillIconItem extends ItemView<SkillRecord> {
  showTip = true;
  tipType: number | undefined;

  protected override defaultSkin() {
    return findSkin('SkillIconItemSkin');
  }

  override update(): void {
    const { data } = this;
    const row = data && (data.skillCfg ?? Data.getItem('SkillDataNew', data.skillId ?? 0));
    if (!row) return;
    const { icon, lvGrp, lvTxt, lockGrp } = this;
    if (icon) this.updateImage(icon, ConstD.getSkillIconUrl(row.icon));
    if (lvGrp) lvGrp.visible = !!data.skillLevel;
    if (lvTxt && data.skillLevel) lvTxt.text = Msg.getPHE('common_level_desc', data.skillLevel);
    if (lockGrp) lockGrp.visible = data.isUnlock === false;
    if (this.showTip) this.attachTip(this, this.tipType || SKILL_TIP, data);
    else this.detachTip(this);
  }
}

/** Skill icon without a tip. Used in lists that handle the taps themselves. */
export class SkillIconItem2 extends SkillIconItem {
  override showTip = false;
}

classes.register('SkillIconItem', SkillIconItem);
classes.register('SkillIconItem2', SkillIconItem2);
