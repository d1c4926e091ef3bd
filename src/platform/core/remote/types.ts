import { type ByteReader, type ByteWriter, PacketError } from './bytes';

/** How values of one type travel. */
export interface WireType {
  readonly name: string;
  /** What a property of this type holds before the server has sent it. */
  readonly empty: unknown;
  write(to: ByteWriter, value: any): void;
  read(from: ByteReader): unknown;
}

function toNumber(value: unknown, name: string): number {
  const number = typeof value === 'number' ? value : Number(value ?? Number.NaN);
  if (!Number.isFinite(number)) throw new PacketError(`not ${name}`);
  return number;
}

function whole(name: string, low: number, high: number): WireType {
  return {
    name,
    empty: 0,
    write(to, value) {
      const number = Math.trunc(toNumber(value, name));
      if (number < low || number > high) throw new PacketError(`out of range for ${name}`);
      to.whole(number);
    },
    read(from) {
      const number = from.whole();
      if (number < low || number > high) throw new PacketError(`out of range for ${name}`);
      return number;
    },
  };
}

function text(name: string, longest: number): WireType {
  const check = (length: number) => {
    if (length > longest) throw new PacketError(`too long for ${name}`);
  };
  return {
    name,
    empty: '',
    write(to, value) {
      if (value === undefined || value === null || typeof value === 'object')
        throw new PacketError(`not ${name}`);
      const written = String(value);
      check(written.length);
      to.text(written);
    },
    read(from) {
      const read = from.text();
      check(read.length);
      return read;
    },
  };
}

const finite = (value: number) => {
  if (!Number.isFinite(value)) throw new PacketError('not a number');
  return value;
};

const uint = whole('uint', 0, 2 ** 32 - 1);

const basic: readonly WireType[] = [
  whole('int', -(2 ** 31), 2 ** 31 - 1),
  // Network clocks start again at 0 after 49 days, sums of them too.
  { ...uint, write: (to, value) => to.whole(toNumber(value, 'uint') >>> 0) },
  whole('int8', -128, 127),
  whole('uint8', 0, 255),
  whole('int48', -(2 ** 47), 2 ** 47 - 1),
  {
    name: 'float',
    empty: 0,
    write: (to, value) => to.float(finite(Math.fround(toNumber(value, 'float')))),
    read: from => finite(from.float()),
  },
  {
    name: 'double',
    empty: 0,
    write: (to, value) => to.double(toNumber(value, 'double')),
    read: from => finite(from.double()),
  },
  {
    name: 'bool',
    empty: false,
    write: (to, value) => to.byte(value ? 1 : 0),
    read: from => {
      const bit = from.byte();
      if (bit > 1) throw new PacketError('not bool');
      return bit === 1;
    },
  },
  text('string', 0xffff),
  text('lstring', Number.POSITIVE_INFINITY),
  {
    name: 'ar',
    empty: undefined,
    write: (to, value: Uint8Array) => to.block(value),
    read: from => from.block(),
  },
];

/** A record that travels. Its fields are plain members; a field that was left out is absent. */
export class Struct {
  [field: string]: any;

  getKey(name: string): any {
    return this[name];
  }

  /** Nothing in this game asks for it. */
  setKey(name: string, value: unknown): void {
    this[name] = value;
  }

  hasKey(name: string): boolean {
    return Object.hasOwn(this, name);
  }
}

export interface Field {
  readonly name: string;
  readonly type: WireType;
}

export interface Property extends Field {
  /** Its value before the server has sent one. */
  readonly first: unknown;
}

/** Reads 'int', 'int = 1' or 'int?'. */
export function parseField(text: string): { type: string; first?: unknown; optional: boolean } {
  const [type, first] = text.split(' = ');
  const optional = type.endsWith('?');
  return { type: optional ? type.slice(0, -1) : type, first: first && JSON.parse(first), optional };
}

// How one field stands in a list of structures.
const DIFFERS = 0;
const SAME = 1;
const ABSENT = 2;
const SOME = 3;

function standing(rows: readonly any[], name: string): number {
  const first = rows[0][name] ?? undefined;
  let same = typeof first !== 'object';
  let absent = 0;
  for (const row of rows) {
    const value = row[name] ?? undefined;
    if (value !== first) same = false;
    if (value === undefined) absent++;
  }
  if (absent) return absent === rows.length ? ABSENT : SOME;
  return same ? SAME : DIFFERS;
}

export class StructType implements WireType {
  readonly empty = undefined;
  /** Each type makes objects of a class of its own, which keeps them fast. */
  private readonly made: new () => Struct;

  constructor(
    readonly name: string,
    /** Filled once all types are known. */
    readonly fields: Field[] = [],
  ) {
    this.made = class extends Struct {};
    Object.defineProperty(this.made.prototype, '$type', { value: name });
  }

  make(): Struct {
    return new this.made();
  }

  write(to: ByteWriter, value: any): void {
    if (typeof value !== 'object' || value === null) throw new PacketError(`not ${this.name}`);
    this.writeRows(to, [value]);
  }

  read(from: ByteReader): Struct {
    return this.readRows(from, 1)[0];
  }

