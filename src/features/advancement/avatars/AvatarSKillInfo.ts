import type { Loaded } from '#data/rows';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';

/** Skill of the player's avatar. */
export class AvatarSKillInfo {
  skillLevel = 0;
  /** Player level that unlocks the skill. */
  activeLv = 0;
  /** Lowest avatar grade for each skill level. */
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

  /** Text with the condition of the next skill level. Empty at the highest skill level. */
  get conditionTxt(): string {
    if (!this.isUnlock) return Msg.getPHE('avatar_skill_unlock_conditon', this.activeLv);
    const grade = this.unlockLevel.get(this.skillLevel + 1);
    return grade ? Msg.getPHE('avatar_skill_level_condition', grade) : '';
  }
}

classes.register('com.AvatarSKillInfo', AvatarSKillInfo);
