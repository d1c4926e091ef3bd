/*
 * Asks the server to wear, forge and add stars to equipment, and applies its answers. A request
 * goes out after local checks, and the state of the slots changes only in the `on…` methods. These
 * store new configuration rows first, then raise levels, tell the suits, dispatch an event and
 * have the red points checked again. The answer for a single slot also starts the request for the
 * next one after a pause, so one press can run through the slots. For jewels `isUpGem` spans that
 * whole run and keeps a second one from starting.
 */
import { Data } from '#data/Data';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { classes, use } from '#platform/core/classes';
import { engineTime } from '#platform/core/clock';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { Equip } from '#player/items/index';
import type { RedCheck } from '#player/PlayerCom';
import type { equipCalls } from './calls';
import type { EquipLevelInfo } from './EquipLevelInfo';
import { CAMEO, CASTING, FORGE_KINDS, type ForgeKind, GEM, INTENSIFY } from './forgeKinds';
import type { UpConfig } from './UpConfigs';
import { isOpen, SLOTS, WEARING, WornEquips } from './WornEquips';

/** Forged slots: one after a request for one, else all that have changed. */
interface Forged {
  slotId?: number;
  slotIds?: readonly number[];
}

declare module '#platform/core/App' {
  interface AppEvents {
    /**
     * The `event` of a forge kind picks one of these four. A listener must be ready for either
     * field, since a single rise sends `slotId` and a rise of all sends `slotIds`.
     */
    c117: Forged;
    c118: Forged;
    c119: Forged;
    c120: Forged;
    /** A slot has gained stars. */
    c121: { slotId: number };
  }
}

const STARS = 80011;
/** Sub-types that gain stars: red equipment and that of gods. */
const RISING = [50, 5];

const Red = { AUTO_WEAR: 30101, SLOT: 30110, STAR: 30111, BETTER: 30112 } as const;

/** So long an answer to wearing is waited for. */
const ANSWER_MS = 3000;
/**
 * Pause before the next slot follows, in milliseconds, used when the system parameter is missing
 * or 0.
 */
const UP_MS = 300;
const LAST_SLOT = SLOTS.length;
/**
 * Goes round the slots, which count from 1: 3 gives 4, and 8 gives 8 % 8 + 1 = 1.
 */
const nextSlot = (slotId: number) => (slotId % LAST_SLOT) + 1;

type Levels = readonly Pick<Struct<'SlotLevel'>, 'slotId' | 'lv'>[];

/** Wearing and forging. Nothing changes here before the server has answered. */
export class HeroEquips extends WornEquips implements Handles<typeof equipCalls> {
  static in: HeroEquips | undefined;

  /** Jewels are being raised, or will be in a moment. */
  isUpGem = false;
  /** Pieces in the bag that were asked for, and when. */
  readonly #asked = new WeakMap<Equip, number>();
  /**
   * Checks with a `slotId` answer for one slot, the others for the equipment as a whole. The forge
   * checks pass false for `prompt`, so that testing a red point shows the player no message.
   */
  protected override readonly redChecks: readonly RedCheck[] = [
    [Red.BETTER, (slotId: number) => !!this.checkSlotEquipCanChange(slotId)],
    [Red.AUTO_WEAR, () => this.checkAutoWearEquip()],
    [Red.STAR, (slotId: number) => this.canEquipStarLv(slotId)],
    ...FORGE_KINDS.map((kind): RedCheck => [kind.redPoint, () => this.anyCanUp(kind, false)]),
  ];

  override triggerRedTip(): void {
    const forging = FORGE_KINDS.map(({ redPoint }) => redPoint);
    for (const code of [...forging, Red.SLOT, Red.STAR, Red.AUTO_WEAR]) use('RedManager')?.addCheckType(code);
  }

  // Wearing

