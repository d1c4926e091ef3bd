/*
 * Tests rewards that depend mainly on time: sign-ins, online time, login days, the month card,
 * gold exchanges and offline income. The tests move the server's clock, let the fight play, and
 * compare the client's view with the server's data. Many requests are sent twice or too early on
 * purpose, so the expected totals also prove that the extra ones had no effect. Rewards left
 * unclaimed at the end of their period are looked up in the player's mails.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import '#player/payment/PlatformUtils';
import '#features/shop/welfare/PlayerRound';
import { Welfarehall } from '#features/shop/welfare/Welfarehall';
import '#player/bag/BagItems';
import '#player/items/index';
import { Player } from '#player/Player';
import { UI } from '#ui/UI';
import { countOf, give } from '../bag';
import { moveClock } from '../clock';
import { Fight } from '../core/fight.testing';
import { openAll } from '../functions';
import { payOrder } from './payment';

// Free rewards. The client's requests go to the real handlers of the sandbox.

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;
const [MONTH_CARD, VOUCHER] = [21, 130];

let fight: Fight;
const server = () => fight.world.players[0];
const hall = () => Welfarehall.in!;
const settle = () => fight.play(1.5);
/**
 * Settling after the jump lets the server handle a change of day and the client receive the new
 * state.
 */
const passes = async (ms: number) => {
  moveClock(server(), ms);
  await settle();
};

beforeEach(async () => {
  fight = await Fight.start();
  vi.spyOn(UI.in, 'openUI').mockReturnValue();
  // Later totals build on these 1000 ingots, such as 1300 after buying a month card and 960 after
  // two exchanges.
  Object.assign(server().props, { level: 40, ingot: 1000 });
  openAll(server());
  await settle();
});

afterEach(() => {
  fight.end();
  expect(fight.faults).toEqual([]);
});

test('allows one sign-in per day, gives an additional reward for three sign-ins, and starts again each month', async () => {
  const days = () => hall().getSignInListMonth().length;
  const states = () => [Player.in!.signDay, Player.in!.pileReward, hall().checkDaySignInRedTip(2)];
  // Four sign-up requests go out on the same day, two through the window's controller and two
  // directly, but `signDay` must end at 1.
  hall().signUp(1, 2);
  hall().signUp(1, 1);
  for (const _ of 'ab') Player.in!.hall.signUp();
  Player.in!.hall.reqSignGetPileReward();
  await settle();
  expect([days(), states()]).toEqual([31, [1, 0, false]]);
  await passes(DAY);
  expect(states()).toEqual([1, 0, true]);
  // Sets the count directly instead of playing through more days. Three sign-ins make the first
  // additional reward due, and after it the next one is for seven.
  server().props.signDay = 3;
  for (const _ of 'ab') hall().reqSignGetPileReward();
  await settle();
  expect([states(), hall().returnCumulativeSignInItem()?.addNum]).toEqual([[3, 1, false], 7]);
  // The reward for seven sign-ins isn't claimed, so it is sent by mail.
  server().props.signDay = 7;
  await passes(28 * DAY);
  expect([days(), states()]).toEqual([30, [0, 0, false]]);
  const { mails } = server().character.areas.mail as { mails: { title: string }[] };
  expect(mails.filter(({ title }) => title === '累计签到奖励')).toHaveLength(1);
});

