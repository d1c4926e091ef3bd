/*
 * Tests equipment through a real client and the sandbox server, which `Fight` runs together. Tests
 * act through the client's classes or its `hall`, let time pass with `fight.play` so that messages
 * arrive, and then compare both sides. Every test starts with level 60, a fixed amount of gold and
 * no ore.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { Player } from '#player/Player';
import '#player/bag/BagItems';
import '#player/PlayerLevel';
import { use } from '#platform/core/classes';
import { countOf, give, take } from '../bag';
import { Fight } from '../core/fight.testing';
import '../core/growing.testing';
import { setFunction } from '../functions';

const ORE = 101;
const SWORD = 2001;
const BETTER_SWORD = 2011;
const DRAWN_SWORD = 2101;
const SCALE = 111;
const RED_SWORD = 2051;
const DIAMOND_SWORD = 2301;

let fight: Fight;
const server = () => fight.world.players[0];
const equips = () => use('HeroEquips')!;
const bag = () => use('BagItems')!;
/**
 * Returns -1 if the bag doesn't contain the item.
 */
const placeOf = (id: number) => bag().getItemsByItemId(id)[0]?.idx ?? -1;
const worn = () =>
  equips()
    .getEquipInfos()
    .map(({ itemId, equip }) => [itemId, equip?.extra]);

beforeEach(async () => {
  fight = await Fight.start();
  Object.assign(server().props, { level: 60, gold: 1e6 });
  for (const funcId of [40010, 40020, 40030, 40060, 80011]) setFunction(server(), funcId, 1);
  await fight.play(0.1);
  // Unlocking features gives gold, so the amount is set again.
  server().props.gold = 1e6;
  // Removes all ore, so that tests know exactly how much they have given.
  take(server(), ORE, countOf(server(), ORE));
  await fight.play(0.1);
});
afterEach(() => {
  fight.end();
  // Checked after each test, so an error that the fight recorded fails the test even if its own
  // expectations hold.
  expect(fight.faults).toEqual([]);
});

test('keeps the random attributes of equipment that is replaced and put on again', async () => {
  give(server(), [
    { id: DRAWN_SWORD, num: 1 },
    { id: BETTER_SWORD, num: 1 },
  ]);
  await fight.play(0.1);
  const place = placeOf(DRAWN_SWORD);
  // Read while the piece is still in the bag, because its place is emptied or refilled when it is
  // put on.
  const { extra } = bag().getItemByIdx(place)!;
  equips().useEquip(1, place);
  await fight.play(0.1);
  expect(worn()[0]).toEqual([DRAWN_SWORD, extra]);
  // After two quick taps, the player must still wear the better piece.
  const better = placeOf(BETTER_SWORD);
  // No time passes between the taps, so the second one happens before the client has seen the
  // answer to the first.
  for (let taps = 0; taps < 2; taps++) equips().useEquip(1, better);
  await fight.play(0.1);
  expect([worn()[0][0], bag().getItemsByItemId(DRAWN_SWORD)[0].extra]).toEqual([BETTER_SWORD, extra]);

  // Before the reconnection the client's state comes from single change messages, afterwards from
  // the data sent on joining. Both must agree.
  const before = [worn(), Player.in!.clientAbility];
  fight.disconnect();
  await fight.connect();
  expect([worn(), Player.in!.clientAbility]).toEqual(before);
});

test('refuses invalid equipment requests', async () => {
  server().props.level = 5;
  give(server(), [{ id: BETTER_SWORD, num: 1 }]);
  setFunction(server(), 40010, 0);
  await fight.play(0.1);
  // Sends the requests through `hall` directly instead of `HeroEquips`, so that the server's own
  // checks are tested.
  const { hall } = Player.in!;
  hall.useEquip(1, placeOf(BETTER_SWORD));
  hall.useEquip(2, placeOf(SWORD));
  // Slots are numbered from 1 to 8, so slot 9 doesn't exist.
  hall.useEquip(9, placeOf(SWORD));
  hall.useEquip(1, placeOf(401));
  hall.useEquip(1, 999);
  await fight.play(0.1);
  // The diamond sword requires a later plan stage (`planId`).
  server().props.level = 60;
  give(server(), [{ id: DIAMOND_SWORD, num: 1 }]);
  await fight.play(0.1);
  hall.useEquip(1, placeOf(DIAMOND_SWORD));
  // Feature 40010 is closed above, so this upgrade must be refused. The next two requests name
  // slots that don't exist.
  hall.intensifyEquipsAll();
  hall.reqLevelUpGem(0);
  hall.equipStarLvUp(99);
  await fight.play(0.1);
  const levels = equips().getEquipLevelInfos();
  expect(worn().every(([id]) => !id)).toBe(true);
  // Unchanged gold shows that no refused request was charged.
  expect([server().props.gold, levels.some(({ intensifyLv, newGemLv }) => intensifyLv + newGemLv)]).toEqual([
    1e6,
    false,
  ]);
});

