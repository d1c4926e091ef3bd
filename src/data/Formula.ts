import { classes } from '#platform/core/classes';

/** Formula that calculates an attribute from other attributes. `gv` returns an attribute by name. */
type Expression = (store: { gv(name: string): number }) => number;

export interface AttributeFormula {
  id: number;
  exprts?: Expression;
}

/** Formula that tables refer to by ID. */
export interface ValueFormula {
  id: number;
  exprts(...values: number[]): number | undefined;
}

/** Power that each point of an attribute gives. */
const POWER: readonly (readonly [attribute: string, weight: number])[] = [
  ['maxHp', 0.3],
  ['pa', 3],
  ['pd', 3],
  ['critical', 3],
  ['resilience', 3],
  ['addCriticalDamageRate', 100_000],
  ['defCriticalDamageRate', 100_000],
  ['damageIncreaseRate', 100_000],
  ['damageDecreaseRate', 100_000],
  ['parry', 3],
  ['hit', 3],
  ['penetration', 6],
  ['resistPenetration', 6],
  ['addAtk', 3],
  ['defAtk', 3],
  ['pveDamageRate', 50_000],
  ['pveDecreaseRate', 50_000],
  ['pvpDamageRate', 50_000],
  ['pvpDecreaseRate', 50_000],
];

/**
 * Returns the formula for maximum health, attack or defence. Adds the base value and the bonuses of suits and souls,
 * which have their own rates. `rate` is the attribute that raises the whole sum.
 */
const raised =
  (rate: string, name: string): Expression =>
  store =>
    (1 + store.gv(rate)) *
    (store.gv(`base${name}`) +
      store.gv(`setsBase${name}`) * (1 + store.gv(`sets${name}Rate`)) +
      store.gv(`soulBase${name}`) * (1 + store.gv(`soul${name}Rate`)));

/** Formulas of attributes, by ID in AttData: combat power, maximum health, attack, defence and critical damage. */
const attributes: Record<number, Expression> = {
  3: store => POWER.reduce((power, [name, weight]) => power + weight * store.gv(name), 0),
  5: raised('hpRate', 'Hp'),
  8: raised('paRate', 'Pa'),
  11: raised('pdRate', 'Pd'),
  19: store => 0.5 + store.gv('addCriticalDamageRate'),
};

/** Formulas to which tables refer. */
const values: Record<number, ValueFormula['exprts']> = {
  301: x => (x > 0 ? 2 * x - 1 : 0),
  302: x => Math.ceil((x + 1) / 5),
  1001: (x, y) => 1000 * (179 + y) + x,
  1002: x => [100, 100, 150, 150, 200, 200][x],
  1011: x => 171_100 + x,
  1012: x => 171_200 + x,
  1013: x => 171_300 + x,
  1014: x => 171_400 + x,
  1015: x => 171_500 + x,
  1016: x => 171_600 + x,
  1021: x => 10 * (x + 1),
  1022: (x, y) => 261_000 + 40 * y + x,
  1023: (x, y) => 262_000 + 40 * y + x,
  1024: (x, y) => 263_000 + 40 * y + x,
  1025: x => 264_000 + x,
  1026: x => 800 * (x + 1),
  1121: x => Math.ceil(x / 2),
  1151: x => 2 * Math.ceil(x / 10) + 2,
  1152: x => [1, 1, 1, 1, 2, 2, 3, 4, 4, 5, 6, 8, 10, 11, 15, 18, 22, 27, 33, 41, 51, 62, 77, 95][x],
  1153: () => 24,
};

/** Number of rows in AttData. */
const ATTRIBUTES = 61;

/** Formulas of the game, which tables refer to by ID. */
export class Formula {
  /** Formulas of attributes, by the ID of the attribute. Most attributes have none. */
  static readonly AttData: readonly AttributeFormula[] = Array.from({ length: ATTRIBUTES }, (_, index) => ({
    id: index + 1,
    exprts: attributes[index + 1],
  }));

  static readonly FormulaData: readonly ValueFormula[] = Object.entries(values).map(([id, exprts]) => ({
    id: Number(id),
    exprts,
  }));
}

classes.register('Formula', Formula);
