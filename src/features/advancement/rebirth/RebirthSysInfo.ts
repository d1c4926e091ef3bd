/*
 * Keeps the eight slots and derives grade, exchange and power figures from the player, the slots
 * and the configuration tables. The figures are getters without a cache here, so they follow
 * changes of their sources. `isInitFinished` is shared state: the slots and their attributes check
 * it before they raise events, so loading ends in a single `rebirthLoaded` in place of many small
 * events. Missing rows and parameters count as 0.
 */
import { AbilityUtils } from '#data/AbilityUtils';
import { Data } from '#data/Data';
import { DropGroupUtils } from '#data/DropGroupUtils';
import type { ItemLike } from '#data/items';
import { type Prop, PropUtils } from '#data/PropUtils';
import type { Loaded } from '#data/rows';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { SlotSystem } from '#player/growth/SlotPage';
import { Player } from '#player/Player';
import { SuitCon } from '#player/suits/SuitCon';
import { RebirthSlotInfo } from './RebirthSlotInfo';

declare module '#platform/core/App' {
  interface AppEvents {
    [Events.rebirthLoaded]: undefined;
    [Events.rebirthEquipWorn]: { slotId: number };
    [Events.rebirthAttributesChanged]: { slotId: number };
    [Events.rebirthAttributesDrawn]: { slotId: number };
    [Events.rebirthAttributeLocked]: { slotId: number; propSlotId: number };
  }
}

type Grade = Loaded<'Reincarnate'>;

const SLOTS = [1, 2, 3, 4, 5, 6, 7, 8];
/** Type of the suit that consists of rebirth equipment. */
export const REBIRTH_SUIT = 3;

/** Rebirth grade of the player, and the eight slots for rebirth equipment. */
export class RebirthSysInfo extends SlotSystem<RebirthSlotInfo> {
  /**
   * The slot objects live as long as this object, so pages can compare them by identity.
   */
  readonly slotInfoArr: readonly RebirthSlotInfo[] = SLOTS.map(id => new RebirthSlotInfo(id));
  #isInitFinished = false;

  get isInitFinished(): boolean {
    return this.#isInitFinished;
  }
  set_isInitFinished(value: boolean): void {
    if (value === this.#isInitFinished) return;
    // The flag must be set before the event, so that slot changes made by listeners raise their
    // own events.
    this.#isInitFinished = value;
    // Going back to false is silent, and the next true raises the event again.
    if (value) App.dispatch(Events.rebirthLoaded);
  }

  // Grade

  get #grade(): number {
    return Player.in?.grade ?? 0;
  }
  get curGradeCfg(): Grade | undefined {
    return Data.getItem('Reincarnate', this.#grade);
  }
  get nextGradeCfg(): Grade | undefined {
    return Data.getItem('Reincarnate', this.#grade + 1);
  }
  get isFullGrade(): boolean {
    // The highest grade is the one without a following row, so a new row extends the range without
    // a change here.
    return !this.nextGradeCfg;
  }
  get curGradeNeedLevel(): number {
    return this.curGradeCfg?.needLevel ?? 0;
  }
  get curGradeNeedExp(): number {
    return this.curGradeCfg?.exp ?? 0;
  }
  get curGradeMaxLevel(): number {
    return this.curGradeCfg?.maxLevel ?? 0;
  }
  get curGradeAttId(): number {
    return this.curGradeCfg?.attId ?? 0;
  }
  get curGradeUseExp(): number {
    return this.curGradeCfg?.useExp ?? 0;
  }
  get curGradeGetVal(): number {
    return this.curGradeCfg?.getVal ?? 0;
  }
  get nextGradeAttId(): number {
    return this.nextGradeCfg?.attId ?? 0;
  }
  get nextGradeDropId(): number {
    return this.nextGradeCfg?.dropId ?? 0;
  }
  get nextGradeDropItemArr(): ItemLike[] {
    return DropGroupUtils.getAllDropItems(this.nextGradeDropId);
  }

  /**
   * Attributes of the current grade. If the grade has none, returns the attributes of the next grade with the
   * value 0.
   */
  get curGradeAtts(): Prop[] {
    const atts = PropUtils.getPropsByRandomAttId(this.curGradeAttId);
    if (atts.length) return atts;
    // Copies each attribute, so the value 0 doesn't reach the source objects.
    return PropUtils.getPropsByRandomAttId(this.nextGradeAttId).map(prop => ({ ...prop, value: 0 }));
  }
  get nextGradeAtts(): Prop[] {
    const atts = PropUtils.getPropsByRandomAttId(this.nextGradeAttId);
    // Falls back to the current attributes when the next grade yields none. `curGradeAtts` doesn't
    // call back here, so the two fallbacks can't loop.
    return atts.length ? atts : this.curGradeAtts;
  }
  get curGradeAbility(): number {
    return AbilityUtils.calculateAttListAbility(this.curGradeAtts);
  }

  // Exchange of experience for cultivation

  get freeExchangeTimes(): number {
    return Data.getSystemParam('REINC_CULTIVATION_CHANGE_COUNT') ?? 0;
  }
  get remainExchangeTimes(): number {
    // With 5 free exchanges and a count of 5, nothing is left. A purchase lowers the count to 4
    // and so gives 1.
    return this.freeExchangeTimes - (Player.in?.cultivateCount ?? 0);
  }
  get buyExchangeTimesMoneyType(): number {
    return Data.getSystemParam('REINC_BUY_CULTIVATE_COST')?.moneyType ?? 0;
  }
  get buyExchangeTimesMoneyNum(): number {
    return Data.getSystemParam('REINC_BUY_CULTIVATE_COST')?.moneyNum ?? 0;
  }
  get buyExchangeTimesMaxTimes(): number {
    return Data.getSystemParam('REINC_BUY_CULTIVATE_MAX_TIMES') ?? 0;
  }

  // Power

  get curEquipBaseAbility(): number {
    return this.slotInfoArr.reduce((sum, { rebirthEquip }) => sum + (rebirthEquip?.ability ?? 0), 0);
  }
  get curClearAbility(): number {
    return this.slotInfoArr.reduce((sum, { propSlotAbility }) => sum + propSlotAbility, 0);
  }
  get curEquipAbility(): number {
    const suit = SuitCon.in?.sysInfo?.getSuitInfoByType(REBIRTH_SUIT);
    // For example, 500 from the pieces, 120 from their attributes and 80 from the suit give 700. A
    // missing suit adds 0.
    return this.curEquipBaseAbility + this.curClearAbility + (suit?.ability ?? 0);
  }
}

classes.register('com.RebirthSysInfo', RebirthSysInfo);
