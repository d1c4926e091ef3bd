/*
 * Tests the chat window, the chat strips and the friend chat inside a running game with a
 * simulated server. Most tests pass messages straight to `ChatCon`, as the server would, and then
 * read the collections that the views show. The friend chat also uses a second player, who sends
 * real requests. Messages stay in `ChatCon` from one test to the next, so tests that compare whole
 * lists empty them first. The last test floods the chat and measures the heap.
 */
import { setFlagsFromString } from 'node:v8';
import { runInNewContext } from 'node:vm';
import { expect, test, vi } from 'vitest';
import { Channel } from '#data/ChatConstD';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { use } from '#platform/core/classes';
import { pass } from '#platform/core/testing';
import { Player } from '#player/Player';
import { tapOn } from '#sandbox/inspect';
import { Guest } from '#sandbox/server/core/guest.testing';
import { goHome } from '#sandbox/server/rooms/Battle';
import { playGame, world } from '#sandbox/wholeGame.testing';
import { byteLen } from '#ui/common/texts';
import { renew } from '#ui/renewWindows';
import { UI } from '#ui/UI';
import { ChatCon } from './ChatCon';
import type { ChatPluginView } from './ChatPluginView';
import type { ChatViewInBattleView } from './ChatViewInBattleView';

const con = () => ChatCon.in!;
const view = () => UI.in.getUI('ChatView')!;
/**
 * An activity message with this activity ID counts as a wanted order. The tests use 7 for an
 * activity message that doesn't.
 */
const wanted = 1101;
/**
 * Length of the measured flood. At 100 messages per second this makes 1000 messages.
 */
const SECONDS = 10;
/**
 * Empties four channels, but not the activity and friend channels. The event comes last, so that
 * its listeners read lists that are already empty.
 */
const clear = () => {
  for (const type of [Channel.WORLD, Channel.GUILD, Channel.SYSTEM, Channel.NOTICE])
    con().clearTypeMsgList(type);
  App.dispatch(Events.chatListsRenewed);
};
/**
 * Pending updates of the window are carried out first. Otherwise the collection could still be the
 * one from before the last message or tap.
 */
const shown = () => {
  view().validateNow();
  return [...view().msgList.collection!].map(({ msg }) => msg);
};

playGame();

// The messages first arrive while the window is open. Later calls of `openUI` then switch to
// channels whose messages are already there.
test('shows each message in its channel, whether it arrives before or after the window opens', async () => {
  clear();
  const post = (type: number, from: string, text: string, activity = 0) =>
    con().onSendMsg(type, from, text, '', activity);
  UI.in.openUI('ChatView');
  for (const [type, from, text, activity] of [
    [Channel.WORLD, '甲', '世界'],
    [Channel.WORLD, '', '无名'],
    [Channel.GUILD, '甲', '帮会'],
    [Channel.SYSTEM, '', '系统'],
    [Channel.NOTICE, '', '公告'],
    [Channel.ACTIVITY, '甲', '悬赏', wanted],
    [Channel.ACTIVITY, '甲', '活动', 7],
    [Channel.FRIEND, '甲', '私聊'],
  ] as const)
    post(type, from, text, activity);
  // The second message to the world channel has no sender and must not appear.
  expect(shown()).toEqual(['世界']);
  const lists: Record<string, string[]> = {};
  // Taps each visible tab and records its messages under its label.
  for (const [index, { label }] of [...view().tabBar.collection!].entries()) {
    const tab = view().tabBar.rendererAt(index)!;
    // The tab of the wanted orders is locked.
    if (!tab.visible || label === '悬赏') continue;
    tapOn(tab);
    lists[label] = shown();
  }
  // The system tab collects both system messages and notices. The private message appears nowhere,
  // and 活动 is missing because its tab is hidden here.
  expect(lists).toEqual({ 世界: ['世界'], 帮会: ['帮会'], 系统: ['系统', '公告'] });
  // The loop has left the system tab selected. So the notice must appear at once, and the message
  // to the world channel must not.
  post(Channel.NOTICE, '', '又一则');
  post(Channel.WORLD, '甲', '别处');
  expect(shown()).toEqual(['系统', '公告', '又一则']);

  // Opening with a type reaches the wanted orders even though their tab is locked. `hideSystem`
  // hides the tab at index 2, which is 系统.
  UI.in.openUI('ChatView', { type: '10', input: '求组', hideSystem: true });
  expect([shown(), view().inputTxt.text, view().tabBar.rendererAt(2)!.visible]).toEqual([
    ['悬赏'],
    '求组',
    false,
  ]);
  // Type 8 shows the notices alone, without the system message that shares their tab.
  UI.in.openUI('ChatView', { type: '8' });
  expect(shown()).toEqual(['公告', '又一则']);
  // Without arguments the window returns to the world channel, and the system tab is visible
  // again. `hideSystem` must not outlast the opening it was given for.
  UI.in.openUI('ChatView');
  expect([shown(), view().tabBar.rendererAt(2)!.visible]).toEqual([['世界', '别处'], true]);
});

