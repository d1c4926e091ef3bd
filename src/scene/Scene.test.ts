/*
 * Runs scenes through their life from creation to removal and checks what is left behind and what
 * state the next scene sees. Before each test, a new stage, tables, player and file server are set
 * up, and time then moves on through explicit calls instead of a real clock. Tests decide with
 * `server.holdsBack` whether files arrive at once or stay pending, which lets them remove a scene
 * in the middle of loading. `SceneManager.in`, `UI.in` and `GameService` are shared between the
 * tests, so tests remove their entities at the end, and some call `onDisconnect` before they
 * start.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { stub, useTables } from '#data/testing';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { use } from '#platform/core/classes';
import { runFrame } from '#platform/core/frame';
import { GameLog } from '#platform/core/log';
import { GameService } from '#platform/core/remote/GameService';
import { TimerManager } from '#platform/core/TimerManager';
import { until } from '#platform/core/testing';
import { Stage } from '#platform/engine/Stage';
import { RootLayer } from '#platform/kit/index';
import { Resource } from '#platform/resources/Resource';
import { png, TestServer } from '#platform/resources/testServer';
import { Layer, LayerManager } from '#platform/views/LayerManager';
import { UI } from '#ui/UI';
import { UIView } from '#ui/UIView';
import { Agent } from './agents/Agent';
import { LRoomAgent } from './agents/LRoomAgent';
import { RRoomAgent } from './agents/RRoomAgent';
import { LocalCity } from './cities/LocalCity';
import { MainRoom } from './MainRoom';
import { RRoom } from './RRoom';
import type { Scene } from './Scene';
import { SceneManager } from './SceneManager';
import { makeEntity, registerEntities } from './testing';

let server: TestServer;
/**
 * Filled by the `GameLog.write` spy and emptied before each test, so that errors which were caught
 * and logged can still fail a test.
 */
let errors: unknown[];

beforeEach(() => {
  const stage = new Stage();
  const root = new RootLayer();
  stage.addChild(root);
  LayerManager.init(root);
  // The listener methods do nothing, so timers stand still until `frames` calls `onFrame`.
  TimerManager.initialize({ frameRate: 60, addListener() {}, removeListener() {} });
  class SceneLoadingView extends UIView {
    setProgress(): void {}
    override openMusic(): boolean {
      return false;
    }
  }
  UI.registerUI('SceneLoadingView', SceneLoadingView);
  registerEntities({ Agent, LRoomAgent, LocalCity, MainRoom, RRoom, RRoomAgent });
  useTables({
    CitySceneData: [{ id: 1, mapId: 1 }],
    EffectResData: [{ id: 1, res: 'slash' }],
    MapData: [{ id: 1, sceneMap: 'hills', mapWide: 1340, ground: { l1: { speed: 0.2, item: [1] } } }],
    RoomData: [
      { id: 1, roomName: 'MainRoom' },
      { id: 301, roomName: 'LocalCity' },
      { id: 100, roomName: 'RRoom' },
    ],
    SceneElementData: [{ id: 1, guise: 'hills/sky' }],
  });
  // The player has rid 1, the same as the agents that the first test creates, so those count as
  // the player's own.
  stub('Player', { in: { rid: 1, stageHelp: { onMainRoundId() {} }, isHold: () => false } });
  server = new TestServer({});
  errors = [];
  vi.spyOn(GameLog, 'write').mockImplementation((level, parts) => {
    if (level === 'error') errors.push(parts);
  });
});

/**
 * Each pass advances the timers first and then runs the work queued for the frame, so work that a
 * timer queues can run in the same pass.
 */
function frames(count: number): void {
  for (let i = 0; i < count; i++) {
    TimerManager.onFrame();
    runFrame();
  }
}

/** Returns all possible orders of the items, also with some or all of them left out. */
function orders<T>(things: readonly T[]): T[][] {
  // Puts each item in front of all orders of the remaining ones. For a and b this gives [], [a],
  // [a, b], [b] and [b, a]; three items give 16 orders and four give 65. `toSpliced` copies, so
  // the list isn't changed during the recursion.
  return [[], ...things.flatMap((one, i) => orders(things.toSpliced(i, 1)).map(rest => [one, ...rest]))];
}

