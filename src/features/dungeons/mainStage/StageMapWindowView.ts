/*
 * Shows the chapter that `StageMapView` passes as `params`: its name, and one line of text for
 * each of the flags `isCurrent` and `isPassed` that is set. Without `params`, the name is empty
 * and both lines are hidden.
 */
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import { show } from '#ui/widgets/show';
import type { ChapterInfo } from './ChapterInfo';
import type { StageMapWindowViewSkin } from './skins';

export interface StageMapWindowView extends PartsOf<typeof StageMapWindowViewSkin> {}

/** Window about the current chapter or a chapter that the player has passed. */
export class StageMapWindowView extends DialogView<ChapterInfo> {
  static override skin = 'StageMapWindowViewSkin';

  override update(): void {
    this.nameTxt.markup = this.params?.sectionName ?? '';
    show(this.current, !!this.params?.isCurrent);
    show(this.passed, !!this.params?.isPassed);
  }
}

classes.register('StageMapWindowView', StageMapWindowView);
