import { beforeAll, expect, test, vi } from 'vitest';
import { use } from '#platform/core/classes';
import { pass } from '#platform/core/testing';
import { screen } from '#platform/engine/screen';
import { shown } from '#sandbox/inspect';
import { pages } from '#sandbox/server/core/area';
import {
  agreeToAll,
  hold,
  open,
  player,
  playGame,
  tap,
  view,
  within,
  world,
} from '#sandbox/wholeGame.testing';
import { UI } from '#ui/UI';
import { SystemAlertItem } from '#ui/widgets/alerts/SystemAlertItem';
import { DynamicRankStackView } from '../ranks/DynamicRankStackView';
import { DynamicRouletteStackView } from './DynamicRouletteStackView';
import { DynamicRouletteStackView2 } from './DynamicRouletteStackView2';
import { TurntableBestStack2 } from './TurntableBestStack2';
import { DynamicTurntableStack } from './WheelPage';

// The client and its server in one process, with real taps.

const LONG = 12_000;

playGame({ level: 60, ingot: 10_000, bindIngot: 10_000 });
agreeToAll();
beforeAll(() => hold([103, 50], [26, 10]));

test('the first spin is free, the next one is paid, and each shows its prize when the lamp has stopped', async () => {
  await open('DynamicActivityView', '71083,114');
  const roulette = () => within(view('DynamicActivityView'), DynamicRouletteStackView);
  const money = player().props.bindIngot;
  await tap(roulette().buyOneBtn);
  // One more tap while the lamp runs draws nothing.
  await tap(roulette().buyOneBtn);
  expect([player().props.crossPointTotal, UI.in.isOpen('FuncGetItemsWindow')]).toEqual([10, false]);
  await pass(LONG);
  expect([player().props.bindIngot, UI.in.isOpen('FuncGetItemsWindow')]).toEqual([money, true]);
  UI.in.closeUI('FuncGetItemsWindow');

  // Closed in the middle, it is ready for the next spin when it opens again.
  await tap(roulette().buyOneBtn);
  UI.in.closeUI('DynamicActivityView');
  await pass(500);
  expect([player().props.bindIngot, player().props.crossPointTotal]).toEqual([money - 20, 20]);
  await open('DynamicActivityView', '71083,114');
  await tap(roulette().skipBox);
  await tap(roulette().buyOneBtn);
  expect([player().props.crossPointTotal, UI.in.isOpen('FuncGetItemsWindow')]).toEqual([30, true]);
  UI.in.closeUI('FuncGetItemsWindow');
  await tap(roulette().getBtn);
  expect(player().props.crossPointReward).toBe(1);
  // The list of the ranking comes behind the points.
  player().props.crossPointTotal = 5000;
  await pass(1000);
  expect(roulette().rankTxt.text).toContain('第1名');
});

test('who can not pay draws nothing, and may try again', async () => {
  // It would come before the wheel, with offers for who runs out of ingots.
  use('RechargePopUpWindow')!.isPopWindow = false;
  await open('DynamicActivityView', '71083,118');
  const pool = () => within(view('DynamicActivityView'), DynamicRouletteStackView2);
  await tap(pool().skipBox);
  const points = player().props.crossPointTotal;
  player().props.ingot = 0;
  await pass(100);
  await tap(pool().buyOneBtn);
  expect(player().props.crossPointTotal).toBe(points);
  // He was led to where he can pay for more.
  UI.in.closeOpenedUI();
  player().props.ingot = 10_000;
  await open('DynamicActivityView', '71083,118');
  await tap(pool().skipBox);
  await tap(pool().buyOneBtn);
  expect(player().props.crossPointTotal).toBe(points + 10);
  // A share of the pool would show a moment later, over the next test's window.
  await pass(600);
});

test('a share of the pool is told when the lamp has stopped, or when he has left before', async () => {
  const lines = () =>
    [...shown(screen.stage!)].flatMap(each => (each instanceof SystemAlertItem ? [each.c_text.text] : []));
  const pool = () => within(view('DynamicActivityView'), DynamicRouletteStackView2);
  await pass(3000);
  await open('DynamicActivityView', '71083,118');
  if (pool().skipBox.selected) await tap(pool().skipBox);
  const dice = vi.spyOn(Math, 'random').mockReturnValue(0);
  await tap(pool().buyOneBtn);
  dice.mockRestore();
  await pass(700);
  expect(lines()).toEqual([]);
  UI.in.closeUI('DynamicActivityView');
  // A new level may come before it.
  for (let time = 0; time < 6000 && !lines().length; time += 100) await pass(100);
  expect(lines()).toEqual([expect.stringMatching(/^获得 元宝 x \d+$/)]);
});

test('the wheel stops on what the server has drawn, and leaves it out of the round', async () => {
  await open('DynamicActivityView', '71083,115');
  const wheel = () => within(view('DynamicActivityView'), DynamicTurntableStack);
  for (let spins = 1; spins <= 3; spins++) {
    await tap(wheel().startBtn);
    await pass(LONG);
    const { excludes } = (wheel() as any).turntable;
    expect([excludes.length, new Set(excludes).size]).toEqual([spins, spins]);
    const rotation = (Math.round(wheel().pointerGrp.rotation) + 360) % 360;
    expect(rotation).toBe((excludes.at(-1) - 1) * 45);
  }
});

test('so many spins bring a reward once', async () => {
  await open('TurntableView', 20);
  const lamps = () => within(view('TurntableView'), TurntableBestStack2);
  await tap(lamps().skipBox);
  for (let spins = 0; spins < 3; spins++) {
    await tap(lamps().buyOneBtn);
    UI.in.closeUI('FuncGetItemsWindow');
  }
  await open('TurntableRewardWindow', (lamps() as any).turntable.finish[0]);
  const reward = UI.in.getUI('TurntableRewardWindow') as any;
  await tap(reward.getBtn);
  expect([reward.getBtn.visible, reward.haveGetImg.visible]).toEqual([false, true]);
});

test('the ranking leads to the turntable that earns its points, and back', async () => {
  await open('DynamicActivityView', '71083,102');
  await tap(within(view('DynamicActivityView'), DynamicRankStackView).commonBtn);
  await tap(within(view('DynamicActivityView'), DynamicRouletteStackView).rankBtn);
  expect(within(view('DynamicActivityView'), DynamicRankStackView)).toBeDefined();
});

test('a ranking that ends names its winners, and mails the prizes once', async () => {
  player().props.crossPointTotal = 9000;
  const mails = () => (player().character.areas.mail as { mails: { items: { id: number }[] }[] }).mails;
  const before = mails().length;
  pages.get('/sandbox/activity')!(new URLSearchParams('id=102&on=0'), world);
  await pass(3000);
  const result = UI.in.getUI('RankActivityResultTipView') as any;
  // With the first place's share of the pool. Another letter brings what his points were enough for.
  const shares = mails()
    .slice(before)
    .filter(({ items }) => items.some(({ id }) => id === 11));
  expect([shares.length, result.rankTxt.text]).toEqual([1, '第1名']);
});

test('whoever has won a share of the pool, the log tells its rate', async () => {
  await open('DynamicActivityView', '71083,118');
  await pass(500);
  const lines = use('DynamicActivityCon')!
    .getLogs(118)!
    .map(({ msg }) => msg);
  expect(lines.filter(line => line.includes('奖池份额'))).not.toEqual([]);
  expect(lines.filter(line => /奖池份额/.test(line) && !/%奖池份额/.test(line))).toEqual([]);
});
