/*
 * Defines the price steps for enlarging the bag and the messages of the bag windows. The price
 * rises by 10 after every fourth purchase: purchases 1 to 4 cost 10, 5 to 8 cost 20, and 37 to 40
 * cost 100.
 */
import { messages, table } from './table';

/** Prices for more room in the bag. Each purchase adds five positions. */
export const grids = table(
  'BuyBag',
  Array.from({ length: 40 }, (_, index) => ({ id: index + 1, price: 10 * (1 + Math.floor(index / 4)) })),
);

/**
 * Placeholders are numbered by argument, not by their order in the text: `rune_up_level_desc`
 * shows `{$1}` before `{$0}`.
 */
export const texts = messages('背包', {
  bag_buy_slot_type_error: '该背包无法扩充',
  bag_equip_capability_unenough: '装备背包快满了，请先分解装备',
  bag_go_resolve: '前往分解',
  bag_igort_no_enough: '元宝不足',
  bag_item_capability_unenough: '道具背包快满了，请先整理道具',
  bag_no_room: '背包空间不足',
  bag_open_item_bag: '打开背包|取消',
  item_has_no_use: '该物品无法使用',
  item_exp_gained: '修为精进，经验已增加',
  item_is_over: '该物品已过期',
  item_used: '使用成功',
  common_alert_title_tishi: '提示',
  common_grade_desc: '{$0}转',
  common_grade_desc_2: '{$0}阶',
  common_grade_max_2: '{$0}已满阶',
  common_level_desc: '{$0}级',
  common_nothing: '无',
  promote_temp_exp_item_use: '{$0}只能在{$1}为{$2}时使用',
  rune_type_cn_name: '{$0}字符文',
  rune_up_level_desc: '由{$1}枚一阶{$0}合成（{$2}阶）',
});
