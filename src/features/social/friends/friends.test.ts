/*
 * Tests following, gifts, blocking, renaming and chat through the real controllers, with a guest
 * as the second player. The tests build on each other: they share the guest and the world, so a
 * later one starts with the relations that earlier ones left behind, and the order matters.
 * Requests are sent through `con()` or `guest.ask`, `pass` lets time go by until the answers have
 * arrived, and then the client's state or the calls recorded by `guest.told` are compared.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { pass } from '#platform/core/testing';
import { Player } from '#player/Player';
import { moveClock } from '#sandbox/server/clock';
import { Guest } from '#sandbox/server/core/guest.testing';
import { crowd, everybody, personById, rename } from '#sandbox/server/people';
import { open, player, playGame, world } from '#sandbox/wholeGame.testing';
import { ChatCon } from '../chat/ChatCon';
import { FriendCon } from './FriendCon';

// Runs the client, its server and a second player in one process.

let guest: Guest;

/**
 * These helpers are functions because the controller and the player don't exist yet when the
 * module is loaded.
 */
const con = () => FriendCon.in!;
const myRid = () => player().character.rid;
const myName = () => Player.in!.name;
const rids = (list: readonly { rid: number }[]) => list.map(({ rid }) => rid);

playGame();
beforeAll(() => {
  // This name would cause errors if the code stored players in plain objects.
  guest = new Guest(world, '__proto__', { ability: 1e9 });
});

/** Returns an array that collects the codes of all events, in their order. */
function heard(): string[] {
  const codes: string[] = [];
  // The mock replaces `dispatch`, so the events are recorded but don't reach their listeners.
  vi.spyOn(App, 'dispatch').mockImplementation((code: string) => void codes.push(code));
  return codes;
}

test('a new player has followers, and can accept one gift from each of them', async () => {
  // The points are compared with this starting value, so the test doesn't depend on how many a new
  // player has.
  const points = player().props.friendPoint;
  expect(con().followerList.map(each => [each.giftStatus, each.receiveStatus])).toEqual([
    [1, 0],
    [1, 0],
    [1, 0],
  ]);
  expect(con().checkAcceptRedTip()).toBe(true);
  // One gift is accepted singly and the other two by the first `acceptGiftAll`. The second call
  // must not count anything again: three gifts give 30 points, 10 for each.
  con().acceptGift(con().followerList[0].rid!);
  con().acceptGiftAll();
  con().acceptGiftAll();
  await pass(100);
  expect([player().props.friendPoint - points, Player.in!.acceptGiftNum]).toEqual([30, 3]);
  expect([con().checkAcceptRedTip(), con().viewGetAcceptTimeDesc()]).toEqual([false, '3/20']);
});

test('makes two players friends when both follow each other, and lets them exchange gifts', async () => {
  con().getRecommendList();
  await pass(100);
  expect(con().recommendList.some(({ rid }) => rid === guest.rid)).toBe(true);
  con().following('__proto__');
  await pass(100);
  expect([con().isInFollow(guest.rid), con().isMutual(guest.rid)]).toEqual([true, false]);
  // A player who is followed now must disappear from the recommendations without a new request.
  expect(con().recommendList.some(({ rid }) => rid === guest.rid)).toBe(false);
  expect(guest.told('onBeFollow')).toMatchObject([[myRid(), { name: myName() }]]);

  guest.ask('following', myName());
  await pass(100);
  expect([con().isMutual(guest.rid), con().checkSendRedTip()]).toEqual([true, true]);
  // The three followers from the start aren't followed back, so the guest is the only friend in
  // the list.
  expect(rids(con().viewGetList(4) as never)).toEqual([guest.rid]);
  // The second request must have no effect: `sendGiftNum` stays 1 and the guest hears of one gift.
  con().sendGift(guest.rid);
  con().sendGift(guest.rid);
  // The guest's gift is what turns the tip for accepting on again. The tip for sending is off,
  // because the only followed player has got today's gift.
  guest.ask('sendGiftAll');
  await pass(100);
  expect([Player.in!.sendGiftNum, con().checkSendRedTip(), con().checkAcceptRedTip()]).toEqual([
    1,
    false,
    true,
  ]);
  expect(guest.told('onReceiveGift')).toEqual([[myRid()]]);
});

