/*
 * Runs orders and payments end to end: the client's `VipManager` asks for goods, the server
 * creates an order, and the stubbed `sdk_buyGoods` records what would reach the host page. The
 * tests then confirm recorded orders through `payOrder`, as the host page does, and compare the
 * player's purse before and after. Time moves through fake timers, which `settle` and `order`
 * advance.
 */
import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import '#player/payment/PlatformUtils';
import '#player/vip/VipManager';
import { use } from '#platform/core/classes';
import { Player } from '#player/Player';
import { Fight } from '../core/fight.testing';
import { World } from '../core/World';
import { payOrder } from './payment';

let game: Fight;
let orders: { txid: string; price: number }[];

const settle = () => vi.advanceTimersByTimeAsync(100);

beforeEach(async () => {
  orders = [];
  vi.stubGlobal('sdk_buyGoods', (order: (typeof orders)[0]) => orders.push(order));
  game = await Fight.start();
  await settle();
});
afterEach(() => {
  expect(game.faults).toEqual([]);
  game.end();
  vi.unstubAllGlobals();
});

/** Orders goods, and waits until the client can open the next payment dialog. */
const order = async () => {
  use('VipManager')!.buyGoods(1);
  await vi.advanceTimersByTimeAsync(5100);
};

const purse = () => {
  const { ingot, vipLevel, vipPoint } = Player.in!;
  return { ingot, vipLevel, vipPoint };
};

test('delivers a payment once, even if it arrives while the player is offline', async () => {
  const { ingot } = purse();
  use('VipManager')!.buyGoods(999);
  await order();
  expect(orders.map(({ price }) => price)).toEqual([60]);
  const [{ txid }] = orders;
  // The first call takes the order out of `open`, so the second finds nothing left to pay. `1-x`
  // was never an open order.
  expect([payOrder(game.world, txid), payOrder(game.world, txid), payOrder(game.world, '1-x')]).toEqual([
    true,
    false,
    false,
  ]);
  await settle();
  // The first purchase gives twice the ingots.
  expect(purse()).toEqual({ ingot: ingot + 120, vipLevel: 1, vipPoint: 60 });
  expect(use('VipManager')!.rechargeListMap.get(1)).toBe(1);

  await order();
  game.disconnect();
  await settle();
  // The player is offline, so the order waits in `paid` until the next join delivers it at the
  // normal rate: 120 + 60 = 180 ingots.
  expect(payOrder(game.world, orders[1].txid)).toBe(true);
  await game.connect();
  await settle();
  expect(purse()).toEqual({ ingot: ingot + 180, vipLevel: 1, vipPoint: 120 });
  // Delivery empties `paid`, so another join must add nothing.
  game.disconnect();
  await game.connect();
  await settle();
  expect(purse().ingot).toBe(ingot + 180);
});

test('cancels an unpaid order after 20 newer ones', async () => {
  for (let time = 0; time < 21; time++) await order();
  // The 21st order pushes the first one out of `open`; the other 20 can still be paid.
  expect(orders.map(({ txid }) => payOrder(game.world, txid))).toEqual([false, ...Array(20).fill(true)]);
});

test('saves a payment before confirming it', () => {
  const folder = mkdtempSync(join(tmpdir(), 'payment-'));
  const world = new World({ schema: game.world.schema, folder, log: line => expect.unreachable(line) });
  // Nobody is online in this world, so `payOrder` can't deliver, and the payment must appear in
  // the file as still waiting.
  const character = { rid: 7, account: 'a', svrId: 1, props: {}, areas: { orders: { open: { '7-1': 1 } } } };
  world.characters.set(7, character);
  expect(payOrder(world, '7-1')).toBe(true);
  const saved = JSON.parse(readFileSync(join(folder, 'world.json'), 'utf8'));
  expect(saved.state.characters[0].areas.orders).toMatchObject({
    open: {},
    paid: [{ txid: '7-1', goodsId: 1 }],
  });
  world.close();
  rmSync(folder, { recursive: true });
});

test('sells the gift of each VIP level once', async () => {
  use('VipManager')!.buyGoods(2);
  await settle();
  payOrder(game.world, orders[0].txid);
  await settle();
  // Read after the delivery, so that the difference of 30 shows only the gifts: one sale for five
  // requests.
  const { ingot } = purse();
  const hall = Player.in!.hall;
  for (const level of [1, 1, 9, 0, -1]) hall.getVipPrize(level);
  await settle();
  expect(purse().ingot).toBe(ingot - 30);
  expect([1, 2, 9].map(level => use('VipManager')!.getVipData(level)!.state)).toEqual([2, 1, 0]);
});
