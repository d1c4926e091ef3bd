import type { Brush } from '../paint';
import { type Random, randomOf } from '../random';

/** Maps repeat sideways with this width; so does every picture made for them. */
export const mapWidth = 1340;
export const mapHeight = 1340;
export const tileSize = 512;

/** The far edge of the ground, and of the road both its edges, between which units walk. */
export const horizon = 1040;
export const roadTop = 1100;
export const roadFloor = 1330;

/**
 * The pictures of a map, back to front: where each begins on the map, how many rows of tiles it has, and on
 * which layer it belongs with which share of the camera's speed. The ground reaches below the map, since the
 * interface there may let it show through; the sky reaches above it, for tall phones.
 */
export const planes = {
  sky: { y: -196, rows: 3, layer: 1, speed: 0 },
  hills: { y: 60, rows: 2, layer: 2, speed: 0.3 },
  ground: { y: 566, rows: 2, layer: 3, speed: 1 },
  front: { y: 1078, rows: 1, layer: 5, speed: 1.35 },
} as const;

export type PlaneName = keyof typeof planes;

/**
 * Draws at x, and once more at the other side where the thing reaches over the seam. Both times chance falls
 * alike, so take it from what `draw` is given.
 */
export function acrossSeam(brush: Brush, x: number, reach: number, draw: (random: Random) => void): void {
  const at = ((x % mapWidth) + mapWidth) % mapWidth;
  for (const shift of [0, mapWidth, -mapWidth]) {
    if (at + shift + reach <= 0 || at + shift - reach >= mapWidth) continue;
    brush.save();
    brush.translate(at + shift, 0);
    draw(randomOf(String(x)));
    brush.restore();
  }
}
