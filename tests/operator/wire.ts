// Reads and writes packets. Uses only the description that `npm run build` creates.

/** Parts of the generated description that are needed to read and write packets. */
export interface Description {
  readonly version: number;
  readonly calls: readonly Call[];
  readonly classes: Readonly<
    Record<string, { readonly number: number; readonly properties: readonly string[] }>
  >;
  readonly structures: Readonly<Record<string, { readonly fields: readonly string[] }>>;
  readonly wire: { readonly elements: readonly string[]; readonly leads: readonly number[] };
}

interface Call {
  readonly number: number;
  readonly class: string;
  readonly name: string;
  readonly from: string;
  readonly static?: boolean;
  readonly arguments: readonly string[];
}

/** Creates a value for an argument of the type `array`. Such a value contains the type of its elements. */
export const listOf = (kind: string, items: readonly unknown[]) => ({ kind, items });

type Field = readonly [name: string, kind: string];
type Row = Readonly<Record<string, any>>;

/** Parses a line such as "fromId?: int // How it was gained." */
const fieldOf = (line: string): Field => {
  const [, name, kind] = /^(\w+)\??: (\S+)/.exec(line)!;
  return [name, kind];
};

/**
 * Formats of whole numbers. Each row contains the lowest number of the format, the value to subtract, the value to add
 * to the first byte, and the number of further bytes.
 */
const FORMS = [
  [2 ** 40, 0, 253, 6],
  [2 ** 32, 0, 252, 5],
  [51_912_896, 0, 251, 4],
  [1_581_248, 1_581_248, 248, 3],
  [8384, 8384, 224, 2],
  [192, 192, 192, 1],
  [0, 0, 0, 0],
] as const;
const NEGATIVE = 254;
const LONG = 255;

export class Wire {
  readonly #fields = new Map<string, readonly Field[]>();

  constructor(private readonly list: Description) {
    for (const [name, { fields }] of Object.entries(list.structures))
      this.#fields.set(name, fields.map(fieldOf));
  }

  /** Writes a call from the server to the client. `eid` is the ID of the entity, or 0 for a static call. */
  call(className: string, eid: number, name: string, args: readonly unknown[]): Uint8Array {
    const call = this.list.calls.find(
      each => each.class === className && each.name === name && each.from === 'server',
    )!;
    const to = [call.number >> 8, call.number & 255];
    if (!call.static) whole(to, eid);
    for (const [place, line] of call.arguments.entries()) this.write(to, fieldOf(line)[1], args[place]);
    return Uint8Array.from(to);
  }

  /**
   * Writes the properties of an entity. The call `syncProperty` also needs the entity's ID `eid`, which is written
   * first.
   */
  properties(className: string, values: Row, eid?: number): number[] {
    const to: number[] = [];
    if (eid !== undefined) whole(to, eid);
    this.list.classes[className].properties.map(fieldOf).forEach(([name, kind], place) => {
      if (values[name] === undefined) return;
      whole(to, place);
      this.write(to, kind, values[name]);
    });
    return to;
  }

  write(to: number[], kind: string, value: any): void {
    if (kind.endsWith('[]')) {
      whole(to, value.length);
      const item = kind.slice(0, -2);
      if (!this.#fields.has(item)) for (const each of value) this.write(to, item, each);
      else if (value.length) this.#writeRows(to, item, value);
    } else if (kind === 'array') {
      whole(to, this.list.wire.elements.indexOf(value.kind));
      this.write(to, `${value.kind}[]`, value.items);
    } else if (kind === 'ar') {
      whole(to, value.length);
      for (const byte of value) to.push(byte);
    } else if (kind.endsWith('string')) this.#writeText(to, value);
    else if (kind === 'float') to.push(...bytesOf(4, to => to.setFloat32(0, value)));
    else if (kind === 'double' && !(Number.isInteger(value) && Math.abs(value) < 2 ** 47))
      to.push(LONG, ...bytesOf(8, to => to.setFloat64(0, value)));
    else if (this.#fields.has(kind)) this.#writeRows(to, kind, [value]);
    else whole(to, Number(value));
  }

  #writeText(to: number[], text: string): void {
    whole(to, text.length);
    for (let i = 0; i < text.length; i++) {
      const unit = text.charCodeAt(i);
      // Writes each Chinese character in three bytes. The format also has a shorter form, but servers needn't use it.
      if (unit > 127) to.push(LONG, unit >> 8);
      to.push(unit & 255);
    }
  }

  #writeRows(to: number[], name: string, rows: readonly Row[]): void {
    const fields = this.#fields.get(name)!;
    const start = to.length;
    for (let i = 0; i < fields.length; i += 4) to.push(0);
    fields.forEach(([key, kind], place) => {
      const present = rows.filter(row => row[key] !== undefined).length;
      const bits = present === rows.length ? 0 : present ? 3 : 2;
      to[start + (place >> 2)] |= bits << (2 * (place & 3));
      for (const row of rows) {
        if (bits === 3) to.push(row[key] === undefined ? 0 : 1);
        if (row[key] !== undefined) this.write(to, kind, row[key]);
      }
    });
  }

