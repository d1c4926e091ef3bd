/*
 * Stores the grade of a slot and its failed upgrades, and reads everything else from
 * TopEquipUpgradeData. The row of the current grade holds the costs and success rate of the
 * upgrade to the next, while the following row supplies the attributes to come. Rows are looked up
 * on each access, so a new grade takes effect in all getters at once. Both setters keep quiet for
 * temporary slots and hold events back until the slots are initialised.
 */
import { Data } from '#data/Data';
import { DropGroupUtils } from '#data/DropGroupUtils';
import type { ItemLike } from '#data/items';
import { type Prop, PropUtils } from '#data/PropUtils';
import type { Loaded } from '#data/rows';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { isNewNumber } from '#platform/core/isNewNumber';
import { Player } from '#player/Player';
import { SuitCon } from '#player/suits/SuitCon';
import { numToPercent, percentToNum } from '#ui/common/texts';
import type { GodEquipSlotInfo } from './GodEquipSlotInfo';

type Row = Loaded<'TopEquipUpgradeData'>;

/** Type of the god equipment suit that depends on the grades. */
const BY_GRADE = 12;

/** Grade of a slot, with the requirements of the next grade. */
export class GodEquipGradeModuleInfo {
  #grade = 1;
  #failTimes = 0;

  constructor(private readonly parent: GodEquipSlotInfo) {}

  get grade(): number {
    // A stored 0 reads as grade 1, so the lookups then use rows 1 and 2.
    return this.#grade || 1;
  }
  set_grade(value: number): void {
    if (!isNewNumber(value, this.#grade)) return;
    this.#grade = value;
    if (this.parent.isTemp) return;
    if (this.parent.isInit) App.dispatch(Events.godEquipGraded, { slotId: this.parent.slotId });
    // The suit is told even during loading, when the event above is held back.
    SuitCon.in?.sysInfo.valueChange(BY_GRADE);
  }

  /** Number of failed grade upgrades since the last successful one. */
  get failTimes(): number {
    return this.#failTimes;
  }
  set_failTimes(value: number): void {
    if (!isNewNumber(value, this.#failTimes)) return;
    this.#failTimes = value;
    if (!this.parent.isTemp && this.parent.isInit)
      App.dispatch(Events.godEquipFailed, { slotId: this.parent.slotId });
  }

  get curGradeCfg(): Row | undefined {
    return Data.getItem('TopEquipUpgradeData', this.grade);
  }
  get nextGradeCfg(): Row | undefined {
    return Data.getItem('TopEquipUpgradeData', this.grade + 1);
  }
  get isFullGrade(): boolean {
    // The table sets the limit: if its last row is that of grade 9, then grade 9 is the highest.
    return !this.nextGradeCfg;
  }

  get curSuccessRate(): number {
    return this.curGradeCfg?.successRate ?? 0;
  }
  get curAddRate(): number {
    return this.curGradeCfg?.addRate ?? 0;
  }
  /** Probability that the grade upgrade succeeds. Calculates in percent, which avoids rounding errors. */
  get successRate(): number {
    // With a rate of 0.3, an addition of 0.05 and two failures, this adds 30 and 5 * 2, and turns
    // 40 percent back into 0.4.
    return percentToNum(numToPercent(this.curSuccessRate) + numToPercent(this.curAddRate) * this.failTimes);
  }

  get curCostItemList(): readonly number[] {
    // Without a row the list is empty, so no equipment is accepted as material.
    return this.curGradeCfg?.itemList ?? [];
  }
  get curCostItemNum(): number {
    return this.curGradeCfg?.number ?? 0;
  }
  get curDropId(): number {
    return this.curGradeCfg?.dropId ?? 0;
  }
  get curDropItemArr(): ItemLike[] {
    return DropGroupUtils.getAllDropItems(this.curDropId);
  }

  /**
   * This item and its number pay for refining in attUpClear. Rerolling in equipClear is paid with
   * curTypeRefreshItem instead.
   */
  get curConsumeItem(): number {
    return this.curGradeCfg?.consumeItem ?? 0;
  }
  get curConsumeNumber(): number {
    return this.curGradeCfg?.consumeNumber ?? 0;
  }
  get curItemMarketId(): number {
    return this.curGradeCfg?.itemMarketId ?? 0;
  }
  /** Unused in this project, but kept for extensions. */
  get curMarketItemInfo() {
    return Player.in?.shop?.getMarketItemInfo(this.curItemMarketId);
  }
  get curTypeRefreshItem(): number {
    return this.curGradeCfg?.typeRefreshItemId ?? 0;
  }
  get curTypeRefreshItemNum(): number {
    return this.curGradeCfg?.typeRefreshItemNum ?? 0;
  }
  /** Unused in this project, but kept for extensions. */
  get curRandomAttNumber(): number {
    return this.curGradeCfg?.randomAttNumber ?? 0;
  }

  get curAttId(): number {
    return this.curGradeCfg?.attId ?? 0;
  }
  /**
   * At the highest grade there is no next row, and the ID becomes 0.
   */
  get nextAttId(): number {
    return this.nextGradeCfg?.attId ?? 0;
  }
  get curAtts(): Prop[] {
    return PropUtils.getPropsByRandomAttId(this.curAttId);
  }
  get nextAtts(): Prop[] {
    return PropUtils.getPropsByRandomAttId(this.nextAttId);
  }
}

classes.register('com.GodEquipGradeModuleInfo', GodEquipGradeModuleInfo);