test('gives the rewards for online time, and those at certain times of day, only once', async () => {
  // For online rewards, 0 means not ready and 1 ready. For supplies, 1 can be claimed, 2 is
  // claimed and 3 is outside its time.
  const online = () => hall().returnOnlineRewardListItem()!;
  const supplies = () => hall().dailySupplyItemInfoArr.map(({ status }) => status);
  // The test starts in the evening, when the third daily supply can be claimed.
  expect([online().status, supplies()]).toEqual([0, [3, 3, 1]]);
  await passes(6 * MINUTE);
  expect([online().status, Math.floor(hall().curTotalTime() / 60)]).toEqual([1, 6]);
  const elixirs = countOf(server(), 201);
  for (const _ of 'ab') Player.in!.hall.getOnlineRewardPrize(1);
  // Supply 1 is closed at this hour and the second request for 3 is a repeat, so only one supply
  // is delivered.
  for (const id of [1, 3, 3]) Player.in!.hall.reqDayTimingGetRewar(id);
  await settle();
  expect([online().id, online().status, countOf(server(), 201) - elixirs]).toEqual([2, 0, 2]);
  expect([supplies(), countOf(server(), 102)]).toEqual([[3, 3, 2], 5]);
  // Leads from the evening past midnight into the time of the second supply. The new day also puts
  // the first online reward back on offer.
  await passes(18 * HOUR);
  expect([online().id, online().status, supplies()]).toEqual([1, 0, [3, 1, 3]]);
  await passes(DAY);
  expect([online().status, Math.floor(hall().curTotalTime() / 60)]).toEqual([0, 0]);
});

test.each([
  ['online', [101, 12, 202], () => passes(DAY)],
  [
    'offline',
    [101],
    async () => {
      fight.disconnect();
      await settle();
      // The player has left the world, so `server()` would find nobody. The clock is moved through
      // the world instead.
      moveClock({ world: fight.world }, 2 * DAY);
      await fight.connect();
      await settle();
    },
  ],
])(
  'sends unclaimed rewards for time online by mail at the end of the day if the player is %s',
  async (_, items, end) => {
    // More than one reward is due after 16 minutes. The first is claimed, so it must be missing
    // from the mail. A player who stays online until midnight earns further rewards, which is why
    // that case expects three items and the offline case one.
    await passes(16 * MINUTE);
    Player.in!.hall.getOnlineRewardPrize(1);
    await settle();
    await end();
    const { mails } = server().character.areas.mail as {
      mails: { title: string; items: { id: number }[] }[];
    };
    const letters = mails.filter(({ title }) => title === '在线奖励');
    expect(letters.map(letter => letter.items.map(({ id }) => id))).toEqual([items]);
  },
);

test('gives the rewards for login days, levels and gift codes only once', async () => {
  const logins = () => hall().dailyLoginItemInfoArr.map(({ id, status }) => [id, status]);
  // Day 2 isn't reached yet, and day 1 is requested twice. The claimed day then moves to the end
  // of the list.
  for (const id of [2, 1, 1]) Player.in!.hall.reqSeventDayLoginGetRewar(id);
  await settle();
  expect([logins()[0], logins().at(-1), hall().getResObj()?.day]).toEqual([[2, 0], [1, 2], 2]);
  await passes(DAY);
  expect(logins()[0]).toEqual([2, 1]);

  const gold = server().props.gold;
  // Gift 150 needs level 50, but the player has level 40. The 5000 gold comes from gift 1 alone,
  // paid once.
  for (const id of [1, 1, 150]) hall().receiveLevelGiftPrize(id);
  await settle();
  const [first] = hall().viewGetLevelGiftList();
  expect([server().props.gold - gold, first.id, hall().checkLevelGiftClaim(150)]).toEqual([5000, 2, false]);

  const jade = server().props.bindIngot;
  // Only one of the four requests may pay. `constructor` is a property that ordinary JavaScript
  // objects inherit, so a careless lookup by code would find something for it.
  for (const code of ['落霞孤鹜', '落霞孤鹜', ' 落霞孤鹜', 'constructor']) hall().useGift(code);
  await settle();
  expect(server().props.bindIngot - jade).toBe(50);

  // Old saved data contains the ID 5 for the level 50 gift.
  (server().character.areas.welfare as { levels: number[] }).levels.push(5);
  // The list sent after joining must show gift 150 as claimed (2), although the saved data names
  // it 5.
  fight.disconnect();
  await fight.connect();
  await settle();
  expect(
    hall()
      .viewGetLevelGiftList()
      .find(({ id }) => id === 150)?.status,
  ).toBe(2);
});

