/*
 * Checks the player's rebirth actions, sends them to the server through `owner.hall`, and applies
 * the answers to the shared `RebirthSysInfo`. An action method tests its conditions locally first;
 * the `on…` method for its answer stops if the result code is a refusal and otherwise updates the
 * slots where needed and rechecks the red points. `onLoadReincarnationInfos` fills the slots with
 * the initial data, after which single changes arrive one slot at a time. `#isDrawing` and
 * `#locking` keep rerolls, locks and replacements from overlapping while requests are unanswered.
 * The attributes of the grade and of the slots reach the hero through `GivenAtts`.
 */
import { BAG_BUTTON } from '#data/ItemFromID_D';
import { ItemUtils } from '#data/ItemUtils';
import { EquipKind } from '#data/itemKinds';
import { Item } from '#data/items';
import type { Prop } from '#data/PropUtils';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { isRefused, refuses } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { afterRequests, pauseTaps } from '#platform/core/remote/answers';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { StringUtils } from '#platform/core/StringUtils';
import { BagItems } from '#player/bag/BagItems';
import { wearOnce } from '#player/bag/wearOnce';
import { GivenAtts } from '#player/growth/GivenAtts';
import { GrowthCom, holds } from '#player/growth/GrowthCom';
import type { Equip } from '#player/items/Equip';
import type { Item as BagItem } from '#player/items/Item';
import { Player } from '#player/Player';
import type { RedCheck } from '#player/PlayerCom';
import { SuitCon } from '#player/suits/SuitCon';
import { RedManager } from '#ui/red/RedManager';
import type { rebirthCalls } from './calls';
import type { AttState } from './RebirthPropSlotInfo';
import type { RebirthSlotInfo } from './RebirthSlotInfo';
import { REBIRTH_SUIT, RebirthSysInfo } from './RebirthSysInfo';

/** Codes of red points. */
export const Red = {
  GRADE: 30_703,
  EXCHANGE: 30_704,
  DRAW: 30_706,
  WEAR: 30_707,
  RAISE: 30_708,
  WEAR_SLOT: 30_710,
} as const;

type Drops = readonly Struct<'ItemInfo'>[];

/**
 * What one slot gives to the hero. The property names must match the keys of the name patterns in
 * `#equipAtt`.
 */
interface SlotAtts {
  readonly baseAtts: Prop[];
  readonly specialAtts: Prop[];
}

/** Difference between the equipment part of a slot (11 and above) and the ID of the slot (1 and above). */
const BEFORE_FIRST_PART = 10;
/**
 * Kind of equipment change that puts a piece on. Every other kind empties the slot.
 */
const WORN = 1;
/**
 * Returned by `checkSlotEquipCanChange` if the player can't equip anything better, but the bag contains
 * equipment for a higher rebirth grade.
 */
const BLOCKED = 'blocked';

/**
 * Only announces the IDs of the items, with the bag button as the target. It doesn't add anything
 * to the bag. The spread makes a mutable copy, because the list of drops is readonly.
 */
const flyToBag = (drops: Drops) =>
  App.dispatch(Events.itemsFly, {
    itemIds: ItemUtils.decodeDropItems([...drops]).map(({ id }) => id),
    toUI: BAG_BUTTON,
  });

/**
 * Rebirth grades and rebirth equipment of the player. Each rebirth grade raises the player's maximum level.
 */
export class RebirthCon extends GrowthCom implements Handles<typeof rebirthCalls> {
  /**
   * Can be undefined, so views read it with `?.` or return early.
   */
  static in: RebirthCon | undefined;

