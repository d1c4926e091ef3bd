/*
 * Checks that losing the connection again and again neither blocks the next login nor lets objects
 * pile up. The test first cuts the connection while a question is open, then reconnects in two
 * batches. The first batch sets the baseline for listeners, triggers, tasks and timers, and the
 * second is measured against it. Former players are tracked through weak references and counted
 * after a forced garbage collection.
 */
import { setFlagsFromString } from 'node:v8';
import { runInNewContext } from 'node:vm';
import { expect, test, vi } from 'vitest';
import { CronTriggerUtils } from '#data/CronTriggerUtils';
import type { Dialog } from '#framework/prompts/Dialog';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { use } from '#platform/core/classes';
import { TimerManager } from '#platform/core/TimerManager';
import { isWithin } from '#platform/engine/displayed';
import { screen } from '#platform/engine/screen';
import { Layer, LayerManager } from '#platform/views/LayerManager';
import { Player } from '#player/Player';
import { UI } from '#ui/UI';
import { middleOf } from '../inspect';
import { LENGTH, RUN, SEED } from './setting.testing';
import { TroubledGame } from './TroubledGame.testing';

const FORGE = 40_010;
const WINDOWS = [
  'BagView',
  'RoleView',
  'ChatView',
  'HomeCityView',
  'ActivityHallView',
  'PetMainView',
] as const;

// V8 adds `gc` only to contexts that are created after the flag is set. So the flag comes first,
// and the function is taken from a new context.
setFlagsFromString('--expose-gc');
const collectGarbage: () => void = runInNewContext('gc');

/** Returns how many event listeners, triggers of the clock and timer tasks exist. The key is their kind. */
function waiting(): Record<string, number> {
  const { bus } = App as unknown as { bus: Map<string, { size: number }> };
  const { _taskMap } = TimerManager as unknown as { _taskMap: Map<unknown, unknown> };
  const registries = CronTriggerUtils as unknown as Record<string, Map<number, unknown[]>>;
  const triggers = ['timesOfDay', 'cycles', 'moments'].map(name => [
    name,
    [...registries[name].values()].flat().length,
  ]);
  return {
    ...Object.fromEntries([...bus].map(([code, { size }]) => [code, size])),
    ...Object.fromEntries(triggers),
    tasks: _taskMap.size,
  };
}

test('leaves no questions, event listeners, timers or old player objects behind after reconnecting', async () => {
  const game = await TroubledGame.start(SEED);
  await game.growRich();
  // Opens a question and an announcement. Neither of them may prevent the player from connecting again.
  const answered = vi.fn();
  const question = Prompt.confirm('是否花费20元宝', '', '', answered, answered);
  UI.in.openUI('FuncNewWindow', use('Func')!.getInfoById(FORGE)!);
  game.loseConnection();
  await game.pass(4000);
  const { sureBtn } = LayerManager.getLayer(Layer.PROMPT).children[0] as unknown as Dialog;
  const { x, y } = middleOf(sureBtn);
  // Looks up what a touch at the middle of the button would hit, so an announcement that covers
  // the button fails here.
  expect(isWithin(screen.stage!.touch.find(x, y), sureBtn)).toBe(true);
  await game.comeBack();
  // The old question must have left the stage without running either callback, as the player never
  // answered it.
  expect([question.stage, answered.mock.calls]).toEqual([undefined, []]);

  const former: WeakRef<Player>[] = [];
  const reconnect = async (times: number) => {
    for (let time = 0; time < times; time++) {
      // A strong reference would itself keep the former player alive.
      former.push(new WeakRef(Player.in!));
      UI.in.openUI(WINDOWS[time % WINDOWS.length]);
      await game.pass(500);
      game.loseConnection();
      await game.comeBack();
    }
    await game.pass(5000);
    UI.in.closeOpenedUI();
    await game.pass(1000);
  };

  // Opens each window once before measuring, so that listeners added on a first opening already
  // belong to the baseline.
  await reconnect(WINDOWS.length);
  const [first, timers] = [waiting(), vi.getTimerCount()];
  // A short run adds 12 connections, so one leaked listener for each exceeds the allowance of
  // five.
  await reconnect(LENGTH > 1 ? 100 : 12);
  // Allows up to five more, because some of these numbers depend on the time of day. A leak would add at least one for
  // each connection.
  const grown = Object.entries(waiting()).filter(([kind, count]) => count > (first[kind] ?? 0) + 5);
  expect(grown, RUN).toEqual([]);
  expect(vi.getTimerCount()).toBeLessThan(timers + 10);
  collectGarbage();
  // Of the 18 former players in a short run, at most two may survive.
  expect(former.filter(player => player.deref()).length).toBeLessThan(3);
  expect(game.errors).toEqual([]);
  game.end();
});
