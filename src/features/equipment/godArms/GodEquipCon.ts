/*
 * Keeps the data of the god equipment slots and stands between the pages and the server. Requests
 * check their conditions first and change no slot themselves. The server's answers are written
 * into the slots, whose setters raise the events and call back updateGodEquipPropById to replace
 * the attributes that the slot gives. The red point checks read the same slots, so answers that
 * change a slot also trigger those checks.
 */
import { CurrencyConstD } from '#data/CurrencyConstD';
import { Feature } from '#data/features';
import { EquipKind } from '#data/itemKinds';
import { Item } from '#data/items';
import type { Prop } from '#data/PropUtils';
import { isRefused, refuses, tellRefusal } from '#framework/prompts/refusals';
import { classes, use } from '#platform/core/classes';
import { pauseTaps } from '#platform/core/remote/answers';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { StringUtils } from '#platform/core/StringUtils';
import { BagItems } from '#player/bag/BagItems';
import { HeroEquips } from '#player/equipment/HeroEquips';
import { GivenAtts } from '#player/growth/GivenAtts';
import { GrowthCom, holds } from '#player/growth/GrowthCom';
import type { Equip } from '#player/items/Equip';
import type { Item as BagItem } from '#player/items/Item';
import { Player } from '#player/Player';
import type { RedCheck } from '#player/PlayerCom';
import { UI } from '#ui/UI';
import { betterDiamonds } from './betterDiamonds';
import type { godArmsCalls } from './calls';
import { GodEquipPropSlotInfo } from './GodEquipPropSlotInfo';
import type { GodEquipSlotInfo } from './GodEquipSlotInfo';
import { GodEquipSysInfo } from './GodEquipSysInfo';

/**
 * `isSo` is true if the reason against the request applies. The values after `msgId` belong to its
 * message, as the required level does in upHeroEquip.
 */
type Reason = readonly [isSo: boolean, msgId: string, ...values: unknown[]];

/**
 * The field names must match the keys of the patterns in `_godEquipAtt`.
 */
interface SlotAtts {
  readonly specialAtt: Prop[];
  readonly gradeAtt: Prop[];
}

/** Codes of red points. Those of the slots differ from page to page. */
export const Red = {
  LEVEL_SLOT: 30_603,
  ATTRIBUTE_SLOT: 30_604,
  GRADE_SLOT: 30_605,
  LEVEL: 30_606,
  REROLL: 30_607,
  REFINE: 30_608,
  GRADE: 30_609,
  DIAMOND: 30_610,
  DIAMOND_SLOT: 30_611,
} as const;

// Values of `kind` in `onHeroEquipsChange`.
const WORN = 1;
const TAKEN_OFF = 2;

/**
 * Reduces an item to the fields that the server gets for a grade upgrade or for resolving. A
 * missing `extra` is formatted as null.
 */
const infoOf = ({ idx, id, num, extra }: BagItem) => ({
  idx,
  id,
  num,
  extra: StringUtils.formatJson(extra ?? null),
});

/** Returns the items that are still in the bag. */
export const stillThere = <T extends BagItem>(items: readonly T[]): T[] =>
  items.filter(item => BagItems.in?.holds(item));

/** Component for god equipment, and for the grades and attributes of its slots. */
export class GodEquipCon extends GrowthCom implements Handles<typeof godArmsCalls> {
  static in: GodEquipCon | undefined;

  protected override readonly funcId = Feature.GOD_ARMS;
  /**
   * Each check takes the ID of a slot. The codes that end in _SLOT have no check in this list.
   */
  protected override readonly redChecks: readonly RedCheck[] = [
    [Red.LEVEL, id => this.checkCanUpLevelBySlotId(id)],
    [Red.REROLL, id => this.checkCanClearTypeBySlotId(id)],
    [Red.REFINE, id => this.checkCanClearAttsBySlotId(id)],
    [Red.GRADE, id => this.checkCanUpGradeBySlotId(id)],
    [Red.DIAMOND, id => this.checkCanUpDiamondBySlotId(id)],
  ];
  /**
   * Special and grade attributes have different key patterns, so the same attribute from both
   * sources in one slot does not share a key. This field must stay above `given`, whose
   * initialiser reads it, because fields are initialised from top to bottom.
   */
  private readonly _godEquipAtt = new GivenAtts<SlotAtts>(
    this,
    { specialAtt: 'GodE_sId_{0}_spec_{1}', gradeAtt: 'GodE_sId_{0}_gra_{1}' },
    {},
    'onGodEquipPropsAdd has atts',
  );
  protected override readonly given = [this._godEquipAtt];
  #sysInfo: GodEquipSysInfo | undefined;

