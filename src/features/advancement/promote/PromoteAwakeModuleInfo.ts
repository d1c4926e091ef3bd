import { type Prop, PropUtils } from '#data/PropUtils';
import type { Loaded } from '#data/rows';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import { isNewNumber } from '#platform/core/isNewNumber';
import { NewFunction } from '#player/functions/NewFunction';
import type { Price } from '#player/growth/GrowthCom';
import { Player } from '#player/Player';
import { type Parent, PromoteModule, raise } from './PromoteModule';

export const AWAKENING = 10_051;

/** Awakening of a promotion system. Each awakening stage has ten stars. */
export class PromoteAwakeModuleInfo extends PromoteModule {
  constructor(
    private readonly cfg: Loaded<'UpgradeAwakeningId'> | undefined,
    parent?: Parent,
    private _level = 1,
  ) {
    super(parent);
  }

  #rowAt(level: number) {
    return this.cfg?.data?.[level - 1];
  }
  get #row() {
    return this.#rowAt(this._level);
  }
  get #nextRow() {
    return this.#rowAt(this._level + 1);
  }

  /** Unused in this project, but kept for extensions. */
  get id(): number {
    return this.cfg?.id || 0;
  }
  /** Level of the promotion system that unlocks awakening. */
  get condition(): number {
    return this.cfg?.condition || 0;
  }
  get star(): number {
    return this.#row?.star || 0;
  }
  get curStage(): number {
    return this.#row?.stage || 0;
  }
  get consumeItem(): number {
    return this.#row?.consumeItem || 0;
  }
  get consumeNumber(): number {
    return this.#row?.consumeNumber || 0;
  }
  get itemMarketId(): number {
    return this.#row?.itemMarketId || 0;
  }
  get curAttId(): number {
    return this.#row?.attId || 0;
  }
  get curSysAttRate(): number {
    return this.#row?.sysAttRate || 0;
  }
  get nextStage(): number {
    return this.#nextRow?.stage || 0;
  }
  /** Unused in this project, but kept for extensions. */
  get nextAttId(): number {
    return this.#nextRow?.attId || 0;
  }
  /** Unused in this project, but kept for extensions. */
  get nextSysAttRate(): number {
    return this.#nextRow?.sysAttRate || 0;
  }

  get price(): Price {
    return { itemId: this.consumeItem, num: this.consumeNumber, marketId: this.itemMarketId };
  }
  /** Unused in this project, but kept for extensions. */
  get marketItemInfo() {
    return this.itemMarketId ? Player.in?.shop?.getMarketItemInfo(this.itemMarketId) : undefined;
  }

  get level(): number {
    return this._level;
  }
  set_level(level: number): void {
    if (!isNewNumber(level, this._level) || level <= 0) return;
    this._level = level;
    this.updateAtts();
    raise(this.parent, Events.promotionAwoken, {});
  }

  get isFullLevel(): boolean {
    return !this.#nextRow;
  }
  get isOpen_Awake(): boolean {
    const level = this.parent?.levelModuleInfo.level ?? 0;
    return level >= this.condition && NewFunction.isOpen(AWAKENING);
  }
  /** True if the next level begins a new stage. */
  get isUpGrade(): boolean {
    return this.nextStage - this.curStage === 1;
  }
  /** True if the current level began a new stage. */
  get isHaveUpGrade(): boolean {
    const previous = this.#rowAt(this._level - 1);
    return !!previous && this.curStage - (previous.stage || 0) === 1;
  }

  protected override get isOpened(): boolean {
    return this.isOpen_Awake;
  }
  protected override makeAtts(): Prop[] {
    return PropUtils.getPropsByRandomAttId(this.curAttId, 1 + this.curSysAttRate);
  }

  get awakeAtts(): Prop[] {
    return PropUtils.getPropsByRandomAttId(this.curAttId);
  }
  /** Attributes that the bonus `curSysAttRate` adds. */
  get specialAtts(): Prop[] {
    return this.curSysAttRate ? PropUtils.getPropsByRandomAttId(this.curAttId, this.curSysAttRate) : [];
  }
  get displayAtts(): (Prop & { extraValue?: number })[] {
    const { awakeAtts, specialAtts } = this;
    return awakeAtts.map(prop => {
      const added = specialAtts.find(({ name }) => name === prop.name);
      return added ? { ...prop, extraValue: added.value } : prop;
    });
  }

  /** Returns the awakening at the given level, as a preview. */
  getAwakeModuleInfoByLevel(level: number): PromoteAwakeModuleInfo {
    return new PromoteAwakeModuleInfo(this.cfg, undefined, level);
  }

  /** Returns a preview of the next stage's first level, or of the last level if there is no next stage. */
  getNextAwakeModuleInfo(): PromoteAwakeModuleInfo {
    for (let level = this._level; ; level++) {
      const info = this.getAwakeModuleInfoByLevel(level);
      if (!info.curStage || info.curStage > this.curStage || info.isFullLevel) return info;
    }
  }
}

classes.register('com.PromoteAwakeModuleInfo', PromoteAwakeModuleInfo);
