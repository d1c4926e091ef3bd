import { Msg } from '#framework/messages/Msg';
import { ColorUtils } from './ColorUtils';
import { type AttributeFormula, Formula, type ValueFormula } from './Formula';
import { type ByKey, indexed, type Key, type Loaded, rowOf, rowsOf } from './rows';
import type { Tables } from './tables';

const GRAY = '#5d5856';

/** Rows by a column other than the key, for example by name or by view. */
export interface DerivedMaps {
  AttData: ByKey<Loaded<'AttData'>>;
  /** Attribute names by the name of their maximum. For example, the entry "maxHp" contains "hp". */
  AttMaxValue: ByKey<string[]>;
  AttExprData: ByKey<AttributeFormula>;
  EquipSuitData: ByKey<Loaded<'EquipSuitData'>>;
  FormulaData: ByKey<ValueFormula>;
  ItemUpgradeData: ByKey<Loaded<'ItemUpgradeData'>>;
  /** IDs of game features, by the names of their views. */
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

/** Steps of `initOpposite`. Each builds a map or adds missing fields to the rows of a table. */
const BUILDERS: readonly (() => void)[] = [
  genAttr,
  genAttrExprts,
  genEquipSuit,
  genHero,
  genTask,
  genFormulaExprts,
  genRank,
  genFunc,
  genRoom,
  genSkill,
  genSkillRes,
  genBuff,
  genUIName,
  genItemUpgrade,
  genRedPoint,
];

/** Builds all maps, and adds missing fields to the rows. */
export function initOpposite(): void {
  maps = {};
  for (const build of BUILDERS) build();
}

/** Returns the rows of a table without the empty ones. */
const filled = <T extends keyof Tables>(table: T) => rowsOf(table).filter(row => row);

/**
 * Returns a map with a list for each key. `keysOf` returns the keys of a row. `entryOf` returns the entry that is added
 * to the lists of these keys.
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

function genAttr(): void {
  const rows = filled('AttData');
  const byName = indexed(rows, ({ name }) => name);
  for (const { name, depend } of rows) {
    for (const input of depend ?? []) {
      const row = byName[input];
      if (row) (row.affects ??= new Set()).add(name);
    }
  }
  maps.AttData = byName;
  maps.AttMaxValue = grouped(
    rows,
    ({ maxValue }) => [maxValue],
    ({ name }) => name,
  );
}

function genAttrExprts(): void {
  maps.AttExprData = indexed(Formula.AttData, ({ id }) => id);
}

/** Maps each item to its suit. If an item belongs to several suits, the suit with the lowest ID is used. */
function genEquipSuit(): void {
  const map: DerivedMaps['EquipSuitData'] = Object.create(null);
  for (const suit of filled('EquipSuitData').toSorted((a, b) => a.id - b.id)) {
    for (const member of suit.unit ?? []) map[member] ??= suit;
  }
  maps.EquipSuitData = map;
}

function genHero(): void {
  for (const hero of filled('HeroData')) {
    const color = ColorUtils.getHeroColor(hero.rarity);
    hero.heroColorName = Msg.getPHE('item_color_name', color, hero.name);
    hero.heroGrayName = Msg.getPHE('item_color_name', GRAY, hero.name);
    hero.skillList ??= [];
    hero.aoyiSkillId = hero.skillList[0] || 0;
    hero.heroResCfg = rowOf('HeroResData', hero.guise) ?? {};
  }
}

function genTask(): void {
  maps.TaskDataNew = grouped(
    filled('TaskDataNew'),
    task => [task.acceptNpcId, task.reportNpcId],
    task => task,
  );
}

function genFormulaExprts(): void {
  maps.FormulaData = indexed(Formula.FormulaData, ({ id }) => id);
}

function genRank(): void {
  maps.RankData = indexed(filled('RankData'), ({ name }) => name);
}

function genFunc(): void {
  const map: DerivedMaps['OpenFunctionData'] = Object.create(null);
  for (const { id, relateUI } of filled('OpenFunctionData')) {
    for (const view of relateUI ? relateUI.split(';') : []) map[view] = id;
  }
  maps.OpenFunctionData = map;
}

function genRoom(): void {
  maps.RoomData = indexed(filled('RoomData'), ({ roomName }) => roomName ?? '');
}

function genSkill(): void {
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

function genSkillRes(): void {
  for (const look of filled('SkillResData')) {
    look.bullets ??= [];
    look.endBullets ??= [];
    const reach = (look.attackDistance ?? '').split(',').map(part => Number.parseInt(part, 10) || 0);
    [look.attackDistanceX = 0, look.attackDistanceY = 0, look.attackDistanceZ = 0] = reach;
  }
}

function genBuff(): void {
  for (const buff of filled('BuffDataNew')) buff.buffResCfg = rowOf('BuffResData', buff.effect) ?? {};
}

function genUIName(): void {
  maps.UIViewNameData = indexed(filled('UIViewNameData'), ({ UIId }) => UIId);
}

function genItemUpgrade(): void {
  maps.ItemUpgradeData = indexed(filled('ItemUpgradeData'), ({ itemId }) => itemId);
}

function genRedPoint(): void {
  maps.RedPointData = indexed(filled('RedPointData'), ({ triggerType }) => triggerType || undefined);
}
