/*
 * Registers the tabbed window for titles, in the skin `TitleViewSkin`, with `TitleStackView` as
 * its one page.
 */
import { classes } from '#platform/core/classes';
import { TabWindow } from '#ui/TabWindow';
import { TitleStackView } from './TitleStackView';

export class TitleView extends TabWindow {
  static override skin = 'TitleViewSkin';
  protected override get pages() {
    return [TitleStackView];
  }
}

classes.register('TitleView', TitleView);
