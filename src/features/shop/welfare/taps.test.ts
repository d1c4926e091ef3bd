/*
 * Plays through the tabs of the welfare window by tapping what it shows, and compares the rows and
 * buttons with the player's properties in the sandbox. `open` opens the window on a tab and waits
 * 500 ms before it returns the tab's page. The tests wait after payments and changes of the clock,
 * because the page follows the server with a delay.
 */
import { expect, test } from 'vitest';
import { pass } from '#platform/core/testing';
import { moveClock } from '#sandbox/server/clock';
import { payNext, player, playGame, row, tap, view, within } from '#sandbox/wholeGame.testing';
import { UI } from '#ui/UI';
import { OnlineRewardItemInfo } from './records';
import { WelfarePage } from './WelfarePage';

// Runs the client and its server in one process, with real taps.

const DAY = 86_400_000;

const page = () => within(view('WelfarehallView'), WelfarePage) as any;
/**
 * The parameter selects the tab, and the tests pass it both as text ('1') and as a number (2).
 */
const open = async (params: unknown) => {
  UI.in.openUI('WelfarehallView', params as never);
  await pass(500);
  return page();
};

playGame({ level: 30 });

test('signs in for today when the player taps the button, and moves the row of the day to the end', async () => {
  const { itemList } = await open('1');
  expect([
    row(itemList).titleTxt.text,
    row(itemList).getBtn.enabled,
    row(itemList, 1).getBtn.enabled,
  ]).toEqual(['第1天', true, false]);
  // The row is looked up again for the second tap, so that tap lands on day 2, which can't be
  // claimed yet. `signDay` therefore stays 1.
  for (const _ of 'ab') await tap(row(itemList).getBtn);
  expect([player().props.signDay, row(itemList).titleTxt.text, row(itemList).getBtn.enabled]).toEqual([
    1,
    '第2天',
    false,
  ]);
});

test('gives a level gift once, and the server refuses gifts for higher levels', async () => {
  const { itemList } = await open(2);
  const { gold } = player().props;
  await tap(row(itemList).getBtn);
  expect([player().props.gold - gold, row(itemList).titleTxt.text]).toEqual([5000, '20级礼包']);
  // The button has a filter but is still enabled, so the next tap isn't stopped by the button, and
  // the unchanged gold shows the refusal.
  expect([!!row(itemList, 2).getBtn.filters, row(itemList, 2).getBtn.enabled]).toEqual([true, true]);
  await tap(row(itemList, 2).getBtn);
  expect(player().props.gold - gold).toBe(5000);
});

test('shows the month card as active from the payment until it expires', async () => {
  const card = await open(0);
  expect([card.timeTxt.text, card.getBtn.enabled]).toEqual(['月卡（未激活）', false]);
  await tap(card.buyBtn);
  await payNext();
  await pass(700);
  // Some time has passed since the payment, so the 30 days already show as 29 days and 23 hours.
  expect([card.timeTxt.text, card.getBtn.enabled]).toEqual([expect.stringContaining('29天23小时'), true]);
  await tap(card.getBtn);
  expect([card.getBtn.label, player().props.monthCardPrize_m]).toEqual(['今日已领', 2]);
  moveClock(player(), 30 * DAY);
  await pass(2500);
  expect([card.timeTxt.text, card.getBtn.enabled]).toEqual(['月卡（未激活）', false]);
});

test('a row of the daily benefits shows no icon for a reward without items', async () => {
  const { itemList } = await open(3);
  const { item } = row(itemList);
  expect(item.visible).toBe(true);
  itemList.collection.replaceAt(0, new OnlineRewardItemInfo({ id: 99, time: 60 }));
  await pass(100);
  expect(item.visible).toBe(false);
});

test('sends a gift code as the player has typed it, and clears the field when the page is opened again', async () => {
  const code = await open(4);
  expect(code.getBtn.enabled).toBe(false);
  code.codeInput.text = '落霞孤鹜';
  // Setting the text from code doesn't replace typing, so the event is dispatched by hand.
  code.codeInput.dispatch('change');
  const { bindIngot } = player().props;
  // Result tips can still be open at this point, and another can appear after one is closed, so
  // this repeats until none is left.
  while (UI.in.isOpen('RankActivityResultTipView')) {
    UI.in.closeUI('RankActivityResultTipView');
    await pass(500);
  }
  await tap(code.getBtn);
  expect([player().props.bindIngot - bindIngot, code.codeInput.text]).toEqual([50, '落霞孤鹜']);
  UI.in.closeUI('WelfarehallView');
  expect((await open(4)).codeInput.text).toBe('');
});
