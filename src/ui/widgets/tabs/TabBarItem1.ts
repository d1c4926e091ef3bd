/*
 * Binds the tab to the red point code in its data, or unbinds it if the code is missing or not
 * positive.
 */
import { classes } from '#platform/core/classes';
import { StringUtils } from '#platform/core/StringUtils';
import { TabBarItemBase, toWhole } from './TabBarItemBase';

/** Tab whose red point is managed by `RedManager`. */
export class TabBarItem1 extends TabBarItemBase {
  override redPoint(): void {
    const type = toWhole(this.data?.type);
    // "[2,5]" gives two indices; JSON other than a list counts as none.
    const indices = this.data?.redIndex ? StringUtils.parseJson(this.data.redIndex) : [];
    if (type > 0) this.bindItem(this, type, Array.isArray(indices) ? indices : []);
    else this.unbindItem(this);
  }
}

classes.register('TabBarItem1', TabBarItem1);
