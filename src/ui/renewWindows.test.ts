/*
 * Plays the whole game against a sandbox server and checks what an open window keeps when its
 * content is renewed. The tests open a window, choose, type or scroll something, and then cause
 * the renewal in one of three ways: they move the server's clock, raise the VIP level or call
 * `renew` directly. After that, the player's choice must be unchanged, while values such as the
 * progress of a day must be new.
 */
import { expect, test, vi } from 'vitest';
import { Item } from '#data/items';
import { TitleStackView } from '#features/advancement/titles/TitleStackView';
import { SpiritComposeStackView } from '#features/companions/spirits/SpiritComposeStackView';
import { DailyMissionStackViewDay } from '#features/tasks/daily/DailyMissionStackView';
import { pass } from '#platform/core/testing';
import { screen } from '#platform/engine/screen';
import { InputField } from '#platform/kit/InputField';
import { Scroller } from '#platform/kit/Scroller';
import { BagItems } from '#player/bag/BagItems';
import { middleOf, shown, tapAt } from '#sandbox/inspect';
import { openings } from '#sandbox/openings/index';
import { did } from '#sandbox/server/actions';
import { moveClock, sinceNewDay } from '#sandbox/server/clock';
import { hold, open, player, playGame, row, tap, within, world } from '#sandbox/wholeGame.testing';
import { renew } from './renewWindows';

const POTION = 203;

playGame({ planId: 9 });

test('an open page shows a progress of 0 when a new day begins', async () => {
  did(player(), 'kill', 10);
  await pass(200);
  const { itemList } = within(await open('DailyActivityMainView'), DailyMissionStackViewDay);
  const texts = () => [...shown(itemList)].map(each => (each as { text?: string }).text);
  expect(texts()).toContain('10/60');
  // A move by a full day crosses midnight from any time of day, so the test doesn't depend on when
  // it starts.
  moveClock(player(), 24 * 3_600_000);
  await pass(4000);
  expect(texts()).toContain('0/60');
});

test("a tap at midnight doesn't pay a price of the new day that the window doesn't show yet", async () => {
  const DAY = 24 * 3_600_000;
  player().props.bindIngot = 1000;
  did(player(), 'kill', 1);
  moveClock(player(), DAY);
  await pass(4000);
  const { oneKeyBtn } = await open('DailyPrestigeFindBackWindowView');
  // Moves the clock to 3 seconds before the next midnight. `sinceNewDay` returns seconds: if 10
  // have passed, the move is 86,400,000 - 10,000 - 3,000 = 86,387,000 ms.
  moveClock(player(), DAY - 1000 * sinceNewDay(player()) - 3000);
  world.lag = 400;
  // Midnight is now 100 ms ago. This is less than the lag of 400, so the window still shows the
  // price of the old day.
  await pass(3100);
  const { x, y } = middleOf(oneKeyBtn);
  tapAt(screen.stage!, x, y);
  await pass(1000);
  // Comes before the expectation, so that a failure there doesn't leave the lag to the tests that
  // follow.
  world.lag = 0;
  expect(player().props.bindIngot).toBe(1000);
});

test('keeps the selected tab when a new day begins', async () => {
  const { tabBar, itemList } = await open('WantedFriendListWindowView');
  tabBar.choose(1);
  // The index alone could stay at 1 while the list shows the rows of another tab, so the number of
  // rows is compared too.
  const members = itemList.collection.length;
  moveClock(player(), 24 * 3_600_000);
  await pass(4000);
  expect([tabBar.selectedIndex, itemList.collection.length]).toEqual([1, members]);
});

test('keeps the banner of the selected tab when a new day begins', async () => {
  const window = await open('FirstRechargeMainView');
  await tap(row(window.tabBar, 1));
  // Read after the tap, so this is the banner of the second tab and not the one with which the
  // window opens.
  const { source } = window.bannerImg;
  moveClock(player(), 24 * 3_600_000);
  await pass(4000);
  expect([window.tabBar.selectedIndex, window.bannerImg.source]).toEqual([1, source]);
});

