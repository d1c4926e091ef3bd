import { Data } from '#data/Data';
import { DropGroupUtils } from '#data/DropGroupUtils';
import type { ItemLike } from '#data/items';

const USUAL = 227;

/** What the platform's own deeds are rewarded with. */
export const giftOf = (parameter: 'COLLECT_AWARD' | 'FOCUS_AWARD' | 'GUIDE_AWARD'): ItemLike[] =>
  DropGroupUtils.getAllDropItems(Data.getSystemParam(parameter) || USUAL);

/** The `type` of the event that tells of a change. */
export const Gift = { COLLECT: 1, FOCUS: 2, GUIDE: 3 } as const;
