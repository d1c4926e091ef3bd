import type { List } from '#platform/kit/List';
import { GridLayout } from '#platform/kit/layout/GridLayout';
import { View } from '../View';

export interface GridOfItems {
  readonly itemList: List;
}

/** Base class of views that show small items in rows and columns. */
export abstract class GridOfItems extends View {
  readonly #grid = new GridLayout({ gap: 16 });

  set horizontalGap(value: number) {
    this.#arrange({ gap: value });
  }
  /** Unused in this project, but kept for extensions. */
  set verticalGap(value: number) {
    this.#arrange({ rowGap: value });
  }
  /** Unused in this project, but kept for extensions. */
  set maxRow(value: number) {
    this.#arrange({ rows: value, columns: undefined, byColumns: true });
  }
  /** Unused in this project, but kept for extensions. */
  set maxColumns(value: number) {
    this.#arrange({ columns: value, rows: undefined, byColumns: false });
  }

  protected override initUI(): void {
    this.itemList.layout = this.#grid;
  }

  #arrange(change: Partial<GridLayout>): void {
    Object.assign(this.#grid, change);
    this.updateIfReady();
  }
}
