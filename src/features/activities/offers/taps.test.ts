/*
 * Plays through the activity windows in a single game that all tests share, so the order of the
 * tests matters. Recharges from the first two tests unlock rewards in later ones, and the clock
 * stays two days ahead once the sign-in test has moved it. The helpers open a window or pay for a
 * recharge, and wait until the client has caught up. The tests then compare the texts and buttons
 * of the window with the player's state on the server.
 */
import { expect, test } from 'vitest';
import * as Events from '#framework/events';
import { enter } from '#hud/activities/entries';
import { App } from '#platform/core/App';
import { use } from '#platform/core/classes';
import { pass } from '#platform/core/testing';
import { NewFunction } from '#player/functions/NewFunction';
import { shown } from '#sandbox/inspect';
import { did } from '#sandbox/server/actions';
import { countOf, give } from '#sandbox/server/bag';
import { moveClock } from '#sandbox/server/clock';
import { agreeToAll, payNext, player, playGame, press, tap } from '#sandbox/wholeGame.testing';
import { UI } from '#ui/UI';

// Runs the client and its server in one process, and taps real buttons.

const DAY = 86_400_000;
const ORE = 101;
const FINE_ORE = 102;
const COUPON = 6402;
const EXP_ITEM = 6401;
const CYCLES = 71_091;

/**
 * Accepts only the four prices in the table, because any other one yields no goods. Prices are in
 * tenths of a yuan: 980 appears in the windows as 98 yuan. The order is placed first, and
 * `payNext` pays for it after a pause.
 */
const recharge = async (price: number) => {
  const goods = { 60: 1, 300: 2, 680: 3, 980: 4 }[price]!;
  use('VipManager')!.buyGoods(goods);
  await pass(200);
  await payNext();
};
/**
 * The result is `any`, so that the tests can read the parts of each window without a cast.
 */
const open = async (funcId: number, name: string): Promise<any> => {
  enter(funcId, false);
  await pass(600);
  return UI.in.getUI(name);
};
/**
 * Opens one page inside `DynamicActivityView`, and finds it among the shown objects by the name of
 * its class. The result is undefined if the page isn't shown.
 */
const page = async (params: string, className: string): Promise<any> => {
  UI.in.openUI('DynamicActivityView', params);
  await pass(600);
  const view = UI.in.getUI('DynamicActivityView') as never;
  return [...shown(view)].find(each => each.constructor.name === className);
};

playGame({ level: 60, ingot: 10_000, bindIngot: 10_000 });
agreeToAll();

test('opens the recharge ranking after the login, and shows the rank of the player after a recharge', async () => {
  const state = () => NewFunction.openFuncMap.get(71_090);
  // The test hasn't opened anything yet, so the window must have opened by itself after the login.
  expect([UI.in.isOpen('DynamicFeedbackView'), state()]).toEqual([true, 3]);
  const view = UI.in.getUI('DynamicFeedbackView') as any;
  expect([view.rankTxt.text, view.itemList.elementCount]).toEqual(['未上榜', 10]);
  await recharge(980);
  // The player is first, because no other player has recharged yet.
  expect([view.rankTxt.visible, view.rankImg.visible, view.desctxt.text]).toEqual([
    false,
    true,
    '已充值98元',
  ]);
  // The recharge has unlocked a sign-in activity. Its window opens without waiting for the ranking to close.
  expect(UI.in.isOpen('DynamicActivityView')).toBe(true);
  UI.in.closeUI('DynamicActivityView');
  UI.in.closeUI('DynamicFeedbackView');
  await pass(100);
  // The activity's icon is hidden while the window that opened automatically is shown.
  expect(state()).toBe(1);
  // Opening the window again shows the same instance, not a new one.
  expect(await open(71_090, 'DynamicFeedbackView')).toBe(view);
});

// This test needs the 98 yuan from the previous one. Both recharges make 196 yuan, and a cycle
// takes 100, so 96 remain after the first cycle.
test('starts a new cycle after all recharge rewards were claimed, and keeps the surplus amount', async () => {
  const view = await open(CYCLES, 'DynamicCycleRechargeView');
  const paid = view.totalTxt.text;
  await recharge(980);
  // Counted after the recharge, so that the difference below comes from the three claims alone.
  const ore = countOf(player(), ORE);
  expect([paid, view.totalTxt.text]).toEqual(['活动充值 98元', '活动充值 196元']);
  for (let claims = 1; claims <= 3; claims++) await tap(view.getBtn);
  expect([countOf(player(), ORE), view.circleNumTxt.text]).toEqual([ore + 20, '已完成轮数 1/3']);
  // The player has recharged 96 yuan more than the first cycle requires. This amount counts for the second cycle.
  expect([view.bar.value, view.getBtn.visible, view.tabBar.selectedIndex]).toEqual([96, true, 0]);
});

