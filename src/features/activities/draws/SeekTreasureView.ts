/*
 * Builds a tabbed window in which one page class serves every altar: the four pages differ only in
 * their page data, the types 1 to 4 from `AltarType`.
 */
import { classes } from '#platform/core/classes';
import { TabWindow } from '#ui/TabWindow';
import { SeekAltarStackView } from './SeekAltarStackView';
import { AltarType } from './SeekTreasure';

/** Window with a page for each type of altar. */
export class SeekTreasureView extends TabWindow {
  static override skin = 'SeekTreasureViewSkin';

  protected override get pages() {
    return [SeekAltarStackView, SeekAltarStackView, SeekAltarStackView, SeekAltarStackView];
  }
  protected override get pageData(): unknown[] {
    return Object.values(AltarType);
  }
}

classes.register('SeekTreasureView', SeekTreasureView);
