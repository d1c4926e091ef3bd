import type { Brush } from '../paint';
import { type Random, randomOf } from '../random';

/** Width of a map in pixels. Its pictures repeat after this width. */
export const mapWidth = 1340;
export const mapHeight = 1340;
export const tileSize = 512;

/** y coordinate of the far edge of the ground. */
export const horizon = 1040;
/** y coordinate of the upper edge of the road on which figures walk. */
export const roadTop = 1100;
/** y coordinate of the lower edge of the road on which figures walk. */
export const roadFloor = 1330;

/**
 * Pictures of a map, from back to front. `y` is the upper edge of a picture, `rows` its number of tile rows, and
 * `speed` its scrolling speed relative to the road. The ground extends below the map, because it is visible through
 * transparent controls. The sky extends above the map, because tall phones show more of it.
 */
export const planes = {
  sky: { y: -196, rows: 3, layer: 1, speed: 0 },
  hills: { y: 60, rows: 2, layer: 2, speed: 0.3 },
  ground: { y: 566, rows: 2, layer: 3, speed: 1 },
  front: { y: 1078, rows: 1, layer: 5, speed: 1.35 },
} as const;

export type PlaneName = keyof typeof planes;

/**
 * Draws an object at x. If the object crosses the left or right edge of the map, it is drawn again at the other edge.
 * `draw` must only use the given random numbers, so that both drawings are the same.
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
