/*
 * Plays whole scenarios with the activity windows: opens one, selects a tab by its label, taps a
 * button, and compares the player's money, items and properties on the server with what the window
 * shows. `playGame` is called once for the file, and a test can depend on the state that earlier
 * ones leave, so tests that end a single activity start it again. Time matters too: `pass` lets
 * waiting calls and timers run, and `moveClock` jumps towards the end of an activity.
 */
import { expect, test, vi } from 'vitest';
import { Prompt } from '#framework/prompts/Prompt';
import { enter } from '#hud/activities/entries';
import { pass } from '#platform/core/testing';
import { operations } from '#sandbox/content/activities/running';
import { shown, tapOn } from '#sandbox/inspect';
import { allOf } from '#sandbox/server/activities/running';
import { countOf, give } from '#sandbox/server/bag';
import { moveClock, now } from '#sandbox/server/clock';
import { pages } from '#sandbox/server/core/area';
import { order, payOrder } from '#sandbox/server/shop/payment';
import { agreeToAll, player, playGame, tap, within, world } from '#sandbox/wholeGame.testing';
import type { WindowName } from '#ui/registration/views';
import { UI } from '#ui/UI';
import { DynamicPlanView } from '../plans/DynamicPlanView';
import { DynamicRankStackView } from '../ranks/DynamicRankStackView';
import { DiscountActivityItemView } from '../shops/DiscountItemView';
import { ExchangeActivityItemView } from '../shops/ExchangeItemView';
import { TimeLimitSubData } from '../TimeLimitSubData';
import { TargetRow } from '../targets/TargetRow';
import { DynamicRouletteStackView } from '../turntables/DynamicRouletteStackView';
import type { DynamicActivityView } from './DynamicActivityView';

// Runs the client and its server in one process, and taps real buttons.

const OPERATIONS = 71_083;
const TIME_LIMITS = 70_059;
/**
 * Passed to `allOf` to find activities, whereas SHOP and RANKING are IDs of single activities for
 * `setRunning`.
 */
const EXCHANGE = 10;
const SHOP = 107;
const RANKING = 102;
const ORE = 101;
const FINE_ORE = 102;

const open = async (funcId: number) => {
  enter(funcId, false);
  await pass(400);
};
const view = (name = 'DynamicActivityView') => UI.in.getUI(name) as DynamicActivityView;
const rows = <T>(type: abstract new (...values: any[]) => T, name?: string): T[] =>
  [...shown(view(name))].filter(each => each instanceof type) as T[];
const turnTo = async (label: string) => {
  const { tabBar } = view();
  const index = [...Array(tabBar.elementCount).keys()].find(
    at => tabBar.collection!.itemAt(at).label === label,
  )!;
  tabBar.selectedIndex = index;
  await pass(200);
};
/**
 * Ends (0) or starts (1) an activity by calling the handler of the server's page directly, then
 * gives the client 200 ms to react.
 */
const setRunning = async (id: string | number, on: 0 | 1) => {
  pages.get('/sandbox/activity')!(new URLSearchParams(`id=${id}&on=${on}`), world);
  await pass(200);
};

playGame({ level: 40, ingot: 10_000, bindIngot: 1000 });
/**
 * Collects messages across tests, so a test that expects none empties it first.
 */
const told = agreeToAll();

test('closes the window without a message when all its activities end at the same time', async () => {
  // Stops one minute before seven days have passed. The window opens in that minute, and the 90
  // seconds below then go past the common end.
  moveClock(player(), 7 * 86_400_000 - 60_000);
  await pass(3000);
  await open(OPERATIONS);
  await turnTo('夺宝榜');
  told.length = 0;
  await pass(90_000);
  expect([UI.in.isOpen('DynamicActivityView'), told]).toEqual([false, []]);
  for (const { id } of operations) await setRunning(id, 1);
  // The windows with the results of the ended rankings open one after another.
  const over: string[] = [];
  // Closing one window makes room for the next. Two are expected; the remaining rounds of the 13.5
  // seconds would reveal a surplus window.
  for (let count = 0; count < 9; count++) {
    await pass(1500);
    const result = UI.in.isOpen('RankActivityResultTipView') && UI.in.getUI('RankActivityResultTipView');
    if (result) over.push(result.nameTxt.text);
    UI.in.closeUI('RankActivityResultTipView');
  }
  expect(over).toEqual(['召唤榜', '夺宝榜']);
});

test('a recharge completes a target, whose reward can be claimed once', async () => {
  for (const [funcId, name] of [
    [OPERATIONS, 'DynamicActivityView'],
    [TIME_LIMITS, 'TimeLimitView'],
  ] as const) {
    await open(funcId);
    // Looks up the top row anew on each call, so after the claim it reads whichever target is then
    // first.
    const first = () => rows(TargetRow, name)[0];
    const before = first().data.status;
    player().props.rechargeIngotTotal += 60;
    await pass(500);
    expect([before, first().data.status, first().getBtn.visible]).toEqual([0, 1, true]);
    const had = countOf(player(), ORE);
    await tap(first().getBtn);
    expect(countOf(player(), ORE)).toBe(had + 20);
    expect(first().data.status).toBe(0);
    UI.in.closeUI(name);
    // Subtracts the recharge again, because the targets in the next window count the same total.
    player().props.rechargeIngotTotal -= 60;
    await pass(200);
  }
});

