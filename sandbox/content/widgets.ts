/*
 * Registers the pictures that windows request by name, and the general texts and titles of bags,
 * item tips and common windows. Most picture names are generated: `rows` yields numbered series,
 * and `shownNames` yields a yellow and a red picture per attribute, with duplicate names removed
 * first. `commonPictures` then maps each name to its path, followed by entries whose file name
 * differs from the key.
 */
import { shownNames } from './attributes';
import { group, messages, table, titles } from './table';

/**
 * Expects the file name without its extension. The font in `commonPictures` is no PNG file, so its
 * path is written out.
 */
const picture = (name: string) => `assets/res/ui/common/${name}.png`;

/** Pictures whose names end with a number: start of the name, first number and last number. */
const rows: readonly (readonly [prefix: string, first: number, last: number])[] = [
  ['qt_', 1, 7],
  ['qs_', 1, 7],
  ['qcw_', 1, 7],
  ['diamond_icon_', 1, 7],
  ['promote_word_', 0, 3],
  ['sex_', 1, 2],
  ['emotion_', 1, 83],
  ['equip_star_bg_', 1, 4],
  ['boss_quality_', 1, 6],
];
/**
 * Both ends of a range are included, hence the `+ 1`: `promote_word_` from 0 to 3 yields four
 * names, `promote_word_0` to `promote_word_3`. A series with a gap would need two rows, because
 * each number in the range gets a path.
 */
const numbered = rows.flatMap(([prefix, first, last]) =>
  Array.from({ length: last - first + 1 }, (_, index) => `${prefix}${first + index}`),
);

/** Names of the pictures that announce increased and reduced attributes. */
const changes = [...new Set(shownNames)].flatMap(name => [`att_${name}_yellow`, `att_${name}_red`]);

/** Pictures that windows use by name. */
export const commonPictures = group('ui_common', {
  ...Object.fromEntries(
    [...numbered, ...changes, 'word_vip', 'word_svip', 'figure_att_add', 'figure_att_minus'].map(name => [
      name,
      picture(name),
    ]),
  ),
  icon_limit_time: picture('word_限时'),
  icon_god: picture('word_神'),
  word_active_succ: picture('word_激活成功'),
  target_text_skill: picture('word_激活成功'),
  soulTower_first: picture('word_首杀'),
  soulTower_random: picture('word_概率'),
  font_merge_fnt: 'assets/res/ui/common/font_merge_fnt.fnt',
});

/**
 * The message `item_use_num_limit` receives its number through a placeholder, so it doesn't repeat
 * this limit.
 */
export const rules = table('SystemParamData', {
  ITEM_USE_NUM_LIMIT: 9999,
});

/**
 * Placeholders count from 0, and `common_progress_7` shows only the second value. Some messages
 * hold several labels separated by commas, such as the four in `promote_equip_part_name_arr`, so a
 * comma within a label would look like the start of another.
 */
export const texts = messages('界面', {
  bag_open_slot_action: '扩充{color:$0}{$1}{/color}格装备背包',
  bag_open_slot_max: '装备背包已扩充至上限',
  common_buy_something: '购买{$0}',
  common_confirm_item_resolve: '将{$0} x {$1}分解为{$2} x {$3}？',
  common_relive_now: '立即复活',
  common_relive_time: '{$0}秒后复活',
  cross_boss_relive_prompt: '花费{$0}绑定元宝立即复活？',
  buy_type_error: '暂时无法购买',
  common_introduction_title: '帮助',
  common_probability: '{$0}%',
  common_progress_7: '{$1}',
  common_rank_form_1: '暂无',
  common_reach_max_num: '已达到最大数量',
  common_reach_min_num: '已达到最小数量',
  double_eleven_turn_table_is_playing: '正在抽取，请稍候',
  item_box_drop_log: '打开宝箱，获得{$0}',
  item_destory_desc: '销毁后将获得{$0}，是否继续？',
  item_tip_power_desc: '战力+{$0}',
  item_tip_quality: '品质：{$0}',
  item_use_num_limit: '本次最多使用{$0}个',
  material_sweep_copy_name: '{$0}',
  material_sweep_desc: '元宝，扫荡,元宝，扫荡,全部材料副本,元宝，挑战',
  material_sweep_window_title: '扫荡,挑战',
  promote_equip_part_name_arr: '头冠,战衣,护手,战靴',
  prompt_item_gain: '获得 ',
  prompt_task_default_title: '恭喜获得',
  round_challenge_power_desc: '{$0}/{$1}',
  round_exc_gold_remain: '今日还可兑换{color:$0}{$1}{/color}次',
  soldier_prop_window_title: '属性',
  sys_buy_times_fail: '今日购买次数已用完',
  sys_item_cday_disapear: '限时物品，到期消失',
  sys_item_disapear: '{$0}后消失',
});

/**
 * Labels that end with a colon expect a value after them, while the others are headings or
 * complete texts with placeholders.
 */
export const equipmentTexts = messages('装备提示', {
  common_grade_desc_const_2: '需要：',
  equip_condition_desc: '需要：',
  equip_grade: '阶数：',
  equip_lv: '等级：',
  equip_plan_lv: '第{$0}阶计划',
  equip_prop_base: '基础属性',
  equip_prop_cameo: '宝石属性',
  equip_prop_god_clear: '洗练属性',
  equip_prop_god_grade: '神阶属性',
  equip_prop_god_special: '神装特性',
  equip_prop_intensify: '锻造属性',
  equip_red_base: '特殊属性',
  equip_shop_link: '获取更好的装备',
  equip_spirit_soul_title: '{$0}之魂 {$1}级',
  equip_spirit_soul_title_2: '{$0}之魂（未唤醒）',
  equip_spirit_soul_title_3: '{$0}之魂',
  equip_spirit_special_title: '{$0}·{$1}阶特性',
  equip_spirit_strengthen_lv: '强化',
  equip_star_full: '已满星',
  equip_star_label: '升 星',
  equip_subtype_god: '神装',
  equip_subtype_gold: '金装',
  equip_subtype_limit: '限时装备',
  equip_subtype_normal: '普通装备',
  equip_subtype_rebirth: '前世装备',
  equip_subtype_red: '红装',
  equip_subtype_spirit: '灵装',
  equip_suit_num: '{$0}件套 {$1}',
  equip_suit_prop: '套装属性',
  spirit_go_to_strengthenview: '前往强化',
});

/** Titles of windows and tabs. */
export const windowTitles = titles({
  BuyMaterialWindow: '获取材料',
  BuyTimeWindow: '购买次数',
  CommonRewardPreView: '奖励预览',
  ItemDeView: '分解',
  FuncGetItemsWindow: '获得奖励',
  GoldExchangeView: '兑换金币',
  OpenSlotView: '扩充背包',
  RewardPreviewTips: '奖励',
});
