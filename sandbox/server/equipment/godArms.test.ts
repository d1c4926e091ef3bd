/*
 * Tests god equipment, diamonds and suits by sending requests from the client's player and
 * comparing what the server keeps. Each test gets a new fight with all features open, a few items
 * in the bag and one piece of god equipment worn. Requests take effect only while the fight plays,
 * so a short play follows them before anything is checked. The suit comparison is tested directly,
 * without a request.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { fits } from '#features/equipment/diamonds/fits';
import { GodEquipCon } from '#features/equipment/godArms/GodEquipCon';
import '#player/bag/BagItems';
import { Player } from '#player/Player';
import '#player/PlayerLevel';
import { countOf, give } from '../bag';
import { joinListeners } from '../core/area';
import { Fight } from '../core/fight.testing';
import '../core/growing.testing';
import { openAll, setFunction } from '../functions';
import { battleOf } from '../rooms/Battle';

let fight: Fight;
const server = () => fight.world.players[0];
/**
 * Looks in the client's bag, so the items must have arrived there first. Returns 0 if the item
 * isn't found.
 */
const at = (id: number) => Player.in!._items!.getItemsByItemId(id)[0]?.idx ?? 0;

beforeEach(async () => {
  fight = await Fight.start();
  openAll(server());
  Object.assign(server().props, { level: 50, gold: 1e7, planId: 3 });
  give(
    server(),
    [3001, 2301, 2401, 2302, 3801, 4131].map(id => ({ id, num: 1 })),
  );
  // Lets the new items reach the client, because the next step looks up the place of item 3001
  // there.
  await fight.play(0.2);
  Player.in!.hall.useEquip(1, at(3001));
  await fight.play(0.2);
});
// The fight ends before the faults are compared, so a failed check here doesn't leave it running.
afterEach(() => {
  fight.end();
  expect(fight.faults).toEqual([]);
});

const info = (id: number) => ({ idx: at(id), id, num: 1, extra: '' });

test("changes no god equipment if a request is invalid, can't be paid, or belongs to a locked feature", async () => {
  // A string makes the snapshot independent of later changes to the same objects, and lets toBe
  // compare it by content.
  const state = () => {
    const { equipment, godArms, diamonds, bag } = server().character.areas;
    return JSON.stringify([equipment, godArms, diamonds, bag, server().props.veinLv, server().props.gold]);
  };
  const { hall } = Player.in!;
  // Highest meridian level, which can't be upgraded.
  server().props.veinLv = 87;
  // Functions delay the lookups in the bag until each request is sent.
  const wrong: readonly (() => void)[] = [
    () => hall.reqUpVeinLv(0),
    () => hall.upHeroEquip(1, false, true),
    () => hall.upHeroEquip(2, false, false),
    () => hall.upHeroEquip(99, false, false),
    () => hall.equipClear(1),
    () => hall.attUpClear(1, 0),
    () => hall.attUpClear(0, 1),
    () => hall.godUpGrade(1, []),
    () => hall.godUpGrade(1, [info(2301)]),
    () => hall.godUpGrade(1, [{ ...info(2301), id: 3001 }]),
    () => hall.godEquipResolve([info(2301)]),
    () => hall.godEquipResolve([]),
    // Items that don't fit: a diamond for another slot, one for a later plan stage, and jewellery.
    () => hall.mountEquip(1, at(2302)),
    () => hall.mountEquip(1, at(2401)),
    () => hall.mountEquip(1, at(3801)),
    () => hall.mountEquip(2, at(2302)),
    () => hall.activeSuitAtt(1, 2),
    () => hall.activeSuitAtt(77, 2),
    () => hall.composeEquip(11, 1),
    () => hall.composeEquip(11, 9),
    () => hall.mountJewelry(101, at(3801)),
    () => hall.reqLevelUpJewelry(101),
  ];
  // Pauses the fight, so that no monster drops items.
  battleOf(server())!.pause(true);
  // Taken after the meridian level is set and the fight is paused, so that neither counts as a
  // change.
  const before = state();
  for (const [index, request] of wrong.entries()) {
    request();
    await fight.play(0.05);
    // Checked after every request rather than once at the end, so a failure names the request that
    // caused it.
    expect(state(), `after request ${index}`).toBe(before);
  }
  // Diamond 2301 isn't among the misfits above, so this request tests the lock rather than the
  // choice of item.
  setFunction(server(), 10_124, 0);
  hall.mountEquip(1, at(2301));
  await fight.play(0.1);
  expect(state()).toBe(before);
});

