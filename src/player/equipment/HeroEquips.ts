import { AbilityUtils } from '#data/AbilityUtils';
import { Data } from '#data/Data';
import { Feature } from '#data/features';
import type { Prop } from '#data/PropUtils';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { isRefused } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { classes, use } from '#platform/core/classes';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { RedManager } from '#ui/red/RedManager';
import { BagItems } from '../bag/BagItems';
import { wearOnce } from '../bag/wearOnce';
import { NewFunction } from '../functions/NewFunction';
import { type FuncChanges, type Hero, HeroCom } from '../HeroCom';
import { Equip } from '../items/index';
import { Player } from '../Player';
import type { RedCheck } from '../PlayerCom';
import { SuitCon } from '../suits/SuitCon';
import type { equipCalls } from './calls';
import { DebugStatic } from './DebugStatic';
import { EquipGains } from './EquipGains';
import { EquipInfo } from './EquipInfo';
import { EquipLevelInfo } from './EquipLevelInfo';
import { EquipStarInfo } from './EquipStarInfo';
import { CAMEO, CASTING, FORGE_KINDS, type ForgeKind, GEM, INTENSIFY } from './forgeKinds';
import { SLOTS } from './slots';
import { type UpConfig, UpConfigs } from './UpConfigs';

/**
 * Data of the events after forging. `slotId` is set if one slot was upgraded, `slotIds` if several slots may
 * have been upgraded.
 */
interface Forged {
  slotId?: number;
  slotIds?: readonly number[];
}

declare module '#platform/core/App' {
  interface AppEvents {
    [Events.equipWorn]: { slotId: number };
    [Events.equipIntensified]: Forged;
    [Events.equipCast]: Forged;
    [Events.equipGemmed]: Forged;
    [Events.equipCameoed]: Forged;
    [Events.equipStarred]: { slotId: number };
  }
}

/** Kind of a change that empties the slot. */
const TAKEN_OFF = 2;

/** Type of the suit whose conditions count all worn equipment. */
const WORN_SUIT = 1;
/** Types of the suits whose conditions only count rare equipment. */
const PIECE_SUITS = [14, 15, 16, 17];
/** Quality of the finest equipment. */
const FINEST = 7;
/** Returns the suits in `PIECE_SUITS` to which equipment belongs. Only the finest equipment belongs to the last two. */
export const suitTypesOf = ({ quality }: Equip) =>
  quality === FINEST ? PIECE_SUITS : PIECE_SUITS.slice(0, 2);

/** Codes of red points. */
export const Red = { AUTO_WEAR: 30_101, SLOT: 30_110, STAR: 30_111, BETTER: 30_112 } as const;

/** Default number of milliseconds between the upgrades of two slots. */
const UPGRADE_PAUSE = 300;
const LAST_SLOT = SLOTS.length;
const nextSlot = (slotId: number) => (slotId % LAST_SLOT) + 1;

const abilityOf = (list: readonly Prop[]) => AbilityUtils.calculateAttListAbility(list);

type Levels = readonly Pick<Struct<'SlotLevel'>, 'slotId' | 'lv'>[];

/**
 * Stores the hero's worn equipment, and the forge levels and stars of the slots. The data only changes when
 * the server answers.
 */
export class HeroEquips extends HeroCom implements Handles<typeof equipCalls> {
  static in: HeroEquips | undefined;

  /** ID of the slot whose cameo gem is upgraded next. */
  newGemSlotId = 0;

