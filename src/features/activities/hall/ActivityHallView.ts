import { classes } from '#platform/core/classes';
import { TabWindow } from '#ui/TabWindow';
import { ActivityCommonStackView } from './ActivityCommonStackView';

/** Window with all recurring activities. Each page shows the activities with the same `pageType`. */
export class ActivityHallView extends TabWindow {
  static override skin = 'ActivityHallViewSkin';
  protected override readonly pages = [ActivityCommonStackView, ActivityCommonStackView];

  protected override get pageData(): number[] {
    return [1, 2];
  }
}

classes.register('ActivityHallView', ActivityHallView);
