/*
 * Plays duels between a connected client, whose player is `own`, and `guest`, a second player in
 * the same world who sends raw requests and records the messages that come back. The setup before
 * each test puts both at the same level and empties `opened`, the shared list of duel windows.
 * Several tests then call `meet`, which stops while the two are paired but not yet fighting, and
 * let time pass from there. Faults that the fight has collected fail the test at its end.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Prompt } from '#framework/prompts/Prompt';
import { Player } from '#player/Player';
import { SceneManager } from '#scene/SceneManager';
import { UI } from '#ui/UI';
import { scoreOf } from '../activities/draws';
import { moveClock, now, weekStart } from '../clock';
import type { Entity } from '../core/Entity';
import { Fight } from '../core/fight.testing';
import { Guest } from '../core/guest.testing';
import { setFunction } from '../functions';
import { everybody } from '../people';
import { sharedBattleOf } from '../rooms/SharedBattle';
import { fillPlaces } from './kingHonor.testing';

// Loads the client's modules only for what they do when imported. The returned map is dropped.
import.meta.glob(['../../../src/{features,player}/**/*.ts', '!../../../src/**/*{test,testing,skins}.ts'], {
  eager: true,
});

let fight: Fight;
let guest: Guest;
let own: Entity<'Player'>;
const room = () => SceneManager.in.room as any;
const opened: string[] = [];

beforeEach(async () => {
  fight = await Fight.start();
  // Ignores windows that announce new features.
  vi.spyOn(UI.in, 'openUI').mockImplementation(name => void (name.startsWith('Honor') && opened.push(name)));
  // Taken before the guest is created, so the first player can only be the client's own.
  [own] = fight.world.players;
  guest = new Guest(fight.world, '小红', { level: 60 });
  own.props.level = 60;
  for (const player of [own, guest.player]) setFunction(player, 70_017, 1);
  // Lets the messages of the setup arrive, then forgets the windows that they opened.
  await fight.play(1);
  opened.length = 0;
});
afterEach(() => {
  fight.end();
  expect(fight.faults).toEqual([]);
});

/**
 * Pairs the two players. The guest asks first and waits in the queue, so the client's request
 * finds an opponent at once. The leading 0 leaves the guest's soldier slot to the soldier already
 * in battle, and the trailing 1 is the look of the stoic. Only half a second passes, less than the
 * greeting of two seconds, so no challenge has been counted yet.
 */
async function meet(): Promise<void> {
  const honor = Player.in!._kingHonor!;
  fillPlaces(honor);
  guest.ask('reqApplyKingHonor', 0, ...honor.embattleList.slice(2).map(({ id }) => id), 1);
  honor.reqApplyKingHonor(honor.embattleList);
  await fight.play(0.5);
  expect(opened).toEqual(['HonorMatchView', 'HonorMatchLoadView']);
  expect(honor.opponentData!.name).toBe('小红');
}

test('lets two players fight, and shows the same result to both', async () => {
  await meet();
  expect(await fight.play(30, () => room()?.$className === 'KingHonorRoom' && room().isReady)).toBe(true);
  const battle = sharedBattleOf(own)!;
  expect(sharedBattleOf(guest.player)).toBe(battle);
  // Heroes without `hold` are the guest's. Their order matters, because the check below compares
  // health by index.
  const healthOfGuest = () =>
    room().heroList.flatMap((hero: any) => (hero.hold ? [] : hero.props.gv('hp'))) as number[];
  const before = healthOfGuest();
  // The other player's heroes don't attack. Waits until all of them are hurt.
  expect(await fight.play(30, () => healthOfGuest().every((hp, index) => hp < before[index]))).toBe(true);
  // Makes the guest lose at once, so the result doesn't depend on how the fight goes.
  battle.fall(guest.player);
  expect(await fight.play(5, () => room().isPass)).toBe(true);
  expect([guest.told('onFail').length, guest.told('onPass').length]).toEqual([1, 0]);
  expect([own.props.kingHonorTotalTimes, guest.player.props.kingHonorTotalTimes]).toEqual([1, 1]);
  Player.in!._kingHonor!.reqKingHonorRank();
  await fight.play(0.5);
  expect(Player.in!._kingHonor!.myRank).toMatchObject({ score: 20, winTimes: 1, battleTimes: 1 });
});

test('ignores an opponent who has been in the queue for too long', async () => {
  const honor = Player.in!._kingHonor!;
  fillPlaces(honor);
  guest.ask('reqApplyKingHonor', 0, ...honor.embattleList.slice(2).map(({ id }) => id), 1);
  // 60 seconds exceed the 35 that an entry may wait. The old entry is dropped when the next player
  // applies, so the client finds nobody and stays in the queue.
  moveClock(own, 60_000);
  honor.reqApplyKingHonor(honor.embattleList);
  await fight.play(0.5);
  expect(opened).toEqual(['HonorMatchView']);
});

