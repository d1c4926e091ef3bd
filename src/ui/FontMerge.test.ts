/*
 * Compares the character codes that `FontMerge` calculates with those in the sample font, then
 * checks the conversion of single texts.
 */
import { expect, test } from 'vitest';
import { glyphCodes } from '#sandbox/art/fonts/styles';
import { FontMerge } from './FontMerge';

const codes = (text: string) => Array.from(text, sign => sign.charCodeAt(0).toString(16));

test('the sample font contains each character at the character code that FontMerge calculates', () => {
  const font = [...glyphCodes('font_merge_fnt')].map(([key, code]) => [key, String.fromCharCode(code)]);
  expect(font).toHaveLength(268);
  expect([...FontMerge.combinationKeyMap]).toEqual(font);
});

// The codes follow the sorted keys: `vorn_plan_1_9` is the last of 268, so its code is 0x4e00 +
// 267 = 0x4f0b. The 0 of "10折" is dropped because `discount_1` doesn't contain it.
test.each([
  ['ability_1', '+0', ['4e00', '4e01']],
  ['level_3', 45, ['4e5f', '4e60']],
  ['ability_2', '+12.5%', ['4e0e', '4e11', '4e12', '4e0f', '4e15', '4e0d']],
  ['vorn_plan_1', 9, ['4f0b']],
  ['discount_1', '10折', codes(FontMerge.getKey('discount_1', '1折'))],
  ['discount_1', '', []],
  ['nothing', 7, []],
])('`getKey` returns the characters of the style "%s" for the text "%s"', (style, text, expected) => {
  expect(codes(FontMerge.getKey(style, text))).toEqual(expected);
});
