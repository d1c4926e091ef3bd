/*
 * Registers the pictures and texts that rows in lists look up by name; numbered series of pictures
 * are generated, the others are listed singly.
 */
import { group, messages } from './table';

/**
 * Numbers start at 1: a `count` of 2 gives `changeSex_sex_1` and `changeSex_sex_2`. The resource
 * name is also the file name, so a file must exist for each number up to `count`.
 */
const pictures = (prefix: string, count: number) =>
  Object.fromEntries(
    Array.from({ length: count }, (_, index) => [
      `${prefix}${index + 1}`,
      `assets/res/ui/rows/${prefix}${index + 1}.png`,
    ]),
  );

/** Pictures that rows in lists use by name. */
export const rowPictures = group('ui_rows', {
  // Portraits of the two avatars
  changeSex_head_1: 'assets/res/icon/head/avatar_1.png',
  changeSex_head_2: 'assets/res/icon/head/avatar_2.png',
  ...pictures('changeSex_sex_', 2),
  ...pictures('slotMa_times_up_', 5),
  ...pictures('underTown_icon_', 8),
});

export const rowTexts = messages('列表', {
  activity_hall_opening: '双倍中',
  activity_hall_pre_time_form_1: '{$0}开启',
  activity_hall_pre_time_form_2: '{$0}双倍',
  common_level_desc_1: 'Lv.{$0}',
  common_rank_form_0: '第{$0}名',
  diamond_slot_unlock_condition: '激活{$0}{$1}八件套',
  diamond_slot_unlock_condition_2: '激活{$0}{$1}八件套<br/>且全身神装',
  diamond_tab_2: '{$0}钻',
  rank_no_boby_get_rank: '暂无人上榜',
  time_limit_rank_label1: '{$0}榜',
  time_limit_rank_label2: '比拼项目：{$0}',
  time_limit_rank_remaining_time_title_0: '剩余时间：',
  time_limit_rank_remaining_time_title_1: '结果展示：',
});
