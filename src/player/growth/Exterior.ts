import { AbilityUtils } from '#data/AbilityUtils';
import { type Prop, type PropStep, PropUtils } from '#data/PropUtils';
import { Msg } from '#framework/messages/Msg';
import type { ExteriorStep } from '../tables';
import { stepsTo } from './exteriors';

export const powerOf = (atts: readonly Prop[]) => AbilityUtils.calculateAttListAbility(atts);

interface ExteriorRow {
  readonly id: number;
  readonly name?: string;
  readonly quality?: number;
  readonly dragonBones?: string;
  readonly activationItem?: number;
  readonly datas?: readonly ExteriorStep[];
}

/** Level of an exterior. */
export class ExteriorSubData {
  constructor(readonly config: ExteriorStep) {}

  /** ID of the item that is required for the next level. */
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

/**
 * Base class of exteriors, which change a figure's look. An item unlocks the exterior. Each level of the
 * exterior gives attributes.
 */
export abstract class Exterior<R extends ExteriorRow> {
  readonly effectActionName = 'idle';
  readonly levelInfos: Readonly<Record<number, ExteriorSubData>>;
  /** 0 until the exterior is unlocked. */
  level = 0;
  /** Set while the exterior is worn. */
  isSelect = false;

  constructor(
    readonly config: R,
    Level = ExteriorSubData,
  ) {
    this.levelInfos = Object.fromEntries((config.datas ?? []).map(step => [step.level, new Level(step)]));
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
  get activationItem(): number {
    return this.config.activationItem ?? 0;
  }

  get isActive(): boolean {
    return this.level > 0;
  }
  get curLevelInfo(): ExteriorSubData | undefined {
    return this.levelInfos[this.level];
  }
  get levelCostNum(): number {
    return this.curLevelInfo?.costNum ?? 0;
  }
  get isFull(): boolean {
    return !this.levelInfos[this.level + 1];
  }
  get levelText(): string {
    return this.isActive ? Msg.getPHE('common_level_desc_1', this.level) : '';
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
  /** Power gained with the next level. */
  get addAbility(): number {
    return this.isFull ? 0 : powerOf(this.#attsAt(this.level + 1)) - this.ability;
  }
  #attsAt(level: number): Prop[] {
    return PropUtils.getPropsByRandomAttId(this.levelInfos[level]?.levelAttId);
  }
}
