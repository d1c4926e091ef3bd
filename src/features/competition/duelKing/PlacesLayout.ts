import type { Cell, Layout } from '#platform/kit/layout/Layout';
import type { Size } from '#platform/kit/layout/LayoutItem';

/**
 * Layout that puts each row of a list at a fixed position. If there are more rows than positions, the other
 * rows aren't visible.
 */
export class PlacesLayout implements Layout {
  constructor(private readonly places: readonly (readonly [x: number, y: number])[]) {}

  measure(cells: readonly Cell[]): Size {
    const shown = cells.slice(0, this.places.length);
    return {
      width: Math.max(0, ...shown.map(({ width }, index) => this.places[index][0] + width)),
      height: Math.max(0, ...shown.map(({ height }, index) => this.places[index][1] + height)),
    };
  }

  arrange(cells: readonly Cell[]): Size {
    for (const [index, cell] of cells.entries()) [cell.x, cell.y] = this.places[index] ?? [-9999, 0];
    return this.measure(cells);
  }
}
