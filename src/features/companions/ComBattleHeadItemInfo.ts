import { classes } from '#platform/core/classes';

/** Base class of all companion records. The head widgets draw no other data. */
export class ComBattleHeadItemInfo {}

classes.register('com.ComBattleHeadItemInfo', ComBattleHeadItemInfo);