  /** Wears what lies in a place of the bag. True once it is asked for. */
  useEquip(slotId: number, idx: number, prompt = true): boolean {
    if (!isOpen(WEARING, prompt)) return false;
    const equip = use('BagItems')?.getItemByIdx(idx);
    // The place may be empty or hold an item that isn't equipment.
    if (!(equip instanceof Equip)) return false;
    if (!equip.canUse) {
      if (prompt) Prompt.msgId('please_let_player_level_up');
      return false;
    }
    // The request names only the place, where the piece that was worn will lie: a second one would put that back on.
    const now = engineTime();
    // The time is kept for the piece and not for the place, so another piece that comes to lie
    // there isn't held back. Asked at 10000, a second call at 12000 returns true without sending,
    // and one at 13000 sends again. A piece never asked for counts as infinitely long ago.
    if (now - (this.#asked.get(equip) ?? Number.NEGATIVE_INFINITY) < ANSWER_MS) return true;
    this.#asked.set(equip, now);
    this.owner.hall.useEquip(slotId, idx);
    return true;
  }

  /** Wears the best of everything. True when there was something better. */
  autoWearEquip(): boolean {
    // All better pieces are collected before the first request goes out. Slots without one give an
    // empty list, which flatMap drops.
    const better = SLOTS.flatMap(slotId => this.checkSlotEquipCanChange(slotId) ?? []);
    for (const equip of better) this.useEquip(equip.slotId, equip.idx);
    return better.length > 0;
  }

  checkAutoWearEquip(): boolean {
    // The spirit slots and the reward box are asked only when none of the eight slots has a better
    // piece.
    if (SLOTS.some(slotId => this.checkSlotEquipCanChange(slotId))) return true;
    const spirit = use('SpiritCon')?.sysInfo?.defaultInfo;
    if (!spirit) return false;
    return spirit.slotInfoArr.some(slot => slot.canEquip()) || !!use('RewardBoxCon')?.canEquip();
  }

  // Forging

  checkSlotIntensifyCanUp = (slotId: number, prompt = true) => this.canUp(INTENSIFY, slotId, prompt);
  checkSlotGemCanUp = (slotId: number, prompt = true) => this.canUp(GEM, slotId, prompt);
  checkSlotCastingCanUp = (slotId: number, prompt = true) => this.canUp(CASTING, slotId, prompt);
  checkSlotNewGemCanUp = (slotId: number, prompt = true) => this.canUp(CAMEO, slotId, prompt);

  /**
   * These four look for any slot that can rise and are silent unless told otherwise, whereas the
   * four above test one slot and prompt by default.
   */
  checkIntensifyCanUp = (prompt = false) => this.anyCanUp(INTENSIFY, prompt);
  checkGemCanUp = (prompt = false) => this.anyCanUp(GEM, prompt);
  checkCastingCanUp = (prompt = false) => this.anyCanUp(CASTING, prompt);
  checkNewGemCanUp = (prompt = false) => this.anyCanUp(CAMEO, prompt);

  private canUp(kind: ForgeKind, slotId: number, prompt: boolean): boolean {
    return this.getEquipLevelInfoBySlotId(slotId)?.canUp(kind, prompt) ?? false;
  }

  private anyCanUp(kind: ForgeKind, prompt: boolean): boolean {
    return SLOTS.some(slotId => this.canUp(kind, slotId, prompt));
  }

  /** Whether to ask for it: the slot that the server has named must be able to rise. */
  private mayUp(kind: ForgeKind, slotId: number, prompt: boolean): boolean {
    // A closed function is reported even when `prompt` is false; `prompt` governs only the
    // messages about the slot itself.
    return isOpen(kind.funcId, true) && this.canUp(kind, slotId, prompt);
  }

  /**
   * The request carries no slot. The slot tested here is the one the owner holds from the server,
   * and the same goes for the jewel and casting requests below.
   */
  intensifyEquips(prompt = true): void {
    if (this.mayUp(INTENSIFY, this.owner.qiangSlotId, prompt)) this.owner.hall.intensifyEquips();
  }
  intensifyEquipsAll(prompt = true): void {
    if (this.mayUp(INTENSIFY, this.owner.qiangSlotId, prompt)) this.owner.hall.intensifyEquipsAll();
  }
  upGemEquips(prompt = true): void {
    if (this.mayUp(GEM, this.owner.gemSlotId, prompt)) this.owner.hall.upGemEquips();
  }
  upGemEquipsAll(prompt = true): void {
    if (this.mayUp(GEM, this.owner.gemSlotId, prompt)) this.owner.hall.upGemEquipsAll();
  }
  castingEquips(prompt = true): void {
    if (this.mayUp(CASTING, this.owner.castSlotId, prompt)) this.owner.hall.castingEquips();
  }
  castingEquipsAll(prompt = true): void {
    if (this.mayUp(CASTING, this.owner.castSlotId, prompt)) this.owner.hall.castingEquipsAll();
  }

  // Jewels are raised one request at a time: `guard` refuses a second one.

  reqLevelUpGem(slotId: number, prompt = true, guard = true): boolean {
    // `guard` is false only when onLevelUpGem() carries on its own run: the flag is still set
    // then, and the guard would refuse the run's next step.
    if (!this.mayUpGem(prompt, guard)) return false;
    this.owner.hall.reqLevelUpGem(slotId);
    return true;
  }

  reqLevelUpGemAll(prompt = true, guard = true): boolean {
    if (!this.mayUpGem(prompt, guard)) return false;
    this.owner.hall.reqLevelUpGemAll();
    return true;
  }

  private mayUpGem(prompt: boolean, guard: boolean): boolean {
    if (!isOpen(CAMEO.funcId, true) || (guard && this.isUpGem)) return false;
    const may = this.canUp(CAMEO, this.newGemSlotId, prompt);
    // Set before the request goes out and cleared when its answer comes. A refusal leaves the flag
    // as it was, so a caller that had set it earlier must clear it itself.
    if (may) this.isUpGem = true;
    return may;
  }

  // The answers

  onIntensifyEquips(slotId: number, _index: number, ret: number, nextCfg: readonly UpConfig[]): void {
    // The repeat takes no slot from this answer. When the timer fires, intensifyEquips() reads the
    // owner's slot anew.
    this.onOne(INTENSIFY, slotId, ret, nextCfg, prompt => this.intensifyEquips(prompt));
  }
  onUpGemEquips(slotId: number, _index: number, ret: number, nextCfg: readonly UpConfig[]): void {
    this.onOne(GEM, slotId, ret, nextCfg, prompt => this.upGemEquips(prompt));
  }
  onCastingEquips(slotId: number, _index: number, ret: number, nextCfg: readonly UpConfig[]): void {
    this.onOne(CASTING, slotId, ret, nextCfg, prompt => this.castingEquips(prompt));
  }

  onLevelUpGem(ret: number, slotId: number, nextCfg: readonly UpConfig[]): void {
    // Cleared even when the answer is a failure, or no further jewel could be raised. onOne() sets
    // it again if the run goes on.
    this.isUpGem = false;
    const next = nextSlot(slotId);
    // Must move before onOne(), because the next request tests `newGemSlotId`. After slot 8 it
    // returns to 1, ready for a new press.
    if (!ret && this.getEquipLevelInfoBySlotId(slotId)) this.newGemSlotId = next;
    this.onOne(CAMEO, slotId, ret, nextCfg, prompt => {
      // No request went out, so no answer will come to clear the flag.
      if (!this.reqLevelUpGem(next, prompt, false)) this.isUpGem = false;
    });
  }

  /** One slot has risen by a level. The next one follows by itself, up to the last slot or the first that can't. */
  private onOne(
    kind: ForgeKind,
    slotId: number,
    ret: number,
    nextCfg: readonly UpConfig[],
    again: (prompt: boolean) => void,
  ): void {
    // Anything but 0 is the id of a message. Nothing is stored then, and the run ends.
    if (ret) {
      Prompt.msgId(ret);
      return;
    }
    // The slot infos share this store, so the rows for the coming level must be in it before the
    // level is raised.
    this.updateEquipUpConfig(nextCfg);
    const info = this.getEquipLevelInfoBySlotId(slotId);
    if (info) {
      // The answer brings no level, so the stored one is counted up: 4 becomes 5. Handling the
      // same answer twice would therefore raise the slot twice.
      this.raise(kind, info, info[kind.level] + 1);
      this.tellSuits(kind.suitType);
      App.dispatch(kind.event, { slotId });
    }
    if (use('DebugStatic')?.debug) again(true);
    else if (slotId < LAST_SLOT) {
      // Jewels stay locked through the pause as well, or a press within it would send a second
      // request beside the timer's.
      if (kind === CAMEO) this.isUpGem = true;
      const delay = Data.getSystemParam('HERO_EQUIPS_UP') || UP_MS;
      // The timer takes seconds: 300 / 1000 = 0.3. The repeat is silent, because the first slot
      // that can't rise is the normal end of a run.
      this.addOnceTimer(delay / 1000, () => again(false));
    }
    this.triggerRedTip();
  }

  onIntensifyEquipsAll(_index: number, levels: Levels, nextCfg: readonly UpConfig[]): void {
    this.onAll(INTENSIFY, levels, nextCfg);
  }
  onUpGemEquipsAll(_index: number, levels: Levels, nextCfg: readonly UpConfig[]): void {
    this.onAll(GEM, levels, nextCfg);
  }
  onCastingEquipsAll(_index: number, levels: Levels, nextCfg: readonly UpConfig[]): void {
    this.onAll(CASTING, levels, nextCfg);
  }
  onReqLevelUpGemAll(levels: Levels, nextCfg: readonly UpConfig[]): void {
    this.isUpGem = false;
    this.onAll(CAMEO, levels, nextCfg);
  }

  private onAll(kind: ForgeKind, levels: Levels, nextCfg: readonly UpConfig[]): void {
    this.updateEquipUpConfig(nextCfg);
    const slotIds: number[] = [];
    for (const { slotId, lv } of levels) {
      const info = this.getEquipLevelInfoBySlotId(slotId);
      // Here the answer does bring the level, so a slot that already has it is left out of both
      // the refresh and the event.
      if (!info || info[kind.level] === lv) continue;
      this.raise(kind, info, lv);
      slotIds.push(slotId);
    }
    // The highest slot that changed decides: 2 and 5 lead to 6, and 8 leads back to 1. The length
    // is tested because Math.max() of nothing is -Infinity.
    if (kind === CAMEO && slotIds.length) this.newGemSlotId = nextSlot(Math.max(...slotIds));
    this.tellSuits(kind.suitType);
    App.dispatch(kind.event, { slotIds });
    this.triggerRedTip();
  }

  private raise(kind: ForgeKind, info: EquipLevelInfo, lv: number): void {
    // The level has to be stored first, as refreshLevel() reads it back from the info.
    info.setLevel(kind, lv);
    this.refreshLevel(kind, info.slotId);
  }

  // Stars

  canEquipStarLv(slotId: number, prompt = false): boolean {
    if (!isOpen(STARS)) return false;
    const equip = this.getHeroEquipBySlotId(slotId);
    const stars = this.getStarInfoBySlotId(slotId);
    if (!equip || !stars || !RISING.includes(equip.subType)) return false;
    let reason = '';
    // A full level comes before the material, so only one reason is ever reported. A missing bag
    // counts as 0 pieces: with 4 in the bag and 5 needed for a single use, the material is the
    // reason.
    if (stars.isFullLevel) reason = 'hero_starlvfull';
    else if ((use('BagItems')?.getItemNumByItemId(stars.getCostItem()) ?? 0) < stars.getSingleUse()) {
      reason = 'common_material_num_not_enough';
    }
    if (reason && prompt) Prompt.msgId(reason);
    return !reason;
  }

  equipStarLvUp(slotId: number): void {
    if (this.canEquipStarLv(slotId, true)) this.owner.hall.equipStarLvUp(slotId);
  }

  onEquipStarLvUp(ret: number, slotId: number, starLv: number, starExp: number): void {
    if (ret) {
      Prompt.msgId(ret);
      return;
    }
    // The answer holds the resulting level and progress, not the gain, so they replace the stored
    // ones.
    this.getStarInfoBySlotId(slotId)?.setStruct({ starLv, starExp });
    this.refreshStar(slotId);
    App.dispatch('c121', { slotId });
    this.triggerRedTip();
  }
}

classes.register('com.HeroEquips', HeroEquips);
