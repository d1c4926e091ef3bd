/*
 * Defines lists of words and single texts, which `index.ts` collects through their exports. In a
 * list, the position of a word is its number: in `common_quality_chinese`, 1 gives 绿 and 5 gives
 * 金. Inserting or removing a word, even the empty one at the start, shifts all later numbers.
 */
import { messages } from './table';

/**
 * Texts that are lists of words, separated by commas. The client selects a word by its number. Lists whose numbers
 * start at 1 begin with an empty word.
 */
export const lists = messages('列表', {
  common_big_num1: '零,一,二,三,四,五,六,七,八,九',
  common_big_num2: ',万,亿,兆',
  common_big_num3: '千,百,十',
  common_chinese_num1: '零,壹,贰,叁,肆,伍,陆,柒,捌,玖',
  common_chinese_num2: '角,分',
  common_chinese_num3: '元,万,亿,兆',
  common_chinese_num4: '仟,佰,拾',
  common_quality_chinese: ',绿,蓝,紫,橙,金,红,彩',
  common_quality_desc2: ',凡品,良品,优品,珍品,极品,圣品,神品',
  common_remain_time_unit_text: '天,小时,分,秒',
  common_rune_type_cn: ',天,地,玄,黄,宇',
  equip_slot_chinese_name:
    ',武器,头盔,衣甲,腰带,护腿,战靴,护腕,项链,左戒,右戒,灵印,轮回剑,轮回冠,轮回袍,轮回佩',
  equip_spirit_slot_chinese_name: ',灵刃,灵冠,灵甲,灵佩,灵珠',
  skill_type_str_arr: '普通攻击,主动技能,被动技能,奥义',
  buff_type_str_arr: '状态,增益,减益',
  wanted_grade_level: '丁等,丙等,乙等,甲等,天等',
});

/**
 * Placeholders keep their numbers wherever they stand in a text. `common_progress_5` starts with
 * `$2`, the colour, and `common_progress_6` has the same numbering but leaves out `{$0}`, so
 * rewording must not renumber them.
 */
export const common = messages('通用', {
  common_white: '白色',
  common_green: '绿色',
  common_blue: '蓝色',
  common_purple: '紫色',
  common_orange: '橙色',
  common_red: '红色',
  common_change_color: '{color:$0}{$1}{/color}',
  common_progress_4: '{$0}/{$1}',
  common_progress_5: '{color:$2}{$0}/{$1}{/color}',
  common_progress_6: '{color:$2}{$1}{/color}',
  common_att_bound_symbol_1: '+',
  common_source_msg: '{linkText:$0;$1}{$2}{/linkText}',
  common_alert_btn_go: '前往',
  common_confirm_shi_fou: '是|否',
  common_max_lv: '已满级',
  common_me_name: '我',
  common_you_name: '你',
  common_sex_man_call: '少侠',
  common_sex_woman_call: '女侠',
  common_currency_not_enough: '货币不足',
  item_color_name: '{color:$0}{$1}{/color}',
  hero_level_lv_txt: '{$0}级',
  grade_and_level: '{$0}转{$1}级',
  party_post_leader: '会长',
  party_post_second_leader: '副会长',
  party_post_elite: '精英',
  party_post_member: '成员',
});
