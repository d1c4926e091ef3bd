/*
 * Checks how `PHE` replaces tags and references, wraps content, escapes arguments and copes with
 * long input. The tags defined first go into the same static map as the standard ones, so the
 * tests below can use both kinds together.
 */
import { expect, test } from 'vitest';
import { workTime } from '#platform/core/testing';
import { PHE } from './PHE';

PHE.define('twice', '{color:$0}{$0}{/color}', '', ['#1']);
PHE.define('go', '<a href="event:{$$0}">', '</a>', ['HOME']);
// The inner braces are escaped because a tag ends at the first `}`. For `7,1;2`, the argument of
// `go` is unescaped to `JOIN:{$0}` and then formatted to `JOIN:7,1;2`. Its semicolon doesn't split
// anything, because the arguments were split before.
PHE.define('join', '{go:JOIN:%[$0%]}', '{/go}', ['']);
PHE.define('Exact', 'x', '', [], undefined, false);

// Empty arguments take the default and surplus ones are dropped. References work only for digits
// in lists and for names that `Object.prototype` lacks, so `{$length}` and `{$toString}` stay
// unchanged.
test.each<[text: string, args: unknown[] | object | undefined, expected: string]>([
  ['{color:#ff0000}A{/color}', undefined, '<font color="#ff0000">A</font>'],
  ['{COLOR:#ff0000}A{/Color}', undefined, '<font color="#ff0000">A</font>'],
  ['{color:}A{/color}', undefined, '<font color="#FFFFFF">A</font>'],
  ['{color}A{/color}', undefined, '<font color="#FFFFFF">A</font>'],
  ['{color:#1;too;many}A', undefined, '<font color="#1">A'],
  ['{size}A{/size}{center}B{/center}', undefined, '<font size="+0">A</font><p align="center">B</p>'],
  ['{[}x{]} {} { }', undefined, '{x} {} { }'],
  ['{foo:1}x{/foo}', undefined, '{foo:1}x{/foo}'],
  ['{Exact}{exact}', undefined, 'x{exact}'],
  ['a { b', ['x'], 'a { b'],
  ['{$1}', ['a'], '{$1}'],
  ['{$1}{$0}', ['a', 'b'], 'ba'],
  ['{$name}{$other}', { name: 5 }, '5{$other}'],
  ['{$length}{$constructor}', ['a'], '{$length}{$constructor}'],
  ['{$toString}', {}, '{$toString}'],
  ['{$0} {$$0}', ['a<b'], 'a<b a&lt;b'],
  // A tag inside a value isn't replaced. A tag in an argument of a template is replaced.
  ['{$0}', ['{color:#1}'], '{color:#1}'],
  ['{twice:$0}', ['#2'], '<font color="#2">#2</font>'],
  ['{join:$0}A{/join}', ['7,1;2'], '<a href="event:JOIN:7,1;2">A</a>'],
  ['{go:a%:b%%%[color%]%]}', undefined, '<a href="event:a;b%&lt;font color=&quot;#FFFFFF&quot;&gt;}">'],
  ['{go:$0}', ['"><b>'], '<a href="event:&quot;&gt;&lt;b&gt;">'],
])('`format` converts %s with the values %j', (text, args, expected) => {
  expect(PHE.format(text, args)).toBe(expected);
});

test('`formatMark` leaves the content unchanged', () => {
  // The content is joined on after formatting, so its `{$0}` survives. `twice` has no closing
  // template and so receives `#3` as its first value. An unknown tag returns just the content.
  expect([
    PHE.formatMark('color', '{$0}', '#5'),
    PHE.formatMark('color', 'A', '$0'),
    PHE.formatMark('twice', '#3'),
    PHE.formatMark('nobody', 'A', 'B'),
    PHE.formatMark('nobody'),
  ]).toEqual([
    '<font color="#5">{$0}</font>',
    '<font color="$0">A</font>',
    '<font color="#3">#3</font>',
    'A',
    '',
  ]);
});

test('`unescape` restores an escaped text', () => {
  const text = '100% {a;b} %[ %% %';
  expect(PHE.escape('a;{b}%')).toBe('a%:%[b%]%%');
  expect(PHE.unescape(PHE.escape(text))).toBe(text);
  // `%a` isn't a known code and gives `a`, while the last `%` has no character after it and stays.
  expect(PHE.unescape('%a%')).toBe('a%');
});

test('`format` handles long texts with unclosed braces quickly', () => {
  const begun = workTime();
  // Without the cut at the last `}`, each of 100,000 open braces would be searched to the end,
  // about five billion steps. Only `{}` gets as far as the search, where each attempt fails at
  // once.
  for (const part of ['{', '{}', '{a', '%[', '{$0;']) PHE.format(part.repeat(100_000), ['x']);
  expect(workTime() - begun).toBeLessThan(1000);
});
