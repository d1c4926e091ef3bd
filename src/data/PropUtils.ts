import { Msg } from '#framework/messages/Msg';
import { PHE } from '#framework/messages/PHE';
import { classes } from '#platform/core/classes';
import { maps } from './derivedMaps';
import { PropConstD } from './PropConstD';
import { PropStyleFormAndStroke } from './PropStyleFormAndStroke';
import { rowOf } from './rows';

/** An attribute and its value. */
export interface Prop {
  name: string;
  value: number;
  cname?: string;
}

/** An attribute as it is stored in configuration tables. */
export interface PropCfg {
  /** Name of the attribute in AttData. */
  property: string;
  /** Value of the attribute. */
  num: number;
}

/**
 * An attribute and its change at the next level. `value` is the current value, `realNextValue` the next value, and
 * `nextValue` the difference.
 */
export interface PropStep extends Prop {
  nextValue?: number;
  realNextValue?: number;
}

/** Fields that an attribute line can show. */
export interface PropLine extends Partial<PropStep & PropCfg> {
  baseValue?: number;
  cvalue?: number | string;
  randomValue?: number;
  specialValue?: number;
  extraValue?: number;
}

type List<T> = readonly T[] | null | undefined;
/** Elements of a list by attribute name. */
type ByName<T> = Record<string, T>;

const attributeOf = (name = '') => maps.AttData?.[name];
const stepOf = (name: string | undefined): number => attributeOf(name)?.accuracy || 1;

/** Values of the column `type` in EquipRandomAttData. */
export const AttRow = { ATTRIBUTES: 1, SKILLS: 2, BUFFS: 3, ROLLED: 4, FIXED: 5 } as const;

/** Removes the empty positions of a list. */
const filled = <T>(list: List<T>): readonly T[] => list?.filter(Boolean) ?? [];

/** Returns all fields with numbers that can be added up. */
function amountsOf(prop: Prop): [field: string, amount: number][] {
  return Object.entries(prop).filter(
    ([field, value]) => field !== 'name' && field !== 'cname' && typeof value === 'number',
  );
}

/** Rounds, merges, compares and formats lists of attributes. */
export class PropUtils {
  /**
   * Rounds a value up to a multiple of the step. The division by 1 / step avoids rounding errors, which could raise a
   * rounded value again.
   */
  static getCeilValue(value?: number, step?: number): number {
    const size = step || 1;
    return Math.ceil((value || 0) / size) / (1 / size) || 0;
  }

  static getAttrCeilValue(value: number | undefined, name: string | undefined): number {
    return PropUtils.getCeilValue(value, stepOf(name));
  }

  /** Formats the value of an attribute. Rates are shown as percentages with up to two decimals. */
  static getCeilValueString(value: number | undefined, name: string | undefined): string {
    return `${PropUtils.getCeilValuePercent(value || 0, name)}${stepOf(name) < 1 ? '%' : ''}`;
  }

  static getCeilValuePercent<V extends number | undefined>(value: V, name: string | undefined): V;
  static getCeilValuePercent(value: number | undefined, name: string | undefined): number | undefined {
    // Removes rounding errors before the value is rounded down.
    return value && stepOf(name) < 1 ? Math.floor(Number((value * 10_000).toFixed(6))) / 100 : value;
  }

  static getPropsByCfg(list: List<PropCfg>): Prop[] {
    return (list ?? [])
      .filter(({ property }) => property)
      .map(({ property, num }) => ({ name: property, value: PropUtils.getAttrCeilValue(num, property) }));
  }

  static getPropsByValue(list: List<Prop>): Prop[] {
    return (list ?? [])
      .filter(({ name }) => name)
      .map(({ name, value }) => ({ name, value: PropUtils.getAttrCeilValue(value, name) }));
  }

  /** Unused in this project, but kept for extensions. */
  static getPropValueList(list: List<PropCfg>): number[] {
    return (list ?? []).map(({ property, num }) => PropUtils.getCeilValuePercent(num, property));
  }

  /** Unused in this project, but kept for extensions. */
  static getPropValueStringList(list: List<PropCfg>): string[] {
    return (list ?? []).map(({ property, num }) => PropUtils.getCeilValueString(num, property));
  }

  /**
   * Returns the attributes of a row in EquipRandomAttData. Their values are multiplied by `multiple`. Attributes with
   * random values have fixed positions, some of which can be empty.
   */
  static getPropsByRandomAttId(id: number | undefined, multiple = 1): Prop[] {
    const row = id ? rowOf('EquipRandomAttData', id) : undefined;
    const props: Prop[] = [];
    if (!row?.att || (row.type !== AttRow.ROLLED && row.type !== AttRow.FIXED)) return props;
    row.att.forEach((entry, place) => {
      if (!entry) return;
      const name = entry.att;
      const value = PropUtils.getAttrCeilValue((entry.min || 0) * multiple, name);
      const prop = { name, cname: attributeOf(name)?.cname ?? name, value };
      if (row.type === AttRow.ROLLED) props[place] = Object.assign(prop, { maxvalue: 0 });
      else props.push(prop);
    });
    return props;
  }

