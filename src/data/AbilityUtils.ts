import { classes } from '#platform/core/classes';
import { maps } from './derivedMaps';
import { type Prop, type PropCfg, PropUtils } from './PropUtils';
import type { Loaded } from './rows';

/** An attribute that is calculated when it is read: by a formula, or by combining the values of its slots. */
interface Derived {
  value: number;
  valid: boolean;
  slots: Record<string, number> | undefined;
  round: number;
}

type Attribute = Loaded<'AttData'>;

/** Values of plain attributes, by name. */
const plain = new Map<string, number>();
/** Attributes with a formula or slots, by name. */
const derived = new Map<string, Derived>();
/**
 * Number of the current calculation. A record in `derived` with a different `round` is reset before it is used, which
 * is faster than creating new records.
 */
let round = 0;
/**
 * Names of the attributes whose change is being passed to dependent attributes. Prevents endless loops if tables
 * contain cycles.
 */
const changing = new Set<string>();

/** Number of decimals to which sums are rounded, because later digits are rounding errors. */
const DECIMALS = 9;

/** Kinds of attributes, as in the column `type` of AttData. */
export const Kind = { PLAIN: 0, FORMULA: 1, SLOTS: 2 } as const;

/** Calculates the power that a list of attributes gives, with the same formulas as for units in fights. */
export class AbilityUtils {
  static calculateAttListAbility(...lists: (readonly Prop[] | null | undefined)[]): number {
    return powerOf(lists.map(list => list?.filter(Boolean).map(({ name, value }) => [name, value])));
  }

  static calculateAttListAbilityByProp(...lists: (readonly PropCfg[] | null | undefined)[]): number {
    return powerOf(lists.map(list => list?.map(({ property, num }) => [property, num])));
  }

  /** Unused in this project, but kept for extensions. */
  static calculateAttsAbility(...maps: (Readonly<Record<string, number>> | null | undefined)[]): number {
    return powerOf(maps.map(map => map && Object.entries(map)));
  }

  static gv(name: string): number {
    return AbilityUtils.getValueByKey(name) || 0;
  }

  static getValueByKey(name: string): number {
    const row = maps.AttData?.[name];
    if (!row) return 0;
    if (row.type === Kind.PLAIN) return plain.get(name) ?? 0;
    const record = recordOf(name);
    if (!record.valid) {
      // Marks the value as valid before the calculation. A formula that reads its own attribute then gets the previous
      // value.
      record.valid = true;
      const value =
        row.type === Kind.FORMULA
          ? AbilityUtils.exprts(row)
          : combine(row, Object.values(record.slots ?? {}));
      record.value = PropUtils.getCeilValue(value, row.accuracy);
    }
    return record.value;
  }

  /**
   * Sets a plain attribute. The value is limited to the attribute's maximum, and rounded up to a multiple of the
   * attribute's step.
   */
  static setPropValue(name: string, value: number): void {
    const row = maps.AttData?.[name];
    const old = plain.get(name) ?? 0;
    if (row?.type !== Kind.PLAIN || value === old) return;
    const capped = row.maxValue ? Math.min(value, AbilityUtils.gv(row.maxValue)) : value;
    plain.set(name, PropUtils.getCeilValue(Math.max(0, capped), row.accuracy));
    passOn(row, old);
  }

  /** Sets one of the slots from which an attribute is combined. Ignores attributes without slots. */
  static setPropSlot(name: string, slot: string, value: number): void {
    const row = maps.AttData?.[name];
    if (row?.type !== Kind.SLOTS) return;
    const record = recordOf(name);
    const raised = PropUtils.getCeilValue(value, row.accuracy);
    if (record.slots?.[slot] === raised) return;
    const old = AbilityUtils.gv(name);
    record.slots ??= {};
    record.slots[slot] = raised;
    record.valid = false;
    passOn(row, old);
  }

  static exprts(row: Attribute): number {
    return maps.AttExprData?.[row.id]?.exprts?.(AbilityUtils) ?? 0;
  }

  /**
   * Adds the values and removes rounding errors. Otherwise a sum slightly above the exact value would be rounded up by
   * a whole step.
   */
  static expr_add(...values: number[]): number {
    const sum = values.reduce((total, value) => total + value, 0);
    return Number.isInteger(sum) ? sum : Number(sum.toFixed(DECIMALS));
  }

  static expr_multiply(...values: number[]): number {
    return values.reduce((product, value) => product * value, 1);
  }

  static expr_submultiply(...values: number[]): number {
    return values.reduce((total, value) => total + (1 - total) * value, 0);
  }
}

function recordOf(name: string): Derived {
  let record = derived.get(name);
  if (!record) {
    record = { value: 0, valid: false, slots: undefined, round };
    derived.set(name, record);
  }
  if (record.round !== round) {
    record.value = 0;
    record.valid = false;
    record.slots = undefined;
    record.round = round;
  }
  return record;
}

/**
 * Called when an attribute has changed. Invalidates the attributes that are calculated from this attribute, and adapts
 * those that have this attribute as their maximum.
 */
function passOn({ name, affects }: Attribute, old: number): void {
  if (changing.has(name)) return;
  changing.add(name);
  for (const other of affects ?? []) {
    const row = maps.AttData?.[other];
    if (!row || row.type === Kind.PLAIN) continue;
    const before = AbilityUtils.gv(other);
    recordOf(other).valid = false;
    passOn(row, before);
  }
  const capped = maps.AttMaxValue?.[name];
  if (capped?.length) {
    const now = AbilityUtils.gv(name);
    for (const other of capped) {
      AbilityUtils.setPropValue(other, old ? (AbilityUtils.gv(other) * now) / old : now);
    }
  }
  changing.delete(name);
}

/**
 * Returns the power that all attributes in the lists give together. If a plain attribute occurs several times, the last
 * value counts. The values of attributes with slots are combined.
 */
function powerOf(
  lists: readonly (readonly (readonly [name: string, value: number])[] | null | undefined)[],
): number {
  if (!lists.length) return 0;
  plain.clear();
  round++;
  changing.clear();
  let slots = 0;
  for (const [name, value] of lists.flatMap(list => list ?? [])) {
    const type = maps.AttData?.[name]?.type;
    if (type === Kind.PLAIN) AbilityUtils.setPropValue(name, value || 0);
    else if (type === Kind.SLOTS) AbilityUtils.setPropSlot(name, `Temp_init_${slots++}`, value || 0);
  }
  return AbilityUtils.gv('ability');
}

function combine({ combineType }: Attribute, values: number[]): number {
  if (combineType === 'multiply') return AbilityUtils.expr_multiply(...values);
  return combineType === 'submultiply'
    ? AbilityUtils.expr_submultiply(...values)
    : AbilityUtils.expr_add(...values);
}

classes.register('com.AbilityUtils', AbilityUtils);
