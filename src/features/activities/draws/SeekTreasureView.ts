import { classes } from '#platform/core/classes';
import { TabWindow } from '#ui/TabWindow';
import { SeekAltarStackView } from './SeekAltarStackView';

/** The altars, a page for each kind. */
export class SeekTreasureView extends TabWindow {
  static override skin = 'SeekTreasureViewSkin';

  protected override get pages() {
    return [SeekAltarStackView, SeekAltarStackView, SeekAltarStackView, SeekAltarStackView];
  }
  protected override get pageData(): unknown[] {
    return [1, 2, 3, 4];
  }
}

classes.register('SeekTreasureView', SeekTreasureView);