test('gives daily rewards, more income and more bag space until the month card expires', async () => {
  const buy = async () => {
    const { hall: own, rid } = Player.in!;
    own.buyGoods(MONTH_CARD);
    await settle();
    // Pays orders 1 to 3 on each call, whether or not they exist or were paid before. The second
    // purchase therefore also repeats the payment of the first, which must not count again.
    for (let order = 1; order < 4; order++) payOrder(fight.world, `${rid}-${order}`);
    await settle();
  };
  const round = () => Player.in!.round!;
  const rate = round().excMoneyNum;
  // There is no month card yet, so this claim must give nothing. The 100 bound ingots checked
  // below come from one later claim.
  Player.in!.hall.getMonthCardPrize(2);
  await buy();
  const { ingot } = server().props;
  expect([ingot, hall().hasMonthCard(), round().excMoneyNum]).toEqual([1300, true, 1.2 * rate]);
  for (const _ of 'ab') Player.in!.hall.getMonthCardPrize(2);
  await buy();
  expect([server().props.bindIngot, hall().monthCardInfo.monthCardPrize_m]).toEqual([100, 2]);
  await passes(DAY);
  expect(hall().checkMonthCardRedTip()).toBe(true);
  // Two cards were bought, which last 60 days together. The card is still valid after 1 + 58 = 59
  // days and gone one day later.
  await passes(58 * DAY);
  expect(hall().hasMonthCard()).toBe(true);
  await passes(DAY);
  expect([hall().hasMonthCard(), hall().monthCardInfo.monthCardPrize_m, server().props.monthCard_m]).toEqual([
    false,
    0,
    0,
  ]);
});

test('exchanges vouchers and ingots for gold, and limits the exchanges for ingots per day', async () => {
  const round = Player.in!.round!;
  const { gold } = server().props;
  give(server(), [{ id: VOUCHER, num: 1 }]);
  await settle();
  expect(round.checkItemExchange()).toBe(true);
  expect(round.reqMoneyConversion()).toBe(true);
  await settle();
  // Two of the three requests succeed and cost 40 ingots together, and the third exceeds the daily
  // limit. With the voucher, that makes three exchanges' worth of gold.
  for (const _ of 'abc') Player.in!.hall.reqMoneyConversion();
  await settle();
  expect([server().props.gold - gold, server().props.ingot]).toEqual([3 * round.excMoneyNum, 960]);
  expect([Player.in!.moneyConverTimes, round.reqMoneyConversion(false)]).toEqual([2, false]);
});

test('pays offline rewards for one day at most', async () => {
  // Finds the data passed to the mocked `openUI`, or undefined if the window was never requested.
  const rewards = () =>
    vi.mocked(UI.in.openUI).mock.calls.find(([name]) => name === 'OfflineRewardsView')?.[1];
  const { world } = fight;
  give(server(), [{ id: 4111, num: 2 }]);
  Player.in!.hall.reqAvatarGiftLvUp(41);
  await settle();
  fight.disconnect();
  await settle();
  // Five minutes are too short for a reward, so no window may open.
  moveClock({ world }, 5 * MINUTE);
  await fight.connect();
  await settle();
  expect(rewards()).toBeUndefined();
  fight.disconnect();
  await settle();
  // Reads the gold from the stored character, because the player is offline. Taking it only now
  // keeps gold from earlier play out of the difference.
  const { gold = 0 } = [...world.characters.values()][0].props;
  moveClock({ world }, 3 * DAY);
  await fight.connect();
  await settle();
  // The three days are cut to 24 hours, which count as 8 + 16 / 2 = 16 hours or 960 minutes. At 40
  // gold each that is 38,400, and with the extra 2% it is 39,168.
  const { totalTime, money, items } = rewards() as any;
  // The first 8 hours count fully, the other 16 count half. A talent adds 2%. The window still shows all three days.
  expect([Math.floor(totalTime / 86_400), money, items.length]).toEqual([3, 16 * 60 * 40 * 1.02, 3]);
  expect(server().props.gold - gold).toBe(money);
});
