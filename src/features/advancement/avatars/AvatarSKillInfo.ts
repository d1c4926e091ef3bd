import type { Loaded } from '#data/rows';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';

/** A skill of the player's avatar, as the screens of his training show it. */
export class AvatarSKillInfo {
  skillLevel = 0;
  /** The player's level that unlocks it. */
  activeLv = 0;
  /** The grade of the training that grants each level. */
  unlockLevel = new Map<number, number>();
  isShowNext = true;

  constructor(readonly config: Partial<Loaded<'SkillDataNew'>> = {}) {}

  get skillId(): number {
    return this.config.id ?? 0;
  }

  get skillCfg(): Partial<Loaded<'SkillDataNew'>> {
    return this.config;
  }

  get isUnlock(): boolean {
    return this.skillLevel !== 0;
  }

  /** What brings the next level; empty when nothing does. */
  get conditionTxt(): string {
    if (!this.isUnlock) return Msg.getPHE('avatar_skill_unlock_conditon', this.activeLv);
    const grade = this.unlockLevel.get(this.skillLevel + 1);
    return grade ? Msg.getPHE('avatar_skill_level_condition', grade) : '';
  }
}

classes.register('com.AvatarSKillInfo', AvatarSKillInfo);
