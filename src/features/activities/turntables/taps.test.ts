/*
 * Plays whole scenarios with turntables and rankings: a test opens a window, taps buttons found
 * through `within`, lets time go by with `pass`, then compares the player's properties with what
 * the windows show. The waiting times matter, because points are added while the light is still
 * moving and the prize window opens afterwards. Some tests read a total before they act and
 * compare with it later, but the first test expects the points to start at 0.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import { use } from '#platform/core/classes';
import { pass } from '#platform/core/testing';
import { pages } from '#sandbox/server/core/area';
import {
  agreeToAll,
  hold,
  open,
  player,
  playGame,
  press,
  tap,
  view,
  within,
  world,
} from '#sandbox/wholeGame.testing';
import { UI } from '#ui/UI';
import { SystemAlertManager } from '#ui/widgets/alerts/SystemAlertManager';
import { DynamicRankStackView } from '../ranks/DynamicRankStackView';
import type { DynamicRouletteItem } from './DynamicRouletteItem';
import { DynamicRouletteStackView } from './DynamicRouletteStackView';
import { DynamicRouletteStackView2 } from './DynamicRouletteStackView2';
import { TurntableBestStack2 } from './TurntableBestStack2';
import { DynamicTurntableStack } from './WheelPage';

// Runs the client and its server in one process, and taps real buttons.

const LONG = 12_000;

playGame({ level: 60, ingot: 10_000, bindIngot: 10_000 });
agreeToAll();
beforeAll(() => hold([103, 50], [26, 10]));

test('charges nothing for the first spin, and shows the prizes when the light has stopped', async () => {
  await open('DynamicActivityView', '71083,114');
  // Looks the view up on each call, because the window is closed and opened again during this
  // test.
  const roulette = () => within(view('DynamicActivityView'), DynamicRouletteStackView);
  const money = player().props.bindIngot;
  const newest = () => roulette().logList.collection?.itemAt(0);
  const before = newest();
  await tap(roulette().buyOneBtn);
  // A tap while the light is moving starts no second spin.
  await tap(roulette().buyOneBtn);
  // 10 points mean that one spin was counted; two would give 20. The points come before the prize
  // window, which waits for the light.
  expect([player().props.crossPointTotal, UI.in.isOpen('FuncGetItemsWindow')]).toEqual([10, false]);
  // The log is updated half a second after the spin, while the light is still moving.
  await pass(500);
  expect([newest() === before, UI.in.isOpen('FuncGetItemsWindow')]).toEqual([false, false]);
  await pass(LONG);
  expect([player().props.bindIngot, UI.in.isOpen('FuncGetItemsWindow')]).toEqual([money, true]);
  UI.in.closeUI('FuncGetItemsWindow');

  // If the page is closed while the light is moving, the next spin is possible immediately.
  await tap(roulette().buyOneBtn);
  UI.in.closeUI('DynamicActivityView');
  await pass(500);
  // Closing the page doesn't cancel the spin: it still costs 20 and brings the points from 10 to
  // 20.
  expect([player().props.bindIngot, player().props.crossPointTotal]).toEqual([money - 20, 20]);
  await open('DynamicActivityView', '71083,114');
  await tap(roulette().skipBox);
  await tap(roulette().buyOneBtn);
  // After a tap on `skipBox`, the prize window is open directly after the spin, without waiting
  // for `LONG`.
  expect([player().props.crossPointTotal, UI.in.isOpen('FuncGetItemsWindow')]).toEqual([30, true]);
  UI.in.closeUI('FuncGetItemsWindow');
  await tap(roulette().getBtn);
  expect(player().props.crossPointReward).toBe(1);
  // The ranking is requested again after the points have changed.
  player().props.crossPointTotal = 5000;
  await pass(1000);
  expect(roulette().rankTxt.text).toContain('第1名');
});

test('tells the player what a spin has won if the page is closed before the light has stopped', async () => {
  await open('DynamicActivityView', '71083,114');
  // The spy is set up before the tap, so that an alert shown too early would be noticed.
  const gains = vi.spyOn(SystemAlertManager.instance, 'showGainAlert');
  await tap(within(view('DynamicActivityView'), DynamicRouletteStackView).buyOneBtn);
  expect(gains).not.toHaveBeenCalled();
  UI.in.closeUI('DynamicActivityView');
  // No time passes between closing and this check, so closing itself must show the alert.
  expect(gains).toHaveBeenCalledOnce();
});

test('ten spins never cost more than their button shows, even if the answer to the free spin is late', async () => {
  await open('DynamicActivityView', '71083,114');
  const { buyOneBtn, buyTenBtn } = within(view('DynamicActivityView'), DynamicRouletteStackView);
  const spins = vi.spyOn(use('DynamicActivityCon')!, 'startTurnOper');
  world.lag = 1500;
  // The lag of 1500 outlasts the two presses of 500 each, so the button for ten spins is pressed
  // before the answer to the first spin arrives.
  for (const button of [buyOneBtn, buyTenBtn]) await press(button, 500);
  world.lag = 0;
  // Waits well beyond the lag before counting, so that a late second request would be counted too.
  await pass(LONG);
  expect(spins).toHaveBeenCalledOnce();
});

test("doesn't spin while the player has too little money, but does when the player has enough", async () => {
  // Disables the window that opens when ingots run out, because this window would cover the turntable.
  use('RechargePopUpWindow')!.isPopWindow = false;
  await open('DynamicActivityView', '71083,118');
  const pool = () => within(view('DynamicActivityView'), DynamicRouletteStackView2);
  await tap(pool().skipBox);
  const points = player().props.crossPointTotal;
  player().props.ingot = 0;
  await pass(100);
  await tap(pool().buyOneBtn);
  expect(player().props.crossPointTotal).toBe(points);
  // Closes the window that sells ingots.
  UI.in.closeOpenedUI();
  player().props.ingot = 10_000;
  await open('DynamicActivityView', '71083,118');
  await tap(pool().skipBox);
  await tap(pool().buyOneBtn);
  // Exactly one spin is added to the total from before both taps, so the refused tap isn't carried
  // out later.
  expect(player().props.crossPointTotal).toBe(points + 10);
  // Waits for the window that opens if the spin has won a share of the jackpot.
  await pass(600);
});

test('stops the pointer on the cell that the server has drawn, and hits each cell only once in a round', async () => {
  await open('DynamicActivityView', '71083,115');
  const wheel = () => within(view('DynamicActivityView'), DynamicTurntableStack);
  for (let spins = 1; spins <= 3; spins++) {
    await tap(wheel().startBtn);
    // The pointer must have stopped before its rotation is read and the next spin starts.
    await pass(LONG);
    const { excludes } = (wheel() as any).turntable;
    // If a cell were hit twice, the set would be smaller than the list: cells 3, 5, 3 give 3 and
    // 2.
    expect([excludes.length, new Set(excludes).size]).toEqual([spins, spins]);
    // Rounds away small fractions and turns a negative angle into a positive one: -90 becomes 270.
    const rotation = (Math.round(wheel().pointerGrp.rotation) + 360) % 360;
    // The last entry is the cell just drawn. Cells are 45 degrees apart, beginning at 0, so cell 3
    // is at 90.
    expect(rotation).toBe((excludes.at(-1) - 1) * 45);
  }
});

test('smaller cells of a turntable have smaller labels', async () => {
  await open('TurntableView', 20);
  const cell = within(view('TurntableView'), TurntableBestStack2).cellList.rendererAt(0);
  expect((cell as DynamicRouletteItem).tagGrp.scaleX).toBeCloseTo(82 / 112);
});

test('a reused cell shows no item if it has no prize', async () => {
  for (const [params, type] of [
    ['71083,114', DynamicRouletteStackView],
    ['71083,115', DynamicTurntableStack],
  ] as const) {
    await open('DynamicActivityView', params);
    const cell: any = within<any>(view('DynamicActivityView'), type).cellList.rendererAt(0);
    expect(cell.singleItemView.visible).toBe(true);
    // Assigns a copy without the item, so that the object that the cell was given stays unchanged.
    cell.data = { ...cell.data, item: undefined };
    expect(cell.singleItemView.visible).toBe(false);
  }
});

test('the reward for reaching a number of spins can be claimed after these spins, and only once', async () => {
  await open('TurntableView', 20);
  const lamps = () => within(view('TurntableView'), TurntableBestStack2);
  await tap(lamps().skipBox);
  // Two spins leave the player one short of the first reward, so the button is grey until the
  // third spin further down.
  for (let spins = 0; spins < 2; spins++) {
    await tap(lamps().buyOneBtn);
    UI.in.closeUI('FuncGetItemsWindow');
  }
  const { id, finish } = (lamps() as any).turntable;
  await open('TurntableRewardWindow', finish[0]);
  const reward = UI.in.getUI('TurntableRewardWindow') as any;
  const isGrey = () => !!reward.getBtn.filters?.length;
  // Saved now, because `isGrey` reads the button's current filters and the next spin changes them.
  const wasGrey = isGrey();
  // The server can count the last spin when the window is already open.
  use('Turntable')!.startTurn(id);
  await pass(500);
  expect([wasGrey, isGrey()]).toEqual([true, false]);
  UI.in.closeUI('FuncGetItemsWindow');
  await tap(reward.getBtn);
  // The image takes the place of the button, so the window offers no second claim.
  expect([reward.getBtn.visible, reward.haveGetImg.visible]).toEqual([false, true]);
});

test('links from the ranking to the turntable that gives its points, and back', async () => {
  await open('DynamicActivityView', '71083,102');
  await tap(within(view('DynamicActivityView'), DynamicRankStackView).commonBtn);
  await tap(within(view('DynamicActivityView'), DynamicRouletteStackView).rankBtn);
  expect(within(view('DynamicActivityView'), DynamicRankStackView)).toBeDefined();
});

test('shows the winners when a ranking ends, and sends the prizes once', async () => {
  player().props.crossPointTotal = 9000;
  const mails = () => (player().character.areas.mail as { mails: { items: { id: number }[] }[] }).mails;
  const before = mails().length;
  // Calls the handler of the sandbox page directly, with the query that switches activity 102 off.
  pages.get('/sandbox/activity')!(new URLSearchParams('id=102&on=0'), world);
  await pass(3000);
  const result = UI.in.getUI('RankActivityResultTipView') as any;
  // Only the mail with the prize for the first place contains a share of the jackpot.
  const shares = mails()
    .slice(before)
    .filter(({ items }) => items.some(({ id }) => id === 11));
  // If the prizes were sent twice, there would be two mails with a share.
  expect([shares.length, result.rankTxt.text]).toEqual([1, '第1名']);
});

test('the log shows the percentage of each jackpot share', async () => {
  await open('DynamicActivityView', '71083,118');
  await pass(500);
  const lines = use('DynamicActivityCon')!
    .getLogs(118)!
    .map(({ msg }) => msg);
  // Makes sure that there are such lines, as the next check would also pass for an empty log.
  expect(lines.filter(line => line.includes('奖池份额'))).not.toEqual([]);
  // The percent sign must stand directly before the word: `5%奖池份额` is accepted, `5奖池份额` isn't.
  expect(lines.filter(line => /奖池份额/.test(line) && !/%奖池份额/.test(line))).toEqual([]);
});
