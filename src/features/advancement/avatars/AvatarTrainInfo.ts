import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import { type Prop, PropUtils } from '#data/PropUtils';
import type { Loaded } from '#data/rows';
import { classes } from '#platform/core/classes';
import { powerOf } from '#player/growth/Exterior';
import { mergeAtts } from '#player/items/atts';
import { Player } from '#player/Player';
import { AvatarBuffInfo } from './AvatarBuffInfo';
import { AvatarGradeInfo } from './AvatarGradeInfo';
import { AvatarSKillInfo } from './AvatarSKillInfo';
import type { AvatarGradeData } from './tables';

/** Avatar with its grade. Grades unlock buffs and raise the avatar's skills. */
export class AvatarTrainInfo {
  readonly gradeInfos: Readonly<Record<number, AvatarGradeInfo>>;
  readonly skills: Readonly<Record<number, AvatarSKillInfo>>;
  /** Skills in slot order. */
  readonly skillList: readonly AvatarSKillInfo[];
  /** Unused in this project, but kept for extensions. */
  readonly buffs: Readonly<Record<number, AvatarBuffInfo>>;
  readonly buffList: readonly AvatarBuffInfo[];
  exp = 0;
  #grade = 0;

  constructor(readonly config: Loaded<'AvatarData'>) {
    const rows = Data.getData('AvatarGradeData').toSorted((a, b) => a.id - b.id);
    const { level = 0, skillGrade = 0, skillGradeExp = 0 } = Player.in ?? {};
    const unlocks = Data.getSystemParam('AVATAR_SKILL_UNLOCK') ?? [];
    this.skillList = (this.heroCfg.skillList ?? []).map((id, slot) => {
      const skill = new AvatarSKillInfo(Data.getItem('SkillDataNew', id));
      skill.activeLv = unlocks[slot] ?? 0;
      skill.skillLevel = level >= skill.activeLv ? 1 : 0;
      return skill;
    });
    this.skills = Object.fromEntries(this.skillList.map(skill => [skill.skillId, skill]));
    this.gradeInfos = Object.fromEntries(rows.map(row => [row.id, new AvatarGradeInfo(row)]));
    this.buffList = rows.flatMap(({ id, buffId }) => (buffId ? new AvatarBuffInfo(buffId, id) : []));
    this.buffs = Object.fromEntries(this.buffList.map(buff => [buff.buffId, buff]));
    // Also for the grades that the player hasn't reached, because the skills show which grade raises them next.
    for (const row of rows) this.setSkillLevel(row);
    this.grade = skillGrade;
    this.exp = skillGradeExp;
  }

  // Grades

  get grade(): number {
    return this.#grade;
  }
  set grade(grade: number) {
    const previous = this.#grade;
    this.#grade = grade;
    for (let each = previous; each <= grade; each++) this.#applyGrade(each);
    for (const buff of this.buffList) if (buff.unlockLevel <= grade) buff.buffLevel = 1;
  }

  #applyGrade(grade: number): void {
    const row = this.gradeInfos[grade]?.config;
    if (row) this.setSkillLevel(row);
  }

  get #gradeInfo(): AvatarGradeInfo | undefined {
    return this.gradeInfos[this.#grade];
  }
  getLevelInfo(grade: number): AvatarGradeInfo | undefined {
    return this.gradeInfos[grade];
  }
  get costId(): number {
    return this.#gradeInfo?.costId ?? 0;
  }
  get costNum(): number {
    return this.#gradeInfo?.costNum ?? 0;
  }
  get moneyType(): number {
    return this.#gradeInfo?.moneyType ?? 0;
  }
  get moneyNum(): number {
    return this.#gradeInfo?.moneyNum ?? 0;
  }
  get marketInfo() {
    return this.#gradeInfo?.marketInfo;
  }
  get maxExp(): number {
    return this.#gradeInfo?.maxExp ?? 0;
  }
  get isFull(): boolean {
    return !this.gradeInfos[this.#grade + 1];
  }
  /** Number of upgrade steps until the next grade. It can be a fraction. */
  get restSteps(): number {
    return (this.maxExp - this.exp) / (this.#gradeInfo?.singleExp ?? 0);
  }
  get maxCostNum(): number {
    return this.restSteps * this.costNum;
  }
  checkGradeUp(): boolean {
    return !this.isFull && !!this.#gradeInfo?.checkItemAndCurrency();
  }

  // Attributes

  get gradeAtt(): Prop[] {
    return PropUtils.getPropsByRandomAttId(this.#gradeInfo?.levelAttId);
  }
  get expAtt(): Prop[] {
    const { expAttId, singleExp } = this.#gradeInfo ?? {};
    return this.exp && singleExp ? PropUtils.getPropsByRandomAttId(expAttId, this.exp / singleExp) : [];
  }
  get curAtt(): Prop[] {
    return mergeAtts(this.gradeAtt, this.expAtt);
  }
  get nextAtt(): Prop[] {
    return PropUtils.getPropsByRandomAttId(this.gradeInfos[this.#grade + 1]?.levelAttId);
  }
  get ability(): number {
    return powerOf(this.gradeAtt) + powerOf(this.expAtt);
  }

  // Skills

  getSkillInfo(skillId: number): AvatarSKillInfo | undefined {
    return this.skills[skillId];
  }

  /**
   * Raises the unlocked skills to the levels that belong to a grade, if the player has reached the grade.
   * Never lowers a skill level. Also stores in `unlockLevel` which grade gives each skill level.
   */
  setSkillLevel({ id: grade, skillLv = [] }: AvatarGradeData): void {
    const { skillGrade = 0, level = 0 } = Player.in ?? {};
    for (const [slot, granted] of skillLv.entries()) {
      const skill = this.skillList[slot];
      if (!skill) return;
      const isReached = skillGrade >= grade && level >= skill.activeLv;
      if (isReached && granted > skill.skillLevel) skill.skillLevel = granted;
      if (!skill.unlockLevel.has(granted)) skill.unlockLevel.set(granted, grade);
    }
  }

  /** Unlocks the skills that the new player level allows. Returns the ID of the last unlocked skill, or 0. */
  onLevelChange(oldLevel: number, newLevel: number): number {
    const opened = this.skillList.filter(({ activeLv }) => oldLevel < activeLv && activeLv <= newLevel);
    if (!opened.length) return 0;
    for (const skill of opened) skill.skillLevel = 1;
    for (let grade = 1; grade <= this.#grade; grade++) this.#applyGrade(grade);
    return opened.at(-1)!.skillId;
  }

  // Appearance

  /** Unused in this project, but kept for extensions. */
  get avatarCfg(): Loaded<'AvatarData'> {
    return this.config;
  }
  get heroCfg(): Partial<Loaded<'HeroData'>> {
    return Data.getItem('HeroData', this.config.heroId) ?? {};
  }
  get name(): string {
    return this.config.heroName ?? '';
  }
  get quality(): number {
    return this.config.quality ?? 1;
  }
  get fashionRes(): string {
    return this.config.effectRes ?? '';
  }
  get weaponRes(): string {
    return this.config.weapon ?? '';
  }
  get headRes(): string | undefined {
    return ConstD.getHeroHeadById(this.config.heroIcon);
  }
  get heroBustUrl(): string {
    return ConstD.getHeroBust(this.heroCfg.heroResCfg?.bust);
  }
}

classes.register('com.AvatarTrainInfo', AvatarTrainInfo);
