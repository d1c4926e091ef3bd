import { AbilityUtils } from '#data/AbilityUtils';
import { Data } from '#data/Data';
import { type Prop, type PropStep, PropUtils } from '#data/PropUtils';
import type { Loaded } from '#data/rows';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import { partNameOf, stepsTo } from '#player/growth/exteriors';
import type { IComAssistBuff } from '../ComAssistBuff';
import type { ExteriorLevel } from './tables';

type Row = Loaded<'SoldierExteriorData'>;

const powerOf = (atts: Prop[]) => AbilityUtils.calculateAttListAbility(atts);

/** Another look for one soldier. Its levels take more of what won it; its grades raise a buff. */
export class SoldierExteriorInfo {
  readonly effectActionName = 'idle';
  // Items that win exteriors break down into nothing.
  readonly activationItem2 = 0;
  readonly demolitionNum = 0;
  readonly items: Readonly<Record<number, SoldierExteriorSubInfo>>;
  readonly buffData: SoldierExteriorBuffInfo;
  /** 0 until it is won. */
  level = 0;
  grade = 0;
  gradeExp = 0;
  /** It is worn. */
  isSelect = false;
  /** The red point in a list; the page that shows it says which. */
  type: number | undefined = undefined;

  constructor(
    readonly config: Row,
    readonly soldierId: number,
  ) {
    this.items = Object.fromEntries(
      (config.datas ?? []).map(each => [each.level, new SoldierExteriorSubInfo(each)]),
    );
    this.buffData = new SoldierExteriorBuffInfo(this, config.buffName ?? 0);
  }

  get id(): number {
    return this.config.id;
  }
  get name(): string {
    return this.config.name ?? '';
  }
  get quality(): number {
    return this.config.quality ?? 0;
  }
  get dragonBones(): string {
    return this.config.dragonBones ?? '';
  }
  get effectRes(): string {
    return this.dragonBones;
  }
  get activationItem(): number {
    return this.config.activationItem ?? 0;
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
  get isShowOpenDay(): number {
    return this.config.isShowOpenDay ?? 0;
  }
  get partName(): string {
    return partNameOf(this.activationItem);
  }

  // Levels

  get isActive(): boolean {
    return this.level !== 0;
  }
  get curLevelInfo(): SoldierExteriorSubInfo | undefined {
    return this.items[this.level];
  }
  get levelCostNum(): number {
    return this.curLevelInfo?.costNum ?? 0;
  }
  get isFull(): boolean {
    return !this.items[this.level + 1];
  }
  get levelText(): string {
    return this.level ? Msg.getPHE('common_level_desc_1', this.level) : '';
  }

  get levelAtt(): Prop[] {
    return this.#attsAt(this.level);
  }
  get showAtt(): PropStep[] {
    return stepsTo(this.levelAtt, this.#attsAt(this.level + 1));
  }
  get ability(): number {
    return powerOf(this.levelAtt);
  }
  get activateAbility(): number {
    return powerOf(this.#attsAt(1));
  }
  /** What the next level adds. */
  get addAbility(): number {
    return this.isFull ? 0 : powerOf(this.#attsAt(this.level + 1)) - this.ability;
  }
  #attsAt(level: number): Prop[] {
    return PropUtils.getPropsByRandomAttId(this.items[level]?.levelAttId);
  }

  // Grades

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
  /** What fills the grade. */
  getMaxExp(): number {
    return Data.exprts(this.config.gradeExp ?? 0, this.grade) ?? 0;
  }

  getBuffLevel(grade = this.grade): number {
    return Data.exprts(this.config.buffLevel ?? 0, grade) ?? 0;
  }
  /** From which grade on the buff has the level that it has at this one. */
  getCurBuffLevel(grade = this.grade): number {
    const level = this.getBuffLevel(grade);
    let first = grade;
    while (first > 1 && this.getBuffLevel(first - 1) >= level) first--;
    return Math.max(1, first);
  }
  /** At which grade the buff rises again; 0 for never. */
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

export class SoldierExteriorSubInfo {
  constructor(readonly config: ExteriorLevel) {}

  get costNum(): number {
    return this.config.costNum ?? 0;
  }
  get levelAttId(): number {
    return this.config.attId ?? 0;
  }
}

export class SoldierExteriorBuffInfo implements IComAssistBuff {
  /** 0 while it is locked. */
  buffLevel = 0;

  constructor(
    readonly parent: SoldierExteriorInfo,
    readonly buffId: number,
  ) {}

  get buffCfg(): Loaded<'BuffDataNew'> | undefined {
    return Data.getItem('BuffDataNew', this.buffId);
  }
  get buffName(): string {
    return this.buffCfg?.name ?? '';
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
declare module '#platform/core/classes' {
  interface Classes {
    SoldierExteriorInfo: typeof SoldierExteriorInfo;
    SoldierExteriorSubInfo: typeof SoldierExteriorSubInfo;
    SoldierExteriorBuffInfo: typeof SoldierExteriorBuffInfo;
  }
}
