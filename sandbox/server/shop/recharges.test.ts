/*
 * Tests the rewards that depend on payments: the offers for a first payment, the tiers for a day's
 * total, and an activity for single payments. `buy` goes through the whole path from the client's
 * request to the paid order, and the tests then read the client's controllers, the bag or the
 * mails. The last two tests split that path and move the clock in between, because a payment
 * counts for the time of its order, not of its arrival. `order` must stay in step with the orders
 * that the server creates.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import '#player/payment/PlatformUtils';
import { DailyChargeCon } from '#features/shop/recharges/DailyChargeCon';
import { FirstChargeCon } from '#player/payment/FirstChargeCon';
import '#player/vip/VipManager';
import '#player/bag/BagItems';
import '#player/items/index';
import { Player } from '#player/Player';
import { UI } from '#ui/UI';
import { allOf } from '../activities/running';
import { countOf } from '../bag';
import { moveClock, now } from '../clock';
import { Fight } from '../core/fight.testing';
import { openAll, setFunction } from '../functions';
import { payOrder } from './payment';

// Rewards for payments. The client's requests go to the real handlers of the sandbox.

const DAY = 86_400_000;
const [SMALL, LARGE, MONTH_CARD] = [1, 4, 21];
const [FIRST, SECOND] = [1, 3];
const PACT = 516;
/** Type of the activity that rewards the largest single payment. */
const SINGLE = 21;

let fight: Fight;
let order: number;
const server = () => fight.world.players[0];
const settle = () => fight.play(1.5);
/**
 * The first settle lets the server create the order, which has to exist before `payOrder` can name
 * it.
 */
const buy = async (goodsId: number) => {
  const { hall, rid } = Player.in!;
  hall.buyGoods(goodsId);
  await settle();
  payOrder(fight.world, `${rid}-${++order}`);
  await settle();
};

beforeEach(async () => {
  order = 0;
  fight = await Fight.start();
  vi.stubGlobal('sdk_buyGoods', () => {});
  vi.spyOn(UI.in, 'openUI').mockReturnValue();
  server().props.level = 40;
  openAll(server());
  await settle();
});

afterEach(() => {
  fight.end();
  vi.unstubAllGlobals();
  expect(fight.faults).toEqual([]);
});

test('gives the reward for the first payment once, and has another offer a week later', async () => {
  // The states are 0 for not available, 1 for sale, 2 for bought and 3 for taken.
  const states = () => FirstChargeCon.in!.infoArr.map(({ status }) => status);
  const claim = async (...ids: number[]) => {
    for (const id of ids) Player.in!.hall.claimFirstRechargeReward(id);
    await settle();
  };
  expect([FirstChargeCon.in!.curInfo?.id, states()]).toEqual([FIRST, [1, 0]]);
  // There was no payment yet. The month card doesn't count as a first payment.
  await claim(FIRST);
  await buy(MONTH_CARD);
  expect(states()).toEqual([1, 0]);
  await buy(SMALL);
  expect(states()).toEqual([2, 0]);
  // The repeated claim and the one for the offer that wasn't bought must give nothing, so the bag
  // holds a single item.
  await claim(FIRST, FIRST, SECOND);
  expect([states(), countOf(server(), PACT)]).toEqual([[3, 0], 1]);
  moveClock(server(), 7 * DAY);
  await settle();
  expect([FirstChargeCon.in!.curInfo?.id, states()]).toEqual([SECOND, [3, 1]]);
});

test("gives the reward for the first payment even if its icon isn't shown yet", async () => {
  // The setup opened all functions, so this one has to be closed again before the payment.
  setFunction(server(), 71_010, 0);
  await buy(SMALL);
  Player.in!.hall.claimFirstRechargeReward(FIRST);
  await settle();
  expect(countOf(server(), PACT)).toBe(1);
});

test('adds up the payments of a day, gives each reward once, and starts again at 0 on the next day', async () => {
  const daily = () => DailyChargeCon.in!;
  const states = () => daily().curDailyRechargeInfo!.dailyRechargeTabBarInfoArr.map(({ status }) => status);
  // Kept to show that the next day uses a different list of tiers.
  const { id } = daily();
  await buy(SMALL);
  expect([daily().ingotCount, states()]).toEqual([60, [1, 0, 0]]);
  // Adds 980 to the 60 of the small payment. The total of 1040 reaches all three tiers.
  await buy(LARGE);
  expect([daily().ingotCount, states()]).toEqual([1040, [1, 1, 1]]);
  const { gold } = server().props;
  // Tier 1 pays once despite two requests, and index 9 matches no tier. The 72,000 gold is the sum
  // of tiers 1 and 2.
  for (const index of [1, 1, 2, 9]) Player.in!.hall.claimDailyRechargeReward(index);
  await settle();
  expect([states(), server().props.gold - gold]).toEqual([[2, 2, 1], 72_000]);
  fight.disconnect();
  await fight.connect();
  await settle();
  expect([daily().ingotCount, states()]).toEqual([1040, [2, 2, 1]]);
  moveClock(server(), DAY);
  await settle();
  expect([daily().id === id, daily().ingotCount, states()]).toEqual([false, 0, [0, 0, 0]]);
});

test('counts a payment for an offer that was open at the time of the order', async () => {
  // Orders 6 seconds before `end` and pays after the clock has moved on by 10 seconds, so the
  // payment arrives at least 4 seconds too late. `end` is in milliseconds, while the callers'
  // values are in seconds.
  const pay = async (end: number, goodsId: number) => {
    moveClock(server(), end - now(server()) - 6000);
    await settle();
    Player.in!.hall.buyGoods(goodsId);
    await settle();
    moveClock(server(), 10_000);
    await settle();
    payOrder(fight.world, `${Player.in!.rid}-${++order}`);
    await settle();
  };
  const { infoArr } = FirstChargeCon.in!;
  await pay(infoArr[0].closeTime * 1000, SMALL);
  expect([FirstChargeCon.in!.curInfo?.id, infoArr.map(({ status }) => status)]).toEqual([SECOND, [2, 1]]);

  const [single] = allOf(server(), SINGLE);
  const { mails } = server().character.areas.mail as { mails: { title: string }[] };
  const letters = () => mails.filter(({ title }) => title.endsWith(single.label)).length;
  await pay(single.end * 1000, LARGE);
  // One mail is for the small payment, the other one for the large payment.
  expect(letters()).toBe(2);
  // Joining again must not send the same mails a second time.
  fight.disconnect();
  await fight.connect();
  await settle();
  expect(letters()).toBe(2);
});

test('counts a payment for the day on which it was ordered', async () => {
  const daily = () => DailyChargeCon.in!;
  // Moves to 6 seconds before midnight in UTC+8. At 20:00 there, 72,000,000 ms of the day have
  // passed, so the clock moves by 86,400,000 - 72,000,000 - 6000 = 14,394,000 ms, to 23:59:54.
  moveClock(server(), DAY - ((now(server()) + 8 * 3_600_000) % DAY) - 6000);
  await settle();
  Player.in!.hall.buyGoods(SMALL);
  await settle();
  moveClock(server(), 10_000);
  await settle();
  payOrder(fight.world, `${Player.in!.rid}-${++order}`);
  await settle();
  // The late payment raises the total and the new day's starting value alike, so their difference
  // stays 0. It counts for the former day instead, whose reached tier is sent by mail.
  expect(daily().ingotCount).toBe(0);
  const { mails } = server().character.areas.mail as { mails: { title: string }[] };
  expect(mails.filter(({ title }) => title === '每日充值')).toHaveLength(1);
});
