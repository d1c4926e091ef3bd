/*
 * Gives one scrolling notice its skin and ties its tween to the life of its UI.
 */
import { classes } from '#platform/core/classes';
import { Tween } from '#platform/engine/tween/Tween';
import type { PartsOf } from '#platform/kit/skin';
import { View } from '#ui/View';
import type { SystemNoticeSkin } from './skins';

export interface SystemNoticeItem extends PartsOf<typeof SystemNoticeSkin> {}

/** Notice that scrolls over the screen. */
export class SystemNoticeItem extends View {
  static override skin = 'SystemNoticeSkin';

  protected override removeUI(): void {
    // A tween that is still running would otherwise go on moving a notice whose UI has been
    // removed.
    Tween.stop(this);
  }
}

classes.register('SystemNoticeItem', SystemNoticeItem);
