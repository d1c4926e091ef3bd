/*
 * Drives `RpcStatic` directly, as if the server had called it, and compares what it sends back
 * through the gateway. The clock, the timers and the gateway are replaced before each test, so a
 * test moves time by changing `now` and by advancing the fake timers. Both are needed for a
 * heartbeat: the timers make it fire, and `now` decides the time that it carries.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { DateUtils } from '#platform/core/DateUtils';
import { Functor } from '#platform/core/Functor';
import { GameService } from '#platform/core/remote/GameService';
import { SocketInterface } from '#platform/core/remote/SocketInterface';
import { SocketService } from '#platform/core/remote/SocketService';
import { Stage } from '#platform/engine/Stage';
import { RootLayer } from '#platform/kit/index';
import { Layer, LayerManager } from '#platform/views/LayerManager';
import { RpcStatic } from './RpcStatic';

const socket = SocketService.instance;
let now: number;
// The arrow function reads `now` at each call, so later changes to `now` take effect although the
// mock is set up only once.
vi.mock('#platform/core/clock', () => ({ engineTime: () => now }));
let sent: unknown[][];

beforeEach(() => {
  vi.useFakeTimers();
  now = 120_000;
  sent = [];
  // Records a call of any name as `[name, ...args]`, so new remote calls need no change here.
  const gateway = new Proxy(
    {},
    {
      get:
        (_, name) =>
        (...args: unknown[]) =>
          sent.push([name, ...args]),
    },
  );
  vi.spyOn(GameService, 'get').mockReturnValue({ gateway } as any);
  vi.spyOn(GameService, 'rpcVersion', 'get').mockReturnValue(5);
  return () => {
    vi.useRealTimers();
    vi.restoreAllMocks();
  };
});

test('the client sends its version once, when the socket is open and the encryption seed has arrived', () => {
  const handler = new RpcStatic(0);
  const open = vi.spyOn(socket, 'connected', 'get').mockReturnValue(false);
  // The socket is still closed, so the seed is only stored. `onConnect` then finds it and sends
  // the version, and the second `setNetSeed` sends nothing because `_hasCV` is set.
  handler.setNetSeed(7);
  expect(sent).toEqual([]);
  open.mockReturnValue(true);
  SocketInterface.onConnect!();
  handler.setNetSeed(7);
  expect(sent).toEqual([['checkVersion', 5]]);

  handler.onDisconnect();
  // Without a seed, `onConnect` sends nothing, so this time it is `setNetSeed` that sends the
  // version.
  socket.encryptSeed = undefined;
  SocketInterface.onConnect!();
  handler.setNetSeed(7);
  expect(sent).toEqual([
    ['checkVersion', 5],
    ['checkVersion', 5],
  ]);
});

test("the client sends a heartbeat with the server's network time every ten seconds", () => {
  const handler = new RpcStatic(0);
  handler.adjustTime(500_000 + now, 1_600_000_000);
  expect(DateUtils.serverNow).toBe(1_600_000_000_000);
  // A repeated call must not start a second chain of timers, which would double the heartbeats.
  handler.adjustTime(500_000 + now, 1_600_000_000);
  sent = [];
  now += 10_000;
  vi.advanceTimersByTime(10_000);
  handler.onDisconnect();
  // The timer outlives the disconnect, and only the offset changes. The first beat is 130,000 +
  // 500,000 = 630,000, the second 140,000 + 600,000 = 740,000.
  handler.adjustTime(600_000 + now, 1_600_000_010);
  now += 10_000;
  vi.advanceTimersByTime(10_000);
  expect(sent.filter(([name]) => name === 'heartBeat')).toEqual([
    ['heartBeat', 630_000],
    ['heartBeat', 740_000],
  ]);
});

test('the client stays connected if the server does not answer heartbeats', () => {
  const handler = new RpcStatic(0);
  const disconnect = vi.spyOn(GameService, 'disconnect').mockReturnValue(undefined);
  vi.spyOn(GameService, 'connected', 'get').mockReturnValue(true);
  handler.adjustTime(now, 1_600_000_000);
  vi.advanceTimersByTime(10_000);
  // The server can send its time more than once.
  handler.adjustTime(now, 1_600_000_010);
  vi.advanceTimersByTime(60_000);
  expect(disconnect).not.toHaveBeenCalled();
});

test('players never have to close more than five alerts about server errors, and none twice', () => {
  const stage = new Stage();
  const root = new RootLayer();
  stage.addChild(root);
  LayerManager.init(root);
  vi.spyOn(Functor, 'htmlError').mockImplementation(() => {});
  const handler = new RpcStatic(0);
  const texts = () => LayerManager.getLayer(Layer.PROMPT).children.map(alert => (alert as any).txtMsg.text);
  for (const error of [`'id' in "hall.py"`, `'id' in "hall.py"`, '<b>李白</b>']) handler.recvSvrErr(error);
  expect(texts()).toEqual([`'id' in "hall.py"`, '<b>李白</b>']);

  // The player must close each alert, so a broken server must not open hundreds.
  for (let error = 0; error < 2000; error++) handler.recvSvrErr(`Error ${error}`);
  // Two alerts are still open from above, so only the first three of these errors add one.
  expect(texts()).toHaveLength(5);
});
