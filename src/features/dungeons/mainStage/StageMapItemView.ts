/*
 * Draws one chapter of the list in `StageMapView`: its name, and a mark if the player has passed
 * it. Without data, `update` clears both, so nothing of an earlier chapter remains.
 */
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import type { ChapterInfo } from './ChapterInfo';
import type { StageMapItemViewSkin } from './skins';

export interface StageMapItemView extends PartsOf<typeof StageMapItemViewSkin> {}

/** Chapter on the stage map. */
export class StageMapItemView extends ItemView<ChapterInfo | undefined> {
  static override skin = 'StageMapItemViewSkin';

  override update(): void {
    this.nameTxt.text = this.data?.sectionName ?? '';
    this.passedImg.visible = !!this.data?.isPassed;
  }
}

classes.register('StageMapItemView', StageMapItemView);
