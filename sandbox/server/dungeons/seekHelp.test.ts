/*
 * The tests follow a call for help from the request to the shared fight, a refund or a
 * replacement, with the client connected to the sandbox server. Attempts are the main measure: a
 * call costs the caller one at once, while a helper pays only for a victory. Many waiting times
 * are chosen around the server's timers of 4 seconds for a helper, 110 for simulated calls and 180
 * for expiry.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Player } from '#player/Player';
import { SceneManager } from '#scene/SceneManager';
import { UI } from '#ui/UI';
import { moveClock } from '../clock';
import { Fight } from '../core/fight.testing';
import { Guest } from '../core/guest.testing';

let fight: Fight;
const server = () => fight.world.players[0];
const room = () => SceneManager.in.room as any;
const isHome = () => room()?.$className === 'MainRoom' && room().isReady;
let results: unknown[][];

beforeEach(async () => {
  fight = await Fight.start();
  results = vi.spyOn(UI.in, 'openUI').mockReturnValue().mock.calls;
  server().props.level = 30;
  await fight.play(1);
});
afterEach(() => {
  fight.end();
  expect(fight.faults).toEqual([]);
});

/**
 * Calls are refused before this point, so most tests wait for it first.
 */
const ready = () => fight.play(120, () => room().bossCanChallenge);
const ask = () => Player.in!.stageHelp!.reqSeekHelp(false);

test('refuses a call for help before the boss is available, then wins the round with a helper', async () => {
  ask();
  await fight.play(0.5);
  // A refused call must not use up an attempt.
  expect(Player.in!.seekHelpTimes).toBe(10);
  await ready();
  ask();
  expect(await fight.play(8, () => room().$className === 'SeekHelpRoom')).toBe(true);
  expect(await fight.play(150, () => room().isPass)).toBe(true);
  expect([Player.in!.seekHelpTimes, Player.in!.maxRoundId]).toEqual([9, 10_010]);
  expect(await fight.play(40, isHome)).toBe(true);
  expect(room().serialNumber).toBe(2);
  const shown = results.filter(([view]) => view === 'BattleResultView') as any[];
  expect(shown).toHaveLength(1);
  // The first victory gives additional rewards. Each item must be listed only once.
  const ids = shown[0][1].dropItems.map(({ id }: { id: number }) => id);
  // A set drops duplicates, so the lists are equal only if no ID occurs twice.
  expect(ids).toEqual([...new Set(ids)]);
  expect(ids.length).toBeGreaterThan(0);
});

test('starts the fight with a helper only after the caller has left the city, and charges once for repeated calls', async () => {
  await ready();
  ask();
  await fight.play(1);
  ask();
  Player.in!.hall.enterCity(1, 0);
  // Long enough for the helper's timer to run out while the caller is in the city. It must then
  // start again instead of beginning the fight.
  await fight.play(8);
  // The repeated call renews the open one, so only one attempt is gone. In the city, there is no
  // room.
  expect([Player.in!.seekHelpTimes, room()]).toEqual([9, undefined]);
  Player.in!.enterLocal(1);
  expect(await fight.play(30, () => room()?.$className === 'SeekHelpRoom')).toBe(true);
});

test('refunds a call for help that nobody has answered', async () => {
  await ready();
  ask();
  Player.in!.hall.enterCity(1, 0);
  await fight.play(6);
  expect(Player.in!.seekHelpTimes).toBe(9);
  // Moves past the expiry of 180 seconds. The refund comes when the helper's timer next runs out,
  // hence the further wait.
  moveClock(fight.world, 180_000);
  await fight.play(6);
  expect(Player.in!.seekHelpTimes).toBe(10);
});

test('replaces an unanswered call for help with a call for the next boss, without charging again', async () => {
  await ready();
  ask();
  await fight.play(0.5);
  // Moves the player on to the next round, so the open call no longer fits the current boss.
  server().props.maxRoundId = 10_010;
  Player.in!.hall.enterCity(1, 0);
  await fight.play(1);
  Player.in!.enterLocal(1);
  expect(await fight.play(30, isHome)).toBe(true);
  await ready();
  ask();
  await fight.play(0.5);
  expect(Player.in!.seekHelpTimes).toBe(9);
});

test("uses up one attempt for a victory as a helper, and refuses help that isn't needed any more", async () => {
  const guest = new Guest(fight.world, '小红', { level: 30 });
  const give = () => Player.in!.stageHelp!.reqSeekHelpGiveHand(guest.rid);
  give();
  await fight.play(0.5);
  // The guest hasn't called for help, so the offer is refused without using up an attempt.
  expect([Player.in!.giveHandTimes, room().$className]).toEqual([10, 'MainRoom']);
  // Waits until a simulated player has called for help in the chat.
  await fight.play(115);
  // The fourth argument holds the message parameters: the round's serial number, then the caller's
  // `rid`.
  const [, , , [, rid]] = guest.told('onSendMsgId').find(([, , key]) => key === 'seek_help_call') as any;
  Player.in!.stageHelp!.reqSeekHelpGiveHand(rid);
  expect(await fight.play(3, () => room().$className === 'SeekHelpRoom')).toBe(true);
  expect(await fight.play(200, () => room().isPass)).toBe(true);
  // A helper's victory costs an attempt but doesn't advance the helper's own rounds.
  expect([Player.in!.giveHandTimes, Player.in!.maxRoundId]).toEqual([9, 0]);
  expect(await fight.play(40, isHome)).toBe(true);
  // The call was removed when the fight started, so a second offer finds nobody to help.
  Player.in!.stageHelp!.reqSeekHelpGiveHand(rid);
  await fight.play(1);
  expect([Player.in!.giveHandTimes, room().$className]).toEqual([9, 'MainRoom']);
});