  get sysInfo(): GodEquipSysInfo {
    // Created on first access and then kept, so requests, answers and pages work on the same
    // slots.
    return (this.#sysInfo ??= new GodEquipSysInfo());
  }
  getTotalAbility(): number {
    return this.sysInfo.getTotalAbility();
  }

  /** Returns the slot. Returns undefined if the slot holds no equipment. */
  #filled(slotId: number): GodEquipSlotInfo | undefined {
    const slot = this.sysInfo.getSlotInfoBySlotId(slotId);
    return slot?.godEquip ? slot : undefined;
  }

  // Red points

  checkCanUpLevelBySlotId(slotId: number): boolean {
    const slot = this.#filled(slotId);
    const next = slot?.nextGodEquip;
    // The level that counts is the one the next equipment demands, not that of the equipment worn
    // now.
    if (!slot || !next || this.owner.level < next.equipConditionLevel) return false;
    const { isFullLevel, curCostItem, curCostItemNum, curCostCurrency, curCostCurrencyNum } =
      slot.levelModuleInfo;
    // If there is no player, the amount counts as 0, which is enough only for an upgrade that
    // costs no currency.
    const owned = Player.in?.ownCurrencyNum(curCostCurrency, true) ?? 0;
    return !isFullLevel && holds(curCostItem, curCostItemNum) && owned >= curCostCurrencyNum;
  }
  checkCanClearTypeBySlotId(slotId: number): boolean {
    const grade = this.#filled(slotId)?.gradeModuleInfo;
    return !!grade && holds(grade.curTypeRefreshItem, grade.curTypeRefreshItemNum);
  }
  checkCanClearAttsBySlotId(slotId: number): boolean {
    const grade = this.#filled(slotId)?.gradeModuleInfo;
    // A slot without attributes counts as full, so it gets no red point for refining either.
    if (!grade || this.checkAttIsFullBySlotId(slotId)) return false;
    return holds(grade.curConsumeItem, grade.curConsumeNumber);
  }
  checkCanUpGradeBySlotId(slotId: number): boolean {
    // For an empty slot the defaults apply, and `isFullGrade = true` alone makes the result false.
    const { isFullGrade = true, curCostItemNum = 0 } = this.#filled(slotId)?.gradeModuleInfo ?? {};
    return !isFullGrade && this.getMaterialArrBySlotId(slotId).length >= curCostItemNum;
  }
  checkCanUpDiamondBySlotId(slotId: number): boolean {
    // The slot only proves that god equipment data is present. The piece to compare is read from
    // HeroEquips.
    const worn = this.#filled(slotId) && HeroEquips.in?.getEquipInfoBySlotId(slotId)?.equip;
    return !!worn && betterDiamonds(worn).some(({ wakeLv }) => use('Plan')?.judgeIsFitPlanId(wakeLv, true));
  }

  /**
   * Returns true if all attributes of the slot are fully refined. Also true if the slot has no attributes.
   */
  checkAttIsFullBySlotId(slotId: number): boolean {
    const slot = this.sysInfo.getSlotInfoBySlotId(slotId);
    // `every` is true for an empty list, which gives the result for slots without attributes. An
    // unknown slot gives false.
    return !!slot && slot.propSlotInfoArr.every(({ isFullPercent }) => isFullPercent);
  }
  /** Returns the equipment that a grade upgrade can consume, the weakest first. */
  getMaterialArrBySlotId(slotId: number): Equip[] {
    // For an unknown slot the list is empty, so nothing passes the filter below. Otherwise a piece
    // must fit both the part of the slot and the item list of its current grade.
    const { curCostItemList = [] } = this.sysInfo.getSlotInfoBySlotId(slotId)?.gradeModuleInfo ?? {};
    const pieces = (BagItems.in?.getItemsBySubType(EquipKind.GOD) ?? []) as Equip[];
    return pieces
      .filter(({ id, equipPart }) => equipPart === slotId && curCostItemList.includes(id))
      .toSorted((a, b) => a.ability - b.ability);
  }

