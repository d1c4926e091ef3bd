import { Msg } from '#framework/messages/Msg';
import { ColorUtils } from './ColorUtils';
import { type AttributeFormula, Formula, type ValueFormula } from './Formula';
import { type ByKey, indexed, type Key, type Loaded, rowOf, rowsOf } from './rows';
import type { Tables } from './tables';

const GRAY = '#5d5856';

/** Rows by a column other than the key, for example by name or by view. */
export interface DerivedMaps {
  AttData: ByKey<Loaded<'AttData'>>;
  /** Names of the attributes that each attribute limits. */
  AttMaxValue: ByKey<string[]>;
  AttExprData: ByKey<AttributeFormula>;
  EquipSuitData: ByKey<Loaded<'EquipSuitData'>>;
  FormulaData: ByKey<ValueFormula>;
  ItemUpgradeData: ByKey<Loaded<'ItemUpgradeData'>>;
  /** Function IDs by view name. */
  OpenFunctionData: ByKey<number>;
  RankData: ByKey<Loaded<'RankData'>>;
  RedPointData: ByKey<Loaded<'RedPointData'>>;
  RoomData: ByKey<Loaded<'RoomData'>>;
  /** Tasks by the NPC at which they are accepted or completed. */
  TaskDataNew: ByKey<Loaded<'TaskDataNew'>[]>;
  UIViewNameData: ByKey<Loaded<'UIViewNameData'>>;
}

/** Empty until the tables are loaded. */
export let maps: Partial<DerivedMaps> = {};

/** Adds missing fields to the rows, and builds the maps. */
export function deriveMaps(): void {
  completeAttributes();
  completeHeroes();
  completeSkills();
  for (const buff of filled('BuffDataNew')) buff.buffResCfg = rowOf('BuffResData', buff.effect) ?? {};

  maps = {
    AttData: attributes(),
    AttMaxValue: grouped(
      filled('AttData'),
      ({ maxValue }) => [maxValue],
      ({ name }) => name,
    ),
    AttExprData: indexed(Formula.AttData, ({ id }) => id),
    EquipSuitData: suitsByMember(),
    FormulaData: indexed(Formula.FormulaData, ({ id }) => id),
    ItemUpgradeData: indexed(filled('ItemUpgradeData'), ({ itemId }) => itemId),
    OpenFunctionData: functionsByView(),
    RankData: indexed(filled('RankData'), ({ name }) => name),
    RedPointData: indexed(filled('RedPointData'), ({ triggerType }) => triggerType || undefined),
    RoomData: indexed(filled('RoomData'), ({ roomName }) => roomName ?? ''),
    TaskDataNew: grouped(
      filled('TaskDataNew'),
      task => [task.acceptNpcId, task.reportNpcId],
      task => task,
    ),
    UIViewNameData: indexed(filled('UIViewNameData'), ({ UIId }) => UIId),
  };
}

/** Returns the rows of a table without the empty ones. */
const filled = <T extends keyof Tables>(table: T) => rowsOf(table).filter(row => row);

const attributes = () => indexed(filled('AttData'), ({ name }) => name);

/**
 * Returns a map with a list for each key. `keysOf` returns the keys of a row, and `entryOf` the entry that is added to
 * their lists.
 */
function grouped<R, V>(
  rows: R[],
  keysOf: (row: R) => (Key | undefined)[],
  entryOf: (row: R) => V,
): ByKey<V[]> {
  const map: ByKey<V[]> = Object.create(null);
  for (const row of rows) {
    for (const key of new Set(keysOf(row))) if (key) (map[key] ??= []).push(entryOf(row));
  }
  return map;
}

/** Returns the suit of each item. If an item belongs to several suits, returns the suit with the lowest ID. */
function suitsByMember(): DerivedMaps['EquipSuitData'] {
  const map: DerivedMaps['EquipSuitData'] = Object.create(null);
  for (const suit of filled('EquipSuitData').toSorted((a, b) => a.id - b.id)) {
    for (const member of suit.unit ?? []) map[member] ??= suit;
  }
  return map;
}

function functionsByView(): DerivedMaps['OpenFunctionData'] {
  const map: DerivedMaps['OpenFunctionData'] = Object.create(null);
  for (const { id, relateUI } of filled('OpenFunctionData')) {
    for (const view of relateUI ? relateUI.split(';') : []) map[view] = id;
  }
  return map;
}

function completeAttributes(): void {
  const byName = attributes();
  for (const { name, depend } of filled('AttData')) {
    for (const input of depend ?? []) {
      const row = byName[input];
      if (row) (row.affects ??= new Set()).add(name);
    }
  }
}

function completeHeroes(): void {
  for (const hero of filled('HeroData')) {
    const color = ColorUtils.getHeroColor(hero.rarity);
    hero.heroColorName = Msg.getPHE('item_color_name', color, hero.name);
    hero.heroGrayName = Msg.getPHE('item_color_name', GRAY, hero.name);
    hero.skillList ??= [];
    hero.aoyiSkillId = hero.skillList[0] || 0;
    hero.heroResCfg = rowOf('HeroResData', hero.guise) ?? {};
  }
}

function completeSkills(): void {
  for (const look of filled('SkillResData')) {
    look.bullets ??= [];
    look.endBullets ??= [];
    const reach = (look.attackDistance ?? '').split(',').map(part => Number.parseInt(part, 10) || 0);
    [look.attackDistanceX = 0, look.attackDistanceY = 0, look.attackDistanceZ = 0] = reach;
  }
  for (const skill of filled('SkillDataNew')) {
    skill.stateLimit ??= [];
    skill.unactType ??= [];
    skill.levelList ??= [];
    skill.actType ??= [0];
    for (const level of skill.levelList) {
      if (level) level.skillResCfg = rowOf('SkillResData', level.artNumber ?? 0) ?? {};
    }
  }
}
