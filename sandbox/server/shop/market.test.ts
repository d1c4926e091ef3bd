/*
 * Plays a client against a sandbox world and checks that the shops sell, charge, refuse and renew
 * as the server's rules demand. Each test starts its own game, writes the needed money, levels or
 * progress straight into the server's state, and then sends requests through the client's `hall`.
 * Answers arrive asynchronously, so `settle` has to run between a request and the check that
 * depends on it. Results are read from the client's shop and bag, from the server's properties, or
 * from both.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import '#features/shop/market/Shop';
import '#player/bag/BagItems';
import { use } from '#platform/core/classes';
import { workTime } from '#platform/core/testing';
import { Player } from '#player/Player';
import { ownIn, runningOf } from '../activities/running';
import { moveClock } from '../clock';
import { Fight } from '../core/fight.testing';
import { openAll } from '../functions';
import { found } from '../guild/guilds';
import { personById } from '../people';
import { rowOf, rowsOf } from '../tables';

let game: Fight;
/**
 * Advances the mocked timers by 100 ms and lets pending promises run, so that requests and their
 * answers get through.
 */
const settle = () => vi.advanceTimersByTimeAsync(100);
/**
 * Looked up on each call, because every test has a new game and a stored shop would belong to an
 * old one.
 */
const shop = () => Player.in!.shop!;
const count = (id: number) => use('BagItems')!.getItemNumByItemId(id);
/**
 * The server's own values, whereas `Player.in` holds what the client has been told.
 */
const server = () => game.world.players[0].props;

beforeEach(async () => {
  game = await Fight.start();
  await settle();
});
afterEach(() => {
  // Fails a test whose own checks have passed if the game recorded a fault on the way.
  expect(game.faults).toEqual([]);
  game.end();
});

test('charges the shown price, and resets the purchase limits each day', async () => {
  Object.assign(server(), { ingot: 70, bindIngot: 30 });
  const before = count(401);
  const offer = () => shop().getMarketItemInfo(401)!;
  expect([offer().totalPrice, offer().personalLimit]).toEqual([10, 5]);
  const { hall } = Player.in!;
  // Only the first purchase succeeds, because it uses up the limit of 5. After it, 6 and 1e9
  // exceed the remaining 0, and −1 and 0 are no valid amounts.
  for (const num of [5, 6, -1, 0, 1e9]) hall.buyMarketItem(401, num, -1);
  hall.buyMarketItem(4_010_000, 1, -1);
  hall.buyMarketItem(403, 1, -1);
  await settle();
  // The player has too few bound ingots, so ingots pay for the rest.
  expect([count(401) - before, Player.in!.bindIngot, Player.in!.ingot]).toEqual([5, 0, 50]);
  expect(offer().isSellOut).toBe(true);
  // Moving the clock by a whole day triggers the daily reset, which clears today's purchases and
  // sends the market without a request.
  moveClock(game.world, 24 * 3_600_000);
  await settle();
  expect(offer().personalLimit).toBe(5);
});

test('charges the shown price for each offer', async () => {
  // There is enough money for every offer, and the high VIP level keeps offers from being refused
  // for their `displayVipLv`.
  Object.assign(server(), { ingot: 1e6, bindIngot: 1e6, vipLevel: 15 });
  await settle();
  const all = shop().getMarketAllList();
  // Without a discounted offer, the loop would never test how a rebate is rounded.
  expect(all.some(({ rebate }) => rebate < 1)).toBe(true);
  const wrong: string[] = [];
  for (const { id, item, totalPrice } of all) {
    const { ingot, bindIngot } = server();
    Player.in!.hall.buyMarketItem(id, 1, -1);
    await settle();
    // Adds up both currencies, because ingots can stand in for missing bound ingots. The server
    // rounds the discounted unit price up before it multiplies: a price of 5 with a rebate of 0.5
    // and 3 items costs 3 × 3 = 9, not 8.
    const taken = ingot + bindIngot - server().ingot - server().bindIngot;
    // Collects the mismatches instead of stopping at the first, so one run names every wrong
    // offer. A refused purchase takes 0 and shows up here too.
    if (taken !== totalPrice) wrong.push(`${item?.name}: ${totalPrice}, and takes ${taken}`);
  }
  expect(wrong).toEqual([]);
});