  private readonly _upConfigs = new UpConfigs();
  readonly #equipInfos = new Map<number, EquipInfo>();
  readonly #levelInfos = new Map<number, EquipLevelInfo>();
  readonly #starInfos = new Map<number, EquipStarInfo>();
  readonly #gains = new EquipGains(this);
  /**
   * True from the request for a cameo upgrade until the last answer. Includes the pause between two slots.
   */
  isUpGem = false;
  protected override readonly redChecks: readonly RedCheck[] = [
    [Red.BETTER, (slotId: number) => !!this.checkSlotEquipCanChange(slotId)],
    [Red.AUTO_WEAR, () => this.checkAutoWearEquip()],
    [Red.STAR, (slotId: number) => this.canEquipStarLv(slotId)],
    ...FORGE_KINDS.map((kind): RedCheck => [kind.redPoint, () => this.#anyCanUp(kind, false)]),
  ];

  override onCreate(): void {
    super.onCreate();
    for (const slotId of SLOTS) {
      this.#equipInfos.set(slotId, new EquipInfo(slotId));
      this.#levelInfos.set(slotId, new EquipLevelInfo(slotId, this._upConfigs));
    }
    for (const { id } of Data.getData('EquipStarData')) this.#starInfos.set(id, EquipStarInfo.create(id));
  }

  override onDestroy(): void {
    for (const info of this.#starInfos.values()) EquipStarInfo.recycle(info);
    for (const store of [this.#equipInfos, this.#levelInfos, this.#starInfos, this._upConfigs, this.#gains])
      store.clear();
    super.onDestroy();
  }

  // Slots

  getEquipInfoBySlotId(slotId: number): EquipInfo | undefined {
    return this.#equipInfos.get(slotId);
  }

  getEquipLevelInfoBySlotId(slotId: number): EquipLevelInfo | undefined {
    return this.#levelInfos.get(slotId);
  }

  getStarInfoBySlotId(slotId: number): EquipStarInfo | undefined {
    return this.#starInfos.get(slotId);
  }

  getStarInfos(): EquipStarInfo[] {
    return [...this.#starInfos.values()];
  }

  getEquipInfos(): EquipInfo[] {
    return [...this.#equipInfos.values()];
  }

  getNormalEquipInfos(): EquipInfo[] {
    return this.getEquipInfos().filter(({ isNormalEquip }) => isNormalEquip);
  }

  getEquipLevelInfos(): EquipLevelInfo[] {
    return [...this.#levelInfos.values()];
  }

  getHeroEquipBySlotId(slotId: number): Equip | undefined {
    return this.#equipInfos.get(slotId)?.equip;
  }

  /** Unused in this project, but kept for extensions. */
  getStarLv(slotId: number): number {
    return this.#starInfos.get(slotId)?.starLv ?? 0;
  }

  checkIsSuitEquip(itemId: number): boolean {
    return !!Data.getOppItem('EquipSuitData', itemId);
  }

  /** Returns equipment from the bag that is better than the worn equipment in the slot. */
  checkSlotEquipCanChange(slotId: number): Equip | undefined {
    return this.#equipInfos.get(slotId)?.checkEquipCanChange();
  }

  // Loaded data

  syncEquipConfigData(rows: readonly UpConfig[]): void {
    this._upConfigs.clear();
    this.updateEquipUpConfig(rows);
    // Adds the attributes of forge levels that arrived before this configuration.
    this.refreshAllHero();
  }

  updateEquipUpConfig(rows: readonly UpConfig[]): void {
    this._upConfigs.add(rows);
  }

  getEquipUpConfig(type: number, slotId: number, lv: number): UpConfig | undefined {
    return this._upConfigs.get(type, slotId, lv);
  }

  onLoadHeroEquips(
    equips: readonly Struct<'HeroEquip'>[],
    levels: readonly Struct<'HeroEquipLevel'>[],
    stars: readonly Struct<'HeroEquipStar'>[],
  ): void {
    for (const star of stars) this.#starInfos.get(star.slotId)?.setStruct(star);
    for (const equip of equips) this.#equipInfos.get(equip.slotId)?.setData(equip);
    this.#updateSuits(WORN_SUIT);
    for (const level of levels) this.#levelInfos.get(level.slotId)?.setData(level);
    this.#updateSuits(INTENSIFY.suitType, GEM.suitType, CASTING.suitType, ...PIECE_SUITS);
    this.refreshAllHero();
    this.triggerRedTip();
    Player.in?.shop?.triggerRedTip();
    this.#updateDiamondSuits();
  }

  onLoadGemInfos(gems: readonly Struct<'HeroGem'>[]): void {
    let lowest = Number.POSITIVE_INFINITY;
    for (const { slotId, gemLv } of gems.toSorted((a, b) => a.slotId - b.slotId)) {
      const info = this.#levelInfos.get(slotId);
      if (!info) continue;
      info.updateNewGemLv(gemLv);
      if (gemLv >= lowest) continue;
      lowest = gemLv;
      this.newGemSlotId = slotId;
    }
    this.newGemSlotId ||= SLOTS[0];
    for (const info of this.getEquipLevelInfos()) this.#gains.updateLevel(CAMEO, info);
    this.#updateSuits(CAMEO.suitType);
    this.triggerRedTip();
  }

  onHeroEquipsChange(kind: number, slotId: number, itemId: number, extra?: string): void {
    const info = this.#equipInfos.get(slotId);
    if (!info) return;
    const { itemId: previous } = info;
    info.updateEquip(kind === TAKEN_OFF ? 0 : itemId, extra);
    this.#gains.updateEquip(info);
    if (this.checkIsSuitEquip(previous) || this.checkIsSuitEquip(info.itemId)) this.#gains.updateSuits();

    this.triggerRedTip();
    Player.in?.shop?.triggerRedTip();
    App.dispatch(Events.equipWorn, { slotId });
    this.#updateSuits(WORN_SUIT, ...PIECE_SUITS);
    this.#updateDiamondSuits();
  }

  #updateSuits(...types: readonly number[]): void {
    for (const type of types) SuitCon.in?.sysInfo.valueChange(type);
  }

  /** Updates the number of worn pieces of equipment that count for each diamond suit. */
  #updateDiamondSuits(): void {
    use('DiamondCon')?.get_sysInfo().updateAllSuitHaveNum();
  }

  // Hero attributes

  override addProps(hero: Hero): void {
    this.#gains.addTo(hero);
  }
  override delProps(hero: Hero): void {
    this.#gains.removeFrom(hero);
  }
  override onPropsAdd(): void {
    this.#gains.keepAll();
  }
  override onPropsDel(): void {
    this.#gains.clear();
  }

  override onPropsRefreshByFunc(changes: FuncChanges): void {
    const own: number[] = [Feature.EQUIPMENT, ...FORGE_KINDS.map(({ funcId }) => funcId)];
    if (changes.some(({ funcId }) => own.includes(funcId))) this.refreshAllHero();
  }

  /** Unused in this project, but kept for extensions. */
  refreshSuit(): void {
    this.#gains.updateSuits();
  }

  // Power, total attributes and red points

  getIntensifyAbility(): number {
    return this.#abilityOfKind(INTENSIFY);
  }
  getGemAbility(): number {
    return this.#abilityOfKind(GEM);
  }
  getCastingAbility(): number {
    return this.#abilityOfKind(CASTING);
  }
  getCameoAbility(): number {
    return this.#abilityOfKind(CAMEO);
  }

  // These methods include the power of the suit whose conditions count the forge levels.
  getIntensifyAttsAbility(): number {
    return this.getIntensifyAbility() + suitAbility(INTENSIFY.suitType);
  }
  getGemAttsAbility(): number {
    return this.getGemAbility() + suitAbility(GEM.suitType);
  }
  getCastingAttsAbility(): number {
    return this.getCastingAbility() + suitAbility(CASTING.suitType);
  }
  getCameoAttsAbility(): number {
    return this.getCameoAbility() + suitAbility(CAMEO.suitType);
  }

  #abilityOfKind(kind: ForgeKind): number {
    return this.getEquipLevelInfos().reduce((sum, info) => sum + abilityOf(info.attsOf(kind)), 0);
  }

  forgeAbility(slotId: number): number {
    const info = this.#levelInfos.get(slotId);
    return info ? FORGE_KINDS.reduce((sum, kind) => sum + abilityOf(info.attsOf(kind)), 0) : 0;
  }

  /** Returns the power of all worn equipment and its suits. */
  getEquipTotalAbility(): number {
    return this.#gains.ability;
  }

  /**
   * Returns the part of the suits' power that belongs to `equip`. `other` contains the slots of another
   * player.
   */
  getBodySuitAbility(
    other: { readonly ownArr: readonly unknown[] } | null | undefined,
    equip: Equip,
  ): number {
    if (!equip.suitLvs) return 0;
    // Each piece of equipment counts for one half of the first suit's power, one quarter of the second one's, then one
    // sixth and one eighth.
    return suitTypesOf(equip).reduce(
      (sum, type, index) => sum + suitAbility(type, other?.ownArr) / (2 * (index + 1)),
      0,
    );
  }

  /** Unused in this project, but kept for extensions. */
  getGodEquipAbility(): number {
    return this.getEquipInfos().reduce((sum, { isGodEquip, ability }) => sum + (isGodEquip ? ability : 0), 0);
  }

  /** Unused in this project, but kept for extensions. */
  getIntensifyTotalAtts(): Prop[] {
    return this.#totalOf(INTENSIFY);
  }
  /** Unused in this project, but kept for extensions. */
  getCastingTotalAtts(): Prop[] {
    return this.#totalOf(CASTING);
  }

  #totalOf(kind: ForgeKind): Prop[] {
    const totals = new Map<string, Prop>();
    for (const { name, value } of this.getEquipLevelInfos().flatMap(info => info.attsOf(kind))) {
      totals.set(name, { name, value: value + (totals.get(name)?.value ?? 0) });
    }
    return [...totals.values()];
  }

  override triggerRedTip(): void {
    const forging = FORGE_KINDS.map(({ redPoint }) => redPoint);
    for (const code of [...forging, Red.SLOT, Red.STAR, Red.AUTO_WEAR]) RedManager.addCheckType(code);
  }

  // Wearing

  /** Requests to put on a piece of equipment from the bag. Returns true if the request was sent. */
  useEquip(slotId: number, idx: number, prompt = true): boolean {
    if (!NewFunction.isOpen(Feature.EQUIPMENT, prompt)) return false;
    const equip = BagItems.in?.getItemByIdx(idx);
    if (!(equip instanceof Equip)) return false;
    if (!equip.canUse) {
      if (prompt) Prompt.msgId('please_let_player_level_up');
      return false;
    }
    wearOnce(idx, () => this.owner.hall.useEquip(slotId, idx));
    return true;
  }

  /** Puts on better equipment in all slots. Returns false if the bag has no better equipment. */
  autoWearEquip(): boolean {
    const better = SLOTS.flatMap(slotId => this.checkSlotEquipCanChange(slotId) ?? []);
    for (const equip of better) this.useEquip(equip.slotId, equip.idx);
    return better.length > 0;
  }

  checkAutoWearEquip(): boolean {
    if (SLOTS.some(slotId => this.checkSlotEquipCanChange(slotId))) return true;
    const spirit = use('SpiritCon')?.sysInfo.defaultInfo;
    if (!spirit) return false;
    return spirit.slotInfoArr.some(slot => slot.canEquip()) || !!use('RewardBoxCon')?.canEquip();
  }

  // Forging

  // These eight methods are unused in this project, but kept for extensions.
  checkSlotIntensifyCanUp(slotId: number, prompt = true): boolean {
    return this.#canUp(INTENSIFY, slotId, prompt);
  }
  checkSlotGemCanUp(slotId: number, prompt = true): boolean {
    return this.#canUp(GEM, slotId, prompt);
  }
  checkSlotCastingCanUp(slotId: number, prompt = true): boolean {
    return this.#canUp(CASTING, slotId, prompt);
  }
  checkSlotNewGemCanUp(slotId: number, prompt = true): boolean {
    return this.#canUp(CAMEO, slotId, prompt);
  }

  checkIntensifyCanUp(prompt = false): boolean {
    return this.#anyCanUp(INTENSIFY, prompt);
  }
  checkGemCanUp(prompt = false): boolean {
    return this.#anyCanUp(GEM, prompt);
  }
  checkCastingCanUp(prompt = false): boolean {
    return this.#anyCanUp(CASTING, prompt);
  }
  checkNewGemCanUp(prompt = false): boolean {
    return this.#anyCanUp(CAMEO, prompt);
  }

  #canUp(kind: ForgeKind, slotId: number, prompt: boolean): boolean {
    return this.getEquipLevelInfoBySlotId(slotId)?.canUp(kind, prompt) ?? false;
  }

  #anyCanUp(kind: ForgeKind, prompt: boolean): boolean {
    return SLOTS.some(slotId => this.#canUp(kind, slotId, prompt));
  }

  /** Returns true if the next upgrade is possible. `slotId` is the slot that the server upgrades next. */
  #mayUp(kind: ForgeKind, slotId: number, prompt: boolean): boolean {
    return NewFunction.isOpen(kind.funcId, true) && this.#canUp(kind, slotId, prompt);
  }

  intensifyEquips(prompt = true): void {
    if (this.#mayUp(INTENSIFY, this.owner.qiangSlotId, prompt)) this.owner.hall.intensifyEquips();
  }
  intensifyEquipsAll(prompt = true): void {
    if (this.#mayUp(INTENSIFY, this.owner.qiangSlotId, prompt)) this.owner.hall.intensifyEquipsAll();
  }
  upGemEquips(prompt = true): void {
    if (this.#mayUp(GEM, this.owner.gemSlotId, prompt)) this.owner.hall.upGemEquips();
  }
  upGemEquipsAll(prompt = true): void {
    if (this.#mayUp(GEM, this.owner.gemSlotId, prompt)) this.owner.hall.upGemEquipsAll();
  }
  castingEquips(prompt = true): void {
    if (this.#mayUp(CASTING, this.owner.castSlotId, prompt)) this.owner.hall.castingEquips();
  }
  castingEquipsAll(prompt = true): void {
    if (this.#mayUp(CASTING, this.owner.castSlotId, prompt)) this.owner.hall.castingEquipsAll();
  }

  // Requests for cameo upgrades. If `guard` is true, a request is refused while another cameo upgrade is
  // running.

  reqLevelUpGem(slotId: number, prompt = true, guard = true): boolean {
    if (!this.#mayUpGem(prompt, guard)) return false;
    this.owner.hall.reqLevelUpGem(slotId);
    return true;
  }

  reqLevelUpGemAll(prompt = true, guard = true): boolean {
    if (!this.#mayUpGem(prompt, guard)) return false;
    this.owner.hall.reqLevelUpGemAll();
    return true;
  }

  #mayUpGem(prompt: boolean, guard: boolean): boolean {
    if (!NewFunction.isOpen(CAMEO.funcId, true) || (guard && this.isUpGem)) return false;
    const may = this.#canUp(CAMEO, this.newGemSlotId, prompt);
    if (may) this.isUpGem = true;
    return may;
  }

  // Answers

  onIntensifyEquips(slotId: number, _index: number, ret: number, nextCfg: readonly UpConfig[]): void {
    this.#onSlotUpgraded(INTENSIFY, slotId, ret, nextCfg, prompt => this.intensifyEquips(prompt));
  }
  onUpGemEquips(slotId: number, _index: number, ret: number, nextCfg: readonly UpConfig[]): void {
    this.#onSlotUpgraded(GEM, slotId, ret, nextCfg, prompt => this.upGemEquips(prompt));
  }
  onCastingEquips(slotId: number, _index: number, ret: number, nextCfg: readonly UpConfig[]): void {
    this.#onSlotUpgraded(CASTING, slotId, ret, nextCfg, prompt => this.castingEquips(prompt));
  }

  onLevelUpGem(ret: number, slotId: number, nextCfg: readonly UpConfig[]): void {
    this.isUpGem = false;
    const next = nextSlot(slotId);
    if (!ret && this.getEquipLevelInfoBySlotId(slotId)) this.newGemSlotId = next;
    this.#onSlotUpgraded(CAMEO, slotId, ret, nextCfg, prompt => {
      if (!this.reqLevelUpGem(next, prompt, false)) this.isUpGem = false;
    });
  }

  /**
   * Increases the level of one slot after an answer. Then calls `again` for the next slot, until the last
   * slot has been upgraded.
   */
  #onSlotUpgraded(
    kind: ForgeKind,
    slotId: number,
    ret: number,
    nextCfg: readonly UpConfig[],
    again: (prompt: boolean) => void,
  ): void {
    if (isRefused(ret)) return;
    this.updateEquipUpConfig(nextCfg);
    const info = this.getEquipLevelInfoBySlotId(slotId);
    if (info) {
      this.#setLevel(kind, info, info[kind.level] + 1);
      this.#updateSuits(kind.suitType);
      App.dispatch(kind.event, { slotId });
    }
    if (DebugStatic.debug) again(true);
    else if (slotId < LAST_SLOT) {
      if (kind === CAMEO) this.isUpGem = true;
      const delay = Data.getSystemParam('HERO_EQUIPS_UP') || UPGRADE_PAUSE;
      this.addOnceTimer(delay / 1000, () => again(false));
    }
    this.triggerRedTip();
  }

  onIntensifyEquipsAll(_index: number, levels: Levels, nextCfg: readonly UpConfig[]): void {
    this.#onSlotsUpgraded(INTENSIFY, levels, nextCfg);
  }
  onUpGemEquipsAll(_index: number, levels: Levels, nextCfg: readonly UpConfig[]): void {
    this.#onSlotsUpgraded(GEM, levels, nextCfg);
  }
  onCastingEquipsAll(_index: number, levels: Levels, nextCfg: readonly UpConfig[]): void {
    this.#onSlotsUpgraded(CASTING, levels, nextCfg);
  }
  onReqLevelUpGemAll(levels: Levels, nextCfg: readonly UpConfig[]): void {
    this.isUpGem = false;
    this.#onSlotsUpgraded(CAMEO, levels, nextCfg);
  }

  #onSlotsUpgraded(kind: ForgeKind, levels: Levels, nextCfg: readonly UpConfig[]): void {
    this.updateEquipUpConfig(nextCfg);
    const slotIds: number[] = [];
    for (const { slotId, lv } of levels) {
      const info = this.getEquipLevelInfoBySlotId(slotId);
      if (!info || info[kind.level] === lv) continue;
      this.#setLevel(kind, info, lv);
      slotIds.push(slotId);
    }
    if (kind === CAMEO && slotIds.length) this.newGemSlotId = nextSlot(Math.max(...slotIds));
    this.#updateSuits(kind.suitType);
    App.dispatch(kind.event, { slotIds });
    this.triggerRedTip();
  }

  #setLevel(kind: ForgeKind, info: EquipLevelInfo, lv: number): void {
    info.setLevel(kind, lv);
    this.#gains.updateLevel(kind, info);
  }

  // Stars

  canEquipStarLv(slotId: number, prompt = false): boolean {
    if (!NewFunction.isOpen(Feature.EQUIPMENT_STARS)) return false;
    const equip = this.getHeroEquipBySlotId(slotId);
    const stars = this.getStarInfoBySlotId(slotId);
    if (!equip || !stars || !equip.isCanUpStar) return false;
    let reason = '';
    if (stars.isFullLevel) reason = 'hero_starlvfull';
    else if ((BagItems.in?.getItemNumByItemId(stars.getCostItem()) ?? 0) < stars.getSingleUse()) {
      reason = 'common_material_num_not_enough';
    }
    if (reason && prompt) Prompt.msgId(reason);
    return !reason;
  }

  equipStarLvUp(slotId: number): void {
    if (this.canEquipStarLv(slotId, true)) this.owner.hall.equipStarLvUp(slotId);
  }

  onEquipStarLvUp(ret: number, slotId: number, starLv: number, starExp: number): void {
    if (isRefused(ret)) return;
    const stars = this.getStarInfoBySlotId(slotId);
    stars?.setStruct({ starLv, starExp });
    if (stars) this.#gains.updateStars(stars);
    App.dispatch(Events.equipStarred, { slotId });
    this.triggerRedTip();
  }
}

/** Returns the power of a suit for the given slots. Without `slots`, uses the player's own slots. */
function suitAbility(type: number, slots?: readonly unknown[]): number {
  const suit = SuitCon.in?.sysInfo.getSuitInfoByType(type);
  return (slots ? suit?.getTempInfo(slots) : suit)?.ability ?? 0;
}

classes.register('com.HeroEquips', HeroEquips);
