/*
 * Checks which versions, resource servers and bundle files are accepted from outside, and what
 * replaces a refused value.
 */
import { expect, test } from 'vitest';
import { bundlesOf, readPlace } from './bundles';

const PAGE = 'https://game.example/host.html';

test.each([
  // Query of the page's address, expected version, expected resource server.
  ['', '1.0', ''],
  ['index_version=2.1_beta-3&cdnUrl=https://game.example/files', '2.1_beta-3', 'https://game.example/files/'],
  ['index_version=../../upload&cdnUrl=https://cdn.example/a/', '1.0', 'https://cdn.example/a/'],
  ['index_version=%2e%2e%2fupload', '1.0', ''],
  ['cdnUrl=https://evil.example/', '1.0', ''],
  ['cdnUrl=//evil.example/', '1.0', ''],
  ['cdnUrl=https://cdn.example.evil.example/', '1.0', ''],
  ['cdnUrl=https://cdn.example@evil.example/', '1.0', ''],
  ['cdnUrl=javascript:alert(1)//', '1.0', ''],
  ['cdnUrl=data:application/json,{}', '1.0', ''],
])(
  'readPlace reads the version and the resource server from the query "%s"',
  (query, index_version, cdnUrl) => {
    expect(readPlace(`${PAGE}?${query}`, '1.0', ['https://cdn.example'])).toEqual({ index_version, cdnUrl });
  },
);

test('`bundlesOf` only accepts files in the folder of the version', () => {
  expect(bundlesOf({ initial: ['engine.a1.js', 'sub/login.js'], theme: ['theme.js'] })).toEqual([
    'engine.a1.js',
    'sub/login.js',
    'theme.js',
  ]);
  // Each name breaks the pattern by its first character, by "..", or by a character such as ":",
  // "\" or "?".
  for (const file of [
    'https://evil.example/a.js',
    '//evil.example/a.js',
    '/a.js',
    '../a.js',
    'a\\..\\b.js',
    'a.js?x=/..',
  ]) {
    expect(() => bundlesOf({ game: [file] })).toThrow(file);
  }
});
