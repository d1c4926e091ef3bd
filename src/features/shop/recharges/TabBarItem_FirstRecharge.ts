import { classes } from '#platform/core/classes';
import { TabBarItemBase } from '#ui/widgets/tabs/TabBarItemBase';

/** One of the first payments. */
export class TabBarItem_FirstRecharge extends TabBarItemBase {}

classes.register('TabBarItem_FirstRecharge', TabBarItem_FirstRecharge);
