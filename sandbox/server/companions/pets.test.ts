/*
 * Exercises the pet requests end to end: each test sends calls through the client's hall object
 * and checks the state that reaches the client's pet controller, as well as the items and
 * currencies on the server. A fresh fight starts before each test, with the server's player at
 * level 20. Requests only take effect once the fight has played on for a moment, so the tests send
 * them through `ask`, which waits for that. The tests share the `fight` variable and must not run
 * at the same time.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { Player } from '#player/Player';
import '#features/companions/pets/PetCon';
import '#player/bag/BagItems';
import { SceneManager } from '#scene/SceneManager';
import { countOf, give, take } from '../bag';
import { Fight } from '../core/fight.testing';

const [FOX, WOLF] = [1, 2];
const [FOX_TOKEN, PILL, HERB] = [511, 104, 105];

let fight: Fight;
const server = () => fight.world.players[0];
const pet = (id: number) => Player.in!._petController!.petSysInfo.getPetInfoById(id)!;
/**
 * Reads level, experience, stars and battle flag from the client's copy, so a check fails if the
 * server changed a pet but didn't send it.
 */
const states = () =>
  [FOX, WOLF].map(id => [pet(id).level, pet(id).levelInfo.exp, pet(id).star, pet(id).isBattle]);
/**
 * Sends all requests before time moves on, so a later request leaves before the answers to the
 * earlier ones arrive.
 */
const ask = async (...requests: (() => void)[]) => {
  for (const request of requests) request();
  await fight.play(0.1);
};

beforeEach(async () => {
  fight = await Fight.start();
  server().props.level = 20;
  await fight.play(0.1);
});
afterEach(() => {
  // Ends the fight first, so that faults which occur during the shutdown are checked too.
  fight.end();
  expect(fight.faults).toEqual([]);
});

test('unlocks, upgrades and selects the first pet, and keeps its state after a login', async () => {
  const { hall } = Player.in!;
  expect([countOf(server(), FOX_TOKEN), countOf(server(), PILL)]).toEqual([1, 20]);
  const before = server().props.ability;
  await ask(() => hall.petActive(FOX));
  server().props.gold = 1e6;
  await ask(
    () => hall.petLvUp(FOX, 0),
    () => hall.petLvUpAll(FOX, 0),
    () => hall.petStarUpAll(FOX),
    () => hall.reqBattlePet(FOX),
  );
  // A request for several steps stops at the next level.
  expect(states()).toEqual([
    [2, 0, 2, true],
    [0, 0, 0, false],
  ]);
  // The two level requests used three pills together, so 20 - 3 = 17 are left.
  expect([FOX_TOKEN, PILL, HERB].map(id => countOf(server(), id))).toEqual([0, 17, 0]);
  expect(server().props.ability).toBeGreaterThan(before);
  const kept = states();
  fight.disconnect();
  await fight.connect();
  expect(states()).toEqual(kept);
});

test("applies a pet's upgraded skill in the running fight", async () => {
  const { hall } = Player.in!;
  await ask(
    () => hall.petActive(FOX),
    () => hall.reqBattlePet(FOX),
  );
  await fight.play(2);
  const level = () => (SceneManager.in.room!.petList[0] as any)?.basicLv;
  expect(level()).toBe(1);
  give(server(), [{ id: HERB, num: 99 }]);
  while (pet(FOX).star < 3) await ask(() => hall.petStarUpAll(FOX));
  expect(level()).toBe(2);
});

test("buys the items that are missing for the pet's next level, but no more", async () => {
  const { hall } = Player.in!;
  await ask(() => hall.petActive(FOX));
  take(server(), PILL, 19);
  Object.assign(server().props, { gold: 1e6, bindIngot: 50 });
  // The first level takes three pills. The player has one, and buys two for 4 bound ingots each.
  await ask(() => hall.petLvUpAll(FOX, 1));
  expect([states()[0], countOf(server(), PILL), server().props.bindIngot]).toEqual([[2, 0, 1, false], 0, 42]);
  // Without pills and bound ingots, the request can't buy anything and must leave the pet at level
  // 2.
  server().props.bindIngot = 0;
  await ask(() => hall.petLvUp(FOX, 1));
  expect(states()[0]).toEqual([2, 0, 1, false]);
});

test('refuses requests for locked or unknown pets and unpaid requests, and changes nothing', async () => {
  const { hall } = Player.in!;
  await ask(
    () => hall.petActive(WOLF),
    () => hall.petActive(99),
    () => hall.petLvUpAll(FOX, 1),
    () => hall.reqBattlePet(WOLF),
  );
  await ask(() => hall.petActive(FOX));
  // Supplies a second token, so that a repeated unlock could be paid for. The final count of 1
  // shows that the token wasn't taken.
  give(server(), [{ id: FOX_TOKEN, num: 1 }]);
  server().props.gold = 0;
  await ask(
    () => hall.petActive(FOX),
    () => hall.petLvUpAll(FOX, 0),
  );
  expect(states()).toEqual([
    [1, 0, 1, false],
    [0, 0, 0, false],
  ]);
  expect([FOX_TOKEN, PILL].map(id => countOf(server(), id))).toEqual([1, 20]);
});
