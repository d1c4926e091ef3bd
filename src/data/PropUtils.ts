import { Msg } from '#framework/messages/Msg';
import { PHE } from '#framework/messages/PHE';
import { classes } from '#platform/core/classes';
import { maps } from './derivedMaps';
import { PropConstD } from './PropConstD';
import { PropStyleFormAndStroke } from './PropStyleFormAndStroke';
import { rowOf } from './rows';

/** Attribute in a list. */
export interface Prop {
  name: string;
  value: number;
  cname?: string;
}

/** Attribute in the configuration tables. */
export interface PropCfg {
  property: string;
  num: number;
}

/**
 * Attribute with its increase: `value` is the current value, `nextValue` the increase, `realNextValue` the
 * value after it.
 */
export interface PropStep extends Prop {
  nextValue?: number;
  realNextValue?: number;
}

/** Fields from which an attribute line can be written. */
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

/** Removes the empty positions of a list. */
const filled = <T>(list: List<T>): readonly T[] => list?.filter(Boolean) ?? [];

/** Returns all fields of an attribute that can be added up. */
function amountsOf(prop: Prop): [field: string, amount: number][] {
  return Object.entries(prop).filter(
    ([field, value]) => field !== 'name' && field !== 'cname' && typeof value === 'number',
  );
}

/** Rounds, merges, compares and writes lists of attributes. */
export class PropUtils {
  /**
   * Returns the next multiple of the step, calculated as value / step: 0.07 by 0.01 gives 0.08. Multiplying by
   * 0.0001 instead would leave rounding errors, which raise the value again at the next call.
   */
  static getCeilValue(value?: number, step?: number): number {
    const size = step || 1;
    return Math.ceil((value || 0) / size) / (1 / size) || 0;
  }

  static getAttrCeilValue(value: number | undefined, name: string | undefined): number {
    return PropUtils.getCeilValue(value, stepOf(name));
  }

  /** Formats a value for players: rates as percentages, other values cut off after two decimals. */
  static getCeilValueString(value: number | undefined, name: string | undefined): string {
    return `${PropUtils.getCeilValuePercent(value || 0, name)}${stepOf(name) < 1 ? '%' : ''}`;
  }

  static getCeilValuePercent<V extends number | undefined>(value: V, name: string | undefined): V;
  static getCeilValuePercent(value: number | undefined, name: string | undefined): number | undefined {
    // Corrects rounding errors, which can make a product slightly too small.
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

  /** Not used by the client itself. */
  static getPropValueList(list: List<PropCfg>): number[] {
    return (list ?? []).map(({ property, num }) => PropUtils.getCeilValuePercent(num, property));
  }

  /** Not used by the client itself. */
  static getPropValueStringList(list: List<PropCfg>): string[] {
    return (list ?? []).map(({ property, num }) => PropUtils.getCeilValueString(num, property));
  }

  /** Returns the attributes of a row, multiplied. In some rows the position matters, and positions can be empty. */
  static getPropsByRandomAttId(id: number | undefined, multiple = 1): Prop[] {
    const row = id ? rowOf('EquipRandomAttData', id) : undefined;
    const props: Prop[] = [];
    if (!row?.att || (row.type !== 4 && row.type !== 5)) return props;
    row.att.forEach((entry, place) => {
      if (!entry) return;
      const name = entry.att;
      const value = PropUtils.getAttrCeilValue((entry.min || 0) * multiple, name);
      const prop = { name, cname: attributeOf(name)?.cname ?? name, value };
      if (row.type === 4) props[place] = Object.assign(prop, { maxvalue: 0 });
      else props.push(prop);
    });
    return props;
  }
  /** Not used by the client itself. */
  static isMonitorChangeAtt(name: string): boolean {
    return PropConstD.MONITOR_CHANGE_ATTS.includes(name);
  }

  /** Not used by the client itself. */
  static getRamdomPropByType(_type: number, entry: { min: number }): number {
    return entry.min;
  }

  /** Adds records to a list. `map` contains the list's elements by name. */
  static addPropToList<P extends Prop>(list: P[], map: ByName<P>, records: List<P>): void {
    for (const record of filled(records)) {
      const element = map[record.name] as ByName<any> | undefined;
      if (!element) list.push((map[record.name] = { ...record }));
      else for (const [field, amount] of amountsOf(record)) element[field] = (element[field] || 0) + amount;
    }
  }

  /** Subtracts records from such a list. Elements stay in the list at 0. Not used by the client itself. */
  static delPropToList<P extends Prop>(_list: P[], map: ByName<P>, records: List<P>): void {
    for (const record of filled(records)) {
      const element = map[record.name] as ByName<any> | undefined;
      if (!element) continue;
      for (const [field, amount] of amountsOf(record)) if (element[field]) element[field] -= amount;
    }
  }

  /** Adds the records to the next values of a list, or subtracts them. With `fromZero`, new elements start at 0. */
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
   * Calculates the increase of each attribute. Call it with the current attributes, then with those of the next
   * level and `next`.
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

  /** Merges records with the same name into the first one. */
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

  /** Returns a copy of the list, and adds the style, the given fields and "index" to its elements. */
  static addListDataStyle<T extends object>(
    list: List<T>,
    style?: number | string | null,
    extra?: Readonly<Record<string, unknown>> | null,
  ): T[] {
    return (list ?? []).map((element, index) =>
      Object.assign(element, style && { style }, extra, extra && 'index' in extra && { index }),
    );
  }

  static buildStyleArr<S>(list: List<unknown>, style: S): { style: S }[] {
    return (list ?? []).map(() => ({ style }));
  }

  /** Writes a line for each record, in a style of `PropStyleFormAndStroke`. */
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
