import { expect, test, vi } from 'vitest';
import { use } from '#platform/core/classes';
import { pass } from '#platform/core/testing';
import { shown } from '#sandbox/inspect';
import { closePrompts } from '#sandbox/trouble/TroubledGame.testing';
import { open, player, playGame, press, tap, view, within } from '#sandbox/wholeGame.testing';
import { UI } from '#ui/UI';
import { DemonSlayBattleView } from './demonSlay/DemonSlayBattleView';

playGame({ level: 60 });

test('WorldBossGetRewardView closes without a claim if the bag is full, and the reward can be claimed later', async () => {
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

test('DemonSlayBattleView shows the time until the next boss call after the player has used one', async () => {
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
