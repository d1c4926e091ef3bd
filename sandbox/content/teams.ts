import { messages } from './table';

/** Texts about teams, and about invitations in the chat. All modes with teams use these texts. */
export const texts = messages('队伍', {
  team_full: '队伍已满',
  team_gone: '队伍已经出发或解散',
  team_member_away: '对方不在线',
  team_member_taken: '对方已有队伍',
  team_member_unfit: '对方修为不足，不能同往',
  team_member_busy: '有队员正忙，请稍候',
  team_unpaid: '今日的奖励已经领完，此战没有奖励',
  undertown_has_no_team: '你还没有队伍',
  undertown_has_not_that_player: '队伍中没有这位少侠',
  undertown_is_not_leader: '只有队长可以这么做',
  wanted_chat_in_cd: '刚刚招募过，请稍候',
  wanted_invite_success: '邀请已送出',
  wanted_send_sign: '{$0}/30',
  wanted_sign: '来战！就等你了！',
  scramble_boss_remaining_time: '({$0}秒)',
});
