/*
 * Plays the festival's activities through their windows, and compares what the windows show with
 * what the player owns. `playGame` is called once for the whole file, so the tests measure gains
 * and costs from values read beforehand. The order of the tests counts as well: one of them moves
 * the clock three days ahead for those that follow.
 */
import { expect, test } from 'vitest';
import { use } from '#platform/core/classes';
import { pass } from '#platform/core/testing';
import { NewFunction } from '#player/functions/NewFunction';
import { shown } from '#sandbox/inspect';
import { countOf, give } from '#sandbox/server/bag';
import { moveClock } from '#sandbox/server/clock';
import { agreeToAll, open, payNext, player, playGame, tap } from '#sandbox/wholeGame.testing';

// Runs the client and its server in one process, and taps real buttons.

const DAY = 86_400_000;
const COUPON = 6402;
const WISHES = 124;
const PACKS = 70_055;

/**
 * Resolves to undefined if the window doesn't show a part of that class.
 */
const page = async (index: number, className: string): Promise<any> => {
  const view = await open('TimeLimitView', `1000:${index}`);
  return [...shown(view)].find(each => each.constructor.name === className);
};

// The game starts on a Thursday. The player has missed the sign-ins for Monday to Wednesday, and can't sign in for the
// following days yet.
playGame({ level: 20, ingot: 10_000, bindIngot: 1000 }, new Date('2026-03-05T10:20:00Z'));
const told = agreeToAll();

test('signs in for today for free and for a missed day at a price, but not for a later day', async () => {
  const view = await open('ElevenLoginView');
  // Days count from 1 and renderers from 0, so day 4, the Thursday, is renderer 3.
  const day = (number: number) => view.itemList.rendererAt(number - 1);
  const states = () => [1, 3, 4, 5].map(number => day(number).currentState);
  expect(states()).toEqual(['mend', 'mend', 'can', 'none']);
  const { bindIngot } = player().props;
  // The second tap on day 4 and the tap on day 5 must have no effect, and the balance stays the
  // same.
  for (const number of [4, 4, 5]) await tap(day(number).signBtn);
  expect([states(), player().props.bindIngot]).toEqual([['mend', 'mend', 'has', 'none'], bindIngot]);
  // Day 3 was missed, so this tap leads to a payment of 20, which `agreeToAll` accepts.
  await tap(day(3).signBtn);
  expect([states(), player().props.bindIngot]).toEqual([['mend', 'has', 'has', 'none'], bindIngot - 20]);
});

test('opens the red packet of the sign-in activity once, and adds a line to its log', async () => {
  const view = await open('ElevenLoginView');
  const { bindIngot, name } = player().props;
  const { length } = view.logList.collection;
  await tap(view.redBagBtn);
  const gained = player().props.bindIngot - bindIngot;
  expect([gained > 0, view.effectGrp.visible]).toEqual([true, true]);
  await pass(1000);
  await tap(view.rect);
  // The new line of the log stands at the index that equals the earlier length.
  const isOver = [
    !view.effectGrp.visible,
    !view.redBagBtn.enabled,
    view.logList.collection.itemAt(length).name === name,
  ];
  expect(isOver).toEqual([true, true, true]);
  // Neither a repeated acceptance nor another request may pay out again. The packet already counts
  // as opened, so the request ends in a message on the client.
  player().client.onContinuousLoginReceiveRedPackets(100, 0, []);
  use('ContinueLoginCon')!.continuousLoginReceiveRedPackets(100);
  await pass(400);
  expect(player().props.bindIngot - bindIngot).toBe(gained);
});

test('hides the item of a day without a gift', async () => {
  const row = (await open('ElevenLoginView')).itemList.rendererAt(0);
  expect(row.singleItemView.visible).toBe(true);
  // Inherits from the real day and overrides `get_items` alone, so the shared record stays
  // unchanged.
  row.data = Object.create(row.data, { get_items: { value: () => [] } });
  expect(row.singleItemView.visible).toBe(false);
});

