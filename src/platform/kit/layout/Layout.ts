import { type LayoutItem, type Size, wantedSize } from './LayoutItem';

/**
 * A component in a layout, or a row of a list that has no renderer yet. Layouts read `width` and `height`, and set the
 * position and the given size. If `givenWidth` or `givenHeight` is NaN, the component uses its own size.
 */
export interface Cell {
  width: number;
  height: number;
  grow: number;
  fillsWidth: boolean;
  readonly item: LayoutItem | undefined;
  x: number | undefined;
  y: number | undefined;
  givenWidth: number;
  givenHeight: number;
}

export interface Layout {
  /** Returns the size that all cells need. */
  measure(cells: readonly Cell[]): Size;
  /** Places the cells in an area of the given size. Returns the size of the content, which can be larger. */
  arrange(cells: readonly Cell[], width: number, height: number): Size;
}

export function cellOf(item: LayoutItem): Cell {
  const size = wantedSize(item);
  return newCell(size.width, size.height, item);
}

export function newCell(width: number, height: number, item?: LayoutItem): Cell {
  return {
    width,
    height,
    grow: item?.grow ?? 0,
    fillsWidth: item?.fillsWidth ?? false,
    item,
    x: 0,
    y: 0,
    givenWidth: Number.NaN,
    givenHeight: Number.NaN,
  };
}

/** Space around the content: a number, [vertical, horizontal] or [top, right, bottom, left]. */
export type Padding =
  number | readonly [number, number] | readonly [top: number, right: number, bottom: number, left: number];

export function edges(padding: Padding): { top: number; right: number; bottom: number; left: number } {
  if (typeof padding === 'number') return { top: padding, right: padding, bottom: padding, left: padding };
  const [top, right, bottom = top, left = right] = padding;
  return { top, right, bottom, left };
}

/**
 * Returns the part of the remaining space that is before the content: 0.5 if the content is centred, 1 if it is at the
 * end.
 */
export function share(align: string): number {
  if (align === 'center') return 0.5;
  return align === 'end' ? 1 : 0;
}
