/*
 * Checks the text helpers with tables of inputs and results, then the lenient JSON functions. The
 * JSON tests cover reading, a round trip through `formatJson`, and the time needed for long
 * malformed texts. Those long texts matter because `parseJson` finds comments and keys with
 * regular expressions, which can become very slow on unmatched input.
 */
import { expect, test } from 'vitest';
import { StringUtils } from './StringUtils';
import { workTime } from './testing';

// The calls in this table run while the tests are being collected, so an exception in one row
// stops the whole file and not just its own test. Some results are easy to misread: `padRight`
// adds the whole pad for each of the 2 missing characters, which gives 5 characters instead of 3,
// and `repeat` raises a count of -3 to 1 but returns an empty text for 0. "{constructor}" stays
// because names found on `Object.prototype` are not accepted as keys.
test.each<[string, unknown, unknown]>([
  ['trim', StringUtils.trim(' \t\f文 字\r\n'), '文 字'],
  ['trim of given characters', StringUtils.trim('--a-b--', '-'), 'a-b'],
  ['trim of undefined', StringUtils.trim(undefined), ''],
  ['padLeft', StringUtils.padLeft('7', 3, '0'), '007'],
  ['padRight with a long pad', StringUtils.padRight('a', 3, 'xy'), 'axyxy'],
  ['fixNewlines', StringUtils.fixNewlines('a\r\nb\rc\n'), 'a\nb\nc\n'],
  ['startsWith an empty text', StringUtils.startsWith('abc', ''), true],
  ['endsWith an empty text', StringUtils.endsWith('abc', ''), true],
  ['endsWith, ignoring case', StringUtils.endsWith('a.PNG', '.png', true), true],
  ['endsWith a longer text', StringUtils.endsWith('b', 'ab'), false],
  [
    'repeat',
    [StringUtils.repeat('ab'), StringUtils.repeat('ab', 0), StringUtils.repeat('ab', -3)],
    ['abab', '', 'ab'],
  ],
  ['format', StringUtils.format('{0}-{0}-{1}', 7), '7-{0}-{1}'],
  ['substitute from a list', StringUtils.substitute('{0}-{0}-{1}', [7]), '7-7-{1}'],
  ['substitute with an offset', StringUtils.substitute('{0}{1}{2}', ['a', 'b'], 1), '{0}ab'],
  [
    'substitute from a record',
    StringUtils.substitute('{name}: {text} {constructor}', { name: '甲', text: 0 }),
    '甲: 0 {constructor}',
  ],
  ['substitute leaves placeholders in values', StringUtils.substitute('{0}{1}', ['{1}', '$&']), '{1}$&'],
  ['splitIntegers', StringUtils.splitIntegers(' 1, 20px,,x,-3 '), [1, 20, -3]],
  [
    'getPath',
    [StringUtils.getPath('a\\b/c.png', true), StringUtils.getPath('a\\c'), StringUtils.getPath('c')],
    ['a/b', 'a', ''],
  ],
  [
    'getFilename',
    [StringUtils.getFilename('a/b.c.png', true), StringUtils.getFilename('a\\b.png')],
    ['b.c', 'b.png'],
  ],
  ['getExt', [StringUtils.getExt('a/b.png'), StringUtils.getExt('a.b/c')], ['png', '']],
  [
    'changeExt',
    [
      StringUtils.changeExt('a/b.png', 'jpg'),
      StringUtils.changeExt('a.b/c', 'jpg'),
      StringUtils.changeExt('a/b.png'),
    ],
    ['a/b.jpg', 'a.b/c.jpg', 'a/b'],
  ],
  ['escapeXML and back', StringUtils.unescapeXML(StringUtils.escapeXML(`<a b="'&lt;'">`)), `<a b="'&lt;'">`],
])('StringUtils returns the expected value: %s', (_name, result, expected) => {
  expect(result).toEqual(expected);
});

// The last column turns on the removal of comments. Quoted strings are matched before keys and
// comments, so "b:c" and "//b" inside a string stay as they are.
test.each<[string, string, unknown, boolean?]>([
  ['unquoted keys', '{a:1, b:[{c_2 : 2}]}', { a: 1, b: [{ c_2: 2 }] }],
  ['standard JSON', '{"a b":"x"}', { 'a b': 'x' }],
  ['strings that look like keys', '{info:"a, b:c {d:1}"}', { info: 'a, b:c {d:1}' }],
  ['escaped quotes', '{a:"\\", b:", c:1}', { a: '", b:', c: 1 }],
  ['comments', '{ // 注释 "x\n a:"http://b", //c:2\n d:3}', { a: 'http://b', d: 3 }, true],
  ['invalid JSON', 'not json', undefined],
  ['an empty text', '', undefined],
])('`parseJson` reads %s', (_name, text, expected, stripComments) => {
  expect(StringUtils.parseJson(text, stripComments)).toEqual(expected);
});

test('`formatJson` writes unquoted keys that `parseJson` reads', () => {
  const record = { rembers: [{ show_name: '一区, x:1', 'a-b': null }] };
  const text = StringUtils.formatJson(record);
  // "a-b" keeps its quotes because a hyphen is not a word character, and `parseJson` could not
  // read it as an unquoted key.
  expect(text).toBe('{rembers:[{show_name:"一区, x:1","a-b":null}]}');
  expect(StringUtils.parseJson(text)).toEqual(record);
});

test.each([
  ['open quotes', '{a:"'],
  ['escapes', '"\\"\\"'],
  ['letters of a key', '{aaaa'],
  ['spaces', '{a    '],
])('`parseJson` handles 100,000 %s within a second', (_name, piece) => {
  const start = workTime();
  // Only the first character is not repeated: '{a:"' becomes '{a:"a:"a:"' and so on. The result is
  // ignored, since only the time counts.
  StringUtils.parseJson(piece.padEnd(100_000, piece.slice(1)), true);
  expect(workTime() - start).toBeLessThan(1000);
});
