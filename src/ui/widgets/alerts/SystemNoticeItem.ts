import { classes } from '#platform/core/classes';
import { Tween } from '#platform/engine/tween/Tween';
import { View } from '../../View';

/** Notice that scrolls over the screen. */
export class SystemNoticeItem extends View {
  static override skin = 'SystemNoticeSkin';

  protected override removeUI(): void {
    Tween.stop(this);
    super.removeUI();
  }
}

classes.register('SystemNoticeItem', SystemNoticeItem);