describe('a removed scene', () => {
  // Has no effect on a LocalCity, which needs no call to open its map.
  const open = (scene: Scene) => {
    if (scene instanceof MainRoom) scene.onEnterMap([], [], [], []);
    if (scene instanceof RRoom) scene.onEnterMap([], []);
  };
  const steps = {
    open,
    files: () => server.answer(),
    start: (scene: Scene) => scene instanceof RRoom && scene.onStart(),
    leave: (scene: Scene) => scene.leaveMap(1),
  };
  // Two ways in which a scene can end: it is removed alone, or the connection is lost and all
  // entities go with it.
  const ends = {
    remove: (scene: Scene) => GameService.removeEntity(scene.$eid),
    disconnect() {
      SceneManager.in.onDisconnect();
      GameService.removeEntities();
    },
  };

  test.each([
    ['MainRoom', 'LRoomAgent'],
    ['RRoom', 'RRoomAgent'],
    ['LocalCity', 'Agent'],
  ])('%s releases its files, views and timers, regardless of the order of events', async (kind, agent) => {
    const stuck: string[] = [];
    // `start` does nothing outside an RRoom. Leaving it out saves runs that would only repeat
    // others: 16 orders instead of 65, each with both ends.
    const names = (Object.keys(steps) as (keyof typeof steps)[]).filter(
      name => kind === 'RRoom' || name !== 'start',
    );
    for (const order of orders(names)) {
      for (const end of Object.keys(ends) as (keyof typeof ends)[]) {
        // Files stay pending until the `files` step, or until the final `answer` if the order
        // lacks that step. This covers files that arrive after the scene is gone.
        server.holdsBack = true;
        const scene: Scene = makeEntity(kind, { sceneId: 1, cityId: 1, roundMap: 1 });
        makeEntity(agent, { rid: 1 }).enterScene(scene.$eid);
        for (const name of order) {
          await steps[name](scene);
          // Gives timers and queued work a chance to run between two steps.
          frames(3);
        }
        ends[end](scene);
        frames(2);
        // After `remove`, the agent still exists. It has to go too before anything is counted.
        GameService.removeEntities();
        await server.answer();
        Resource.freeUnused(Number.POSITIVE_INFINITY, new Set());
        // Each value is 0, false or undefined if nothing is left, so one truthy value is enough to
        // report the run. `errors` isn't emptied between runs: after a logged error, later runs
        // are reported as well, and the first one in the list shows the cause.
        const left = {
          scenes: SceneManager.in.scenes.size,
          room: SceneManager.in.room ?? SceneManager.in.city,
          maps: LayerManager.getLayer(Layer.MAP).children.length,
          loading: UI.in.isOpen('SceneLoadingView'),
          steps: TimerManager.hasTask(scene.hashCode),
          files: Resource.count,
          errors: errors.length,
        };
        if (Object.values(left).some(Boolean)) stuck.push(`${order} ${end}: ${JSON.stringify(left)}`);
      }
    }
    // Failures are collected first, so the message names all orders that leave something behind.
    expect(stuck).toEqual([]);
  });
});

test('slow motion skips twelve steps, then runs every third step', () => {
  server.holdsBack = false;
  const room: MainRoom = makeEntity('MainRoom', { roundMap: 1 });
  const sprite: Agent = makeEntity('Agent');
  sprite.enterScene(room.$eid);
  room.onEnterMap([], [], [], []);
  const moved: number[] = [];
  // Records the step in which the sprite is updated. Skipped steps leave no entry.
  sprite.onEnterFrame = () => void moved.push(room.stepTotal);
  const steps = (count: number) => {
    // Empties the same array to which the recorder above pushes.
    moved.length = 0;
    const from = room.stepTotal;
    for (let i = 0; i < count; i++) room.onClientUpdateStep();
    return moved.map(step => step - from);
  };
  expect(steps(3)).toEqual([1, 2, 3]);
  room.slowRender();
  // Steps 1 to 12 are skipped, then every third one runs: 12 + 3 = 15, then 18, 21 and 24.
  expect(steps(24)).toEqual([15, 18, 21, 24]);
  room.onSlowEnd(false);
  expect(steps(2)).toEqual([1, 2]);
  GameService.removeEntities();
});

test("removing a room after the next one was entered doesn't affect the loading view and the frame-rate monitor", async () => {
  let isWatched = false;
  stub('GameStatic', { isFirstEnterScene: false, triggerGC() {}, firstEnterGame() {} });
  const state = use('GameStatic')!;
  stub('XingNengHelp', { ins: { reset: () => (isWatched = true), stop: () => (isWatched = false) } });
  const enter = (): MainRoom => {
    const room: MainRoom = makeEntity('MainRoom', { roundMap: 1 });
    room.onEnterMap([], [], [], []);
    return room;
  };
  // In this order: loading view open, monitor running, map entered.
  const seen = () => [UI.in.isOpen('SceneLoadingView'), isWatched, state.enteredMap];
  SceneManager.in.onDisconnect();
  const first = enter();
  const second = enter();
  GameService.removeEntity(first.$eid);
  // The second room is already running when the first one goes, so the monitor must go on and the
  // map must still count as entered.
  expect(seen()).toEqual([false, true, true]);

  // With files held back, the third room stays in its loading phase while the second one is
  // removed. Its loading view must stay open.
  server.holdsBack = true;
  state.isFirstEnterScene = true;
  enter();
  GameService.removeEntity(second.$eid);
  expect(seen()).toEqual([true, false, false]);
  GameService.removeEntities();
  await server.answer();
});

