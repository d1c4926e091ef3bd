/*
 * Plays the windows for opening goals and login gifts through taps, then compares the rows on
 * screen with the player's properties. Claims and progress take effect only after a round trip to
 * the server, so direct changes are followed by `pass` before the result is checked. Each test
 * opens the window that it needs.
 */
import { expect, test } from 'vitest';
import { use } from '#platform/core/classes';
import { pass } from '#platform/core/testing';
import type { List } from '#platform/kit/List';
import { moveClock } from '#sandbox/server/clock';
import { open, player, playGame, tap } from '#sandbox/wholeGame.testing';
import { UI } from '#ui/UI';

// Runs the client and its server in one process, and taps real buttons.

const DAY = 86_400_000;

/**
 * Copies the items in their displayed order, so a test can check sorting as well as content. The
 * list must already have a collection.
 */
const records = ({ collection }: List) =>
  Array.from({ length: collection!.length }, (_, place) => collection!.itemAt(place));

playGame({ level: 20 });

test('gives the reward for a step of a goal only once, and only while the group of the goal is open', async () => {
  const view = await open('ServerOpenView');
  const steps = () => records(view.itemList).map(({ index, status }: any) => [index, status]);
  const row = () => view.itemList.rendererAt(0);
  // Pairs of step index and status: steps 1 and 2 can be claimed, the other three aren't reached.
  expect(steps()).toEqual([
    [1, 1],
    [2, 1],
    [3, 0],
    [4, 0],
    [5, 0],
  ]);
  const { bindIngot } = player().props;
  await tap(row().getBtn);
  // Step 1 has moved to the end with status 2, which leaves step 2 in the first row.
  expect([steps()[0][0], steps().at(-1), player().props.bindIngot - bindIngot]).toEqual([2, [1, 2], 10]);
  // None of these requests may pay: step 1 is already claimed, step 3 isn't reached and group 3 is
  // still closed. They go past the buttons, so the server itself has to refuse them.
  use('ServerOpenCon')!.claimServerOpenReward(1, 1, 1);
  use('ServerOpenCon')!.claimServerOpenReward(1, 1, 3);
  use('ServerOpenCon')!.claimServerOpenReward(3, 6, 1);
  // Without this wait, the check would pass even if a reward arrived late.
  await pass(400);
  expect(player().props.bindIngot - bindIngot).toBe(10);

  await tap(view.groupBar.rendererAt(1));
  expect([view.groupBar.selectedIndex, view.sideBar.selectedItem.name]).toEqual([1, '试炼塔']);
  // The third group is closed, so the tap puts the selection back to index 1.
  await tap(view.groupBar.rendererAt(2));
  expect(view.groupBar.selectedIndex).toBe(1);
  // The row hides its link button for 4 s after a reward was claimed.
  await pass(4100);
  await tap(row().goBtn);
  expect([UI.in.isOpen('ServerOpenView'), UI.in.opened.length > 0]).toEqual([false, true]);
});

test('keeps the scroll position of the steps when the power of the heroes has grown', async () => {
  const { itemList } = await open('ServerOpenView');
  itemList.scrollV = 20;
  // Progress makes the window fill its list again, which first scrolls to 0. The 20 comes back
  // only because the order of the steps is the same.
  player().props.maxAbility++;
  await pass(300);
  expect(itemList.scrollV).toBe(20);
});

test('ServerOpenView opens again with the group of goals that the player selected last', async () => {
  const { groupBar } = await open('ServerOpenView');
  await tap(groupBar.rendererAt(1));
  UI.in.closeUI('ServerOpenView');
  expect((await open('ServerOpenView')).groupBar.selectedIndex).toBe(1);
});

test('moves a login day to the end of the list when its gift was claimed', async () => {
  const view = await open('ContinuousLoginView');
  const row = (place: number) => view.itemList.rendererAt(place);
  // For each row: the day, then whether the claim button, the label for tomorrow and the label
  // with the remaining days are visible.
  const states = () =>
    [0, 1, 2].map(place => {
      const { timeTxt, getBtn, nextDayTxt, remainingTimeTxt } = row(place);
      return [timeTxt.text, getBtn.visible, nextDayTxt.visible, remainingTimeTxt.visible];
    });
  expect(states()).toEqual([
    ['1', true, false, false],
    ['2', false, true, false],
    ['3', false, false, true],
  ]);
  await tap(row(0).getBtn);
  expect(states()[0]).toEqual(['2', false, true, false]);
  expect(records(view.itemList).at(-1)).toMatchObject({ id: 1, status: 2 });
});

test('a reused row shows no item for a login day without gifts', async () => {
  const row = (await open('ContinuousLoginView')).itemList.rendererAt(0);
  expect(row.goodsItem.visible).toBe(true);
  // Gives a row that already shows an item the data of another day, as happens when the list
  // reuses it.
  row.data = { id: 8, status: 0, remainingTime: 3, itemArr: [] };
  expect(row.goodsItem.visible).toBe(false);
});

test('opens the goals of later days when their day begins, and closes all goals after the last day', async () => {
  const goals = use('ServerOpenCon')!;
  const running = () => [1, 2, 3].map(id => goals.isActivityOpen(id));
  expect(running()).toEqual([true, true, false]);
  moveClock(player(), 2 * DAY);
  await pass(1500);
  expect(running()).toEqual([true, true, true]);
  moveClock(player(), 5 * DAY);
  await pass(1500);
  expect([...running(), use('NewFunction')!.isShow(70_058)]).toEqual([false, false, false, false]);
});
