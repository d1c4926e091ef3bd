/*
 * Reports which characters of the given sources no font can draw. The font paths are taken from
 * the text of one source, and each WOFF2 file is unpacked just far enough to read its character
 * map. The code points of all fonts form one set, against which the characters of each source are
 * compared.
 */
import { readFileSync } from 'node:fs';
import { brotliDecompressSync } from 'node:zlib';

const CMAP = 0;
/** Numbers of the font's tables "glyf" and "loca". WOFF2 stores them in a special form, unless their version is 3. */
const PACKED = [10, 11];
const NAMED = 63;

/** Returns the code points of all characters in a WOFF2 font. */
function signsOf(file: string): Set<number> {
  const font = readFileSync(file);
  // The table directory follows the 48-byte header.
  let at = 48;
  const readNumber = () => {
    // Each byte carries seven bits, and its high bit announces another byte: 0x81 0x00 gives 1 *
    // 128 + 0 = 128.
    let value = 0;
    for (let byte = 128; byte & 128; ) {
      byte = font[at++];
      value = value * 128 + (byte & 127);
    }
    return value;
  };
  let start = 0;
  let table = [0, 0];
  for (let left = font.readUInt16BE(12); left; left--) {
    const [kind, version] = [font[at] & 63, font[at] >> 6];
    // Kind 63 means that a four-byte tag follows the flag byte.
    at += kind === NAMED ? 5 : 1;
    const length = readNumber();
    // A transformed table has a second length, which is the one it occupies in the unpacked data.
    // Later tables would be misplaced without it.
    const isPacked = PACKED.includes(kind) ? version !== 3 : version !== 0;
    const size = isPacked ? readNumber() : length;
    if (kind === CMAP) table = [start, start + size];
    start += size;
  }
  const tables = brotliDecompressSync(font.subarray(at, at + font.readUInt32BE(20)));
  return read(tables.subarray(...table));
}

function read(table: Buffer): Set<number> {
  const signs = new Set<number>();
  const add = (first: number, last: number) => {
    for (let sign = first; sign <= last; sign++) signs.add(sign);
  };
  for (let index = 0; index < table.readUInt16BE(2); index++) {
    const part = table.subarray(table.readUInt32BE(8 + 8 * index));
    const form = part.readUInt16BE();
    if (form === 12) {
      const groups = part.readUInt32BE(12);
      for (let at = 16; at < 16 + 12 * groups; at += 12)
        add(part.readUInt32BE(at), part.readUInt32BE(at + 4));
    } else if (form === 4) {
      // Twice the number of segments, so it is also the byte length of each array. The end codes
      // start at 14, and the start codes follow after two bytes of padding.
      const size = part.readUInt16BE(6);
      for (let at = 0; at < size; at += 2) {
        // The closing segment runs from 0xffff to 0xffff. The limit makes its end smaller than its
        // start, so it adds nothing.
        add(part.readUInt16BE(16 + size + at), Math.min(0xfffe, part.readUInt16BE(14 + at)));
      }
    }
  }
  return signs;
}

const COMMENTS = /\/\*[\s\S]*?\*\/|(?<=^|\s)\/\/.*/g;

/**
 * Returns a line for each file with characters that none of the game's fonts contains. Such characters would be
 * invisible.
 */
export function missingSigns(
  sources: readonly (readonly [path: string, code: string])[],
  fonts = sources.find(([path]) => path.endsWith('/text/fonts.ts'))![1],
): string[] {
  const files = [...new Set(fonts.match(/@fontsource\/noto[\w./-]+\.woff2/g))];
  const known = new Set(files.flatMap(file => [...signsOf(`node_modules/${file}`)]));
  return sources.flatMap(([path, code]) => {
    const used = new Set(code.replace(COMMENTS, '').match(/[^\p{Cc}\p{Cf}\p{Co}\p{Z}]/gu));
    const missing = [...used].filter(sign => !known.has(sign.codePointAt(0)!));
    return missing.length ? `${path}: no font has ${missing.join(' ')}` : [];
  });
}