test("removing a room after a city was entered doesn't affect the city's loading view", async () => {
  let isWatched = false;
  stub('GameStatic', { isFirstEnterScene: false, triggerGC() {}, firstEnterGame() {} });
  stub('XingNengHelp', { ins: { reset: () => (isWatched = true), stop: () => (isWatched = false) } });
  const seen = () => [UI.in.isOpen('SceneLoadingView'), isWatched, use('GameStatic')!.enteredMap];
  SceneManager.in.onDisconnect();
  server.holdsBack = false;
  const road: MainRoom = makeEntity('MainRoom', { roundMap: 1 });
  road.onEnterMap([], [], [], []);
  await server.settled();
  // The room has loaded completely, but the city now can't finish loading, so its view must
  // survive the removal of the room.
  server.holdsBack = true;
  makeEntity('LocalCity', { cityId: 1 });
  GameService.removeEntity(road.$eid);
  expect(seen()).toEqual([true, false, false]);
  server.holdsBack = false;
  await server.answer();
  await server.settled();
  await until(() => expect(seen()).toEqual([false, true, true]));

  // The other way round: a room is entered from the finished city, and its removal must leave the
  // view closed and the monitor running.
  const fight: MainRoom = makeEntity('MainRoom', { roundMap: 1 });
  fight.onEnterMap([], [], [], []);
  await server.settled();
  GameService.removeEntity(fight.$eid);
  expect(seen()).toEqual([false, true, true]);
  GameService.removeEntities();
});

test('MainRoom loads the scenery of the next round during the boss fight', async () => {
  const res = 'resource/assets/res/map';
  useTables({
    CopyData: [{ id: 2, serialNumber: 2, sectionId: 1, roundMap: 2 }],
    MapData: [
      { id: 1, sceneMap: 'hills' },
      { id: 2, sceneMap: 'lake', ground: { l1: { speed: 0, item: [2] } } },
    ],
    RoomData: [{ id: 1, roomName: 'MainRoom' }],
    SceneElementData: [{ id: 2, guise: 'lake_sky' }],
  });
  server.holdsBack = false;
  server.files[`${res}/lake_sky_min.png`] = png(134, 134);
  server.files[`${res}/lake_sky.json`] = { column: 3, row: 3, mapId: 'sky' };
  // Nine tiles, matching the 3 columns and 3 rows in the JSON file.
  for (let i = 0; i < 9; i++) server.files[`${res}/lake/sky/${i}.png`] = png(512, 512);
  const room: MainRoom = makeEntity('MainRoom', { roundMap: 1, posId: 2 });
  room.onEnterMap([], [], [], []);
  await server.settled();
  room.isBoss = true;
  room.on_isBoss();
  await server.settled();
  const tiles = () => server.requests.filter(url => url.includes('lake/sky/')).length;
  const loaded = tiles();
  // Without this check, the comparison below would also pass if no tile had ever been requested.
  expect(loaded).toBeGreaterThan(0);
  GameService.removeEntity(room.$eid);
  const next: MainRoom = makeEntity('MainRoom', { roundMap: 2 });
  next.onEnterMap([], [], [], []);
  await server.settled();
  // The count is unchanged, so the second room uses the tiles loaded during the boss fight,
  // although the room that requested them is gone.
  expect(tiles()).toBe(loaded);
  expect(next.mapView!.layers[1].isPainted).toBe(true);
  GameService.removeEntities();
});

test('a city opens before the tiles of its ground have loaded', async () => {
  stub('GameStatic', { isFirstEnterScene: true, triggerGC() {}, firstEnterGame() {} });
  const sky = 'resource/assets/res/map/hills/sky';
  server.files[`${sky}_min.png`] = png(134, 134);
  server.files[`${sky}.json`] = { column: 3, row: 3, mapId: 'sky' };
  const city: LocalCity = makeEntity('LocalCity', { cityId: 1 });
  // Samples the layer at the moment of each loading event, because it may be painted by the time
  // the city is ready.
  const isPainted = vi.fn(() => city.mapView!.layers[1].isPainted);
  App.addL(Events.sceneLoading, isPainted);
  await until(() => expect(city.isReady).toBe(true));
  App.removeL(Events.sceneLoading, isPainted);
  // Passes if at least one of the samples was false.
  expect(isPainted).toHaveReturnedWith(false);
  GameService.removeEntities();
});
