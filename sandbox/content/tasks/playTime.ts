/*
 * Supplies the texts and window titles for limits on playing time and for identity checks, with
 * one fixed reward group.
 */
import { item, jade } from '../drops';
import { messages, table, titles } from '../table';

const AWARD = 70_600;

export const drops = table('DropGroupData', [{ id: AWARD, data: [jade(100), item(402, 2), item(202, 5)] }]);
/**
 * Refers to the group in `drops` by its ID, so both use AWARD.
 */
export const parameters = table('SystemParamData', { HORTOR_ANTI_ADDIC_AWARD: AWARD });

export const windowTitles = titles({
  FcmPromptView: '健康提示',
  FCM_REWARD_VIEW: '实名有礼',
  FcmVerificationView: '实名认证',
});

export const texts = messages('防沉迷', {
  fcm_identity_wrong: '姓名或身份证号有误',
  msg_add_line_time: '今日累计在线{$0}',
  msg_in_health_game_time: '您处于健康游戏时间，祝您游戏愉快',
  msg_kickoff_line_time: '您将在{color:#c0392b}{$0}{/color}秒后下线，需休息{$1}方可再次进入',
  msg_tired_game_time: '您已进入疲劳游戏时间，请适当休息',
});
