/*
 * Supplies display texts for the social windows, with placeholders such as `{$0}` where a number
 * goes in at run time.
 */
import { messages, titles } from '../table';

export const windowTitles = titles({ PlayerInfoWindowView: '玩家信息', PlayerSystemSetWindow: '设置' });

export const texts = messages('社交', {
  comm_num_min: '{$0}/分钟',
  comm_exp_rate: '月卡与天赋 +{$0}%',
  comm_money_rate: '月卡与天赋 +{$0}%',
  friend_follow_btn: '关 注',
  friend_cancel_follow_btn: '取消关注',
  friend_black_list_btn: '拉黑',
  friend_cancel_black_list_btn: '取消拉黑',
});
