/*
 * Keeps the state of the eight equipment slots, with their pieces, forge levels and stars, and
 * turns it into attributes for the heroes. The server's messages first update the info objects.
 * Then either a single slot's attributes are replaced or all heroes are refreshed, and afterwards
 * suits, red points and listeners are told. What has been given is held in one GivenAtts store for
 * each source, so that exactly this can be taken away again. Attributes count only while the
 * function they belong to is open. The ability methods at the end work out the power that comes
 * from these parts.
 */
import { AbilityUtils } from '#data/AbilityUtils';
import { Data } from '#data/Data';
import type { Prop } from '#data/PropUtils';
import { App } from '#platform/core/App';
import { use } from '#platform/core/classes';
import type { Struct } from '#platform/core/remote/calls';
import { GivenAtts } from '#player/growth/GivenAtts';
import { type FuncChanges, type Hero, HeroCom } from '#player/HeroCom';
import type { Equip } from '#player/items/index';
import { EquipInfo } from './EquipInfo';
import { EquipLevelInfo } from './EquipLevelInfo';
import { EquipStarInfo } from './EquipStarInfo';
import { CAMEO, CASTING, FORGE_KINDS, type ForgeKind, GEM, INTENSIFY } from './forgeKinds';
import { type SuitBonus, suitBonuses } from './suitBonuses';
import { type UpConfig, UpConfigs } from './UpConfigs';

declare module '#platform/core/App' {
  interface AppEvents {
    /** A slot holds something else. */
    c116: { slotId: number };
  }
}

export const WEARING = 10010;
/**
 * Slot ids run from 1 without gaps. The step to the next slot in HeroEquips relies on that.
 */
export const SLOTS = [1, 2, 3, 4, 5, 6, 7, 8];
/**
 * Kind of change after which the slot is empty, whatever item id comes with it.
 */
const TAKEN_OFF = 2;

/** Suits that count what is worn, and those that count only rare pieces of it. */
const WORN_SUIT = 1;
/**
 * The order counts: getBodySuitAbility() takes the first two for lesser pieces and divides by the
 * position in this list.
 */
const PIECE_SUITS = [14, 15, 16, 17];
/** Quality from which on a piece counts in all of these. */
const FINEST = 7;

/** What one worn piece gives. Its skills and buffs reach the heroes by other roads. */
interface SlotAtts {
  readonly baseAtts: readonly Prop[];
  readonly specialAtts: readonly Prop[];
  readonly randomAtts: readonly Prop[];
  readonly randomSkills: readonly number[];
  readonly randomBuffs: readonly number[];
}

interface StarAtts {
  readonly starLv: readonly Prop[];
  readonly starExp: readonly Prop[];
}

interface LevelAtts {
  readonly atts: readonly Prop[];
}

const abilityOf = (list: readonly Prop[]) => AbilityUtils.calculateAttListAbility(list);
/**
 * Without the NewFunction component a function counts as closed.
 */
export const isOpen = (funcId: number, prompt = false) => use('NewFunction')?.isOpen(funcId, prompt) ?? false;

/** What the hero wears in his eight slots, how far they are forged, and all that he gets from it. */
export abstract class WornEquips extends HeroCom {
  /** The slot whose jewels are raised next. */
  newGemSlotId = 0;

  /**
   * Each EquipLevelInfo is handed this very object, so it is emptied and refilled but never
   * replaced.
   */
  protected readonly _upConfigs = new UpConfigs();
  private readonly equipInfos = new Map<number, EquipInfo>();
  private readonly levelInfos = new Map<number, EquipLevelInfo>();
  private readonly starInfos = new Map<number, EquipStarInfo>();

  // What the heroes have of it now.
  private readonly _slotsAtt = new GivenAtts<SlotAtts>(this, {
    baseAtts: 'HeroE_sId_{0}_base_{1}',
    specialAtts: 'HeroE_sId_{0}_spec_{1}',
    randomAtts: 'HeroE_sId_{0}_rand_{1}',
  });
  private readonly _intensifyAtts = new GivenAtts<LevelAtts>(this, { atts: INTENSIFY.template });
  private readonly _gemAtts = new GivenAtts<LevelAtts>(this, { atts: GEM.template });
  private readonly _castingAtts = new GivenAtts<LevelAtts>(this, { atts: CASTING.template });
  private readonly _newGemAtts = new GivenAtts<LevelAtts>(this, { atts: CAMEO.template });
  private readonly _starAtts = new GivenAtts<StarAtts>(this, {
    starLv: 'HeroE_sId_{0}_starLv_{1}',
    starExp: 'HeroE_sId_{0}_starExp_{1}',
  });
  /**
   * Kept by suit id and count, so bonuses of one suit for different counts don't overwrite each
   * other.
   */
  private readonly _suitAtts = new GivenAtts<SuitBonus>(this, { baseAtts: 'HeroE_suit_{0}_num_{1}_sel_{2}' });
  /**
   * The kind objects themselves are the keys. A further forge kind needs an entry here, or
   * refreshLevel() finds no store for it.
   */
  private readonly levelAtts = new Map([
    [INTENSIFY, this._intensifyAtts],
    [GEM, this._gemAtts],
    [CASTING, this._castingAtts],
    [CAMEO, this._newGemAtts],
  ]);
  /**
   * Must stand below the stores it lists, because fields are set up in order. Giving, taking away
   * and clearing all go through this list, so a store left out would never reach the heroes.
   */
  private readonly given = [this._slotsAtt, ...this.levelAtts.values(), this._starAtts, this._suitAtts];

