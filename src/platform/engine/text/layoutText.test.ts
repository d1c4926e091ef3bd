/*
 * Checks how `layoutText` splits styled runs into lines, aligns paragraphs and removes marks that
 * change the text direction.
 */
import { expect, test } from 'vitest';
import { StringUtils } from '#platform/core/StringUtils';
import { layoutText, type TextFormat } from './layoutText';

const LOOK: TextFormat = {
  fontFamily: 'sans-serif',
  fontSize: 20,
  bold: false,
  textColor: 0,
  stroke: 0,
  strokeColor: 0,
  align: 'left',
  lineSpacing: 0,
  letterSpacing: 0,
};
/**
 * The shared colour matters: `layoutText` recognises an item's name by neighbouring runs of one
 * colour.
 */
const item = (text: string) => ({ text, style: { textColor: 0xff0000 } });

test('`layoutText` keeps the name of an item and its count on the same line', () => {
  const name = ['【', '化形草', '】'].map(item);
  const gifts = [{ text: '赠礼：' }, item('灵宠丹'), { text: '*20、' }, ...name, { text: '*5、将星石' }];
  // Measures everything up to `】`. With one pixel more, the name alone would still fit on the
  // first line, but `*5、` wouldn't, so both have to move.
  const { width } = layoutText([...gifts.slice(0, 3), ...name], LOOK);
  const lines = layoutText(gifts, LOOK, width + 1).lines.map(({ elements }) =>
    elements.map(({ text }) => text).join(''),
  );
  expect(lines).toEqual(['赠礼：灵宠丹*20、', '【化形草】*5、将星石']);
});

test('`layoutText` only aligns the lines of the paragraph that asks for it', () => {
  const runs = StringUtils.textToRichText('开头<p align="center">标题</p>正文');
  const { lines } = layoutText(runs, LOOK);
  expect(lines.map(({ align, elements }) => [elements[0]?.text, align])).toEqual([
    ['开头', 'left'],
    ['标题', 'center'],
    ['正文', 'left'],
  ]);
});

test("a player's name can't reverse the text beside it", () => {
  // U+202E and U+200F are invisible, so they are written as escapes.
  const { lines } = layoutText([{ text: '\u202e甲\u200f：12 胜' }], LOOK);
  expect(lines[0].elements.map(({ text }) => text)).toEqual(['甲：12 胜']);
});