  // Requests

  /**
   * Returns true if one of the reasons against a request applies. If `prompt` is true, shows the first reason
   * that applies.
   */
  #refuses(prompt: boolean, ...reasons: readonly Reason[]): boolean {
    // The callers calculate all reasons before this call, so a later reason must be computable
    // even if an earlier one applies.
    return prompt ? refuses(...reasons) : reasons.some(([isSo]) => isSo);
  }

  /** Returns the slot that a request changes. Returns undefined if the slot holds no equipment. */
  #toChange(slotId: number, prompt: boolean): GodEquipSlotInfo | undefined {
    const slot = this.#filled(slotId);
    // The result is dropped because the call serves only to show the message. The callers test for
    // undefined themselves.
    this.#refuses(prompt, [!slot, 'equip_no_wear_equip']);
    return slot;
  }

  /**
   * Checks the slot, the next equipment, the level, the material and the currency in this order,
   * and stops at the first that fails. A shortage of material or currency also opens a window
   * where the player can get more.
   */
  upHeroEquip(slotId: number, flag: boolean, isWhole: boolean, prompt = true): void {
    const slot = this.isOpen() ? this.#toChange(slotId, prompt) : undefined;
    const next = slot?.nextGodEquip;
    // An empty slot has already been reported by #toChange. Equipment with no successor ends here
    // without a message.
    if (!next) return;
    const { equipConditionLevel: level } = next;
    // A level equal to the requirement is enough. The level is passed along as a value for the
    // message.
    if (this.#refuses(prompt, [this.owner.level < level, 'equip_god_level_not_enough', level])) return;
    const { curCostItem, curCostItemNum, curCostCurrency, curCostCurrencyNum } = slot.levelModuleInfo;
    const isShort = !holds(curCostItem, curCostItemNum);
    if (this.#refuses(prompt, [isShort, 'common_material_num_not_enough'])) {
      UI.in.openUI('GodArmsResolveWindow');
      return;
    }
    const owned = Player.in?.ownCurrencyNum(curCostCurrency) ?? 0;
    if (this.#refuses(prompt, [owned < curCostCurrencyNum, 'common_currency_not_enough'])) {
      const item = Item.getItemObject(0, CurrencyConstD.getCurrencyItemId(curCostCurrency));
      UI.in.openUI('BuyMaterialWindow', { item });
      return;
    }
    this.owner.hall.upHeroEquip(slotId, flag, isWhole);
  }

  /** Rerolls all attributes of a slot. */
  equipClear(slotId: number, prompt = true): void {
    const slot = this.isOpen() ? this.#toChange(slotId, prompt) : undefined;
    // A slot without attributes has nothing to reroll, so no message is shown and no request is
    // sent.
    if (!slot?.propSlotInfoArr.length) return;
    const { curTypeRefreshItem, curTypeRefreshItemNum } = slot.gradeModuleInfo;
    const isShort = !holds(curTypeRefreshItem, curTypeRefreshItemNum);
    if (this.#refuses(prompt, [isShort, 'common_material_num_not_enough'])) return;
    // Comes after all checks, so a refused request does not pause the taps.
    pauseTaps();
    this.owner.hall.equipClear(slotId);
  }

  /** Refines two randomly chosen attributes of a slot. The server can choose the same attribute twice. */
  attUpClear(slotId: number, isCoin = false, prompt = true): void {
    const slot = this.isOpen() ? this.#toChange(slotId, prompt) : undefined;
    // Must come before the next check. A slot without attributes counts as full and would
    // otherwise be reported as having reached its limit.
    if (!slot?.propSlotInfoArr.length) return;
    if (this.#refuses(prompt, [this.checkAttIsFullBySlotId(slotId), 'equip_clear_lv_max'])) return;
    const { curConsumeItem: itemId, curConsumeNumber: num, curItemMarketId: marketId } = slot.gradeModuleInfo;
    // The request is sent from the callback, with the `buys` that `pay` hands over, and not
    // directly from here.
    this.pay({ itemId, num, marketId }, { key: 'attUpClear', autoBuy: isCoin }, buys =>
      this.owner.hall.attUpClear(slotId, buys),
    );
  }

  /** Requests a grade upgrade that consumes `materials`. Returns true if the request was sent. */
  godUpGrade(slotId: number, materials: readonly BagItem[], prompt = true): boolean {
    const slot = this.isOpen() ? this.#toChange(slotId, prompt) : undefined;
    if (!slot) return false;
    const { isFullGrade, curCostItemList, curCostItemNum } = slot.gradeModuleInfo;
    if (this.#refuses(prompt, [isFullGrade, 'common_grade_max'])) return false;
    // A single piece of the wrong part, or one that the current grade does not accept, rejects the
    // whole request without a message.
    if (materials.some(({ id, equipPart }) => equipPart !== slotId || !curCostItemList.includes(id)))
      return false;
    // A selected piece can have left the bag in the meantime. With a cost of 3 and three selected
    // pieces, one of them gone, two remain and the request is refused.
    const offered = stillThere(materials);
    // The order matters for the message. An empty selection also falls short of any cost above 0,
    // but the player should first hear that nothing is selected.
    const isRefusedHere = this.#refuses(
      prompt,
      [!materials.length, 'equip_god_no_material_selected'],
      [offered.length < curCostItemNum, 'sys_no_item'],
    );
    if (!isRefusedHere) this.owner.hall.godUpGrade(slotId, offered.map(infoOf));
    return !isRefusedHere;
  }

  godEquipResolve(items: readonly BagItem[]): void {
    if (!this.isOpen()) return;
    // Pieces that have left the bag are dropped silently. If none remain, nothing is sent.
    const found = stillThere(items);
    if (found.length) this.owner.hall.godEquipResolve(found.map(infoOf));
  }

  // Answers

  onLoadGodClears(clears: readonly Struct<'PlayerGodClears'>[], opens: readonly number[]): void {
    for (const { slotId, gradeLv, failTimes, atts, mults } of clears) {
      const slot = this.sysInfo.getSlotInfoBySlotId(slotId);
      if (!slot) continue;
      slot.gradeModuleInfo.set_grade(gradeLv);
      slot.gradeModuleInfo.set_failTimes(failTimes);
      atts.forEach((att, place) => {
        // `atts` and `mults` run in parallel. Positions count from 0 and attribute numbers from 1,
        // so position 0 sets attribute 1. A missing count is taken as 0.
        this.#setAtt(slot, place + 1, att, mults[place] ?? 0);
      });
      // Slot IDs count from 1, so slot 3 reads `opens[2]`.
      slot.set_isOpen(!!opens[slotId - 1]);
    }
    // Comes after the loop because the setters raise events only for an initialised slot. The
    // first load therefore does not send one event per value.
    this.sysInfo.set_isInitFinished('slotInfo');
    this.triggerRedTip();
    this.refreshAllHero();
  }

  /** Sets the kind of the attribute `id`. Adds the attribute if the slot doesn't have it yet. */
  #setAtt(slot: GodEquipSlotInfo, id: number, att: number, times?: number): void {
    const known = slot.getPropSlotInfoBySlotId(id);
    if (!known) {
      slot.add_propSlotInfo(new GodEquipPropSlotInfo(slot, id, att, times));
      return;
    }
    // The kind goes first because set_times measures the growth against the maximum of the current
    // kind. If `times` is left out, the stored count stays.
    known.set_index(att);
    if (times !== undefined) known.set_times(times);
  }

  onLoadHeroEquips(equips: readonly Struct<'HeroEquip'>[]): void {
    for (const { slotId, id, extra } of equips) this.#put(slotId, id, extra);
    this.sysInfo.set_isInitFinished('godEquip');
    this.refreshAllHero();
    this.triggerRedTip();
  }

  #put(slotId: number, itemId: number, extra?: string): void {
    // An ID of 0 stands for no equipment and empties the slot.
    const item = itemId ? Item.getItemObject(0, itemId, 1, extra) : undefined;
    this.sysInfo.getSlotInfoBySlotId(slotId)?.set_godEquip(item as Equip | undefined);
  }

  onHeroEquipsChange(kind: number, slotId: number, itemId: number, extra?: string): void {
    // Any other kind leaves the slot as it is, though the red points are still checked.
    if (kind === WORN) this.#put(slotId, itemId, extra);
    else if (kind === TAKEN_OFF) this.#put(slotId, 0);
    this.triggerRedTip();
  }

  onEquipClear(ret: number, slotId: number, atts: readonly number[]): void {
    const slot = this.sysInfo.getSlotInfoBySlotId(slotId);
    if (isRefused(ret) || !slot) return;
    atts.forEach((att, place) => {
      // No count is passed, so a reroll changes the kinds and keeps how often each attribute was
      // refined.
      this.#setAtt(slot, place + 1, att);
    });
    this.triggerRedTip();
  }

  onAttUpClear(ret: number, slotId: number, first: number, second: number): void {
    const slot = this.sysInfo.getSlotInfoBySlotId(slotId);
    if (isRefused(ret) || !slot) return;
    // The set merges equal numbers, so an attribute chosen twice grows in one step and raises one
    // event. Attributes 1 and 3 gain 1 each, while 2 and 2 gives attribute 2 a gain of 2.
    for (const id of new Set([first, second])) {
      const prop = slot.getPropSlotInfoBySlotId(id);
      prop?.set_times(prop.times + (first === second ? 2 : 1));
    }
    this.triggerRedTip();
  }

  onGodUpGrade(ret: number, slotId: number, isSuccess: boolean, atts: readonly number[]): void {
    const slot = this.sysInfo.getSlotInfoBySlotId(slotId);
    if (isRefused(ret) || !slot) return;
    const { gradeModuleInfo } = slot;
    if (isSuccess) {
      // Listeners hear of the new grade before the new attributes exist. Each added attribute then
      // raises its own event.
      gradeModuleInfo.set_grade(gradeModuleInfo.grade + 1);
      gradeModuleInfo.set_failTimes(0);
      // The length is read anew in each round. With two attributes present, the new ones get the
      // numbers 3 and 4.
      for (const att of atts) this.#setAtt(slot, slot.propSlotInfoArr.length + 1, att);
      // The grade itself gives attributes. They must be updated even if the slot has gained no attribute.
      if (!atts.length) this.updateGodEquipPropById(slotId);
    } else gradeModuleInfo.set_failTimes(gradeModuleInfo.failTimes + 1);
    this.triggerRedTip();
  }

  onGodEquipResolve(ret: number): void {
    // Resolving changes no slot, so only a refusal needs handling.
    tellRefusal(ret);
  }

  // Hero attributes

  override onPropsAdd(): void {
    for (const { slotId } of this.sysInfo.slotInfoArr) this._godEquipAtt.keep(this.#attsOf(slotId), slotId);
  }
  /**
   * Slots call this through updateAtts whenever equipment or attributes change, which limits the
   * work to one slot.
   */
  updateGodEquipPropById(slotId: number): void {
    this._godEquipAtt.replace(this.#attsOf(slotId), slotId);
  }
  #attsOf(slotId: number): SlotAtts | undefined {
    // While the feature is not open, a slot yields undefined instead of its attributes.
    const slot = this.isOpen(false) ? this.sysInfo.getSlotInfoBySlotId(slotId) : undefined;
    return slot ? { specialAtt: slot.curSpecialAtts, gradeAtt: slot.curGradeAtts } : undefined;
  }
}

classes.register('com.GodEquipCon', GodEquipCon);