test.each([
  ['FateWeddingWindowView', 'itemList'],
  ['FateHouseWindowView', 'itemList'],
  ['GuildCreateWindow', 'optionList'],
  ['HonorLineUpView', 'heroList'],
  ['ChooseItemWindowTip', 'itemList'],
] as const)('keeps the selected row of %s when a new day begins', async (name, part) => {
  // Windows without an entry in `openings` are opened without parameters.
  const { [part]: list } = await open<any>(name, openings[name]?.());
  await tap(row(list, 1));
  moveClock(player(), 24 * 3_600_000);
  await pass(4000);
  expect(list.selectedIndex).toBe(1);
});

test.each(['FetterMainView', 'DiamondMainView', 'RankingInterfaceBottomView'] as const)(
  'the lists of %s stay where the player has scrolled them',
  async name => {
    const window = await open<any>(name);
    // Anything but a scroller with a viewport results in an empty array here, which `flatMap`
    // drops.
    const lists = [...shown(window)].flatMap(each => (each instanceof Scroller && each.viewport) || []);
    for (const list of lists) list.scrollV = 60;
    const places = () => lists.map(({ scrollV }) => scrollV);
    const before = places();
    renew(window);
    await pass(1000);
    // The maximum proves that at least one list has really moved to 60. Without it, the test would
    // also pass if no list was found or if none could scroll.
    expect([Math.max(...before), places()]).toEqual([60, before]);
  },
);

test.each([
  ['FcmVerificationView', 'nameInput'],
  ['GuildModifyNoticeWindowView', 'noticeInput'],
  ['ChangeSexView', 'inputNameTxt'],
] as const)('keeps the text that the player has typed in %s when a new day begins', async (name, part) => {
  const window = await open<any>(name);
  window[part].text = '青山';
  renew(window);
  // There is no pause after `renew`, so the text must be in place as soon as the call returns.
  expect(window[part].text).toBe('青山');
});

test('keeps the selected option for founding a guild when the VIP level changes', async () => {
  const { optionList } = await open('GuildCreateWindow');
  await tap(row(optionList, 1));
  player().props.vipLevel++;
  await pass(500);
  expect(optionList.selectedIndex).toBe(1);
});

test('keeps the selected title when another title moves to the top of the list', async () => {
  const window = await open('TitleView');
  const { titleList } = within(window, TitleStackView);
  const { id } = titleList.selectedItem;
  // The title can be activated now.
  titleList.collection!.itemAt(3).set_status(2);
  renew(window);
  // The title from position 3 moves to the top and pushes the selected one from 0 to 1. The ID and
  // the index together show that the selection follows the title and not the position.
  expect([titleList.selectedItem.id, titleList.selectedIndex]).toEqual([id, 1]);
});

test('keeps the selected recipe and the selected suit of DiamondMainView', async () => {
  const window = await open('DiamondMainView');
  const suits = window.page;
  await tap(row(suits.tabList, 1));
  await tap(row(row(suits.tabList, 1).detailList, 1));
  const suit = suits._suitInfo;
  renew(window);
  await pass(100);
  // Compares the identity, so a new object with the same content fails. The comparison is done
  // outside `toBe` and a failure reports only a boolean instead of the whole suit.
  expect(suits._suitInfo === suit).toBe(true);

  await tap(row(window.tabBar, 1));
  const { tabList, itemList, slotItem } = window.page;
  // When the page opens, it selects the recipe for which the player has enough material.
  await hold([itemList.selectedItem.material, 2]);
  await tap(row(tabList, 1));
  await tap(row(row(tabList, 1).detailList, 1), row(itemList, 1));
  const { id } = slotItem.data;
  renew(window);
  await pass(100);
  expect(slotItem.data.id).toBe(id);
  // Leaving the tab and returning opens the page anew. Unlike a renewal, this must reset the
  // selection to the first recipe, for which the player now holds the material.
  await tap(row(window.tabBar, 0), row(window.tabBar, 1));
  expect([tabList.selectedIndex, itemList.selectedIndex]).toEqual([0, 0]);
});

