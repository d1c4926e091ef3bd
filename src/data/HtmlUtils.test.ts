/*
 * Checks the markup that the text helpers write, and the cases in which they return the text as it
 * is.
 */
import { beforeEach, expect, test } from 'vitest';
import { HtmlUtils } from './HtmlUtils';
import { useMessages } from './testing';

beforeEach(() => useMessages({}));

test('HtmlUtils wraps a text in markup, but returns it unchanged if a value is missing or invalid', () => {
  const texts = [
    HtmlUtils.color(0x00ff00, 'A'),
    HtmlUtils.color('#123456', 'A'),
    HtmlUtils.color(undefined, 'A'),
    HtmlUtils.link('OPEN_PANEL:BagView', 'A'),
    HtmlUtils.link('', 'A'),
    HtmlUtils.size(0, 'A'),
    HtmlUtils.size(-1, 'A'),
    HtmlUtils.leading(4, 'A'),
    HtmlUtils.leading(0, 'A'),
    HtmlUtils.bold('A'),
  ];
  // The colour 0x00ff00 becomes `#ff00`, since leading zeros aren't kept. Size 0 still gives
  // markup, but leading 0 doesn't.
  expect(texts).toEqual([
    '<color #ff00>A</color>',
    '<color #123456>A</color>',
    'A',
    '<linkText OPEN_PANEL:BagView>A</linkText>',
    'A',
    '<size 0>A</size>',
    'A',
    '<leading 4>A</leading>',
    'A',
    '<b>A</b>',
  ]);
  expect(HtmlUtils.undeline('A')).toEqual([{ text: 'A', style: { underline: true } }]);
});