test('sells unlocked offers while they are in stock, and renews the offers for money', async () => {
  Object.assign(server(), { ingot: 100_000, friendPoint: 1000 });
  // The server draws a shop's offers on the first request and keeps them, so the IDs read below
  // stay valid for the purchases.
  shop().getRandomShopList(3003);
  shop().getRandomShopList(1002);
  await settle();
  const [scarce] = shop()
    .getRandomShopListById(3003)
    .filter(({ stock }) => stock === 2);
  const held = count(scarce.itemId);
  // With a stock of 2, buying 3 is refused, buying 2 empties the stock, and the last 1 is refused.
  // The 60 friend points spent are therefore 30 for each item.
  for (const num of [3, 2, 1]) Player.in!.hall.buyRandomShop(scarce.id, num);
  // This offer requires a higher VIP level.
  Player.in!.hall.buyRandomShop(1_500_105, 1);
  await settle();
  expect([count(scarce.itemId) - held, scarce.remainStock, Player.in!.friendPoint]).toEqual([2, 0, 940]);

  expect(shop().getRandomShopListById(1002)).toHaveLength(8);
  const { ingot } = Player.in!;
  // Ten of the twelve refreshes are paid, at prices that rise with the number already used; the
  // last price repeats. The other two are refused and cost nothing.
  for (let time = 0; time < 12; time++) Player.in!.hall.updateRandomShop(1002);
  await settle();
  expect(ingot - Player.in!.ingot).toBe(20 + 20 + 50 + 50 + 6 * 100);
  expect(shop().isHasRefreshTime(1002)).toBe(false);
});

test("doesn't sell upgrade items when all upgrades are at their highest level", async () => {
  const [player] = game.world.players;
  const areas = player.character.areas as Record<string, any>;
  const names = () =>
    shop()
      .getMarketAllList()
      .flatMap(({ isSellOut, item }) => (isSellOut ? (item?.name ?? []) : []));
  const before = names();
  // Builds an area's state with one entry per table row, keyed by row ID. `state` receives the
  // number of levels in that row.
  const lastOf = (name: 'ExteriorData' | 'ChainData', state: (length: number) => unknown) =>
    Object.fromEntries(rowsOf(name).map(({ id, ...row }) => [id, state((row as any).datas.length)]));
  areas.exteriors.levels = lastOf('ExteriorData', length => length);
  areas.fetters = lastOf('ChainData', () => ({ breakLv: rowsOf('ChainBreakData')[0].datas!.length }));
  areas.warSpirits.lv = rowOf('WarSpirit', 1)!.datas!.length;
  const [level, grade] = [rowsOf('LeaderLevelData').length, rowsOf('Reincarnate').at(-1)!.id];
  Object.assign(player.props, { skillGrade: rowsOf('AvatarGradeData').length, level, grade });
  // Requests the list once more, so that it's calculated after all of the changes above.
  Player.in!.hall.getMarketList();
  await settle();
  expect(before).toEqual([]);
  expect(names()).toEqual(expect.arrayContaining(['兵器·惊蛰', '淬灵露', '战魂火', '破茧丝', '大经验丹']));
});

test('sells the better offers of the guild shop only from a certain guild level on', async () => {
  const [player] = game.world.players;
  player.props.partyContri = 1000;
  const guild = found(personById(player, player.character.rid)!, '听雨楼', '', 1);
  // Returns the contribution left after the attempt, so an unchanged balance means that the
  // purchase was refused.
  const buy = async () => {
    Player.in!.hall.buyRandomShop(200_305, 1);
    await settle();
    return player.props.partyContri;
  };
  expect(await buy()).toBe(1000);
  // The server reads the guild's level at each purchase, so the same request now succeeds and
  // costs 100.
  guild.level = 2;
  expect(await buy()).toBe(900);
});

