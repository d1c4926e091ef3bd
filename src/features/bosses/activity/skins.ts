/*
 * Lays out a window 660 wide, with a title above a list of `BossExtraRewardItemView` rows that
 * scrolls beyond a height of 660.
 */
import { label, list, scroller } from '#platform/kit/parts';
import { column, skin } from '#platform/kit/skin';

export const BossFieldRewardTipsSkin = skin({
  width: 660,
  frame: 'night',
  parts: {
    titleTxt: label('title', '伤害奖励', { fontSize: 32 }),
    itemScroller: scroller(
      { itemList: list({ itemRenderer: 'BossExtraRewardItemView', gap: 8 }) },
      { maxHeight: 660 },
    ),
  },
  layout: column({ pad: [22, 20, 20, 20], gap: 16 }, 'titleTxt', 'itemScroller'),
});
