/*
 * Turns a tree of boxes and part names into positions for a flat list of cells. The constructor
 * compiles the tree once, while `shown` and `cells` are refilled from the given cells whenever
 * sizes are measured. Sizes are collected from the innermost boxes outwards, then positions are
 * assigned from the root inwards. The results are written into the caller's cells. Cells that are
 * neither named in the tree nor frames go to a `FreeLayout`.
 */
import type { BoxSpec, LayoutSpec } from '../skin';
import { ColumnLayout, RowLayout } from './BoxLayout';
import { FreeLayout } from './FreeLayout';
import { GridLayout } from './GridLayout';
import { type Cell, type Layout, newCell } from './Layout';
import type { LayoutItem, Size } from './LayoutItem';

/** Component that draws the frame of a box. */
interface Frame extends LayoutItem {
  renderable: boolean;
}

/** A box of a skin's layout, with the items that are currently shown. */
interface Box {
  readonly spec: BoxSpec;
  readonly layout: Layout | undefined;
  readonly items: readonly (string | Box)[];
  readonly frame: Frame | undefined;
  /** Items that currently take space. `cells` has the same order. */
  shown: (string | Box)[];
  /**
   * Holds the caller's own cell for a part, but a temporary one for a nested box.
   */
  cells: Cell[];
}

/** Places the parts of a skin. Components that the skin's layout doesn't contain are placed by their constraints. */
export class SkinLayout implements Layout {
  readonly #root: Box;
  readonly #named = new Set<string>();
  /**
   * The keys are known from the constructor on, which keeps frames out of the free layout. Their
   * cells are only set by `arrange`.
   */
  readonly #frames = new Map<LayoutItem, Cell | undefined>();
  readonly #free = new FreeLayout();

  /** `frameOf` creates the frame behind a box. */
  constructor(spec: LayoutSpec, frameOf: (box: BoxSpec) => Frame | undefined) {
    const compile = (item: LayoutSpec): string | Box => {
      if (typeof item === 'string') {
        this.#named.add(item);
        return item;
      }
      const frame = item.frame && frameOf(item);
      if (frame) this.#frames.set(frame, undefined);
      return {
        spec: item,
        layout: layoutOf(item),
        frame,
        items: item.items.map(compile),
        shown: [],
        cells: [],
      };
    };
    const root = compile(spec);
    // A layout can be a single part name. It is wrapped, because only boxes can be arranged.
    this.#root = typeof root === 'string' ? (compile({ box: 'layers', items: [spec] }) as Box) : root;
  }

  measure(cells: readonly Cell[]): Size {
    const parts = this.#byName(cells);
    const size = this.#measureBox(this.#root, parts);
    const free = this.#free.measure(this.#unnamed(cells));
    return { width: Math.max(size.width, free.width), height: Math.max(size.height, free.height) };
  }

  arrange(cells: readonly Cell[], width: number, height: number): Size {
    for (const cell of cells) {
      if (!this.#frames.has(cell.item!)) continue;
      this.#frames.set(cell.item!, cell);
      // Hides the frames of boxes that the current state empties. `#arrangeBox` shows the others.
      (cell.item as Frame).renderable = false;
    }
    // Refills `shown` and `cells` from the current cells, which `#arrangeBox` reads. It must run
    // first, or parts of an earlier state would be placed.
    this.#measureBox(this.#root, this.#byName(cells));
    const content = this.#arrangeBox(this.#root, 0, 0, width, height);
    const free = this.#free.arrange(this.#unnamed(cells), width, height);
    return {
      width: Math.max(width, content.width, free.width),
      height: Math.max(height, content.height, free.height),
    };
  }

  #byName(cells: readonly Cell[]): Map<string, Cell> {
    return new Map(cells.map(cell => [nameOf(cell), cell]));
  }

  #unnamed(cells: readonly Cell[]): Cell[] {
    return cells.filter(cell => !this.#named.has(nameOf(cell)) && !this.#frames.has(cell.item!));
  }

