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
    private readonly down: boolean,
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
      along += this.down ? cell.height : cell.width;
      across = Math.max(across, this.down ? cell.width : cell.height);
    }
    return this.down
      ? { width: across + left + right, height: along + top + bottom }
      : { width: along + left + right, height: across + top + bottom };
  }

  arrange(cells: readonly Cell[], width: number, height: number): Size {
    const { top, right, bottom, left } = edges(this.pad);
    const breadth = this.down ? width - left - right : height - top - bottom;
    const length = this.down ? height - top - bottom : width - left - right;

    let rest = length - this.gap * Math.max(0, cells.length - 1);
    let shares = 0;
    for (const cell of cells) {
      if (cell.grow > 0) shares += cell.grow;
      else rest -= this.down ? cell.height : cell.width;
    }
    const spread = shares > 0 ? 0 : Math.max(0, rest);
    // Content that is too long stays centred, as far as the padding allows.
    const excess = shares > 0 || this.justify !== 'center' ? 0 : Math.min(0, rest);
    const count = cells.length;
    const between =
      this.justify === 'between' && count > 1
        ? spread / (count - 1)
        : this.justify === 'even'
          ? spread / (count + 1)
          : 0;
    const lead = this.justify === 'even' ? between : between ? 0 : spread * share(this.justify);
    const near = this.down ? top : left;
    let at = near + lead + Math.max(-Math.max(0, near), excess / 2);

    for (const cell of cells) {
      const own = this.down ? cell.height : cell.width;
      const along = cell.grow > 0 ? Math.max(0, (rest * cell.grow) / shares) : own;
      const fills = this.align === 'fill' || (this.down && cell.fillsWidth);
      const thick = this.down ? cell.width : cell.height;
      const across = (this.down ? left : top) + (fills ? 0 : (breadth - thick) * share(this.align));
      const givenAlong = cell.grow > 0 ? along : Number.NaN;
      const givenAcross = fills ? Math.max(0, breadth) : Number.NaN;
      [cell.x, cell.y] = this.down ? [across, at] : [at, across];
      [cell.givenWidth, cell.givenHeight] = this.down ? [givenAcross, givenAlong] : [givenAlong, givenAcross];
      at += along + this.gap + between;
    }
    const end = count ? at - this.gap - between : at;
    const thickest = cells.reduce((most, cell) => {
      const thick = this.down ? cell.width : cell.height;
      const isFilling = this.align === 'fill' || (this.down && cell.fillsWidth);
      return Math.max(most, isFilling ? Math.min(thick, breadth) : thick);
    }, 0);
    return this.down
      ? { width: thickest + left + right, height: end + bottom }
      : { width: end + right, height: thickest + top + bottom };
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