  protected override readonly funcId = 10_050;
  /**
   * The checks for single slots get the slot ID that a view passes when it binds the red point. An
   * unknown ID gives no slot, and the check is then false. WEAR covers all slots together and is
   * true as soon as one slot has a better piece in the bag.
   */
  protected override readonly redChecks: readonly RedCheck[] = [
    [Red.GRADE, () => this.#canUpGrade],
    [Red.EXCHANGE, () => this.#canExchange],
    [Red.WEAR, () => this.sysInfo.slotInfoArr.some(slot => this.#hasBetter(slot))],
    [Red.RAISE, id => this.#canUpLevel(this.#slot(id))],
    [Red.WEAR_SLOT, id => this.#hasBetter(this.#slot(id))],
    [Red.DRAW, id => this.#canClear(this.#slot(id))],
  ];
  readonly #gradeAtt = new GivenAtts<{ atts: Prop[] }>(this, { atts: 'RebC_lv_{0}' });
  /**
   * Kept by slot: `keep` and `replace` get the slot ID as their last argument, so a change of
   * equipment passes on the attributes of one slot only.
   */
  readonly #equipAtt = new GivenAtts<SlotAtts>(this, {
    baseAtts: 'RebC_sId_{0}_base_{1}',
    specialAtts: 'RebC_sId_{0}_spec_{1}',
  });
  /**
   * Must stay below the two fields it lists. Field initializers run from top to bottom, and
   * reading a private field before its own initializer has run throws an error.
   */
  protected override readonly given = [this.#gradeAtt, this.#equipAtt];
  #sysInfo: RebirthSysInfo | undefined;
  #isPromptExchange = true;
  /**
   * True until the server has answered a request for a reroll. Until then, the player can't accept rerolled
   * attributes.
   */
  #isDrawing = false;
  /** Number of unanswered requests to lock or unlock an attribute. They change the price of a reroll. */
  #locking = 0;

  /**
   * Creates the state on first use and then returns the same object, so views and handlers share
   * the same slots.
   */
  get sysInfo(): RebirthSysInfo {
    return (this.#sysInfo ??= new RebirthSysInfo());
  }
  #slot(id: number): RebirthSlotInfo | undefined {
    return this.sysInfo.getSlotInfoBySlotId(id);
  }

  /**
   * True if a red point reminds the player that experience can be exchanged for cultivation. The setting
   * isn't saved.
   */
  get isPromptExchange(): boolean {
    return this.#isPromptExchange;
  }
  /**
   * Returns early if nothing changes. Otherwise the red point for exchanges has to be checked
   * again, because `#canExchange` depends on this setting.
   */
  set_isPromptExchange(value: boolean): void {
    if (value === this.#isPromptExchange) return;
    this.#isPromptExchange = value;
    RedManager.addCheckType(Red.EXCHANGE);
  }

  // Red points

  get #canUpGrade(): boolean {
    // These are the conditions of `upGradeLv`, but tested without a message. Reaching the exact
    // value is enough: with a required level of 80, level 80 passes and level 79 doesn't.
    const { isFullGrade, curGradeNeedLevel, curGradeNeedExp } = this.sysInfo;
    const { level, cultivationVal } = this.owner;
    return !isFullGrade && level >= curGradeNeedLevel && cultivationVal >= curGradeNeedExp;
  }
  /**
   * The setting silences only the red point. `changeCultivation` doesn't look at it, so the player
   * can still exchange.
   */
  get #canExchange(): boolean {
    const { isFullGrade, remainExchangeTimes, curGradeUseExp } = this.sysInfo;
    return (
      !isFullGrade && this.isPromptExchange && remainExchangeTimes > 0 && this.owner.exp >= curGradeUseExp
    );
  }
  /**
   * False if there is no next piece, or if that piece needs a higher grade than the player has.
   * Only items and currency that the player already owns count here, not what automatic buying
   * could add.
   */
  #canUpLevel(slot: RebirthSlotInfo | undefined): boolean {
    const next = slot?.nextRebirthEquip;
    if (!slot || !next || this.owner.grade < next.equipConditionGrade) return false;
    const { curCostItem, curCostItemNum, curCostCurrency, curCostCurrencyNum } = slot.levelModuleInfo;
    return holds(curCostItem, curCostItemNum) && this.#owns(curCostCurrency, curCostCurrencyNum);
  }
  /**
   * A reroll has two costs: the item, and the currency for locked attributes. Both must be
   * covered, and the slot must hold equipment.
   */
  #canClear(slot: RebirthSlotInfo | undefined): boolean {
    return (
      !!slot?.rebirthEquip &&
      holds(slot.clearItemId, slot.clearItemNum) &&
      this.#owns(slot.propLockMoneyType, slot.propLockMoneyNum)
    );
  }
  /**
   * A price of 0 is met without looking up the currency. If there is no player, the balance counts
   * as 0, so a price above 0 isn't met.
   */
  #owns(currency: number, num: number): boolean {
    return !num || (Player.in?.ownCurrencyNum(currency) ?? 0) >= num;
  }
  /**
   * Tests for an object, because the result can also be the string "blocked". That string is
   * truthy, but there is nothing to wear.
   */
  #hasBetter(slot: RebirthSlotInfo | undefined): boolean {
    return typeof this.checkSlotEquipCanChange(slot) === 'object';
  }

  // Grades

  upGradeLv(): void {
    if (!this.isOpen()) return;
    const { isFullGrade, curGradeNeedExp, curGradeNeedLevel } = this.sysInfo;
    const { cultivationVal, level } = this.owner;
    const isImpossible = refuses(
      [isFullGrade, 'rebirth_grade_max'],
      [cultivationVal < curGradeNeedExp, 'rebirth_no_cultivation'],
      [level < curGradeNeedLevel, 'sys_player_lv'],
    );
    // Changes nothing locally. The answer arrives in `onUpGradeLv`.
    if (!isImpossible) this.owner.hall.upGradeLv();
  }

  /**
   * Asks for `count` exchanges of experience for cultivation. With `prompt` set to false, the same
   * conditions apply but a failure stays silent.
   */
  changeCultivation(count: number, prompt = true): void {
    if (!this.isOpen()) return;
    const { remainExchangeTimes, curGradeUseExp } = this.sysInfo;
    const reasons = [
      [remainExchangeTimes < count, 'rebirth_no_exc_num'],
      [this.owner.exp < curGradeUseExp, 'rebirth_no_exc_exp'],
    ] as const;
    // Both branches use the same list of reasons, so a silent call is stopped by the same
    // conditions as one with messages.
    if (prompt ? refuses(...reasons) : reasons.some(([isSo]) => isSo)) return;
    this.owner.hall.changeCultivation(count);
  }

  /**
   * The price is currency only, which is why the item and its number are 0. The request is passed
   * to `pay` as a callback and isn't sent until `pay` calls it.
   */
  buyCultivateCount(): void {
    if (!this.isOpen()) return;
    const { buyExchangeTimesMoneyType: moneyType, buyExchangeTimesMoneyNum: moneyNum } = this.sysInfo;
    const asking = { key: 'buyCultivateCount', action: 'rebirth_buy_exchange_times' };
    this.pay({ itemId: 0, num: 0, moneyType, moneyNum }, asking, () => this.owner.hall.buyCultivateCount());
  }

  onUpGradeLv(ret: number, drops: Drops): void {
    if (isRefused(ret)) return;
    flyToBag(drops);
    this.triggerRedTip();
  }
  /**
   * The answer carries just a result code, so there are no values to store here, only red points
   * to check again.
   */
  onChangeCultivation(ret: number): void {
    if (!isRefused(ret)) this.triggerRedTip();
  }
  onBuyCultivateCount(ret: number): void {
    if (!isRefused(ret)) this.triggerRedTip();
  }

  // Equipment

  useReincarnationEquip(slotId: number, idx: number): void {
    // `equip` is false or undefined if the feature is locked, the slot is unknown or the bag
    // position is empty. A piece of another kind or for a higher grade is ignored too, without a
    // message.
    const equip = this.isOpen() && this.#slot(slotId) && BagItems.in?.getItemByIdx(idx);
    if (!equip || equip.subType !== EquipKind.REBIRTH || equip.equipConditionGrade > this.owner.grade) return;
    wearOnce(idx, () => this.owner.hall.useReincarnationEquip(slotId, idx));
  }

  /**
   * Returns better equipment for a slot from the bag. If the player can't use any, but the bag contains
   * equipment for a higher rebirth grade, returns "blocked".
   */
  checkSlotEquipCanChange(
    slot: RebirthSlotInfo | undefined,
    prompt = false,
  ): Equip | typeof BLOCKED | undefined {
    if (!slot) return undefined;
    let isBlocked = false;
    // Returns the first suitable piece in the order of the bag. With a worn ability of 500 and
    // allowed pieces of 450, 620 and 800 in that order, the result is the piece with 620. An empty
    // slot accepts the first piece that the player's grade allows.
    for (const piece of BagItems.in?.getEquipsByEquipPart(slot.slotId + BEFORE_FIRST_PART) ?? []) {
      if (piece.equipConditionGrade > this.owner.grade) {
        isBlocked = true;
        if (prompt) Prompt.msgId('rebirth_grade_not_enough');
      } else if (!slot.rebirthEquip || piece.ability > slot.rebirthEquip.ability) return piece as Equip;
    }
    // Decided only after the whole loop, so a wearable piece further back in the bag takes
    // precedence over a blocked one before it.
    return isBlocked ? BLOCKED : undefined;
  }

  autoWearEquip(): void {
    // Searches for all slots before the first request is sent, so the choices are based on the
    // same bag and the same worn equipment.
    const found = this.sysInfo.slotInfoArr.map(
      slot => [slot.slotId, this.checkSlotEquipCanChange(slot, true)] as const,
    );
    for (const [slotId, piece] of found)
      if (typeof piece === 'object') this.useReincarnationEquip(slotId, piece.idx);
    // "blocked" counts as found here, because the search has already shown the message about the
    // grade. This message is left for the case that no slot has any candidate.
    if (!found.some(([, piece]) => piece)) Prompt.msgId('rebirth_no_equip_to_wear');
  }

  upReincarnationEquip(slotId: number, autoBuy = false): void {
    const slot = this.isOpen() ? this.#slot(slotId) : undefined;
    const next = slot?.nextRebirthEquip;
    if (!slot || !next) return;
    const asking = { key: 'upReincarnationEquip', action: 'rebirth_up_level_equip', autoBuy };
    // The grade is checked in the callback, after `pay` has dealt with the price but before the
    // request. If the player has grade 3 and the next piece needs grade 4, a message names grade 4
    // and nothing is sent.
    this.pay(slot.levelModuleInfo.price, asking, buys => {
      const { equipConditionGrade } = next;
      if (this.owner.grade < equipConditionGrade)
        Prompt.msgId('rebirth_player_level_not_enough', equipConditionGrade);
      else this.owner.hall.upReincarnationEquip(slotId, buys);
    });
  }

  /** Dismantles items. Ignores items that yield nothing, and items that are no longer at their bag position. */
  reincarnationResolve(items: readonly BagItem[]): void {
    if (!this.isOpen()) return;
    const toResolve = items.filter(item => item.decomposeDropId && BagItems.in?.holds(item));
    // Sends the ID and number along with the bag position. A missing `extra` becomes null, because
    // JSON has no undefined.
    this.owner.hall.reincarnationResolve(
      toResolve.map(({ idx, id, num, extra }) => ({
        idx,
        id,
        num,
        extra: StringUtils.formatJson(extra ?? null),
      })),
    );
  }

  /**
   * The item object is built from the ID and `extra`. The slot must be set before the suit and the
   * red points are updated, since the checks read the worn piece.
   */
  onReincarnationEquipsChange(kind: number, slotId: number, itemId: number, extra: string): void {
    this.#slot(slotId)?.set_rebirthEquip(
      kind === WORN ? (Item.getItemObject(0, itemId, 1, extra) as Equip | undefined) : undefined,
    );
    this.#countSuit();
    this.triggerRedTip();
  }
  onReincarnationResolve(ret: number, drops: Drops): void {
    if (!isRefused(ret)) flyToBag(drops);
  }

