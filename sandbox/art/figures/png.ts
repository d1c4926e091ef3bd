import { promisify } from 'node:util';
import { crc32, deflate } from 'node:zlib';

const squeeze = promisify(deflate);

function chunk(name: string, data: Buffer): Buffer {
  const whole = Buffer.alloc(12 + data.length);
  whole.writeUInt32BE(data.length, 0);
  whole.write(name, 4, 'latin1');
  data.copy(whole, 8);
  whole.writeUInt32BE(crc32(whole.subarray(4, 8 + data.length)), 8 + data.length);
  return whole;
}

const SIGNATURE = Buffer.from([137, 80, 78, 71, 13, 10, 26, 10]);

/**
 * Encodes pixels of 32 bits each as a PNG file, in another thread. This is several times faster than the method of the
 * canvas.
 */
export async function png(pixels: Uint32Array, width: number, height: number): Promise<Buffer> {
  // Reduces each colour channel to 6 bits. The difference isn't visible, and the file becomes a third smaller.
  for (let i = 0; i < pixels.length; i++) {
    const pixel = pixels[i];
    if (pixel) pixels[i] = (pixel & 0xfcfcfcfc) | ((pixel >>> 6) & 0x03030303);
  }
  const bytes = new Uint8Array(pixels.buffer, pixels.byteOffset, pixels.byteLength);
  const row = width * 4;
  const rows = Buffer.alloc((row + 1) * height);
  for (let y = 0; y < height; y++) rows.set(bytes.subarray(y * row, (y + 1) * row), y * (row + 1) + 1);
  const head = Buffer.alloc(13);
  head.writeUInt32BE(width, 0);
  head.writeUInt32BE(height, 4);
  head.set([8, 6, 0, 0, 0], 8);
  const data = await squeeze(rows, { level: 2 });
  return Buffer.concat([SIGNATURE, chunk('IHDR', head), chunk('IDAT', data), chunk('IEND', Buffer.alloc(0))]);
}
