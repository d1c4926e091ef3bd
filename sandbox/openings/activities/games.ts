/*
 * Supplies activity records that are looked up by id at opening, and made-up rows for the two log
 * windows.
 */
import { Item } from '#data/items';
import { use } from '#platform/core/classes';
import type { Openings } from '../index';

/**
 * The values follow the index: the third row gets time 998, item 103 and a `num` of 15.
 */
const lines = () =>
  ['云中客', '踏雪人', '听雨楼主', '半壶浊酒'].map((name, index) => ({
    name,
    time: 1000 - index,
    itemId: 101 + index,
    num: 5 * (index + 1),
  }));

export const openings: Openings = {
  HillPaintView: () => use('DynamicActivityCon')?.getInfoById(123),
  MonsterNianRankView: () => use('DynamicActivityCon')?.getInfoById(119),
  SlotMachineRecordListView: lines,
  SlotMachineResultTips: () => ({
    items: [Item.getItemObject(0, 103, 3)],
    config: { money: 2 },
    bet: 60,
  }),
  WishDrawView: () => use('DynamicActivityCon')?.getInfoById(122),
  WishDrawChooseView: () => use('DynamicActivityCon')?.getInfoById(122),
  WishDrawLogView: lines,
};