  /**
   * Field by field, so that what all rows share travels once: the source of a list of items, a skill, an
   * empty text.
   */
  writeRows(to: ByteWriter, rows: readonly any[]): void {
    if (rows.some(row => typeof row !== 'object' || row === null)) throw new PacketError(`not ${this.name}`);
    const { fields } = this;
    const plan = to.skip((fields.length + 3) >> 2);
    let paid = rows.length < 2;
    for (let i = 0; i < fields.length; i++) {
      const { name, type } = fields[i];
      let stands = standing(rows, name);
      // Each row has to take a byte, or a few bytes could ask for millions of rows.
      if (!paid && i === fields.length - 1 && stands !== DIFFERS) stands = stands === SAME ? DIFFERS : SOME;
      to.merge(plan + (i >> 2), stands << ((i & 3) * 2));
      if (stands === ABSENT) continue;
      if (stands === SAME) {
        type.write(to, rows[0][name]);
        continue;
      }
      paid = true;
      for (const row of rows) {
        const value = row[name] ?? undefined;
        if (stands === SOME) to.byte(value === undefined ? 0 : 1);
        if (value !== undefined) type.write(to, value);
      }
    }
  }

  readRows(from: ByteReader, count: number): Struct[] {
    const { fields } = this;
    from.spend(count * fields.length);
    const bits: number[] = [];
    for (let i = 0; i < fields.length; i += 4) bits.push(from.byte());
    const plan = fields.map((_, i) => (bits[i >> 2] >> ((i & 3) * 2)) & 3);
    if (count > 1 && !plan.some(stands => stands === DIFFERS || stands === SOME)) {
      throw new PacketError('too short for its list');
    }
    const rows: Struct[] = [];
    for (let i = 0; i < count; i++) rows.push(new this.made());
    for (let i = 0; i < fields.length; i++) {
      const { name, type } = fields[i];
      const stands = plan[i];
      if (stands === SAME) {
        const value = type.read(from);
        for (const row of rows) row[name] = value;
      } else if (stands !== ABSENT) {
        for (const row of rows) if (stands === DIFFERS || from.byte()) row[name] = type.read(from);
      }
    }
    return rows;
  }
}

export class ListType implements WireType {
  readonly name: string;
  readonly empty = undefined;

  constructor(readonly item: WireType) {
    this.name = `${item.name}[]`;
  }

  write(to: ByteWriter, value: readonly any[]): void {
    if (!Array.isArray(value)) throw new PacketError(`not ${this.name}`);
    to.whole(value.length);
    if (!value.length) return;
    if (this.item instanceof StructType) this.item.writeRows(to, value);
    else for (const item of value) this.item.write(to, item);
  }

  read(from: ByteReader): unknown[] {
    const count = from.count();
    if (!count) return [];
    if (this.item instanceof StructType) return this.item.readRows(from, count);
    const list: unknown[] = [];
    for (let i = 0; i < count; i++) list.push(this.item.read(from));
    return list;
  }
}

const ELEMENT = Symbol('element type');

/** All types of a schema, by name. */
export class WireTypes {
  private readonly types = new Map<string, WireType>(basic.map(type => [type.name, type]));
  /** What an element type of an `array` is called in a packet. */
  readonly elements: WireType[] = basic.filter(type => type.name !== 'ar');

  constructor(structs: ReadonlyMap<string, Readonly<Record<string, string>>>, problems: string[]) {
    this.types.set('array', {
      name: 'array',
      empty: undefined,
      write: (to, value) => {
        const element = this.elementOf(value);
        to.whole(this.elements.indexOf(element));
        this.find(`${element.name}[]`)!.write(to, value);
      },
      read: from => {
        const element = this.elements[from.whole()];
        if (!element) throw new PacketError('unknown element type');
        return this.find(`${element.name}[]`)!.read(from);
      },
    });
    const made = [...structs.keys()].sort().map(name => new StructType(name));
    for (const type of made) this.types.set(type.name, type);
    this.elements.push(...made);
    for (const { name: owner, fields } of made) {
      for (const [name, text] of Object.entries(structs.get(owner)!)) {
        const type = this.find(parseField(text).type);
        if (type) fields.push({ name, type });
        else problems.push(`${owner}.${name} has the unknown type ${text}`);
      }
    }
  }

  find(name: string): WireType | undefined {
    let type = this.types.get(name);
    if (!type && name.endsWith('[]')) {
      const item = this.find(name.slice(0, -2));
      if (item) this.types.set(name, (type = new ListType(item)));
    }
    return type;
  }

  newStruct(name: string): Struct {
    const type = this.types.get(name);
    if (!(type instanceof StructType)) throw new PacketError(`no structure ${name}`);
    return type.make();
  }

  /** A list that knows what it holds, also while it is empty. */
  newArray(element: string): any[] {
    if (!this.elements.some(type => type.name === element)) throw new PacketError(`no type ${element}`);
    return Object.defineProperty([], ELEMENT, { value: element });
  }

  private elementOf(list: any): WireType {
    if (!Array.isArray(list)) throw new PacketError('not array');
    const [first] = list;
    const name =
      (list as any)[ELEMENT] ??
      first?.$type ??
      { number: 'double', string: 'lstring' }[typeof first as string];
    const type = this.types.get(name ?? 'int');
    if (!type || (first !== undefined && !name)) throw new PacketError('array of unknown elements');
    return type;
  }
}
