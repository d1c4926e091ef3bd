import { classes } from '#platform/core/classes';
import { TabWindow } from '#ui/TabWindow';
import { CameoView, CastingView, GemView, IntensifyView } from './pages';

/** The forge: four ways to make all slots stronger. */
export class ForgeView extends TabWindow {
  static override skin = 'ForgeViewSkin';
  protected override get pages() {
    return [IntensifyView, GemView, CastingView, CameoView];
  }
}

classes.register('ForgeView', ForgeView);
