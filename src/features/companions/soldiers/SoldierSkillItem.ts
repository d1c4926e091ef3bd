import type { Loaded } from '#data/rows';
import { classes } from '#platform/core/classes';
import { findSkin, type PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import type { SoldierSkillItemSkin } from './skins';

export interface CompanionSkill {
  readonly skillCfg?: Loaded<'SkillDataNew'>;
  readonly curSkillLv: number;
  /** Text about how the player unlocks the skill or raises its level. */
  readonly conditionDesc: string;
  readonly isUnlock: boolean;
}

type Parts = PartsOf<typeof SoldierSkillItemSkin>;
export interface SoldierSkillItem
  extends Pick<Parts, 'skillIconItem' | 'lockGrp'>,
    Partial<Pick<Parts, 'lockTxt' | 'nameTxt'>> {}

/** Skill of a companion. Shows the name of an unlocked skill, and the condition of a locked one. */
export class SoldierSkillItem extends ItemView<CompanionSkill | undefined> {
  protected override defaultSkin() {
    return findSkin('SoldierSkillItemSkin');
  }

  protected override initUI(): void {
    this.lockGrp.touchEnabled = this.lockGrp.touchChildren = false;
  }

  override update(): void {
    if (!this.data) return;
    const { skillCfg, curSkillLv: skillLevel, conditionDesc, isUnlock } = this.data;
    const skill = { skillCfg, skillLevel, isShowNext: true, conditionTxt: conditionDesc, isUnlock };
    this.skillIconItem.data = skill;
    this.lockGrp.visible = !isUnlock;
    const { lockTxt, nameTxt } = this;
    if (lockTxt) {
      lockTxt.visible = !isUnlock;
      lockTxt.markup = conditionDesc;
    }
    if (nameTxt) {
      nameTxt.visible = isUnlock;
      nameTxt.text = skillCfg?.name ?? '';
    }
  }
}

/** Skill in a list that can be selected. A tap on the icon opens no tip here. */
export class SoldierSkillItem2 extends SoldierSkillItem {
  protected override initUI(): void {
    super.initUI();
    this.skillIconItem.showTip = false;
  }
}

classes.register('SoldierSkillItem', SoldierSkillItem);
classes.register('SoldierSkillItem2', SoldierSkillItem2);
