/*
 * Shows a tab of `TimeLimitView` with its icon, label and red point. The data is either an
 * activity or the plain object for the level gifts, and `update` tells them apart by class to
 * choose the code of the red point and the name of the icon.
 */
import { classes } from '#platform/core/classes';
import { GlowingTab } from '#ui/widgets/tabs/GlowingTab';
import { TAB_CORNER } from '#ui/widgets/tabs/TabBarItem2';
import { Activity } from '../activityTypes';
import { TimeLimitSubData } from '../TimeLimitSubData';

/** Codes of the red points on the tabs and on some pages, by the type of the activity. */
export const RED_TYPES: Readonly<Record<number, number>> = {
  [Activity.TOTAL_TARGETS]: 32_001,
  [Activity.RANKING]: 32_002,
  [Activity.GROUP_PURCHASE]: 32_005,
  [Activity.WISHES]: 32_003,
  [Activity.ATTENDANCE]: 32_004,
  [Activity.DISPLAY]: 32_005,
  [Activity.DISCOUNTS]: 32_006,
  [Activity.ADVANCEMENT]: 32_007,
  [Activity.ALL_ADVANCEMENTS]: 32_008,
  [Activity.EXCHANGE]: 32_010,
};
const LEVEL_GIFTS_RED = 32_020;

interface Tab {
  readonly label?: string;
  readonly pageIcon?: string;
  checkRedTip(): boolean;
}

export class TimeLimitTabView extends GlowingTab<Tab> {
  static override skin = 'TimeLimitTabViewSkin';

  override update(): void {
    if (!this.data) return;
    const { data } = this;
    const isActivity = data instanceof TimeLimitSubData;
    const redType = isActivity ? RED_TYPES[data.type] : LEVEL_GIFTS_RED;
    // A type without a code must drop the registration, or the tab would keep the one of its
    // previous data.
    if (redType) this.regRed(this, redType, data.checkRedTip, data, [], ...TAB_CORNER);
    else this.unregRed(this);
    // An activity stores only the end of the icon's name: "a" becomes "timeLimit_pageIcon_a". The
    // level gifts store the whole name.
    const icon = isActivity ? `timeLimit_pageIcon_${data.pageIcon}` : data.pageIcon;
    this.show(icon, data.label);
  }
}

classes.register('TimeLimitTabView', TimeLimitTabView);
