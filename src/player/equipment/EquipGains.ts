/*
 * Turns the state of the equipment slots into attributes of the heroes, with a separate
 * `GivenAtts` store for worn pieces, each way of forging, stars and suits. `keepAll` fills the
 * stores from `HeroEquips`, and `addTo` then passes their content to a hero. After a single
 * change, the update methods refresh just the store concerned. The functions at the end read the
 * attributes from a slot, and give undefined for equipment or forging whose feature is locked.
 * `ability` rates the worn pieces and suits, without forging and stars.
 */
import { AbilityUtils } from '#data/AbilityUtils';
import { Feature } from '#data/features';
import { type Prop, type PropStep, PropUtils } from '#data/PropUtils';
import { NewFunction } from '../functions/NewFunction';
import { GivenAtts } from '../growth/GivenAtts';
import type { Hero } from '../HeroCom';
import type { EquipInfo } from './EquipInfo';
import type { EquipLevelInfo } from './EquipLevelInfo';
import type { EquipStarInfo } from './EquipStarInfo';
import { FORGE_KINDS, type ForgeKind } from './forgeKinds';
import type { HeroEquips } from './HeroEquips';
import { SLOTS } from './slots';
import { type SuitBonus, suitBonuses } from './suitBonuses';

/**
 * Attributes, skills and buffs of a worn piece of equipment. The skills and buffs are unused in this project, but kept
 * for extensions.
 */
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

/** Calculates the attributes from equipment, forging, stars and suits, and adds them to the heroes. */
export class EquipGains {
  readonly #equips: HeroEquips;
  private readonly _slotsAtt: GivenAtts<SlotAtts>;
  readonly #levels: ReadonlyMap<ForgeKind, GivenAtts<LevelAtts>>;
  private readonly _starAtts: GivenAtts<StarAtts>;
  private readonly _suitAtts: GivenAtts<SuitBonus>;
  /**
   * All stores together. `addTo`, `removeFrom` and `clear` go through this list, so a store that
   * is missing here would be skipped by them.
   */
  readonly #all: readonly GivenAtts<any>[];

