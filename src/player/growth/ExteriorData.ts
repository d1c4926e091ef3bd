import { AbilityUtils } from '#data/AbilityUtils';
import { Data } from '#data/Data';
import { type Prop, type PropStep, PropUtils } from '#data/PropUtils';
import type { Loaded } from '#data/rows';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { classes, use } from '#platform/core/classes';
import type { ExteriorStep } from '../tables';
import { byWear, partNameOf, stepsTo } from './exteriors';
import { holds } from './GrowthCom';

const powerOf = (atts: Prop[]) => AbilityUtils.calculateAttListAbility(atts);

/** What asks for no item is paid. */
const isPaid = (itemId: number, num: number) => !itemId || holds(itemId, num);

const SEXES: Readonly<Record<number, string>> = { 1: '_nan', 2: '_nv' };

/** Another look of the player's avatar, of his spirit, or of a war spirit. */
export class ExteriorData {
  readonly effectActionName = 'idle';
  readonly levelInfos: Readonly<Record<number, ExteriorSubData>>;
  readonly maxStar: number;
  /** 0 until it is won. */
  level = 0;
  /** It is worn. */
  isSelect = false;

  constructor(readonly config: Loaded<'ExteriorData'>) {
    const { datas = [] } = config;
    this.levelInfos = Object.fromEntries(datas.map(step => [step.level, new ExteriorSubData(step)]));
    this.maxStar = Math.max(0, ...datas.map(({ level }) => level));
  }

  get id(): number {
    return this.config.id;
  }
  get name(): string {
    return this.config.name ?? '';
  }
  get type(): number {
    return this.config.type ?? 0;
  }
  get quality(): number {
    return this.config.quality ?? 0;
  }
  get openServerDay(): number {
    return this.config.isShowOpenDay ?? 0;
  }

  // How it looks

  get dragonBones(): string {
    return this.config.dragonBones ?? '';
  }
  get effectRes(): string {
    return this.getDragonByAvatarId(use('Player')?.upAvatarId);
  }
  /** Both avatars have a figure of their own. */
  getDragonByAvatarId(avatarId = 0): string {
    return this.dragonBones && this.dragonBones + (SEXES[avatarId] ?? '');
  }
  get partName(): string {
    return partNameOf(this.activationItem, 0);
  }

  // What wins it, and what raises it

  get activationItem(): number {
    return this.config.activationItem ?? 0;
  }
  get activeCostId(): number {
    return this.activationItem;
  }
  get activeCostNum(): number {
    return this.config.costNum ?? 0;
  }
  get curLevelInfo(): ExteriorSubData | undefined {
    return this.levelInfos[this.level];
  }
  get levelCostId(): number {
    return this.curLevelInfo?.costId ?? 0;
  }
  get levelCostNum(): number {
    return this.curLevelInfo?.costNum ?? 0;
  }
  get isActive(): boolean {
    return this.level > 0;
  }
  get isFull(): boolean {
    return !this.levelInfos[this.level + 1];
  }
  get levelText(): string {
    return this.isActive ? Msg.getPHE('common_level_desc_1', this.level) : '';
  }

  // What it gives

  get levelAtt(): Prop[] {
    return this.#attsAt(this.level);
  }
  get showAtt(): PropStep[] {
    return stepsTo(this.levelAtt, this.#attsAt(this.level + 1));
  }
  get ability(): number {
    return powerOf(this.levelAtt);
  }
  get activeAbility(): number {
    return powerOf(this.#attsAt(1));
  }
  get activateAbility(): number {
    return this.activeAbility;
  }
  /** What the next level adds. */
  get addAbility(): number {
    return powerOf(this.#attsAt(this.level + 1)) - this.ability;
  }
  #attsAt(level: number): Prop[] {
    return PropUtils.getPropsByRandomAttId(this.levelInfos[level]?.levelAttId);
  }

  // Lists

  /** What nobody can have yet is kept a secret. */
  get showDay(): boolean {
    if (this.isActive || isPaid(this.activeCostId, this.activeCostNum)) return true;
    return (use('NewFunction')?.openServerDay() ?? 0) >= this.openServerDay;
  }
  sort(a: ExteriorData, b: ExteriorData): number {
    return byWear(a, b);
  }

  // Whether it can be won or raised now. Red points ask without a word.

  checkActiveExterior(showMsg = false): boolean {
    if (!this.showDay) return false;
    if (this.isActive) return tell(showMsg, 'war_spirit_exterior_already_active');
    return checkPaid(showMsg, this.activeCostId, this.activeCostNum);
  }
  checkUpLevelExterior(showMsg = false): boolean {
    if (!this.isActive) return tell(showMsg, 'war_spirit_exterior_not_active');
    if (this.isFull) return tell(showMsg, 'war_spirit_exterior_full_level');
    return checkPaid(showMsg, this.levelCostId, this.levelCostNum);
  }
}

/** Why something can't be done, for whoever has asked. */
export function tell(showMsg: boolean, msgId: string, ...args: string[]): false {
  if (showMsg) Prompt.msgId(msgId, ...args);
  return false;
}
export function checkPaid(showMsg: boolean, itemId: number, num: number): boolean {
  if (isPaid(itemId, num)) return true;
  return tell(showMsg, 'common_item_un_enough', Data.getItem('ItemData', itemId)?.name ?? '');
}

/** A level of it. */
export class ExteriorSubData {
  constructor(readonly config: ExteriorStep) {}

  /** Of the next level. */
  get costId(): number {
    return this.config.costItem ?? 0;
  }
  get costNum(): number {
    return this.config.costNum ?? 0;
  }
  get levelAttId(): number {
    return this.config.attId ?? 0;
  }
}

classes.register('com.ExteriorData', ExteriorData, ['IItemActivationTip']);
classes.register('com.ExteriorSubData', ExteriorSubData);
declare module '#platform/core/classes' {
  interface Classes {
    ExteriorData: typeof ExteriorData;
    ExteriorSubData: typeof ExteriorSubData;
  }
}