// A new list replaces the records of the activities, and `times` stays undefined until the
// progress has arrived. It therefore shows whether the progress was requested.
test('after a new activity list, requests the recharge progress only if DynamicCycleRechargeView is open', async () => {
  const loaded = async () => {
    use('DynamicActivityCon')!.getOperationList();
    await pass(400);
    return use('DynamicActivityCon')!.getInfoArrByFuncId(CYCLES)[0].data.times !== undefined;
  };
  UI.in.closeUI('DynamicCycleRechargeView');
  // The first measurement has to happen before the window opens, since the open window causes the
  // request.
  const states = [await loaded()];
  const view = await open(CYCLES, 'DynamicCycleRechargeView');
  states.push(await loaded());
  expect([states, view.tabBar.elementCount > 0]).toEqual([[false, true], true]);
});

// There is no recharge in this test. The ones of 980 from the earlier tests have unlocked the
// first three rewards, but not the fourth.
test('a single recharge unlocks the rewards up to its amount', async () => {
  const view = await page('71083,221', 'DynamicSingleRechargeView');
  const rows = () => [...view.itemList.shownRenderers].map(([, row]: any) => row.data.status);
  expect(rows().slice(0, 4)).toEqual([1, 1, 1, 0]);
  await tap(view.itemList.rendererAt(0).getBtn);
  // The claimed reward has left the top of the list, so the two remaining rewards move up and a
  // locked one follows.
  expect([countOf(player(), ORE) > 0, rows().slice(0, 3)]).toEqual([true, [1, 1, 0]]);
});

// Statuses in this test: 2 is a signed day, 1 is today before signing in, 3 is a missed day, and 0
// is a day that is still to come.
test('signing in is free today, but costs money for a missed day, and the red packet opens only once', async () => {
  const view = await open(71_085, 'DynamicLoginView');
  const states = () => view.record.dayInfoArr.map(({ status }: any) => status).slice(0, 3);
  await tap(view.itemList.rendererAt(0).signBtn);
  // Read after the sign-in, so that the increase below comes from the red packet and not from the
  // reward of the day.
  const money = player().props.bindIngot;
  const others = view.logList.elementCount;
  await tap(view.redBagBtn);
  expect([states(), view.effectGrp.visible, view.redBagBtn.enabled]).toEqual([[2, 0, 0], true, false]);
  expect([player().props.bindIngot > money, view.logList.elementCount]).toEqual([true, others + 1]);
  await tap(view.hintTxt);
  expect(view.effectGrp.visible).toBe(false);

  // Moves the game to the third day. The second day passes without a sign-in, and becomes the
  // missed one.
  moveClock(player(), 2 * DAY);
  // Waits until the windows show the new day.
  await pass(3000);
  expect(states()).toEqual([2, 3, 1]);
  const before = player().props.bindIngot;
  await tap(view.itemList.rendererAt(1).signBtn);
  // Signing in for the missed day costs 20 bound ingots, and leaves today's sign-in open.
  expect([states(), player().props.bindIngot]).toEqual([[2, 2, 1], before - 20]);
});

test('the sign-in page gives the reward twice if the player pays, and shows the prize of its turntable after the spin', async () => {
  const view = await page('70045,223', 'DynSignInStack');
  expect(view.mark.visible).toBe(true);
  const fine = countOf(player(), FINE_ORE);
  // Looks up the row on each call, so the checks after the tap read the row that is shown then.
  const row = () => view.tweenList.rendererAt(2);
  await tap(row().signBtn2);
  expect([row().currentState, countOf(player(), 104) > 0, countOf(player(), FINE_ORE)]).toEqual([
    'high_has',
    true,
    fine,
  ]);
  // Entries are compared by identity. A different first entry means that the spin has added one to
  // the log.
  const newest = () => view.logList.collection?.itemAt(0);
  const before = newest();
  await tap(view.buyOneBtn);
  await pass(600);
  // The log is updated immediately, but the window with the prize waits until the light has stopped.
  expect([newest() === before, UI.in.isOpen('FuncGetItemsWindow')]).toEqual([false, false]);
  // Skipping ends the animation, so the prize appears without further waiting.
  await tap(view.skipBox);
  expect(UI.in.isOpen('FuncGetItemsWindow')).toBe(true);
});

// The second pack has no recharge in this test either. It is available because of the recharges in
// the first two tests.
test('sells one pack for ingots, and gives another one for free after a recharge', async () => {
  const view = await open(71_082, 'DynamicSurpriseView');
  const money = player().props.ingot;
  await tap(view.buyBtn);
  expect([view.buyBtn.label, view.buyBtn.enabled, player().props.ingot]).toEqual([
    '已购买',
    false,
    money - 88,
  ]);
  await tap(view.tabBar.rendererAt(1));
  expect(view.buyBtn.enabled).toBe(true);
  await tap(view.buyBtn);
  expect(view.buyBtn.enabled).toBe(false);
});

