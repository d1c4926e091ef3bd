import { type Cell, edges, type Layout, type Padding, share } from './Layout';
import type { Size } from './LayoutItem';

export interface BoxOptions {
  gap?: number;
  pad?: Padding;
  /**
   * Vertical alignment in a row, or horizontal alignment in a column. With "fill", each cell gets the whole height or
   * width.
   */
  align?: 'start' | 'center' | 'end' | 'fill';
  /** Position of the remaining space in a row or column: before, behind or between the cells. */
  justify?: 'start' | 'center' | 'end' | 'between' | 'even';
}

/** Places cells in a row or column. Cells with `grow` share the space that the cells without `grow` leave. */
class BoxLayout implements Layout {
  gap: number;
  pad: Padding;
  align: NonNullable<BoxOptions['align']>;
  justify: NonNullable<BoxOptions['justify']>;

  constructor(
    private readonly isColumn: boolean,
    { gap = 0, pad = 0, align = 'start', justify = 'start' }: BoxOptions = {},
  ) {
    this.gap = gap;
    this.pad = pad;
    this.align = align;
    this.justify = justify;
  }

  measure(cells: readonly Cell[]): Size {
    const { top, right, bottom, left } = edges(this.pad);
    let along = this.gap * Math.max(0, cells.length - 1);
    let across = 0;
    for (const cell of cells) {
      along += this.isColumn ? cell.height : cell.width;
      across = Math.max(across, this.isColumn ? cell.width : cell.height);
    }
    return this.isColumn
      ? { width: across + left + right, height: along + top + bottom }
      : { width: along + left + right, height: across + top + bottom };
  }

  arrange(cells: readonly Cell[], width: number, height: number): Size {
    const { top, right, bottom, left } = edges(this.pad);
    const breadth = this.isColumn ? width - left - right : height - top - bottom;
    const length = this.isColumn ? height - top - bottom : width - left - right;

    let rest = length - this.gap * Math.max(0, cells.length - 1);
    let shares = 0;
    for (const cell of cells) {
      if (cell.grow > 0) shares += cell.grow;
      else rest -= this.isColumn ? cell.height : cell.width;
    }
    const spread = shares > 0 ? 0 : Math.max(0, rest);
    // Content that is too long stays centred, as far as the padding allows.
    const excess = shares > 0 || this.justify !== 'center' ? 0 : Math.min(0, rest);
    const count = cells.length;
    // Additional space before the first cell and between the cells
    let lead = spread * share(this.justify);
    let between = 0;
    if (this.justify === 'even') lead = between = spread / (count + 1);
    else if (this.justify === 'between' && count > 1) between = spread / (count - 1);
    const near = this.isColumn ? top : left;
    let at = near + lead + Math.max(-Math.max(0, near), excess / 2);

    for (const cell of cells) {
      const own = this.isColumn ? cell.height : cell.width;
      const along = cell.grow > 0 ? Math.max(0, (rest * cell.grow) / shares) : own;
      const fills = this.#fillsBreadth(cell);
      const thick = this.isColumn ? cell.width : cell.height;
      const across = (this.isColumn ? left : top) + (fills ? 0 : (breadth - thick) * share(this.align));
      const givenAlong = cell.grow > 0 ? along : Number.NaN;
      const givenAcross = fills ? Math.max(0, breadth) : Number.NaN;
      cell.x = this.isColumn ? across : at;
      cell.y = this.isColumn ? at : across;
      cell.givenWidth = this.isColumn ? givenAcross : givenAlong;
      cell.givenHeight = this.isColumn ? givenAlong : givenAcross;
      at += along + this.gap + between;
    }
    const end = count ? at - this.gap - between : at;
    const thickest = cells.reduce((max, cell) => {
      const thick = this.isColumn ? cell.width : cell.height;
      return Math.max(max, this.#fillsBreadth(cell) ? Math.min(thick, breadth) : thick);
    }, 0);
    return this.isColumn
      ? { width: thickest + left + right, height: end + bottom }
      : { width: end + right, height: thickest + top + bottom };
  }

  /** Returns whether a cell gets the whole height of the row, or the whole width of the column. */
  #fillsBreadth(cell: Cell): boolean {
    return this.align === 'fill' || (this.isColumn && cell.fillsWidth);
  }
}

export class RowLayout extends BoxLayout {
  constructor(options?: BoxOptions) {
    super(false, options);
  }
}

export class ColumnLayout extends BoxLayout {
  constructor(options?: BoxOptions) {
    super(true, options);
  }
}
