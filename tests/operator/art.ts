import { crc32, deflateSync } from 'node:zlib';

const chunk = (type: string, data: Buffer): Buffer => {
  const body = Buffer.concat([Buffer.from(type), data]);
  const length = Buffer.alloc(4);
  length.writeUInt32BE(data.length);
  const sum = Buffer.alloc(4);
  sum.writeUInt32BE(crc32(body));
  return Buffer.concat([length, body, sum]);
};

/** Creates a PNG file with a square of one colour. */
export function picture(colour: number, size = 64): Buffer {
  const header = Buffer.from([0, 0, 0, size, 0, 0, 0, size, 8, 2, 0, 0, 0]);
  const row = Buffer.from([
    0,
    ...Array(size)
      .fill([colour >> 16, (colour >> 8) & 255, colour & 255])
      .flat(),
  ]);
  return Buffer.concat([
    Buffer.from([137, 80, 78, 71, 13, 10, 26, 10]),
    chunk('IHDR', header),
    chunk('IDAT', deflateSync(Buffer.concat(Array(size).fill(row)))),
    chunk('IEND', Buffer.alloc(0)),
  ]);
}

const still = { cut: [0, 0, 64, 64], at: [-32, -64], hold: 6 };
const ACTIONS = ['C_idle', 'C_run', 'C_entry', 'C_exeunt', 'D_behit1', 'D_behit2', 'D_land', 'C_defence'];

/**
 * Creates the description of a figure's animations. All actions use the same picture. `blow` is the name of an event in
 * the middle of the attack.
 */
export const figure = (blow: string) => ({
  frameRate: 24,
  mc: {
    ...Object.fromEntries(ACTIONS.map(action => [action, { frames: [still] }])),
    C_attack1: { frames: [still, { ...still, events: [[blow, '']] }, still] },
  },
});

export const effect = (hit: string) => ({
  frameRate: 24,
  mc: { front: { frames: [{ ...still, events: [[hit, '']] }] } },
});

export const SILENCE = (() => {
  const wave = Buffer.alloc(44 + 800, 128);
  wave.write('RIFF', 0);
  wave.writeUInt32LE(36 + 800, 4);
  wave.write('WAVEfmt ', 8);
  wave.writeUInt32LE(16, 16);
  wave.writeUInt16LE(1, 20);
  wave.writeUInt16LE(1, 22);
  wave.writeUInt32LE(8000, 24);
  wave.writeUInt32LE(8000, 28);
  wave.writeUInt16LE(1, 32);
  wave.writeUInt16LE(8, 34);
  wave.write('data', 36);
  wave.writeUInt32LE(800, 40);
  return wave;
})();

/** Creates a bitmap font in which all characters use the same picture. */
export const font = (file: string): string =>
  [
    'info face="own" size=32',
    'common lineHeight=32 base=26 scaleW=64 scaleH=64 pages=1',
    `page id=0 file="${file}"`,
    ...Array.from(
      { length: 95 },
      (_, place) => `char id=${32 + place} x=0 y=0 width=14 height=24 xoffset=0 yoffset=0 xadvance=18 page=0`,
    ),
  ].join('\n');
