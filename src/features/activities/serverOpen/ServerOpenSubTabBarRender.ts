/*
 * Renders a side tab that shows the name of its goal and ties the whole tab to that goal's red
 * point, and releases the red point when the tab has no data.
 */
import { classes } from '#platform/core/classes';
import { TabBarItemBase } from '#ui/widgets/tabs/TabBarItemBase';

const GOAL_RED = 10_301;

/** Tab of a goal in `ServerOpenView`. */
export class ServerOpenSubTabBarRender extends TabBarItemBase<{
  name: string;
  openId: number;
  activityId: number;
}> {
  override updateLabel(): void {
    this.labelDisplay.text = this.data?.name ?? '';
  }

  override redPoint(): void {
    if (this.data) this.bindItem(this, GOAL_RED, [this.data.openId, this.data.activityId]);
    else this.unbindItem(this);
  }
}

classes.register('ServerOpenSubTabBarRender', ServerOpenSubTabBarRender);