test('keeps the messages of a friend whose name changes', async () => {
  const { props } = guest.player;
  // The message is sent under the old name and the name changes right after it, so the client has
  // to move the stored chat to the new name.
  guest.ask('sendFriendMsg', myName(), '在吗');
  rename(guest.player, '小红');
  await pass(100);
  const { targetName } = ChatCon.currentPrivateInfo!;
  // Opens the window with the new name, which must select the guest and find the one message.
  const window = await open<any>('FriendPrivateMsgView', targetName);
  expect([targetName, window.partnerList.selectedItem.rid, window.msgList.collection.length]).toEqual([
    '小红',
    guest.rid,
    1,
  ]);
  // The server also delivers messages that are sent to the friend's old name.
  Player.in!.hall.sendFriendMsg('__proto__', '在');
  await pass(100);
  expect(guest.told('onSendMsg').map(([, , text]) => text)).toContain('在');

  // Unfollowing and following again must not reset the state of today's gift.
  guest.ask('unfollow', myRid());
  await pass(100);
  guest.ask('following', myName());
  // Restores the name that the later tests use.
  props.name = '__proto__';
  await pass(100);
  // After the friend has unfollowed the player and followed again, today's gift can still be accepted, but the friend
  // can't send another one.
  expect(con().checkAcceptRedTip()).toBe(true);
  guest.ask('sendGift', myRid());
  // The error code 0 means success here, so the last answer must carry another one.
  expect(guest.told('onSendGift').at(-1)).not.toEqual([myRid(), 0]);
});

test('shows that a friend is offline, and sends the current lists to the friend at the next login', async () => {
  guest.leave();
  await pass(100);
  expect(con().getFollowInfo(guest.rid)?.isOnline).toBe(false);
  // The guest is offline and can't be told of this now. The lists sent at the next login have to
  // show it.
  con().unfollow(guest.rid);
  await pass(100);
  guest.enter();
  await pass(100);
  // Takes the last call of `onSyncFollowInfo` and its first two arguments. The guest still follows
  // the player, but has lost the player as a follower.
  const [[follows, followers]] = guest.told('onSyncFollowInfo').slice(-1) as [
    { rid: number }[],
    { rid: number }[],
  ][];
  expect([rids(follows).includes(myRid()), rids(followers).includes(myRid())]).toEqual([true, false]);
  expect(con().followers.get(guest.rid)?.isOnline).toBe(true);
});

test('updates the online state of simulated players', async () => {
  const known = () => con().followerList.map(({ rid, isOnline }) => [rid, isOnline]);
  // Looks up each known follower on the server, so that the client's list is compared with the
  // actual state.
  const real = () => known().map(([rid]) => [rid, personById(player(), Number(rid))!.isOnline]);
  for (let hour = 0; hour < 4; hour++) {
    moveClock(player(), 3_600_000);
    await pass(31_000);
    expect(known()).toEqual(real());
  }
});

test('after one player has blocked the other, neither follows the other or can follow again', async () => {
  // The guest still follows the player, so following once makes them friends again.
  con().following('__proto__');
  await pass(100);
  expect(con().isMutual(guest.rid)).toBe(true);
  // Recording starts after the two have become friends, so that the events of that step aren't
  // included.
  const codes = heard();
  con().addBlockList('__proto__');
  await pass(100);
  const friendEvents: string[] = [
    Events.followsChanged,
    Events.followersChanged,
    Events.blocksChanged,
    Events.recommendationsChanged,
    Events.giftsSent,
    Events.giftsReceived,
    Events.friendChanged,
  ];
  // Blocking ends both directions, so both lists change before the block list does. Each event
  // must come once, and other friend events not at all.
  expect(codes.filter(code => friendEvents.includes(code))).toEqual([
    Events.followersChanged,
    Events.followsChanged,
    Events.blocksChanged,
  ]);
  expect([con().isInFollow(guest.rid), con().followers.has(guest.rid)]).toEqual([false, false]);
  // Every plain object inherits a property `constructor`, so a lookup by name in such an object
  // would wrongly find a blocked player.
  expect([con().isInBlockByName('__proto__'), con().isInBlockByName('constructor')]).toEqual([true, false]);
  expect(guest.told('onBeBlockList')).toEqual([[myRid()]]);
  guest.ask('following', myName());
  expect(guest.told('followResult').at(-1)).not.toEqual([0]);

  // Blocked players are looked up by name, so a new name has to replace the old one in the lookup.
  guest.player.props.name = 'constructor';
  await pass(100);
  expect([con().isInBlockByName('__proto__'), con().isInBlockByName('constructor')]).toEqual([false, true]);
  con().delBlockList(guest.rid);
  await pass(100);
  expect([con().blockList, con().isInBlockByName('constructor')]).toEqual([[], false]);
  guest.player.props.name = '__proto__';
});

test('most simulated players follow the player back', async () => {
  // Players who already follow the player are left out, since they would be friends at once and
  // distort the count.
  const strangers = everybody(world)
    .filter(({ rid, isMadeUp }) => isMadeUp && !con().followers.has(rid))
    .slice(0, 16);
  for (const { name } of strangers) con().following(name);
  await pass(4000);
  // Of the 16 strangers, 14 follow back. This exact number belongs to the seed that is checked
  // below.
  expect(strangers.filter(({ rid }) => con().isMutual(rid))).toHaveLength(14);
  expect(crowd(world).seed).toBe(1);
});
