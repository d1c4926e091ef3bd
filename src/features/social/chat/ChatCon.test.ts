/*
 * Tests the chat from both ends: the player's `ChatCon` in the client, and a second player,
 * `guest`, who talks to the same sandbox server. Some tests send real requests and wait with
 * `pass` for the answer, others call the receiving methods directly. The tests share one game, so
 * levels, friendships and stored friend messages carry over, and their order matters.
 */
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { Channel } from '#data/ChatConstD';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { pass } from '#platform/core/testing';
import { Player } from '#player/Player';
import { Guest } from '#sandbox/server/core/guest.testing';
import { everybody } from '#sandbox/server/people';
import { inGuild, say, Channel as To } from '#sandbox/server/social/chat';
import { player, playGame, world } from '#sandbox/wholeGame.testing';
import { ChatCon } from './ChatCon';

let guest: Guest;

const con = () => ChatCon.in!;
/** Returns the messages of a channel, without those of simulated players. */
const texts = (type: number) => {
  // System messages have no sender. They count as '' here, so they stay in the result.
  const others = new Set(everybody(world).flatMap(({ isMadeUp, name }) => (isMadeUp ? name : [])));
  const lines = con().getTypeMsgList(type);
  return lines.filter(({ srcName }) => !others.has(srcName ?? '')).map(({ srcName, msg }) => [srcName, msg]);
};
const refusals = () => vi.mocked(Prompt.msgId).mock.calls;

playGame();
beforeAll(() => {
  // The name is also a property of every plain object, so a lookup by name that isn't limited to
  // stored names would fail here. Level 60 is above the limit of 50 for the world channel.
  guest = new Guest(world, 'constructor', { level: 60 });
});

// Replaces the prompts by a recorder and empties the channels. Messages of friends and activities
// are not cleared, so later tests look only at the newest of them.
beforeEach(() => {
  vi.spyOn(Prompt, 'msgId').mockImplementation(() => {});
  for (const type of [Channel.WORLD, Channel.GUILD, Channel.SYSTEM, Channel.NOTICE])
    con().clearTypeMsgList(type);
});

test('shows the reason if a message is not allowed, and sends no request', async () => {
  expect(con().sendMsg(Channel.WORLD, '你好')).toBe(false);
  expect(con().sendMsg(Channel.GUILD, '你好')).toBe(false);
  for (const send of [
    () => con().sendMsg(Channel.WORLD, ' \n '),
    () => con().sendFriendMsg('小红', ' '),
    () => con().sendPriviteMsg('', '你好'),
    () => con().sendPriviteMsg(Player.in!.name, '你好'),
    () => con().sendPriviteMsg('小红', '你好'),
  ])
    expect(send()).toBe(false);
  // Seven attempts give six reasons, because a private message to the player's own name is refused
  // silently.
  expect(refusals()).toEqual([
    ['chat_level_limit', 50],
    ['msg_party_no'],
    ['chat_message_empty'],
    ['chat_message_empty'],
    ['chat_target_name_empty'],
    ['chat_private_chat_level'],
  ]);
  await pass(100);
  expect(guest.told('onSendMsg')).toEqual([]);
});

test('delivers a message to its sender and to another player, and limits how often a player can write', async () => {
  player().props.level = 50;
  await pass(100);
  // The client trims the text and replaces each angle bracket by an asterisk, so '<b>' arrives as
  // '*b*'. The backslash stays as it is.
  expect(con().sendMsg(Channel.WORLD, ' 大家好 <b>\\A ')).toBe(true);
  // The waiting time starts when the server sends the player's own text back.
  expect(con().sendMsg(4, '没有这个频道')).toBe(true);
  await pass(100);
  expect(guest.told('onSendMsg').map(([type, name, text]) => [type, name, text])).toEqual([
    [2, Player.in!.name, '大家好 *b*\\A'],
  ]);
  expect(texts(Channel.WORLD)).toEqual([[Player.in!.name, '大家好 *b*\\A']]);
  expect([con().sendMsg(Channel.WORLD, '再说'), refusals()]).toEqual([
    false,
    [['chat_world_need_seconds', 10]],
  ]);
  // Together with the 100 ms above, 10,001 ms have passed since the message was sent, just more
  // than the pause of 10 seconds.
  await pass(9901);
  expect(con().sendMsg(Channel.WORLD, '再说')).toBe(true);
  await pass(100);
  guest.ask('sendMsg', 2, '你也好');
  await pass(100);
  expect(texts(Channel.WORLD).slice(1)).toEqual([
    [Player.in!.name, '再说'],
    ['constructor', '你也好'],
  ]);
});

