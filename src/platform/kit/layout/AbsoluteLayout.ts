import type { Cell, Layout } from './Layout';
import type { Size } from './LayoutItem';

/**
 * Places each cell at the point with the same index. Further cells are placed at the last point. `cellWidth` and
 * `cellHeight` are unused in this project, but kept for extensions.
 */
export class AbsoluteLayout implements Layout {
  constructor(
    public points: readonly { x: number; y: number }[],
    public cellWidth = Number.NaN,
    public cellHeight = Number.NaN,
  ) {}

  measure(cells: readonly Cell[]): Size {
    const size = { width: 0, height: 0 };
    for (const [index, cell] of cells.entries()) {
      const point = this.points[index];
      if (!point) break;
      size.width = Math.max(size.width, point.x + (this.cellWidth || cell.width));
      size.height = Math.max(size.height, point.y + (this.cellHeight || cell.height));
    }
    return size;
  }

  arrange(cells: readonly Cell[]): Size {
    for (const [index, cell] of cells.entries()) {
      const point = this.points[Math.min(index, this.points.length - 1)];
      cell.x = point?.x ?? 0;
      cell.y = point?.y ?? 0;
      cell.givenWidth = this.cellWidth;
      cell.givenHeight = this.cellHeight;
    }
    return this.measure(cells);
  }
}