test('an invitation to a bloody battle or to the undertown shows the picture of a boss', () => {
  clear();
  UI.in.openUI('ChatView');
  // 1102 stands for the bloody battle and 1103 for the undertown, in the order of the two pictures
  // expected below.
  for (const type of [1102, 1103]) {
    const invitation = {
      type,
      ability: 1,
      num: 1,
      msg: '速来',
      chapterId: 1,
      stageId: 1,
      chaId: 1,
      dunId: 1,
    };
    // The invitation travels as JSON in the last argument, while the text of the message itself
    // stays empty.
    con().onSendMsg(Channel.WORLD, '甲', '', '', 0, 0, JSON.stringify(invitation));
  }
  view().validateNow();
  const rows = [0, 1].map(place => view().msgList.rendererAt(place) as any);
  expect(rows.map(({ bossImg }) => [bossImg.visible, bossImg.source])).toEqual([
    [true, expect.stringContaining('boss_phoenix_1')],
    [true, expect.stringContaining('boss_dragon_1')],
  ]);
});

test('selects the world channel when the player leaves a city, and keeps the typed text', async () => {
  Player.in!.hall.reqBubblePointCity(1);
  await pass(3000);
  UI.in.openUI('ChatView', { type: '9', input: '有人吗' });
  expect(shown()).toEqual([]);
  // Index 4 is the 活动 tab, the fifth in `ChatViewSkin`.
  expect(view().tabBar.selectedIndex).toBe(4);
  goHome(world.players[0]);
  await pass(3000);
  expect([view().tabBar.selectedIndex, view().inputTxt.text]).toEqual([0, '有人吗']);
});

test('inserts emoticons into the input field, and shortens the text to the maximum length', () => {
  // Replaces the prompt by a recorder, so that the messages about the maximum length can be
  // counted at the end.
  const message = vi.spyOn(Prompt, 'msgId').mockImplementation(() => {});
  UI.in.openUI('ChatView');
  const { inputTxt, emotionBtn, emotionGroup, emotionList, panelBottomView } = view();
  inputTxt.text = '好';
  // The code of an emoticon is a backslash and a letter, first the capitals, then the small
  // letters. Number 26 gives Z and number 27 gives a. Choosing one closes the panel, so the button
  // is tapped again in each round.
  for (const emotion of [26, 27]) {
    tapOn(emotionBtn);
    view().validateNow();
    tapOn(emotionList.rendererAt(emotion - 1)!);
  }
  expect([inputTxt.text, emotionGroup.visible]).toEqual(['好\\Z\\a', false]);
  tapOn(emotionBtn);
  expect(emotionGroup.visible).toBe(true);
  tapOn(panelBottomView.titleDisplay!);
  expect(emotionGroup.visible).toBe(false);

  // A text of exactly 150 bytes isn't shortened, but the player is told that the maximum is reached. A longer text is
  // shortened without cutting a character in half.
  for (const [text, left] of [
    ['长'.repeat(50), 150],
    [`a${'长'.repeat(50)}`, 148],
  ] as const) {
    // Each 长 takes 3 bytes, so the first text has 150. The second has 151, and removing one whole
    // character leaves 1 + 49 × 3 = 148.
    inputTxt.text = text;
    // The test assigns the text directly, so it sends the event of a typed change itself.
    inputTxt.dispatch('change');
    expect(byteLen(inputTxt.text)).toBe(left);
  }
  expect(message.mock.calls).toEqual([['msg_maxnum'], ['msg_maxnum']]);
});

test('each chat strip shows the messages of its channels, and opens the chat window', async () => {
  clear();
  const main = UI.in.getUI('MainView')!;
  const strip = main.getItem(
    { view: undefined, createNew: true, key: 'ChatViewInBattleView' } as never,
    true,
  ) as ChatViewInBattleView;
  const plugin = new (await import('./ChatPluginView')).ChatPluginView() as ChatPluginView;
  plugin.moduleType = 1;
  main.addChild(strip, plugin);
  // The text of each message is its channel number, so 2 below is the world channel and 8 the
  // notices.
  for (const type of [Channel.WORLD, Channel.NOTICE, Channel.FRIEND])
    con().onSendMsg(type, '甲', String(type));
  con().onSendMsg(Channel.ACTIVITY, '甲', '悬赏', '', wanted);
  con().onSendMsg(Channel.ACTIVITY, '甲', '活动', '', 7);
  const lines = (of: ChatPluginView | ChatViewInBattleView) =>
    [...of.msgList.collection!].map(({ msg }) => msg);
  // The strip on the main interface also shows notices and other activity messages. The plugin
  // shows only the world message and the wanted order of these, and neither shows the private
  // message.
  expect([lines(strip), lines(plugin).slice(-2)]).toEqual([
    ['2', '8', '悬赏', '活动'],
    ['2', '悬赏'],
  ]);
  // The strip keeps 20 of the 30 messages, and the plugin must end with the newest one.
  for (let i = 0; i < 30; i++) con().onSendMsg(Channel.WORLD, '甲', String(i));
  expect([lines(strip).length, lines(plugin).at(-1)]).toEqual([20, '29']);
  await pass(650);
  tapOn(strip);
  expect(UI.in.isOpen('ChatView')).toBe(true);
  main.removeChild(strip);
  main.removeChild(plugin);
});

