/*
 * Declares the friends feature with its icon, red points, limits, window titles and messages.
 * `FUNCTION` connects the opening with the red points, and the icon's point 10_014 is the parent
 * of the two in the window.
 */
import { functions, messages, redPoints, table, titles } from '../table';

const ROOT = 1;
const FUNCTION = 64_032;

export const opening = functions([
  {
    id: FUNCTION,
    name: '好友',
    picture: 'three-friends',
    level: 1,
    description: '四海之内，皆可为友。',
    isShowType: [],
    functionLocation: [2],
    functionList: 30,
  },
]);

/** Red points of the icon for friends, and of its window. */
export const points = redPoints([
  { code: 10_014, under: ROOT, funcIdList: [FUNCTION] },
  { code: 11_402, under: 10_014, funcIdList: [FUNCTION] },
  { code: 11_403, under: 10_014, funcIdList: [FUNCTION] },
]);

/**
 * Players can have more followers than they can follow, 200 against 50. Sending and accepting
 * gifts have separate limits.
 */
export const limits = table('SystemParamData', {
  FOLLOW_MAX_NUM: 50,
  FOLLOWER_MAX_NUM: 200,
  BLACKLIST_MAX_NUM: 50,
  FOLLOW_SEND_GIFT_NUM: 20,
  FOLLOW_ACCEPT_GIFT_NUM: 20,
});

export const windowTitles = titles({
  FriendView: '好友',
  'FriendView:1': '粉丝',
  'FriendView:2': '黑名单',
  'FriendView:3': '推荐',
  FriendPrivateMsgView: '私聊',
});

/**
 * `friend_follow_max` is about the player's own list, while `friend_follower_max` is about the
 * followers of the other player.
 */
export const texts = messages('好友', {
  follow_send_gift_num_not_enough: '今日赠礼次数已用完',
  follow_accept_num_not_enough: '今日收礼次数已用完',
  follow_gift_not_possible: '现在没有可送或可领的礼物',
  fate_can_not_unfollow: '不能取消关注自己的伴侣',
  fate_can_not_block: '不能拉黑自己的伴侣',
  friend_nobody: '查无此人',
  friend_self: '不能关注自己',
  friend_followed_already: '已经关注过了',
  friend_is_blocked: '对方在你的黑名单中',
  friend_refuses: '对方不愿被打扰',
  friend_follow_max: '关注人数已达上限',
  friend_follower_max: '对方的粉丝已达上限',
  friend_block_max: '黑名单已满',
});
