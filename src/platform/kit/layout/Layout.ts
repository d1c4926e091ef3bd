import type { LayoutItem, Size } from './LayoutItem';
import { wanted } from './LayoutItem';

/**
 * One place in a layout: a control, or a row of a list that has no renderer yet. Layouts read the wanted size
 * and write the place; a size of NaN leaves it to the control.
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
  /** The size that the cells need together. */
  measure(cells: readonly Cell[]): Size;
  /** Places the cells within a size and returns what they take up, which may be more. */
  arrange(cells: readonly Cell[], width: number, height: number): Size;
}

export function cellOf(item: LayoutItem): Cell {
  const size = wanted(item);
  return emptyCell(size.width, size.height, item);
}

export function emptyCell(width: number, height: number, item?: LayoutItem): Cell {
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

/** Room around the content: one number, [vertical, horizontal] or [top, right, bottom, left]. */
export type Padding =
  number | readonly [number, number] | readonly [top: number, right: number, bottom: number, left: number];

export function edges(padding: Padding = 0): { top: number; right: number; bottom: number; left: number } {
  if (typeof padding === 'number') return { top: padding, right: padding, bottom: padding, left: padding };
  const [top, right, bottom = top, left = right] = padding;
  return { top, right, bottom, left };
}

/** How far content moves within the room it leaves over. */
export function share(align: string): number {
  return { center: 0.5, middle: 0.5, end: 1, right: 1, bottom: 1 }[align] ?? 0;
}