  override onCreate(): void {
    super.onCreate();
    for (const slotId of SLOTS) {
      this.equipInfos.set(slotId, new EquipInfo(slotId));
      this.levelInfos.set(slotId, new EquipLevelInfo(slotId, this._upConfigs));
    }
    // Star infos follow the rows of the data table and not SLOTS, so a slot may have none and
    // callers must allow for undefined.
    for (const { id } of Data.getData('EquipStarData')) this.starInfos.set(id, EquipStarInfo.create(id));
  }

  override onDestroy(): void {
    // The infos go back before the maps are cleared, since afterwards nothing here would still
    // refer to them.
    for (const info of this.starInfos.values()) EquipStarInfo.recycle(info);
    for (const store of [this.equipInfos, this.levelInfos, this.starInfos, this._upConfigs, ...this.given]) {
      store.clear();
    }
    super.onDestroy();
  }

  abstract override triggerRedTip(): void;

  // Slots

  getEquipInfoBySlotId(slotId: number): EquipInfo | undefined {
    return this.equipInfos.get(slotId);
  }

  getEquipLevelInfoBySlotId(slotId: number): EquipLevelInfo | undefined {
    return this.levelInfos.get(slotId);
  }

  getStarInfoBySlotId(slotId: number): EquipStarInfo | undefined {
    return this.starInfos.get(slotId);
  }

  getEquipInfos(): EquipInfo[] {
    return [...this.equipInfos.values()];
  }

  getNormalEquipInfos(): EquipInfo[] {
    return this.getEquipInfos().filter(({ isNormalEquip }) => isNormalEquip);
  }

  getEquipLevelInfos(): EquipLevelInfo[] {
    return [...this.levelInfos.values()];
  }

  getHeroEquipBySlotId(slotId: number): Equip | undefined {
    return this.equipInfos.get(slotId)?.equip;
  }

  getStarLv(slotId: number): number {
    return this.starInfos.get(slotId)?.starLv ?? 0;
  }

  checkIsSuitEquip(itemId: number): boolean {
    return !!Data.getOppItem('EquipSuitData', itemId);
  }

  /** The piece in the bag that should take the worn one's place. */
  checkSlotEquipCanChange(slotId: number): Equip | undefined {
    return this.equipInfos.get(slotId)?.checkEquipCanChange();
  }

  // What the server tells

  syncEquipConfigData(rows: readonly UpConfig[]): void {
    // This message is the full set, so old rows go first. updateEquipUpConfig() by itself only
    // adds or replaces rows.
    this._upConfigs.clear();
    this.updateEquipUpConfig(rows);
    // Levels that came first have given nothing yet.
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
    // Entries for a slot that isn't known are passed over. Everything is stored before
    // refreshAllHero(), so one refresh covers stars, pieces and levels together.
    for (const star of stars) this.starInfos.get(star.slotId)?.setStruct(star);
    for (const equip of equips) this.equipInfos.get(equip.slotId)?.setData(equip);
    // Suits are told once the data they count is in place: what is worn after the pieces, the
    // forge suits after the levels.
    this.tellSuits(WORN_SUIT);
    for (const level of levels) this.levelInfos.get(level.slotId)?.setData(level);
    this.tellSuits(INTENSIFY.suitType, GEM.suitType, CASTING.suitType, ...PIECE_SUITS);
    this.refreshAllHero();
    this.triggerRedTip();
    this.tellOthers();
  }

  onLoadGemInfos(gems: readonly Struct<'HeroGem'>[]): void {
    let lowest = Number.POSITIVE_INFINITY;
    // Finds the lowest jewel level, and the first slot that has it. With levels 3, 3, 2, 2 in
    // slots 1 to 4 the result is slot 3: slot 4 is no lower and doesn't replace it. That depends
    // on the order by slot, and toSorted() leaves the received array as it was.
    for (const { slotId, gemLv } of gems.toSorted((a, b) => a.slotId - b.slotId)) {
      const info = this.levelInfos.get(slotId);
      if (!info) continue;
      info.updateNewGemLv(gemLv);
      if (gemLv >= lowest) continue;
      lowest = gemLv;
      this.newGemSlotId = slotId;
    }
    // Still 0 if the message held no usable slot. The first slot then begins.
    this.newGemSlotId ||= SLOTS[0];
    for (const slotId of SLOTS) this.refreshLevel(CAMEO, slotId);
    this.tellSuits(CAMEO.suitType);
    this.triggerRedTip();
  }

