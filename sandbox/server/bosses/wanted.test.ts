/*
 * Plays hunts with wanted orders as a leader and a friend in one world. `begin` brings both into a
 * running fight, and the tests then end it, often after somebody has left, and check the orders,
 * mails, counters and messages. The last test needs no fight: it buys an order and lets it expire.
 */
import { beforeEach, expect, test } from 'vitest';
import { Dump } from '#calls';
import { moveClock } from '../clock';
import '../core/areas';
import { Guest } from '../core/guest.testing';
import { World } from '../core/World';
import { setFunction } from '../functions';
import { sharedBattleOf } from '../rooms/SharedBattle';
import { codeOf } from '../tables';
import { giveOrder } from './wanted';

let world: World;
let leader: Guest;
let friend: Guest;
const faults: string[] = [];

beforeEach(() => {
  world = new World({ schema: Dump.instance, log: line => faults.push(line) });
  [leader, friend] = ['小红', '小明'].map(name => new Guest(world, name, { level: 60 }));
  for (const { player } of [leader, friend]) setFunction(player, 90_090, 1);
  return () => {
    world.close();
    expect(faults).toEqual([]);
  };
});

/** Lets both players start a hunt with a wanted order of the leader. Returns the index of the order. */
function begin(): number {
  const idx = giveOrder(leader.player, 1);
  const [, , [team]] = leader.answerTo('reqRewardTokenCreateTeam', 'onOfferRewardCreateTeam', idx);
  friend.ask('reqRewardTokenJoinTeam', team.teamId, true);
  // The hunt can't start while a member other than the leader isn't ready.
  friend.ask('setRewardTokenReadyStatus', 1);
  expect(leader.answerTo('reqRewardTokenStartDungeon', 'onOfferRewardStartDungeon')).toEqual([0]);
  return idx;
}
const win = async () => {
  // Goes through the friend because the leader may have left the fight. The victory ends the team
  // in a microtask, so the `await` lets that run before the test continues.
  sharedBattleOf(friend.player)!.end(true);
  await Promise.resolve();
};
const orders = () => (leader.character.areas.wantedOrders as any).orders.length;
const letters = () =>
  (leader.character.areas.mail as any).mails.filter((each: any) => each.title === '悬赏讨伐');

test('mails the reward to a disconnected leader whose team wins', async () => {
  const idx = begin();
  // The new login doesn't bring the leader back into the fight, so the victory must send the share
  // by mail.
  leader.leave();
  leader.enter();
  // The hunt is still running, so the leader can't use the same wanted order again.
  expect(leader.answerTo('reqRewardTokenCreateTeam', 'onOfferRewardCreateTeam', idx)[0]).toBe(
    codeOf('team_member_busy'),
  );
  expect([orders(), letters()]).toEqual([1, []]);
  await win();
  expect([orders(), letters().length]).toEqual([0, 1]);
  expect(letters()[0].items.length).toBeGreaterThan(0);
  // The hunt counts for the leader even in absence, as it was rewarded.
  expect((leader.character.areas.wantedOrders as any).used[1]).toBe(1);
});

test('lists all team members in the damage ranking, even if they have dealt no damage', async () => {
  begin();
  await win();
  const [ranks] = leader.told('onRankUpdate').at(-1) as [{ rid: number }[]];
  expect(ranks.map(({ rid }) => rid).sort()).toEqual([leader.rid, friend.rid].sort());
});

test('tells players who have left the fight that the team was dissolved', async () => {
  begin();
  // The leader leaves only the fight and stays connected and in the team. That is why the leader
  // is told of the dissolution, while the friend, still in the room, gets
  // `onOfferRewardLeaveTeam`.
  sharedBattleOf(leader.player)!.leave(leader.player);
  await win();
  expect(leader.told('onOfferRewardTeamDissolve')).toHaveLength(1);
  expect(friend.told('onOfferRewardTeamDissolve')).toEqual([]);
  expect(friend.told('onOfferRewardLeaveTeam')).toEqual([[0]]);
  expect([orders(), letters().length]).toEqual([0, 1]);
});

test('keeps the wanted order after a lost hunt', () => {
  const idx = begin();
  leader.leave();
  // A defeat ends the order's mark as hunted, so a new team for it is accepted with 0 instead of
  // `team_member_busy`.
  sharedBattleOf(friend.player)!.end(false);
  friend.leave();
  leader.enter();
  expect(orders()).toBe(1);
  expect(leader.answerTo('reqRewardTokenCreateTeam', 'onOfferRewardCreateTeam', idx)[0]).toBe(0);
});

test("refunds a wanted order that expires after the player has used up the week's hunts", () => {
  const { player } = leader;
  player.props.ingot = 1000;
  const own = leader.character.areas.wantedOrders as any;
  const buy = () => leader.answerTo('buyRewardToken', 'onBuyRewardToken', 5)[0];
  own.used[4] = 2;
  expect([buy(), player.props.ingot]).toEqual([0, 800]);
  // Reaches the limit of hunts for this kind after the purchase, which is the condition for a
  // refund.
  own.used[4] = 3;
  leader.leave();
  // The player logs in again in the next week.
  moveClock(world, 8 * 86_400_000);
  // `renew` removes expired orders before it resets the counters. In the reverse order, the refund
  // check would see 0 used hunts and the 200 ingots would be lost.
  leader.enter();
  const mails = (leader.character.areas.mail as any).mails;
  const [{ items }] = mails.filter(({ title }: any) => title === '悬赏令退款');
  expect([orders(), items[0].num]).toEqual([0, 200]);
});