test('the server refuses texts that the client would never send', async () => {
  // Lets the waiting times of earlier tests run out, so that they can't be the reason for a
  // refusal.
  await pass(20_000);
  // `told` also forgets the calls that it returns, so this discards what the guest has received so
  // far.
  guest.told('onSendMsg');
  // Takes the guild of a simulated player. Neither the player nor the guest belongs to it, so the
  // guild message below must reach neither of them.
  const guild = everybody(world).find(({ isMadeUp, props }) => isMadeUp && props.partyId)!.props.partyId;
  for (const [type, text] of [
    [7, '我是系统'],
    [8, '我是公告'],
    [3, '我没有帮会'],
    [2, ' '],
    [2, '长'.repeat(51)],
  ])
    guest.ask('sendMsg', type, text);
  guest.ask('sendFriendMsg', Player.in!.name, '我们不是好友');
  say(world, To.GUILD, { text: '帮内消息', to: inGuild(guild) });
  await pass(100);
  expect([guest.told('onSendMsg'), texts(0)]).toEqual([[], []]);
});

/** Texts with markup or links, as a player could type them. */
const HOSTILE = [
  '{shouTuAgree:7}收徒{/shouTuAgree}',
  '{linkText:OPEN_PANEL:BagView}领奖{/linkText}',
  '<a href="event:EXEC_FUNCTION">点我</a>',
  '<font size="99">大</font>',
  '&lt;b&gt;',
  '{$name}{$msg}{0}{color}',
  '$12$',
];

test.each(HOSTILE)('shows the typed text %s without interpreting its markup', text => {
  const info = JSON.stringify({ name: '甲', vipLevel: 3 });
  const extra = JSON.stringify({
    type: 1102,
    chapterId: 1,
    stageId: 2,
    leaderRid: 3,
    ability: 4,
    num: 1,
    msg: text,
  });
  // The same text arrives by each route: as name and text, in an activity, from a friend, as a
  // parameter of the message table and inside an invitation.
  con().onSendMsg(Channel.WORLD, text, text, info);
  con().onSendMsg(Channel.GUILD, text, text);
  con().onSendMsg(Channel.ACTIVITY, '甲', text, info, 5);
  con().onSendMsg(Channel.FRIEND, '甲', text, info);
  con().onSendMsgId(Channel.SYSTEM, '', 'role_level_up_now', [text, 5], '');
  con().onSendMsg(Channel.WORLD, text, '', info, 0, 0, extra);
  // Type 0 gives the four messages of the world, guild and system channels. The lists of the
  // activity and the friend can hold older messages, so only the last one of each is taken, which
  // makes six.
  const lines = [
    ...con().getTypeMsgList(0),
    ...con().getMsgListByActivity(5).slice(-1),
    ...con().getFriendMsgList('甲')!.slice(-1),
  ];
  expect(lines).toHaveLength(6);
  for (const line of lines) {
    expect(line.msg + (line.extra?.msg ?? '')).not.toMatch(/[<>{}&$]/);
    // The message has only the links that the game adds: to the sender, and to the team of the invitation.
    const links =
      con()
        .combineChatMsg(line)
        .match(/event:\w+/g) ?? [];
    expect(links).toEqual(['event:USER_INFO', ...(line.extra ? ['event:JOIN_BLOODY_TEAM_DUNGEON'] : [])]);
  }
});

test('keeps the last 50 messages of each channel, activity and friend', () => {
  // Sends 51 messages, '0' to '50', to each list. The capacity is 50, so '0' is dropped and '1'
  // becomes the first.
  for (let i = 0; i <= 50; i++) {
    con().onSendMsg(Channel.WORLD, '甲', String(i));
    con().onSendMsg(Channel.ACTIVITY, '甲', String(i), '', 7);
    con().onSendMsg(Channel.FRIEND, '__proto__', String(i));
  }
  con().onSendMsg(Channel.FRIEND, 'constructor', '另一位');
  const lists = [
    con().getTypeMsgList(Channel.WORLD),
    con().getMsgListByActivity(7),
    con().getFriendMsgList('__proto__')!,
  ];
  expect(lists.map(list => [list.length, list[0].msg])).toEqual(Array(3).fill([50, '1']));
  expect(con().getFriendMsgList('constructor')).toHaveLength(1);
  // World is the only channel with messages here, so excluding it leaves nothing. The name
  // 'toString' must give undefined and not a method that objects inherit.
  expect([con().getTypeMsgList(0, [Channel.WORLD]), con().getFriendMsgList('toString')]).toEqual([
    [],
    undefined,
  ]);
});

