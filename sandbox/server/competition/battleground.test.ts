/*
 * Plays one whole visit to the battleground, with the real client code talking to the simulated
 * server. `server()` gives the player on the server, which the test uses to set conditions
 * directly, while `ground()` gives the client's controller, which sends the requests. The steps
 * build on each other: the clock only moves forward, and the points won in the fight are needed by
 * the later checks.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Player } from '#player/Player';
import type { CityAgent } from '#scene/agents/CityAgent';
import { SceneManager } from '#scene/SceneManager';
import { UI } from '#ui/UI';
import { moveClock, nextWindow, now } from '../clock';
import { Fight } from '../core/fight.testing';
import { setFunction } from '../functions';

// Loads the modules eagerly for their side effects, since nothing is imported from them by name.
import.meta.glob(['../../../src/{features,player}/**/*.ts', '!../../../src/**/*{test,testing,skins}.ts'], {
  eager: true,
});

const FUNCTION = 70_015;
let fight: Fight;
/**
 * These are functions because `fight` is replaced before each test.
 */
const server = () => fight.world.players[0];
const ground = () => Player.in!._troubledBattleController!;

beforeEach(async () => {
  fight = await Fight.start();
  vi.spyOn(UI.in, 'openUI').mockReturnValue();
  server().props.level = 60;
  setFunction(server(), FUNCTION, 1);
  await fight.play(1);
});
afterEach(() => {
  fight.end();
  expect(fight.faults).toEqual([]);
});

test('gives points for beaten beasts, and rewards for points, while the battleground is open', async () => {
  // Calculated anew at each call, because the distance to the next window changes whenever the
  // clock is moved.
  const toWindow = () => nextWindow(server(), FUNCTION) - now(server());
  // The battleground is closed at this time.
  moveClock(server(), toWindow() + 2_500_000);
  ground().reqEnterTroubledBattleGround();
  await fight.play(1);
  expect(SceneManager.in.city?.$className).toBeUndefined();
  moveClock(server(), toWindow());
  ground().reqEnterTroubledBattleGround();
  await fight.play(2);
  const city = SceneManager.in.city as any;
  expect([city.$className, city.troBatGroId]).toEqual(['TroubledBattleGroundCity', 2]);

  (city.playerSelf as CityAgent).moveToTarget(city.npcList[0]);
  expect(await fight.play(20, () => SceneManager.in.room?.$className === 'TroubledBattleNpcRoom')).toBe(true);
  expect(await fight.play(90, () => SceneManager.in.room?.isPass ?? false)).toBe(true);
  expect(Player.in!.TroubledBattleGroundPoint).toBe(30);
  expect(await fight.play(40, () => !SceneManager.in.room)).toBe(true);
  expect(SceneManager.in.city).toBe(city);

  // The 30 points from the fight aren't enough for a reward, so the count stays 0.
  ground().reqTroubledBattleGroundAward();
  await fight.play(0.5);
  expect(Player.in!.TroubledBattleGroundAwardTimes).toBe(0);
  server().props.TroubledBattleGroundPoint = 120;
  await fight.play(0.5);
  expect(ground().viewGetCanClaim()).toBe(true);
  // 120 points are enough for two rewards, so the third request changes nothing.
  for (let i = 0; i < 3; i++) ground().reqTroubledBattleGroundAward();
  await fight.play(0.5);
  expect([Player.in!.TroubledBattleGroundAwardTimes, ground().viewGetCanClaim()]).toEqual([2, false]);

  ground().reqTroubledBattleGroundRank(0);
  await fight.play(0.5);
  const places = () =>
    ground()
      .viewGetAllScoreRankList()
      .filter(({ rid }) => rid);
  const own = places().find(({ rid }) => rid === Player.in!.rid);
  // The ranking still shows the 30 points won in the fight, because 120 was only written to the
  // player's props.
  expect([own?.rank, own?.playerScore]).toEqual([ground().selfScoreRank, 30]);
  // The activity has just started, so few simulated players have points.
  const former = places().length;
  moveClock(server(), 1_800_000);
  ground().reqTroubledBattleGroundRank(0);
  await fight.play(0.5);
  expect(former).toBeLessThan(5);
  expect(places().length).toBeGreaterThan(former);

  // Together with the 1,800,000 before, this makes 2,500,000 since the start of the window, the
  // same offset at which entering failed at first. The player must now be back in the main room.
  moveClock(server(), 700_000);
  await fight.play(3);
  expect([SceneManager.in.city, SceneManager.in.room?.$className]).toEqual([undefined, 'MainRoom']);
});
