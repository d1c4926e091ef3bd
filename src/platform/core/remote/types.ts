import { type ByteReader, type ByteWriter, PacketError } from './bytes';

/** Writes values of a type into packets, and reads them. */
export interface WireType {
  readonly name: string;
  /** Default value of a property until the server has sent one. */
  readonly empty: unknown;
  write(to: ByteWriter, value: any): void;
  read(from: ByteReader): unknown;
}

function toNumber(value: unknown, name: string): number {
  const number = typeof value === 'number' ? value : Number(value ?? Number.NaN);
  if (!Number.isFinite(number)) throw new PacketError(`a value is not of type ${name}`);
  return number;
}

/** Creates an integer type. */
function whole(name: string, low: number, high: number): WireType {
  return {
    name,
    empty: 0,
    write(to, value) {
      const number = Math.trunc(toNumber(value, name));
      if (number < low || number > high) throw new PacketError(`a value is out of range for ${name}`);
      to.whole(number);
    },
    read(from) {
      const number = from.whole();
      if (number < low || number > high) throw new PacketError(`a value is out of range for ${name}`);
      return number;
    },
  };
}

/** Creates a text type with a maximum length. */
function text(name: string, longest: number): WireType {
  const check = (length: number) => {
    if (length > longest) throw new PacketError(`a text is too long for ${name}`);
  };
  return {
    name,
    empty: '',
    write(to, value) {
      if (value === undefined || value === null || typeof value === 'object')
        throw new PacketError(`a value is not of type ${name}`);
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
  if (!Number.isFinite(value)) throw new PacketError('a value is not a finite number');
  return value;
};

const uint = whole('uint', 0, 2 ** 32 - 1);

const basic: readonly WireType[] = [
  whole('int', -(2 ** 31), 2 ** 31 - 1),
  // Larger numbers wrap around, because network times start again at 0 after 49 days.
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
      if (bit > 1) throw new PacketError('a value is not of type bool');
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

/**
 * A record in a call. Its fields are ordinary members. Optional fields that were not sent are missing. The methods are
 * unused in this project, but kept for extensions.
 */
export class Struct {
  [field: string]: any;

  getKey(name: string): any {
    return this[name];
  }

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
  /** Initial value, until the server has sent one. */
  readonly first: unknown;
}

/** Parses a declaration such as 'int', 'int = 1' or 'int?'. */
export function parseField(text: string): { type: string; first?: unknown; optional: boolean } {
  const [type, first] = text.split(' = ');
  const optional = type.endsWith('?');
  return { type: optional ? type.slice(0, -1) : type, first: first && JSON.parse(first), optional };
}

// Ways to write a list of structures. Each field of the structures is written in one of these ways.
/** Writes the field's value for each structure. */
const DIFFERS = 0;
/** Writes the value once, because all structures have the same one. */
const SAME = 1;
/** Writes nothing, because no structure has the field. */
const ABSENT = 2;
/** Writes for each structure whether it has the field, and then the value, if there is one. */
const SOME = 3;

function modeOf(rows: readonly any[], name: string): number {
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
  /**
   * Class of which the structures are instances. Each structure type has a separate class, which makes access to the
   * fields faster.
   */
  readonly #structClass: new () => Struct;

  constructor(
    readonly name: string,
    /** Fields of the structure. `WireTypes` adds them after all types have been created. */
    readonly fields: Field[] = [],
  ) {
    this.#structClass = class extends Struct {};
    Object.defineProperty(this.#structClass.prototype, '$type', { value: name });
  }

  make(): Struct {
    return new this.#structClass();
  }

  write(to: ByteWriter, value: any): void {
    if (typeof value !== 'object' || value === null)
      throw new PacketError(`a value is not of type ${this.name}`);
    this.writeRows(to, [value]);
  }

  read(from: ByteReader): Struct {
    return this.readRows(from, 1)[0];
  }

  /**
   * Writes a list of structures field by field. A value that all structures share is written only once, for
   * example the source of a list of items, or an empty text.
   */
  writeRows(to: ByteWriter, rows: readonly any[]): void {
    if (rows.some(row => typeof row !== 'object' || row === null))
      throw new PacketError(`a value is not of type ${this.name}`);
    const { fields } = this;
    // Two bits for each field, which contain its mode.
    const plan = to.skip((fields.length + 3) >> 2);
    let hasRowData = rows.length < 2;
    for (let i = 0; i < fields.length; i++) {
      const { name, type } = fields[i];
      let mode = modeOf(rows, name);
      // Each structure has to take at least one byte. Otherwise a short packet could create millions of them.
      if (!hasRowData && i === fields.length - 1 && mode !== DIFFERS) mode = mode === SAME ? DIFFERS : SOME;
      to.merge(plan + (i >> 2), mode << ((i & 3) * 2));
      if (mode === ABSENT) continue;
      if (mode === SAME) {
        type.write(to, rows[0][name]);
        continue;
      }
      hasRowData = true;
      for (const row of rows) {
        const value = row[name] ?? undefined;
        if (mode === SOME) to.byte(value === undefined ? 0 : 1);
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
    if (count > 1 && !plan.some(mode => mode === DIFFERS || mode === SOME)) {
      throw new PacketError('too short for its list');
    }
    const rows: Struct[] = [];
    for (let i = 0; i < count; i++) rows.push(new this.#structClass());
    for (let i = 0; i < fields.length; i++) {
      const { name, type } = fields[i];
      const mode = plan[i];
      if (mode === SAME) {
        const value = type.read(from);
        for (const row of rows) row[name] = value;
      } else if (mode !== ABSENT) {
        for (const row of rows) if (mode === DIFFERS || from.byte()) row[name] = type.read(from);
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
    if (!Array.isArray(value)) throw new PacketError(`a value is not of type ${this.name}`);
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

/** Element types of an `array` with plain values, by the result of `typeof`. */
const PLAIN_ELEMENTS: Readonly<Record<string, string>> = { number: 'double', string: 'lstring' };
/** Key under which a list from `newArray` stores the name of its element type. */
const ELEMENT = Symbol('element type');

/** All types of a schema, by name. */
export class WireTypes {
  readonly #types = new Map<string, WireType>(basic.map(type => [type.name, type]));
  /** Types that an `array` can contain. Packets refer to them by their index. */
  readonly elements: WireType[] = basic.filter(type => type.name !== 'ar');

  constructor(structs: ReadonlyMap<string, Readonly<Record<string, string>>>, problems: string[]) {
    this.#types.set('array', {
      name: 'array',
      empty: undefined,
      write: (to, value) => {
        const element = this.#elementOf(value);
        to.whole(this.elements.indexOf(element));
        this.find(`${element.name}[]`)!.write(to, value);
      },
      read: from => {
        const element = this.elements[from.whole()];
        if (!element) throw new PacketError('an array has an unknown element type');
        return this.find(`${element.name}[]`)!.read(from);
      },
    });
    const made = [...structs.keys()].sort().map(name => new StructType(name));
    for (const type of made) this.#types.set(type.name, type);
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
    let type = this.#types.get(name);
    if (!type && name.endsWith('[]')) {
      const item = this.find(name.slice(0, -2));
      if (!item) return undefined;
      type = new ListType(item);
      this.#types.set(name, type);
    }
    return type;
  }

  newStruct(name: string): Struct {
    const type = this.#types.get(name);
    if (!(type instanceof StructType)) throw new PacketError(`no structure is named ${name}`);
    return type.make();
  }

  /** Creates a list with a known element type, which can be sent even if it is empty. */
  newArray(element: string): any[] {
    if (!this.elements.some(type => type.name === element))
      throw new PacketError(`no type is named ${element}`);
    return Object.defineProperty([], ELEMENT, { value: element });
  }

  #elementOf(list: any): WireType {
    if (!Array.isArray(list)) throw new PacketError('a value is not of type array');
    const [first] = list;
    const name = (list as any)[ELEMENT] ?? first?.$type ?? PLAIN_ELEMENTS[typeof first];
    const type = this.#types.get(name ?? 'int');
    if (!type || (first !== undefined && !name))
      throw new PacketError('an array has an unknown element type');
    return type;
  }
}