  /** Unused in this project, but kept for extensions. */
  static isMonitorChangeAtt(name: string): boolean {
    return PropConstD.MONITOR_CHANGE_ATTS.includes(name);
  }

  /** Unused in this project, but kept for extensions. */
  static getRamdomPropByType(_type: number, entry: { min: number }): number {
    return entry.min;
  }

  /** Adds the values of the records to a list of attributes. `map` contains the elements of the list by name. */
  static addPropToList<P extends Prop>(list: P[], map: ByName<P>, records: List<P>): void {
    for (const record of filled(records)) {
      const element = map[record.name] as ByName<any> | undefined;
      if (!element) list.push((map[record.name] = { ...record }));
      else for (const [field, amount] of amountsOf(record)) element[field] = (element[field] || 0) + amount;
    }
  }

  /**
   * Subtracts the values of the records from a list of attributes. Elements with the value 0 stay in the list. Unused
   * in this project, but kept for extensions.
   */
  static delPropToList<P extends Prop>(_list: P[], map: ByName<P>, records: List<P>): void {
    for (const record of filled(records)) {
      const element = map[record.name] as ByName<any> | undefined;
      if (!element) continue;
      for (const [field, amount] of amountsOf(record)) if (element[field]) element[field] -= amount;
    }
  }

  /**
   * Adds the value of each record to `nextValue` of the element with the same name. With `subtract`, subtracts the
   * value instead. Missing elements are added to the list. With `fromZero`, their `value` is 0.
   */
  static comparePropToList(
    list: PropStep[],
    map: ByName<PropStep>,
    records: List<Prop>,
    fromZero = false,
    subtract = false,
  ): void {
    for (const { name, cname, value } of filled(records)) {
      const element = map[name];
      if (element) element.nextValue = (element.nextValue ?? element.value) + (subtract ? -value : value);
      else {
        const step = fromZero ? { value: 0, nextValue: value } : { value };
        list.push((map[name] = { name, cname, ...step }));
      }
    }
  }

  /**
   * Calculates the increase of each attribute at the next level. Call this function with the attributes of the current
   * level first. Then call it with those of the next level, and set `next` to true.
   */
  static delTwoPropList(list: PropStep[], map: ByName<PropStep>, records: List<Prop>, next = false): void {
    for (const { name, cname, value } of filled(records)) {
      const element = map[name];
      if (!element) {
        const gain = next ? value : 0;
        const step = { value: next ? 0 : value, nextValue: gain, realNextValue: gain };
        list.push((map[name] = { name, cname, ...step }));
        continue;
      }
      if (next) element.realNextValue = (element.realNextValue ?? 0) + value;
      else element.value += value;
      if (element.realNextValue) element.nextValue = element.realNextValue - element.value;
    }
  }

  /**
   * Combines records with the same name: adds their values to the first of these records. Returns the combined records.
   */
  static mergePropList<P extends Prop>(list: List<P>): P[] {
    const first = new Map<string, P>();
    for (const prop of filled(list)) {
      const value = Number(prop.value) || 0;
      const known = first.get(prop.name);
      if (known) known.value += value;
      else {
        prop.value = value;
        first.set(prop.name, prop);
      }
    }
    return [...first.values()];
  }

  /**
   * Adds the style and the fields of `extra` to the elements of a list. If `extra` contains "index", each element gets
   * its own index. Returns the elements in a new list.
   */
  static addListDataStyle<T extends object>(
    list: List<T>,
    style?: number | string | null,
    extra?: Readonly<Record<string, unknown>> | null,
  ): T[] {
    return (list ?? []).map((element, index) => {
      if (style) Object.assign(element, { style });
      Object.assign(element, extra);
      if (extra && 'index' in extra) Object.assign(element, { index });
      return element;
    });
  }

  /**
   * Returns a record with the style for each element, but without the attributes. Used with styles that only show a
   * fixed text, such as "MAX".
   */
  static buildStyleArr<S>(list: List<unknown>, style: S): { style: S }[] {
    return (list ?? []).map(() => ({ style }));
  }

  /** Returns a text with a line for each record. `style` is the number of a style in `PropStyleFormAndStroke`. */
  static getPropStrByArr(list: List<PropLine>, style = 1): string {
    const form = PropStyleFormAndStroke.instance.AttForm[`STYLE_${style || 1}`] ?? '';
    return (list ?? []).map(line => writeLine(line, form)).join('\n');
  }
}

function writeLine(line: PropLine, form: string): string {
  const name = line.name || line.property;
  if (!name && !line.cname) return '';
  const value = line.value || line.baseValue || line.num;
  const extra = line.randomValue || line.specialValue || line.extraValue;
  return PHE.format(form, [
    line.cname || attributeOf(name)?.cname || name || '',
    value ? PropUtils.getCeilValueString(value, name) : String(line.cvalue || 0),
    extra ? Msg.getContent('common_att_bound_symbol_1') + PropUtils.getCeilValueString(extra, name) : '',
  ]);
}

classes.register('com.PropUtils', PropUtils);