test('upgrades all slots with one request, for the price in the table', async () => {
  const { hall } = Player.in!;
  for (const [kind, funcId] of [
    [1, 'intensifyEquipsAll'],
    [2, 'upGemEquipsAll'],
    [3, 'castingEquipsAll'],
    [4, 'reqLevelUpGemAll'],
  ] as const) {
    // All slots are still at level 0, so the configuration of slot 1 already contains the price
    // for all eight.
    const { costId = 0, num = 0, costMoneyNum = 0 } = equips().getEquipUpConfig(kind, 1, 0)!;
    take(server(), costId, countOf(server(), costId));
    // If an upgrade costs 16 items, the player gets 31. The first request leaves 15, which is `num
    // - 1`, and the second must be refused without taking anything.
    give(server(), [{ id: costId, num: 2 * num - 1 }]);
    const { gold } = server().props;
    // The player has one item too few for a second upgrade.
    for (let time = 0; time < 2; time++) {
      hall[funcId]();
      await fight.play(0.1);
    }
    expect([kind, countOf(server(), costId), gold - server().props.gold]).toEqual([
      kind,
      num - 1,
      costMoneyNum,
    ]);
  }
  const levels = equips()
    .getEquipLevelInfos()
    .flatMap(info => [info.intensifyLv, info.gemLv, info.castingLv, info.newGemLv]);
  // Eight slots with four kinds of upgrades give 32 levels, each raised exactly once.
  expect(levels).toEqual(Array(32).fill(1));
});

test('computes the same power on client and server after random actions', async () => {
  const ids = [SWORD, BETTER_SWORD, DRAWN_SWORD, RED_SWORD, 2002, 2012, 2023, 2034, 2102, 3001];
  const below = (limit: number) => Math.floor(Math.random() * limit);
  // Picks one of the first nine entries of the page, or place 1 if there is no such entry.
  const anyPlace = () => bag().getAllItemsByPage(2)[below(9)]?.idx ?? 1;
  const { hall } = Player.in!;
  const actions = [
    () => give(server(), [{ id: ids[below(ids.length)], num: 1 }]),
    () =>
      give(
        server(),
        [102, 103, 115, SCALE, ORE].map(id => ({ id, num: 1 + below(9) })),
      ),
    () => hall.useEquip(1 + below(9), anyPlace()),
    () => equips().autoWearEquip(),
    () => equips().intensifyEquipsAll(),
    () => equips().upGemEquipsAll(),
    () => equips().castingEquips(),
    () => equips().reqLevelUpGemAll(),
    () => equips().equipStarLvUp(1 + below(8)),
  ];
  for (let i = 0; i < 900; i++) {
    actions[below(actions.length)]();
    // Time passes only after every fifth action, so several requests are under way at once.
    if (i % 5 === 0) await fight.play(0.05);
    // Multiples of 50 are also multiples of 5, so time has just passed and the answers could
    // arrive before the comparison.
    if (i % 50 === 0) expect(Player.in!.clientAbility).toBe(server().props.ability);
  }
  await fight.play(10);
  const { intensifyLv, gemLv, castingLv, newGemLv } = equips().getEquipLevelInfoBySlotId(1)!;
  // Makes sure that the random actions have really upgraded something. Otherwise equal powers
  // would prove little.
  expect([intensifyLv, gemLv, castingLv, newGemLv, equips().getStarLv(1)].every(level => level > 0)).toBe(
    true,
  );
  expect(Player.in!.clientAbility).toBe(server().props.ability);
});
