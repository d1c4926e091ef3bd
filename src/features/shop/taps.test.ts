/*
 * Plays through the shop with taps, direct calls and events, and compares what the windows show
 * with what the server's player record holds. The tests share one game, so their order matters:
 * the gift unlocked by the payment in the second test is claimed in the fourth, and ingots,
 * purchases and clock changes carry over. `payNext` completes a payment that a tap has started,
 * and `pass` lets time go by so that messages and timers take effect before the checks.
 */
import type { Container } from 'pixi.js';
import { expect, test, vi } from 'vitest';
import { Data } from '#data/Data';
import { Feature } from '#data/features';
import * as Events from '#framework/events';
import { Dialog } from '#framework/prompts/Dialog';
import { App } from '#platform/core/App';
import { use } from '#platform/core/classes';
import { pass } from '#platform/core/testing';
import { screen } from '#platform/engine/screen';
import { NewFunction } from '#player/functions/NewFunction';
import { Player } from '#player/Player';
import { PlatformUtils } from '#player/payment/PlatformUtils';
import { middleOf, tapAt } from '#sandbox/inspect';
import { countOf } from '#sandbox/server/bag';
import { moveClock, nextWindow, now } from '#sandbox/server/clock';
import { found, sendGuild } from '#sandbox/server/guild/guilds';
import { personById } from '#sandbox/server/people';
import { rowsOf } from '#sandbox/server/tables';
import { open, payNext, player, playGame, press, row, tap, view, within } from '#sandbox/wholeGame.testing';
import { WorldRoom } from '#scene/rooms/bossRooms';
import { SceneManager } from '#scene/SceneManager';
import { StackViewBase } from '#ui/StackViewBase';
import { UI } from '#ui/UI';

// Runs the client and its server in one process, with real taps.

const DAY = 86_400_000;
/**
 * Type of money that marks the offers paid for in ingots.
 */
const INGOT = 1;
const SOME_HOURS = 71_251;
/** Names of the player's properties that unlock shop offers. */
const CONDITIONS = [
  'encounterRankCov',
  'dartCarTimes',
  'examTimes',
  'materialChallengeCount',
  'maxTowerId',
] as const;

/**
 * Finds the page that is shown at the moment. After a change of tabs it must be called again, as
 * the test of the funds does.
 */
const pageOf = (view: any) => within(view, StackViewBase) as any;

// Later tests calculate with these 5000 ingots, and level 30 decides which fund rewards can be
// claimed.
playGame({ level: 30, ingot: 5000 });

test('removes the last advert when the player opens the window of the first payment', async () => {
  const { adGroup } = (UI.in.getUI('MainView') as any).leftIcons;
  const con = use('FirstChargeCon')!;
  // The advert can depend on a completed task, so every task is reported as done.
  vi.spyOn(use('TaskCon')!, 'isTaskDone').mockReturnValue(true);
  // With one advert left, opening the window must bring the count to exactly 0.
  con.showCount = 1;
  con.handlerRechargeAd();
  UI.in.closeOpenedUI();
  await pass(9000);
  expect(adGroup.visible).toBe(true);
  await open('FirstRechargeMainView');
  expect([con.showCount, adGroup.visible]).toEqual([0, false]);
});

test('unlocks a gift after the first payment', async () => {
  // The 120 includes the bonus for a first purchase. A later test sees 60 for goods that were
  // bought before.
  const view = await open('FirstRechargeMainView');
  expect([view.currentState, view.timeTxt.text, row(view.goodsList).ingotTxt.text]).toEqual([
    'noGet_state',
    expect.stringContaining('剩余'),
    '120',
  ]);
  await tap(row(view.goodsList).chargeBtn);
  await payNext();
  expect([view.currentState, view.getBtn.enabled]).toEqual(['canGet_state', true]);
});

