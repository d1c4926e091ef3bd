/**
 * Function that returns a random number from 0 to less than 1. The numbers depend only on a text, so that the same name
 * results in the same picture on each computer.
 */
export type Random = () => number;

export function hashOf(text: string): number {
  let hash = 2166136261;
  for (let i = 0; i < text.length; i++) hash = Math.imul(hash ^ text.charCodeAt(i), 16777619);
  hash = Math.imul(hash ^ (hash >>> 15), 2246822507);
  hash = Math.imul(hash ^ (hash >>> 13), 3266489909);
  return (hash ^ (hash >>> 16)) >>> 0;
}

export function randomOf(text: string): Random {
  let state = hashOf(text);
  return () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 4294967296;
  };
}

export const between = (random: Random, low: number, high: number): number => low + (high - low) * random();

export const pick = <T>(random: Random, list: readonly T[]): T => list[Math.floor(random() * list.length)];

/**
 * Returns a function for the height of a wavy line at `t`, from 0 (start) to 1 (end). The line ends at the height at
 * which it starts, so that a picture can be repeated without a visible border. The height is between about -1 and 1.
 * `waves` is the number of large waves.
 */
export function wavyLine(random: Random, waves: number, octaves = 5, fading = 0.5): (t: number) => number {
  const layers = Array.from({ length: octaves }, (_, octave) =>
    Array.from({ length: waves * 2 ** octave }, () => random() * 2 - 1),
  );
  return t => {
    let sum = 0;
    let weight = 1;
    for (const points of layers) {
      const at = (((t % 1) + 1) % 1) * points.length;
      const left = Math.floor(at);
      const share = at - left;
      const eased = share * share * (3 - 2 * share);
      sum +=
        weight * (points[left % points.length] * (1 - eased) + points[(left + 1) % points.length] * eased);
      weight *= fading;
    }
    return sum;
  };
}

/**
 * Returns whether a name contains one of the words. A Latin word must be a whole word of the name. A Chinese word can
 * be anywhere in it.
 */
export function speaksOf(name: string, words: readonly string[]): boolean {
  const said = name.toLowerCase().split(/[^a-z]+/);
  return words.some(word => (word > '一' ? name.includes(word) : said.includes(word)));
}
