import { ByteReader, ByteWriter, MAX_PACKET, PacketError } from './bytes';
import type { ClassEntry, MethodEntry, Schema } from './Schema';

// A packet: the counter of the method in two bytes, the entity unless the method is static, the arguments.
// The first bit tells whether the packet is covered.

/** Bytes that a socket takes. */
export type Packet = Uint8Array<ArrayBuffer>;

const COVERED = 128;

/**
 * Covers a packet against a casual look, or uncovers it again. Keeping secrets is the secure socket's work,
 * not this one's.
 */
export function cover(packet: Uint8Array, seed: number): void {
  let state = (seed ^ Math.imul(packet.length, 0x9e3779b1)) | 1;
  for (let i = 0; i < packet.length; i++) {
    state ^= state << 13;
    state ^= state >>> 17;
    state ^= state << 5;
    packet[i] ^= i ? state : (state & 127) | COVERED;
  }
}

export interface IncomingCall {
  readonly entry: MethodEntry;
  readonly eid: number;
  readonly args: unknown[];
}

let writer: ByteWriter | undefined = new ByteWriter();

/** Reading an argument may run a getter that sends a call of its own, so the shared writer is lent out. */
function written(write: (to: ByteWriter) => void): Packet {
  const to = writer ?? new ByteWriter();
  writer = undefined;
  try {
    to.begin();
    write(to);
    const packet = to.end();
    if (packet.length > MAX_PACKET) throw new PacketError('too long');
    return packet;
  } finally {
    writer = to;
  }
}

export function writeCall(entry: MethodEntry, eid: number, args: readonly unknown[]): Packet {
  const { wire } = entry;
  if (!wire) throw new PacketError('declared with an unknown type');
  if (args.length !== wire.length) throw new PacketError(`${args.length} arguments, not ${wire.length}`);
  return written(to => {
    to.byte(entry.counter >> 8);
    to.byte(entry.counter & 255);
    if (!entry.isStatic) to.whole(eid);
    for (let i = 0; i < wire.length; i++) wire[i].write(to, args[i]);
  });
}

/** Reads a call from the other side, uncovering it first. Anything else than a sound call throws. */
export function readCall(schema: Schema, packet: Uint8Array, toClient: boolean, seed?: number): IncomingCall {
  if (packet.length > (toClient ? MAX_PACKET : MAX_PACKET >> 4)) throw new PacketError('too long');
  if (packet[0] >= COVERED) {
    if (seed === undefined) throw new PacketError('covered without a seed');
    cover(packet, seed);
  }
  const from = new ByteReader(packet);
  const id = (from.byte() << 8) | from.byte();
  const entry = schema.method(id);
  if (!entry?.wire || entry.toClient !== toClient) throw new PacketError(`unknown call ${id}`);
  const eid = entry.isStatic ? 0 : from.whole();
  const args: unknown[] = [];
  for (const type of entry.wire) args.push(type.read(from));
  // A server may tell more than this client reads.
  if (toClient) from.leave();
  else from.finish();
  return { entry, eid, args };
}

/** The properties that `values` has, as the raw block of a call, behind the entity's id when one is given. */
export function writeProps(
  type: ClassEntry,
  values: Readonly<Record<string, unknown>>,
  eid?: number,
): Packet {
  return written(to => {
    if (eid !== undefined) to.whole(eid);
    type.props.forEach((prop, i) => {
      if (values[prop.name] === undefined) return;
      to.whole(i);
      prop.type.write(to, values[prop.name]);
    });
  });
}

export function readProps(type: ClassEntry, from: ByteReader): [name: string, value: unknown][] {
  const values: [string, unknown][] = [];
  while (!from.ended) {
    const prop = type.props[from.whole()];
    if (!prop) throw new PacketError('unknown property');
    values.push([prop.name, prop.type.read(from)]);
  }
  from.finish();
  return values;
}
