/*
 * Feeds `ChatCon` a fixed script of messages on two channels. Nothing checks for earlier messages,
 * so each call sends them all again.
 */
import { use } from '#platform/core/classes';
import type { Openings } from '..';

const WORLD = 2;
const SYSTEM = 7;

/** Adds a chat message of each kind. */
function talk(): undefined {
  const chat = use('ChatCon');
  const { name = '' } = use('Player') ?? {};
  const info = (sex: number, vipLevel: number) => JSON.stringify({ name, sex, vipLevel });
  const team = {
    type: 1102,
    chapterId: 1,
    stageId: 3,
    leaderRid: 1,
    ability: 120_000,
    num: 2,
    msg: '差一位，速来！',
  };
  chat?.onSendMsg(WORLD, '慕容清漪', '有人一起闯断桥吗？\\A', info(2, 7));
  chat?.onSendMsg(WORLD, name, '我来！等我换一身装备，马上就到，你们先在桥头等一等。\\B', info(1, 3));
  chat?.onSendMsg(WORLD, '独孤长风', '打首领之前记得先把灵石镶上，不然连第一招都接不住。\\H', info(1, 0));
  // The text is empty, because the content of this message is the team, passed as JSON in the last
  // argument.
  chat?.onSendMsg(WORLD, '独孤长风', '', info(1, 0), 0, 0, JSON.stringify(team));
  chat?.onSendMsgId(SYSTEM, '', 'hero_level_up', [name, 50], '');
  return undefined;
}

export const openings: Openings = { ChatView: talk };
