import { Data } from '#data/Data';
import { DropGroupUtils } from '#data/DropGroupUtils';
import type { ItemLike } from '#data/items';

const DEFAULT_DROP = 227;

/** Returns the items of a gift. `parameter` is the system parameter with the ID of the gift's drop group. */
export const giftOf = (parameter: 'COLLECT_AWARD' | 'FOCUS_AWARD' | 'GUIDE_AWARD'): ItemLike[] =>
  DropGroupUtils.getAllDropItems(Data.getSystemParam(parameter) || DEFAULT_DROP);

/**
 * Kinds of gifts. `COLLECT` is for adding the game to the desktop or the favourites, `FOCUS` for following its account,
 * `GUIDE` for reading the guide.
 */
export const Gift = { COLLECT: 1, FOCUS: 2, GUIDE: 3 } as const;