test("doesn't sell items that the player can no longer use", async () => {
  const materials = [
    ...[101, 102, 104, 105, 107, 108, 111, 131, 141, 142, 143, 144, 151, 153, 156, 157, 172, 173, 331],
    ...[3941, 3942, 4101, 4102, 4111, 4121, 4141, 4211, 7303, 7304, 7401, 7402],
  ];
  const sold = async () => {
    Player.in!.hall.getMarketList();
    await settle();
    // A useless item has a limit of 0 and drops out. An offer without a limit has −1, which is
    // truthy, and stays.
    return materials.filter(id => shop().getMarketItemInfo(id)!.personalLimit);
  };
  expect(await sold()).toEqual(materials);
  const areas = game.world.players[0].character.areas as any;
  const last = (
    table:
      | 'GeneralLvData'
      | 'ArmorLvData'
      | 'ArmorEnhancementData'
      | 'MagicWeaponLvData'
      | 'MagicWeaponSoulData',
  ) => rowsOf(table).at(-1)!.id;
  // An item used by several upgrades is only useless once all of them are finished, so one track
  // forgotten below would keep its item on sale.
  for (const star of areas.equipment.stars) star.starLv = 5;
  areas.soldiers.level.lv = last('GeneralLvData');
  areas.soldiers.grade.lv = rowOf('GeneralAptitudeData', 1)!.data!.length;
  areas.stoic.level.lv = last('ArmorLvData');
  areas.stoic.strength.lv = last('ArmorEnhancementData');
  for (const [id, slot] of Object.entries<any>(areas.spirits.slots)) {
    slot.forge = rowOf('SoulStrengthenData', Number(id))!.datas!.length;
    slot.soul = rowOf('SoulInjectionData', Number(id))!.datas!.length;
  }
  for (const slot of Object.values<any>(areas.talismans.slots))
    Object.assign(slot, { lv: last('MagicWeaponLvData'), soul: last('MagicWeaponSoulData') });
  for (const { id, datas } of rowsOf('YinYangData')) areas.yinYang[id] = datas!.at(-1)!.lv;
  // Talents hold the index of the last entry, so 5 entries give 4, while `yinYang` above holds the
  // `lv` of its last entry.
  for (const { id, datas } of rowsOf('AvatarGiftData')) areas.talents[id] = datas!.length - 1;
  const grown = { lv: 999 };
  for (const { id } of rowsOf('PetData')) areas.pets[id] = { level: grown, star: grown };
  for (const { id } of rowsOf('SpiritData')) areas.peris[id] = { level: grown, boundary: grown, star: grown };
  for (const { id } of rowsOf('SoldierData'))
    areas.soldiers.owned[id] = { star: grown, wornId: 0, exteriors: {} };
  for (const { id } of rowsOf('ChainData')) areas.fetters[id] = { level: 999, grade: 99, breakLv: 99 };
  const skills = Object.fromEntries(rowsOf('UpgradeSkillData').map(({ id }) => [id, 99]));
  for (const { id } of rowsOf('UpgradeData')) areas.promotions.systems[id] = { skills, awakening: 99 };
  for (const kind of [1, 2, 3, 4]) areas.equipment.levels[kind].fill(9999);
  game.world.players[0].props.buildGrade = 9999;
  const [soldier] = Object.values<any>(areas.soldiers.owned);
  for (const { id, gradeLimit } of rowsOf('SoldierExteriorData'))
    soldier.exteriors[id] = { level: 1, grade: gradeLimit, exp: 0 };
  for (const slot of Object.values<any>(areas.soulSeals.slots)) Object.assign(slot, { lv: 99, raise: 99 });
  for (const { id, datas } of rowsOf('SuitData')) areas.posters[id] = datas.map((_, place) => place + 1);
  // Follows `nextItemId` up to the item that has no successor.
  const best = (id: number): number => {
    const next = rowOf('ItemUpgradeData', id)?.nextItemId;
    return next ? best(next) : id;
  };
  // Worn equipment is keyed from 0 and rebirth pieces from 1: slot 0 fills `worn[0]` from item
  // 3001 and `rebirth[1]` from item 3101.
  for (let slot = 0; slot < 8; slot++) {
    areas.godArms[slot].isOpen = true;
    areas.equipment.worn[slot] = { id: best(3001 + slot), extra: '' };
    areas.rebirth[slot + 1] = { piece: { id: best(3101 + slot), extra: '' }, atts: [], drawn: [] };
  }
  expect(await sold()).toEqual([]);
});

test("sends the market's offers in less than 60 ms", async () => {
  const times: number[] = [];
  for (let round = 0; round < 5; round++) {
    const start = workTime();
    Player.in!.hall.getMarketList();
    await settle();
    times.push(workTime() - start);
  }
  // Only the fastest run counts, because the first ones include the compilation of the code.
  expect(Math.min(...times)).toBeLessThan(60);
});

test("doesn't sell the items of an activity that the player has completed", async () => {
  const [player] = game.world.players;
  const [pass, moonstone, order] = [291, 61, 6401];
  // Activity offers are only listed while the activity is running and its feature is open to the
  // player.
  openAll(player);
  const left = async () => {
    Player.in!.hall.getMarketList();
    await settle();
    return [pass, moonstone, order].filter(id => shop().getMarketItemInfo(id)!.personalLimit);
  };
  expect(await left()).toEqual([pass, moonstone, order]);
  const [plan] = runningOf(player, 17);
  const [wishes] = runningOf(player, 22);
  Player.in!.hall.getPlanKillOperInfo(plan.names[0]);
  Player.in!.hall.getWishDrawOperInfo(wishes.names[0]);
  await settle();
  // Sets only the field that marks completion, and leaves the rest of the activity's state as it
  // is.
  Object.assign(
    ownIn(player, plan, () => ({})),
    { level: plan.config.datas.at(-1).lv },
  );
  Object.assign(
    ownIn(player, wishes, () => ({})),
    { count: wishes.config.limitNum },
  );
  player.props.planId = rowsOf('PlanBData').at(-1)!.id;
  (player.character.areas as any).plan.isOver = true;
  // The offers must still be listed, with a limit of 0; a missing one would make `left` throw.
  expect(await left()).toEqual([]);
});
