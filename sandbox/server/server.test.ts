/*
 * Runs the real server on a free local port with a temporary folder, and checks saving, connection
 * rules, load handling and the developer pages through sockets and HTTP. The setup before each
 * test prepares the HTTP server and the client's settings, but each test starts the game itself,
 * because some first put files in the folder. The client, its recorded steps and the log lines are
 * shared state, so they are cleared between uses. Results that arrive over a socket are polled
 * with `until`.
 */
import { once } from 'node:events';
import { mkdirSync, mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { createServer, request, type Server } from 'node:http';
import { type AddressInfo, connect } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Duplex } from 'node:stream';
import { text } from 'node:stream/consumers';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { WebSocket } from 'ws';
import { Dump } from '#calls';
import { GameConfig } from '#platform/core/GameConfig';
import { GameService } from '#platform/core/remote/GameService';
import { dialWebSocket } from '#platform/core/remote/link';
import { until } from '#platform/core/testing';
import type { GameServer } from '../modules';
import { startServer } from '.';
import { Session } from './core/Session';
import { connectTo, Player, told } from './core/smallClient';

let folder: string;
let http: Server;
let game: GameServer;
const lines: string[] = [];
/**
 * Log lines collect in `lines`, which is emptied in place before each test. With `fresh`, the
 * server ignores a saved character, as the end of the first test shows.
 */
const start = (fresh = false) => startServer({ http, folder, fresh, log: line => lines.push(line) });

