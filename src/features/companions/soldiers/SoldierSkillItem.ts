import type { Loaded } from '#data/rows';
import { classes } from '#platform/core/classes';
import { StringUtils } from '#platform/core/StringUtils';
import { findSkin, type PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import type { SoldierSkillItemSkin } from './skins';

export interface CompanionSkill {
  readonly skillCfg?: Loaded<'SkillDataNew'>;
  readonly curSkillLv: number;
  /** Describes what unlocks or raises the skill. */
  readonly conditionDesc: string;
  readonly isUnlock: boolean;
}

type Parts = PartsOf<typeof SoldierSkillItemSkin>;
export interface SoldierSkillItem
  extends Pick<Parts, 'skillIconItem' | 'lockGrp'>,
    Partial<Pick<Parts, 'lockTxt' | 'nameTxt'>> {}

/** Skill of a companion, with its name, or with its condition while it is locked. */
export class SoldierSkillItem extends ItemView<CompanionSkill | undefined> {
  protected override defaultSkin() {
    return findSkin('SoldierSkillItemSkin');
  }

  protected override initUI(): void {
    super.initUI();
    this.lockGrp.touchEnabled = this.lockGrp.touchChildren = false;
  }

  override update(): void {
    if (!this.data) return;
    super.update();
    const { skillCfg, curSkillLv: skillLevel, conditionDesc, isUnlock } = this.data;
    const skill = { skillCfg, skillLevel, isShowNext: true, conditionTxt: conditionDesc, isUnlock };
    this.skillIconItem.data = skill;
    this.lockGrp.visible = !isUnlock;
    const { lockTxt, nameTxt } = this;
    if (lockTxt) {
      lockTxt.visible = !isUnlock;
      lockTxt.runs = StringUtils.textToRichText(conditionDesc ?? '');
    }
    if (nameTxt) {
      nameTxt.visible = isUnlock;
      nameTxt.text = skillCfg?.name ?? '';
    }
  }
}

/** Opens no tip, so that a tap only selects the row. */
export class SoldierSkillItem2 extends SoldierSkillItem {
  protected override initUI(): void {
    super.initUI();
    this.skillIconItem.showTip = false;
  }
}

classes.register('SoldierSkillItem', SoldierSkillItem);
classes.register('SoldierSkillItem2', SoldierSkillItem2);
