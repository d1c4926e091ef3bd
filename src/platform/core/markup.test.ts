/*
 * Compares the runs that `parseMarkup` returns with expected runs for a table of inputs, then
 * checks that runs own their style objects and that long malformed inputs don't slow the parser
 * down. The table compares complete arrays, so the places where the text is split count as well as
 * its styles.
 */
import { expect, test } from 'vitest';
import { parseMarkup } from './markup';
import type { TextRun } from './richText';
import { workTime } from './testing';

/**
 * The timing test discards the result and only calls this to read every run within the measured
 * time.
 */
const plain = (runs: TextRun[]): string => runs.map(run => run.text).join('');

// In "overlapping tags", `</b>` also closes the inner `<u>`, so "c" has no style, and the later
// `</u>` is skipped because no `<u>` is open.
test.each<[string, string, TextRun[]]>([
  ['plain text', '你好', [{ text: '你好' }]],
  ['an empty text', '', []],
  [
    'nested styles',
    'a<font color="#c690e" size="24">b<b><u>c</u></b></font>d',
    [
      { text: 'a' },
      { text: 'b', style: { textColor: 0xc690e, size: 24 } },
      { text: 'c', style: { textColor: 0xc690e, size: 24, bold: true, underline: true } },
      { text: 'd' },
    ],
  ],
  ['a relative size', '<font size="30"><font size="+0">a</font></font>', [{ text: 'a' }]],
  [
    'event links',
    `<a href="event:ITEM_BASE_TIP:7:&quot;x&quot;"><u>剑</u></a>`,
    [{ text: '剑', style: { link: 'ITEM_BASE_TIP:7:"x"', underline: true } }],
  ],
  [
    'other links, which are removed',
    '<a href="javascript:alert(1)">x</a><constructor link="y">z',
    [{ text: 'x' }, { text: 'z' }],
  ],
  [
    'paragraphs, which start and end a line',
    'a<p align="center">b</p><p align="right">c</p>\nd',
    [
      { text: 'a\n' },
      { text: 'b\n', style: { align: 'center' } },
      { text: 'c', style: { align: 'right' } },
      { text: '\nd' },
    ],
  ],
  ['line breaks', 'a<br/>b<br>c', [{ text: 'a\nb\nc' }]],
  ['line spacing', "<textformat leading='8'>a</textformat>", [{ text: 'a', style: { leading: 8 } }]],
  ['entities, which are decoded once', '&lt;b&gt;&amp;lt;&nbsp;', [{ text: '<b>&lt;&nbsp;' }]],
  ['emoticons and unknown tags, which are removed', 'a<emot id="01"/><h1>b</h1>', [{ text: 'ab' }]],
  [
    'characters that are not part of a tag',
    '1 < 2 > 0 <<b>x</b> </u> <b',
    [{ text: '1 < 2 > 0 <' }, { text: 'x', style: { bold: true } }, { text: '  <b' }],
  ],
  [
    'overlapping tags',
    '<b>a<u>b</b>c</u>',
    [
      { text: 'a', style: { bold: true } },
      { text: 'b', style: { bold: true, underline: true } },
      { text: 'c' },
    ],
  ],
  ['invalid attribute values, which are ignored', '<font color="red" size="big">a</font>', [{ text: 'a' }]],
])('`parseMarkup` handles %s', (_name, text, runs) => {
  expect(parseMarkup(text)).toEqual(runs);
});

test('changing the style of a run does not change the other runs', () => {
  // `<font>` without attributes still starts a new run, so this gives "a\n" and "b", both bold.
  const [first, second] = parseMarkup('<b>a<br/><font>b</font></b>');
  first.style!.textColor = 1;
  expect(second.style).toEqual({ bold: true });
});

test.each([
  ['"<"', '<'],
  ['opened tags', '<u>a'],
  ['closed tags', '<b>a</u></b>'],
  ['letters in a tag', '<uaaa'],
  ['attributes', '<a b="c '],
  ['spaces', '<b =   '],
])('`parseMarkup` handles 100,000 %s within seconds', (_name, piece) => {
  // Repeats all but the first character: '<uaaa' becomes one "<" with a name of 400,000 letters,
  // not 100,000 short tags.
  const once = piece[0] + piece.slice(1).repeat(100_000);
  const start = workTime();
  // The added ">" completes a tag that was left open, so that its attributes are read too.
  for (const text of [piece.repeat(100_000), once, `${once}>`]) plain(parseMarkup(text));
  expect(workTime() - start).toBeLessThan(3000);
});
