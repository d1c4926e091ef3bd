import { ByteReader, ByteWriter, MAX_PACKET, PacketError } from './bytes';
import type { ClassEntry, MethodEntry, Schema } from './Schema';

// A packet contains the counter of the method (two bytes), the ID of the entity (unless the method is static) and the
// arguments. The first bit is set if the packet is encrypted.

/** Bytes that can be sent through a socket. */
export type Packet = Uint8Array<ArrayBuffer>;

/** Bit in the first byte of encrypted packets. */
const COVERED = 128;

/** Encrypts or decrypts a packet. The encryption is weak: use a secure socket to protect secrets. */
export function cover(packet: Uint8Array, seed: number): void {
  // A xorshift generator, which starts with a different state for each seed and length.
  let state = (seed ^ Math.imul(packet.length, 0x9e3779b1)) | 1;
  for (let i = 0; i < packet.length; i++) {
    state ^= state << 13;
    state ^= state >>> 17;
    state ^= state << 5;
    // Always changes the first bit of the packet, which marks encrypted packets.
    packet[i] ^= i ? state : (state & 127) | COVERED;
  }
}

export interface IncomingCall {
  readonly entry: MethodEntry;
  readonly eid: number;
  readonly args: unknown[];
}

/** Shared writer. Undefined while it is in use. */
let writer: ByteWriter | undefined = new ByteWriter();

/**
 * Writes a packet with the shared writer, or with a new one if the shared writer is in use. This happens when a
 * getter of an argument sends another call.
 */
function written(write: (to: ByteWriter) => void): Packet {
  const to = writer ?? new ByteWriter();
  writer = undefined;
  try {
    to.begin();
    write(to);
    const packet = to.end();
    if (packet.length > MAX_PACKET) throw new PacketError('packet is too long');
    return packet;
  } finally {
    writer = to;
  }
}

export function writeCall(entry: MethodEntry, eid: number, args: readonly unknown[]): Packet {
  const { wire } = entry;
  if (!wire) throw new PacketError('an argument is declared with an unknown type');
  if (args.length !== wire.length) throw new PacketError(`${args.length} arguments, not ${wire.length}`);
  return written(to => {
    to.byte(entry.counter >> 8);
    to.byte(entry.counter & 255);
    if (!entry.isStatic) to.whole(eid);
    for (let i = 0; i < wire.length; i++) wire[i].write(to, args[i]);
  });
}

/** Reads a received call, and decrypts the packet if needed. Throws if the packet is invalid. */
export function readCall(schema: Schema, packet: Uint8Array, toClient: boolean, seed?: number): IncomingCall {
  // Clients only send short calls, so servers accept less.
  if (packet.length > (toClient ? MAX_PACKET : MAX_PACKET / 16)) throw new PacketError('too long');
  if (packet[0] >= COVERED) {
    if (seed === undefined) throw new PacketError('encrypted, but no seed was received');
    cover(packet, seed);
  }
  const from = new ByteReader(packet);
  const id = (from.byte() << 8) | from.byte();
  const entry = schema.method(id);
  if (!entry?.wire || entry.toClient !== toClient) throw new PacketError(`unknown call ${id}`);
  const eid = entry.isStatic ? 0 : from.whole();
  const args: unknown[] = [];
  for (const type of entry.wire) args.push(type.read(from));
  // Newer servers may send further arguments, which this client ignores.
  if (toClient) from.leave();
  else from.finish();
  return { entry, eid, args };
}

/** Writes the defined properties of `values` as a raw block, which starts with the entity's ID if one is given. */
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