  onHeroEquipsChange(kind: number, slotId: number, itemId: number, extra?: string): void {
    const info = this.equipInfos.get(slotId);
    if (!info) return;
    // Read before updateEquip() overwrites it, because the suit of the piece that leaves matters
    // too.
    const { itemId: former } = info;
    info.updateEquip(kind === TAKEN_OFF ? 0 : itemId, extra);
    // For an emptied slot slotAttsOf() gives undefined, so the former piece leaves no attributes
    // behind.
    this._slotsAtt.replace(slotAttsOf(info), slotId);
    // Suits are counted anew only if the old or the new piece belongs to one. Taking off a suit
    // piece has to count as well, as its bonus may end.
    if (this.checkIsSuitEquip(former) || this.checkIsSuitEquip(info.itemId)) this.refreshSuit();

    this.triggerRedTip();
    // Sent after the attributes are renewed, so a listener that reads the slot or its power finds
    // the new state.
    App.dispatch('c116', { slotId });
    this.tellSuits(WORN_SUIT, ...PIECE_SUITS);
    this.tellOthers();
  }

  protected tellSuits(...types: readonly number[]): void {
    for (const type of types) use('SuitCon')?.sysInfo?.valueChange(type);
  }

  /** Those who follow what is worn. */
  private tellOthers(): void {
    use('Player')?.shop?.triggerRedTip();
    use('DiamondCon')?.get_sysInfo()?.updateAllSuitHaveNum();
  }

  // What the heroes get

  override addProps(hero: Hero): void {
    for (const atts of this.given) atts.addTo(hero);
  }

  override delProps(hero: Hero): void {
    for (const atts of this.given) atts.removeFrom(hero);
  }

  override onPropsAdd(): void {
    // Collects what the present state gives, for all sources. Empty slots and closed functions
    // yield undefined, and stars that aren't active are left out.
    for (const info of this.equipInfos.values()) this._slotsAtt.keep(slotAttsOf(info), info.slotId);
    for (const [kind, atts] of this.levelAtts) {
      for (const slotId of SLOTS) atts.keep(this.levelAttsOf(kind, slotId), slotId);
    }
    for (const info of this.starInfos.values()) {
      if (info.isActive) this._starAtts.keep(starAttsOf(info), info.slotId);
    }
    this.keepSuits();
  }

  override onPropsDel(): void {
    for (const atts of this.given) atts.clear();
  }

  override onPropsRefreshByFunc(changes: FuncChanges): void {
    // Wearing and the four forge kinds give nothing while closed, so a change to one of these
    // functions means that all heroes must be reckoned anew.
    const own = [WEARING, ...FORGE_KINDS.map(({ funcId }) => funcId)];
    if (changes.some(({ funcId }) => own.includes(funcId))) this.refreshAllHero();
  }

  protected refreshLevel(kind: ForgeKind, slotId: number): void {
    this.levelAtts.get(kind)!.replace(this.levelAttsOf(kind, slotId), slotId);
  }

  protected refreshStar(slotId: number): void {
    const info = this.starInfos.get(slotId);
    if (info) this._starAtts.replace(starAttsOf(info), slotId);
  }

  refreshSuit(): void {
    // The order matters: the old bonuses are taken from the heroes while the store still knows
    // them, then the store is cleared and filled, and the new ones are given. Clearing first would
    // leave the old bonuses on the heroes for good.
    for (const hero of this.heros.values()) this._suitAtts.removeFrom(hero);
    this._suitAtts.clear();
    this.keepSuits();
    for (const hero of this.heros.values()) this._suitAtts.addTo(hero);
  }

  private keepSuits(): void {
    // Empty slots are dropped first, so that only ids of real pieces are counted towards a suit.
    const worn = this.getEquipInfos().filter(({ hasEquip }) => hasEquip);
    for (const bonus of suitBonuses(worn.map(({ itemId }) => itemId))) {
      this._suitAtts.keep(bonus, bonus.suitId, bonus.count);
    }
  }

  private levelAttsOf(kind: ForgeKind, slotId: number): LevelAtts | undefined {
    const info = this.levelInfos.get(slotId);
    // A closed function gives undefined although the level stays stored. Once it opens,
    // onPropsRefreshByFunc() brings the attributes in without a new message.
    return info && isOpen(kind.funcId) ? { atts: info.attsOf(kind) } : undefined;
  }

