/*
 * Paints the parts of a sky: the gradient, the stars, the sun or moon, and the clouds. The
 * functions are independent and paint over what is already there, so the caller decides the order.
 * Light and clouds go through acrossSeam and continue at the other edge of the map.
 */
import { type Brush, disc, down, fade, glow, lighter, newBrush, round, type Stops } from '../paint';
import { between, type Random } from '../random';
import { acrossSeam, mapWidth } from './plane';

export interface Light {
  kind: 'sun' | 'moon';
  x: number;
  y: number;
  radius: number;
  colour: string;
  halo: string;
  /** Radius of the halo around the sun or the moon. */
  reach: number;
}

export interface Clouds {
  y: number;
  /**
   * Full height of the band around `y` in which the clouds are scattered.
   */
  spread: number;
  count: number;
  /**
   * Typical half length of a cloud. A size of 200 gives half lengths from 120 to 300.
   */
  size: number;
  colour: string;
  /** Colour of the clouds' bright upper edge. */
  lit: string;
}

export function paintSky(brush: Brush, height: number, stops: Stops): void {
  brush.fillStyle = down(brush, 0, height, ...stops);
  brush.fillRect(0, 0, mapWidth, height);
}

export function paintStars(brush: Brush, random: Random, count: number, lowest: number): void {
  for (let i = 0; i < count; i++) {
    // The exponent gathers stars near the top: a random number of 0.5 gives about 0.38, or y = 303
    // if `lowest` is 800. The strength below falls to 0 towards `lowest`, so the stars have no
    // visible lower limit.
    const [x, y] = [random() * mapWidth, random() ** 1.4 * lowest];
    const size = between(random, 0.6, 1.9);
    const strength = between(random, 0.25, 0.95) * (1 - y / lowest);
    if (size > 1.75) glow(brush, x, y, 9, fade('#cfe2ff', strength * 0.6));
    brush.fillStyle = fade('#f4f7ff', strength);
    disc(brush, x, y, size);
    brush.fill();
  }
}

export function paintLight(brush: Brush, { kind, x, y, radius, colour, halo, reach }: Light): void {
  acrossSeam(brush, x, reach, () => {
    // Screen blending only brightens the sky. It is switched off again before the disc, which must
    // cover what is behind it.
    brush.globalCompositeOperation = 'screen';
    glow(brush, 0, y, reach, fade(halo, 0.75));
    glow(brush, 0, y, reach * 0.45, fade(halo, 0.8));
    brush.globalCompositeOperation = 'source-over';
    brush.fillStyle = round(
      brush,
      -radius * 0.2,
      y - radius * 0.25,
      radius * 1.3,
      lighter(colour, 0.6),
      colour,
    );
    disc(brush, 0, y, radius);
    brush.fill();
    if (kind === 'sun') return;
    // Clips to the disc that was just filled, so that the moon's spots don't spill over its edge.
    // acrossSeam restores the brush afterwards.
    brush.clip();
    for (const [dx, dy, size] of [
      [-0.3, -0.2, 0.34],
      [0.2, 0.25, 0.42],
      [0.35, -0.35, 0.2],
      [-0.35, 0.45, 0.2],
    ] as const)
      glow(brush, dx * radius, y + dy * radius, size * radius, fade('#7c8fb5', 0.35));
  });
}

/** Paints long clouds with a bright upper edge. */
export function paintClouds(brush: Brush, random: Random, clouds: Clouds): void {
  for (let i = 0; i < clouds.count; i++) {
    const length = clouds.size * between(random, 0.6, 1.5);
    // Each cloud is painted once into its own picture, which can then be copied to both edges of
    // the map.
    const layer = newBrush(Math.ceil(length * 2), Math.ceil(length * 0.5));
    const middle = length * 0.3;
    const puffs = Array.from({ length: 26 }, () => {
      const along = random() * 2 - 1;
      // Puffs shrink towards the ends of the cloud, with a factor of 1.15 in the middle and 0.15
      // at either end.
      const size = length * 0.11 * (1.15 - Math.abs(along)) * between(random, 0.6, 1.3);
      return [length + along * length * 0.82, middle - size * between(random, 0.1, 0.8), size] as const;
    });
    // All bright puffs come first. The second pass lies lower and covers them except along the
    // upper edge.
    for (const [x, y, size] of puffs) glow(layer, x, y - size * 0.2, size * 1.9, fade(clouds.lit, 0.55), 1.7);
    for (const [x, y, size] of puffs)
      glow(layer, x, y + size * 0.55, size * 1.9, fade(clouds.colour, 0.6), 2);
    const y = clouds.y + (random() - 0.5) * clouds.spread;
    acrossSeam(brush, random() * mapWidth, length, () => brush.drawImage(layer.canvas, -length, y - middle));
  }
}
