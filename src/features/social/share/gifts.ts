import { Data } from '#data/Data';
import { DropGroupUtils } from '#data/DropGroupUtils';
import type { ItemLike } from '#data/items';

const USUAL = 227;

/** Returns the items of a platform gift. */
export const giftOf = (parameter: 'COLLECT_AWARD' | 'FOCUS_AWARD' | 'GUIDE_AWARD'): ItemLike[] =>
  DropGroupUtils.getAllDropItems(Data.getSystemParam(parameter) || USUAL);

/** Values of `type` in the event about a changed gift. */
export const Gift = { COLLECT: 1, FOCUS: 2, GUIDE: 3 } as const;
