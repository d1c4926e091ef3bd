import { beforeAll, expect, test } from 'vitest';
import { pass } from '#platform/core/testing';
import { screen } from '#platform/engine/screen';
import { Player } from '#player/Player';
import { middleOf, tapAt, tapOn } from '#sandbox/inspect';
import { Guest } from '#sandbox/server/core/guest.testing';
import { openPage, playGame, row, tap, world } from '#sandbox/wholeGame.testing';
import { FriendCon } from './FriendCon';

const friends: Guest[] = [];
playGame({ level: 60 });
beforeAll(async () => {
  for (const name of ['小红', '小蓝', '小绿', '小白']) {
    friends.push(new Guest(world, name, { level: 60, ability: 1000 - friends.length }));
    FriendCon.in!.following(name);
  }
  await pass(500);
});

const names = () => FriendCon.in!.followList.map(({ name }) => name).sort();

test('unfollows only the player who was in the tapped row when the touch began', async () => {
  const page = await openPage('FriendView');
  await tap(page.cancelBtn);
  const shown = () => page.list.collection.itemAt(0).name;
  const { x, y } = middleOf(row(page.list).deleteBtn);
  const { touch } = screen.stage!;
  // The friend's higher power would change the order of the list.
  friends[3].player.props.ability = 1e9;
  await pass(100);
  const first = [FriendCon.in!.viewGetList(0)[0].name, shown()];
  // The second tap of a double tap must not unfollow the next player.
  tapAt(screen.stage!, x, y);
  await pass(100);
  tapAt(screen.stage!, x, y);
  await pass(500);
  const second = [...first, names().length, shown()];
  // The friend is removed from the list between the start and the end of the touch.
  touch.begin(x, y);
  friends[1].ask('addBlockList', Player.in!.name);
  await pass(100);
  touch.end(x, y);
  await pass(500);
  expect([...second, names()]).toEqual(['小白', '小红', 3, '小蓝', ['小白', '小绿']]);
});

test('a double tap unfollows only one friend', async () => {
  FriendCon.in!.isDeleteStatus = true;
  const { deleteBtn } = row((await openPage('FriendView')).list);
  const before = names().length;
  for (const _ of 'ab') {
    tapOn(deleteBtn);
    await pass(300);
  }
  expect(before - names().length).toBe(1);
});
