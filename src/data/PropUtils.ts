import { Msg } from '#framework/messages/Msg';
import { PHE } from '#framework/messages/PHE';
import { classes } from '#platform/core/classes';
import { maps } from './derivedMaps';
import { PropConstD } from './PropConstD';
import { PropStyleFormAndStroke } from './PropStyleFormAndStroke';
import { rowOf } from './rows';

/** An attribute as lists hold it. */
export interface Prop {
  name: string;
  value: number;
  cname?: string;
}

/** The same in configuration tables. */
export interface PropCfg {
  property: string;
  num: number;
}

/** What an attribute gains: `value` now, `nextValue` the increase, `realNextValue` the value after it. */
export interface PropStep extends Prop {
  nextValue?: number;
  realNextValue?: number;
}

/** What an attribute line may be written from. */
export interface PropLine extends Partial<PropStep & PropCfg> {
  baseValue?: number;
  cvalue?: number | string;
  randomValue?: number;
  specialValue?: number;
  extraValue?: number;
}

type List<T> = readonly T[] | null | undefined;
/** The elements of a list by attribute name. */
type ByName<T> = Record<string, T>;

const attributeOf = (name = '') => maps.AttData?.[name];
const stepOf = (name: string | undefined): number => attributeOf(name)?.accuracy || 1;

/** Lists by place have empty places. */
const filled = <T>(list: List<T>): readonly T[] => list?.filter(Boolean) ?? [];

/** Every field that can be added up. */
function amountsOf(prop: Prop): [field: string, amount: number][] {
  return Object.entries(prop).filter(
    ([field, value]) => field !== 'name' && field !== 'cname' && typeof value === 'number',
  );
}

/** Lists of attributes: raised to their steps, merged, compared and written. */
export class PropUtils {
  /**
   * The next multiple of the step, in plain double precision: 0.07 by 0.01 gives 0.08. Times 0.0001 many would lie a
   * trace above themselves, and rise once more when they are read again.
   */
  static getCeilValue(value?: number, step?: number): number {
    const size = step || 1;
    return Math.ceil((value || 0) / size) / (1 / size) || 0;
  }

  static getAttrCeilValue(value: number | undefined, name: string | undefined): number {
    return PropUtils.getCeilValue(value, stepOf(name));
  }

  /** As players read it: rates as percentages, the rest cut off behind two decimals. */
  static getCeilValueString(value: number | undefined, name: string | undefined): string {
    return `${PropUtils.getCeilValuePercent(value || 0, name)}${stepOf(name) < 1 ? '%' : ''}`;
  }

  static getCeilValuePercent<V extends number | undefined>(value: V, name: string | undefined): V;
  static getCeilValuePercent(value: number | undefined, name: string | undefined): number | undefined {
    // A product may lie a trace below what it is.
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

  /** The row's attributes, each `multiple` times. Some rows are lists by place, with empty places. */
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

  /** Adds the records to a list that is kept with a map of its elements. */
  static addPropToList<P extends Prop>(list: P[], map: ByName<P>, records: List<P>): void {
    for (const record of filled(records)) {
      const element = map[record.name] as ByName<any> | undefined;
      if (!element) list.push((map[record.name] = { ...record }));
      else for (const [field, amount] of amountsOf(record)) element[field] = (element[field] || 0) + amount;
    }
  }

  /** Takes the records from such a list; elements stay, also at 0. Not used by the client itself. */
  static delPropToList<P extends Prop>(_list: P[], map: ByName<P>, records: List<P>): void {
    for (const record of filled(records)) {
      const element = map[record.name] as ByName<any> | undefined;
      if (!element) continue;
      for (const [field, amount] of amountsOf(record)) if (element[field]) element[field] -= amount;
    }
  }

  /** The records raise, or lower, what such a list shows as next value. `fromZero`: new ones start at 0. */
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

  /** Given the present attributes first, then those of the next level with `next`, shows each one's increase. */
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

  /** One record for each name: the first, which takes up the values of the others. */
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

  /** A copy of the list; the elements themselves get the style and the fields, "index" their position. */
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

  /** A line for each record, in a style of `PropStyleFormAndStroke`. */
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
