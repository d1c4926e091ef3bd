import { classes, use } from '#platform/core/classes';
import { TAB_CORNER } from './TabBarItem2';
import { TabBarItemBase, type TabRecord, toWhole } from './TabBarItemBase';

/** Code of the red points that `DynamicActivityCon` checks. */
const DYNAMIC = 41000;

/** Tab for an activity that the operator has set up. */
export class TabBarItem3 extends TabBarItemBase<TabRecord & { readonly redType?: number | string }> {
  override redPoint(): void {
    const activities = use('DynamicActivityCon');
    if (toWhole(this.data?.redType) === DYNAMIC && activities) {
      this.regRed(this, DYNAMIC, activities.checkTab, activities, [this.data], ...TAB_CORNER);
    } else this.unregRed(this);
  }
}

classes.register('TabBarItem3', TabBarItem3);
