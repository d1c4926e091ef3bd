import { type Ground, grounds } from './style';

/** Minimum contrast for readable text, as recommended by the WCAG. */
const MIN_CONTRAST = 4.5;
/** Number of shades between a colour and black or white. */
const STEPS = 20;

type Channels = readonly [red: number, green: number, blue: number];

const channelsOf = (color: number): Channels => [color >> 16, (color >> 8) & 255, color & 255];

/** Returns the perceived brightness from 0 to 1, which the WCAG define as "relative luminance". */
function brightness(color: Channels): number {
  const [red, green, blue] = color.map(value => {
    const share = value / 255;
    return share <= 0.03928 ? share / 12.92 : ((share + 0.055) / 1.055) ** 2.4;
  });
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue;
}

/** Returns the contrast of two colours, from 1 (same brightness) to 21 (black and white). */
export function contrast(one: number, other: number): number {
  const a = brightness(channelsOf(one));
  const b = brightness(channelsOf(other));
  return (Math.max(a, b) + 0.05) / (Math.min(a, b) + 0.05);
}

const known = new Map<string, number>();

/** Returns the colour if it is readable on the background, otherwise a darker or lighter shade. */
export function legible(color: number, ground: Ground): number {
  const key = `${color} ${ground}`;
  let found = known.get(key);
  if (found === undefined) {
    const end = ground === 'paper' ? 0 : 255;
    found = color;
    for (let step = 1; step < STEPS && contrast(found, grounds[ground]) < MIN_CONTRAST; step++) {
      const [red, green, blue] = channelsOf(color).map(value =>
        Math.round(value + ((end - value) * step) / STEPS),
      );
      found = (red << 16) | (green << 8) | blue;
    }
    known.set(key, found);
  }
  return found;
}
