/*
 * Fills a dialog with the name and the entry condition of the chapter that `StageMapView` passes
 * as `params` when the player can neither view nor enter it. Without `params`, both texts are
 * empty.
 */
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import type { ChapterInfo } from './ChapterInfo';
import type { StageHelpFailWindowViewSkin } from './skins';

export interface StageHelpFailWindowView extends PartsOf<typeof StageHelpFailWindowViewSkin> {}

/** Window with the conditions of a locked chapter. */
export class StageHelpFailWindowView extends DialogView<ChapterInfo> {
  static override skin = 'StageHelpFailWindowViewSkin';

  override update(): void {
    this.nameTxt.markup = this.params?.sectionName ?? '';
    this.conditionTxt.markup = this.params?.newChapterCondition ?? '';
  }
}

classes.register('StageHelpFailWindowView', StageHelpFailWindowView);
