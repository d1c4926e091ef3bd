import { Msg } from '#framework/messages/Msg';
import { classes, use } from '#platform/core/classes';
import { Config, type MaskedTable } from './Config';
import { type DerivedMaps, initOpposite, maps } from './derivedMaps';
import { addBuffValues, atLevel, buffDesc, skillDesc, type Values } from './descriptions';
import {
  type ByKey,
  bindTables,
  dictOf,
  indexed,
  type Key,
  type Loaded,
  parameters,
  rowOf,
  rowsOf,
} from './rows';
import type { Companion, Places, ResSourceData, Row, SystemParamData, Tables } from './tables';

type SkillLevel = Loaded<'SkillDataNew'>['levelList'][number];

/** Tables whose rows represent a companion. */
type CompanionTable = { [T in keyof Tables]: Tables[T] extends Companion[] ? T : never }[keyof Tables];

const heroIdOf =
  (table: CompanionTable) =>
  (id: Key): number =>
    rowOf(table, id)?.heroId || 0;

/** Keys in the system parameter BOUNDARY_WIDTH, for the unit kinds 1 to 3. */
const UNITS = ['master', 'hero', 'monster'] as const;

/** Kinds of figures by the sub-type of the item. Items with other sub-types are shown as heroes. */
const FIGURES = { 8: 'title', 34: 'pet', 35: 'peri', 54: 'exterior' } as const;
type Figure = (typeof FIGURES)[keyof typeof FIGURES];

function placeOf<P>(places: Places<P> | undefined, subType: number, known: readonly Figure[]): Partial<P> {
  const figure = FIGURES[subType as keyof typeof FIGURES];
  return places?.[known.includes(figure) ? figure : 'hero'] ?? {};
}

/** Returns the places where an item can be gained. Omits places that belong to a hidden game feature. */
function sourcesOf(itemId: Key): ResSourceData[] {
  const functions = use('NewFunction');
  return (rowOf('ItemData', itemId)?.gainSource ?? []).flatMap(id => {
    const source = rowOf('ResSourceData', id);
    return source && (!source.functionId || functions?.isSourceShow(source.functionId) !== false)
      ? source
      : [];
  });
}

/**
 * Access to the configuration tables. All callers get the same rows, so don't change them. Missing tables and rows are
 * returned as empty values.
 */
export class Data {
  static #effectIds = 0;
  static #jewelry: ByKey<Loaded<'SynthesisLvData'>> | undefined;

  /** Called once when all tables are loaded. */
  static init(): void {
    bindTables(Config.datas);
    initOpposite();
    Data.#jewelry = undefined;
  }

  // Tables

  static getData(table: 'SystemParamData'): Partial<SystemParamData>;
  static getData<T extends keyof Tables>(table: T): Loaded<T>[];
  static getData(table: keyof Tables): unknown {
    return table === 'SystemParamData' ? (parameters() ?? {}) : rowsOf(table);
  }

  /** Returns the rows by key, or undefined for an empty table. */
  static getDict<T extends keyof Tables>(table: T): ByKey<Loaded<T>> | undefined {
    return dictOf(table);
  }

  /** Returns the row with this key. The key is the row's ID or, in ConstantData and PartyData, the column `lv`. */
  static getItem<T extends keyof Tables>(table: T, key: Key): Loaded<T> | undefined {
    return rowOf(table, key);
  }

  /**
   * Returns a field from a table with masked numbers. Lists and records are copied in each call, so request the
   * smallest field that you need.
   */
  static getSpecialValue<T extends MaskedTable, F extends keyof Row<T>>(
    table: `${T}_s`,
    key: Key,
    field: F,
  ): Row<T>[F] | null | undefined {
    const row = Config.special[table]?.[key];
    return row ? Config.transSpecialValue(row[field]) : null;
  }

  static getOppData<M extends keyof DerivedMaps>(map: M): DerivedMaps[M] {
    return maps[map] ?? ({} as DerivedMaps[M]);
  }

  static getOppItem<M extends keyof DerivedMaps>(map: M, key: Key): DerivedMaps[M][Key] | null | undefined {
    const found: ByKey<any> | undefined = maps[map];
    return found ? found[key] : null;
  }

  static getOppProp(name: string): Loaded<'AttData'> | null | undefined {
    return Data.getOppItem('AttData', name);
  }

  // Skills, buffs and effects

  static getSkillLvItem(skillId: Key, level: number): Partial<SkillLevel> {
    return atLevel(rowOf('SkillDataNew', skillId)?.levelList, level) ?? {};
  }

  static getSpecialSkillLvItem(skillId: Key, level: number): Partial<SkillLevel> {
    const levels = Config.special.SkillDataNew_s?.[skillId]?.levelList;
    const unmasked = (place: number): SkillLevel | undefined => Config.transSpecialValue(levels?.at(place));
    return unmasked(level - 1) || unmasked(-1) || {};
  }

  // Skills that the player hasn't learned have the level 0. They are described as if they had level 1.

  static getSkillDesc(skillId: Key, level = 1): string {
    const first = Math.max(1, level);
    return skillDesc(Data.getSkillLvItem(skillId, first), first);
  }

