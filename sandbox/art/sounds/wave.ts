/**
 * Number of samples per second. It is half the usual number. This is enough for the speakers of phones, and halves the
 * size of the files.
 */
export const rate = 22050;
export type Wave = Float32Array;

export const silence = (seconds: number): Wave => new Float32Array(Math.ceil(seconds * rate));

/**
 * Adds a sound to `target`. `at` is the start in seconds. If `loop` is set, the part of the sound that exceeds the end
 * of `target` is added at the start of `target`.
 */
export function add(target: Wave, sound: Wave, at: number, gain = 1, loop = false): void {
  const start = Math.round(at * rate);
  const length = loop ? sound.length : Math.min(sound.length, target.length - start);
  for (let i = 0; i < length; i++) target[(start + i) % target.length] += sound[i] * gain;
}

/**
 * Adds an echo as in a room. Sounds that repeat are processed twice, so that the echo of their end is also audible at
 * their start.
 */
export function room(dry: Wave, wet: number, loop = false): Wave {
  const combs = [1116, 1188, 1277, 1356].map(size => ({ line: new Float32Array(size >> 1), at: 0, low: 0 }));
  const passes = [556, 441].map(size => ({ line: new Float32Array(size >> 1), at: 0 }));
  const out = new Float32Array(dry.length);
  for (let pass = loop ? 0 : 1; pass < 2; pass++)
    for (let i = 0; i < dry.length; i++) {
      let sum = 0;
      for (const comb of combs) {
        const value = comb.line[comb.at];
        comb.low = value * 0.72 + comb.low * 0.28;
        comb.line[comb.at] = dry[i] + comb.low * 0.8;
        if (++comb.at === comb.line.length) comb.at = 0;
        sum += value;
      }
      for (const pass of passes) {
        const held = pass.line[pass.at];
        pass.line[pass.at] = sum + held * 0.5;
        sum = held - sum * 0.5;
        if (++pass.at === pass.line.length) pass.at = 0;
      }
      out[i] = dry[i] + sum * 0.25 * wet;
    }
  return out;
}

export function withoutLows(wave: Wave, pitch: number): Wave {
  const share = 1 - Math.exp((-2 * Math.PI * pitch) / rate);
  let low = 0;
  // Filters the last second first. Otherwise, sounds that repeat would have a click between their end and their start.
  for (const value of wave.subarray(-rate)) low += (value - low) * share;
  return wave.map(value => value - (low += (value - low) * share));
}

const peakOf = (wave: Wave): number => wave.reduce((peak, value) => Math.max(peak, Math.abs(value)), 0);
const loudnessOf = (wave: Wave): number =>
  Math.sqrt(wave.reduce((sum, value) => sum + value * value, 0) / wave.length);

const [PCM, MU_LAW] = [1, 7];
const HEAD = 44;

/**
 * Converts a 16-bit sample to an 8-bit sample in the μ-law format, which is more precise for quiet samples than for
 * loud ones.
 */
function muLaw(value: number): number {
  const size = Math.min(Math.abs(value), 32_635) + 132;
  const power = 31 - Math.clz32(size);
  return ~((value < 0 ? 0x80 : 0) | ((power - 7) << 4) | ((size >> (power - 3)) & 15)) & 0xff;
}

/**
 * Returns a WAV file. The volume is `level`, or less if the loudest samples would be too loud. Music has 8 bits per
 * sample instead of 16, because it is long.
 */
export function wavBytes(wave: Wave, level: number, loop = false): Buffer {
  const gain = Math.min(level / (loudnessOf(wave) || 1), (loop ? 1.15 : 1.9) / (peakOf(wave) || 1));
  const width = loop ? 1 : 2;
  const size = wave.length * width;
  const bytes = Buffer.alloc(HEAD + size);
  bytes.write('RIFF', 0);
  bytes.writeUInt32LE(HEAD - 8 + size, 4);
  bytes.write('WAVEfmt ', 8);
  bytes.writeUInt32LE(16, 16);
  bytes.writeUInt16LE(loop ? MU_LAW : PCM, 20);
  bytes.writeUInt16LE(1, 22);
  bytes.writeUInt32LE(rate, 24);
  bytes.writeUInt32LE(rate * width, 28);
  bytes.writeUInt16LE(width, 32);
  bytes.writeUInt16LE(8 * width, 34);
  bytes.write('data', 36);
  bytes.writeUInt32LE(size, 40);
  const middle = wave.reduce((sum, value) => sum + value, 0) / wave.length;
  const soft = loop ? 0 : Math.min(wave.length >> 2, rate * 0.012);
  for (let i = 0; i < wave.length; i++) {
    const edge = soft ? Math.min(1, (i + 1) / (soft * 0.15), (wave.length - 1 - i) / soft) : 1;
    const value = Math.round(Math.tanh((wave[i] - middle) * gain * edge) * 32000);
    if (loop) bytes[HEAD + i] = muLaw(value);
    else bytes.writeInt16LE(value, HEAD + i * 2);
  }
  return bytes;
}
