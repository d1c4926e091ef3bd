/*
 * Turns the player's actions on stoics into requests, and the server's answers into changes of the
 * records below `stoicSysInfo`. An action that costs something is first checked against the
 * records, for example for a full level or a locked slot, and then goes through `pay` or `payAll`,
 * which call the sending function. Answers with a refusal leave the records as they are. From the
 * same records come the red points and the attributes and buffs that the heroes get.
 */
import { Data } from '#data/Data';
import { Feature } from '#data/features';
import { Quality } from '#data/itemKinds';
import type { Prop } from '#data/PropUtils';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { isRefused, refuses } from '#framework/prompts/refusals';
import { classes } from '#platform/core/classes';
import { afterRequests, pauseTaps } from '#platform/core/remote/answers';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { GivenAtts } from '#player/growth/GivenAtts';
import { GrowthCom, holds, times } from '#player/growth/GrowthCom';
import type { RedCheck } from '#player/PlayerCom';
import type { stoicCalls } from './calls';
import type { StoicInfo } from './StoicInfo';
import type { StoicSkillInfo } from './StoicSkillInfo';
import { ENCHANTING } from './StoicStrengthenLevelInfo';
import { StoicSysInfo } from './StoicSysInfo';

/** Codes of red points. */
export const Red = {
  RAISE: 90_100,
  ENCHANT: 90_200,
  ENCHANT_SLOT: 90_201,
  ENCHANT_ONCE: 90_202,
  ENCHANT_FIVE: 90_203,
  STRENGTHEN_WINDOW: 90_204,
  STRENGTHEN: 90_205,
} as const;

interface StoicAtts {
  readonly levelAtts: Prop[];
  readonly strengthenAtts: Prop[];
  /** IDs of the buffs that the stoic's enchantments give. */
  readonly buffIds: readonly number[];
}

/**
 * A buff without a row, or a row without a color, counts as 0. So for an empty slot any offer with
 * a color above 0 is an improvement.
 */
const colorOf = (buffId: number): number => Data.getItem('BuffDataNew', buffId)?.color ?? 0;

/** The player's stoic. The records only change when the server answers. */
export class StoicCon extends GrowthCom implements Handles<typeof stoicCalls> {
  static in: StoicCon | undefined;

