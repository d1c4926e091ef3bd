import { AbilityUtils } from '#data/AbilityUtils';
import { Data } from '#data/Data';
import { type Prop, PropUtils } from '#data/PropUtils';
import { classes } from '#platform/core/classes';
import { ObjectPool } from '#platform/core/ObjectPool';
import type { EquipStarStep } from './tables';

/** Star level of a slot. */
export class EquipStarInfoSub implements Required<EquipStarStep> {
  star = 0;
  exp = 0;
  addAttId = 0;
  costItem = 0;
  singleUse = 0;
  upgradeExp = 0;
  baseAttId = 0;
  base = 1;

  constructor(step: EquipStarStep = {}) {
    Object.assign(this, step);
  }
}

/** Stars of an equipment slot. The slot keeps its stars when the player changes the equipment. */
export class EquipStarInfo {
  slotId = 0;
  /** Table rows of the star levels. The index is the number of stars. */
  data: readonly EquipStarInfoSub[] = [];
  starLv = 0;
  starExp = 0;
  #numbers = new Map<number, number>();

  static create(slotId: number): EquipStarInfo {
    const info = ObjectPool.pop(EquipStarInfo);
    info.#setSlot(slotId);
    return info;
  }

  static recycle(info: EquipStarInfo | null | undefined): void {
    ObjectPool.push(info);
  }

  #setSlot(slotId: number): void {
    const { equipLv = [], decomposeNum = [], data = [] } = Data.getItem('EquipStarData', slotId) ?? {};
    this.slotId = slotId;
    this.data = data.map(step => new EquipStarInfoSub(step));
    this.#numbers = new Map(equipLv.map((lv, index) => [lv, decomposeNum[index] ?? 0]));
    this.setStruct({});
  }

  setStruct({ starLv = 0, starExp = 0 }: { readonly starLv?: number; readonly starExp?: number }): void {
    this.starLv = starLv;
    this.starExp = starExp;
  }

  get isActive(): boolean {
    return this.starLv > 0 || this.starExp > 0;
  }

  get #step(): EquipStarInfoSub | undefined {
    return this.data[this.starLv];
  }

  get isFullLevel(): boolean {
    return !this.data[this.starLv + 1];
  }

  /**
   * Returns how many upgrade items one consumed piece of equipment of level `equipLv` replaces. Unused in
   * this project, but kept for extensions.
   */
  getDecomposeNumByLv(equipLv: number): number {
    return this.#numbers.get(equipLv) ?? 0;
  }

  getStarLvAtts(): Prop[] {
    return PropUtils.getPropsByRandomAttId(this.#step?.addAttId);
  }

  getStarExpAtts(): Prop[] {
    const { starExp } = this;
    const step = this.#step;
    return step && starExp
      ? PropUtils.getPropsByRandomAttId(step.baseAttId, Math.ceil(starExp / (step.base || 1)))
      : [];
  }

  getUpdateExp(): number {
    return this.#step?.exp ?? 0;
  }
  getCostItem(): number {
    return this.#step?.costItem ?? 0;
  }
  getSingleUse(): number {
    return this.#step?.singleUse ?? 0;
  }

  get ability(): number {
    return (
      AbilityUtils.calculateAttListAbility(this.getStarLvAtts()) +
      AbilityUtils.calculateAttListAbility(this.getStarExpAtts())
    );
  }
}

classes.register('com.EquipStarInfo', EquipStarInfo);
classes.register('com.EquipStarInfoSub', EquipStarInfoSub);
