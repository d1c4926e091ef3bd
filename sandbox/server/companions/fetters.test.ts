/*
 * Plays requests for companion bonds through the real client and server code and compares the
 * state on both sides. Each test gets a fresh fight with a player of level 30 and plenty of gold.
 * Bond state is read from the client's model, while items and ability are read from the server's
 * player.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { Player } from '#player/Player';
import '#features/companions/fetters/FetterCon';
import '#features/companions/peris/PeriCon';
import '#features/companions/pets/PetCon';
import '#features/companions/soldiers/SoldierCon';
import '#player/bag/BagItems';
import { countOf, give } from '../bag';
import { Fight } from '../core/fight.testing';

/** ID of the bond that requires the companions PET and SOLDIER. */
const CHAIN = 1;
const [PET, SOLDIER] = [1, 3];
const [KNOT, LETTER, SILK] = [156, 157, 158];

let fight: Fight;
const server = () => fight.world.players[0];
const chain = (id = CHAIN) => Player.in!._fetterCon!.get_sysInfo().getInfoById(id)!;
const state = (id = CHAIN) => [
  chain(id).get_isActive(),
  chain(id).get_nLvInfo().level,
  chain(id).get_sLvInfo().level,
  chain(id).get_sLvInfo().exp,
  chain(id).get_starInfo().level,
  chain(id).get_breakInfo()?.level,
];
/**
 * Sends all requests at once, in order, and then lets the fight run for a moment so that the
 * answers reach the client before the next check.
 */
const ask = async (...requests: (() => void)[]) => {
  for (const request of requests) request();
  await fight.play(0.1);
};

beforeEach(async () => {
  fight = await Fight.start();
  server().props.level = 30;
  server().props.gold = 1e7;
  await fight.play(0.1);
});
afterEach(() => {
  fight.end();
  // Fails a test if the fight recorded faults, even when its own checks passed.
  expect(fight.faults).toEqual([]);
});

test('activates a bond with the first companions, upgrades it, and keeps its state after a login', async () => {
  const { hall } = Player.in!;
  await ask(() => hall.reqActiveChain(CHAIN));
  // The request was refused because the player owns neither companion yet.
  expect([state()[0], chain().get_progress()]).toEqual([false, 0]);
  await ask(
    () => hall.petActive(PET),
    () => hall.soldierActive(SOLDIER),
  );
  expect(chain().canActive).toBe(true);
  const before = server().props.ability;
  await ask(() => hall.reqActiveChain(CHAIN));
  expect(server().props.ability).toBeGreaterThan(before);
  await ask(
    () => hall.reqLvUpChain(CHAIN),
    () => hall.reqGradeUpChain(CHAIN, 10),
    // Refused, because both companions have only one star.
    () => hall.reqStarUpChain(CHAIN),
    () => hall.reqBreakChain(CHAIN),
  );
  expect(state()).toEqual([true, 2, 2, 0, 1, undefined]);
  // The player started with 10 of each. The level upgrade took one KNOT, and the grade upgrade
  // took all 10 LETTERs, which completed grade 1 with no experience left over.
  expect([KNOT, LETTER].map(id => countOf(server(), id))).toEqual([9, 0]);
  await ask(
    () => hall.petStarUpAll(PET),
    () => hall.soldierStarLvUpAll(SOLDIER),
    () => hall.reqStarUpChain(CHAIN),
    () => hall.reqStarUpChain(CHAIN),
  );
  const kept = state();
  // Two star requests were sent, but the star only rose from 1 to 2, so one of them was refused.
  expect(kept[4]).toBe(2);
  fight.disconnect();
  await fight.connect();
  expect(state()).toEqual(kept);
});

test('refuses requests for incomplete or unknown bonds and unpaid requests, and changes nothing', async () => {
  const { hall } = Player.in!;
  give(server(), [{ id: SILK, num: 9 }]);
  const attempts = (id: number) => [
    () => hall.reqLvUpChain(id),
    () => hall.reqGradeUpChain(id, -5),
    () => hall.reqGradeUpChain(id, 500),
    () => hall.reqBreakChain(id),
    () => hall.reqStarUpChain(id),
  ];
  await ask(
    () => hall.reqActiveChain(6),
    () => hall.reqActiveChain(99),
    ...attempts(6),
    ...attempts(99),
  );
  expect(state(6)).toEqual([false, 1, 1, 0, 1, 1]);
  await ask(
    () => hall.petActive(PET),
    () => hall.soldierActive(SOLDIER),
    () => hall.reqActiveChain(CHAIN),
  );
  // The KNOTs for a level upgrade are still there, so the missing gold alone must stop it.
  server().props.gold = 0;
  await ask(() => hall.reqActiveChain(CHAIN), ...attempts(CHAIN));
  expect(state()).toEqual([true, 1, 1, 0, 1, undefined]);
  // The counts -5 and 500 must both leave the 10 LETTERs untouched.
  expect([KNOT, LETTER, SILK].map(id => countOf(server(), id))).toEqual([10, 10, 9]);
});