test('a link to an activity shows a message if that activity has ended', async () => {
  const told = vi.spyOn(Prompt, 'msgId');
  // The button of the ranking leads to activity 114, so that one has to end while the ranking
  // stays.
  await setRunning(114, 0);
  await open(OPERATIONS);
  await turnTo('夺宝榜');
  await tap(within(view(), DynamicRankStackView).commonBtn);
  expect(told.mock.calls.flat()).toEqual(['activity_over']);
  await setRunning(114, 1);
  await turnTo('夺宝榜');
  told.mockClear();
  await tap(within(view(), DynamicRankStackView).commonBtn);
  expect([told.mock.calls, view().tabBar.selectedItem.label]).toEqual([[], '幸运夺宝']);
  told.mockRestore();
});

test('sells discounted goods, exchanges items, and updates how many purchases are left', async () => {
  await open(OPERATIONS);
  await turnTo('折扣铺');
  const goods = () => rows(DiscountActivityItemView)[0];
  const had = countOf(player(), ORE);
  const money = player().props.bindIngot;
  await tap(goods().buyBtn);
  expect([countOf(player(), ORE), player().props.bindIngot]).toEqual([had + 50, money - 50]);
  expect(goods().data.remaining).toBe(4);

  await turnTo('以物易物');
  // Given before the counts are read, so the expected change is exactly the exchange: 10 ore for 4
  // fine ore.
  give(player(), [{ id: ORE, num: 10 }]);
  await pass(100);
  const [ore, fine] = [ORE, FINE_ORE].map(id => countOf(player(), id));
  await tap(rows(ExchangeActivityItemView)[0].exchangeBtn);
  expect([ORE, FINE_ORE].map(id => countOf(player(), id))).toEqual([ore - 10, fine + 4]);
});

test('a slow server sells only one piece if the player closes the window, opens it again and taps the new button', async () => {
  const money = player().props.bindIngot;
  for (const _ of 'ab') {
    await open(OPERATIONS);
    await turnTo('折扣铺');
    // The answer to the first tap is still on its way when the second button is tapped, so the new
    // button can't have learned of the purchase from the server.
    world.lag = 5000;
    await tap(rows(DiscountActivityItemView)[0].buyBtn);
    UI.in.closeUI('DynamicActivityView');
  }
  world.lag = 0;
  await pass(6000);
  // One piece costs 50, so two purchases would give 100 here.
  expect(money - player().props.bindIngot).toBe(50);
});

test('a double tap on 兑换 exchanges items only once', async () => {
  await open(OPERATIONS);
  await turnTo('以物易物');
  // Enough ore for ten exchanges, so a second one wouldn't fail for lack of items.
  give(player(), [{ id: ORE, num: 100 }]);
  await pass(1000);
  const ore = countOf(player(), ORE);
  // The second tap follows 150 ms after the first; the longer wait then lets the answers arrive.
  for (const ms of [150, 1500]) {
    tapOn(rows(ExchangeActivityItemView)[0].exchangeBtn);
    await pass(ms);
  }
  expect(ore - countOf(player(), ORE)).toBe(10);
});

test('a ranking without rewards for points shows no reward as claimed', async () => {
  await open(OPERATIONS);
  const page = new DynamicRankStackView();
  // Creates the page's data by hand with an empty configuration, so that no reward is found and
  // the mark has to be hidden.
  page.viewData = new TimeLimitSubData({ type: 2, activityId: 1 }, 0, {});
  view().viewStack.addChild(page);
  expect(page.haveGetImg.visible).toBe(false);
});

test('hides the item when the page changes to a plan without an item', async () => {
  await open(OPERATIONS);
  await turnTo('侠客计划');
  const page = within(view(), DynamicPlanView);
  const item = () => [page.itemTitle.text, page.itemBtn.visible];
  expect(item()).toEqual(['侠客令', true]);
  // Reuses the page that has just shown an item: its old text and button must not remain.
  page.viewData = new TimeLimitSubData({ type: 17 }, 1, {});
  page.update();
  expect(item()).toEqual(['', false]);
});

test("selects the tab from the window's parameter again when an activity starts or ends", async () => {
  const chosen: string[] = [];
  for (const parameter of [
    OPERATIONS,
    `${OPERATIONS},${operations.find(({ id }) => id === 114)!.orderIndex}`,
  ]) {
    UI.in.openUI('DynamicActivityView', parameter);
    await pass(400);
    // Leaves the tab that the parameter chose, so that the labels collected below can come just
    // from selecting it again.
    await turnTo('折扣铺');
    await setRunning('1000:5', 0);
    chosen.push(view().tabBar.selectedItem.label);
    await setRunning('1000:5', 1);
  }
  expect(chosen).toEqual([view().tabBar.collection!.itemAt(0).label, '幸运夺宝']);
});

