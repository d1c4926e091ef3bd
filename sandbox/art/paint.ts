import { createCanvas, type SKRSContext2D } from '@napi-rs/canvas';

export type Brush = SKRSContext2D;
export type Point = readonly [x: number, y: number];
/** Colours of a gradient. `at` is the position of a colour, from 0 to 1. */
export type Stops = readonly (readonly [at: number, colour: string])[];

export const newBrush = (width: number, height: number): Brush =>
  createCanvas(width, height).getContext('2d');

/**
 * Returns the red, green, blue and alpha values of a colour, from 0 to 255. The colour has the form "#rgb", "#rrggbb"
 * or "#rrggbbaa".
 */
function channels(colour: string): number[] {
  const hex = colour.length < 6 ? colour.replace(/[\da-f]/gi, '$&$&') : colour;
  return [1, 3, 5, 7].map(i => (i < hex.length ? Number.parseInt(hex.slice(i, i + 2), 16) : 255));
}

const hexOf = (values: readonly number[]): string =>
  `#${values
    .map(value =>
      Math.round(Math.min(255, Math.max(0, value)))
        .toString(16)
        .padStart(2, '0'),
    )
    .join('')}`;

export function mix(from: string, to: string, share: number): string {
  const [a, b] = [channels(from), channels(to)];
  return hexOf(a.map((value, i) => value + (b[i] - value) * share));
}

export const lighter = (colour: string, share: number): string => mix(colour, '#ffffff', share);
export const darker = (colour: string, share: number): string => mix(colour, '#05060d', share);

export function fade(colour: string, alpha: number): string {
  const [red, green, blue, own] = channels(colour) as [number, number, number, number];
  return hexOf([red, green, blue, own * alpha]);
}

export function down(brush: Brush, top: number, bottom: number, ...colours: (string | Stops[number])[]) {
  return line(brush, [0, top], [0, bottom], ...colours);
}

/** Returns a linear gradient from one point to another. Colours without a position are distributed evenly. */
export function line(brush: Brush, from: Point, to: Point, ...colours: (string | Stops[number])[]) {
  return filled(brush.createLinearGradient(from[0], from[1], to[0], to[1]), colours);
}

export function round(
  brush: Brush,
  x: number,
  y: number,
  radius: number,
  ...colours: (string | Stops[number])[]
) {
  return filled(brush.createRadialGradient(x, y, 0, x, y, radius), colours);
}

function filled(gradient: CanvasGradient, colours: (string | Stops[number])[]): CanvasGradient {
  colours.forEach((entry, i) => {
    const [at, colour] = typeof entry === 'string' ? [i / Math.max(1, colours.length - 1), entry] : entry;
    gradient.addColorStop(at, colour);
  });
  return gradient;
}

/** Paints a soft round light. `flat` is its width divided by its height. */
export function glow(brush: Brush, x: number, y: number, radius: number, colour: string, flat = 1): void {
  brush.save();
  brush.translate(x, y);
  brush.scale(1, 1 / flat);
  brush.fillStyle = round(brush, 0, 0, radius, colour, [0.45, fade(colour, 0.42)], [1, fade(colour, 0)]);
  brush.fillRect(-radius, -radius, radius * 2, radius * 2);
  brush.restore();
}

export function outline(brush: Brush, points: readonly Point[]): void {
  brush.beginPath();
  for (const [x, y] of points) brush.lineTo(x, y);
  brush.closePath();
}

export function disc(brush: Brush, x: number, y: number, radius: number, height = radius): void {
  brush.beginPath();
  brush.ellipse(x, y, radius, height, 0, 0, Math.PI * 2);
}