test("the window of the first payment doesn't use up a gift while another one is shown", async () => {
  const { tabBar, getBtn } = await open('FirstRechargeMainView');
  const isEnabled: boolean[] = [];
  // The gift belongs to the first tab. The second one is tapped first, so the button must be
  // disabled and then enabled again.
  for (const place of [1, 0]) {
    await tap(row(tabBar, place));
    isEnabled.push(getBtn.enabled);
  }
  expect(isEnabled).toEqual([false, true]);
});

test('closes the window of the first payment when the gift was claimed', async () => {
  await tap((await open('FirstRechargeMainView')).getBtn);
  expect(UI.in.isOpen('FirstRechargeMainView')).toBe(false);
  const daily = await open('DailyRechargeView');
  // The 6 yuan come from the single payment made in an earlier test, which was enough for a daily
  // reward.
  expect([daily.amountTxt.text, daily.currentState]).toEqual(['6元', 'can_get']);
  await tap(daily.getBtn);
  expect([daily.currentState, daily.getBtn.label]).toEqual(['have_get', '已领取']);
});

test('sells funds that pay out when the player reaches a level, or every day', async () => {
  const view = await open('FundView', 70_056);
  const levels = pageOf(view);
  await tap(row(levels.itemList).goBtn);
  // The 5000 ingots from the start and the 120 from the first payment. The tap on a row of the
  // fund that isn't bought yet has added nothing.
  expect(player().props.ingot).toBe(5120);
  await tap(levels.buyBtn);
  await payNext();
  // The payment also opens the window of an operator's activity, so it must be closed.
  UI.in.closeUI('DynamicActivityView');
  await pass(100);
  expect([levels.boughtBtn.visible, levels.buyBtn.visible]).toEqual([true, false]);
  await tap(row(levels.itemList).getBtn);
  // After the claim, the first row shows a different reward, the one for level 30.
  expect([player().props.ingot, row(levels.itemList).titleTxt.text]).toEqual([5240, '达到30级']);

  await tap(row(view.tabBar, 2));
  const days = pageOf(view);
  await tap(days.buyBtn);
  // This fund is paid for in ingots, so the game asks first. The price is 5240 - 4940 = 300.
  await tap(within(screen.stage!, Dialog).sureBtn);
  expect([player().props.ingot, days.boughtBtn.visible, days.timeGrp.visible]).toEqual([4940, true, false]);
  await tap(row(days.itemList).getBtn);
  // The first daily reward returns 60 ingots, and the second day moves up to the first row.
  expect([player().props.ingot, row(days.itemList).titleTxt.text]).toEqual([5000, '第二天']);
});

test('shows the price of the bundle when the offers arrive after the window has opened', async () => {
  // Empties the offers, so that the window opens without any. The request below then brings them
  // while it is open.
  use('OneYuanCon')!.onGetOneYuanInfo([]);
  const view = await open('OneYuanView', 70_060);
  Player.in!.hall.getOneYuanInfo();
  await pass(300);
  expect(view.totalLabel.text).toBe('一次买齐仅需8元');
});

test("a player who has bought one of the cheap offers can't buy their bundle until the next week", async () => {
  const view = await open('OneYuanView', 70_060);
  // The lower group sits at 441 while the total is visible and moves up to 400 when it is hidden.
  expect([view.buyBtn.label, view.totalGrp.visible, view.bottomGroup.y]).toEqual(['8元全部拿下', true, 441]);
  await tap(row(view.tabBar, 1));
  await tap(view.buyBtn);
  await payNext();
  expect([view.buyBtn.label, view.buyBtn.enabled, view.totalGrp.visible, view.bottomGroup.y]).toEqual([
    '已购买',
    false,
    false,
    400,
  ]);
  await tap(row(view.tabBar));
  // The bundle itself wasn't bought, but the single purchase blocks it too.
  expect(view.buyBtn.label).toBe('不可购买');
  moveClock(player(), 7 * DAY);
  await pass(1500);
  expect([view.buyBtn.label, view.totalGrp.visible]).toEqual(['8元全部拿下', true]);
});