  constructor(equips: HeroEquips) {
    this.#equips = equips;
    // The templates name the places where a hero keeps the values. The first placeholder is the
    // slot ID, so a base attribute of slot 1 gets a name such as `HeroE_sId_1_base_0`. The names
    // must differ between the stores, otherwise one source would overwrite the value of another.
    this._slotsAtt = new GivenAtts<SlotAtts>(equips, {
      baseAtts: 'HeroE_sId_{0}_base_{1}',
      specialAtts: 'HeroE_sId_{0}_spec_{1}',
      randomAtts: 'HeroE_sId_{0}_rand_{1}',
    });
    // One store for each way of forging, so that a new gem level doesn't touch the attributes from
    // casting.
    this.#levels = new Map(
      FORGE_KINDS.map(kind => [kind, new GivenAtts<LevelAtts>(equips, { atts: kind.template })]),
    );
    this._starAtts = new GivenAtts<StarAtts>(equips, {
      starLv: 'HeroE_sId_{0}_starLv_{1}',
      starExp: 'HeroE_sId_{0}_starExp_{1}',
    });
    this._suitAtts = new GivenAtts<SuitBonus>(equips, { baseAtts: 'HeroE_suit_{0}_num_{1}_sel_{2}' });
    this.#all = [this._slotsAtt, ...this.#levels.values(), this._starAtts, this._suitAtts];
  }

  addTo(hero: Hero): void {
    for (const atts of this.#all) atts.addTo(hero);
  }
  removeFrom(hero: Hero): void {
    for (const atts of this.#all) atts.removeFrom(hero);
  }
  clear(): void {
    for (const atts of this.#all) atts.clear();
  }

  /** Stores the current attributes. The heroes get them with the next call of `addTo`. */
  keepAll(): void {
    const equips = this.#equips;
    // An empty slot is passed on as undefined.
    for (const info of equips.getEquipInfos()) this._slotsAtt.keep(slotAttsOf(info), info.slotId);
    for (const [kind, atts] of this.#levels) {
      for (const info of equips.getEquipLevelInfos()) atts.keep(levelAttsOf(kind, info), info.slotId);
    }
    for (const info of equips.getStarInfos())
      if (info.isActive) this._starAtts.keep(starAttsOf(info), info.slotId);
    this.#keepSuits();
  }

  // Methods that replace the attributes of all heroes after a change.

  updateEquip(info: EquipInfo): void {
    this._slotsAtt.replace(slotAttsOf(info), info.slotId);
  }
  updateLevel(kind: ForgeKind, info: EquipLevelInfo): void {
    // The map compares keys by identity, so `kind` must be an object from `FORGE_KINDS`. A copy
    // with the same values would find no store and throw.
    this.#levels.get(kind)!.replace(levelAttsOf(kind, info), info.slotId);
  }
  updateStars(info: EquipStarInfo): void {
    this._starAtts.replace(starAttsOf(info), info.slotId);
  }
  updateSuits(): void {
    // Suits are rebuilt as a whole, because a change in one slot can end a bonus, begin another or
    // change the number of pieces that count. The old bonuses leave the heroes before the store is
    // cleared and filled again.
    const heroes = [...this.#equips.heros.values()];
    for (const hero of heroes) this._suitAtts.removeFrom(hero);
    this._suitAtts.clear();
    this.#keepSuits();
    for (const hero of heroes) this._suitAtts.addTo(hero);
  }

  #keepSuits(): void {
    const worn = this.#equips.getEquipInfos().filter(({ hasEquip }) => hasEquip);
    // The key is the suit and the number of pieces, so bonuses of one suit for different numbers
    // are kept side by side.
    for (const bonus of suitBonuses(worn.map(({ itemId }) => itemId)))
      this._suitAtts.keep(bonus, bonus.suitId, bonus.count);
  }

  /**
   * Power of the worn equipment and its suits. If several pieces have the same attribute, only the first
   * value counts.
   */
  get ability(): number {
    const pieces = SLOTS.flatMap(slotId => {
      const { baseAtts = [], specialAtts = [], randomAtts = [] } = this._slotsAtt.get(slotId) ?? {};
      return [baseAtts, specialAtts, randomAtts];
    });
    // The first value of an attribute counts, so the order must be fixed: pieces in the order of
    // `SLOTS`, then suits by ID and number of pieces.
    const suits = this._suitAtts.all.sort((a, b) => a.suitId - b.suitId || a.count - b.count);
    const counted: PropStep[] = [];
    // Shared by all calls in the loop, so that an attribute is recognized across pieces and suits.
    const byName = {};
    for (const atts of [...pieces, ...suits.map(({ baseAtts }) => baseAtts)])
      PropUtils.comparePropToList(counted, byName, atts);
    return AbilityUtils.calculateAttListAbility(counted);
  }
}

function slotAttsOf(info: EquipInfo): SlotAtts | undefined {
  if (!info.hasEquip || !NewFunction.isOpen(Feature.EQUIPMENT)) return undefined;
  return {
    baseAtts: info.getBaseAtts(),
    specialAtts: info.getSpecialAtts(),
    randomAtts: info.getRandomAtts(),
    randomSkills: info.getRandomSkills(),
    randomBuffs: info.getRandomBuffs(),
  };
}

/**
 * Each way of forging has its own feature ID, so one can be locked while the others still give
 * attributes.
 */
const levelAttsOf = (kind: ForgeKind, info: EquipLevelInfo): LevelAtts | undefined =>
  NewFunction.isOpen(kind.funcId) ? { atts: info.attsOf(kind) } : undefined;

const starAttsOf = (info: EquipStarInfo): StarAtts => ({
  starLv: info.getStarLvAtts(),
  starExp: info.getStarExpAtts(),
});
