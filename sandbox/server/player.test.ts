/*
 * Runs the client's game code and a server `World` in one process, on fake timers, so that a whole
 * login takes only a few simulated milliseconds. Setup builds the stage and the tables, connects
 * the client to the world and starts the game; each test then calls `GameService.connect` itself,
 * after it has installed its listeners. Errors from the client's log and lines from the world's
 * log both end up in `faults`, so a test that expects problems has to empty that list.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Dump } from '#calls';
import * as Events from '#framework/events';
import type { FlyData } from '#ui/widgets/alerts/FlyData';
import '#game';
import '#theme';
import { Config } from '#data/Config';
import { Data } from '#data/Data';
import { App } from '#platform/core/App';
import { addTick } from '#platform/core/frame';
import { GameLog } from '#platform/core/log';
import { GameService } from '#platform/core/remote/GameService';
import { SocketService } from '#platform/core/remote/SocketService';
import { TimerManager } from '#platform/core/TimerManager';
import { pass } from '#platform/core/testing';
import { Stage } from '#platform/engine/Stage';
import { screen } from '#platform/engine/screen';
import { RootLayer } from '#platform/kit/index';
import { ResManager } from '#platform/resources/ResManager';
import { LayerManager } from '#platform/views/LayerManager';
import { NewFunction } from '#player/functions/NewFunction';
import { Player } from '#player/Player';
import { Game } from '#ui/registration/Game';
import { UI } from '#ui/UI';
import { content } from '../content';
import { pages } from './core/area';
import { connectTo } from './core/smallClient';
import { World } from './core/World';

let world: World;
let faults: unknown[];
let game: Game;
/**
 * Keeps the real log function from before the first test, because `beforeEach` replaces it and
 * `afterEach` has to put it back.
 */
const { write } = GameLog;

beforeEach(() => {
  vi.useFakeTimers();
  faults = [];
  GameLog.write = (level, parts) => level === 'error' && faults.push(parts[0]);
  const root = new RootLayer();
  const stage = new Stage();
  stage.addChild(root);
  screen.stage = stage;
  TimerManager.initialize(stage);
  addTick(TimerManager.onFrame, TimerManager);
  LayerManager.init(root);
  const tables = JSON.parse(content('resource/config/data.json')!);
  // `buildConfig` gets its tables from this mocked group instead of from loaded resources. The
  // mock holds for one call, so it has to be set directly before `buildConfig`.
  vi.spyOn(ResManager, 'groupItems').mockReturnValueOnce([{ content: tables } as never]);
  Config.buildConfig();
  world = new World({ schema: Dump.instance, log: line => faults.push(line) });
  connectTo(world, Dump.instance);
  game = new Game();
  game.startGame();
  GameService.registerEntityClass('Player', Player);
});

afterEach(async () => {
  // Waits until all automatic windows have closed.
  await pass(9000);
  UI.in.closeOpenedUI(false);
  GameService.disconnect();
  GameService.removeEntities();
  GameLog.write = write;
  vi.useRealTimers();
});

const settle = () => vi.advanceTimersByTimeAsync(50);

test('sends the initial data in the order that the client requires', async () => {
  const order: string[] = [];
  // The wrapper notes the name and then passes the call on. Without that, the client would never
  // process its initial data.
  const { onCall } = SocketService.instance;
  SocketService.instance.onCall = call => {
    if (call.entry.className === 'Player') order.push(call.entry.name);
    onCall!(call);
  };
  GameService.connect();
  await settle();
  const start = [
    'onSyncServerTimeInfo',
    'onSyncNewFunc',
    'onLoadItems',
    'onItemCapacity',
    'onLoadHeroEquips',
    'onPlayerSetup',
    'onPlayerExtraData',
    'onSyncTaskList',
    'onSyncPolt',
    'onReqEncounterAward',
  ];
  // Ignores repeated calls, and calls that aren't in the list `start`.
  expect([...new Set(order)].filter(name => start.includes(name))).toEqual(start);
  // At level 1, feature 50010 is open and 50011 is not. The next test opens 50011 by raising the
  // level.
  expect([NewFunction.isOpen(50010), NewFunction.isOpen(50011), NewFunction.openServerDay()]).toEqual([
    true,
    false,
    1,
  ]);
  expect(faults).toEqual([]);
});

