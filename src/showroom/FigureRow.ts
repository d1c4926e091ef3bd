/*
 * Fills a row of the gallery's list with the label of a figure and one chip for each of its
 * actions. A tap on a chip hands the row's record and the chosen action to `show` of the open
 * `GalleryView`.
 */
import { classes } from '#platform/core/classes';
import type { ItemTap } from '#platform/kit/List';
import { GridLayout } from '#platform/kit/layout/GridLayout';
import type { PartsOf } from '#platform/kit/skin';
import { TextRenderer } from '#platform/kit/TextRenderer';
import { ItemView } from '#ui/ItemView';
import { UI } from '#ui/UI';
import type { FigureRecord } from './figures';
import type { FigureRowSkin } from './skins';

export interface FigureRow extends PartsOf<typeof FigureRowSkin> {}

/** List row that shows a character or effect, with a button for each action. */
export class FigureRow extends ItemView<FigureRecord> {
  static override skin = 'FigureRowSkin';

  protected override initUI(): void {
    this.actionList.layout = new GridLayout({ columns: 4, gap: 8, justify: 'cells' });
  }

  protected override addUI(): void {
    this.addL(this.actionList, 'itemTap', event => {
      UI.in.getUI('GalleryView')?.show(this.data, (event.data as ItemTap<string>).item);
    });
  }

  override update(): void {
    this.nameTxt.text = this.data.label;
    this.actionList.collection = this.data.actions;
  }
}

export class ActionChip extends TextRenderer {
  static override skin = 'ActionChipSkin';
}

// The skins refer to these item renderers by the strings 'FigureRow' and 'ActionChip', so the
// registered names must match them.
classes.register('FigureRow', FigureRow);
classes.register('ActionChip', ActionChip);
