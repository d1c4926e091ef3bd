/*
 * Connects the spirit's data with the server, the red points and the heroes' attributes. A request
 * method checks its conditions, usually lets the player pay, and then sends a call through
 * `owner.hall`. The server's answer arrives in an `on...` method, which writes it into `sysInfo`
 * or the exterior, and for equipment and levels then has the red points checked again. Exteriors
 * are kept by the player's `avatarTrain`, not here. Events come partly from this class and partly
 * from the data objects while they are being changed.
 */
import { Feature } from '#data/features';
import { Item } from '#data/items';
import type { Prop } from '#data/PropUtils';
import * as Events from '#framework/events';
import { isRefused, refuses } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { showRewards } from '#player/answers/showRewards';
import { BagItems } from '#player/bag/BagItems';
import { wearOnce } from '#player/bag/wearOnce';
import type { ExteriorData } from '#player/growth/ExteriorData';
import { GivenAtts } from '#player/growth/GivenAtts';
import { GrowthCom } from '#player/growth/GrowthCom';
import type { SpiritEquip } from '#player/items/index';
import { Player } from '#player/Player';
import type { RedCheck } from '#player/PlayerCom';
import { RedManager } from '#ui/red/RedManager';
import type { spiritCalls } from './calls';
import { SpiritCpsSysInfo } from './SpiritCpsSysInfo';
import type { SpiritInfo } from './SpiritInfo';
import type { SpiritSlotInfo } from './SpiritSlotInfo';
import { SpiritSysInfo } from './SpiritSysInfo';

/** Codes of red points. */
export const Red = {
  BATTLE: 20_820,
  STRENGTHEN: 20_822,
  COMPOSE: 20_832,
  SOUL: 20_841,
  EQUIP: 30_115,
  ACTIVATE_EXTERIOR: 31_409,
  RAISE_EXTERIOR: 31_410,
} as const;

/** ID of the game feature for composing the spirit's equipment. */
const COMPOSING = 90_110;
/** Value of `kind` in `onSpiritEquipChange` when equipment was taken off. */
const TAKEN_OFF = 2;

/**
 * The four groups of attributes that one slot gives. Each is registered under its own name pattern
 * in `#slots`, so the groups of a slot stay apart.
 */
interface SlotAtts {
  readonly base: Prop[];
  readonly strengthen: Prop[];
  readonly soul: Prop[];
  readonly special: Prop[];
}

/** The player's spirit. Requests don't change its data. The data changes when the server has answered. */
export class SpiritCon extends GrowthCom implements Handles<typeof spiritCalls> {
  static in: SpiritCon | undefined;