  #measureBox(box: Box, parts: Map<string, Cell>): Size {
    const { spec } = box;
    box.shown = [];
    box.cells = [];
    for (const item of box.items) {
      const cell = typeof item === 'string' ? parts.get(item) : this.#boxCell(item, parts);
      // Missing parts, and those that the current state removes, take no space.
      if (!cell) continue;
      box.shown.push(item);
      box.cells.push(cell);
    }
    const content = box.layout?.measure(box.cells) ?? { width: 0, height: 0 };
    return { width: spec.width ?? content.width, height: spec.height ?? content.height };
  }

  #boxCell(box: Box, parts: Map<string, Cell>): Cell | undefined {
    const size = this.#measureBox(box, parts);
    // An emptied box disappears together with its gap: in a column of three items with a gap of
    // 10, the gaps then take 10 instead of 20. Spaces and boxes with a set width stay, but a set
    // height alone doesn't keep a box.
    if (!box.cells.length && box.spec.box !== 'space' && box.spec.width === undefined) return undefined;
    const cell = newCell(size.width, size.height);
    cell.grow = box.spec.grow ?? 0;
    cell.fillsWidth = box.spec.width === undefined;
    return cell;
  }

  /** Places the items of a box. Returns the size of the content, which can be larger than the box. */
  #arrangeBox(box: Box, x: number, y: number, width: number, height: number): Size {
    const frame = box.frame && this.#frames.get(box.frame);
    if (frame) {
      frame.x = x;
      frame.y = y;
      frame.givenWidth = width;
      frame.givenHeight = height;
      box.frame.renderable = true;
    }
    // Copied, because the size grows below. A space has no layout and takes exactly the given
    // size.
    const content = { ...(box.layout?.arrange(box.cells, width, height) ?? { width, height }) };
    for (const [index, item] of box.shown.entries()) {
      const cell = box.cells[index];
      const isPart = typeof item === 'string';
      // In a "fill" box, every item covers the whole box. In "layers", only nested boxes do, while
      // parts follow their constraints.
      if (box.spec.box === 'fill' || (box.spec.box === 'layers' && !isPart)) {
        cell.x = 0;
        cell.y = 0;
        cell.givenWidth = width;
        cell.givenHeight = height;
      }
      // Layouts place cells relative to their box, so the offset of the box is added: a cell at 10
      // in a box at 20 ends up at 30.
      const left = x + (cell.x ?? cell.item?.x ?? 0);
      const top = y + (cell.y ?? cell.item?.y ?? 0);
      if (isPart) {
        cell.x = left;
        cell.y = top;
      } else {
        const inner = {
          width: Number.isNaN(cell.givenWidth) ? cell.width : cell.givenWidth,
          height: Number.isNaN(cell.givenHeight) ? cell.height : cell.givenHeight,
        };
        const taken = this.#arrangeBox(item, left, top, inner.width, inner.height);
        // Passes overflow up to the outer boxes. If a nested box starts at 50 and its content is
        // 200 wide, this box needs at least 250, even if it is only 180 wide.
        content.width = Math.max(content.width, left - x + taken.width);
        content.height = Math.max(content.height, top - y + taken.height);
      }
    }
    return content;
  }
}

function layoutOf(spec: BoxSpec): Layout | undefined {
  switch (spec.box) {
    case 'row':
      // The spec comes last, so that its own `align` replaces the default.
      return new RowLayout({ align: 'center', ...spec });
    case 'column':
      return new ColumnLayout({ align: 'center', ...spec });
    case 'grid':
      // Here `justify` comes last, so a spec can't change it. With two columns, cells of 100 and a
      // gap of 20, a width of 400 leaves 180, and each cell becomes 190 wide.
      return new GridLayout({ ...spec, justify: 'cells' });
    case 'layers':
    case 'fill':
      // Parts without constraints start at the corner of the box. Otherwise, their current
      // position would be added to the offset of the box.
      return new FreeLayout(false);
    case 'space':
      return undefined;
  }
}

function nameOf(cell: Cell): string {
  return (cell.item as unknown as { name?: string } | undefined)?.name ?? '';
}
