/*
 * Builds a zip archive in memory: each text becomes an entry, its matching directory record is
 * collected on the side, and the directory follows after the last entry.
 */
import { deflateRawSync } from 'node:zlib';

/** Creates a zip archive. It contains only the fields that programs need to read it. */
export function zip(files: Readonly<Record<string, string>>): Buffer {
  const number = (value: number, size: number) => {
    const bytes = Buffer.alloc(size);
    bytes.writeUIntLE(value, 0, size);
    return bytes;
  };
  const local: Buffer[] = [];
  const central: Buffer[] = [];
  let offset = 0;
  for (const [name, text] of Object.entries(files)) {
    // Texts of up to 20 UTF-16 units are stored as they are, longer ones are deflated.
    const method = text.length > 20 ? 8 : 0;
    const data = method ? deflateRawSync(text) : Buffer.from(text);
    const title = Buffer.from(name);
    const shared = [
      Buffer.alloc(4),
      number(method, 2),
      Buffer.alloc(8),
      number(data.length, 4),
      number(Buffer.byteLength(text), 4),
      number(title.length, 2),
    ];
    const entry = Buffer.concat([number(0x04034b50, 4), ...shared, number(0, 2), title, data]);
    central.push(
      Buffer.concat([
        number(0x02014b50, 4),
        number(0, 2),
        ...shared,
        Buffer.alloc(12),
        number(offset, 4),
        title,
      ]),
    );
    local.push(entry);
    // The directory record above needs the start of this entry, so `offset` grows only afterwards.
    // After the loop, it is the start of the directory.
    offset += entry.length;
  }
  const directory = Buffer.concat(central);
  const count = number(central.length, 2);
  const end = [
    number(0x06054b50, 4),
    number(0, 4),
    count,
    count,
    number(directory.length, 4),
    number(offset, 4),
  ];
  return Buffer.concat([...local, directory, ...end, number(0, 2)]);
}
