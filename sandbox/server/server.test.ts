import { mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { createServer, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { WebSocket } from 'ws';
import { Dump } from '../../src/calls';
import { GameConfig } from '../../src/platform/core/GameConfig';
import { GameService } from '../../src/platform/core/remote/GameService';
import { dialWebSocket } from '../../src/platform/core/remote/link';
import type { GameServer } from '../modules';
import { startServer } from '.';
import { connectTo, Player, told } from './core/smallClient';

let folder: string;
let http: Server;
let game: GameServer;
const lines: string[] = [];
const start = (fresh = false) => startServer({ http, folder, fresh, log: line => lines.push(line) });

beforeEach(async () => {
  folder = mkdtempSync(join(tmpdir(), 'sandbox-'));
  http = createServer().listen(0, '127.0.0.1');
  await vi.waitUntil(() => http.listening);
  lines.length = 0;
  vi.stubGlobal('WebSocket', WebSocket);
  connectTo({ dial: dialWebSocket } as any, Dump.instance);
  GameConfig.SVR_HOST = '127.0.0.1';
  GameConfig.SVR_PORT = (http.address() as AddressInfo).port;
});

afterEach(async () => {
  GameService.disconnect();
  GameService.removeEntities();
  await game.close();
  http.close();
  rmSync(folder, { recursive: true });
  vi.unstubAllGlobals();
});

/** Connects and plays; gives what the client was told on its way. */
async function play(): Promise<string[]> {
  GameService.disconnect();
  GameService.removeEntities();
  told.steps.length = 0;
  Player.in = undefined!;
  GameService.connect();
  await vi.waitUntil(() => Player.in);
  return told.steps;
}
const file = () => join(folder, 'world.json');

test('the state outlives the server, also one that is killed', async () => {
  game = start();
  expect(await play()).toEqual(['login 0 without a character', 'create 0']);
  const written = await vi.waitFor(() => {
    const text = readFileSync(file(), 'utf8');
    expect(text).toContain('李白');
    return text;
  });
  expect(written).not.toContain('a-secret');
  await game.close();
  // What a server leaves that never came to close, perhaps in the middle of the next writing.
  writeFileSync(file(), written);
  writeFileSync(`${file()}.new`, written.slice(0, 50));

  game = start();
  expect(await play()).toEqual(['login 0 with a character']);
  expect(Player.in.name).toBe('李白');
  await game.close();
  game = start(true);
  expect(await play()).toEqual(['login 0 without a character', 'create 0']);
});

test.each([
  ['half a file', '{"version":1,"state":{"chara'],
  ['another form', '{"version":99,"state":{"characters":[]}}'],
  ['no list', '{"version":1,"state":{"characters":7}}'],
  ['holes in the list', '{"version":1,"state":{"characters":[null]}}'],
  ['nothing', ''],
])('a damaged state is set aside: %s', async (_, text) => {
  writeFileSync(file(), text);
  game = start();
  expect(await play()).toEqual(['login 0 without a character', 'create 0']);
  const [aside] = readdirSync(folder).filter(name => name.includes('damaged'));
  expect(readFileSync(join(folder, aside), 'utf8')).toBe(text);
  expect(lines).toHaveLength(1);
});

test('strangers on the port are left alone or kept out', async () => {
  game = start();
  http.on('upgrade', (request, stream) => {
    if (request.url === '/') stream.end('HTTP/1.1 418 Not the game\r\n\r\n');
  });
  const { port } = http.address() as AddressInfo;
  const open = (path: string, options = {}) =>
    new Promise<string>(resolve => {
      const socket = new WebSocket(`ws://127.0.0.1:${port}${path}`, options);
      socket.on('open', () => resolve('open')).on('error', failure => resolve(failure.message));
    });
  expect(await open('/')).toContain('418');
  expect(await open('/game', { origin: 'https://example.com' })).toContain('hang up');
  expect(await open('/game', { origin: 'http://localhost:5173' })).toBe('open');
});

test('troubles on demand', async () => {
  game = start();
  http.on('request', (request, response) =>
    game.handle!(request as any, response, () => response.end('not ours')),
  );
  const { port } = http.address() as AddressInfo;
  const ask = async (path: string) => (await fetch(`http://127.0.0.1:${port}${path}`)).text();
  expect(await ask('/index.html')).toBe('not ours');

  await play();
  await ask('/sandbox/trouble?error=boom');
  await ask('/sandbox/trouble?kick=2');
  await vi.waitFor(() => expect(told.steps.slice(-3)).toEqual(['boom', 'refused 2', 'disconnected']));
  await play();
  await ask('/sandbox/trouble?drop=1');
  await vi.waitFor(() => expect(told.steps.at(-1)).toBe('disconnected'));
  expect(await ask('/sandbox/trouble?version=1')).toBe('{"version":true,"name":false}');
  GameService.connect();
  await vi.waitFor(() => expect(told.steps.slice(-2)).toEqual(['refused 1', 'disconnected']));
});
