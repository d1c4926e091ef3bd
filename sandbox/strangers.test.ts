import { expect, test, vi } from 'vitest';
import { keepStrangersOut } from './strangers';

const HOST = { host: '127.0.0.1:5173' };
const elsewhere = { ...HOST, 'sec-fetch-site': 'cross-site' };
const EDITOR = '/__open-in-editor?file=README.md';

test.each([
  ['the page asks for its code', '/src/main.ts', { ...HOST, 'sec-fetch-site': 'same-origin' }, true],
  [
    'somebody types an address',
    '/',
    { ...HOST, 'sec-fetch-site': 'none', 'sec-fetch-dest': 'document' },
    true,
  ],
  ['a link leads to the game', '/?account=li', { ...elsewhere, 'sec-fetch-dest': 'document' }, true],
  ['a link leads to an editor', EDITOR, { ...elsewhere, 'sec-fetch-dest': 'document' }, false],
  ['a picture would open an editor', EDITOR, { ...elsewhere, 'sec-fetch-dest': 'image' }, false],
  ['another page frames the game', '/', { ...elsewhere, 'sec-fetch-dest': 'iframe' }, false],
  ['another program here reads the code', '/src/main.ts', { ...HOST, origin: 'http://127.0.0.1:1' }, false],
  ['another name leads here', '/', { host: 'example.com', 'sec-fetch-dest': 'document' }, false],
])('%s', (_, url, headers, isServed) => {
  const next = vi.fn();
  const response = { statusCode: 200, end() {} };
  keepStrangersOut({ url, headers } as never, response as never, next);
  expect([next.mock.calls.length, response.statusCode]).toEqual(isServed ? [1, 200] : [0, 403]);
});