  /** Reads a call from the client. */
  read(packet: Uint8Array): { readonly call: Call; readonly eid: number; readonly args: unknown[] } {
    const from = new Reader(packet);
    const number = (from.byte() << 8) | from.byte();
    const call = this.list.calls.find(each => each.number === number && each.from === 'client');
    if (!call) throw new Error(`No call ${number}`);
    const eid = call.static ? 0 : from.whole();
    return { call, eid, args: call.arguments.map(line => this.readValue(from, fieldOf(line)[1])) };
  }

  readValue(from: Reader, kind: string): unknown {
    if (kind.endsWith('[]')) {
      const item = kind.slice(0, -2);
      const count = from.count();
      if (this.#fields.has(item)) return count ? this.#readRows(from, item, count) : [];
      return Array.from({ length: count }, () => this.readValue(from, item));
    }
    if (kind === 'array') return this.readValue(from, `${this.list.wire.elements[from.whole()]}[]`);
    if (kind === 'ar') return from.bytes(from.count());
    if (kind.endsWith('string')) return from.text(this.list.wire.leads);
    if (kind === 'bool') return from.byte() === 1;
    if (kind === 'float') return view(from.bytes(4)).getFloat32(0);
    if (kind === 'double') return from.double();
    return this.#fields.has(kind) ? this.#readRows(from, kind, 1)[0] : from.whole();
  }

  #readRows(from: Reader, name: string, count: number): Row[] {
    const fields = this.#fields.get(name)!;
    const plan = from.bytes((fields.length + 3) >> 2);
    const rows = Array.from({ length: count }, (): Record<string, unknown> => ({}));
    fields.forEach(([key, kind], place) => {
      const bits = (plan[place >> 2] >> (2 * (place & 3))) & 3;
      const shared = bits === 1 ? this.readValue(from, kind) : undefined;
      if (bits === 2) return;
      for (const row of rows) {
        if (bits === 1) row[key] = shared;
        else if (bits === 0 || from.byte()) row[key] = this.readValue(from, kind);
      }
    });
    return rows;
  }
}

const view = (bytes: Uint8Array) => new DataView(bytes.buffer, bytes.byteOffset);

function bytesOf(count: number, set: (to: DataView) => void): Uint8Array {
  const bytes = new Uint8Array(count);
  set(view(bytes));
  return bytes;
}

function whole(to: number[], value: number): void {
  if (value < 0) {
    to.push(NEGATIVE);
    whole(to, -1 - value);
    return;
  }
  const [, less, lead, more] = FORMS.find(([from]) => value >= from)!;
  to.push(lead + Math.floor((value - less) / 256 ** more));
  for (let i = more - 1; i >= 0; i--) to.push(Math.floor((value - less) / 256 ** i) % 256);
}

/** Reads the bytes of a packet. Throws if the packet is too short. */
export class Reader {
  #at = 0;

  constructor(private readonly packet: Uint8Array) {}

  byte(): number {
    return this.bytes(1)[0];
  }

  bytes(count: number): Uint8Array {
    this.#at += count;
    if (this.#at > this.packet.length) throw new Error('The packet is too short');
    return this.packet.slice(this.#at - count, this.#at);
  }

  whole(first = this.byte()): number {
    if (first === NEGATIVE) return -1 - this.whole();
    const [, less, lead, more] = FORMS.find(form => first >= form[2])!;
    return this.bytes(more).reduce((value, byte) => value * 256 + byte, first - lead) + less;
  }

  /**
   * Reads the number of elements in a list. Each element takes at least one byte. So the number can't be higher than
   * the number of remaining bytes.
   */
  count(): number {
    const count = this.whole();
    if (count < 0 || count > this.packet.length - this.#at) throw new Error('The packet is too short');
    return count;
  }

  double(): number {
    const first = this.byte();
    return first === LONG ? view(this.bytes(8)).getFloat64(0) : this.whole(first);
  }

  text(leads: readonly number[]): string {
    const units = Array.from({ length: this.count() }, () => {
      const first = this.byte();
      if (first < 128) return first;
      const upper = first === LONG ? this.byte() : leads[first - 128];
      return (upper << 8) | this.byte();
    });
    return units.map(unit => String.fromCharCode(unit)).join('');
  }
}

/** Encrypts or decrypts a packet in place. */
export function cover(packet: Uint8Array, seed: number): void {
  let state = (seed ^ Math.imul(packet.length, 0x9e3779b1)) | 1;
  for (let i = 0; i < packet.length; i++) {
    state ^= state << 13;
    state ^= state >>> 17;
    state ^= state << 5;
    packet[i] ^= i ? state : (state & 127) | 128;
  }
}