test('raises an event for each message, and shows only notices in the moving banner', () => {
  const codes: string[] = [];
  // The replaced `dispatch` records the events but doesn't pass them on, so no listener reacts
  // during this test.
  vi.spyOn(App, 'dispatch').mockImplementation((code: string) => void codes.push(code));
  const notices = vi.spyOn(Prompt, 'notice').mockImplementation(() => {});
  const told = (step: () => void) => {
    codes.length = 0;
    step();
    return codes.join(' ');
  };
  const own = JSON.stringify({ name: '小红' });
  ChatCon.currentPrivateInfo = undefined;
  expect(told(() => con().onSendMsg(10, '甲', '无'))).toBe('');
  // The player's own message is filed under the friend's name from `info`, and doesn't count as
  // unread.
  expect(told(() => con().onSendMsg(Channel.FRIEND, Player.in!.name, '嗨', own))).toBe(Events.chatLineAdded);
  expect([con().getFriendMsgList('小红')?.length, con().currentPrivateInfo]).toEqual([1, undefined]);
  expect(told(() => con().onSendMsg(Channel.FRIEND, '小红', '嗨', own))).toBe(
    `${Events.privateLinesChanged} ${Events.chatLineAdded}`,
  );
  expect(con().currentPrivateInfo?.targetName).toBe('小红');
  // An empty `info` is not null, so the markup is formatted. Messages that leave out `info` keep
  // their text unchanged.
  expect(told(() => con().onSendMsg(Channel.NOTICE, '', '{color:#ff0000}公告{/color}', ''))).toBe(
    Events.chatLineAdded,
  );
  con().onSendMsg(Channel.NOTICE, '', '另行滚动', undefined, 0, 0, undefined, true);
  con().onSendMsg(Channel.WORLD, '甲', '不滚动');
  expect(notices.mock.calls).toEqual([['<font color="#ff0000">公告</font>']]);
});

test("the player's earlier messages to friends stay on the player's side after a change of name", async () => {
  const { name } = Player.in!;
  con().onSendMsg(Channel.FRIEND, name, '嗨', JSON.stringify({ name: '小明' }));
  player().props.name = '新名';
  await pass(200);
  expect(
    con()
      .getFriendMsgList('小明')!
      .map(({ srcName }) => srcName),
  ).toEqual(['新名']);
  // Restores the name, because later tests use the same player.
  player().props.name = name;
  await pass(200);
});

test('sorts messages about reached levels by level if they arrive together', async () => {
  // The priority is 510,000 minus the level: level 10 gets 509,990 and level 30 gets 509,970, so
  // the lowest level comes first although 30 was sent first.
  for (const level of [30, 10, 20]) con().onSendMsgId(Channel.SYSTEM, '', 'role_level_up', ['甲', level], '');
  expect(texts(Channel.SYSTEM)).toEqual([]);
  await pass(1000);
  expect(texts(Channel.SYSTEM).map(([, msg]) => msg?.match(/\d+/)?.[0])).toEqual(['10', '20', '30']);
});

test('delivers messages to friends, even if they log in later, and drops messages of blocked players', async () => {
  await pass(20_000);
  const { name } = Player.in!;
  // Each player follows the other before they write, since the server refuses messages between
  // players who aren't friends.
  guest.ask('following', name);
  Player.in!.hall.following('constructor');
  await pass(100);
  expect(con().sendFriendMsg('constructor', '在吗')).toBe(true);
  await pass(100);
  guest.ask('sendFriendMsg', name, '在');
  await pass(100);
  // An earlier test has already stored a message under this name, so only the last two are
  // compared.
  expect(
    con()
      .getFriendMsgList('constructor')
      ?.slice(-2)
      .map(({ msg }) => msg),
  ).toEqual(['在吗', '在']);

  guest.leave();
  con().sendFriendMsg('constructor', '回来看看');
  await pass(100);
  // Discards what the guest received before leaving, so the next check sees only what arrives
  // after the login.
  guest.told('onSendMsg');
  guest.enter();
  await pass(100);
  expect(guest.told('onSendMsg').map(([type, from, text]) => [type, from, text])).toEqual([
    [9, name, '回来看看'],
  ]);

  Player.in!.hall.addBlockList('constructor');
  await pass(100);
  // Records whether the server delivers anything at all. The stored messages alone couldn't show
  // this, because the client drops messages of blocked players too.
  const received = vi.spyOn(con(), 'onSendMsg');
  for (const [call, to] of [
    ['sendMsg', 2],
    ['sendFriendMsg', name],
  ] as const)
    guest.ask(call, to, '听得见吗');
  await pass(100);
  expect([received.mock.calls, guest.told('onSendMsg').length]).toEqual([[], 1]);
  // The client also drops messages of blocked players if a server sends them.
  con().onSendMsg(Channel.WORLD, 'constructor', '听得见吗');
  expect(texts(Channel.WORLD)).toEqual([]);
});
