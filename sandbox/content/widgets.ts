import { group, messages, table } from './table';

const picture = (name: string) => `assets/res/ui/common/${name}.png`;

/** Pictures that come in rows, by what their names begin with and the numbers that follow. */
const rows: readonly (readonly [prefix: string, first: number, last: number])[] = [
  ['qt_', 1, 7],
  ['qs_', 1, 7],
  ['qcw_', 1, 7],
  ['diamond_icon_', 1, 7],
  ['promote_word_', 0, 3],
  ['sex_', 1, 2],
  ['emotion_', 1, 83],
];
const numbered = rows.flatMap(([prefix, first, last]) =>
  Array.from({ length: last - first + 1 }, (_, index) => `${prefix}${first + index}`),
);

/** What screens name without a path. */
export const commonPictures = group('ui_common', {
  ...Object.fromEntries([...numbered, 'word_vip', 'word_svip'].map(name => [name, picture(name)])),
  icon_limit_time: picture('word_限时'),
  icon_god: picture('word_神'),
  font_merge_fnt: 'assets/res/ui/common/font_merge_fnt.fnt',
});

export const texts = messages('界面', {
  bag_open_slot_action: '扩充{color:$0}{$1}{/color}格装备背包',
  bag_open_slot_max: '装备背包已扩充至上限',
  common_probability: '{$0}%',
  common_reach_max_num: '已达到最大数量',
  common_reach_min_num: '已达到最小数量',
  round_challenge_power_desc: '{$0}/{$1}',
});

/** Titles by window and tab. */
const titles = {
  'BagView:0': '装备',
  'BagView:1': '道具',
  OpenSlotView: '扩充背包',
};

export const windowTitles = table(
  'UIViewNameData',
  Object.entries(titles).map(([UIId, name], index) => ({ id: index + 1, UIId, name })),
);
