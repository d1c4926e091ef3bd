/*
 * Tests `get` against a real HTTP server on the local machine, which answers from a fixed table of
 * paths. Each test turns the callback into a promise and compares what it resolves with.
 */
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { HttpManager } from './HttpManager';
import { GameLog } from './log';

const answers: Record<string, [number, string]> = {
  '/list': [200, '{"serverlist":[1]}'],
  '/text': [200, 'verStr="x"'],
  '/gone': [404, '{}'],
};
const server = createServer((request, response) => {
  const [status, body] = answers[request.url!];
  response.writeHead(status).end(body);
});
let root = '';

beforeAll(async () => {
  vi.spyOn(GameLog, 'write').mockImplementation(() => {});
  // Port 0 lets the system pick a free port, so the address can only be read once the server is
  // listening.
  await new Promise<void>(resolve => server.listen(0, '127.0.0.1', resolve));
  root = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
});
afterAll(() => {
  server.close();
});

// The body of `/gone` is valid JSON, but its status 404 makes the request fail before the body is
// read.
test.each<[string, boolean, unknown]>([
  ['/list', false, { serverlist: [1] }],
  ['/text', true, 'verStr="x"'],
  ['/text', false, undefined],
  ['/gone', true, undefined],
])('`get` requests %s with `asText` %j and returns %j', async (path, asText, expected) => {
  expect(await new Promise(resolve => HttpManager.get(root + path, resolve, null, asText))).toEqual(expected);
});

test('`get` returns undefined if the server cannot be reached', async () => {
  expect(await new Promise(resolve => HttpManager.get('http://127.0.0.1:1/', resolve))).toBeUndefined();
});
