import { use } from '#platform/core/classes';
import type { Openings } from '..';

/**
 * If the player has no friends yet, follows everyone who follows the player. Players who follow each other are friends.
 */
function befriend() {
  const friends = use('FriendCon');
  const list = friends?.viewGetList(1) ?? [];
  if (!friends?.getMutualList().length) for (const { name } of list) friends?.following(name);
  return list;
}

/** Adds a private conversation between the player and a friend. Returns the friend's name. */
function talk(): string | undefined {
  const [partner] = befriend();
  const { name = '' } = use('Player') ?? {};
  if (!partner) return undefined;
  const info = JSON.stringify({ name: partner.name, sex: partner.sex, vipLevel: partner.vipLevel });
  const chat = use('ChatCon');
  chat?.onSendMsg(9, partner.name, '在吗？一起去看落霞？\\A', info);
  chat?.onSendMsg(9, name, '好啊，等我先把今天的任务做完，半个时辰后在断桥头见，不见不散。', info);
  chat?.onSendMsg(9, partner.name, '不见不散！', info);
  return partner.name;
}

export const openings: Openings = {
  FriendView: () => void befriend(),
  FriendPrivateMsgView: talk,
};
