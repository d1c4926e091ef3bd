/*
 * Registers the room, the window titles and the messages with which players ask others for help
 * against the boss of a stage.
 */
import { messages, table, titles } from '../table';

const SCENE_TYPE = 105;

export const room = table('RoomData', [{ id: SCENE_TYPE, roomName: 'SeekHelpRoom', isShowBattleName: true }]);

export const names = titles({
  StageHelpView: '挑战首领',
  StageHelpWindowView: '江湖求助',
  StageHelpRankView: '关卡榜',
  StageMapReceiveWindow: '首通奖励',
});

/**
 * `seek_help_call` has placeholders without a dollar sign, unlike the others. Its `{1}` becomes
 * the argument of the request in the link.
 */
export const texts = messages('关卡求助', {
  get_item_now: '收下（{$0}）',
  rank_name_and_round: '{$0}\n第{$1}关',
  seek_help_call:
    '第{0}关的首领难以对付，求侠士相助！{linkText:EXEC_FUNCTION:reqSeekHelpGiveHand:{1}}前去援手{/linkText}',
  seek_help_nobody_asks: '此人已不需援手',
  seek_help_nobody_came: '无人前来援手，求助次数已退还',
  seek_help_none_left: '今日次数已用完',
  seek_help_in_fight: '胜负未分，战罢再求助吧',
  seek_help_not_now: '首领现身之前，无需求助',
  seek_help_send_msg_ok: '求助已发出，稍候便有侠士赶来',
  wanted_recommend_ability: '推荐战力 {$0}',
});
