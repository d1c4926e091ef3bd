/*
 * Checks the colours that ColorUtils returns for qualities and amounts, and the texts it builds
 * with them. The messages set before each test supply the names of the qualities and the patterns
 * for coloured text and progress.
 */
import { beforeEach, expect, test } from 'vitest';
import { ColorUtils } from './ColorUtils';
import { useMessages } from './testing';

// The list of names starts with a comma, so the index of a name equals its quality: 绿 is 2.
beforeEach(() =>
  useMessages({
    common_quality_chinese: ',白,绿,蓝,紫,橙,红,彩',
    common_quality_desc2: '无,白',
    common_change_color: '{$0}|{$1}',
    common_progress_4: '{$0}/{$1}',
  }),
);

// Quality 0 gets the colour of quality 1. By default, an amount of 1 out of 5 is already green;
// with `false` as the third argument, only the full amount is.
test.each<[unknown, unknown]>([
  [ColorUtils.getColor(1), 0x0c690e],
  [ColorUtils.getColor(1, false), '#c690e'],
  [ColorUtils.getColor(9), 0xc00c0c],
  [ColorUtils.getColor(0), 0x0c690e],
  [ColorUtils.getColor(undefined as never, false), undefined],
  [ColorUtils.getTipsColor(2, false), '#52ceed'],
  [ColorUtils.getDartCarColor(6), 0xc00c0c],
  [ColorUtils.getHeroColor(), '#c690e'],
  [ColorUtils.getHeroColor(2, true), 0x2c649d],
  [ColorUtils.getProgressColor(0, 5), '#c00c0c'],
  [ColorUtils.getProgressColor(1, 5), '#0c690e'],
  [ColorUtils.getProgressColor(4, 5, false), '#c00c0c'],
  [ColorUtils.getProgressColor(5, 5, false, true), '#3aff1a'],
])('returns %s as the colour of a quality or an amount', (color, expected) => {
  expect(color).toBe(expected);
});

test('texts get the colour of their quality, or several colours for quality 7', () => {
  expect(ColorUtils.getTextByQuality('剑', 3)).toBe('<color #833a96>剑</color>');
  expect(ColorUtils.getTipsTextByQuality('剑', 3)).toBe('<color #f572fa>剑</color>');
  const shades = [6, 5, 3, 2, 1, 4, 6].map(quality => ColorUtils.getColor(quality, false));
  expect(ColorUtils.getTextByQuality('一二三四五六七', 7)).toBe(
    shades.map((shade, i) => `<color ${shade}>${'一二三四五六七'[i]}</color>`).join(''),
  );
  // The qualities 0 and 8 leave the text without a colour tag.
  expect(['a', 'b'].map((text, i) => ColorUtils.getTextByQuality(text, i * 8))).toEqual(['a', 'b']);
  expect(ColorUtils.getQualityChineseDesc(2)).toBe('<color #2c649d>绿</color>');
  expect(ColorUtils.getQualityChineseDesc(99)).toBe(ColorUtils.getTextByQuality('彩', 7));
  expect(ColorUtils.getProgressText(4, 5, false)).toBe('#c00c0c|4/5');
  // With a needed amount of 0, the text shows only the current amount.
  expect(ColorUtils.getProgressText(4, 0)).toBe('#0c690e|4');
});
