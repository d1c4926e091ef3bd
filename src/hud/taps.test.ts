import { expect, test, vi } from 'vitest';
import { Prompt } from '#framework/prompts/Prompt';
import { pass } from '#platform/core/testing';
import { tapOn } from '#sandbox/inspect';
import { enterGame, leaveGame, setStage } from '#sandbox/wholeGame';
import { RegisterClass } from '#ui/registration/RegisterClass';
import { UI } from '#ui/UI';
import { HomeTaskView } from './widgets/HomeTaskView';

test('a finger on the top bar, or on a task that leads nowhere, gets a window or a word', async () => {
  vi.useFakeTimers();
  setStage();
  RegisterClass.registerClass();
  await enterGame(() => {}, pass);
  await pass(1500);
  UI.in.closeUI('SceneLoadingView');
  const view = UI.in.getUI('MainView')!;
  const { lordHeadIcon, vipItem } = view.homeRoleInfoView;
  const { goldNum, goldCoin, ingotNum, bindingIngotNum } = view;
  const told = vi.spyOn(Prompt, 'msgId');
  const task = view.addChild(Object.assign(new HomeTaskView(), { name: 'task', top: 600 }));

  const openWindows = () => UI.registeredNames.filter(name => UI.in.isOpen(name)).length;
  const dead: string[] = [];
  for (const control of [lordHeadIcon, vipItem!, goldNum, goldCoin, ingotNum, bindingIngotNum, task]) {
    UI.in.closeOpenedUI();
    told.mockClear();
    const before = openWindows();
    tapOn(control);
    await pass(300);
    if (!told.mock.calls.length && openWindows() === before) dead.push(control.name);
  }
  expect(dead).toEqual([]);
  leaveGame();
  vi.useRealTimers();
});
