import { classes } from '#platform/core/classes';
import { TabWindow } from '#ui/TabWindow';
import { YinYangStackView } from './YinYangStackView';

export class YinYangMainView extends TabWindow {
  static override skin = 'YinYangMainViewSkin';
  protected override get pages() {
    return [YinYangStackView];
  }

  /** Clears `params` after the first update, so that later updates don't use them again. */
  override update(): void {
    super.update();
    this.params = undefined;
  }
}

classes.register('YinYangMainView', YinYangMainView);
