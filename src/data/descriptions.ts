import { PHE } from '#framework/messages/PHE';
import { maps } from './derivedMaps';
import { PropUtils } from './PropUtils';
import { type Key, type Loaded, rowOf } from './rows';
import type { BuffDamage } from './tables';

/** Values that replace the placeholders of a description, by name. */
export type Values = Record<string, number | string>;

/** Names of the values that are shown as percentages, and the columns that contain them. */
const PERCENTS = {
  damageDependRate: 'dependRate',
  damageMaxHurtDependRate: 'maxHurtDependRate',
  damageCriticalRate: 'criticalRate',
  damagePenetrationRate: 'penetrationRate',
  damageHemophagiaRate: 'hemophagiaRate',
  damageHurtRate: 'hurtRate',
  damageHealthstealRate: 'healthstealRate',
  damageReflectRate: 'reflectRate',
} as const satisfies Record<string, keyof BuffDamage>;

/** Returns the entry for a level. Levels start at 1. For levels without an entry, returns the last entry. */
export function atLevel<T>(list: readonly T[] | undefined, level: number): T | undefined {
  return list?.[level - 1] || list?.at(-1) || undefined;
}

/** Rounds up to the given number of decimals. Ignores rounding errors, which would raise 7 % to 7.1 %. */
function ceil(value: number, decimals: 1 | 2): number {
  const scale = 10 ** decimals;
  return Math.ceil(value * scale - 1e-7) / scale || 0;
}

const seconds = (ms = 0) => ceil(ms / 1000, 1);

/**
 * Writes the values of a buff at a level to `values`, which can already contain values of other buffs. Damage and
 * attribute values are added up. Other values, such as the duration, are replaced.
 */
export function addBuffValues(values: Values, id: Key, level: number, grade = 0): Values {
  const buff = rowOf('BuffDataNew', id);
  if (!buff) return values;
  const { trigger = {}, damage = {}, added = [] } = buff;
  const times = grade || 1;

  const read = (column: number | readonly number[] = 0) =>
    typeof column === 'number' ? column : (atLevel(column, level) ?? 0);
  const set = (name: string, value: number | string | undefined, none: number | string = 0) => {
    values[name] = value || (values[name] ?? none);
  };
  const add = (name: string, value: number, decimals?: 1 | 2) => {
    const sum = Number(values[name] ?? 0) + value;
    values[name] = decimals ? ceil(sum, decimals) : sum;
  };
  const setAttribute = (name: string, attribute: string | undefined) => {
    values[name] = attribute ? (maps.AttData?.[attribute]?.cname ?? '') : (values[name] ?? '');
  };

  if (buff.isTriggerBuff) {
    set('triggerRate', ceil(100 * read(trigger.rate ?? 1), 1));
    values.triggerTotalTimes = read(trigger.totalTimes) || -1;
    set('triggerCd', trigger.cd);
    if (trigger.buffId) set('triggerBuffId', buffDesc(trigger.buffId, level), '');
    if (trigger.buffId2) set('triggerBuffId2', buffDesc(trigger.buffId2, level), '');
  }
  set('duration', seconds(read(buff.duration)));
  setAttribute('damageDependAttr', damage.dependAttr);
  setAttribute('damageMaxHurtDependAttr', damage.maxHurtDependAttr);
  for (const [name, column] of Object.entries(PERCENTS)) add(name, 100 * read(damage[column]), 1);
  add('damageAddedValues', read(damage.addedValues));

  for (const [index, { attribute, value, dependAttr, dependRate }] of added.entries()) {
    const place = index + 1;
    setAttribute(`addedAttribute${place}`, attribute);
    add(`addedValue${place}`, PropUtils.getCeilValuePercent(read(value) * times, attribute), 2);
    setAttribute(`addedDependAttr${place}`, dependAttr);
    add(`addedDependRate${place}`, 100 * read(dependRate) * times, 1);
  }
  return values;
}

/** Buffs whose description is being created. A description omits them, because buffs can trigger each other. */
const underWay = new Set<string>();

export function buffDesc(id: Key, level: number, grade = 0): string {
  const desc = rowOf('BuffDataNew', id)?.desc;
  const key = String(id);
  if (!desc || underWay.has(key)) return '';
  underWay.add(key);
  try {
    return PHE.format(desc, addBuffValues(grade ? { grade } : {}, id, level, grade));
  } finally {
    underWay.delete(key);
  }
}

/**
 * Returns the description of a skill at a level. It can contain values of the skill, and of all buffs that the skill's
 * bullets apply.
 */
export function skillDesc(row: Partial<Loaded<'SkillDataNew'>['levelList'][number]>, level: number): string {
  if (!row.desc) return '';
  const values: Values = {
    moveRateX: row.moveRateX || 1,
    moveRateY: row.moveRateY || 1,
    beginCd: seconds(row.beginCd),
    cd: seconds(row.cd),
    expendMp: row.expendMp || 0,
  };
  for (const { bId } of row.skillResCfg?.bullets ?? []) {
    const { bullets = [], sameTargetHitCount } = rowOf('BulletDataNew', bId || undefined) ?? {};
    for (const { buffId } of bullets.slice(0, sameTargetHitCount || undefined)) {
      if (buffId) addBuffValues(values, buffId, level);
    }
  }
  return PHE.format(row.desc, values);
}
