const known = new Map<string, readonly [number, number, number]>();

function parts(colour: string): readonly [number, number, number] {
  let found = known.get(colour);
  if (!found) {
    const value = Number.parseInt(colour.slice(1, 7), 16);
    found = [value >> 16, (value >> 8) & 255, value & 255];
    if (known.size > 5000) known.clear();
    known.set(colour, found);
  }
  return found;
}

const hex = (value: number) => Math.round(value).toString(16).padStart(2, '0');
const mixed = new Map<string, string>();

/** Mixes two colours of the form "#rrggbb". */
export function mix(one: string, other: string, share: number): string {
  const key = one + other + share;
  let found = mixed.get(key);
  if (!found) {
    const to = parts(other);
    found = `#${parts(one)
      .map((value, i) => hex(value + (to[i] - value) * share))
      .join('')}`;
    // Limits the size of the cache: colours that were mixed for one moment of a movement are never used again.
    if (mixed.size > 5000) mixed.clear();
    mixed.set(key, found);
  }
  return found;
}

/** Changes the hue of a colour by degrees. */
export function turnHue(colour: string, degrees: number): string {
  const [r, g, b] = parts(colour);
  const cos = Math.cos((degrees * Math.PI) / 180);
  const sin = Math.sin((degrees * Math.PI) / 180);
  const even = (1 - cos) / 3;
  const skew = Math.sqrt(1 / 3) * sin;
  const part = (own: number, next: number, last: number) =>
    hex(Math.max(0, Math.min(255, own * (cos + even) + next * (even - skew) + last * (even + skew))));
  return `#${part(r, g, b)}${part(g, b, r)}${part(b, r, g)}`;
}

// `deep` returns a darker, bluish colour, and `lit` a brighter, golden one.
export const deep = (colour: string, share = 0.38) => mix(colour, '#1a1038', share);
export const lit = (colour: string, share = 0.35) => mix(colour, '#fff1cf', share);
export const fade = (colour: string, alpha: number) => colour.slice(0, 7) + hex(alpha * 255);
