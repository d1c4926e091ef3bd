import { classes } from '#platform/core/classes';
import { TabWindow } from '#ui/TabWindow';
import { SeekAltarStackView } from './SeekAltarStackView';

/** Window with a page for each type of altar. */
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
