/*
 * Checks `encodeAddress` against a table of relative and absolute addresses, and that each result
 * parses as a URL.
 */
import { expect, test } from 'vitest';
import { encodeAddress } from './encodeAddress';

// In relative paths each "%" is data and becomes "%25". An absolute address keeps a valid "%20",
// and only a "%" without two hex digits changes.
test.each([
  ['resource/assets/res/hero/a b.png', 'resource/assets/res/hero/a%20b.png'],
  [' 剑 .png ', '%20%E5%89%91%20.png%20'],
  ['resource/50%#1?.png', 'resource/50%25%231%3F.png'],
  ['resource/../../account/logout', 'resource/%252E%252E/%252E%252E/account/logout'],
  ['//elsewhere.example/x.png', './/elsewhere.example/x.png'],
  ['javascript:alert(1)', 'javascript%3Aalert(1)'],
  ['resource/\ud800.png', 'resource/%EF%BF%BD.png'],
  ['https://cdn.example/a%20b.png?v=3', 'https://cdn.example/a%20b.png?v=3'],
  ['http://cdn.example/resource/../100%#.png', 'http://cdn.example/resource/%252E%252E/100%25%23.png'],
])('`encodeAddress` converts %j to %j', (address, encoded) => {
  expect(encodeAddress(address)).toBe(encoded);
  expect(() => new URL(encoded, 'https://game.example/client/')).not.toThrow();
});
