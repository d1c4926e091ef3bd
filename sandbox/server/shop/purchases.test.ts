/*
 * Tests purchases by sending requests through the client's own controllers and then comparing what
 * the client shows with the server's player data. `fight` holds the world shared by the helpers,
 * and `server()` looks up its first player again on every call. A purchase for real money takes
 * two steps: the request places an order, and `payNext` pays it under its number. Purchases for
 * ingots take effect without a payment. After each request or clock change a test has to settle
 * before it checks, since the answers arrive only while the fight plays.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { OneYuanCon } from '#features/shop/bargains/OneYuanCon';
import { OpenGift } from '#features/shop/bargains/OpenGift';
import '#features/shop/funds/FundCon';
import '#player/payment/PlatformUtils';
import '#player/vip/VipManager';
import { Prompt } from '#framework/prompts/Prompt';
import '#player/bag/BagItems';
import '#player/items/index';
import { Player } from '#player/Player';
import { UI } from '#ui/UI';
import { countOf } from '../bag';
import { moveClock, now } from '../clock';
import { Fight } from '../core/fight.testing';
import { openAll } from '../functions';
import { payOrder } from './payment';

// Purchases for real money. The client's requests go to the real handlers of the sandbox.

const DAY = 86_400_000;
const ORE = 101;

let fight: Fight;
let order: number;
const server = () => fight.world.players[0];
const settle = () => fight.play(1.5);
/**
 * Order IDs consist of the player's ID and a running number. The counter is raised first, so the
 * first call pays order 1. It counts payments, not requests, so tests with refused requests must
 * keep it in step with the orders that really exist.
 */
const payNext = async () => {
  payOrder(fight.world, `${Player.in!.rid}-${++order}`);
  await settle();
};
const daysPass = async (days: number) => {
  moveClock(server(), days * DAY);
  await settle();
};
/**
 * Shows that a result was kept by the server and is sent again on joining, rather than just
 * remembered by the client.
 */
const reconnect = async () => {
  fight.disconnect();
  await fight.connect();
  await settle();
};

beforeEach(async () => {
  order = 0;
  fight = await Fight.start();
  // The client's call to the payment platform does nothing here, so money arrives only through
  // `payOrder`.
  vi.stubGlobal('sdk_buyGoods', () => {});
  vi.spyOn(UI.in, 'openUI').mockReturnValue();
  // Answers yes to every question.
  vi.spyOn(Prompt, 'confirm').mockImplementation((...values: any[]) => values[3]?.());
  // The level and ingots are starting values for the numbers below: at level 30, the level fund
  // has exactly the tiers 20 and 30 ready.
  Object.assign(server().props, { level: 30, ingot: 10_000 });
  openAll(server());
  await settle();
});

afterEach(() => {
  fight.end();
  vi.unstubAllGlobals();
  expect(fight.faults).toEqual([]);
});

test('sells each weekly offer once, and the bundle only to players who have bought no single offer', async () => {
  const offers = () => OneYuanCon.in!;
  // `flatMap` drops the empty arrays, so only the IDs of offers with a status other than 0 remain.
  const bought = () => offers().oneYuanInfoArr.flatMap(({ id, status }) => (status ? id : []));
  expect(offers().getLeastViewFuncId()).toBe(70_060);
  // Both orders are placed before either is paid, so the server can't refuse the second one as
  // already bought.
  offers().oneYuanBuy(101);
  offers().oneYuanBuy(101);
  await settle();
  const { ingot } = server().props;
  const ores = countOf(server(), ORE);
  // Returns how often the offer was delivered. The offer contains 20 ores. Rounding down ignores the ores that monsters
  // drop.
  const times = () => Math.floor((countOf(server(), ORE) - ores) / 20);
  await payNext();
  expect([bought(), times(), server().props.ingot]).toEqual([[101], 1, ingot]);
  // The offer was already bought, so its second payment gives ingots.
  await payNext();
  expect([times(), server().props.ingot]).toEqual([1, ingot + 10]);
  // None of these may add to the bought offers. 104 is requested in two ways, as an offer and as
  // ordinary goods, so that the rule can't be bypassed by the second.
  for (const id of [101, 104, 999]) Player.in!.hall.oneYuanBuy(id);
  Player.in!.hall.buyGoods(104);
  await settle();
  await payNext();
  expect(bought()).toEqual([101]);
  await reconnect();
  expect(bought()).toEqual([101]);
  offers().oneYuanBuy(102);
  await settle();
  await daysPass(7);
  expect(bought()).toEqual([]);
  // The order is from last week, so this week's offers stay available.
  const { rechargeMoneyTotal } = server().props;
  // `payNext` adds 1 first, so this pays order 3, the one for offer 102.
  order = 2;
  await payNext();
  expect(server().props.rechargeMoneyTotal).toBeGreaterThan(rechargeMoneyTotal);
  expect(bought()).toEqual([]);
  expect(offers().getInfoById(102)!.closeTime).toBeGreaterThan(now(server()));
});