test('sells each offer once, and reduces the price if the player has a coupon', async () => {
  // The coupon must be in the bag before the window opens, because the labels are checked right
  // after that.
  give(player(), [{ id: COUPON, num: 1 }]);
  const pair = await open(71_088, 'DynamicOneYuanView2');
  expect([pair.rightBuyBtn.label, pair.leftBuyBtn.label]).toEqual(['18元购买', '6元购买']);
  await tap(pair.rightBuyBtn);
  await payNext();
  // The purchase has used up the coupon, so the check box for it disappears as well.
  expect([pair.rightBuyBtn.label, countOf(player(), COUPON), pair.checkBox2.visible]).toEqual([
    '已购买',
    0,
    false,
  ]);

  const tabs = await open(71_087, 'DynamicOneYuanView');
  expect(tabs.tabBar.mask).toBe(tabs.buttonBg);
  expect(tabs.bottomGroup.mask).toBe(tabs.totalMask);
  await tap(tabs.buyBtn);
  const isStripShown: boolean[] = [];
  // Looks 100 ms after the purchase, while the halves are still moving. `payNext` returns too late
  // to see this state.
  const look = () => setTimeout(() => isStripShown.push(tabs.totalGrp.visible), 100);
  App.addL(Events.oneYuanBought, look);
  await payNext();
  // The listener must be removed with the same function, or it would also record the next
  // purchase.
  App.removeL(Events.oneYuanBought, look);
  // After a purchase, the strip that sells all offers together stays visible until the two halves of the window cover
  // it.
  expect(isStripShown).toEqual([true]);
  // When the movement has ended, the strip is hidden and the lower half rests at its final height.
  expect([tabs.buyBtn.label, tabs.totalGrp.visible, tabs.bottomGroup.y]).toEqual(['已购买', false, 400]);
  const bowl = await open(71_080, 'DynamicOneYuanView3');
  await tap(bowl.buyBtn);
  await payNext();
  expect(bowl.buyBtn.label).toBe('已购买');
});

// Follows one plan from level 1 to level 5: tasks raise it to 2, bought levels to 4, and items to
// 5. Each step starts from the experience that the previous one has left.
test('raises the level of a plan by tasks, ingots and items, and gives each reward once', async () => {
  const view = await page('71083,217', 'DynamicPlanView');
  expect([view.currentState, view.levelTxt.text]).toEqual(['normal', '1级']);
  await tap(view.getAllBtn);
  UI.in.closeUI('GetRewardView');
  expect(view.currentState).toBe('normalReceived');
  for (let fights = 1; fights <= 2; fights++) did(player(), 'worldBoss');
  await pass(200);
  expect([view.levelTxt.text, view.expTxt.text]).toEqual(['2级', '20/100']);
  // Progress of a task doesn't scroll the list of levels.
  await pass(600);
  // A position that the window wouldn't choose by itself, so any automatic scrolling becomes
  // visible.
  view.levelList.scrollV = 200;
  did(player(), 'kill', 3);
  await pass(600);
  expect(view.levelList.scrollV).toBe(200);
  // A higher VIP level doesn't scroll the list of levels.
  player().props.vipLevel++;
  await pass(1500);
  expect(view.levelList.scrollV).toBe(200);
  // A change of the plan scrolls the list to the next level.
  App.dispatch(Events.activityPlanChanged);
  await pass(600);
  expect(view.levelList.scrollV).toBeLessThan(200);
  await tap(view.taskBtn);
  expect(view.plan.taskList.at(-1).kill).toBeGreaterThanOrEqual(3);
  UI.in.closeUI('DynamicPlanTaskView');

  await tap(view.buyLvBtn);
  const buying = UI.in.getUI('DynamicPlanBuyView') as any;
  const money = player().props.ingot;
  expect(buying.stepNumView.num).toBe(3);
  // When the hero completes a task behind the window, the chosen number stays, and the price falls.
  await tap(buying.stepNumView.minusBtn);
  // Together with the 3 kills above, this makes 100.
  did(player(), 'kill', 97);
  await pass(200);
  expect(buying.stepNumView.num).toBe(2);
  // Two levels are bought, from 2 to 4, for 160 ingots.
  await press(buying.buyBtn, 500);
  expect([UI.in.isOpen('DynamicPlanBuyView'), player().props.ingot, view.levelTxt.text]).toEqual([
    false,
    money - 160,
    '4级',
  ]);
  // Two items are worth exactly one level, so the plan rises from 4 to 5 without a surplus.
  give(player(), [{ id: EXP_ITEM, num: 2 }]);
  await pass(200);
  expect([view.itemTitle.text, view.itemBtn.label]).toEqual(['侠客令', '2']);
  use('DynamicActivityCon')!.usePlanKillExpItem(217, 2);
  await pass(200);
  const { level, maxLevel, usefulItems } = view.plan;
  // The player needs two experience items for each remaining level.
  expect(usefulItems).toBe(2 * (maxLevel - level));
  await tap(view.previewBtn);
  const preview = UI.in.getUI('DynamicPlanPreView') as any;
  const offered = () => [preview.promoteBtn.visible, preview.boughtTxt.visible];
  expect(offered()).toEqual([true, false]);
  await tap(preview.promoteBtn);
  await payNext();
  // The preview is still open, so it has to update itself after the payment.
  expect(offered()).toEqual([false, true]);
  preview.close();
  // All normal rewards could be claimed before, but the purchase also unlocks the promoted rewards
  // of the levels already reached. There is something to claim again.
  expect([view.levelTxt.text, view.currentState]).toEqual(['5级', 'receive']);
  await tap(view.getAllBtn);
  expect(view.currentState).toBe('haveReceived');
});