test('sends and shows messages in the friend chat, and forgets the last unread message when the window closes', async () => {
  ChatCon.currentPrivateInfo = undefined;
  const guest = new Guest(world, '小红');
  const { name, hall } = Player.in!;
  // Both directions are needed, since only players who follow each other are friends.
  guest.ask('following', name);
  hall.following('小红');
  await pass(100);
  guest.ask('sendFriendMsg', name, '在吗');
  await pass(100);
  expect(con().currentPrivateInfo?.targetName).toBe('小红');
  UI.in.openUI('FriendPrivateMsgView', '小红');
  const window = UI.in.getUI('FriendPrivateMsgView')!;
  window.inputTxt.text = '在';
  tapOn(window.sendBtn);
  await pass(600);
  expect([...window.msgList.collection!].map(({ msg }) => msg)).toEqual(['在吗', '在']);
  expect([window.inputTxt.text, guest.told('onSendMsg').at(-1)?.slice(0, 3)]).toEqual(['', [9, name, '在']]);
  window.close();
  expect(con().currentPrivateInfo).toBeUndefined();

  new Guest(world, '小兰').ask('following', name);
  hall.following('小兰');
  await pass(100);
  UI.in.openUI('FriendPrivateMsgView', '小红');
  const { partnerList, inputTxt } = window;
  // Looks the friend up by name, because the position in the list can change.
  const turnTo = (friend: string) =>
    tapOn(partnerList.rendererAt([...partnerList.collection!].findIndex(each => each.name === friend))!);
  // The text that the player has typed stays when another friend is selected.
  inputTxt.text = '只对你说';
  turnTo('小兰');
  expect(inputTxt.text).toBe('只对你说');
  // When a new day refreshes the window, the same friend must stay selected. Otherwise the next message would go to
  // another friend.
  renew(window);
  expect(partnerList.selectedItem.name).toBe('小兰');
  // The same applies if the friends have another order then.
  const last = partnerList.collection!.itemAt(1);
  // `viewGetList` puts higher power first among players with the same online status, so this huge
  // value moves the second friend up.
  use('FriendCon')!.onNotifyAbility(last.rid, 1e9);
  renew(window);
  expect(partnerList.selectedItem.name).toBe('小兰');
  // The unread message comes from the friend who isn't selected. Closing the window must forget it
  // as well.
  con().onSendMsg(9, '小红', '还在吗');
  window.close();
  expect(con().currentPrivateInfo).toBeUndefined();
});

/** Returns the heap size in MB after a garbage collection. */
function heap(): number {
  // The flag is set at run time, so Node needs no command line option. Only a context created
  // afterwards has the global `gc`, hence the new context.
  setFlagsFromString('--expose-gc');
  runInNewContext('gc')();
  return process.memoryUsage().heapUsed / 2 ** 20;
}

test("the message lists and the heap don't grow while 100 messages arrive per second", async () => {
  UI.in.openUI('ChatView');
  const { msgList } = view();
  // One second consists of 25 rounds of 40 ms with 4 messages each, which makes 100 messages.
  const flood = async (seconds: number) => {
    for (let frame = 0; frame < 25 * seconds; frame++) {
      for (let i = 0; i < 4; i++) {
        const text = `第${frame}轮的第${i}句话，说得很长很长，长到要换一行。\\A`;
        con().onSendMsg(Channel.WORLD, `甲${i}`, text, '{"sex":1}');
      }
      await pass(40);
    }
  };
  // Fills the lists with 200 messages before the first measurement, so that their normal size
  // isn't counted as growth.
  await flood(2);
  const before = heap();
  await flood(SECONDS);
  // After 1200 messages the collection still holds 40, and the list has fewer than 50 children.
  expect([msgList.collection!.length, msgList.children.length < 50]).toEqual([40, true]);
  // If the 1000 measured messages all stayed in memory, 2 MB would leave only about 2 KB for each.
  expect(heap() - before).toBeLessThan(2);
});