test('keeps the attributes of god equipment when the server sends them again, and removes them when the feature is locked', async () => {
  const { slotInfoArr } = GodEquipCon.in!.sysInfo;
  // Lists the attribute indexes per slot, so an entry that is added twice or lost shows up even if
  // the total ability hides it.
  const seen = () => slotInfoArr.map(({ propSlotInfoArr }) => propSlotInfoArr.map(({ index }) => index));
  const before = [seen(), Player.in!.clientAbility];
  // Runs all join listeners again, which makes the server send its state a second time to a client
  // that already has it.
  for (const { visit } of joinListeners) visit(server());
  await fight.play(0.1);
  expect([seen(), Player.in!.clientAbility]).toEqual(before);
  setFunction(server(), 10_120, 0);
  await fight.play(0.1);
  // The client works out its own ability, so it must drop the attributes just as the server does.
  // The next check makes sure that the value really fell.
  expect(Player.in!.clientAbility).toBe(server().props.ability);
  expect(Player.in!.clientAbility).toBeLessThan(before[1] as number);
});

const diamond = (quality: number, color1: number, level: number) => ({ quality, color1, level });
// Each row gives the piece, then the target it must match. Quality outranks grade: quality 6 with
// grade 1 fits a target of quality 5 and grade 5. For diamonds, colour outranks level in the same
// way: colour 2 at level 1 fits colour 1 at level 2. Quality doesn't make up for a missing
// diamond, as the last row shows.
test.each([
  ['of lower quality', { quality: 5, equipLv: 9 }, { quality: 6, equipLv: 6 }, false],
  ['of the same grade', { quality: 5, equipLv: 5 }, { quality: 5, equipLv: 5 }, true],
  ['of a lower grade', { quality: 5, equipLv: 4 }, { quality: 5, equipLv: 5 }, false],
  ['of higher quality and any grade', { quality: 6, equipLv: 1 }, { quality: 5, equipLv: 5 }, true],
  ['with the same diamond level', diamond(6, 1, 2), diamond(6, 1, 2), true],
  ['with a lower diamond level', diamond(6, 1, 1), diamond(6, 1, 2), false],
  ['with a lower diamond level of a better colour', diamond(6, 2, 1), diamond(6, 1, 2), true],
  ['of the highest quality without a diamond', { quality: 7 }, diamond(6, 1, 1), false],
])('checks whether equipment counts for a suit: equipment %s', (_, piece, target, isFit) => {
  expect(fits(piece, target)).toBe(isFit);
});

const DIAMOND = 2311;
const PLACE = 90;
const hall = () => Player.in!.hall;
/**
 * Names the bag place directly instead of looking it up in the client's bag, since the test writes
 * the piece into the server's bag itself.
 */
const pick = (id: number) => [{ idx: PLACE, id, num: 1, extra: '' }];
// Each case is a different way to use up or replace a piece that carries a diamond. The carrier is
// the item that holds it, and isWorn puts that item on the player instead of into the bag.
test.each<[how: string, carrier: number, isWorn: boolean, use: () => void]>([
  ['resolved', 2051, false, () => hall().resolvedEquips(pick(2051))],
  ['sold', 2051, false, () => hall().reqDecomposeItems(pick(2051))],
  ['resolved as god equipment', 3001, false, () => hall().godEquipResolve(pick(3001))],
  ['consumed for a grade', 3001, false, () => hall().godUpGrade(1, pick(3001))],
  ['composed in the bag', 2051, false, () => hall().composeEquip(11, 1)],
  ['composed while it is worn', 2051, true, () => hall().composeEquip(11, 1)],
  ['mounted', 2401, false, () => hall().mountEquip(1, PLACE)],
])('returns the diamond in a piece of equipment when the piece is %s', async (_, id, isWorn, use) => {
  const { bag, equipment } = server().character.areas as any;
  server().props.planId = 9;
  // Adds a plain copy of 2051 beside the one with the diamond, because composing consumes several
  // copies.
  give(server(), [{ id: 2051, num: 1 }]);
  // The extra data is a JSON string, the same form that the server parses when it looks for a
  // diamond.
  const extra = JSON.stringify({ diamond: DIAMOND });
  if (isWorn) equipment.worn[0] = { id, extra };
  else bag.places[PLACE] = { id, num: 1, extra };
  use();
  await fight.play(0.2);
  // No item 2311 is handed out during the setup, so exactly 1 rules out both a lost diamond and
  // one that is returned twice.
  expect(countOf(server(), DIAMOND)).toBe(1);
});
