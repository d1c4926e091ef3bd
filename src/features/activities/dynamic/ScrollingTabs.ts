import { RowLayout } from '#platform/kit/layout/BoxLayout';
import type { Cell } from '#platform/kit/layout/Layout';
import type { Size } from '#platform/kit/layout/LayoutItem';

/** Row of tabs. If all tabs fit, they share the width. Otherwise the row scrolls. */
export class ScrollingTabs extends RowLayout {
  override arrange(cells: readonly Cell[], width: number, height: number): Size {
    if (this.measure(cells).width > width) for (const cell of cells) cell.grow = 0;
    return super.arrange(cells, width, height);
  }
}
