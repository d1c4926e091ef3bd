/*
 * Passes bare headers to `keepStrangersOut` and checks that a request either reaches `next` once
 * or ends with status 403.
 */
import { expect, test, vi } from 'vitest';
import { keepStrangersOut } from './strangers';

const HOST = { host: '127.0.0.1:5173' };
/**
 * The host is right here, so these requests are refused only because of the site they come from.
 */
const elsewhere = { ...HOST, 'sec-fetch-site': 'cross-site' };
const EDITOR = '/__open-in-editor?file=README.md';

// A link from another site passes only if it's a `document` request for a page: `/?account=li`
// does, but the editor's path doesn't, even with the same headers.
test.each([
  ['serves code to the game page', '/src/main.ts', { ...HOST, 'sec-fetch-site': 'same-origin' }, true],
  ['serves a typed address', '/', { ...HOST, 'sec-fetch-site': 'none', 'sec-fetch-dest': 'document' }, true],
  ['serves links to the game', '/?account=li', { ...elsewhere, 'sec-fetch-dest': 'document' }, true],
  ['refuses links to the editor', EDITOR, { ...elsewhere, 'sec-fetch-dest': 'document' }, false],
  ['refuses pictures that open the editor', EDITOR, { ...elsewhere, 'sec-fetch-dest': 'image' }, false],
  ['refuses frames on other sites', '/', { ...elsewhere, 'sec-fetch-dest': 'iframe' }, false],
  ['refuses code to other local ports', '/src/main.ts', { ...HOST, origin: 'http://127.0.0.1:1' }, false],
  ['refuses other host names', '/', { host: 'example.com', 'sec-fetch-dest': 'document' }, false],
])('`keepStrangersOut` %s', (_, url, headers, isServed) => {
  const next = vi.fn();
  const response = { statusCode: 200, end() {} };
  keepStrangersOut({ url, headers } as never, response as never, next);
  expect([next.mock.calls.length, response.statusCode]).toEqual(isServed ? [1, 200] : [0, 403]);
});
