/*
 * Plays through windows and fights of several boss features in a sandbox game with a simulated
 * server. The tests share the one game that `playGame` starts, so they close prompts and leave
 * fights at the end where the next test would be disturbed. They set the server's view of the
 * player through `player().props`, let time run with `pass`, and then check what the windows show.
 */
import { expect, test, vi } from 'vitest';
import { Dialog } from '#framework/prompts/Dialog';
import { Prompt } from '#framework/prompts/Prompt';
import { use } from '#platform/core/classes';
import { pass } from '#platform/core/testing';
import { screen } from '#platform/engine/screen';
import { Player } from '#player/Player';
import { shown } from '#sandbox/inspect';
import { sharedBattleOf } from '#sandbox/server/rooms/SharedBattle';
import { closePrompts } from '#sandbox/trouble/TroubledGame.testing';
import { open, player, playGame, press, tap, view, within, world } from '#sandbox/wholeGame.testing';
import { SceneManager } from '#scene/SceneManager';
import { UI } from '#ui/UI';
import { DemonSlayBattleView } from './demonSlay/DemonSlayBattleView';
import { bossRoom } from './outside/OutSideCon';
import { OutSideRoomView } from './outside/OutSideRoomView';

playGame({ level: 60 });

test('WorldBossGetRewardView closes without a claim if the bag is full, and the reward can be claimed later', async () => {
  const { props } = player();
  Object.assign(props, { worldBossAwardIsGot: false, worldBossLastPoint: 5000 });
  // Gives the new props time to take effect before the window opens.
  await pass(100);
  const items = use('BagItems')!;
  const room = vi.spyOn(items, 'getRemainCapability').mockReturnValue(0);
  await open('WorldBossView');
  await press(view('WorldBossGetRewardView').getBtn);
  expect([props.worldBossAwardIsGot, UI.in.isOpen('WorldBossGetRewardView')]).toEqual([false, false]);
  closePrompts();
  UI.in.closeOpenedUI();
  // The bag must have room again before the second visit, or the claim would be refused once more.
  room.mockRestore();
  await open('WorldBossView');
  await press(view('WorldBossGetRewardView').getBtn);
  expect([props.worldBossAwardIsGot, UI.in.isOpen('WorldBossGetRewardView')]).toEqual([true, false]);
});

test("OutSideReliveView doesn't show the killer of the previous fight", async () => {
  use('OutSideCon')!.challengeSBoss(1, 4);
  await pass(3000);
  const room = bossRoom()!;
  const killer = { eid: 1, rid: 0, name: '山狼', icon: 'resource/assets/res/icon/item/bag.png' };
  // The killer is stored under the `rid` of the player who was killed, which is where the window
  // has to find him.
  room.casterEidMap.set(player().props.rid, killer);
  const price = { reliveTime: 15, moneyNumber: 20, moneyType: 1 };
  const { killerTxt, headImg, closeBtn } = await open('OutSideReliveView', price);
  const before = [killerTxt.text.includes('山狼'), !!headImg.source];
  UI.in.closeUI('OutSideReliveView');
  room.casterEidMap.clear();
  await open('OutSideReliveView', price);
  // Reads the same parts as before, so the check is about a view that is opened again. Text or a
  // picture left over from the first opening would show up here.
  expect([before, killerTxt.text, !!headImg.source]).toEqual([[true, true], '', false]);
  await press(closeBtn, 3000);
});

