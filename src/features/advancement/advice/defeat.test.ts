import { expect, test, vi } from 'vitest';
import type { BattleResultView } from '#combat/results/BattleResultView';
import { runFrame } from '#platform/core/frame';
import { NewFunction } from '#player/functions/NewFunction';
import { enterGame, leaveGame, setStage } from '#sandbox/wholeGame';
import { SceneManager } from '#scene/SceneManager';
import { UI } from '#ui/UI';

test('the advice after a defeat leads to its page, and only a link that opens ends the result', async () => {
  vi.useFakeTimers();
  setStage();
  await enterGame(
    () => {},
    async ms => void (await vi.advanceTimersByTimeAsync(ms)),
  );
  NewFunction.openFuncMap.set(40020, 1);
  UI.in.openUI('BattleResultView', { sceneeid: 0, sceneType: 1, result: 2 });
  runFrame();
  const list = UI.in.getUI<BattleResultView>('BattleResultView')!.failView.strongerList;
  expect([...list.collection!].map(({ funcId }) => funcId)).toEqual([40020, 10009, 10010]);

  const row = list.rendererAt(0)!;
  const advice = row.data;
  const state = () => [UI.in.isOpen('BattleResultView'), SceneManager.in.lastStrongerInfo];
  row.data = { linkType: 3, linkParam: 'NoSuchView' };
  row.dispatch('tap');
  expect(state()).toEqual([true, undefined]);
  row.data = advice;
  row.dispatch('tap');
  expect(state()).toEqual([false, advice]);
  expect(UI.in.getUI<any>('ForgeView').tabBar.selectedIndex).toBe(1);
  leaveGame();
  vi.useRealTimers();
});
