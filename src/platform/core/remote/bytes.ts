/** Thrown for an invalid packet or value. The message never contains values, because some are secret. */
export class PacketError extends Error {}

/** Maximum length of a packet in bytes. */
export const MAX_PACKET = 1 << 22;

// Positive integers take 1 to 7 bytes, and negative integers up to 8. `TWO` is the lowest number that needs two bytes,
// `THREE` the lowest that needs three, and so on. Small positive numbers are the most frequent ones. The first byte
// tells the length: up to 191 for one byte, 223 for two, 247 for three, 250 for four, then 251 to 253 for five to seven.
const TWO = 192;
const THREE = TWO + (32 << 8);
const FOUR = THREE + (24 << 16);
const FIVE = FOUR + (3 << 24);
/** First byte of a negative integer. */
const NEGATIVE = 254;
/** First byte of a floating-point number, or of a character that takes three bytes. */
const RAW = 255;

// Characters take one byte (ASCII), two (Chinese characters, their punctuation and some others) or three. For
// characters of two bytes, `LEAD` converts the high byte of the character code to the first byte in the packet. `HIGH`
// converts it back.
const LEAD = new Uint8Array(256);
const HIGH = new Uint8Array(256);
// Chinese characters (4E to 9F), their punctuation, full-width characters, other punctuation, and accented letters.
[...Array.from({ length: 82 }, (_, i) => 0x4e + i), 0x30, 0xff, 0x20, 0x00].forEach((high, i) => {
  LEAD[high] = 128 + i;
  HIGH[128 + i] = high;
});

const scratch = new DataView(new ArrayBuffer(8));
const scratchBytes = new Uint8Array(scratch.buffer);

const CHUNK = 1 << 16;

/**
 * Writes packets into a large shared buffer. No part of the buffer is written twice, because a socket may send a
 * packet later.
 */
export class ByteWriter {
  #bytes = new Uint8Array(CHUNK);
  #start = 0;
  #at = 0;

  /** Starts a packet. Discards an unfinished one. */
  begin(): void {
    this.#at = this.#start;
  }

  /** Returns the finished packet. */
  end(): Uint8Array<ArrayBuffer> {
    const packet = this.#bytes.subarray(this.#start, this.#at);
    this.#start = this.#at;
    return packet;
  }

  /** Writes zeros, which `merge` can change later. Returns their position. */
  skip(count: number): number {
    this.#reserve(count);
    const place = this.#at - this.#start;
    this.#bytes.fill(0, this.#at, this.#at + count);
    this.#at += count;
    return place;
  }

  merge(place: number, bits: number): void {
    this.#bytes[this.#start + place] |= bits;
  }

  byte(value: number): void {
    this.#reserve(1);
    this.#bytes[this.#at++] = value;
  }

  /** Writes an integer. */
  whole(value: number): void {
    this.#reserve(8);
    if (value < 0) {
      this.#bytes[this.#at++] = NEGATIVE;
      value = -1 - value;
    }
    const bytes = this.#bytes;
    let at = this.#at;
    if (value < TWO) {
      bytes[at++] = value;
    } else if (value < THREE) {
      value -= TWO;
      bytes[at++] = 192 | (value >> 8);
      bytes[at++] = value;
    } else if (value < FOUR) {
      value -= THREE;
      bytes[at++] = 224 + (value >> 16);
      bytes[at++] = value >> 8;
      bytes[at++] = value;
    } else if (value < FIVE) {
      value -= FOUR;
      bytes[at++] = 248 | (value >> 24);
      bytes[at++] = value >> 16;
      bytes[at++] = value >> 8;
      bytes[at++] = value;
    } else {
      const high = Math.floor(value / 2 ** 32);
      if (high > 255) {
        bytes[at++] = 253;
        bytes[at++] = high >> 8;
        bytes[at++] = high;
      } else if (high) {
        bytes[at++] = 252;
        bytes[at++] = high;
      } else {
        bytes[at++] = 251;
      }
      bytes[at++] = value >>> 24;
      bytes[at++] = value >>> 16;
      bytes[at++] = value >>> 8;
      bytes[at++] = value;
    }
    this.#at = at;
  }

  float(value: number): void {
    scratch.setFloat32(0, value);
    this.#raw(4);
  }

  /** Writes a number. Integers, which are the most frequent, take fewer bytes. */
  double(value: number): void {
    if (Number.isInteger(value) && Math.abs(value) < 2 ** 47) {
      this.whole(value);
      return;
    }
    this.byte(RAW);
    scratch.setFloat64(0, value);
    this.#raw(8);
  }

  text(value: string): void {
    const { length } = value;
    this.whole(length);
    this.#reserve(length * 3);
    const bytes = this.#bytes;
    let at = this.#at;
    for (let i = 0; i < length; i++) {
      const unit = value.charCodeAt(i);
      if (unit < 128) {
        bytes[at++] = unit;
        continue;
      }
      const lead = LEAD[unit >> 8];
      bytes[at++] = lead || RAW;
      if (!lead) bytes[at++] = unit >> 8;
      bytes[at++] = unit;
    }
    this.#at = at;
  }

