/*
 * Builds the attribute table from a list of names, and totals attribute lists with the client's
 * formulas. On load, the formula of an attribute, if it has one, is run once with a recording stub
 * to learn its inputs, and the result becomes part of its row. The rows also feed a lookup by
 * name, which gives `stepped` its rounding step and `totalOf` the way from a name to a formula.
 * Names and `Formula.AttData` are matched by position alone, so both must keep the same order.
 */
import { AbilityUtils } from '#data/AbilityUtils';
import { Formula } from '#data/Formula';
import { type Prop, PropUtils } from '#data/PropUtils';
import type { AttData } from '#data/tables';
import { table } from './table';

/** Chinese names of all attributes. The position in this list, starting at 1, is the ID that formulas use. */
const names = {
  level: '等级',
  hp: '当前生命',
  ability: '战力',
  baseHp: '生命',
  maxHp: '生命',
  hpRate: '生命加成',
  basePa: '攻击',
  pa: '攻击',
  paRate: '攻击加成',
  basePd: '防御',
  pd: '防御',
  pdRate: '防御加成',
  hit: '命中',
  parry: '格挡',
  critical: '暴击',
  resilience: '韧性',
  penetration: '破甲',
  resistPenetration: '护体',
  criticalDamageRate: '暴击伤害',
  addCriticalDamageRate: '暴伤加成',
  defCriticalDamageRate: '暴伤减免',
  hitRate: '命中率',
  parryRate: '格挡率',
  criticalRate: '暴击率',
  targetResilienceRate: '抗暴率',
  penetrationRate: '破甲率',
  addAtk: '追加伤害',
  defAtk: '抵御伤害',
  damageIncreaseRate: '伤害加成',
  damageDecreaseRate: '伤害减免',
  pveDamageRate: '降妖增伤',
  pveDecreaseRate: '降妖减伤',
  pvpDamageRate: '斗法增伤',
  pvpDecreaseRate: '斗法减伤',
  healthstealRate: '吸血',
  reflectRate: '反伤',
  healRate: '治疗加成',
  fatalRate: '致命率',
  fatalDamageRate: '致命伤害',
  killProbability: '斩杀几率',
  killRatio: '斩杀伤害',
  addDamageProbalility: '追击几率',
  addDamageRatio: '追击伤害',
  shield: '护盾',
  cdRatio: '冷却缩减',
  soulCd: '变身冷却缩减',
  setsBaseHp: '套装生命',
  setsHpRate: '套装生命加成',
  setsBasePa: '套装攻击',
  setsPaRate: '套装攻击加成',
  setsBasePd: '套装防御',
  setsPdRate: '套装防御加成',
  soulBaseHp: '魂印生命',
  soulHpRate: '魂印生命加成',
  soulBasePa: '魂印攻击',
  soulPaRate: '魂印攻击加成',
  soulBasePd: '魂印防御',
  soulPdRate: '魂印防御加成',
  ma: '法攻',
  md: '法防',
  expRate: '经验加成',
};

/**
 * These fields are spread last in each row, so they replace the computed ones. For example,
 * `cdRatio` gets `submultiply` here in place of the default `add`.
 */
const rest: Partial<Record<keyof typeof names, Partial<AttData>>> = {
  level: { type: 0, defaultValue: 1 },
  hp: { type: 0, maxValue: 'maxHp' },
  damageDecreaseRate: { combineType: 'submultiply' },
  cdRatio: { combineType: 'submultiply' },
  damageIncreaseRate: { attExplain: '伤害加成' },
};
/**
 * The pattern is anchored at both ends, so `hit` matches but `hitRate` and `basePa` do not.
 */
const shown = /^(maxHp|pa|pd|hit|parry|critical|resilience|penetration|resistPenetration|.*Atk)$/;

/** Chinese names of the attributes that the client shows to players. */
export const shownNames = Object.entries(names).flatMap(([name, cname]) => (shown.test(name) ? cname : []));

/** Returns the names of the attributes on which a formula depends. */
function inputsOf(id: number): string[] {
  // The formula runs against a stub that answers 0 for every attribute and notes the name asked
  // for. An input that is read only when another value is not 0 would not be found this way.
  const inputs = new Set<string>();
  Formula.AttData[id - 1].exprts?.({
    gv(name) {
      inputs.add(name);
      return 0;
    },
  });
  return [...inputs];
}

/**
 * An attribute whose formula reads others gets type 1 and its list of inputs; the rest get type 2
 * and are added up.
 */
const rows = Object.entries(names).map(([name, cname], index): AttData => {
  const id = index + 1;
  const depend = inputsOf(id);
  return {
    id,
    name,
    cname,
    accuracy: /Rate|Ratio|Prob/.test(name) ? 0.0001 : 1,
    display: shown.test(name),
    ...(shown.test(name) && { propIcon: `att_${cname}` }),
    ...(depend.length ? { type: 1, depend } : { type: 2, combineType: 'add' }),
    ...rest[name as keyof typeof names],
  };
});

export const attributes = table('AttData', rows);

const byName = new Map(rows.map(row => [row.name, row]));

/** Returns an attribute, with its value rounded in the same way as on the client. */
export const stepped = (name: string, value: number): Prop => ({
  name,
  value: PropUtils.getCeilValue(value, byName.get(name)?.accuracy),
});

/** Returns the total power, health, attack or defence for a list of attributes. Uses the client's formulas. */
export function totalOf(wanted: 'ability' | 'maxHp' | 'pa' | 'pd', props: readonly Prop[]): number {
  // An attribute may occur several times in the list, so its values are summed first.
  const given = new Map<string, number>();
  for (const { name, value } of props) given.set(name, AbilityUtils.expr_add(given.get(name) ?? 0, value));
  // Calls itself through the formula until it reaches attributes without one, which take their
  // value from the list. A listed value is ignored if the attribute's formula gives a result.
  const gv = (name: string): number => {
    // An unknown name gets ID 0, which leads to index -1, so no formula is found and the listed
    // value is used.
    const { id = 0, accuracy } = byName.get(name) ?? {};
    const formula = Formula.AttData[id - 1]?.exprts;
    return PropUtils.getCeilValue(formula?.({ gv }) ?? given.get(name), accuracy);
  };
  return gv(wanted);
}

export const powerOf = (props: readonly Prop[]): number => totalOf('ability', props);
