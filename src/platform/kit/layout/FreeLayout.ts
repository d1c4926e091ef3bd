import type { Cell, Layout } from './Layout';
import type { Size } from './LayoutItem';

/**
 * Places components by their constraints. Without constraints, they keep their own x and y or, if `keepsPlaces` is
 * false, are placed at (0, 0).
 */
export class FreeLayout implements Layout {
  constructor(private readonly keepsPlaces = true) {}

  measure(cells: readonly Cell[]): Size {
    let width = 0;
    let height = 0;
    for (const cell of cells) {
      const { item } = cell;
      if (!item) {
        width = Math.max(width, cell.width);
        height = Math.max(height, cell.height);
        continue;
      }
      width = Math.max(
        width,
        extent(cell.width, this.keepsPlaces ? item.x : 0, item.left, item.right, item.horizontalCenter),
      );
      height = Math.max(
        height,
        extent(cell.height, this.keepsPlaces ? item.y : 0, item.top, item.bottom, item.verticalCenter),
      );
    }
    return { width, height };
  }

  arrange(cells: readonly Cell[], width: number, height: number): Size {
    const content = { width: 0, height: 0 };
    for (const cell of cells) {
      const { item } = cell;
      if (!item) {
        cell.givenWidth = width;
        cell.givenHeight = height;
        continue;
      }
      const across = span(cell.width, width, item.left, item.right, item.horizontalCenter);
      const down = span(cell.height, height, item.top, item.bottom, item.verticalCenter);
      cell.x = across.at ?? (this.keepsPlaces ? undefined : 0);
      cell.givenWidth = across.size;
      cell.y = down.at ?? (this.keepsPlaces ? undefined : 0);
      cell.givenHeight = down.size;
      const right = (cell.x ?? item.x) + (Number.isNaN(across.size) ? cell.width : across.size);
      const bottom = (cell.y ?? item.y) + (Number.isNaN(down.size) ? cell.height : down.size);
      // Components bound to the right or bottom edge, such as red points, don't extend the scrollable area.
      content.width = Math.max(content.width, item.right === undefined ? right : Math.min(right, width));
      content.height = Math.max(
        content.height,
        item.bottom === undefined ? bottom : Math.min(bottom, height),
      );
    }
    return content;
  }
}

/** Returns the width or height that a parent needs to contain a component. */
function extent(size: number, at: number, near?: number, far?: number, middle?: number): number {
  if (middle !== undefined) return size + 2 * Math.abs(middle);
  if (near === undefined && far === undefined) return at + size;
  return (near ?? 0) + size + (far ?? 0);
}

/** Returns the horizontal or vertical position and size of a component. */
function span(size: number, room: number, near?: number, far?: number, middle?: number) {
  if (middle !== undefined) return { at: (room - size) / 2 + middle, size: Number.NaN };
  if (near !== undefined && far !== undefined) return { at: near, size: Math.max(0, room - near - far) };
  if (near !== undefined) return { at: near, size: Number.NaN };
  return { at: far === undefined ? undefined : room - far - size, size: Number.NaN };
}