  /** Writes the length of a block, then its bytes. */
  block(block: Uint8Array): void {
    this.whole(block.length);
    this.#reserve(block.length);
    this.#bytes.set(block, this.#at);
    this.#at += block.length;
  }

  #raw(count: number): void {
    this.#reserve(count);
    for (let i = 0; i < count; i++) this.#bytes[this.#at++] = scratchBytes[i];
  }

  #reserve(count: number): void {
    if (this.#at + count > this.#bytes.length) this.#grow(count);
  }

  #grow(count: number): void {
    const used = this.#at - this.#start;
    if (used + count > MAX_PACKET * 3) throw new PacketError('packet is too long');
    const bytes = new Uint8Array(Math.max(CHUNK, (used + count) * 2));
    bytes.set(this.#bytes.subarray(this.#start, this.#at));
    this.#bytes = bytes;
    this.#start = 0;
    this.#at = used;
  }
}

/**
 * Reads packets from untrusted senders. Reading past the end returns wrong values, which `finish` and `leave`
 * detect. The size of lists and texts is limited by the number of remaining bytes.
 */
export class ByteReader {
  /** Number of structure fields that this packet may still create. */
  #fields = 1 << 20;

  constructor(
    private readonly bytes: Uint8Array,
    private at = 0,
    private readonly end = bytes.length,
  ) {}

  get ended(): boolean {
    return this.at >= this.end;
  }

  /** Throws unless the whole packet has been read. */
  finish(): void {
    if (this.at !== this.end) throw new PacketError('wrong length');
  }

  /** Throws if more was read than the packet contains. Unread bytes are allowed. */
  leave(): void {
    if (this.at > this.end) throw new PacketError('too short');
  }

  byte(): number {
    if (this.at >= this.end) throw new PacketError('too short');
    return this.bytes[this.at++];
  }

  /** Reads an integer. */
  whole(): number {
    const lead = this.byte();
    if (lead < TWO) return lead;
    if (lead === NEGATIVE) return -1 - this.#longer(this.byte());
    return this.#longer(lead);
  }

  #longer(lead: number): number {
    if (lead < 192) return lead;
    const { bytes, at } = this;
    if (lead < 224) {
      this.at = at + 1;
      return TWO + (((lead & 31) << 8) | bytes[at]);
    }
    if (lead < 248) {
      this.at = at + 2;
      return THREE + (((lead - 224) << 16) | (bytes[at] << 8) | bytes[at + 1]);
    }
    if (lead < 251) {
      this.at = at + 3;
      return FOUR + (((lead & 3) << 24) | (bytes[at] << 16) | (bytes[at + 1] << 8) | bytes[at + 2]);
    }
    if (lead > 253) throw new PacketError('not a number');
    let high = 0;
    for (let left = lead - 251; left > 0; left--) high = (high << 8) | this.byte();
    const low = this.at;
    this.at = low + 4;
    const bits = (bytes[low] << 24) | (bytes[low + 1] << 16) | (bytes[low + 2] << 8) | bytes[low + 3];
    return high * 2 ** 32 + (bits >>> 0);
  }

  float(): number {
    this.#raw(4);
    return scratch.getFloat32(0);
  }

  double(): number {
    if (this.bytes[this.at] !== RAW) return this.whole();
    this.at++;
    this.#raw(8);
    return scratch.getFloat64(0);
  }

  /** Reads the length of a list or text. Throws if the packet has fewer remaining bytes than elements. */
  count(): number {
    const count = this.whole();
    if (count < 0 || count > this.end - this.at) throw new PacketError('too short for its list');
    return count;
  }

  /** Limits the total number of structure fields, because a short packet could otherwise create millions of them. */
  spend(fields: number): void {
    this.#fields -= fields;
    if (this.#fields < 0) throw new PacketError('too many structures');
  }

  text(): string {
    const length = this.count();
    // Short texts are faster without the list of characters that `#longText` creates.
    if (length > 24) return this.#longText(length);
    let text = '';
    for (let i = 0; i < length; i++) text += String.fromCharCode(this.#unit());
    return text;
  }

  #longText(length: number): string {
    const units = new Uint16Array(Math.min(length, 4096));
    let text = '';
    for (let left = length; left > 0; left -= units.length) {
      const count = Math.min(left, units.length);
      for (let i = 0; i < count; i++) units[i] = this.#unit();
      text += String.fromCharCode.apply(null, units.subarray(0, count) as unknown as number[]);
    }
    return text;
  }

  #unit(): number {
    const lead = this.bytes[this.at++];
    if (lead < 128) return lead;
    const high = lead === RAW ? this.bytes[this.at++] : HIGH[lead];
    return (high << 8) | this.bytes[this.at++];
  }

  /** Returns a reader for a raw block in the packet. Only the caller knows which values the block contains. */
  block(): ByteReader {
    const length = this.count();
    this.at += length;
    return new ByteReader(this.bytes, this.at - length, this.at);
  }

  #raw(count: number): void {
    if (this.end - this.at < count) throw new PacketError('too short');
    for (let i = 0; i < count; i++) scratchBytes[i] = this.bytes[this.at++];
  }
}
