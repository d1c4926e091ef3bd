import { classes } from '#platform/core/classes';
import { TabWindow } from '#ui/TabWindow';
import { RebirthMainStackView } from './RebirthMainStackView';
import { RebirthPerfectionStackView } from './RebirthPerfectionStackView';
import { RebirthUpLevelStackView } from './RebirthUpLevelStackView';

/** Window of the rebirth feature, with pages for the grade, the equipment and its attributes. */
export class RebirthView extends TabWindow {
  static override skin = 'RebirthViewSkin';
  protected override get pages() {
    return [RebirthMainStackView, RebirthUpLevelStackView, RebirthPerfectionStackView];
  }
}

classes.register('RebirthView', RebirthView);
