/*
 * Drives the demon slaying from the client's side and checks the result on both ends. Requests go
 * out through `slay()`, `fight.play` lets time pass until the answers have arrived or its
 * condition holds, and the expectations then read the client's player, the room or the server's
 * props. Before each test, a new fight is started and the player is brought into a loaded
 * `CutSoulRoom`, so the test bodies begin inside the room. After each test, the fight must have
 * recorded no faults.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Player } from '#player/Player';
import { SceneManager } from '#scene/SceneManager';
import { UI } from '#ui/UI';
import { give } from '../bag';
import { moveClock } from '../clock';
import { Fight } from '../core/fight.testing';
import { setFunction } from '../functions';

// Loads the components of the demon slaying and the bag.
import.meta.glob(
  ['../../../src/{features/bosses,player}/**/*.ts', '!../../../src/**/*{test,testing,skins}.ts'],
  {
    eager: true,
  },
);

let fight: Fight;
const server = () => fight.world.players[0];
const room = () => SceneManager.in.room as any;
const slay = () => Player.in!._demonSlay!;

// The function has to be open before the request to enter, because the server refuses players for
// whom it is closed. Level 60 decides which run the room gets.
beforeEach(async () => {
  fight = await Fight.start();
  vi.spyOn(UI.in, 'openUI').mockReturnValue();
  Object.assign(server().props, { level: 60, ingot: 1000, vipLevel: 6 });
  setFunction(server(), 62_080, 1);
  await fight.play(1);
  slay().reqEnterCutSoulRoom();
  expect(await fight.play(5, () => room()?.$className === 'CutSoulRoom' && room().isReady)).toBe(true);
});
afterEach(() => {
  fight.end();
  expect(fight.faults).toEqual([]);
});

// The first request for experience comes while the run still lasts, so the server refuses it and
// `lastCutSoulExp` stays 0.
test('gives experience only after the end of a run, and raises the attributes', async () => {
  await fight.play(2);
  expect(room().monsterList).toHaveLength(0);
  slay().reqStarCutSoulRoom();
  slay().reqGetCutSoulExp();
  await fight.play(3);
  expect([room().monsterList.length > 0, Player.in!.cutSoulTimes, Player.in!.lastCutSoulExp]).toEqual([
    true,
    1,
    0,
  ]);
  // The speed-up is paid with an item from the bag, so the player needs one first.
  give(server(), [{ id: 28, num: 1 }]);
  await fight.play(0.5);
  slay().reqSpeedUpCutSoul();
  await fight.play(0.5);
  const power = server().props.ability;
  const health = () =>
    room()
      .heroList.find((hero: any) => hero.hold)
      .props.gv('maxHp');
  const before = health();
  // Only the first of these two requests pays out. It resets the start time to 0, so the second
  // finds no finished run, and the 140 experience is counted once. The 44 is what remains after
  // the cost of levelling up.
  slay().reqGetCutSoulExp();
  slay().reqGetCutSoulExp();
  await fight.play(0.5);
  const { lastCutSoulExp, lastCutSoulRoomStartTime, cutSoulExp, cutSoulLv } = Player.in!;
  expect([lastCutSoulExp, lastCutSoulRoomStartTime, cutSoulExp, cutSoulLv]).toEqual([140, 0, 44, 2]);
  expect(server().props.ability).toBeGreaterThan(power);
  expect(health()).toBeGreaterThan(before);
  // The first run of a day is free, the second one costs ingots.
  Player.in!.hall.reqStarCutSoulRoom();
  await fight.play(0.5);
  // One run has been started before, so this one has ordinal 1 and costs 20 of the 1000 ingots.
  expect([Player.in!.ingot, Player.in!.cutSoulTimes]).toEqual([980, 2]);
});

test('gives rewards for killed bosses, restores boss calls over time, and revives the heroes after a defeat', async () => {
  // The room continues with the run for the old level, although the new level unlocks a later run.
  server().props.level = 100;
  slay().reqCallCutSoulBoss();
  expect(await fight.play(5, () => room().isBoss)).toBe(true);
  expect(Player.in!.cutSoulBossNum).toBe(4);
  expect(await fight.play(200, () => room().itemList.length > 0)).toBe(true);
  // Moves the clock by 600 seconds, the time in which one call is restored, so the count returns
  // from 4 to 5.
  moveClock(server(), 600_000);
  await fight.play(2);
  expect(Player.in!.cutSoulBossNum).toBe(5);
  slay().reqCallCutSoulBoss();
  await fight.play(3);
  // All heroes are at zero health before the first check for death runs, so no check sees a team
  // that is half alive.
  for (const hero of room().heroList) hero.props.setPropValue('hp', 0);
  for (const hero of room().heroList) hero.checkDead();
  await fight.play(4);
  expect([room().isBoss, room().heroList.every((hero: any) => !hero.isDead)]).toEqual([false, true]);
  // The window shows the run of the current room. Outside the room, it shows the run for the new level.
  const offered = [slay().presentInfo!.level];
  Player.in!.exitScene();
  expect(await fight.play(10, () => room()?.$className === 'MainRoom' && room().isReady)).toBe(true);
  expect([...offered, slay().presentInfo!.level]).toEqual([55, 70]);
});

// Losing the connection abandons the battle while the boss still lives, which gives the call back.
test('refunds a boss call if the connection is lost during the fight', async () => {
  const { cutSoulBossNum } = server().props;
  slay().reqCallCutSoulBoss();
  await fight.play(1);
  expect(server().props.cutSoulBossNum).toBe(cutSoulBossNum - 1);
  fight.disconnect();
  await fight.connect();
  expect(server().props.cutSoulBossNum).toBe(cutSoulBossNum);
});
