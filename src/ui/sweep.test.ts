import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { content } from '../../sandbox/content';
import { pages } from '../../sandbox/server/core/area';
import { connectTo } from '../../sandbox/server/core/smallClient';
import { World } from '../../sandbox/server/core/World';
import { Dump } from '../calls';
import '../game';
import '../theme';
import { Config } from '../data/Config';
import { Data } from '../data/Data';
import { addTick, runFrame } from '../platform/core/frame';
import { GameLog } from '../platform/core/log';
import { GameService } from '../platform/core/remote/GameService';
import { TimerManager } from '../platform/core/TimerManager';
import { Stage } from '../platform/engine/Stage';
import { RootLayer } from '../platform/kit';
import { ResManager } from '../platform/resources/ResManager';
import { LayerManager } from '../platform/views/LayerManager';
import { Player } from '../player/Player';
import { Game } from './registration/Game';
import { RegisterClass } from './registration/RegisterClass';
import { UI } from './UI';

const { write } = GameLog;
let errors: string[];

beforeAll(() => {
  const stage = new Stage();
  const root = new RootLayer();
  stage.addChild(root);
  LayerManager.init(root);
  TimerManager.initialize(stage);
  addTick(TimerManager.onFrame, TimerManager);
});

beforeEach(() => {
  vi.useFakeTimers();
  errors = [];
  GameLog.write = (level, [failure]) => {
    if (level === 'error') errors.push(String((failure as Error)?.stack ?? failure));
  };
});

afterEach(() => {
  UI.in.closeOpenedUI(false);
  vi.useRealTimers();
});

afterAll(() => {
  GameLog.write = write;
});

/** Time that passes on the screen as well. */
async function pass(ms: number): Promise<void> {
  for (let time = 0; time < ms; time += 100) {
    await vi.advanceTimersByTimeAsync(100);
    runFrame();
  }
}

/** Opens each window alone, looks at it for a while, and closes it. */
async function sweep(): Promise<Record<string, string[]>> {
  const faults: Record<string, string[]> = {};
  for (const name of UI.registeredNames) {
    errors = [];
    UI.in.openUI(name);
    await pass(500);
    UI.in.closeUI(name);
    await pass(100);
    if (errors.length) faults[name] = errors;
  }
  return faults;
}

test('every window opens before there are any data', async () => {
  RegisterClass.registerClass();
  expect(UI.registeredNames.length).toBeGreaterThan(0);
  expect(await sweep()).toEqual({});
});

test('every window opens for a new player, and for a rich one', async () => {
  const tables = JSON.parse(content('resource/config/data.json')!);
  vi.spyOn(ResManager, 'groupItems').mockReturnValueOnce([{ content: tables } as never]);
  Config.buildConfig();
  const world = new World({ schema: Dump.instance, log: line => errors.push(line) });
  connectTo(world, Dump.instance);
  new Game().startGame();
  GameService.registerEntityClass('Player', Player);
  GameService.connect();
  await pass(500);
  expect(Player.in?.level).toBe(1);
  expect([errors, await sweep()]).toEqual([[], {}]);

  pages.get('/sandbox/developer')!(new URLSearchParams('on=1'), world);
  const player = Player.in!;
  const command = (word: string, ...numbers: number[]) =>
    player.hall.clientTest(word, JSON.stringify(numbers));
  command('debug_addLv', 89);
  command('debug_setPlayerVipLevel', 12);
  for (const { id } of Data.getData('MoneyListData')) command('changeMoney', id, 1e9);
  for (const { id } of Data.getData('OpenFunctionData')) command('debug_function', id, 1);
  for (const { id } of Data.getData('ItemData').slice(0, 300)) command('addItem', 0, id, 5);
  await pass(5000);
  expect([player.level, player.gold]).toEqual([90, expect.any(Number)]);
  expect([errors, await sweep()]).toEqual([[], {}]);
  GameService.disconnect();
  GameService.removeEntities();
});
