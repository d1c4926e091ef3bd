import { Msg } from '#framework/messages/Msg';
import { classes, use } from '#platform/core/classes';
import { Config, type MaskedTable } from './Config';
import { type DerivedMaps, deriveMaps, maps } from './derivedMaps';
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

/** The tables whose rows stand for a companion. */
type CompanionTable = { [T in keyof Tables]: Tables[T] extends Companion[] ? T : never }[keyof Tables];

const heroIdOf =
  (table: CompanionTable) =>
  (id: Key): number =>
    rowOf(table, id)?.heroId || 0;

/** Units by kind, from 1 up. */
const UNITS = ['master', 'hero', 'monster'] as const;

/** The figures by which goods are shown, by sub-type; all others are heroes. */
const FIGURES = { 8: 'title', 34: 'pet', 35: 'peri', 54: 'exterior' } as const;
type Figure = (typeof FIGURES)[keyof typeof FIGURES];

function placeOf<P>(places: Places<P> | undefined, subType: number, known: readonly Figure[]): Partial<P> {
  const figure = FIGURES[subType as keyof typeof FIGURES];
  return places?.[known.includes(figure) ? figure : 'hero'] ?? {};
}

/** The places where an item is gained, without those that belong to a hidden function. */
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
 * The one way to the configuration. Everybody shares the rows, so nobody changes them. What the tables don't
 * hold comes back empty.
 */
export class Data {
  private static effectIds = 0;
  private static jewelry: ByKey<Loaded<'SynthesisLvData'>> | undefined;

  /** Once, when all tables are loaded. */
  static init(): void {
    bindTables(Config.datas);
    deriveMaps();
    Data.jewelry = undefined;
  }

  // Tables

  static getData(table: 'SystemParamData'): Partial<SystemParamData>;
  static getData<T extends keyof Tables>(table: T): Loaded<T>[];
  static getData(table: keyof Tables): unknown {
    return table === 'SystemParamData' ? (parameters() ?? {}) : rowsOf(table);
  }

  /** The rows by key; nothing when there are none. */
  static getDict<T extends keyof Tables>(table: T): ByKey<Loaded<T>> | undefined {
    return dictOf(table);
  }

  /** The key is the row's id, in ConstantData and PartyData its level; as a number or as a text. */
  static getItem<T extends keyof Tables>(table: T, key: Key): Loaded<T> | undefined {
    return rowOf(table, key);
  }

  /** A value that decides a fight. Lists and records come as fresh copies, so ask for no more than is needed. */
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
    return Config.transSpecialValue(atLevel(levels, level)) ?? {};
  }

  // What nobody has learned yet, at level 0, is described as it begins.

  static getSkillDesc(skillId: Key, level = 1): string {
    const first = Math.max(1, level);
    return skillDesc(Data.getSkillLvItem(skillId, first), first);
  }

  /** With a grade, its values are so many times as high. */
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
    return ++Data.effectIds;
  }

  /** Effects are told apart by their record and this number, so one that is shown twice needs two copies. */
  static cloneEffectCfg<E extends object>(effect: E): E & { uid: number } {
    return { uid: Data.getEffectOnlyId(), ...effect };
  }

  // Items and companions

  /** Where an item is gained, as links where something can be opened. */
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

  static isSpecialGoods(subType: number): boolean {
    return subType >= 31 && subType <= 35;
  }

  /** The first row of an item counts. */
  static getJewelrySynthesisLvData(itemId: Key): Loaded<'SynthesisLvData'> | undefined {
    Data.jewelry ??= indexed(rowsOf('SynthesisLvData').toReversed(), row => row.itemId);
    return Data.jewelry[itemId];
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

  /** Null for an unknown formula; nothing where a formula has no value. */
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

  /** Of the player's own unit (1), of heroes (2) and of monsters (3). */
  static getBoundaryWidth(kind: number): number {
    return Data.getSystemParam('BOUNDARY_WIDTH')?.[UNITS[kind - 1]] || 0;
  }

  /** The name of the title's effect. */
  static getSpeTitle(id: Key): string | undefined {
    return Data.getSystemParam('SPECIAL_TITLE')?.[id as number];
  }

  static getActivateItemEffectPos(subType: number, itemId: number) {
    const places = Data.getSystemParam('ACTIVATE_ITEM_EFFECT_POS');
    return places?.[itemId] ?? placeOf(places, subType, ['pet', 'peri', 'title', 'exterior']);
  }

  /** Not used by the client itself. */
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
