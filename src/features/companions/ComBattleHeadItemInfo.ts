import { classes } from '#platform/core/classes';

/** What all companions have in common for the widgets that draw their heads: nothing else is drawn there. */
export class ComBattleHeadItemInfo {}

classes.register('com.ComBattleHeadItemInfo', ComBattleHeadItemInfo);