// `isDead` is compared with `bossRoom()?.isAllDead()`. False means that the player is still in the
// room with a living hero, and `undefined` means that there is no room any more.
test.each([
  ['keeps the player in the fight after a late payment, even if the server is slow', 100, false],
  ['continues the countdown if the server has refused the payment', 0, undefined],
])('OutSideReliveView %s', async (_, ingot, isDead) => {
  const { props, character } = player();
  props.ingot = 100;
  const outside = use('OutSideCon')!;
  outside.lastBattleTime = 0;
  outside.challengeSBoss(1, 4);
  await pass(5000);
  const battle = sharedBattleOf(player())!;
  // The damage is far above what a hero survives, so the whole team falls and the window about the
  // revival opens.
  for (const eid of battle.fighters.get(character.rid)!.team.eids) battle.suffer(player(), eid, 1e9);
  // The server can revive the heroes later than it answers, because it may wait for `heroRelive`.
  const revive = battle.revive.bind(battle);
  vi.spyOn(battle, 'revive').mockImplementation(who => void setTimeout(revive, 3000, who));
  await pass(1000);
  await tap(view('OutSideReliveView').reliveBtn);
  await pass(12_000);
  // The lag starts before the payment is confirmed, so it delays the payment. With 7 seconds of
  // lag and 3 seconds until the late revival, the heroes are back after about 10 seconds, within
  // the 11 seconds that pass below.
  world.lag = 7000;
  // The question was asked while the player had 100 ingots. In the second case the ingots are gone
  // before the tap on `sureBtn`, so the server has to refuse.
  props.ingot = ingot;
  await tap(within<Dialog>(screen.stage!, Dialog).sureBtn);
  await pass(11_000);
  world.lag = 0;
  await pass(8000);
  expect(bossRoom()?.isAllDead()).toBe(isDead);
  Player.in!.exitScene();
  await pass(3000);
});

test.each([
  ['the player leaves the fight', () => Player.in!.exitScene()],
  ['the fight ends', () => sharedBattleOf(player())!.end(true)],
])('OutSideRoomView closes its question about buying a buff when %s', async (_, end) => {
  player().props.ingot = 100;
  const outside = use('OutSideCon')!;
  outside.lastBattleTime = 0;
  outside.challengeSBoss(1, 4);
  await pass(5000);
  await tap(within(view('MainView'), OutSideRoomView).inspireBtn);
  // This is a function because the stage must be searched again after `end`. A stored dialog would
  // still be defined after it has closed.
  const question = () => within(screen.stage!, Dialog);
  expect(question()).toBeDefined();
  end();
  await pass(500);
  expect(question()).toBeUndefined();
  // In the first case the player has already left, so `exitScene` is only called while there is
  // still a room.
  if (bossRoom()) Player.in!.exitScene();
  await pass(10_000);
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
  // It isn't enough that `restoreTxt` exists in the panel. It must be among the parts that `shown`
  // finds.
  expect([cutSoulBossNum, [...shown(panel)].includes(panel.restoreTxt)]).toEqual([4, true]);
});

// The test lets no time pass after the tap, so the red point must go off without waiting for an
// answer.
test('the red point for speeding up a run is off as soon as the player has tapped the bar', () => {
  within(view('MainView'), DemonSlayBattleView).onBarTap();
  expect(use('DemonSlay')!.isShowSpeedRed).toBe(false);
});

test('DemonSlay asks the player to pay for a run even if `runsToBuy` is 0, because only the server checks this limit', async () => {
  const slay = use('DemonSlay')!;
  player().props.cutSoulTimes = 0;
  await pass(100);
  // The sum is read while `cutSoulTimes` is 0, so it covers all free and all paid runs. With 2
  // free runs and 3 to buy, for example, it would be 5, and `runsToBuy` then drops to 0.
  player().props.cutSoulTimes = slay.freeTimes + slay.runsToBuy;
  await pass(100);
  const question = vi.spyOn(use('PlatformUtils')!, 'costInterface');
  const hint = vi.spyOn(Prompt, 'msg');
  slay.reqStarCutSoulRoom();
  expect([slay.runsToBuy, question.mock.calls.length, hint.mock.calls.length]).toEqual([0, 1, 0]);
  closePrompts();
});

test("the window about an opponent doesn't cover the fight that it has started", async () => {
  Player.in!.enterCity(1, 0);
  await pass(3000);
  // The player's own agent is in the list as well and has to be skipped, because the window is
  // about an opponent.
  const { rid } = SceneManager.in.city!.agentList.find(agent => agent.rid !== Player.in!.rid)!;
  await tap((await open('CrossServerBossPlayerInfoView', { rid, name: '慕容长风' })).challengeBtn);
  expect(UI.in.isOpen('CrossServerBossPlayerInfoView')).toBe(false);
});

test('SpecialBossView has the title of the selected tab', async () => {
  const { panelBottomView, tabBar } = await open('SpecialBossView', 1);
  // Index and text are checked together, because the text could stay behind when the index
  // changes.
  const title = () => [panelBottomView.titleIndex, panelBottomView.titleDisplay.text];
  expect(title()).toEqual([1, '觉醒']);
  await tap(tabBar.rendererAt(2));
  expect(title()).toEqual([2, '塔魔']);
});