  protected override readonly funcId = Feature.STOICS;
  protected override readonly furtherFuncIds = [ENCHANTING];
  protected override readonly redChecks: readonly RedCheck[] = [
    [Red.RAISE, () => this.checkCanUpLevel()],
    [Red.ENCHANT_ONCE, slotId => this.checkCanEnchantByTimes(1, slotId)],
    [Red.ENCHANT_FIVE, slotId => this.checkCanEnchantByTimes(5, slotId)],
    [Red.STRENGTHEN, () => this.checkCanStrength()],
  ];
  readonly #stoicAtt = new GivenAtts<StoicAtts>(
    this,
    { levelAtts: 'Stc_id_{0}_lv_{1}', strengthenAtts: 'Stc_id_{0}_sten_{1}' },
    { buffIds: 'Stc_id_{0}_bf_{1}' },
  );
  protected override readonly given = [this.#stoicAtt];
  /**
   * Whether an enchanting request waits for its answer. Another request would discard offers that the player hasn't
   * seen.
   */
  #isEnchanting = false;
  #stoicSysInfo: StoicSysInfo | undefined;

  get stoicSysInfo(): StoicSysInfo {
    // Created at the first access and then kept, so everyone who asks gets the same records.
    return (this.#stoicSysInfo ??= new StoicSysInfo());
  }

  /**
   * Returns `undefined` for an ID without a record. The callers then stop without a message.
   */
  #stoic(id: number): StoicInfo | undefined {
    return this.stoicSysInfo.getStoicInfoById(id);
  }

  // Red points

  get #activeStoic(): StoicInfo | undefined {
    // Red points concern only the current stoic, and only if it is active. Otherwise this is
    // `undefined`, and each of the checks below returns false.
    const stoic = this.stoicSysInfo.curStoicInfo;
    return stoic?.isActive ? stoic : undefined;
  }

  checkCanUpLevel(): boolean {
    const level = this.#activeStoic?.levelInfo;
    if (!level || level.isFullLevel) return false;
    const { moneyType, moneyNum, consumeType, consumeNumber } = level;
    // Both the money and the items for a single step must be there.
    return this.owner.checkCurrencyEnough(moneyType, moneyNum) && holds(consumeType, consumeNumber);
  }
  /**
   * The items must cover all `count` enchantments: at 3 items each, the check for five needs 15.
   * Locked slots never get a red point.
   */
  checkCanEnchantByTimes(count: number, slotId: number): boolean {
    const module = this.#activeStoic?.enchantModuleInfo;
    if (!module?.getSkillInfoBySlotId(slotId)?.isUnlock) return false;
    return holds(module.levelInfo.consumeItem, count * module.levelInfo.consumeNumber);
  }
  checkCanStrength(): boolean {
    const level = this.#activeStoic?.enchantModuleInfo.strengthenInfo;
    return !!level?.isOpen && !level.isFullLevel && holds(level.consumeItem, level.consumeNumber);
  }

  // Requests to the server

  stoicLvUp(id: number, autoBuy = false): void {
    const level = this.#stoic(id)?.levelInfo;
    // `refuses` takes a condition with the message for it. If the condition holds, it shows the
    // message and returns true, so nothing is sent.
    if (!level || refuses([level.isFullLevel, 'common_max_lv'])) return;
    const asking = { key: 'stoicLvUp', action: 'stoic_up_level_desc', autoBuy };
    this.pay(
      () => level.price,
      asking,
      buys => this.owner.hall.stoicLvUp(id, buys),
    );
  }

  stoicLvUpAll(id: number, autoBuy = false): void {
    const level = this.#stoic(id)?.levelInfo;
    if (!level || refuses([level.isFullLevel, 'common_max_lv'])) return;
    const asking = { key: 'stoicLvUpAll', action: 'stoic_up_level_desc', autoBuy };
    // One affordable step is enough to send the request. Otherwise the player is offered the
    // material for the rest of the level, which is why both prices are passed.
    this.payAll(
      level.price,
      () => level.restPrice,
      asking,
      buys => this.owner.hall.stoicLvUpAll(id, buys),
    );
  }

  stoicFmLvUp(id: number, autoBuy: boolean, slotId: number): void {
    this.#enchant(id, slotId, 1, autoBuy, buys => this.owner.hall.stoicFmLvUp(id, buys, slotId));
  }
  stoicFmLvUp5(id: number, autoBuy: boolean, slotId: number): void {
    this.#enchant(id, slotId, 5, autoBuy, buys => this.owner.hall.stoicFmLvUp5(id, buys, slotId));
  }

  /**
   * Common path for one and for five enchantments. The callers differ only in `count`, which
   * multiplies the price, and in the request that `send` makes.
   */
  #enchant(id: number, slotId: number, count: number, autoBuy: boolean, send: (buys: 0 | 1) => void): void {
    const module = this.#stoic(id)?.enchantModuleInfo;
    const slot = module?.getSkillInfoBySlotId(slotId);
    // The order matters: the message about a locked slot appears only if the slot exists and no
    // request is waiting. The other cases end silently.
    if (this.#isEnchanting || !module || !slot || refuses([!slot.isUnlock, 'stoic_enchant_lock'])) return;
    // Runs at once or after the player has agreed to the question. The price is computed inside,
    // so it belongs to the enchant level at that moment.
    const go = () => {
      const price = times(module.levelInfo.price, count);
      // Requests for one and for five enchantments use the same key. So "Don't ask again" applies to both.
      this.pay(price, { key: 'stoicFmLvUp', autoBuy }, buys => {
        // Set only when the request really goes out. If the player declines the question or the
        // purchase, enchanting doesn't stay blocked.
        this.#isEnchanting = true;
        pauseTaps();
        send(buys);
        // The wait ends here and not in `#onEnchanted`, which returns early on a refusal. If the
        // flag were cleared after that return, a refused request would block enchanting for good.
        afterRequests(() => {
          this.#isEnchanting = false;
        });
      });
    };
    const warning = warningOf(slot);
    if (warning) Prompt.confirm(Msg.getPHE(warning), null, null, go);
    else go();
  }

  stoicSelectFmSlot(id: number, slotId: number, index: number): void {
    const slot = this.#stoic(id)?.enchantModuleInfo.getSkillInfoBySlotId(slotId);
    // While an enchanting request waits, its answer may replace the offers, and `index` would then
    // mean a different buff than the one the player saw.
    if (this.#isEnchanting || !slot || refuses([!slot.isUnlock, 'stoic_enchant_lock'])) return;
    // `index` counts from 1. A position without an offer sends nothing.
    if (slot.tempBuffIdArr[index - 1]) this.owner.hall.stoicSelectFmSlot(id, slotId, index);
  }

  stoicFmeLvUp(id: number, autoBuy = false): void {
    const level = this.#toStrengthen(id);
    if (!level) return;
    const asking = { key: 'stoicFmeLvUp', action: 'stoic_up_strenthen_level_desc', autoBuy };
    this.pay(
      () => level.price,
      asking,
      buys => this.owner.hall.stoicFmeLvUp(id, buys),
    );
  }

  stoicFmeLvUpAll(id: number, autoBuy = false): void {
    const level = this.#toStrengthen(id);
    if (!level) return;
    const asking = { key: 'stoicFmeLvUpAll', action: 'stoic_up_strenthen_level_desc', autoBuy };
    this.payAll(
      level.price,
      () => level.restPrice,
      asking,
      buys => this.owner.hall.stoicFmeLvUpAll(id, buys),
    );
  }

  /**
   * Returns the strengthening level only if it can be raised now, and otherwise shows why not.
   * Being closed is checked before the full level, so the player first learns how many stars are
   * needed.
   */
  #toStrengthen(id: number) {
    const level = this.#stoic(id)?.enchantModuleInfo.strengthenInfo;
    if (!level) return undefined;
    const { isOpen, isFullLevel, needStarNum } = level;
    if (!isOpen) {
      Prompt.msgId('stoic_enchant_strenthen_not_open', needStarNum);
      return undefined;
    }
    return refuses([isFullLevel, 'common_max_lv']) ? undefined : level;
  }

  /** Unused in this project, but kept for extensions. */
  reqBattleStoic(id: number): void {
    if (this.#stoic(id)) this.owner.hall.reqBattleStoic(id);
  }

  changeStoicImage(id: number, imgId: number): void {
    const stoic = this.#stoic(id);
    // The number of an image is the level that it belongs to: image 6 needs at least level 6.
    if (!stoic || refuses([imgId > stoic.level, 'stoic_level_unenough'])) return;
    this.owner.hall.changeStoicImage(id, imgId);
  }

  // Answers of the server

  onLoadStoicInfo(stoics: readonly Struct<'StoicState'>[]): void {
    for (const state of stoics) {
      const stoic = this.#stoic(state.stoicId);
      // A stoic that the client has no record for is skipped, and the rest are still loaded.
      if (!stoic) continue;
      const { levelInfo, enchantModuleInfo } = stoic;
      levelInfo.setLevelAndExp(state.stoicLv, state.exp, state.tempExp);
      stoic.set_showImgId(state.imgId);
      enchantModuleInfo.levelInfo.setLevelAndExp(state.fmlv, state.fmexp);
      enchantModuleInfo.strengthenInfo.setLevelAndExp(state.fmelv, state.fmeexp);
      // Slots that the server doesn't list keep what they have.
      for (const { slotId, buffId, tempBuffList } of state.slots) {
        const slot = enchantModuleInfo.getSkillInfoBySlotId(slotId);
        slot?.set_buffId(buffId);
        slot?.set_tempBuffIdArr(tempBuffList);
      }
    }
    // Must follow the loop, so that whoever reacts to the end of loading finds all records filled.
    // The attributes and red points below are computed from them too.
    this.stoicSysInfo.set_isInitFinished(true);
    this.refreshAllHero();
    this.triggerRedTip();
  }

  onStoicLvUp(ret: number, { stoicId, stoicLv, exp, tempExp }: Struct<'StoicLevel'>): void {
    if (isRefused(ret)) return;
    // If the level is new, this also leads to the request for its look, before the event for the
    // raised level.
    this.#stoic(stoicId)?.levelInfo.setLevelAndExp(stoicLv, exp, tempExp);
    this.triggerRedTip();
  }

  onStoicFmLvUp(
    ret: number,
    state: Struct<'StoicEnchant'>,
    _autoBuy: number,
    _ingot: number,
    _bindIngot: number,
    slotId: number,
    buffId: number,
  ): void {
    // Wrapped in a list, so that a single enchantment is handled like five: as offers from which
    // the player must still choose.
    this.#onEnchanted(ret, state, slotId, [buffId]);
  }
  onStoicFmLvUp5(
    ret: number,
    state: Struct<'StoicEnchant'>,
    _autoBuy: number,
    _ingot: number,
    _bindIngot: number,
    slotId: number,
    buffIds: readonly number[],
  ): void {
    this.#onEnchanted(ret, state, slotId, buffIds);
  }

  #onEnchanted(
    ret: number,
    { stoicId, fmlv, fmexp }: Struct<'StoicEnchant'>,
    slotId: number,
    buffIds: readonly number[],
  ): void {
    if (isRefused(ret)) return;
    const module = this.#stoic(stoicId)?.enchantModuleInfo;
    // Set before the slot is looked up, so the experience counts even if the slot is unknown.
    module?.levelInfo.setLevelAndExp(fmlv, fmexp);
    const slot = module?.getSkillInfoBySlotId(slotId);
    if (!slot) return;
    // Replaces the earlier offers instead of adding to them. The slot's own buff stays until the
    // player selects an offer.
    slot.set_tempBuffIdArr(buffIds);
    this.triggerRedTip();
  }

  onStoicSelectFmSlot(ret: number, id: number, slotId: number, _index: number, buffId: number): void {
    if (isRefused(ret)) return;
    const slot = this.#stoic(id)?.enchantModuleInfo.getSkillInfoBySlotId(slotId);
    // Selecting one offer uses up the others as well. The new buff is taken from the answer and
    // not looked up by position among the offers.
    slot?.set_tempBuffIdArr([]);
    slot?.set_buffId(buffId);
  }

  onStoicFmeLvUp(ret: number, { stoicId, fmelv, fmeexp }: Struct<'StoicStrengthen'>): void {
    if (isRefused(ret)) return;
    this.#stoic(stoicId)?.enchantModuleInfo.strengthenInfo.setLevelAndExp(fmelv, fmeexp);
    this.triggerRedTip();
  }

  onBattleStoic(ret: number, id: number): void {
    if (!isRefused(ret)) this.stoicSysInfo.set_upStoicId(id);
  }

  onChangeStoicImage(ret: number, id: number, gradeLv: number): void {
    if (!isRefused(ret)) this.#stoic(id)?.set_showImgId(gradeLv);
  }

  // Attributes of the heroes

  override onPropsAdd(): void {
    // Covers all stoics under their IDs, while `updateStoicPropById` exchanges the share of a
    // single one. Both use `#attsOf`, so they can't disagree about what a stoic gives.
    for (const stoic of this.stoicSysInfo.stoicInfoArr) this.#stoicAtt.keep(this.#attsOf(stoic), stoic.id);
  }

  updateStoicPropById(id: number): void {
    this.#stoicAtt.replace(this.#attsOf(this.#stoic(id)), id);
  }

  #attsOf(stoic: StoicInfo | undefined): StoicAtts | undefined {
    // Without a record, or while the stoics are closed, there is nothing to give.
    if (!stoic || !this.isOpen(false)) return undefined;
    // `skillInfoArr` is empty while enchanting is closed, so no buffs are given then, even if the
    // slots have some.
    const { levelInfo, enchantModuleInfo } = stoic;
    return {
      levelAtts: levelInfo.curAtts,
      strengthenAtts: enchantModuleInfo.curAtts,
      buffIds: enchantModuleInfo.skillInfoArr.map(({ buffId }) => buffId),
    };
  }
}

/**
 * Enchanting discards the offered enchantments. If one of them is rare, or better than the slot's enchantment, returns
 * the message ID of the question that the player must answer first.
 */
function warningOf({ buffId, tempBuffIdArr }: StoicSkillInfo): string | undefined {
  // Offers are checked in order, and the first one that fits decides the question. With 5 in the
  // slot, an offered 3 passes and a following 6 asks about better quality.
  const kept = colorOf(buffId);
  for (const offered of tempBuffIdArr) {
    const color = colorOf(offered);
    if (color > kept) return 'stoic_enchant_better_quality';
    // Only offers that are no better than the slot's buff get here. So this matters when the slot
    // itself is above red, for example with 7 in the slot and 7 offered.
    if (color > Quality.RED) return 'stoic_enchant_quality_over_red';
  }
  return undefined;
}

classes.register('com.StoicCon', StoicCon);