  protected override readonly funcId = Feature.SPIRITS;
  protected override readonly furtherFuncIds = [Feature.SPIRIT_SOULS];
  /**
   * The parameters are the IDs that a red point passes to its check. For composing, the grade
   * comes before the slot, the reverse of `reqSynthEquip`.
   */
  protected override readonly redChecks: readonly RedCheck[] = [
    [Red.BATTLE, () => this.checkCanUpBattle()],
    [Red.STRENGTHEN, slotId => this.checkCanStrengthenBySlotId(slotId)],
    [Red.COMPOSE, (grade, slotId) => this.checkCanCpsByGradeAndSlotId(grade, slotId)],
    [Red.SOUL, slotId => this.checkCanSoulBySlotId(slotId)],
    [Red.EQUIP, slotId => this.checkCanEquipBySlotId(slotId)],
  ];
  /**
   * Checks for the red points of exteriors. These red points also appear while the game feature for spirits is closed.
   */
  readonly #exteriorChecks: readonly RedCheck[] = [
    [Red.ACTIVATE_EXTERIOR, id => this.checkExteriorActive(id)],
    [Red.RAISE_EXTERIOR, id => this.checkExteriorUpLevel(id)],
  ];
  readonly #slots = new GivenAtts<SlotAtts>(this, {
    base: 'Spir_sId_{0}_base_{1}',
    strengthen: 'Spir_sId_{0}_sten_{1}',
    soul: 'Spir_sId_{0}_soul_{1}',
    special: 'Spir_sId_{0}_spec_{1}',
  });
  protected override readonly given = [this.#slots];
  #sysInfo: SpiritSysInfo | undefined;
  #cpsSysInfo: SpiritCpsSysInfo | undefined;

  /**
   * Created on first access and then kept. All changes by the server go into this one object, so
   * callers may hold on to it.
   */
  get sysInfo(): SpiritSysInfo {
    return (this.#sysInfo ??= new SpiritSysInfo());
  }
  get cpsSysInfo(): SpiritCpsSysInfo {
    return (this.#cpsSysInfo ??= new SpiritCpsSysInfo());
  }

  override onCreate(): void {
    super.onCreate();
    for (const [code, check] of this.#exteriorChecks) RedManager.bindFunc(code, check, this);
  }

  #slot(slotId: number): SpiritSlotInfo | undefined {
    return this.sysInfo.defaultInfo?.getSlotInfoById(slotId);
  }
  #spirit(id: number): SpiritInfo | undefined {
    return this.sysInfo.getInfoById(id);
  }
  /**
   * Undefined as long as there is no player. The exterior lookups then find nothing, so the checks
   * return false and the requests do nothing.
   */
  get #training() {
    return Player.in?.avatarTrain;
  }
  #exterior(id: number): ExteriorData | undefined {
    return this.#training?.getExteriorInfo(id);
  }

  // Red points

  checkCanUpBattle = () => !!this.sysInfo.defaultInfo?.isCanUpBattle;
  checkCanStrengthenBySlotId = (slotId: number) => !!this.#slot(slotId)?.canStrengthen();
  checkCanCpsByGradeAndSlotId = (grade: number, slotId: number) =>
    !!this.cpsSysInfo.getSlotInfo(grade, slotId)?.canCompose();
  /**
   * The soul red point additionally needs a spirit in battle: an `upSpiritId` of 0 means none and
   * hides it.
   */
  checkCanSoulBySlotId = (slotId: number) => !!this.sysInfo.upSpiritId && !!this.#slot(slotId)?.canSoul();
  checkCanEquipBySlotId = (slotId: number) => !!this.#slot(slotId)?.canEquip();
  checkExteriorActive = (id: number) => !!this.#exterior(id)?.checkActiveExterior(false);
  checkExteriorUpLevel = (id: number) => !!this.#exterior(id)?.checkUpLevelExterior(false);

  // Requests to the server

  useSpiritEquip(slotId: number, idx: number): void {
    // The position may hold nothing or an item that isn't spirit equipment, hence `Partial`. In
    // both cases `slotId` is undefined and doesn't match, so nothing is sent.
    const piece = BagItems.in?.getItemByIdx(idx) as Partial<SpiritEquip> | undefined;
    if (piece?.slotId === slotId) wearOnce(idx, () => this.owner.hall.useSpiritEquip(slotId, idx));
  }

  /** Puts on all equipment from the bag that is better than the worn equipment. Returns false if there is none. */
  autoWearSpiritEquip(): boolean {
    // Collects the pairs of slot and bag position before anything is sent. The result therefore
    // tells whether better pieces were found, not whether the server has accepted them.
    const better = (this.sysInfo.defaultInfo?.slotInfoArr ?? []).flatMap(slot => {
      const equip = slot.canEquip();
      return equip ? [[slot.id, equip.idx] as const] : [];
    });
    for (const [slotId, idx] of better) this.useSpiritEquip(slotId, idx);
    return better.length > 0;
  }

  upSpiritEquipSlot(slotId: number): void {
    const slot = this.isOpen() ? this.#slot(slotId) : undefined;
    if (!slot?.spiritEquip) return;
    // The cost belongs to the current level and is read before the check for the last level. At
    // the last level, `refuses` shows the message and nothing is paid.
    const { strengthenItem: itemId, costNum: num, isFullLevel } = slot.strengthenInfo;
    if (refuses([isFullLevel, 'common_max_lv'])) return;
    this.pay({ itemId, num }, { key: 'upSpiritEquipSlot' }, () => this.owner.hall.upSpiritEquipSlot(slotId));
  }

  reqSynthEquip(slotId: number, grade: number): void {
    const slot = this.isOpen() && this.isOpen(true, COMPOSING) && this.cpsSysInfo.getSlotInfo(grade, slotId);
    if (!slot) return;
    // Uses `bagNum`, not the full cost, because the worn piece counts as material. If three pieces
    // are needed and one of them is worn, the player pays two from the bag.
    const { synthesizingItem: itemId, bagNum: num } = slot;
    this.pay({ itemId, num }, { key: 'reqSynthEquip' }, () => this.owner.hall.reqSynthEquip(slotId, grade));
  }

  reqBattleSpirit(id: number): void {
    if (this.isOpen() && this.#spirit(id)?.isCanUpBattle) this.owner.hall.reqBattleSpirit(id);
  }

  reqLvUpSoul(slotId: number): void {
    // Needs two features to be open: spirits, and souls as a feature of its own. If either is
    // closed, the slot stays undefined and the method ends at the next check.
    const slot = this.isOpen() && this.isOpen(true, Feature.SPIRIT_SOULS) ? this.#slot(slotId) : undefined;
    if (!slot?.spiritEquip) return;
    const { injectionItem: itemId, costNum: num, isFullLevel } = slot.soulInfo;
    if (refuses([isFullLevel, 'common_max_lv'])) return;
    this.pay({ itemId, num }, { key: 'reqLvUpSoul' }, () => this.owner.hall.reqLvUpSoul(slotId));
  }

  // Requests for exteriors. They don't check whether the game feature for spirits is open.

  reqActiveSpiritFashion(id: number, exteriorId: number): void {
    const spirit = this.#spirit(id);
    const exterior = this.#exterior(exteriorId);
    if (!spirit || !exterior || exterior.isActive) return;
    // Changes at once, before the payment and without waiting for the server.
    // `selectedExteriorId`, the exterior actually worn, changes only with an answer.
    spirit.curExteriorId = exteriorId;
    const { activeCostId: itemId, activeCostNum: num } = exterior;
    this.pay({ itemId, num }, {}, () => this.owner.hall.reqActiveSpiritFashion(id, exteriorId));
  }

  reqLvUpSpiritFashion(id: number, exteriorId: number): void {
    const exterior = this.#spirit(id) && this.#exterior(exteriorId);
    // Stops for an exterior that isn't active yet, is already at its full level or has no data for
    // its current level, since the cost is read from it next.
    if (!exterior?.isActive || exterior.isFull || !exterior.curLevelInfo) return;
    const { levelCostId: itemId, levelCostNum: num } = exterior;
    const send = () => this.owner.hall.reqLvUpSpiritFashion(id, exteriorId);
    this.pay({ itemId, num }, { key: 'reqLvUpSpiritFashion' }, send);
  }

  /** Puts an exterior on the spirit. If `exteriorId` is 0, takes off the exterior `formerId`. */
  reqUpBattleSpiritFashion(id: number, exteriorId: number, formerId = 0): void {
    const spirit = this.#spirit(id);
    if (!spirit) return;
    // Wearing needs an active exterior that isn't worn already. An `exteriorId` of 0 skips this
    // condition, because taking off has no exterior to check.
    const isFree = !!this.#exterior(exteriorId)?.isActive && spirit.selectedExteriorId !== exteriorId;
    if (exteriorId && !isFree) return;
    // When exterior 7 is taken off, the call is `(id, 0, 7)`: `curExteriorId` becomes 7, while the
    // server receives 0.
    spirit.curExteriorId = exteriorId || formerId;
    this.owner.hall.reqUpBattleSpiritFashion(id, exteriorId);
  }

  // Answers of the server

  onLoadSpiritEquips(
    pieces: readonly Struct<'SpiritPiece'>[],
    slots: readonly Struct<'SpiritSlotState'>[],
  ): void {
    const { sysInfo } = this;
    // Holds back the events for single changes while the data is being filled in. Without this,
    // each loaded piece and level would be reported as if it were new. The flag is set again only
    // after both loops, and listeners then get one `spiritsLoaded`.
    sysInfo.set_isInitFinished(false);
    if (!sysInfo.defaultInfo) return;
    for (const { slotId, id, extra } of pieces) {
      this.#slot(slotId)?.set_spiritEquip(Item.getItemObject(0, id, 1, extra));
    }
    // Runs after the pieces, because putting on a piece can change `awardLv` too. A slot with a
    // piece of grade 2 and a received reward of grade 4 has to end at 4.
    for (const { slotId, forgeLv, soulLv, awardLv } of slots) {
      const slot = this.#slot(slotId);
      slot?.strengthenInfo.set_lvIndex(forgeLv);
      slot?.soulInfo.set_lvIndex(soulLv);
      slot?.set_awardLv(awardLv);
    }
    sysInfo.set_isInitFinished(true);
    this.triggerRedTip();
    this.refreshAllHero();
  }

  /**
   * Only `TAKEN_OFF` is told apart. Any other `kind` puts on the piece built from `id` and
   * `extra`, replacing the one in the slot.
   */
  onSpiritEquipChange(kind: number, slotId: number, id: number, extra: string): void {
    this.#slot(slotId)?.set_spiritEquip(kind === TAKEN_OFF ? undefined : Item.getItemObject(0, id, 1, extra));
    this.triggerRedTip();
  }

  onSpiritAward(items: readonly Struct<'ItemInfo'>[]): void {
    showRewards(items);
  }

  onUpSpiritEquipSlot(ret: number, slotId: number): void {
    if (isRefused(ret)) return;
    const step = this.#slot(slotId)?.strengthenInfo;
    // The answer carries no level, so the new one is counted up from the local value. Each
    // accepted answer must therefore be handled exactly once, or the level drifts from the
    // server's.
    step?.set_lvIndex(step.lvIndex + 1);
    this.triggerRedTip();
  }

  onSynthEquip(ret: number, slotId: number, grade: number, { id, extra }: Struct<'ComposedItem'>): void {
    const slot = isRefused(ret) ? undefined : this.#slot(slotId);
    if (!slot) return;
    // The composed piece goes straight into the slot, in place of the worn one. This step also
    // leads to `spiritEquipWorn`, which listeners get before `spiritEquipComposed`.
    slot.set_spiritEquip(Item.getItemObject(0, id, 1, extra));
    this.triggerRedTip();
    App.dispatch(Events.spiritEquipComposed, { slotId, lv: grade });
  }

  onBattleSpirit(ret: number, spiritId: number): void {
    if (isRefused(ret)) return;
    // Takes the spirit's ID from the answer, not from the request. This also brings the skill
    // level into effect, which is 0 while the spirit isn't in battle.
    this.sysInfo.set_upSpiritId(spiritId);
    this.triggerRedTip();
  }

  onLvUpSoul(ret: number, slotId: number): void {
    if (isRefused(ret)) return;
    const step = this.#slot(slotId)?.soulInfo;
    step?.set_lvIndex(step.lvIndex + 1);
    this.triggerRedTip();
  }

  onSpiritFashionList(fashions: readonly Struct<'SpiritFashion'>[]): void {
    for (const { spiritId, fashionId, selected, lv } of fashions) {
      const spirit = this.#spirit(spiritId);
      const exterior = this.#exterior(fashionId);
      // Entries for an unknown spirit or exterior are skipped, so one of them doesn't stop the
      // rest of the list from loading.
      if (!spirit || !exterior) continue;
      exterior.isSelect = selected;
      // Only the selected entry sets the spirit's exterior. The others must not touch it, or a
      // later entry of the same spirit would overwrite the selection.
      if (selected) spirit.selectedExteriorId = fashionId;
      exterior.level = lv;
    }
    this.#training?.refreshAllHero();
  }

  onActiveSpiritFashion(ret: number, _spiritId: number, exteriorId: number): void {
    const exterior = isRefused(ret) ? undefined : this.#exterior(exteriorId);
    // An exterior that is already active is left alone. A repeated answer would otherwise set a
    // raised level back to 1.
    if (!exterior || exterior.isActive) return;
    exterior.level = 1;
    // Comes after the change of level, so that the attributes are worked out from the new level,
    // and before the event, so that listeners find them up to date.
    this.#training?.updateexteriorAtt(exteriorId);
    App.dispatch(Events.spiritExteriorWon, { exteriorId });
  }

  onLvUpSpiritFashion(ret: number, _spiritId: number, exteriorId: number): void {
    const exterior = isRefused(ret) ? undefined : this.#exterior(exteriorId);
    if (!exterior?.isActive) return;
    exterior.level++;
    this.#training?.updateexteriorAtt(exteriorId);
    App.dispatch(Events.spiritExteriorRaised, { exteriorId });
  }

  onUpBattleSpiritFashion(ret: number, spiritId: number, exteriorId: number): void {
    const spirit = isRefused(ret) ? undefined : this.#spirit(spiritId);
    if (!spirit) return;
    // An `exteriorId` of 0 means that the exterior was taken off. Setting the property also moves
    // the mark in the player's list of exteriors, so `isSelect` isn't written here.
    spirit.selectedExteriorId = exteriorId;
    App.dispatch(Events.spiritExteriorWorn, { exteriorId });
  }

  // Attributes that the spirit gives to the heroes, even if the game feature for spirits is closed.

  override onPropsAdd(): void {
    // Goes through all slots, including empty ones, and registers their attributes under the
    // slot's ID. `updateSlotPropById` later replaces them under the same ID, so the two must use
    // the same key.
    for (const slot of this.sysInfo.defaultInfo?.slotInfoArr ?? []) {
      this.#slots.keep(this.#attsOf(slot), slot.id);
    }
  }
  updateSlotPropById(slotId: number): void {
    this.#slots.replace(this.#attsOf(this.#slot(slotId)), slotId);
  }
  /**
   * An empty slot gives no base or special attributes, but its strengthening and soul levels
   * belong to the slot and are still read. Only a slot that doesn't exist gives undefined.
   */
  #attsOf(slot: SpiritSlotInfo | undefined): SlotAtts | undefined {
    const equip = slot?.spiritEquip;
    return (
      slot && {
        base: equip?.getBaseAtts() ?? [],
        strengthen: slot.strengthenInfo.curAtts,
        soul: slot.soulInfo.curAtts,
        special: equip?.specialAtts ?? [],
      }
    );
  }
}

classes.register('com.SpiritCon', SpiritCon);