// Each `choose` makes a selection and returns a function that reads it from the window. The test
// calls this function before and after the change.
test.each([
  {
    what: 'the selected slot and grade',
    name: 'WantedOrderMainView' as const,
    async choose({ tabBar, viewStack }: any) {
      await tap(row(tabBar, 2));
      const page = within<any>(viewStack, SpiritComposeStackView);
      await tap(row(page.slotList, 1), row(page.gradeList, 1));
      return () => [page.gradeList.selectedIndex, page.slotList.selectedIndex, page.itemNameTxt.text];
    },
  },
  {
    what: 'the scroll position of a ranking',
    name: 'RankingInterfaceBottomView' as const,
    async choose({ rankScroller, rankList }: any) {
      rankScroller.scrollBy(200);
      return () => rankList.scrollV;
    },
  },
  {
    what: 'the listed opponents',
    name: 'DuelKingMainView' as const,
    async choose({ enemyList }: any) {
      await pass(60_000);
      return () => [...enemyList.collection].map(({ name }) => name);
    },
  },
])('keeps $what when the VIP level changes', async ({ name, choose }) => {
  const says = await choose(await open(name));
  const before = says();
  player().props.vipLevel++;
  await pass(1500);
  // Fails if the ranking hasn't scrolled: a position of 0 would also be the same after a list was
  // reset.
  expect(before).toBeTruthy();
  expect(says()).toEqual(before);
});

test('keeps a number that the player is typing when the VIP level changes', async () => {
  player().props.bindIngot = player().props.ingot = 1e5;
  const { stepNumView } = await open('BuyMaterialWindow', {
    item: Item.getItemObject(0, 102, 1)!,
    marketId: 102,
  });
  const field = stepNumView.numLabelDisplay;
  // The field must report the focus for as long as the player is typing, and the event tells its
  // listeners that the typing has begun. The test fakes both.
  const hasFocus = vi.spyOn(field, 'hasFocus', 'get').mockReturnValue(true);
  field.dispatch('focusIn');
  field.text = '3';
  player().props.vipLevel++;
  await pass(500);
  expect(field.text).toBe('3');
  // Changed before the event, so that listeners of `focusOut` already find the field without
  // focus. Only then must the typed text arrive in `num`.
  hasFocus.mockReturnValue(false);
  field.dispatch('focusOut');
  await pass(100);
  expect(stepNumView.num).toBe(3);
});

test("a changed VIP level doesn't restart the countdown of the battle result", async () => {
  const result = { sceneeid: 0, sceneType: 1, result: 1, dropItems: [Item.getItemObject(0, 101, 1)!] };
  const { winView } = await open('BattleResultView', result);
  // Lets the countdown run for a while, as a restart could otherwise not be told from the number
  // at the beginning.
  await pass(3000);
  // `exec` returns an array with one match, which `Number` converts through its text: a label with
  // "(7)" gives 7.
  const seconds = () => Number(/\d+/.exec(winView.sureBtn.label));
  const left = seconds();
  player().props.vipLevel++;
  await pass(500);
  // Half a second may or may not take one more second off, so an equal number is fine and only a
  // higher one means a restart.
  expect(seconds()).toBeLessThanOrEqual(left);
});

test('keeps the number of items that the player wants to use when an hour begins', async () => {
  await hold([POTION, 50]);
  const [data] = BagItems.in!.getItemsByItemId(POTION);
  const { stepNumView } = await open('ItemUseTip', { type: 10_001, data, params: { inBag: true } });
  stepNumView.num = 1;
  // A full hour crosses the start of an hour from any minute.
  moveClock(player(), 3_600_000);
  await pass(4000);
  expect(stepNumView.num).toBe(1);
});

test('keeps a gift code that the player is typing when an hour begins', async () => {
  const window = await open('WelfarehallView', 4);
  const input = within<InputField>(window, InputField);
  input.text = 'A1';
  // Renews the window directly, without moving the clock.
  renew(window);
  expect(input.text).toBe('A1');
});