beforeEach(async () => {
  folder = mkdtempSync(join(tmpdir(), 'sandbox-'));
  // Port 0 lets the system choose a free port, so the real number is known only after the
  // `listening` event.
  http = createServer().listen(0, '127.0.0.1');
  await once(http, 'listening');
  lines.length = 0;
  vi.stubGlobal('WebSocket', WebSocket);
  connectTo({ dial: dialWebSocket }, Dump.instance);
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

/** Connects and logs in. Returns the steps that the client has reported. */
async function play(): Promise<string[]> {
  // Drops the previous connection and its entities first. `Player.in` must be cleared too, or the
  // wait below would end at once with the player of an earlier login.
  GameService.disconnect();
  GameService.removeEntities();
  told.steps.length = 0;
  Player.in = undefined!;
  GameService.connect();
  await until(() => expect(Player.in).toBeDefined());
  return told.steps;
}
const file = () => join(folder, 'world.json');

test('keeps the state after a restart and after a crash', async () => {
  game = start();
  expect(await play()).toEqual(['login 0 without a character', 'create 0']);
  // The save happens some time after the login, so this reads again until the file exists and
  // contains the name.
  const written = await until(() => {
    const text = readFileSync(file(), 'utf8');
    expect(text).toContain('李白');
    return text;
  });
  expect(written).not.toContain('a-secret');
  await game.close();
  // Simulates files that remain when the server is killed while it saves.
  writeFileSync(file(), written);
  // Leaves half a file beside the complete one. The next start must load `world.json` and not be
  // misled by the 50 characters in the `.new` file.
  writeFileSync(`${file()}.new`, written.slice(0, 50));

  game = start();
  expect(await play()).toEqual(['login 0 with a character']);
  expect(Player.in.name).toBe('李白');
  await game.close();
  game = start(true);
  expect(await play()).toEqual(['login 0 without a character', 'create 0']);
});

test.each([
  ['an incomplete file', '{"version":1,"state":{"chara'],
  ['an unknown version', '{"version":99,"state":{"characters":[]}}'],
  ['a number in place of a list', '{"version":1,"state":{"characters":7}}'],
  ['an invalid entry in a list', '{"version":1,"state":{"characters":[null]}}'],
  ['an empty file', ''],
])('renames a damaged file, and starts with an empty state: %s', async (_, text) => {
  writeFileSync(file(), text);
  game = start();
  expect(await play()).toEqual(['login 0 without a character', 'create 0']);
  // The damaged content must survive unchanged under another name, so that it can still be
  // examined or repaired.
  const [aside] = readdirSync(folder).filter(name => name.includes('damaged'));
  expect(readFileSync(join(folder, aside), 'utf8')).toBe(text);
  // Ignores log lines about sockets of the previous server.
  expect(lines.filter(line => line.startsWith('Starting with an empty state'))).toHaveLength(1);
});

test("throws if the saved file can't be read, and keeps the file", () => {
  // A folder in place of the file makes reading itself fail, unlike damaged content. Starting with
  // an empty state here could later overwrite a good save, so the start has to throw.
  mkdirSync(file());
  expect(() => start()).toThrow("can't be read");
  expect(readdirSync(folder)).toEqual(['world.json']);
});

test('refuses connections from other pages, and ignores other paths', async () => {
  game = start();
  // A second listener on the same HTTP server answers `/`. Its 418 reaches the client only if the
  // game leaves upgrades for other paths alone.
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
  // An origin includes the port and the exact host name, so another local page is refused as well.
  expect(await open('/game', { origin: 'http://localhost:5173' })).toContain('hang up');
  expect(await open('/game', { origin: `http://127.0.0.1:${port}` })).toBe('open');
});

test('limits the log when a client sends many invalid packets', async () => {
  game = start();
  const { port } = http.address() as AddressInfo;
  const socket = new WebSocket(`ws://127.0.0.1:${port}/game`);
  await once(socket, 'open');
  // Packet sizes run from 3 to 52 bytes. With 2000 packets and fewer than 500 lines allowed, the
  // server can't log each one.
  for (let i = 0; i < 2000; i++) socket.send(new Uint8Array(3 + (i % 50)));
  socket.close();
  await once(socket, 'close');
  expect(lines.length).toBeGreaterThan(0);
  expect(lines.length).toBeLessThan(500);
});

test('answers other clients while one client sends thousands of requests', async () => {
  game = start();
  // The spy still runs the real method and records the calls of all sessions in one list, in the
  // order of handling. The packet length tells the senders apart: 3 bytes for the greedy client, 5
  // for the other.
  const receive = vi.spyOn(Session.prototype, 'receive');
  const open = async () => {
    const socket = new WebSocket(`ws://127.0.0.1:${(http.address() as AddressInfo).port}/game`);
    await once(socket, 'open');
    return socket;
  };
  const [greedy, other] = [await open(), await open()];
  for (let i = 0; i < 2000; i++) greedy.send(new Uint8Array(3));
  other.send(new Uint8Array(5));
  const place = await until(() => {
    const found = receive.mock.calls.findIndex(([packet]) => packet.length === 5);
    expect(found).toBeGreaterThan(-1);
    return found;
  });
  // Handling strictly in order of arrival would put this packet near index 2000. An index below
  // 100 shows that the sessions take turns.
  expect(place).toBeLessThan(100);
  for (const socket of [greedy, other]) socket.terminate();
  // The prototype is shared, so the spy would otherwise stay active in later tests.
  receive.mockRestore();
});

test('closes connections to unknown paths, and continues after a connection was reset', async () => {
  game = start();
  const { port } = http.address() as AddressInfo;
  const upgrade = 'GET /x HTTP/1.1\r\nHost: a\r\nConnection: Upgrade\r\nUpgrade: websocket\r\n\r\n';
  // Obtains the server's end of the connection. Emitting `error` on it throws if nobody listens
  // for that event, so this also checks that the server attached a handler.
  const stream = await new Promise<Duplex>(resolve => {
    http.once('upgrade', (_, stream) => resolve(stream));
    connect(port, '127.0.0.1')
      .on('error', () => {})
      .write(upgrade);
  });
  // Node emits this event when the other side resets the connection.
  stream.emit('error', new Error('ECONNRESET'));
  expect(await play()).toEqual(['login 0 without a character', 'create 0']);
  const socket = connect(port, '127.0.0.1');
  socket.write(upgrade);
  // Without `resume`, unread data could hold back the `close` event. The test times out if the
  // server leaves the connection open.
  await new Promise(resolve => socket.on('close', resolve).resume());
});

/** Starts the server and its HTTP pages. Returns their address. */
function serve(): string {
  game = start();
  // The last argument runs when the game doesn't handle a path, so `not ours` marks such requests.
  http.on('request', (request, response) => game.handle!(request, response, () => response.end('not ours')));
  return `http://127.0.0.1:${(http.address() as AddressInfo).port}`;
}

test('simulates the errors that a developer requests', async () => {
  const address = serve();
  const ask = async (path: string) => (await fetch(address + path, { method: 'POST' })).text();
  expect(await ask('/index.html')).toBe('not ours');

  await play();
  await ask('/sandbox/trouble?error=boom');
  await ask('/sandbox/trouble?kick=2&rid=1');
  await ask('/sandbox/trouble?kick=2');
  await until(() => expect(told.steps.slice(-3)).toEqual(['boom', 'refused 2', 'disconnected']));
  await play();
  await ask('/sandbox/trouble?drop=1');
  await until(() => expect(told.steps.at(-1)).toBe('disconnected'));
  expect(await ask('/sandbox/trouble?version=1')).toBe('{"version":true,"name":false}');
  // Connects directly, because `play` waits for a player and a refused login never creates one.
  GameService.connect();
  await until(() => expect(told.steps.slice(-2)).toEqual(['refused 1', 'disconnected']));
});

test("accepts test commands only while they are switched on, and only from the server's own page", async () => {
  const address = serve();
  await play();
  const send = (path: string, method = 'POST', headers = {}) =>
    new Promise<{ status?: number; text: string }>((resolve, reject) => {
      request(address + path, { method, headers }, async response => {
        resolve({ status: response.statusCode, text: await text(response) });
      })
        .on('error', reject)
        .end();
    });
  const state = async () => JSON.parse((await send('/sandbox/state', 'GET')).text);
  const [{ rid, name }] = (await state()).players;
  expect(name).toBe('李白');
  // Returns the fault text, or undefined if the command succeeded.
  const test = async (word: string, ...numbers: number[]) =>
    JSON.parse((await send(`/sandbox/test?rid=${rid}&word=${word}&numbers=[${numbers}]`)).text).fault;

  expect(await test('debug_addLv', 4)).toContain('off');
  const on = '/sandbox/developer?on=1';
  const { host } = new URL(address);
  // The second case expects 403 although GET alone gives 405, so the sender is checked before the
  // method. In the last case Origin and Host agree, yet the foreign host name is still refused.
  const refused: [method: string, headers: Record<string, string>, status: number][] = [
    ['GET', {}, 405],
    ['GET', { 'sec-fetch-site': 'same-site' }, 403],
    ['POST', { origin: 'https://example.com' }, 403],
    ['POST', { origin: 'http://127.0.0.1:1' }, 403],
    ['POST', { origin: 'null' }, 403],
    ['POST', { origin: 'http://example.com', host: 'example.com' }, 403],
  ];
  for (const [method, headers, status] of refused) {
    // Includes the headers in the comparison so that a failure shows which case it was.
    expect([headers, (await send(on, method, headers)).status]).toEqual([headers, status]);
  }
  expect((await send('/sandbox/state', 'GET', { origin: 'http://localhost:1' })).status).toBe(403);
  expect((await state()).isOn).toBe(false);

  expect((await send(on, 'POST', { origin: `http://${host}` })).status).toBe(200);
  expect(await test('debug_addLv', 4)).toBeUndefined();
  expect(await test('changeMoney', 3, 500)).toBeUndefined();
  expect(await test('addItem', 0, 2001, 101)).toContain('room');
  // Every object inherits `toString`, so a plain property lookup would wrongly find a command
  // here.
  expect(await test('toString')).toContain('Unknown test command');
  await until(() => expect(Player.in).toMatchObject({ level: 5, gold: 500 }));
});