test('sells a pack only on its day, and gives one of its rewards on each day from then on', async () => {
  const gifts = () => OpenGift.in!;
  // The tens of the ID select the type: 11 and 12 belong to type 1, 21 to type 2. The result is
  // the pack's status followed by the status of its gifts for days 1 to 3.
  const states = (id: number) => {
    const pack = gifts()
      .getTypeList(Math.floor(id / 10))
      .find(each => each.id === id)!;
    return [pack.status, ...[1, 2, 3].map(day => pack.getGiftItem(day)!.status)];
  };
  const { ingot } = server().props;
  for (const id of [11, 11, 12, 21]) Player.in!.hall.openGiftBuy(id);
  // The gift for day 2 isn't due yet, so its status must stay 0.
  Player.in!.hall.openGiftReceiveGift(11, 2);
  await settle();
  expect([states(11), states(12), ingot - server().props.ingot]).toEqual([[3, 1, 0, 0], [1, 0, 0, 0], 88]);
  gifts().openGiftReceiveGift(11, 1);
  gifts().openGiftReceiveGift(11, 1);
  await settle();
  expect([states(11), gifts().checkDayHasRed(1), gifts().getDayList().length]).toEqual([
    [3, 2, 0, 0],
    false,
    1,
  ]);
  // On the next day, the second gift of pack 11 becomes ready (1), the unbought pack 12 changes
  // from 1 to 4, and pack 21 goes on sale.
  await daysPass(1);
  expect([states(11), states(12), states(21)]).toEqual([
    [3, 2, 1, 0],
    [4, 0, 0, 0],
    [1, 0, 0, 0],
  ]);
  expect([
    gifts().checkDayHasRed(1),
    gifts()
      .getDayList()
      .map(({ day }) => day),
  ]).toEqual([true, [1, 2]]);
});

test('sells the level fund once, and pays for levels reached before and after the purchase', async () => {
  const funds = () => Player.in!.fundController!;
  const ready = () => funds().levelFund!.list.flatMap(({ level, status }) => (status === 1 ? level : []));
  // Level 20 is reached, but the fund isn't bought, so this claim must have no effect.
  Player.in!.hall.claimLevelFund(20);
  funds().buyLevelFund();
  await settle();
  expect([Player.in!.levelFundBought, ready()]).toEqual([false, []]);
  await payNext();
  expect([Player.in!.levelFundBought, ready()]).toEqual([true, [20, 30]]);
  server().props.level = 52;
  await settle();
  expect(ready()).toEqual([20, 30, 40, 50]);
  const { ingot } = server().props;
  // Only the first request pays, 120 ingots in all: the second is a repeat, level 60 isn't reached
  // at 52, and 21 isn't a tier.
  for (const level of [20, 20, 60, 21]) Player.in!.hall.claimLevelFund(level);
  Player.in!.hall.buyLevelFund();
  await settle();
  await reconnect();
  expect([server().props.ingot - ingot, ready()]).toEqual([120, [30, 40, 50]]);
});

test('pays out an investment fund every day, and sells it again after the last payout', async () => {
  const fund = () => Player.in!.fundController!.getInfoById(1002)!;
  const states = () => [1, 2, 7].map(day => fund().getSubInfo(day)!.status);
  // Requests all seven days regardless of their state, so the server has to skip those that aren't
  // due or are already claimed.
  const claimAll = async () => {
    for (let day = 1; day <= 7; day++) Player.in!.hall.claimInvestFund(1002, day);
    await settle();
  };
  const { ingot } = server().props;
  const gain = () => server().props.ingot - ingot;
  // Fund 1001 requires a VIP level that the player doesn't have.
  for (const id of [1001, 1002, 1002]) Player.in!.hall.buyInvestFund(id);
  await settle();
  expect([gain(), fund().buyStatus, states()]).toEqual([-300, 2, [1, 0, 0]]);
  await claimAll();
  expect([gain(), states()]).toEqual([-240, [2, 0, 0]]);
  await daysPass(8);
  expect([fund().buyStatus, states()]).toEqual([2, [2, 1, 1]]);
  await claimAll();
  // Each day pays 60 ingots, as the change from -300 to -240 showed. Seven days give 420, less the
  // price of 300 leaves 120.
  expect(gain()).toBe(120);
  expect([fund().buyStatus, states()]).toEqual([1, [0, 0, 0]]);
});