test('a payment gives the shown number of ingots, and its gift can still be claimed after the offer has ended', async () => {
  const view = await open<any>('FirstRechargeMainView');
  const buy = async () => {
    // The promised number is read before the tap, because a purchase can change what the row
    // shows.
    const told = Number(row(view.goodsList).ingotTxt.text);
    const { ingot } = player().props;
    await tap(row(view.goodsList).chargeBtn);
    await payNext();
    return [told, player().props.ingot - ingot];
  };
  // The current offer is the second one. Its goods were already bought in an earlier test, so they don't give the bonus
  // again.
  expect([view.currentState, await buy()]).toEqual(['noGet_state', [60, 60]]);
  // Moves far beyond the end of the offer. Only its gift, earned by the payment above, must
  // remain.
  moveClock(player(), 40 * DAY);
  await pass(4000);
  UI.in.closeOpenedUI();
  const later = await open<any>('FirstRechargeMainView');
  expect([later.currentState, later.getBtn.enabled]).toEqual(['canGet_state', true]);
  await tap(later.getBtn);
  // With the last gift claimed and no offer open, the feature disappears as well.
  expect(NewFunction.isShow(Feature.FIRST_RECHARGE)).toBe(false);
});

test('a shop sells exactly the offers that it shows as unlocked', async () => {
  const shop = Player.in!.shop!;
  // Several rows share a tag, and each shop needs to be checked only once per round.
  const tags = new Set(Data.getData('RandomShopData').map(({ tag }) => tag));
  // Gives plenty of every kind of money, so that a refused purchase isn't caused by a lack of it.
  for (const { propName } of Data.getData('MoneyListData')) player().props[propName as 'gold'] = 1e7;
  const guild = found(personById(player(), player().character.rid)!, '听雨楼', '', 1);
  const wrong: string[] = [];
  let open = 0;
  let closed = 0;
  // The three rounds also give the guild the levels 1, 4 and 5, since 1 + min(40, 4) is 5.
  for (const done of [0, 3, 40]) {
    for (const name of CONDITIONS) player().props[name] = done;
    guild.level = 1 + Math.min(done, 4);
    sendGuild(player());
    for (const tag of tags) {
      // The client must fetch the list again after the properties have changed, or it would
      // compare old locks.
      shop.getRandomShopList(tag);
      await pass(100);
      for (const offer of shop
        .getRandomShopListById(tag)
        .filter(each => each.conditionType && each.canBuyMax)) {
        const before = countOf(player(), offer.itemId);
        Player.in!.hall.buyRandomShop(offer.id, 1);
        await pass(100);
        // Judged by the number of items in the server's bag, not by what the client reports.
        const isSold = countOf(player(), offer.itemId) > before;
        if (isSold !== offer.isUnLock) wrong.push(`${tag} ${offer.item?.name} after ${done}: ${isSold}`);
        if (isSold) open++;
        else closed++;
      }
    }
  }
  // Both counters must be above 0, since the comparison would prove little if all offers were
  // locked or all were unlocked.
  expect([wrong, open > 0, closed > 0]).toEqual([[], true, true]);
});

test('charges nothing for a revival that has become free while the game was paused', async () => {
  // Kept so that it can be put back at the end, because the following tests use the same scene.
  const { room } = SceneManager.in;
  const onWorldBossRelive = vi.fn();
  SceneManager.in.room = Object.assign(new WorldRoom(), { onWorldBossRelive });
  const { reliveTime } = await open('WorldBossReliveView', { reliveTime: 30, moneyType: 1, moneyNumber: 20 });
  await pass(1500);
  expect(reliveTime.text).toContain('28');
  // Jumps over the remaining 28 seconds in one step, without running the timers in between, as
  // when a page is paused.
  vi.setSystemTime(Date.now() + 60_000);
  await pass(1000);
  expect(onWorldBossRelive).toHaveBeenCalledOnce();
  SceneManager.in.room = room;
});

