import { classes } from '#platform/core/classes';
import { TabBarItemBase } from '#ui/widgets/tabs/TabBarItemBase';

/** Tab of an offer for the player's first payment. */
export class TabBarItem_FirstRecharge extends TabBarItemBase {}

classes.register('TabBarItem_FirstRecharge', TabBarItem_FirstRecharge);
