import { type Cell, edges, type Layout, type Padding } from './Layout';
import type { Size } from './LayoutItem';

/** Maximum number of columns for which a grid requests space, if neither columns nor rows are given. */
const DEFAULT_COLUMNS = 4;

export interface GridOptions {
  /** Number of columns. If neither columns nor rows are given, there are as many columns as fit. */
  columns?: number;
  rows?: number;
  /**
   * If true, the cells fill one column after another. Otherwise, they fill one row after another. Unused in this project,
   * but kept for extensions.
   */
  byColumns?: boolean;
  gap?: number;
  rowGap?: number;
  pad?: Padding;
  /** Distributes the remaining width: to the gaps between the columns, or to the cells. */
  justify?: 'none' | 'gaps' | 'cells';
  /** If true, the grid has no more columns than cells, so that a small number of cells can be centred. */
  hugs?: boolean;
}

/** Places cells in rows and columns. All cells have the size of the largest one. */
export class GridLayout implements Layout {
  columns: number | undefined;
  rows: number | undefined;
  byColumns: boolean;
  gap: number;
  rowGap: number;
  pad: Padding;
  justify: NonNullable<GridOptions['justify']>;
  hugs: boolean;
  /** Width of the columns after the last layout. Unused in this project, but kept for extensions. */
  columnWidth = 0;

  constructor({
    columns,
    rows,
    byColumns = false,
    gap = 0,
    rowGap = gap,
    pad = 0,
    justify = 'none',
    hugs = false,
  }: GridOptions = {}) {
    this.columns = columns;
    this.rows = rows;
    this.byColumns = byColumns;
    this.gap = gap;
    this.rowGap = rowGap;
    this.pad = pad;
    this.justify = justify;
    this.hugs = hugs;
  }

  measure(cells: readonly Cell[]): Size {
    // The available width isn't known yet.
    return this.#sizeWith(this.#columnsFor(cells, Math.min(cells.length, DEFAULT_COLUMNS)), cells);
  }

  arrange(cells: readonly Cell[], width: number, _height: number): Size {
    const { top, right, left } = edges(this.pad);
    const { width: cellWidth, height: rowHeight } = this.#largest(cells);
    const inner = width - left - right;
    const fitting = Math.max(1, Math.floor((inner + this.gap) / (cellWidth + this.gap || 1)));
    const columns = this.#columnsFor(cells, fitting);
    const content = this.#sizeWith(columns, cells);
    const spare = Math.max(0, inner - (content.width - left - right));
    const gap = this.gap + (this.justify === 'gaps' && columns > 1 ? spare / (columns - 1) : 0);
    this.columnWidth = cellWidth + (this.justify === 'cells' ? spare / columns : 0);
    const rows = Math.ceil(cells.length / columns);
    for (const [index, cell] of cells.entries()) {
      const column = this.byColumns ? Math.floor(index / rows) : index % columns;
      const row = this.byColumns ? index % rows : Math.floor(index / columns);
      cell.x = left + column * (this.columnWidth + gap);
      cell.y = top + row * (rowHeight + this.rowGap);
      if (this.justify === 'cells') cell.givenWidth = this.columnWidth;
    }
    return spare && this.justify !== 'none' ? { width, height: content.height } : content;
  }

  /** Returns the number of columns. `fitting` is used if neither columns nor rows are given. */
  #columnsFor(cells: readonly Cell[], fitting: number): number {
    const columns = this.columns ?? (this.rows ? Math.ceil(cells.length / this.rows) : fitting);
    return Math.max(1, this.hugs ? Math.min(columns, cells.length) : columns);
  }

  #sizeWith(columns: number, cells: readonly Cell[]): Size {
    const { top, right, bottom, left } = edges(this.pad);
    const { width, height } = this.#largest(cells);
    const rows = Math.ceil(cells.length / columns);
    return {
      width: left + right + columns * width + (columns - 1) * this.gap,
      height: top + bottom + rows * height + Math.max(0, rows - 1) * this.rowGap,
    };
  }

  #largest(cells: readonly Cell[]): Size {
    const size = { width: 0, height: 0 };
    for (const cell of cells) {
      size.width = Math.max(size.width, cell.width);
      size.height = Math.max(size.height, cell.height);
    }
    return size;
  }
}
