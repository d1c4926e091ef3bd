import { messages } from '../table';

export const festivalTexts = messages('节日活动', {
  time_limit_group_buy_progress_green: '{color:#0c690e}{$0}/{$1}人{/color}',
  time_limit_group_buy_progress_red: '{color:#c00c0c}{$0}/{$1}人{/color}',
  time_limit_group_buy_tab_name: '{$0}人团',
  time_limit_group_buy_title_1: '满{$0}人充值，人人可领',
  time_limit_group_buy_title_2: '满{$0}人充值，充值任意金额可领',
  time_limit_group_buy_title_3: '满{$0}人充值，累充{$1}元可领',
});
