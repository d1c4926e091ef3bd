import { AbilityUtils } from '#data/AbilityUtils';
import { Claim } from '#data/Claims';
import { type Prop, PropUtils } from '#data/PropUtils';
import type { Loaded } from '#data/rows';
import * as Events from '#framework/events';
import { classes, use } from '#platform/core/classes';
import type { Price } from '#player/growth/GrowthCom';
import { attsWithin } from '#player/growth/LevelTrack';
import { TempLevelTrack, type TempTrackMove } from '#player/growth/TempLevelTrack';
import { Player } from '#player/Player';
import { type Parent, raise, updateHeroes } from './PromoteModule';

/** Promotion type that shortens the cooldown of a peri's skill. */
export const HELP = 8;
/** Promotion type that shortens the time until the player can call another peri. */
export const CALL = 9;

const powerOf = (attId: number, factor?: number): number =>
  AbilityUtils.calculateAttListAbility(PropUtils.getPropsByRandomAttId(attId, factor));

/** Level of a promotion system. The level determines the system's appearance, skills and awards. */
export class PromoteLevelModuleInfo extends TempLevelTrack {
  constructor(
    private readonly cfg: Loaded<'UpgradeData'>,
    readonly parent?: Parent,
    level = 1,
  ) {
    super(level);
  }

  #rowAt(level: number) {
    return this.cfg.data?.[level - 1];
  }
  get #row() {
    return this.#rowAt(this.level);
  }
  get #nextRow() {
    return this.#rowAt(this.level + 1);
  }

  get type(): number {
    return this.cfg.type || 0;
  }
  get needExp(): number {
    return this.#row?.exp || 0;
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
  get curBase(): number {
    return this.#row?.base || 0;
  }
  get curBaseAttId(): number {
    return this.#row?.baseAttId || 0;
  }
  get curUpgradeAttId(): number {
    return this.#row?.upgradeAttId || 0;
  }
  /** Experience that one upgrade step adds. */
  get curUpgradeExp(): number {
    return this.#row?.upgradeExp || 0;
  }
  get maxEquipLv(): number {
    return this.#row?.maxEquipLv || 0;
  }
  /** Unused in this project, but kept for extensions. */
  get openUpgradeSkillId(): number {
    return this.#row?.openUpgradeSkillId || 0;
  }
  get res(): string {
    return this.#row?.res || '';
  }
  get buffLv(): number {
    return this.#row?.buffLv || 0;
  }
  get nextUpgradeAttId(): number {
    return this.#nextRow?.upgradeAttId || 0;
  }
  get nextTempExpRate(): number {
    return this.#nextRow?.temporaryExpRate || 0;
  }

  override get isFullLevel(): boolean {
    return !this.#nextRow;
  }
  /** Unused in this project, but kept for extensions. */
  get marketItemInfo() {
    return this.itemMarketId ? Player.in?.shop?.getMarketItemInfo(this.itemMarketId) : undefined;
  }

  get cdRatio(): number {
    return (this.type === HELP && this.#row?.cdRatio) || 1;
  }
  get upBattleCdRatio(): number {
    return (this.type === CALL && this.#row?.cdRatio) || 1;
  }
  /** Percentage by which the promotion system shortens the cooldown of the peri's skill. */
  get realCd(): number {
    return percentSaved(this.cdRatio);
  }
  get realUpBattleCd(): number {
    return percentSaved(this.upBattleCdRatio);
  }

  /** Power that the last upgrade step of this level adds. */
  get AddAttPower(): number {
    const { needExp, curUpgradeExp, curBase, curBaseAttId, curUpgradeAttId, nextUpgradeAttId } = this;
    const before = curBase ? powerOf(curBaseAttId, (needExp - curUpgradeExp) / curBase) : 0;
    return powerOf(nextUpgradeAttId) - powerOf(curUpgradeAttId) - before;
  }

  get price(): Price {
    return { itemId: this.consumeItem, num: this.consumeNumber, marketId: this.itemMarketId };
  }
  /** Price of all upgrade steps that are left until the next level. */
  get restPrice(): Price {
    const steps = Math.ceil((this.needExp - this.exp - this.tempExp) / this.curUpgradeExp);
    return { ...this.price, num: steps * this.consumeNumber };
  }

  protected override makeAtts(): Prop[] {
    const { curUpgradeAttId, curBaseAttId, exp, tempExp, curBase } = this;
    return attsWithin(curUpgradeAttId, curBaseAttId, exp + tempExp, curBase);
  }

  protected override onAtts(): void {
    updateHeroes(this.parent);
  }

  protected override onMove(move: TempTrackMove): void {
    const { parent } = this;
    if (!parent) return;
    const { oldLevel, newLevel } = move;
    const promotions = use('PromoteCon');
    // Unlocks the skills of all gained levels. Skips lower levels while the initial data is being loaded,
    // because this data contains their skills.
    const first = promotions?.isInitFinished ? Math.min(oldLevel + 1, newLevel) : newLevel;
    for (let level = first; level <= newLevel && this.#rowAt(level); level++) {
      parent.skillModuleInfo.getSkillInfoById(this.#rowAt(level)?.openUpgradeSkillId)?.set_isActive(true);
    }
    for (const award of parent.rewardInfoArr) {
      if (!award.status && award.lv <= newLevel) award.set_status(Claim.READY);
    }
    if (newLevel !== oldLevel && promotions?.isInitFinished) promotions.changeModeImage(parent.id, newLevel);
    raise(parent, Events.promotionRaised, move);
  }
}

/**
 * Converts a factor for the length of a cooldown to the percentage by which the cooldown is shorter. For 0.9,
 * returns 10.
 */
const percentSaved = (ratio: number): number => Number((100 - 100 * ratio).toFixed(6));

classes.register('com.PromoteLevelModuleInfo', PromoteLevelModuleInfo);
