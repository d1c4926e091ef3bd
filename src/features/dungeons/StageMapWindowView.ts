/*
 * Shows one chapter's name as rich text, with marks for the current and the passed state. `update`
 * takes everything from `params`, so without a chapter the name is empty and neither mark shows.
 */
import { classes } from '../../platform/core/classes';
import { StringUtils } from '../../platform/core/StringUtils';
import type { PartsOf } from '../../platform/kit/skin';
import { Layer } from '../../platform/views/LayerManager';
import { UI } from '../../ui/UI';
import { UIView } from '../../ui/UIView';
import { show } from '../../ui/widgets/show';
import type { ChapterInfo } from './ChapterInfo';
import type { StageMapWindowViewSkin } from './skins';

export interface StageMapWindowView extends PartsOf<typeof StageMapWindowViewSkin> {}

/** A chapter that the player is in, or has passed. */
export class StageMapWindowView extends UIView<ChapterInfo> {
  static override skin = 'StageMapWindowViewSkin';
  override layerIndex = Layer.DIALOG;
  override centerOffsetV = UI.PANEL_COMMON_OFFSETV;
  override autoClose = true;

  override update(): void {
    // The skin's parts are written only once the view is ready; an earlier call leaves without
    // touching them.
    if (!this.isReady) return;
    super.update();
    this.nameTxt.runs = StringUtils.textToRichText(this.params?.sectionName ?? '');
    // The two flags are read independently, so a chapter with both set shows both marks.
    show(this.current, !!this.params?.isCurrent);
    show(this.passed, !!this.params?.isPassed);
  }
}

classes.register('StageMapWindowView', StageMapWindowView);
declare module '../../platform/core/classes' {
  interface Classes {
    StageMapWindowView: typeof StageMapWindowView;
  }
}
