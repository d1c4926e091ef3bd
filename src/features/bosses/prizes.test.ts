import { expect, test, vi } from 'vitest';
import { use } from '#platform/core/classes';
import { pass } from '#platform/core/testing';
import { shown } from '#sandbox/inspect';
import { moveClock, nextWindow, now } from '#sandbox/server/clock';
import { paramOf } from '#sandbox/server/tables';
import { closePrompts } from '#sandbox/trouble/TroubledGame.testing';
import { open, player, playGame, press, tap, view, within, world } from '#sandbox/wholeGame.testing';
import { UI } from '#ui/UI';
import { DemonSlayBattleView } from './demonSlay/DemonSlayBattleView';

playGame({ level: 60 });

test('an order shows twice its prizes in the hours that bring them', async () => {
  const cycle = Number(paramOf('OFFER_DROP_DOUBLE_CYCLE'));
  const shown = () =>
    use('Wanted')!
      .getWantedToken(1)!
      .showItemRewards()
      .map(({ num }) => num);
  // Behind the present hours, if this is one of them.
  moveClock(world, nextWindow(world, cycle) - now(world) - 60_000);
  await pass(1000);
  const usual = shown();
  moveClock(world, 120_000);
  await pass(1000);
  expect(usual.length).toBeGreaterThan(0);
  expect(shown()).toEqual(usual.map(num => 2 * num));
});

test('the prize of the points of yesterday goes by letter at midnight, and its window with it', async () => {
  const { props } = player();
  Object.assign(props, { worldBossAwardIsGot: false, worldBossLastPoint: 5000, worldBossPoint: 0 });
  await pass(100);
  await open('WorldBossGetRewardView');
  expect(UI.in.isOpen('WorldBossGetRewardView')).toBe(true);
  moveClock(world, 86_400_000);
  await pass(3000);
  expect([props.worldBossAwardIsGot, UI.in.isOpen('WorldBossGetRewardView')]).toEqual([true, false]);
});

test('a full bag sets the player free to make room, and the prize waits', async () => {
  const { props } = player();
  Object.assign(props, { worldBossAwardIsGot: false, worldBossLastPoint: 5000 });
  await pass(100);
  const items = use('BagItems')!;
  const room = vi.spyOn(items, 'getRemainCapability').mockReturnValue(0);
  await open('WorldBossView');
  await press(view('WorldBossGetRewardView').getBtn);
  expect([props.worldBossAwardIsGot, UI.in.isOpen('WorldBossGetRewardView')]).toEqual([false, false]);
  closePrompts();
  UI.in.closeOpenedUI();
  room.mockRestore();
  await open('WorldBossView');
  await press(view('WorldBossGetRewardView').getBtn);
  expect([props.worldBossAwardIsGot, UI.in.isOpen('WorldBossGetRewardView')]).toEqual([true, false]);
});

test('whoever calls the first demon boss of a run sees when the call comes back', async () => {
  use('DemonSlay')!.reqEnterCutSoulRoom();
  await pass(5000);
  const panel = within(view('MainView'), DemonSlayBattleView);
  await tap(panel.challengeBtn);
  await pass(1000);
  await tap(panel.callBtn);
  await pass(1000);
  const { cutSoulBossNum } = player().props;
  expect([cutSoulBossNum, [...shown(panel)].includes(panel.restoreTxt)]).toEqual([4, true]);
});