const celebrated = (): string | undefined => UI.in.getUI('FuncNewWindow')?.params?.name;

/** Returns the names of the features that were announced within `ms` milliseconds. */
async function celebrations(ms: number): Promise<string[]> {
  // A window stays open over several samples, so a set keeps each name once, in the order of its
  // first appearance.
  const names = new Set<string>();
  for (let time = 0; time < ms; time += 100) {
    const name = celebrated();
    if (name) names.add(name);
    await pass(100);
  }
  return [...names];
}

test('runs test commands only when they are switched on, and announces new features one after another', async () => {
  GameService.connect();
  await settle();
  Player.in!.debug_addLv(7);
  await settle();
  // `splice(0)` returns the faults and empties the list, so that the check near the end of this
  // test counts only new ones.
  expect([Player.in!.level, faults.splice(0)]).toEqual([1, [expect.stringContaining('off')]]);

  pages.get('/sandbox/developer')!(new URLSearchParams('on=1'), world);
  const levels: number[] = [];
  App.addL(Events.levelChanged, ({ now }) => levels.push(now), levels);
  Player.in!.debug_addLv(17);
  await settle();
  // 1 + 17 = 18, and the jump raises a single event with the final level, not one for each level
  // gained.
  expect([levels, NewFunction.isOpen(50011), NewFunction.isOpen(40010)]).toEqual([[18], true, true]);
  // Features for level 1 are unlocked from the start, so there is no announcement.
  const due = Data.getData('OpenFunctionData')
    .filter(({ openShow, openLevel = 99 }) => openShow && openLevel > 1 && openLevel <= 18)
    .sort((a, b) => a.openLevel! - b.openLevel!);
  // With fewer than two features, the next check would say nothing about their order.
  expect(due.length).toBeGreaterThan(1);
  // Allows 6 seconds for each feature. Three features would give 18,000 ms, which is 180 samples.
  expect(await celebrations(6000 * due.length)).toEqual(due.map(({ name }) => name));
  const { gold } = Player.in!;
  Player.in!.hall.clientTest('changeMoney', '[3,1e99]');
  Player.in!.hall.clientTest('addItem', 'no JSON');
  await settle();
  // An absurd amount and an argument that can't be parsed are both reported, and neither changes
  // the player's gold.
  expect(faults.splice(0)).toHaveLength(2);
  expect(Player.in!.gold).toBe(gold);
});

test('discards announcements that are still waiting when the connection is lost', async () => {
  pages.get('/sandbox/developer')!(new URLSearchParams('on=1'), world);
  const flights: FlyData[] = [];
  App.addL(Events.functionFlies, ({ data }) => flights.push(data), flights);
  GameService.connect();
  await settle();
  Player.in!.debug_addLv(20);
  await pass(2100);
  // After 2.1 seconds only the first feature is on its way, so the others are still waiting when
  // the sessions are dropped.
  expect(flights).toHaveLength(1);

  for (const session of [...world.sessions]) session.drop();
  await settle();
  game.onDisconnect();
  expect(celebrated()).toBeUndefined();
  GameService.removeEntities();
  await pass(4000);
  // The animation from the old connection ends only now. Its callback must not continue the
  // discarded announcements.
  flights[0].onFinish!();
  GameService.connect();
  await settle();
  // The world outlives the connection, so the level is still 1 + 20 = 21 and the features stay
  // unlocked without being announced again.
  expect([Player.in!.level, celebrated(), NewFunction.isOpen(40010)]).toEqual([21, undefined, true]);
  expect(faults).toEqual([]);
});
