/*
 * Runs the `resources` handler behind a real HTTP server and checks its statuses, headers and log
 * lines. The tests share the server, the `waiting` callbacks and the `lines` log, so their order
 * matters: the last test expects the line that the request for `broken.png` logged earlier.
 */
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { afterAll, expect, test } from 'vitest';
import { until } from '#platform/core/testing';
import { resources } from './resources';

const lines: string[] = [];
const waiting: (() => void)[] = [];
const answer = resources(
  async path => {
    // Hangs until a test calls the stored callback, which keeps the request under way.
    if (path === 'resource/slow.png') await new Promise<void>(done => waiting.push(done));
    if (path === 'resource/broken.png') throw new Error('no\nink');
    return path === 'resource/剑 a.json' ? { type: 'application/json', body: '["剑"]' } : undefined;
  },
  line => lines.push(line),
);
const server = createServer((request, response) =>
  answer(request, response, () => response.writeHead(204).end()),
);
// Port 0 lets the system pick a free port, which `ask` can read only once the server listens.
await new Promise<void>(resolve => server.listen(0, '127.0.0.1', resolve));
const ask = (path: string, init?: RequestInit) =>
  fetch(`http://127.0.0.1:${(server.address() as AddressInfo).port}${path}`, init);
afterAll(() => server.close());

test("sends a file once, and later only confirms that it hasn't changed", async () => {
  const first = await ask('/resource/%E5%89%91%20a.json?v=1');
  expect([first.status, first.headers.get('content-type'), await first.json()]).toEqual([
    200,
    'application/json',
    ['剑'],
  ]);
  // The tag depends on the body alone, so it still matches without the query.
  const again = await ask('/resource/%E5%89%91%20a.json', {
    headers: { 'If-None-Match': first.headers.get('etag')! },
  });
  expect(again.status).toBe(304);
});

test.each([
  ['/index.html', 204],
  ['/resource/other.png', 404],
  ['/resource/%zz.png', 400],
  ['/resource/broken.png', 500],
])('answers a request for %s with status %i', async (path, status) => {
  expect((await ask(path)).status).toBe(status);
});

test('refuses requests from other sites, and more than 100 requests at the same time', async () => {
  for (const [name, value] of [
    ['sec-fetch-site', 'cross-site'],
    ['origin', 'http://localhost:1'],
  ]) {
    expect((await ask('/resource/x.png', { headers: { [name]: value } })).status).toBe(403);
  }
  const orders = Array.from({ length: 101 }, async () => (await ask('/resource/slow.png')).status);
  // Of 101 requests, 100 reach the finder and one gets 503. Waiting for all 100 makes sure that
  // the limit is reached before the next check.
  await until(() => expect(waiting).toHaveLength(100));
  await until(async () => expect((await ask('/resource/x.png')).status).toBe(503));
  for (const done of waiting) done();
  expect((await Promise.all(orders)).filter(status => status === 503)).toHaveLength(1);
  // The finished requests have freed their places, so the finder is asked again.
  expect((await ask('/resource/x.png')).status).toBe(404);
});

test('refuses uploads, and logs a single line for an error', async () => {
  expect((await ask('/resource/x.png', { method: 'POST', body: 'x' })).status).toBe(405);
  expect(lines).toEqual([expect.stringMatching(/^\/resource\/broken\.png: no ink/)]);
});