test('a coupon lowers the price of the gift pack and is used up', async () => {
  const view = await open('DoubleElevenGiftView');
  expect([view.leftBuyBtn.label, view.rightBuyBtn.label]).toEqual(['1元购买', '648元购买']);
  give(player(), [{ id: COUPON, num: 1 }]);
  await pass(600);
  // Only the displayed price depends on the check box. The server always uses the coupon.
  await tap(view.checkBox);
  expect([view.rightBuyBtn.label, view.checkBox.visible]).toEqual(['328元购买', true]);
  await tap(view.rightBuyBtn);
  // Read before paying: the total then grows by 3280, ten times the reduced price of 328. The full
  // price would add 6480.
  const { rechargeIngotTotal } = player().props;
  await payNext();
  expect([
    view.rightBuyBtn.label,
    countOf(player(), COUPON),
    player().props.rechargeIngotTotal - rechargeIngotTotal,
  ]).toEqual(['已购买', 0, 3280]);
});

test('removes the tab of a surprise pack that ends while the player looks at another one', async () => {
  const { tabBar } = await open('SurpriseTimeView');
  await tap(tabBar.rendererAt(1));
  const [first, second] = use('SurpriseTimeCon')!.tabBarInfoArr;
  const { endTime } = first;
  // The first pack ends, so the second moves from index 1 to 0. The selection has to follow the
  // pack, not the index.
  first.set_endTime(1);
  expect([tabBar.elementCount, tabBar.selectedItem]).toEqual([1, second]);
  // The next test needs both packs again.
  first.set_endTime(endTime);
});

test('sells a pack, gives another one for free after a recharge, and removes the tabs of packs that have ended', async () => {
  const packs = use('SurpriseTimeCon')!;
  const names = () => packs.tabBarInfoArr.map(({ name }) => name);
  const view = await open('SurpriseTimeView');
  expect(names()).toEqual(['奇遇礼包', '知音礼包']);
  const { ingot } = player().props;
  await tap(view.buyBtn);
  // The pack leaves the list at once, but the window still shows it, now as bought.
  expect([player().props.ingot - ingot, view.buyBtn.label, names()]).toEqual([-60, '已购买', ['知音礼包']]);
  packs.buySurpriseTime(101);
  await pass(400);
  expect(player().props.ingot - ingot).toBe(-60);

  await tap(view.tabBar.rendererAt(1));
  expect(view.buyBtn.label).toBe('领取');
  moveClock(player(), 3 * DAY);
  await pass(2500);
  expect([names(), NewFunction.isShow(PACKS), view.tabBar.elementCount]).toEqual([[], false, 0]);
});

test('signs in for a festival day, exchanges coupons for a wish, and gives the rewards of a group purchase', async () => {
  // The sign-in activity still has a reward to claim while the window shows the page with the wish.
  await page(10, 'FestivalPromiseStackView');
  expect(use('TimeLimitCon')!.recordOf(1000, 5).hasReward()).toBe(true);
  const attendance = await page(5, 'FestivalAttendanceStackView');
  const held = countOf(player(), WISHES);
  // The second tap must not give a second reward: the gain is 5, not 10.
  for (const _ of 'ab') await tap(attendance.getBtn);
  expect(countOf(player(), WISHES) - held).toBe(5);

  const wish = await page(10, 'FestivalPromiseStackView');
  // Drops earlier messages, so that the next check sees the message of this tap alone.
  told.length = 0;
  await tap(wish.getBtn);
  expect([countOf(player(), WISHES), told]).toEqual([held + 5, ['common_material_num_not_enough']]);
  // A wish costs 10: `held + 5` was too few, and 5 more make `held + 10`, which leaves `held`
  // after the exchange.
  give(player(), [{ id: WISHES, num: 5 }]);
  await pass(400);
  await tap(wish.getBtn);
  expect(countOf(player(), WISHES)).toBe(held);

  const purchase = await page(3, 'GroupPurchaseStackView');
  const row = (place: number) => purchase.itemList.rendererAt(place);
  const marks = (place: number) => [row(place).getBtn.visible, row(place).markImg.visible];
  expect([0, 1, 2].map(marks)).toEqual([
    [true, false],
    [true, false],
    [true, false],
  ]);
  await tap(row(0).getBtn);
  // Claiming swaps the button for the mark.
  expect(marks(0)).toEqual([false, true]);
});
