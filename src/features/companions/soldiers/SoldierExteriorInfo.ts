import { Data } from '#data/Data';
import { type Prop, PropUtils } from '#data/PropUtils';
import type { Loaded } from '#data/rows';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import { Exterior, ExteriorSubData, powerOf } from '#player/growth/Exterior';
import { partNameOf } from '#player/growth/exteriors';
import type { IComAssistBuff } from '../ComAssistBuff';

type Row = Loaded<'SoldierExteriorData'>;

/**
 * An exterior of a soldier. The item that activates the exterior also raises its level. Grades raise the exterior's
 * buff.
 */
export class SoldierExteriorInfo extends Exterior<Row> {
  // Activation items of exteriors can't be converted into other items.
  readonly activationItem2 = 0;
  readonly demolitionNum = 0;
  readonly buffData: SoldierExteriorBuffInfo;
  grade = 0;
  gradeExp = 0;
  /** Code of the exterior's red point. Set by the page that shows the list. */
  type: number | undefined;

  constructor(
    config: Row,
    readonly soldierId: number,
  ) {
    super(config, SoldierExteriorSubInfo);
    this.buffData = new SoldierExteriorBuffInfo(this, config.buffName ?? 0);
  }

  /** Unused in this project, but kept for extensions. */
  get items(): Readonly<Record<number, SoldierExteriorSubInfo>> {
    return this.levelInfos;
  }
  get effectRes(): string {
    return this.dragonBones;
  }
  get costNum(): number {
    return this.config.costNum ?? 0;
  }
  get gradeLimit(): number {
    return this.config.gradeLimit ?? 0;
  }
  get consumeItem(): number {
    return this.config.consumeItem ?? 0;
  }
  /** Unused in this project, but kept for extensions. */
  get isShowOpenDay(): number {
    return this.config.isShowOpenDay ?? 0;
  }
  get partName(): string {
    return partNameOf(this.activationItem);
  }

  get isFullGrade(): boolean {
    return this.grade >= this.gradeLimit;
  }
  get gradeText(): string {
    return this.grade ? Msg.getPHE('common_grade_desc_2', this.grade) : '';
  }
  get gradeAtt(): Prop[] {
    const { curGradeProp, modulus } = this.config;
    return this.grade ? PropUtils.getPropsByRandomAttId(curGradeProp, modulus?.[this.grade - 1] ?? 0) : [];
  }
  get gradeExpAtt(): Prop[] {
    return this.grade ? PropUtils.getPropsByRandomAttId(this.config.addGradeProp, this.gradeExp) : [];
  }
  get gradeAbility(): number {
    return powerOf(this.gradeAtt) + powerOf(this.gradeExpAtt);
  }
  /** Returns the experience that is needed at the current grade to reach the next one. */
  getMaxExp(): number {
    return Data.exprts(this.config.gradeExp ?? 0, this.grade) ?? 0;
  }

  getBuffLevel(grade = this.grade): number {
    return Data.exprts(this.config.buffLevel ?? 0, grade) ?? 0;
  }
  /** Returns the first grade at which the buff has its current level. `grade` is the grade of the exterior. */
  getCurBuffLevel(grade = this.grade): number {
    const level = this.getBuffLevel(grade);
    let first = grade;
    while (first > 1 && this.getBuffLevel(first - 1) >= level) first--;
    return Math.max(1, first);
  }
  /** Returns the next grade that raises the buff; 0 if there is none. */
  getNextBuffLevel(grade = this.grade): number {
    const level = this.getBuffLevel(grade);
    for (let next = grade + 1; next <= this.gradeLimit; next++)
      if (this.getBuffLevel(next) > level) return next;
    return 0;
  }

  setInfo(level: number, grade: number, gradeExp: number): void {
    this.level = level;
    this.grade = grade;
    this.gradeExp = gradeExp;
    this.buffData.buffLevel = this.getBuffLevel();
  }
}

export class SoldierExteriorSubInfo extends ExteriorSubData {}

export class SoldierExteriorBuffInfo implements IComAssistBuff {
  /** Level of the buff; 0 while it is locked. */
  buffLevel = 0;

  constructor(
    readonly parent: SoldierExteriorInfo,
    readonly buffId: number,
  ) {}

  /** Row of the buff. An empty row if the table doesn't contain the buff. */
  get buffCfg(): Partial<Loaded<'BuffDataNew'>> {
    return Data.getItem('BuffDataNew', this.buffId) ?? {};
  }
  get buffName(): string {
    return this.buffCfg.name ?? '';
  }
  get isUnlock(): boolean {
    return this.buffLevel !== 0;
  }
  get conditionStr(): string {
    if (!this.isUnlock) return Msg.getPHE('hero_buff_unlock_condition_desc_2', this.parent.name);
    const next = this.parent.getNextBuffLevel();
    return next ? Msg.getPHE('soldier_exterior_next_level_buff', next) : Msg.getPHE('common_max_lv');
  }
}

classes.register('com.SoldierExteriorInfo', SoldierExteriorInfo, ['IItemActivationTip']);
classes.register('com.SoldierExteriorSubInfo', SoldierExteriorSubInfo);
classes.register('com.SoldierExteriorBuffInfo', SoldierExteriorBuffInfo, ['IComAssistBuff']);
