/*
 * Plays through the game on a mocked clock and checks that taps on the main page have an effect.
 * One login serves all the tests, so they share the same page, and each of them first closes the
 * windows that are open. After a tap, a test lets time pass before it looks at the result.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { Prompt } from '#framework/prompts/Prompt';
import { pass } from '#platform/core/testing';
import { screen } from '#platform/engine/screen';
import { middleOf, shown, tapAt, tapOn } from '#sandbox/inspect';
import { enterGame, leaveGame, setStage } from '#sandbox/wholeGame';
import { GameStatic } from '#ui/GameStatic';
import { RegisterClass } from '#ui/registration/RegisterClass';
import { UI } from '#ui/UI';
import { BattleView } from './battle/BattleView';
import { HomeTaskView } from './widgets/HomeTaskView';

// Logs in as a new player, for whom only a few game features are open.
beforeAll(async () => {
  // The clock has to be mocked before the login, so that the timers started there also follow it.
  vi.useFakeTimers();
  setStage();
  RegisterClass.registerClass();
  await enterGame(() => {}, pass);
  await pass(1500);
  UI.in.closeUI('SceneLoadingView');
});
afterAll(() => {
  leaveGame();
  vi.useRealTimers();
});

test('taps on the portrait, the currencies and a task open a window or show a message', async () => {
  const view = UI.in.getUI('MainView')!;
  const { lordHeadIcon, vipItem } = view.homeRoleInfoView;
  const { goldNum, goldCoin, ingotNum, bindingIngotNum } = view;
  const told = vi.spyOn(Prompt, 'msgId');
  // The name identifies the task in `dead` if its tap has no effect.
  const task = view.addChild(Object.assign(new HomeTaskView(), { name: 'task', top: 600 }));

  const openWindows = () => UI.registeredNames.filter(name => UI.in.isOpen(name)).length;
  const dead: string[] = [];
  for (const control of [lordHeadIcon, vipItem!, goldNum, goldCoin, ingotNum, bindingIngotNum, task]) {
    UI.in.closeOpenedUI();
    told.mockClear();
    // Counted after the closing, so windows that stay open don't count as an effect of the tap.
    const before = openWindows();
    tapOn(control);
    await pass(400);
    // Collects the names instead of failing at once, so one run reports all controls without an
    // effect.
    if (!told.mock.calls.length && openWindows() === before) dead.push(control.name);
  }
  expect(dead).toEqual([]);
});

test('the buttons of the main page react 0.4 seconds after the player has closed a large window', async () => {
  UI.in.closeOpenedUI();
  UI.in.openUI('BagView');
  await pass(1000);
  const { closeBtn } = UI.in.getUI('BagView')!.panelBottomView;
  for (const control of [closeBtn, UI.in.getUI('MainView')!.homeRoleInfoView.lordHeadIcon]) {
    const { x, y } = middleOf(control!);
    tapAt(screen.stage!, x, y);
    // After the first tap, these are the 0.4 seconds until the portrait must react. After the
    // second, they give the window time to open.
    await pass(400);
  }
  expect(UI.in.isOpen('PlayerInfoWindowView')).toBe(true);
});

test('a tap on the check box turns on the automatic boss challenge', async () => {
  UI.in.closeOpenedUI();
  const battle = [...shown(UI.in.getUI('MainView')!)].find(each => each instanceof BattleView);
  tapOn(battle!.autoChallCheck);
  await pass(300);
  expect(GameStatic.isAutoChallange).toBe(true);
});