test.each<[string, (window: any) => Container]>([
  ['取消', ({ cancelBtn }) => cancelBtn],
  ['×', ({ panelBottomView }) => panelBottomView.closeBtn],
])('shows the next order on the platform txnews at once after the player has tapped %s', async (_, find) => {
  vi.stubGlobal('$serverData', { platform: 'txnews' });
  // Answers at once with a fixed balance, in place of the platform's page.
  vi.stubGlobal('sdk_get_balance', (answer: (record: object) => void) => answer({ balance: 50 }));
  const order = async () => {
    PlatformUtils.onBuyGoods(0, 'T1', 5, '{}', 1, 3);
    await pass(1000);
  };
  await order();
  await tap(find(view('TencentNewsRecharge')));
  expect(UI.in.isOpen('TencentNewsRecharge')).toBe(false);
  // The second order must open the window again, although the first one was cancelled only a
  // moment ago.
  await order();
  expect(UI.in.isOpen('TencentNewsRecharge')).toBe(true);
  await tap(view('TencentNewsRecharge').cancelBtn);
});

test('buys a market offer after the player has agreed, even if the server has sent the offers again while the question was open', async () => {
  const offer = Player.in!.shop!.getMarketAllList().find(({ moneyType }) => moneyType === INGOT)!;
  const { sureBtn } = await open('BuyItemWindow', { item: offer });
  const { ingot } = player().props;
  await tap(sureBtn);
  // Moves the clock to one second after the next window begins, while the question is still open.
  moveClock(player(), nextWindow(player(), SOME_HOURS) - now(player()) + 1000);
  await pass(4000);
  await tap(within<Dialog>(screen.stage!, Dialog).sureBtn);
  // The price must be that of the offer chosen at first, charged once.
  expect(ingot - player().props.ingot).toBe(offer.totalPrice);
});

test('if BuyItemWindow is opened for two offers without being closed, it shows the price of the second one', async () => {
  const offers = Player.in!.shop!.getMarketAllList();
  // Needs a different price, or a window that still showed the first offer would go unnoticed.
  const other = offers.find(({ totalPrice }) => totalPrice !== offers[0].totalPrice)!;
  await open('BuyItemWindow', { item: offers[0] });
  const { costView } = await open('BuyItemWindow', { item: other });
  expect(costView.itemList.collection!.itemAt(0).showNum).toBe(other.totalPrice);
});

test('BuyItemWindow closes after its own purchase, but not after an earlier one', async () => {
  const [item, earlier] = Player.in!.shop!.getMarketAllList();
  await open('BuyItemWindow', { item });
  const isOpenAfter = (id: number) => {
    App.dispatch(Events.marketBought, { id, num: 1, result: 0 });
    return UI.in.isOpen('BuyItemWindow');
  };
  // The foreign purchase has to be tried first, because the window's own one closes it.
  expect([isOpenAfter(earlier.id), isOpenAfter(item.id)]).toEqual([true, false]);
});

test('ShopCommonView moves an offer to the end of the list after the player has bought it out', async () => {
  const { itemList } = await open('ShopCommonView', { id: Data.getData('RandomShopData')[0].tag, label: '' });
  const first = itemList.collection!.itemAt(0);
  // Sets the stock on the client's own object, and the event then makes the view sort its list
  // again.
  first.remainStock = 0;
  App.dispatch(Events.shopBought, { id: first.id, num: 1, result: 0 });
  expect(itemList.collection!.indexOf(first)).toBe(itemList.collection!.length - 1);
});

test('lets the player quickly buy one thing after the other', async () => {
  UI.in.closeOpenedUI();
  for (const { propName } of rowsOf('MoneyListData')) player().props[propName as 'gold'] = 1e6;
  const { itemList } = (await open('ShopSocialView')).page;
  const isOpen: boolean[] = [];
  for (const place of [0, 1]) {
    const { x, y } = middleOf(row(itemList, place));
    // Doesn't wait after the tap, so the next line checks that the window opens at once.
    tapAt(screen.stage!, x, y);
    isOpen.push(UI.in.isOpen('BuyItemWindow'));
    await pass(700);
    await press(view('BuyItemWindow').sureBtn, 400);
    isOpen.push(UI.in.isOpen('BuyItemWindow'));
  }
  expect(isOpen).toEqual([true, false, true, false]);
});