  // Attribute slots, and the initial data of all slots

  reincarnationClear(slotId: number, autoBuy = false): void {
    const slot = this.isOpen() ? this.#slot(slotId) : undefined;
    // While a lock request is unanswered, the price isn't settled yet, so the tap is ignored
    // without a message.
    if (!slot || this.#locking || refuses([!slot.rebirthEquip, 'wear_equip'])) return;
    const asking = { key: 'reincarnationClear', action: 'rebirth_clear_action', autoBuy };
    this.pay(slot.clearPrice, asking, buys => {
      // Set in the callback and not before `pay`. If `pay` never called back, no answer would come
      // to reset the flag, and `replaceSlotAtts` would stay blocked.
      this.#isDrawing = true;
      pauseTaps();
      this.owner.hall.reincarnationClear(slotId, buys);
    });
  }

  /**
   * Accepts the drawn attributes of a slot. It does nothing during a reroll, because the drawn
   * attributes are about to change. If none are drawn, a message appears unless `prompt` is false.
   */
  replaceSlotAtts(slotId: number, prompt = true): void {
    const slot = this.isOpen() ? this.#slot(slotId) : undefined;
    if (!slot || this.#isDrawing) return;
    if (slot.tempPropSlotInfoArr.length) this.owner.hall.replaceSlotAtts(slotId);
    else if (prompt) Prompt.msgId('rebirth_no_exc_clear_props');
  }

  /** Locks or unlocks an attribute slot. At least one attribute slot must stay unlocked. */
  reincarnationLock(slotId: number, attSlotId: number, isLock: boolean): void {
    const slot = this.isOpen() ? this.#slot(slotId) : undefined;
    if (!slot?.getPropSlotById(attSlotId)) return;
    // With 4 attribute slots and 2 locked, 4 − 2 = 2, so one more lock is allowed. With 3 locked,
    // 4 − 3 = 1 and the lock is refused. Unlocking isn't limited.
    const isLastFree = isLock && slot.propSlotMaxNum - slot.propLockNum <= 1;
    if (refuses([isLastFree, 'rebirth_can_not_lock_last_prop'])) return;
    // A counter and not a flag, because requests can overlap. After two quick taps it is 2, and a
    // reroll has to wait until it is back at 0.
    this.#locking++;
    this.owner.hall.reincarnationLock(slotId, attSlotId, isLock);
    afterRequests(() => this.#locking--);
  }

  onReincarnationClear(ret: number, slotId: number, _autoBuy: number, drawn: readonly AttState[]): void {
    // Reset before the refusal check. Otherwise a refused reroll would keep the player from
    // accepting attributes drawn earlier.
    this.#isDrawing = false;
    if (isRefused(ret)) return;
    this.#slot(slotId)?.applyTempProps(drawn);
    this.triggerRedTip();
  }
  /**
   * The answer doesn't contain attributes, so the slot does the replacement itself with the ones
   * it stored in `applyTempProps`.
   */
  onReplaceSlotAtts(ret: number, slotId: number): void {
    if (isRefused(ret)) return;
    this.#slot(slotId)?.replaceProps();
    this.triggerRedTip();
  }
  /**
   * Sets the lock on the current attribute and on the drawn one with the same ID, so that both
   * lists agree. If nothing is drawn, the second call is skipped.
   */
  onReincarnationLock(ret: number, slotId: number, attSlotId: number, isLock: boolean): void {
    if (isRefused(ret)) return;
    const slot = this.#slot(slotId);
    slot?.getPropSlotById(attSlotId)?.set_isLock(isLock);
    slot?.getTempPropSlotById(attSlotId)?.set_isLock(isLock);
    this.triggerRedTip();
  }

  onLoadReincarnationInfos(
    equips: readonly Struct<'RebirthEquip'>[],
    atts: readonly Struct<'RebirthAtts'>[],
    drawn: readonly Struct<'RebirthAtts'>[],
  ): void {
    for (const { slotId, id, extra } of equips)
      this.#slot(slotId)?.set_rebirthEquip(Item.getItemObject(0, id, 1, extra) as Equip | undefined);
    for (const { slotId, attSlots } of atts) this.#slot(slotId)?.applyProps(attSlots);
    for (const { slotId, attSlots } of drawn) this.#slot(slotId)?.applyTempProps(attSlots);
    // Everything from here on reads the slots, so it must come after the three loops. Earlier, the
    // hero, the suit and the red points would be based on partly filled slots.
    this.sysInfo.set_isInitFinished(true);
    this.refreshAllHero();
    this.#countSuit();
    this.triggerRedTip();
  }

  #countSuit(): void {
    SuitCon.in?.sysInfo?.valueChange(REBIRTH_SUIT);
  }

  // Hero attributes. The attributes of the grade are added even if the rebirth feature is locked.

  override onPropsAdd(): void {
    // Passes on the grade and every slot. For a locked feature, `#attsOf` returns undefined, so
    // the slots contribute no attributes.
    this.#gradeAtt.keep({ atts: this.sysInfo.curGradeAtts });
    for (const { slotId } of this.sysInfo.slotInfoArr) this.#equipAtt.keep(this.#attsOf(slotId), slotId);
  }

  updateLevelProp(): void {
    this.#gradeAtt.replace({ atts: this.sysInfo.curGradeAtts });
  }
  /**
   * Call this after the slot has changed, because `#attsOf` reads its current attributes.
   */
  updateEquipPropById(slotId: number): void {
    this.#equipAtt.replace(this.#attsOf(slotId), slotId);
  }

  #attsOf(slotId: number): SlotAtts | undefined {
    const slot = this.isOpen(false) ? this.#slot(slotId) : undefined;
    return slot && { baseAtts: slot.curBaseAtts, specialAtts: slot.curSpecialAtts };
  }
}

classes.register('com.RebirthCon', RebirthCon);
