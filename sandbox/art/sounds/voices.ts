import { randomOf } from '../random';
import { rate, silence, type Wave } from './wave';

const turn = Math.PI * 2;

/** Returns the sound of a plucked string. It consists of a short noise that is repeated. The high tones fade first. */
export function pluck(pitch: number, seconds: number, bright = 0.5): Wave {
  const out = silence(seconds);
  // Reduces the damping for high strings. Otherwise, they would lose their overtones faster than low strings.
  const worn = Math.min(0.5, 190 / pitch);
  const period = rate / pitch - worn;
  const size = Math.floor(period);
  const bend = (1 - (period - size)) / (1 + (period - size));
  const line = new Float32Array(size);
  const random = randomOf(`string ${Math.round(pitch)}`);
  let last = 0;
  for (let i = 0; i < size; i++) {
    last += (random() * 2 - 1 - last) * (0.25 + bright * 0.7);
    // The string is plucked at a fifth of its length, as on a zither.
    line[i] = last * 0.45 + (i < size / 5 ? i / (size / 5) : (size - i) / (size * 0.8)) - 0.5;
  }
  const middle = line.reduce((sum, value) => sum + value, 0) / size;
  const keep = 0.001 ** (1 / (pitch * (1.1 + 500 / pitch)));
  let [at, before, held, passed] = [0, 0, 0, 0];
  for (let i = 0; i < out.length; i++) {
    const value = line[at] - (i < size ? middle : 0);
    const next = (value * (1 - worn) + before * worn) * keep;
    before = value;
    passed = bend * next + held - bend * passed;
    held = next;
    line[at] = passed;
    if (++at === size) at = 0;
    out[i] = value * Math.min(1, i / 20) * Math.min(1, (out.length - i) / 900);
  }
  return out;
}

/** Returns the sound of a bamboo flute, with few overtones, some noise of breath, and a vibrato that starts later. */
export function flute(pitch: number, seconds: number, air = 0.06): Wave {
  const out = silence(seconds + 0.12);
  const random = randomOf(`flute ${Math.round(pitch)}`);
  let [phase, breath] = [0, 0];
  for (let i = 0; i < out.length; i++) {
    const time = i / rate;
    const tremble = Math.min(1, Math.max(0, time - 0.22) * 2.5);
    const slide = 1 - 0.018 * Math.exp(-time * 26);
    phase += (turn * pitch * slide * (1 + 0.0055 * tremble * Math.sin(turn * 5.1 * time))) / rate;
    breath += (random() * 2 - 1 - breath) * 0.4;
    const body =
      Math.sin(phase) + 0.3 * Math.sin(phase * 2) + 0.13 * Math.sin(phase * 3) + 0.04 * Math.sin(phase * 4);
    const swell =
      Math.min(1, time / 0.07) *
      Math.min(1, (out.length - i) / (rate * 0.12)) *
      (1 - 0.14 * tremble * Math.sin(turn * 5.1 * time));
    out[i] = (body * 0.5 + breath * (air + 0.3 * Math.exp(-time * 30))) * swell;
  }
  return out;
}

/** Returns the sound of three distant violins that are slightly out of tune. */
export function strings(pitch: number, seconds: number): Wave {
  const out = silence(seconds + 0.4);
  for (const off of [-0.0035, 0.0012, 0.0041]) {
    let phase = off * 900;
    for (let i = 0; i < out.length; i++) {
      const time = i / rate;
      phase += (turn * pitch * (1 + off)) / rate;
      let sum = 0;
      for (let tone = 1; tone < 6; tone++) sum += Math.sin(phase * tone) / tone ** 1.7;
      out[i] += sum * 0.2 * Math.min(1, time / 0.35) * Math.min(1, (out.length - i) / (rate * 0.4));
    }
  }
  return out;
}

/** Returns the sound of a drum: a tone that becomes lower, and the noise of the stroke. */
export function drum(pitch: number, seconds: number, slap = 0.3): Wave {
  const out = silence(seconds);
  const random = randomOf(`drum ${pitch}`);
  let [phase, noise] = [0, 0];
  for (let i = 0; i < out.length; i++) {
    const time = i / rate;
    phase += (turn * pitch * (1 + 1.1 * Math.exp(-time * 34))) / rate;
    noise += (random() * 2 - 1 - noise) * 0.35;
    const end = Math.min(1, (out.length - i) / 400);
    out[i] =
      (Math.sin(phase) * Math.exp((-time * 4.2) / seconds) + noise * slap * Math.exp(-time * 55)) *
      end *
      Math.min(1, i / 12);
  }
  return out;
}

/** Returns the sound of a bell, or of other metal that is struck. Its overtones aren't harmonic. */
export function bell(
  pitch: number,
  seconds: number,
  tones: readonly number[] = [1, 2.01, 2.76, 4.1, 5.43],
): Wave {
  const out = silence(seconds);
  tones.forEach((tone, order) => {
    const step = (turn * pitch * tone) / rate;
    if (pitch * tone > rate * 0.45) return;
    const fading = (4.6 + order * 2.4) / (seconds * rate);
    for (let i = 0; i < out.length; i++)
      out[i] += (Math.sin(step * i) * Math.exp(-i * fading) * Math.min(1, i / 14)) / (order + 1.6);
  });
  return out;
}

/** Returns the noise of wind. Its pitch changes from `from` to `to`. A higher `sharp` makes the wind whistle. */
export function rush(from: number, to: number, seconds: number, sharp = 0.3, seed = ''): Wave {
  const out = silence(seconds);
  const random = randomOf(`rush ${from} ${to} ${seed}`);
  let [low, band] = [0, 0];
  for (let i = 0; i < out.length; i++) {
    const share = i / out.length;
    const cut = 2 * Math.sin((Math.PI * Math.min(rate / 5, from * (to / from) ** share)) / rate);
    low += cut * band;
    band += cut * (random() * 2 - 1 - low - (1.2 - sharp) * band);
    out[i] = band * Math.sin(Math.PI * share ** 0.6) ** 1.4;
  }
  return out;
}

/**
 * Returns the sound of a voice. `hollow` contains two frequencies in Hz that the voice emphasises. A high `rough` turns
 * the voice into a growl.
 */
export function cry(pitch: number, seconds: number, hollow: readonly [number, number], rough = 0): Wave {
  const out = silence(seconds);
  const random = randomOf(`cry ${pitch} ${seconds}`);
  const rings = hollow.map(tone => {
    const width = Math.exp((-Math.PI * (90 + rough * 160)) / rate);
    return { a: 2 * width * Math.cos((turn * tone) / rate), b: -width * width, one: 0, two: 0 };
  });
  let phase = 0;
  for (let i = 0; i < out.length; i++) {
    const share = i / out.length;
    const rise = 1 + 0.35 * Math.sin(Math.PI * Math.min(1, share * 1.6)) - share * 0.45;
    phase += (pitch * rise * (1 + rough * 0.5 * (random() - 0.5))) / rate;
    if (phase >= 1) phase -= 1;
    const source =
      (phase < 0.4 ? Math.sin((phase / 0.4) * Math.PI) : -0.25) + (random() - 0.5) * (0.12 + rough * 0.9);
    let sum = 0;
    for (const ring of rings) {
      const value = source + ring.a * ring.one + ring.b * ring.two;
      ring.two = ring.one;
      ring.one = value;
      sum += value;
    }
    out[i] = sum * 0.02 * Math.min(1, share * 14) * Math.min(1, (1 - share) * 3) ** 1.5;
  }
  return out;
}
