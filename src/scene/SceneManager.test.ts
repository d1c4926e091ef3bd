/*
 * Drives the manager through real rooms while the server, the player and the links are replaced by
 * stubs. Windows, followed links and pause requests are recorded in three shared lists, which the
 * tests compare with the expected sequences. Time passes only in `play`, because timers are fake
 * and no frame events arrive. The manager is a singleton, so the state left by one test must be
 * cleared before the next.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { stub, useTables } from '#data/testing';
import { runFrame } from '#platform/core/frame';
import { GameService } from '#platform/core/remote/GameService';
import { TimerManager } from '#platform/core/TimerManager';
import { Stage } from '#platform/engine/Stage';
import { Tween } from '#platform/engine/tween/Tween';
import { RootLayer } from '#platform/kit/index';
import { TestServer } from '#platform/resources/testServer';
import { LayerManager } from '#platform/views/LayerManager';
import { UI } from '#ui/UI';
import { UIView } from '#ui/UIView';
import { LRoomAgent } from './agents/LRoomAgent';
import { battleWait } from './battleWait';
import { LRoom } from './LRoom';
import { MainRoom } from './MainRoom';
import { SceneManager } from './SceneManager';
import { makeEntity, registerEntities } from './testing';

const opened: unknown[][] = [];
const links: unknown[][] = [];
const pauses: boolean[] = [];

class Window extends UIView {
  override onOpenUI(params?: unknown): void {
    super.onOpenUI(params);
    // Without parameters, only the name is recorded, so an entry has one or two elements.
    opened.push(params === undefined ? [this.constructor.name] : [this.constructor.name, params]);
  }
}

beforeEach(() => {
  vi.useFakeTimers();
  const stage = new Stage();
  const root = new RootLayer();
  stage.addChild(root);
  LayerManager.init(root);
  // The listener functions are empty, so no frame reaches the timers by itself. `play` calls
  // `onFrame` instead.
  TimerManager.initialize({ frameRate: 60, addListener() {}, removeListener() {} });
  new TestServer({});
  for (const name of ['BagView', 'BattleResultView', 'SpecialBossView', 'StageMapReceiveWindow']) {
    // The computed key gives each anonymous class the name of its window, which `onOpenUI` reads
    // from `constructor.name`.
    UI.registerUI(name, { [name]: class extends Window {} }[name]);
  }
  registerEntities({ LRoomAgent, LRoom, MainRoom });
  // A scene finds its row by its class name, and the row's `id` becomes its `sceneType`. So
  // `LRoom` has type 3 here.
  useTables({
    MapData: [{ id: 1 }],
    RoomData: [
      { id: 1, roomName: 'MainRoom' },
      { id: 3, roomName: 'LRoom', quitUi: 'MaterialView:2' },
    ],
  });
  stub('Player', { in: { rid: 1, stageHelp: { onMainRoundId() {} }, isHold: () => true } });
  stub('LinkUtils', { openTypeLink: (...link: unknown[]) => links.push(link) });
  stub('SpecialBossCon', { in: { get_viewIndex: () => 4 } });
  opened.length = links.length = pauses.length = 0;
});
afterEach(() => {
  UI.in.closeUI('BagView');
  // Leaves the room while its entity still exists, and resets `preSceneType`, which would
  // otherwise affect the next test.
  SceneManager.in.onDisconnect();
  GameService.removeEntities();
  vi.useRealTimers();
});

function enter<R extends LRoom = LRoom>(kind: string): R {
  const room: R = makeEntity(kind, { roundMap: 1, status: 2 });
  // Must equal the `rid` of the stubbed player, or the manager doesn't find the agent and sends no
  // pause requests.
  const agent: LRoomAgent = makeEntity('LRoomAgent', { rid: 1 });
  // Records the request but never answers it, so `isPause` of the room doesn't change through it.
  agent.hall.callRpcMethod = ({ name }, _direct, [isPause]) => {
    if (name === 'pause') pauses.push(isPause as boolean);
  };
  agent.enterScene(room.$eid);
  room.onEnterMap([], [], [], []);
  return room;
}

/**
 * Advances in steps of 20 ms, so `play(0.3)` runs 15 frames. The asynchronous variant also lets
 * pending promises continue between frames.
 */
async function play(seconds: number): Promise<void> {
  for (let passed = 0; passed < seconds * 1000; passed += 20) {
    await vi.advanceTimersByTimeAsync(20);
    TimerManager.onFrame();
    runFrame();
  }
}

