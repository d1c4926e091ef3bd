import { label, list } from '#platform/kit/parts';
import { column, fill, skin } from '#platform/kit/skin';

export const BossFieldRewardTipsSkin = skin({
  width: 660,
  height: 760,
  frame: 'night',
  parts: {
    titleTxt: label('title', '伤害奖励', { fontSize: 32 }),
    itemList: list({ itemRenderer: 'BossExtraRewardItemView', gap: 8 }),
  },
  layout: column({ pad: [22, 20, 20, 20], gap: 16 }, 'titleTxt', fill('itemList')),
});
