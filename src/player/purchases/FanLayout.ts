import type { Cell, Layout } from '#platform/kit/layout/Layout';
import type { Size } from '#platform/kit/layout/LayoutItem';

// Size of an item, and distance between the left edges of two items, in pixels.
const CELL = 80;
const STEP = 90;
const COLUMNS = 3;

const columnsFor = (count: number) => (count === 4 ? 2 : COLUMNS);

/**
 * Layout for up to five items: up to three are in one row, four in two rows of two, and five in rows of three
 * and two.
 */
export class FanLayout implements Layout {
  measure(cells: readonly Cell[]): Size {
    const rows = Math.ceil(cells.length / columnsFor(cells.length));
    const width = Math.min(COLUMNS, cells.length);
    return {
      width: Math.max(0, width * STEP - (STEP - CELL)),
      height: Math.max(0, rows * STEP - (STEP - CELL)),
    };
  }

  arrange(cells: readonly Cell[]): Size {
    const columns = columnsFor(cells.length);
    for (const [index, cell] of cells.entries()) {
      const first = index - (index % columns);
      const missing = cells.length > COLUMNS ? COLUMNS - Math.min(columns, cells.length - first) : 0;
      cell.x = STEP * (index - first + missing / 2);
      cell.y = (STEP * first) / columns;
      cell.givenWidth = cell.givenHeight = CELL;
    }
    return this.measure(cells);
  }
}
