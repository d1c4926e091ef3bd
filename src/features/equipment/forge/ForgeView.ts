/*
 * Gives the tab window its skin and its page classes, in the order intensify, gem, casting, cameo.
 */
import { classes } from '#platform/core/classes';
import { TabWindow } from '#ui/TabWindow';
import { CameoView, CastingView, GemView, IntensifyView } from './pages';

/** Window with the four ways of forging. */
export class ForgeView extends TabWindow {
  static override skin = 'ForgeViewSkin';
  protected override get pages() {
    return [IntensifyView, GemView, CastingView, CameoView];
  }
}

classes.register('ForgeView', ForgeView);