  /**
   * Returns the description of a buff. The attribute values in the description are multiplied by `grade`, unless
   * `grade` is 0.
   */
  static getBuffDesc(buffId: Key | null | undefined, level = 1, grade = 0): string {
    return buffDesc(buffId ?? '', Math.max(1, level), grade);
  }

  static getBuffProperty(
    buffId: Key | null | undefined,
    name: string,
    level = 1,
    grade = 0,
  ): number | string {
    return Data.getBuffLvInfo(buffId ?? '', level, grade ? { grade } : {}, grade)[name] ?? 0;
  }

  static getBuffLvInfo(buffId: Key, level: number, info: Values = {}, grade = 0): Values {
    return addBuffValues(info, buffId, level, grade);
  }

  static getEffectOnlyId(): number {
    return ++Data.#effectIds;
  }

  /** Copies an effect and adds a unique number. Each displayed effect needs a separate copy. */
  static cloneEffectCfg<E extends object>(effect: E): E & { uid: number } {
    return { uid: Data.getEffectOnlyId(), ...effect };
  }

  // Items and companions

  /** Returns a text with the places where an item can be gained. If a place can be opened, its name is a link. */
  static getSourceLinkMsg(itemId: Key, color = '#0C690E'): string {
    const links = use('LinkUtils');
    return sourcesOf(itemId)
      .map(({ linkType, linkParam, name }) =>
        linkType && links
          ? Msg.getPHE('common_source_msg', links.makeLink(linkType, linkParam), color, name)
          : name,
      )
      .join(' ');
  }

  static getSourceIdList(itemId: Key): number[] {
    return sourcesOf(itemId).map(({ id }) => id);
  }

  /** Returns whether items of this sub-type activate a companion. */
  static isSpecialGoods(subType: number): boolean {
    return subType >= 31 && subType <= 35;
  }

  /** Returns the row in SynthesisLvData for an item. If there are several rows for the item, returns the first one. */
  static getJewelrySynthesisLvData(itemId: Key): Loaded<'SynthesisLvData'> | undefined {
    Data.#jewelry ??= indexed(rowsOf('SynthesisLvData').toReversed(), row => row.itemId);
    return Data.#jewelry[itemId];
  }

  static readonly getAvatarHeroId = heroIdOf('AvatarData');
  static readonly getTransHeroId = heroIdOf('WarSpirit');
  static readonly getSoldierHeroId = heroIdOf('SoldierData');
  static readonly getPetHeroId = heroIdOf('PetData');
  static readonly getPeriHeroId = heroIdOf('SpiritData');
  static readonly getStoicHeroId = heroIdOf('ArmorGuiseData');
  static readonly getSpiritHeroId = heroIdOf('SoulTreasureData');
  static readonly getFashionHeroId = heroIdOf('ExteriorData');

  static getSoldierFashionHeroId(id: Key): string {
    return rowOf('SoldierExteriorData', id)?.exteriorRes ?? '';
  }

  // Formulas and parameters

  /**
   * Calculates a formula. Returns null if there is no formula with this ID, and undefined if the formula has no result
   * for the values.
   */
  static exprts(formulaId: Key, ...values: number[]): number | null | undefined {
    const formula = Data.getOppItem('FormulaData', formulaId);
    return formula ? formula.exprts(...values) : null;
  }

  static getSystemParam<K extends keyof SystemParamData>(key: K): SystemParamData[K] | undefined {
    return parameters()?.[key];
  }

  static getHeroMoveDatumLine(): number {
    return Data.getSystemParam('HERO_MOVE_DATUM_LINE')?.left || 0;
  }

  /**
   * Returns the distance in pixels that a unit keeps from the edges of the screen. Kinds of units: 1 the player's own
   * unit, 2 heroes, 3 monsters.
   */
  static getBoundaryWidth(kind: number): number {
    return Data.getSystemParam('BOUNDARY_WIDTH')?.[UNITS[kind - 1]] || 0;
  }

  /** Returns the name of the effect that is shown for a title. */
  static getSpeTitle(id: Key): string | undefined {
    return Data.getSystemParam('SPECIAL_TITLE')?.[id as number];
  }

  static getActivateItemEffectPos(subType: number, itemId: number) {
    const places = Data.getSystemParam('ACTIVATE_ITEM_EFFECT_POS');
    return places?.[itemId] ?? placeOf(places, subType, ['pet', 'peri', 'title', 'exterior']);
  }

  /** Unused in this project, but kept for extensions. */
  static getRechargePreItemEffectPos(subType: number) {
    const places = Data.getSystemParam('RECHARGE_PRE_ITEM_EFFECT_POS');
    return placeOf(places, subType, ['pet', 'peri', 'title']);
  }

  static getSeekAltarSpecialPos(itemId: number, subType: number) {
    const places = Data.getSystemParam('SEEK_ALTAR_SPECIAL_EFFECT_POS');
    return places?.[itemId] ?? placeOf(places, subType, ['pet', 'peri']);
  }
}

classes.register('com.Data', Data);
