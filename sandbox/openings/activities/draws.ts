/*
 * Supplies draw results from one shared builder, and fixed numbers or a record looked up at
 * opening for the other windows.
 */
import { Item } from '#data/items';
import { use } from '#platform/core/classes';
import type { Openings } from '../index';

/**
 * Returns a function, so the items are created at opening. `more` is spread last and can override
 * any default.
 */
const result = (drawId: number, ids: readonly number[], more?: object) => () => ({
  items: ids.map(id => Item.getItemObject(0, id, 1)),
  ...{ drawId, type: 2, autoBuy: false, altarType: drawId, ...more },
});

export const openings: Openings = {
  SeekAltarResultView: result(1, [101, 2041, 102, 103, 2043, 101, 111, 102, 2051, 101]),
  SeekTalismanRewardView: result(5, [3301, 3312, 3323, 3334, 3341, 3352, 3363, 3374, 3302, 3311]),
  SeekTreasurePreview: () => ({ id: 1 }),
  SeekTreasureLogView: () => ({ id: 1 }),
  SeekAltarBagWindow: () => ({ id: 1, altarType: 1 }),
  LotteryPopupWindow: () => use('SeekTreasure')?.getInfoById(1),
  RevelationRankView: () => 3000,
};
