import type { Cell, Layout } from './Layout';
import type { Size } from './LayoutItem';

/**
 * Places cells on a circle, clockwise from the top. `offset` rotates them by this angle in degrees. `offset` and `radius`
 * are unused in this project, but kept for extensions.
 */
export class RingLayout implements Layout {
  constructor(
    public offset = 0,
    public radius = Number.NaN,
  ) {}

  measure(cells: readonly Cell[]): Size {
    const { width, height } = largest(cells);
    // The circumference is about 1.25 times as long as all cells together, so that there is space between them.
    const radius = this.radius || (Math.max(width, height) * Math.max(4, cells.length)) / 5;
    return { width: 2 * radius + width, height: 2 * radius + height };
  }

  arrange(cells: readonly Cell[], width: number, height: number): Size {
    for (const [index, cell] of cells.entries()) {
      const angle = ((index * 360) / cells.length + this.offset - 90) * (Math.PI / 180);
      const across = this.radius || (width - cell.width) / 2;
      const down = this.radius || (height - cell.height) / 2;
      cell.x = width / 2 + Math.cos(angle) * across - cell.width / 2;
      cell.y = height / 2 + Math.sin(angle) * down - cell.height / 2;
    }
    return { width, height };
  }
}

function largest(cells: readonly Cell[]): Size {
  return {
    width: cells.reduce((max, cell) => Math.max(max, cell.width), 0),
    height: cells.reduce((max, cell) => Math.max(max, cell.height), 0),
  };
}