test('refunds a challenge when the opponent leaves before the fight', async () => {
  await meet();
  guest.leave();
  // Outlasts the greeting. Its timer finds the pair dissolved and returns before it counts a
  // challenge, so all five remain.
  await fight.play(4);
  expect([room().$className, own.props.kingHonorTimes]).toEqual(['MainRoom', 5]);
  opened.length = 0;
  const honor = Player.in!._kingHonor!;
  honor.reqApplyKingHonor(honor.embattleList);
  await fight.play(0.5);
  expect(opened).toEqual(['HonorMatchView']);
});

test('refunds a challenge against a simulated player if the connection is lost before the fight starts', async () => {
  const honor = Player.in!._kingHonor!;
  fillPlaces(honor);
  const { props } = guest.player;
  const { kingHonorTimes } = props;
  guest.ask('reqApplyKingHonor', 0, ...honor.embattleList.slice(2).map(({ id }) => id), 1);
  guest.ask('reqKingHonorRobet');
  // The challenge is counted when the greeting ends. Leaving before the fight has been seen must
  // restore both counters.
  expect(await fight.play(10, () => props.kingHonorTimes < kingHonorTimes)).toBe(true);
  guest.leave();
  expect([props.kingHonorTimes, props.kingHonorTotalTimes]).toEqual([kingHonorTimes, 0]);
});

test('refunds a challenge against a real player if the connection is lost before the fight starts', async () => {
  await meet();
  const { props } = guest.player;
  const { kingHonorTimes } = props;
  expect(await fight.play(10, () => props.kingHonorTimes < kingHonorTimes)).toBe(true);
  guest.leave();
  expect([props.kingHonorTimes, props.kingHonorTotalTimes]).toEqual([kingHonorTimes, 0]);
});

test('refuses a line-up with an empty slot, without spending a challenge', async () => {
  const told = vi.spyOn(Prompt, 'msgId');
  const honor = Player.in!._kingHonor!;
  honor.reqApplyKingHonor(honor.embattleList);
  await fight.play(0.5);
  expect([opened, told.mock.calls.length, honor.isWaitingApply]).toEqual([[], 1, false]);
  fillPlaces(honor);
  // Opens the window only if the refusal has left the client free to apply again.
  honor.reqApplyKingHonor(honor.embattleList);
  await fight.play(0.5);
  expect(opened).toEqual(['HonorMatchView']);
});

test("refuses companions that are neither owned nor lent, and rewards that the player hasn't earned", async () => {
  // Asks for look 99 of a stoic, then for a reward although no battle was fought. The first reply
  // carries the line-up still in force, so 99 mustn't appear in it.
  guest.ask('reqUpdateKingHonor', 0, 0, 5, 5, 5, 99);
  guest.ask('reqKingHonorTimesAward', 1);
  const [[ret, ...lineUp]] = guest.told('onUpdateKingHonor');
  expect([Number(ret) > 0, lineUp[5] === 99]).toEqual([true, false]);
  expect(guest.told('onKingHonorTimesAward')[0][0]).not.toBe(0);
});

test('uses the line-up with which the player joined the queue, even if its companions are no longer lent', async () => {
  await meet();
  // Keeps the old array. The assignment below replaces the saved line-up instead of changing it,
  // so the fight can still be compared with the old one.
  const { lineUp } = own.character.areas.kingHonor as { lineUp: number[] };
  own.character.areas.kingHonor = Object.assign(own.character.areas.kingHonor!, {
    lineUp: [0, 0, 0, 0, 0, 0],
  });
  expect(await fight.play(30, () => room()?.$className === 'KingHonorRoom' && room().isReady)).toBe(true);
  const fighter = sharedBattleOf(own)!.fighters.get(own.props.rid) as any;
  expect(lineUp.slice(0, 5).every(id => id > 0)).toBe(true);
  expect(fighter.team.eids.length).toBe(5);
  expect([lineUp[5] > 0, SceneManager.in.getPlayerStoic()?.btImgId]).toEqual([true, lineUp[5]]);
});

test("adds the simulated players' victories since the start of the week to the ranking", async () => {
  const { world } = fight;
  guest.leave();
  fight.disconnect();
  const HOUR = 3600;
  // `weekStart` is in seconds and `now` in milliseconds. The clock lands 13 days after the start
  // of the week, on whatever day the test began.
  moveClock({ world }, 1000 * (weekStart({ world }) + 13 * 24 * HOUR) - now({ world }));
  await fight.connect();
  await fight.play(0.5);
  Player.in!._kingHonor!.reqKingHonorRank();
  await fight.play(0.5);
  const [first] = Player.in!._kingHonor!.rankList;
  expect(first?.winTimes).toBeGreaterThan(8);
  expect(Math.max(...everybody({ world }).map(scoreOf))).toBeGreaterThan(30);
});
