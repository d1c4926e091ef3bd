/*
 * Provides the static data of the chat: limits, the line with the latest messages, and the words
 * and pictures of its window. The constants `ROOMS` and `TOWNS` decide where that line appears,
 * and the rest is independent of them.
 */
import { group, headOf, messages, table, titles } from '../table';

export const limits = table('SystemParamData', {
  WORLD_MSG_LEVEL: 50,
  MSG_MAX_NUM: 150,
  max_chat_num: 40,
  max_chat_battle_view_num: 20,
  OFFER_REWARD_ACTIVITY_ID: 1101,
  BLOODY_BATTLE_ACTIVITY_ID: 1102,
  UNDERTOWN_ACTIVITY_ID: 1103,
  BLOODYBATTLE_CHAT_BOSS_HEAD: headOf('boss_phoenix_1'),
  UNDERTOWN_CHAT_BOSS_HEAD: headOf('boss_dragon_1'),
});

/** Scene types of all fights except the main stage. */
const ROOMS = Array.from({ length: 199 }, (_, index) => index + 2);
/** Scene types in which players walk around. */
const TOWNS = [201, 300, 301, 302, 303, 305];

/** Line with the latest chat messages. It is visible on the main stage outside boss fights, and in cities. */
const place = {
  key: 'ChatViewInBattleView',
  createNew: true,
  parent: 'itemGroup2',
  showType: { main: 2, other: 1 },
};
/**
 * Both rows place the same line and differ in scenes and height. The first one lists scenes with
 * `isHide`: types 2 to 200 and the towns, which leaves out the main stage with type 1. The second
 * one covers the towns alone, where the line sits lower, at 164 instead of 232.
 */
export const strip = table('HomeItemData', [
  {
    ...place,
    id: 2000,
    scenes: [...ROOMS, ...TOWNS],
    isHide: true,
    layout: '{type:2,bottom:232,left:12}',
  },
  { ...place, id: 2001, scenes: TOWNS, layout: '{type:2,bottom:164,left:12}' },
]);

const word = (text: string) => `assets/res/ui/common/word_${text}.png`;
export const pictures = group('ui_common', { word_system_big: word('系统'), word_notice: word('公告') });

export const windowTitles = titles({ ChatView: '聊天' });

/**
 * Two forms of placeholders occur, `{$0}` and `{0}`, and they are not interchangeable. Invitations
 * wrap their link text in a pair of tags, and the opening tag carries the parameter.
 */
export const texts = messages('聊天', {
  chat_msg_normal: '{user:{name}}{msg}',
  chat_message_empty: '还没有写下一个字',
  chat_world_need_seconds: '说话太快了，每{$0}秒才能说一句',
  chat_too_fast: '说话太快了，歇一歇再说',
  chat_level_limit: '{$0}级才能在世界频道说话',
  chat_low_level: '等级不足，还不能在世界频道说话',
  chat_target_name_empty: '还没有选定说话的对象',
  chat_private_chat_level: '等级不足，还不能私聊',
  chat_friend_must_be_mutual: '互相关注后才能私聊',
  chat_doing_title: '正在与{$0}聊天',
  msg_maxnum: '写不下更多字了',
  role_level_up: '恭喜{0}升到{1}级！',
  hero_level_up: '恭喜{0}升到{1}级！',
  item_gain_msg: '{0}获得了{item:$1;$2}',
  bloody_battle_send_team_msg: '血战{1}，速来！{bloodyBattleJoinTeam:{2}}加入队伍{/bloodyBattleJoinTeam}',
  undertown_send_team_msg: '地下城{1} {2}，速来！{undertownJoinTeam:{3}}加入队伍{/undertownJoinTeam}',
  wanted_chat_msg: '悬赏{0}级{1}，速来！{wantedBattleJoinTeam:{2}}加入队伍{/wantedBattleJoinTeam}',
  wanted_ability_limit: '需要战力 {$0}',
  threecity_team_num: '队伍 {$0}/{$1}',
  undertown_cnname: '地下城·',
});
