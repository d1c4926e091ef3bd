import type { Loaded } from '#data/rows';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import { CompanionBuffInfo } from '../CompanionBuffInfo';
import type { SoldierInfo } from './SoldierInfo';
import { gradeSteps } from './SoldierLevelInfo';
import type { CompanionSkill } from './SoldierSkillItem';

/** Skills and buffs of a soldier. The general grade raises the skills, and the stars unlock the buffs. */
export class SoldierSkillModuleInfo {
  readonly skillInfoArr: readonly SoldierSkillInfo[];
  /** Buff that the soldier always has. */
  readonly exBuffInfo: SoldierBuffInfo;
  /** Buffs that the soldier's stars unlock. */
  readonly buffInfoArr: readonly SoldierBuffInfo[];
  /** General grade that each skill level requires. The keys are the skill's index and the skill level. */
  readonly #needs = new Map<number, Map<number, number>>();

  constructor(
    readonly parent: SoldierInfo,
    buffId: number,
  ) {
    for (const [place, { skillId = 0, skillLv = 0 }] of gradeSteps().entries()) {
      if (!skillId) continue;
      const levels = this.#needs.get(skillId) ?? new Map<number, number>();
      this.#needs.set(skillId, levels);
      if (!levels.has(skillLv)) levels.set(skillLv, place + 1);
    }
    this.skillInfoArr = [...this.#needs.keys()]
      .toSorted((a, b) => a - b)
      .map(index => new SoldierSkillInfo(this, index, parent.skillCfgArr[index - 1] ?? {}));

    const { starInfo } = parent;
    this.exBuffInfo = new SoldierBuffInfo(starInfo, buffId);
    this.buffInfoArr = starInfo.steps
      .filter(step => step.buffId)
      .map((step, place) => new SoldierBuffInfo(starInfo, step.buffId!, place + 1, step.star));
  }

  /** Returns the general grade that a skill level requires. Returns Infinity if the skill can't reach this level. */
  getNeedGLevel(index: number, skillLevel: number): number {
    return this.getNeedGLevelMap(index).get(skillLevel) ?? Number.POSITIVE_INFINITY;
  }
  getNeedGLevelMap(index: number): ReadonlyMap<number, number> {
    return this.#needs.get(index) ?? new Map();
  }
}

/** A skill of a soldier. The first skill is unlocked when the soldier is activated, the others by the general grade. */
export class SoldierSkillInfo implements CompanionSkill {
  constructor(
    private readonly module: SoldierSkillModuleInfo,
    readonly index: number,
    private readonly config: Partial<Loaded<'SkillDataNew'>>,
  ) {}

  /** Row of the skill in `SkillDataNew`. The row is empty if the soldier has no skill with this index. */
  get skillCfg() {
    return this.config as Loaded<'SkillDataNew'>;
  }

  get #grade(): number {
    return this.module.parent.sysInfo.gLevelInfo.level;
  }

  get unlockLevel(): number {
    return this.module.getNeedGLevel(this.index, 1);
  }

  get isUnlock(): boolean {
    return this.module.parent.isActive && (this.index === 1 || this.#grade >= this.unlockLevel);
  }

  /**
   * Current level of the skill. Levels can't be skipped: each level also requires the general grades of all lower
   * levels.
   */
  get curSkillLv(): number {
    let level = 0;
    if (this.isUnlock) while (this.module.getNeedGLevel(this.index, level + 1) <= this.#grade) level++;
    return level;
  }

  /** Text about how the player unlocks the skill or raises its level. */
  get conditionDesc(): string {
    const need = this.module.getNeedGLevel(this.index, this.curSkillLv + 1);
    const isWaiting = !this.isUnlock && (this.unlockLevel === 1 || this.#grade >= need);
    if (isWaiting) return Msg.getPHE('soldier_skill_unlock_condition_1');
    return Number.isFinite(need)
      ? Msg.getPHE('soldier_skill_unlock_condition_2', need)
      : Msg.getPHE('common_max_lv');
  }
}

export class SoldierBuffInfo extends CompanionBuffInfo {}

classes.register('com.SoldierSkillModuleInfo', SoldierSkillModuleInfo);
classes.register('com.SoldierSkillInfo', SoldierSkillInfo);
classes.register('com.SoldierBuffInfo', SoldierBuffInfo, ['IComAssistBuff']);
