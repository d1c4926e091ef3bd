const known = new Map<string, readonly [number, number, number]>();

function parts(colour: string): readonly [number, number, number] {
  let found = known.get(colour);
  if (!found) {
    const value = Number.parseInt(colour.slice(1, 7), 16);
    found = [value >> 16, (value >> 8) & 255, value & 255];
    known.set(colour, found);
  }
  return found;
}

const hex = (value: number) => Math.round(value).toString(16).padStart(2, '0');
const mixed = new Map<string, string>();

/** Between two colours, written #rrggbb. */
export function mix(one: string, other: string, share: number): string {
  const key = one + other + share;
  let found = mixed.get(key);
  if (!found) {
    const to = parts(other);
    found = `#${parts(one)
      .map((value, i) => hex(value + (to[i]! - value) * share))
      .join('')}`;
    // Shares that follow a movement never come twice: don't let them pile up.
    if (mixed.size > 5000) mixed.clear();
    mixed.set(key, found);
  }
  return found;
}

/** The same colour in shade. Shade leans to the blue of the night, light to the gold of the evening. */
export const deep = (colour: string, share = 0.38) => mix(colour, '#1a1038', share);
export const lit = (colour: string, share = 0.35) => mix(colour, '#fff1cf', share);
export const fade = (colour: string, alpha: number) => colour.slice(0, 7) + hex(alpha * 255);
