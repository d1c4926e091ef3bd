import { classes } from '#platform/core/classes';

/** Base class of all companion records. `ComBattleHeadItem` only shows records of this class. */
export class ComBattleHeadItemInfo {}

classes.register('com.ComBattleHeadItemInfo', ComBattleHeadItemInfo);