  // Power

  getIntensifyAbility = () => this.abilityOfKind(INTENSIFY);
  getGemAbility = () => this.abilityOfKind(GEM);
  getCastingAbility = () => this.abilityOfKind(CASTING);
  getCameoAbility = () => this.abilityOfKind(CAMEO);

  // With that of the suit that counts the levels.
  getIntensifyAttsAbility = () => this.getIntensifyAbility() + suitAbility(INTENSIFY.suitType);
  getGemAttsAbility = () => this.getGemAbility() + suitAbility(GEM.suitType);
  getCastingAttsAbility = () => this.getCastingAbility() + suitAbility(CASTING.suitType);
  getCameoAttsAbility = () => this.getCameoAbility() + suitAbility(CAMEO.suitType);

  private abilityOfKind(kind: ForgeKind): number {
    // Each slot is reckoned by itself and the results are added up. forgeAbility() sums the other
    // way: one slot over all kinds.
    return this.getEquipLevelInfos().reduce((sum, info) => sum + abilityOf(info.attsOf(kind)), 0);
  }

  forgeAbility(slotId: number): number {
    const info = this.levelInfos.get(slotId);
    return info ? FORGE_KINDS.reduce((sum, kind) => sum + abilityOf(info.attsOf(kind)), 0) : 0;
  }

  /** Of all that is worn. */
  getEquipTotalAbility(): number {
    // Reads the stores and not the infos, so it reflects what has been given: a slot with nothing
    // kept adds nothing. The lists of pieces and suits go into one common calculation. Forge
    // levels and stars are not part of it.
    return AbilityUtils.calculateAttListAbility(
      ...SLOTS.flatMap(slotId => {
        const { baseAtts = [], specialAtts = [], randomAtts = [] } = this._slotsAtt.get(slotId) ?? {};
        return [baseAtts, specialAtts, randomAtts];
      }),
      ...this._suitAtts.all.map(({ baseAtts }) => baseAtts),
    );
  }

  /** The share that a piece has in its suits; `other` is the slot of another player who wears it. */
  getBodySuitAbility(
    other: { readonly ownArr: readonly unknown[] } | null | undefined,
    equip: Equip,
  ): number {
    if (!equip.suitLvs) return 0;
    const types = equip.quality === FINEST ? PIECE_SUITS : PIECE_SUITS.slice(0, 2);
    // The divisors by position are 2, 4, 6 and 8. If each suit had an ability of 80, a piece of
    // quality 7 would get 40 + 20 + 13.3 + 10 = 83.3, and a lesser one, with the first two suits
    // only, 40 + 20 = 60.
    return types.reduce((sum, type, index) => sum + suitAbility(type, other?.ownArr) / (2 * (index + 1)), 0);
  }

  getGodEquipAbility(): number {
    return this.getEquipInfos().reduce((sum, { isGodEquip, ability }) => sum + (isGodEquip ? ability : 0), 0);
  }

  getIntensifyTotalAtts = () => this.totalOf(INTENSIFY);
  getCastingTotalAtts = () => this.totalOf(CASTING);

  /**
   * Adds up equal names across the slots: 10 and 5 of one attribute become a single entry of 15. A
   * new object is made each time, so the attributes that belong to the slots aren't altered.
   */
  private totalOf(kind: ForgeKind): Prop[] {
    const totals = new Map<string, Prop>();
    for (const { name, value } of this.getEquipLevelInfos().flatMap(info => info.attsOf(kind))) {
      totals.set(name, { name, value: value + (totals.get(name)?.value ?? 0) });
    }
    return [...totals.values()];
  }
}

function slotAttsOf(info: EquipInfo): SlotAtts | undefined {
  // Undefined and not empty lists, which marks the slot as giving nothing at all.
  if (!info.hasEquip || !isOpen(WEARING)) return undefined;
  return {
    baseAtts: info.getBaseAtts(),
    specialAtts: info.getSpecialAtts(),
    randomAtts: info.getRandomAtts(),
    randomSkills: info.getRandomSkills(),
    randomBuffs: info.getRandomBuffs(),
  };
}

function starAttsOf(info: EquipStarInfo): StarAtts {
  return { starLv: info.getStarLvAtts(), starExp: info.getStarExpAtts() };
}

/** Of the player's own suit, or of the one that these slots make up. */
function suitAbility(type: number, slots?: readonly unknown[]): number {
  // With `slots`, the suit is worked out for that array and not for the player's own state. If the
  // suit isn't known, the ability is 0, so sums stay valid before the data has arrived.
  const suit = use('SuitCon')?.sysInfo?.getSuitInfoByType(type);
  return (slots ? suit?.getTempInfo(slots) : suit)?.ability ?? 0;
}