describe('the end of a battle', () => {
  const items = [
    { id: 1, quality: 1 },
    { id: 2, quality: 3 },
  ] as never[];

  // Each interruption comes about 0.3 s into a slow motion of 1.2 s. The queue must continue
  // exactly once: never would lose the result, twice would disturb later entries.
  test.each<[string, (room: LRoom) => unknown]>([
    ['nothing else happens', () => {}],
    ['the player leaves during the slow motion', room => room.leaveMap(1)],
    ['the room ends during the slow motion', room => GameService.removeEntity(room.$eid)],
    ['slow motion starts again', room => room.slowRender(3)],
  ])('shows the result after the slow motion if %s', async (_, interrupt) => {
    const room = enter('LRoom');
    await play(0.2);
    SceneManager.in.battleOver(room.$eid, 3, 0, 1, items);
    await play(0.3);
    expect([room.isSlowRate, opened]).toEqual([true, []]);
    interrupt(room);
    await play(6);
    expect(opened.map(([name]) => name)).toEqual(['BattleResultView']);
    // The items were passed with ascending quality, so this order proves that the highest quality
    // comes first.
    expect(opened[0][1]).toMatchObject({ result: 1, dropItems: [{ id: 2 }, { id: 1 }] });
    expect(battleWait().length).toBe(0);
  });

  test('removes the darkness of the last skill after a victory', async () => {
    const view = enter('LRoom').mapView!;
    const darkness = async () => {
      await play(0.6);
      Tween.update(performance.now());
      return view.sceneColorMask!.alpha;
    };
    view.setSceneColorMask(0, 0.6);
    // Shows that the darkness doesn't fade by itself. Otherwise, the check after the victory would
    // prove nothing.
    expect(await darkness()).toBeCloseTo(0.6);
    SceneManager.in.battleOver(0, 3, 0, 1);
    expect(await darkness()).toBe(0);
  });

  test('shows the second result when the player has closed the first one', async () => {
    // When a window closes without a connection, the manager discards the waiting results, so the
    // second one would never open.
    vi.spyOn(GameService, 'connected', 'get').mockReturnValue(true);
    const room = enter('LRoom');
    for (const result of [1, 2]) SceneManager.in.battleOver(room.$eid, 3, 0, result);
    // No room has type 7, so this battle has no slow motion, but its result still waits behind the
    // other two.
    SceneManager.in.battleOver(0, 7, 0, 1);
    const results = () => opened.map(([, params]) => (params as { result: number }).result);
    for (const shown of [[1], [1, 2], [1, 2, 1]]) {
      await play(6);
      expect(results()).toEqual(shown);
      UI.in.closeUI('BattleResultView');
    }
  });
});

test.each<[string, number, unknown[][], unknown[][]]>([
  ['the view in the table', 3, [], [[3, 'MaterialView:2']]],
  ['a view with its former page', 26, [['SpecialBossView', 4]], []],
  ['nothing after the main stage', 1, [], []],
])(
  'SceneManager opens %s when the player returns to the main stage',
  async (_, previous, views, followed) => {
    // Must be set before the room is entered, because `enterMap` reads it and then overwrites it
    // with the type of the new scene.
    SceneManager.in.preSceneType = previous;
    enter('MainRoom');
    expect([opened, links]).toEqual([views, followed]);
    expect(SceneManager.in.preSceneType).toBe(1);
  },
);

test("`stopBattleWait` ends a pause even if the server hasn't answered the request for the pause", () => {
  enter('LRoom');
  const { in: manager } = SceneManager;
  manager.stopBattleWait();
  manager.startBattleWait();
  // The room isn't paused yet, but `pauseAsked` differs from the new request, so it is sent. The
  // first and last calls change neither value and send nothing.
  manager.stopBattleWait();
  manager.stopBattleWait();
  expect(pauses).toEqual([true, false]);
});

test("new monsters don't end the pause that a plot needs", () => {
  const story = { holdsFight: true };
  stub('com.Plot', { in: story });
  const room = enter('LRoom');
  SceneManager.in.startBattleWait();
  room.refreshMonster([]);
  expect(pauses).toEqual([true]);
  // The stub is the same object, so the manager sees the change at once, and the next call may end
  // the pause.
  story.holdsFight = false;
  SceneManager.in.stopBattleWait();
  expect(pauses).toEqual([true, false]);
});