test('ten spins cost the price on the button, and the prizes are shown after the turntable has stopped', async () => {
  // The previous test leaves the window open with another parameter.
  UI.in.closeUI('DynamicActivityView');
  await open(OPERATIONS);
  await turnTo('幸运夺宝');
  const roulette = within(view(), DynamicRouletteStackView);
  const { bindIngot } = player().props;
  const price = (roulette.costTen as any).costNum_1;
  await tap(roulette.buyTenBtn);
  // The price is for nine spins, because one of the ten is free.
  expect([price, bindIngot - player().props.bindIngot]).toEqual([180, 180]);
  const { tabBar, tabScroller } = view();
  const { x, width } = tabBar.rendererAt(tabBar.selectedIndex)!;
  // The selected tab must lie inside the visible part of the bar, from `scrollH` to `scrollH` plus
  // the scroller's width, with a tolerance of 1.
  expect([x >= tabBar.scrollH, x + width <= tabBar.scrollH + tabScroller.width + 1]).toEqual([true, true]);
  // Waits up to 60 seconds, because the duration of the animation depends on the prizes.
  for (let second = 0; second < 60 && !UI.in.isOpen('FuncGetItemsWindow'); second++) await pass(1000);
  expect(UI.in.isOpen('FuncGetItemsWindow')).toBe(true);
});

test.each<[name: WindowName, funcId: number, ids: readonly number[]]>([
  ['DynamicLoginView', 71_085, [213]],
  ['DynamicCycleRechargeView', 71_091, [216]],
])('%s closes when the last activity that it shows has ended', async (name, funcId, ids) => {
  UI.in.openUI(name, funcId as never);
  await pass(400);
  expect(UI.in.isOpen(name)).toBe(true);
  for (const id of ids) await setRunning(id, 0);
  await pass(1000);
  expect(UI.in.isOpen(name)).toBe(false);
  for (const id of ids) await setRunning(id, 1);
});

test('the point rewards can be claimed again when a ranking starts again', async () => {
  await open(OPERATIONS);
  const claimed: number[] = [];
  for (const _ of 'ab') {
    await setRunning(RANKING, 0);
    UI.in.closeUI('RankActivityResultTipView');
    await setRunning(RANKING, 1);
    await pass(1000);
    player().props.crossPointTotal = 130;
    await pass(500);
    await turnTo('夺宝榜');
    const page = within(view(), DynamicRankStackView);
    // 130 points are enough for three rewards, so the fourth tap must add nothing to the count.
    for (let reward = 0; reward < 4; reward++) await tap(page.getBtn);
    claimed.push(player().props.crossPointReward);
  }
  expect(claimed).toEqual([3, 3]);
});

test('takes no money for goods of a shop that has ended while the window is open', async () => {
  await open(OPERATIONS);
  await turnTo('折扣铺');
  const button = rows(DiscountActivityItemView)[0].buyBtn;
  const money = player().props.bindIngot;
  const tabs = view().tabBar.elementCount;
  await setRunning(SHOP, 0);
  tapOn(button);
  await pass(200);
  expect([view().tabBar.elementCount, player().props.bindIngot]).toEqual([tabs - 1, money]);
  await setRunning(SHOP, 1);
  await turnTo('折扣铺');
  // When the shop starts again, all its purchases are available again.
  expect(rows(DiscountActivityItemView)[0].data.remaining).toBe(5);

  // The player enters two rankings: by points and by recharges.
  player().props.crossPointTotal = 9999;
  order(player(), 1);
  payOrder(world, `${player().character.rid}-1`);
  // Eight days later, all activities have ended, and the window closes.
  moveClock(world.players[0], 8 * 86_400_000);
  await pass(1500);
  expect(view()?.isShow ?? false).toBe(false);

  // The mail with the prizes of each ranking arrives once.
  const { mails } = player().character.areas.mail as { mails: { title: string }[] };
  // The last two mails must carry these two titles in either order, so neither ranking can have
  // filled both places.
  expect(mails.slice(-2).map(({ title }) => title)).toEqual(expect.arrayContaining(['夺宝榜', '充值返利']));
});

test('shows no message when an exchange activity ends', async () => {
  // The previous test ended all activities, so this one has to be started first.
  await setRunning('1000:4', 1);
  const { end } = allOf(player(), EXCHANGE).at(-1)!;
  // Moves to 2.3 seconds before the end; `end` is in seconds, the clock in milliseconds. The 5
  // seconds that pass go about 2.7 seconds beyond it.
  moveClock(player(), 1000 * end - now(player()) - 2300);
  told.length = 0;
  await pass(5000);
  // The second value proves that the end was reached, so the empty list isn't due to an activity
  // that still runs.
  expect([told, now(player()) > 1000 * end]).toEqual([[], true]);
});
