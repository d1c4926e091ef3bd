/*
 * Checks how numbers are written in Chinese words, for grades and for amounts of money. The words
 * come from messages that are set before each test.
 */
import { beforeEach, expect, test } from 'vitest';
import { GradeUtils } from './GradeUtils';
import { MoneyUtils } from './MoneyUtils';
import { useMessages } from './testing';

beforeEach(() =>
  useMessages({
    common_big_num1: '零,一,二,三,四,五,六,七,八,九',
    common_big_num2: ',万,亿,兆',
    common_big_num3: '千,百,十',
    common_chinese_num1: '零,壹,贰,叁,肆,伍,陆,柒,捌,玖',
    common_chinese_num2: '角,分',
    common_chinese_num3: '元,万,亿,兆',
    common_chinese_num4: '仟,佰,拾',
  }),
);

// Digits are grouped by four: 100,500 is 10 and 0500, and the gap before 500 is written as one
// zero. 9.6 is rounded to 10 first.
test.each([
  [0, '零'],
  [0.4, '零'],
  [10, '十'],
  [15, '十五'],
  [20, '二十'],
  [21, '二十一'],
  [105, '一百零五'],
  [110, '一百一十'],
  [1001, '一千零一'],
  [1010, '一千零一十'],
  [9.6, '十'],
  [100_000, '一十万'],
  [100_500, '一十万零五百'],
  [1_000_010, '一百万零一十'],
  [20_003_000, '二千万零三千'],
  [100_000_001, '一亿零一'],
  [1_234_567_890_123_456, '一千二百三十四兆五千六百七十八亿九千零一十二万三千四百五十六'],
])('`toGradeUpper` writes %d as %s', (number, text) => {
  expect(GradeUtils.toGradeUpper(number)).toBe(text);
});

test.each([
  [0, '零'],
  [0.5, '伍角'],
  [0.05, '伍分'],
  [0.001, '零'],
  [12.34, '壹拾贰元叁角肆分'],
  [2000, '贰仟元'],
])('`toCNUpper` writes %d as %s', (amount, text) => {
  expect(MoneyUtils.toCNUpper(amount)).toBe(text);
});

test('numbers with more than 16 digits cause an error', () => {
  for (const write of [GradeUtils.toGradeUpper, MoneyUtils.toCNUpper]) {
    // 1e16 is the smallest number with 17 digits.
    for (const number of [1e16, 1e30]) expect(() => write(number)).toThrow('数字太大，无法处理！');
  }
});
